#pragma once

#include "core/StoredClock.h"
#include "hero/HeroPage.h"

/// The base of the two screens on which visitors arrive by themselves: the countdown to the next one, the chat that
/// brings hero points, and inviting with an item or with those points.
class GuestPage : public HeroPage
{
public:
    GuestPage();
    void send_A16002(int mode);
    void send_A16006();
    /// Draws the screen from the stored hero list.
    void updateHeroData();
    void bind(Binder& layout) override;

protected:
    static constexpr int kScreen = 302, kInvitationShop = 154;

    void fill() override;
    /// False when nobody is there.
    virtual bool showVisitors() = 0;
    virtual void enableButtons(bool enabled) = 0;
    virtual void onHeroList() = 0;
    virtual void onHired() = 0;
    /// After a chat's points have been added; it ends with `showOver300Popup`.
    virtual void showChatReward() = 0;

    bool isChatOffered() const { return mChatOffered; }
    void send_A16000();
    void send_A16001(int64_t visitor, const Callback<>& afterShop);
    /// The end of a visitor's entrance.
    void requestHeroRecruitInfo();
    void showOver300Popup();

private:
    void showLeftTime(int seconds);
    void awaitNewSlot();
    void onRecvChat();

    bool mChatOffered = false, mCrossed300 = false;
    StoredClock mNextVisitor;
    Ref<Node> mHeroNode, mHeroTimeContainer, mTimeNode;
    Ref<Label> mHeroTimeContent, mMsgHeroTimeContent, mHeroOwnContent;
};
