/*
 * Shows another empire's profile and offers to befriend or block it. showUserInfoPopup sets the
 * owner before the popup is shown; fill then copies the stored profile into the labels and into
 * mEmpireId and mEmpireName, which the buttons use. Blocking works on the block list of the chat
 * window, found through the owner, while a friend request goes out once the player has confirmed
 * it.
 */
#include "chat/VeskChatUserInfoPopup.h"

#include "chat/VeskChatPopup.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "kv/KvUICore.h"

namespace
{
constexpr int kAdjustedView = 1300;

/// "3 won : 1 lost (75%)"
std::string recordText(int wins, int losses)
{
    const int64_t battles = int64_t{wins} + losses;
    // 3 won and 1 lost give 300 / 4 = 75, while 2 and 1 give 66, rounded down; without battles it
    // is 0 instead of a division by zero. The 64-bit arithmetic keeps large counts from
    // overflowing.
    const int rate = battles > 0 ? static_cast<int>(int64_t{100} * wins / battles) : 0;
    return format("%d %s : %d %s (%d%%)", wins, term("win").c_str(), losses, term("loss").c_str(), rate);
}
} // namespace

VeskChatUserInfoPopup* SharedPopups::showUserInfoPopup(Node* owner)
{
    auto* popup = readLayout<VeskChatUserInfoPopup>("ccb/VeskChatUserInfoPopup", owner);
    if (popup) {
        // updateButton asks the owner which buttons to offer, so it must be known before the popup
        // is added.
        popup->setOwner(owner);
        popups().addModalPopup(popup);
    }
    return popup;
}

void VeskChatUserInfoPopup::bind(Binder& layout)
{
    BIND(layout, mTitle, mPoint, mRanking, mAttack, mDefense, mRaceTxt, mRaceImage, mTitleIcon, mTitleName, mTitleNum,
         mAddButton, mBanButton);
    layout.button("onCloseClicked", this, &VeskChatUserInfoPopup::onCloseClicked);
    layout.button("onAddButtonClicked", this, &VeskChatUserInfoPopup::onAddButtonClicked);
    layout.button("onBanButtonClicked", this, &VeskChatUserInfoPopup::onBanButtonClicked);
}

void VeskChatUserInfoPopup::onEnter()
{
    Popup::onEnter();
    KvUICore::adjust(kAdjustedView);
}

void VeskChatUserInfoPopup::fill()
{
    if (const JsonView profile = store("C01300"); !profile.empty())
        updateData(profile);
    // Runs after updateData, because it compares mEmpireId with the player's own.
    updateButton();
}

void VeskChatUserInfoPopup::updateData(const JsonView& profile)
{
    const JsonView info = profile("info"), record = profile("record");
    const int race = info("r_id").integer(), rank = record("rank").integer();
    mEmpireId = info("e_id").id();
    mEmpireName = urlDecode(info("name").text());
    setText(mTitle, format("%s - %s %s%d", term("popup_user_info").c_str(), mEmpireName.c_str(),
                           term("icon_lv").c_str(), info("level.cur").integer()));
    mRaceImage->setImage(Terms::getRaceIconBigPath(race));
    setText(mRaceTxt, term(race == 1 ? "empire" : "alliance"));
    setText(mRanking, " " + (rank == 0 ? "1,000+" : std::to_string(rank)));
    setText(mPoint, number_format(profile("planet_point").number()));
    setText(mAttack, recordText(record("a_win").integer(), record("a_lose").integer()));
    setText(mDefense, recordText(record("d_win").integer(), record("d_lose").integer()));

    // A negative title counts as 0, for which the icon is still set but the name is hidden.
    const int title = std::max(profile("title").integer(), 0);
    mTitleIcon->setOwn(false);
    mTitleIcon->setTitleID(title, 0);
    setShown(mTitleName, title > 0);
    if (title > 0)
        setText(mTitleName, Terms::getTitleName(title, race));
    setText(mTitleNum, std::to_string(profile("title_num").integer()));
}

void VeskChatUserInfoPopup::updateButton()
{
    const bool isOwn = mEmpireId == ownEmpireId();
    VeskChatPopup* chat = chatWindow();
    mBlocked = chat && chat->isChatBanID(mEmpireId);
    setOffered(mBanButton, chat && !isOwn);
    setTitle(mBanButton, term(mBlocked ? "button_mini_unblock" : "button_mini_block"));
    // The button is only withdrawn here, never offered again, so a repeat after blocking leaves
    // alone what requestFriendADD_A16033 has disabled.
    if (isOwn || (mOwner && mOwner->tag() == tags::VeskVSEventRanking))
        setOffered(mAddButton, false);
}

VeskChatPopup* VeskChatUserInfoPopup::chatWindow() const
{
    // A missing owner or one of another class gives null, and then the block button is not
    // offered.
    return dynamic_cast<VeskChatPopup*>(mOwner.get());
}

// --- Blocking ---

void VeskChatUserInfoPopup::onBanButtonClicked()
{
    const std::string title =
        filled(term(mBlocked ? "msg_user_unblock" : "msg_user_block"), {{"{{name}}", mEmpireName}});
    const std::string body = term(mBlocked ? "desc_user_unblock" : "desc_user_block");
    VeskChatPopup* chat = chatWindow();
    // The id and the block state are copied as they were when asked, because the popup may be gone
    // by the time of the answer; the weak pointer then skips the update.
    const auto confirmed = [=, id = mEmpireId, blocked = mBlocked, popup = Weak(this)] {
        if (blocked)
            chat->removeChatBan(id);
        else
            chat->addChatBan(id);
        if (popup)
            popup->updateButton();
    };
    // The window's own: a lost connection closes this popup, but not the question.
    commonPopup2({.body = body, .title = title, .onButton0 = {chat, confirmed}});
}

// --- Friendship ---

void VeskChatUserInfoPopup::onAddButtonClicked()
{
    const std::string body = filled(term("msg_friend_request"), {{"{{name}}", mEmpireName}});
    commonPopup2({.body = body, .onButton0 = {this, &VeskChatUserInfoPopup::requestFriendADD_A16033}});
}

void VeskChatUserInfoPopup::requestFriendADD_A16033()
{
    // The button is disabled once the request is done, which keeps the player from sending it
    // again from this popup.
    requestFriendship(mEmpireId, kGameFriend, kAskFriendship,
                      {.ifLost = nothingToFetch("asking once more is only refused"),
                       .done = {this, [this] { setEnabled(mAddButton, false); }}});
}
