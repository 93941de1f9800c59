#pragma once

#include "bases/Popup.h"
#include "conquest/ending/ExterView.h"
#include "engine/drawing/Label.h"

/// The three endings of a run. Each hands out its reward after the popup has left.
class VeskConquerRewardReceivePopup : public Popup
{
public:
    VeskConquerRewardReceivePopup() : Popup(tags::VeskConquerRewardReceivePopup, 1502) {}

    /// The run was lost or given up.
    static void showConsolation(int item);
    /// The server has accepted a stop: no popup of this kind, the exter at once.
    static void showStop(const Exter& exter);
    /// The last step is won; receiving tells the server to stop.
    static void showLastStep(const Exter& exter);

    void bind(Binder& layout) override;
    bool holdsNotices() const override { return true; }

private:
    static void show(const Exter& exter, int item);
    bool isLastStep() const { return mItemId == 0; }
    void fill() override;
    void appeared() override;
    void closed() override;
    void send_A07704();

    Exter mExter;
    int mItemId = 0;
    Ref<Label> mTitle;
    ExterView mPrize;
};
