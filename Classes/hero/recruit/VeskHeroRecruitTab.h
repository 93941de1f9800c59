/*
 * Declares the recruitment page whose buttons carry their number of heroes as a template argument
 * and hand it to one of two paths, items or crystals. An Invitation is then passed along through
 * confirming, sending, the answer and the showing, so the later steps still know its count and
 * flags. Heroes yet to be revealed wait in a queue of positions.
 */
#pragma once

#include "core/StoredClock.h"
#include "engine/drawing/Sprite.h"
#include "hero/HeroPage.h"

#include <deque>

/// One of the four kinds of recruitment: invites one hero or ten, reveals who has come, and leads on to the visitors.
class VeskHeroRecruitTab : public HeroPage
{
public:
    void bind(Binder& layout) override;
    void onExit() override;

private:
    struct Invitation {
        int count = 1;
        bool free = false, rich = false;
    };

    void fill() override;
    void tagForTutorial();
    void updateData();
    void showFeaturedHero();
    void refreshRemainTime(int seconds);

    void onHelpButtonClicked();
    void onDetailButtonClicked();
    // A button's handler takes no argument, so the count is fixed at compile time:
    // onItemButtonClicked<10> calls inviteWithItems(10).
    template <int count> void onItemButtonClicked() { inviteWithItems(count); }
    template <int count> void onCrystalButtonClicked() { inviteWithCrystals(count); }
    void inviteWithItems(int count);
    void inviteWithCrystals(int count);
    void confirm(const Invitation& invitation);
    void sendInvitation(const Invitation& invitation);
    void onRecvInvitation(const Reply& reply, const Invitation& invitation);
    void showInvited(const Invitation& invitation);
    void refresh();

    void beginReveals();
    void revealNextHero();
    void removeBackground();
    void goVeskHeroWaiting();

    int mKind = 0, mFeaturedHero = 0;
    StoredClock mFreeClock;
    std::deque<int> mNewVisitors; // those still to be revealed, by position
    // Held weakly, so this member does not keep the node alive.
    Weak<Node> mBackdrop;

    Ref<Sprite> mBanner;
    Ref<Label> mTitle, mSubTitle, mFreeTime, mCrystalAmount1, mCrystalAmount10;
    Ref<Node> mFreeTimeLabel, mIcon1, mAmount1, mAmountFree, mButton1, mDetailButton;
};
