#pragma once

#include "bases/Popup.h"
#include "core/StateWatch.h"
#include "engine/drawing/Label.h"
#include "store/exchange/ExchangeStrip.h"

/// The drop event: what the finds of the event buy, and how long it still runs. The hub fetches its state first.
class VeskDropEventInfoPopup : public Popup
{
public:
    VeskDropEventInfoPopup();
    void bind(Binder& layout) override;

protected:
    void fill() override;
    void closed() override { mClock.stop(); }

private:
    void refreshRemainTime(int seconds);
    void onConfirmClicked() { close(); }

    Ref<ExchangeStrip> mStrip;
    StateWatch mEvent;
    StoredClock mClock;
    Ref<Label> mTime, mTip;
};
