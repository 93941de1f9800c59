#pragma once

#include "core/Tags.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"

#include <array>

class Reply;

/// The versus event's rankings: of all players, and within the player's own side.
class VeskVSEventRanking : public Layer
{
public:
    /// The profile that it opens knows it by its tag, and then offers no friendship.
    VeskVSEventRanking() { setTag(tags::VeskVSEventRanking); }

    void bind(Binder& layout) override;
    void onEnter() override;

private:
    enum View { kTotal, kOwnSide, kViews };

    void updateData();
    void onRankingTabClicked(Object* sender);
    void send_A01300(int64_t empireId);
    void showProfile();
    void keepSideRanking(const Reply& reply);

    View mView = kTotal;
    bool mHasSideRanking = false;
    std::array<Ref<Button>, kViews> mRankingTab;
    Ref<ScrollView> mRankingScroll;
    Ref<Node> mNoRanking;
};
