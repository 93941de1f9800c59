#pragma once

#include "bases/Page.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "mailbox/Gifts.h"

/// The inbox: the operators' messages, then the gifts, the newest first. Opening a gift stands in `GiftOpening.cpp`.
class VeskInfoReceive : public Page
{
public:
    void send_A11400() { fetchGifts({}); }
    void onButtonReceiveClicked(int64_t id);
    void onReadMessageClicked(int64_t id);
    void bind(Binder& layout) override;

private:
    void fill() override;
    void fetchGifts(const Callback<>& shown);
    void createList();
    void refreshList(int64_t gift) { remove(kGiftList, gift); }
    void refreshMessageList(int64_t message) { remove(kMessageList, message); }
    void remove(const char* list, int64_t id);
    void onReceiveAllClicked() { showReceiveProgressPopup(); }
    void showReceiveProgressPopup();

    void onReadMessageLink(const std::string& link);
    void onReadMessageDelete(int64_t id) { send_A11420(id); }
    void send_A11420(int64_t message);

    void send_A11410(int64_t gift);
    void onGiftOpened(const Json::Value& gift, const Reward& contents);
    /// `taken` runs when the last popup that tells of the gift has been closed.
    void showRaidRewardPopup(const JsonView& gift, const Callback<>& taken);
    void designCheck(int item, const Callback<>& taken);
    void showDesignPopup(int design, const Callback<>& taken);
    void goRaid();
    void reserveMainFriendReferral();

    Ref<ScrollView> mScroll;
    Ref<Button> mButtonReceiveAll;
    Ref<Node> mNoMail;
};
