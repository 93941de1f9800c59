#pragma once

#include "bases/Popup.h"
#include "core/SharedPopups.h"
#include "player/VeskTitleIconSmall.h"

class JsonView;
class VeskChatPopup;

/// Another empire's public profile, from "C01300"; `sharedPopups().showUserInfoPopup(opener)` opens it. Over the chat
/// window it also blocks and unblocks; over the versus event's ranking it offers no friendship.
class VeskChatUserInfoPopup : public Popup
{
public:
    VeskChatUserInfoPopup() : Popup(tags::VeskChatUserInfoPopup, 2801) {}
    void bind(Binder& layout) override;
    void setOwner(Node* owner) { mOwner = owner; }
    void onEnter() override;

protected:
    void fill() override;

private:
    void updateData(const JsonView& profile);
    void updateButton();
    /// Null unless it is the opener.
    VeskChatPopup* chatWindow() const;

    void onCloseClicked() { close(); }
    void onBanButtonClicked();
    void onAddButtonClicked();
    void requestFriendADD_A16033();

    Ref<Label> mTitle, mPoint, mRanking, mAttack, mDefense, mRaceTxt, mTitleName, mTitleNum;
    Ref<VeskTitleIconSmall> mTitleIcon;
    Ref<Sprite> mRaceImage;
    Ref<Button> mAddButton, mBanButton;
    int64_t mEmpireId = 0;
    std::string mEmpireName;
    bool mBlocked = false;
    Weak<Node> mOwner;
};
