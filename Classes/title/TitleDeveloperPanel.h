#pragma once

#include "engine/controls/Button.h"

#include <array>

/// The title's switches for server and language. No player sees them: they leave the screen at each entry.
class TitleDeveloperPanel : public Object
{
public:
    explicit TitleDeveloperPanel(const Callback<>& languageChosen) : mLanguageChosen(languageChosen) {}
    void bind(Binder& layout) override;
    void updateData();

private:
    void reloadLang();
    void getLastServerCheckLog();
    void onButtonServerClicked(Object* sender);
    void onButtonLangClicked(Object* sender);
    void onButtonCheckClicked(Object* sender);

    const Callback<> mLanguageChosen;
    Ref<Node> mServerSelectNode, mLangSelectNode, mCheckNode;
    std::array<Ref<Button>, 3> mButtonServer;
    std::array<Ref<Button>, 8> mButtonLang;
    Ref<Label> mCheckText;
};
