/*
 * A row that serves both lists of the inbox, filled once by setData() or setDataMessage().
 */
#pragma once

#include "bases/AgeText.h"
#include "bases/ListCell.h"
#include "mailbox/VeskInfoReceive.h"

/// One gift or message of the inbox.
class VeskInfoReceiveOne : public ListCell
{
public:
    void setOwner(VeskInfoReceive* inbox) { mOwner = inbox; }
    void setData(const JsonView& gift);
    void setDataMessage(const JsonView& message);
    void bind(Binder& layout) override;

private:
    void onButtonReceiveClicked();

    // Weak, so it can be empty and is tested before use.
    Weak<VeskInfoReceive> mOwner;
    int64_t mId = 0;
    // Tells which list `mId` belongs to.
    bool mIsMessage = false;
    AgeText mAge;
    Ref<Sprite> mTypeIcon, mIcon;
    Ref<Label> mMsg, mDesc, mLabel, mNum;
    Ref<Button> mButtonReceive;
};
