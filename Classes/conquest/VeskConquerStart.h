#pragma once

#include "bases/Page.h"
#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"

class Reply;

/// Starts a run: for free, or for crystals while the rest after the last one lasts.
class VeskConquerStart : public Page
{
public:
    void bind(Binder& layout) override;

private:
    void fill() override;
    void updateData();
    void showRest(int seconds);
    void onStartButtonClicked();
    void showStartConfirm();
    void send_A07701();
    void onRecvStart(const Reply& reply);

    int mStatus = 0;
    StoredClock mRest;
    Ref<Button> mStartButton;
    Ref<Label> mTimeLabel, mTime, mStartLabel, mStartValue, mMsgConquestLevel, mChinaLimit;
    Ref<Node> mCrystalIcon;
};
