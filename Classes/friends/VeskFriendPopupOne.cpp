/*
 * Serves five kinds of row with one class, the kind choosing the layout. The owning list supplies
 * data, button states and actions separately, and each press passes through act(), which hands the
 * row's acquaintance to the action.
 */
#include "friends/VeskFriendPopupOne.h"

#include "core/Popups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "friends/VeskFriendPopup.h"

VeskFriendPopupOne* VeskFriendPopupOne::createOne(int kind, Node* owner)
{
    static constexpr const char* kForms[] = {"Add", "Request", "List", "KakaoInvite", "List"};
    // Kinds start at 1, so kFriend, which is 3, takes kForms[2], "List"; this check keeps the
    // index between 0 and 4.
    if (kind < kSuggestion || kind > kListedFriend)
        return nullptr;
    auto* row = readLayout<VeskFriendPopupOne>(std::string("ccb/VeskFriendPopupOne_") + kForms[kind - 1], owner);
    // Set only after the layout is read, so bind() can't go by the kind.
    if (row)
        row->mKind = kind;
    return row;
}

void VeskFriendPopupOne::bind(Binder& layout)
{
    bindRow(layout, "mLv", "mKakaoImg");
    BIND(layout, mBtnR);
    BIND_OPTIONAL(layout, mReferralIcon, mBtnL, mTime);
    setShown(mTime, false);
    layout.button("onBtnLClicked", this, &VeskFriendPopupOne::onBtnLClicked);
    layout.button("onBtnRClicked", this, &VeskFriendPopupOne::onBtnRClicked);
    layout.button("onBtnDeleteClicked", this, &VeskFriendPopupOne::onBtnDeleteClicked);
}

void VeskFriendPopupOne::setData(const Acquaintance& who)
{
    show(who, "friend_lv");
    // An id of 0 must not count as the sponsor when the stored sponsor id is 0 as well.
    setShown(mReferralIcon, who.id > 0 && who.id == store("info.user.sponsor").id());
}

void VeskFriendPopupOne::setButton(Side which, bool enabled, const std::string& title)
{
    Button* button = which == kLeft ? mBtnL : mBtnR;
    // A given title wins. Without one, only the two friend kinds get a default; other kinds keep
    // the title they have.
    if (!title.empty())
        setTitle(button, title);
    else if (mKind == kFriend || mKind == kListedFriend)
        setTitle(button, term(!enabled ? "next_day" : which == kLeft ? "button_mini_testwar" : "button_mini_gift"));
    setEnabled(button, enabled);
}

void VeskFriendPopupOne::setBtnCallback(const Action& left, const Action& right, const Action& remove)
{
    mLeft = left;
    mRight = right;
    mDelete = remove;
}

void VeskFriendPopupOne::setTime(const std::string& text)
{
    setShown(mTime, true);
    setText(mTime, text);
}

void VeskFriendPopupOne::act(const Action& action)
{
    // The friends popup that holds the row is excepted, or its own presence would block every
    // press.
    if (!popups().showServerErrorPopup() && !popups().hasPopupExceptTag(tags::VeskFriendPopup))
        action(who());
}
