#pragma once

#include "bases/Popup.h"
#include "friends/PagedRows.h"

/// The player names one of the platform friends as the empire's referrer, or learns why nobody can be named.
class VeskReferralSelectPopup : public Popup
{
public:
    VeskReferralSelectPopup() : Popup(tags::VeskReferralSelectPopup) {}
    void bind(Binder& layout) override;

private:
    using Self = VeskReferralSelectPopup;

    void fill() override;
    void updateData();
    AcquaintanceRow* makeRow(const Acquaintance& who);
    void onSelectReferral(const Acquaintance& who);
    void send_A16050(int64_t friendId);
    void showReward();
    void onCloseClicked() { close(); }
    void onDetailButtonClicked();

    std::vector<Acquaintance> mCandidates;
    Ref<Label> mDesc;
    Ref<ScrollView> mFriendScroll;
    Ref<PagedRows> mRows = create<PagedRows>();
    Ref<Node> mNobodyNode, mDetailButton;
};
