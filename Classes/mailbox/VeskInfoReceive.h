#pragma once

#include "bases/Page.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "mailbox/Gifts.h"

/// The inbox: the operators' messages, then the gifts, the newest first. Opening a gift stands in `GiftOpening.cpp`.
class VeskInfoReceive : public Page
{
public:
    void send_A11400();
    void onButtonReceiveClicked(int64_t id);
    void onReadMessageClicked(int64_t id);
    void bind(Binder& layout) override;

private:
    static constexpr int64_t kNone = -1;

    void fill() override;
    void onRecvPacket(const Reply& reply);
    void createList();
    /// Each takes the gift or message in hand off the list.
    void refreshList() { remove(kGiftList, mGiftId); }
    void refreshMessageList() { remove(kMessageList, mMessageId); }
    void remove(const char* list, int64_t id);
    void onReceiveAllClicked() { showReceiveProgressPopup(); }
    void showReceiveProgressPopup();

    void onReadMessageLink();
    void onReadMessageDelete() { send_A11420(); }
    void send_A11420();

    JsonView curGift() const { return mGiftId == kNone ? JsonView() : entryWithId(store(kGiftList), mGiftId); }
    void send_A11410();
    void onGiftOpened(const Reply& reply);
    void showResult(const GiftResult& result, void (VeskInfoReceive::*next)());
    void showGiftPopup();
    void showRaidRewardPopup();
    void basicRewardNext();
    void designCheck();
    void showDesignPopup();
    void goRaid();
    void reserveMainFriendReferral();

    int64_t mGiftId = kNone, mMessageId = kNone;
    std::string mLink;
    Ref<ScrollView> mScroll;
    Ref<Button> mButtonReceiveAll;
    Ref<Node> mNoMail;
};
