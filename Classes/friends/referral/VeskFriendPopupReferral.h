#pragma once

#include "bases/Screen.h"
#include "friends/PagedRows.h"

/// The referral tab: the programme and its rewards, then the players who have named this one as their referrer.
class VeskFriendPopupReferral : public Screen
{
public:
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    using Self = VeskFriendPopupReferral;

    void send_A16051();
    void createReferralList();
    AcquaintanceRow* makeRow(const JsonView& entry);
    void onInviteButtonClicked();
    void goInfo();

    Ref<ScrollView> mReferralScroll;
    Ref<PagedRows> mRows = create<PagedRows>();
    Ref<Node> mHeaderNode, mNoReferralMsg;
};
