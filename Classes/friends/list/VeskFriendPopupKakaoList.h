#pragma once

#include "bases/Screen.h"
#include "friends/PagedRows.h"

/// The friends tab: a drill against each, a gift to one or to all, and removal.
class VeskFriendPopupKakaoList : public Screen
{
public:
    void requestFriendList_A16031() { fetchFriends({}); }
    void fetchFriends(const Callback<>& shown);
    void showFriendPopupGiftProgressPopup(int heroId);
    /// Marks that this friend has had today's gift.
    void giftSent(int64_t friendId);

    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    using Self = VeskFriendPopupKakaoList;

    void showFriends();
    AcquaintanceRow* makeRow(const JsonView& entry);
    void checkSendAllButton();
    void btnLCallback(const Acquaintance& who);
    void btnRCallback(const Acquaintance& who);
    void btnDelCallback(const Acquaintance& who);
    void onSendAllButtonClicked();
    void showGiftPopup(const Acquaintance* who);
    void requestFriendDelete_A16037(int64_t friendId);

    Ref<ScrollView> mScroll;
    Ref<PagedRows> mRows = create<PagedRows>();
    Ref<Node> mOneSample, mNoFriendNode, mFBConnect;
    Ref<Button> mSendAllButton;
};
