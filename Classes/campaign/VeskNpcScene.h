/*
 * Declares the scene that shows one of three pages at a time; `attachArea` stores the zone before
 * it changes the page, because `makePage` passes it on.
 */
#pragma once

#include "bases/FeatureScene.h"

/// The campaign and the raids, one tab each.
class VeskNpcScene : public FeatureScene
{
public:
    // The values index the layouts in `makePage`.
    enum Mode { kWorldMap, kAreaMap, kRaids };

    VeskNpcScene() : FeatureScene("ccb/VeskNpc") {}

    void attachWorldMap() { showPage(kWorldMap); }
    void attachArea(int zone);
    void attachRaid() { showPage(kRaids); }

    void bind(Binder& layout) override;
    void updateTab() override;
    void goBack() override;

private:
    Node* makePage(int mode) override;
    void onTabSub1Clicked();
    void onTabSub2Clicked();
    void onRecvProgress();

    int mZone = 1;
    Ref<Button> mTabSub1, mTabSub2;
    Ref<Label> mTabTitle;
};
