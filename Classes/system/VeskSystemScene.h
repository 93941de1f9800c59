#pragma once

#include "bases/FeatureScene.h"

/// The empire's star systems, and the modules that they are built from.
class VeskSystemScene : public FeatureScene
{
public:
    enum Mode { kSystems, kModules };

    VeskSystemScene();

    /// Opens the help on a tab; `parameter` is the first tab's page, or the level table's system.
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
