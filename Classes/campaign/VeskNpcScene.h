#pragma once

#include "bases/FeatureScene.h"

/// The campaign and the raids, one tab each.
class VeskNpcScene : public FeatureScene
{
public:
    enum Mode { kWorldMap, kAreaMap, kRaids };

    VeskNpcScene() : FeatureScene("ccb/VeskNpc") {}

    void attachWorldMap() { showPage(kWorldMap); }
    void attachArea(int zone);
    void attachRaid() { showPage(kRaids); }

    void open(const SceneOpening& opening) override;
    void bind(Binder& layout) override;
    void updateTab() override;
    void goBack() override;

private:
    Node* makePage(int mode) override;
    void onTabSub1Clicked();
    void onTabSub2Clicked();
    void onRecvProgress();

    int mZone = 1;
    /// The campaign's progress is stored: true for a scene that opens on the campaign, since its opener has asked.
    bool mKnowsProgress = true;
    Ref<Button> mTabSub1, mTabSub2;
    Ref<Label> mTabTitle;
};
