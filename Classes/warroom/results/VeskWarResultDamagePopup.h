#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "fleet/Fleet.h"
#include "warroom/results/BattleResult.h"
#include "warroom/results/VeskWarResultDamagePopupOne.h"

/// The last popup after a battle: what each fleet lost and its hero learnt. It leads back to where the battle began.
class VeskWarResultDamagePopup : public Popup
{
public:
    VeskWarResultDamagePopup() : Popup(tags::kBattleResult, 1505) {}
    void bind(Binder& layout) override;

protected:
    void fill() override;
    void appeared() override;
    void closed() override;

private:
    /// Null for a number that is no position.
    VeskWarResultDamagePopupOne* rowOf(int64_t position) const;
    void send_A01200();
    void goReceive();
    void onButtonConfirmClicked() { close(); }

    const WarKind* mKind = nullptr;
    std::array<Ref<VeskWarResultDamagePopupOne>, kPositions> mFleet;
    Ref<Label> mResultTxt;
    Ref<Button> mButtonConfirm;
};
