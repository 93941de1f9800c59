#pragma once

#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

#include <array>

/// How the versus event stands: its phase and time, and the two sides. Here the player joins one, and collects what
/// the rankings have brought when it is over.
class VeskVSEventStatus : public Layer
{
public:
    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;

    /// Fetches the event anew, after what has changed it.
    Callback<> refetch;

private:
    struct Ranking;
    /// The block of one side.
    struct Side {
        Ref<Node> node, percentNode, pointNode, leadNode;
        Ref<Sprite> joinIcon, winIcon;
        Ref<Label> percent, point, rate;
        Ref<Button> joinButton;
        void bind(Binder& layout, int index);
        void showMarks(int side) const;
        void showFigures(int side) const;
    };

    void updateData();
    void updateCurStatus();
    void refreshRemainTime(int seconds);
    void refreshFeverTime(int seconds);

    void onSideJoinButtonClicked(Object* sender);
    void send_A02321(int side);
    void showWinLosePopup();
    void requestVSEventReward();
    void claim(const Ranking& ranking);
    void showRankingReward(const Ranking& ranking, int rewardId);

    StoredClock mLeft, mFeverLeft;
    std::array<Side, 2> mSides;
    Ref<Sprite> mTitleImage;
    Ref<Label> mTitleText, mDesc, mLeftTimeLabel, mLeftTime, mFeverTime;
    Ref<Node> mLeftTimeNode, mFeverTimeNode, mJoinCompleteNode;
};
