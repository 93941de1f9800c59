#pragma once

#include "bases/FeatureScene.h"

/// The empire's star systems, and the modules that they are built from.
class VeskSystemScene : public FeatureScene
{
public:
    enum Mode { kSystems, kModules };

    VeskSystemScene();

    /// On a tab of the help; `parameter` is the page of the first tab, or the system of the level table.
    static void showSystemHelpPopup(int tab, int parameter);

    void updateTab() override;
    void bind(Binder& layout) override;

private:
    Node* makePage(int mode) override;
    void fill() override;
    void onTabClicked() { showPage(kSystems); }
    void onTab2Clicked() { showPage(kModules); }
    void onHelpButtonClicked();

    Ref<Button> mTab, mTab2, mHelpButton;
};
