#pragma once

#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"

#include <pugixml.hpp>

#include <array>

/// What the versus event's points and places bring, in three lists. Rewards for points are claimed here.
class VeskVSEventReward : public Layer
{
public:
    bool init() override;
    void bind(Binder& layout) override;
    void onEnter() override;

    /// Fetches the event anew, after what has changed it.
    Callback<> refetch;

private:
    void updateData();
    pugi::xml_node entryOf(int rewardId) const;
    void onRewardTabClicked(Object* sender);
    void onGetRewardClicked(int needPoint);
    void showReward(int rewardId);

    size_t mList = 0;
    pugi::xml_document mEventFile, mRewardFile;
    std::array<Ref<Button>, 3> mRewardTab;
    Ref<Label> mDesc, mHeadVSRewardRank;
    Ref<ScrollView> mRewardScroll;
};
