#pragma once

#include "bases/Popup.h"
#include "conquest/ConquestRun.h"
#include "conquest/ending/ExterView.h"
#include "engine/controls/Button.h"

/// After a victory: stop with the exter won so far, or go on for the next. Closed without a decision, it leaves the
/// pursuit; the question waits on the server.
class VeskConquerRewardSelectPopup : public Popup
{
public:
    VeskConquerRewardSelectPopup() : Popup(tags::VeskConquerRewardSelectPopup, 1502) {}

    void bind(Binder& layout) override;
    void onExit() override;
    bool holdsNotices() const override { return true; }

private:
    void fill() override;
    void showPrice();
    void appeared() override;
    void closed() override;
    void onButtonNextClicked() { askPlayer("msg_conquest_continue_confirm", conquest::kGoOn); }
    void onButtonStopClicked() { askPlayer("msg_conquest_end_confirm", conquest::kStop); }
    void askPlayer(const char* question, conquest::Decision decision);
    void requestGoStop_A07704(conquest::Decision decision);
    void leaveFor(const Callback<>& next);

    bool mDecided = false;
    ExterView mCur, mNext;
    Ref<Button> mButtonNext;
    Ref<Label> mDifficultyDesc, mAmount107;
    Ref<Node> mNode107, mFreeNode, mFree;
};
