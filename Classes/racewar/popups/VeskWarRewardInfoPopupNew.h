/*
 * Wraps a scroll view in a popup that can also be a tab; filling it sets the scroll view to its
 * lowest vertical offset, with no shift sideways.
 */
#pragma once

#include "engine/controls/ScrollView.h"
#include "racewar/popups/PopupOrTab.h"

/// The frame that scrolls the table of rewards.
class VeskWarRewardInfoPopupNew : public PopupOrTab
{
public:
    VeskWarRewardInfoPopupNew() : PopupOrTab(tags::VeskWarRewardInfoPopupNew) {}

    void bind(Binder& layout) override
    {
        PopupOrTab::bind(layout);
        BIND(layout, mScrollView);
    }

private:
    void fill() override { mScrollView->setOffset({0, mScrollView->lowestOffset().y}); }

    Ref<ScrollView> mScrollView;
};
