#pragma once

#include "friends/AcquaintanceRow.h"

/// A friend, a request or a suggestion, with up to three buttons whose actions belong to the list.
class VeskFriendPopupOne : public AcquaintanceRow
{
public:
    enum Kind { kSuggestion = 1, kRequest, kFriend, kInvitation, kListedFriend };
    enum Side { kLeft = 10, kRight };
    using Action = Callback<const Acquaintance&>;

    /// Null for another kind.
    static VeskFriendPopupOne* createOne(int kind, Node* owner);

    void setData(const Acquaintance& who);
    /// A friend's button that is disabled tells when it comes back.
    void setButton(Side which, bool enabled, const std::string& title = "");
    void setBtnCallback(const Action& left, const Action& right, const Action& remove = {});
    void setTime(const std::string& text);

    void bind(Binder& layout) override;

private:
    void onBtnLClicked() { act(mLeft); }
    void onBtnRClicked() { act(mRight); }
    void onBtnDeleteClicked() { act(mDelete); }
    void act(const Action& action);

    int mKind = 0;
    Action mLeft, mRight, mDelete;
    Ref<Button> mBtnL, mBtnR;
    Ref<Label> mTime;
    Ref<Sprite> mReferralIcon;
};
