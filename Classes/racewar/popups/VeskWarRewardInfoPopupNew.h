#pragma once

#include "engine/controls/ScrollView.h"
#include "racewar/popups/PopupOrTab.h"

/// The frame that scrolls the table of rewards.
class VeskWarRewardInfoPopupNew : public PopupOrTab
{
public:
    VeskWarRewardInfoPopupNew() : PopupOrTab(kTag, 0) {}

    void bind(Binder& layout) override
    {
        PopupOrTab::bind(layout);
        layout.member("mScrollView", mScrollView);
    }

private:
    static constexpr int kTag = 67;

    void fill() override { mScrollView->setOffset({0, mScrollView->lowestOffset().y}); }

    Ref<ScrollView> mScrollView;
};
