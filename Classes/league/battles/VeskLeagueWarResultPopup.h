#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "league/VeskLeagueStar.h"
#include "warprocess/WarReplay.h"
#include "warroom/BattleSide.h"

/// Ends a league battle or its replay: both sides' losses, and the stars counted up one by one.
class VeskLeagueWarResultPopup : public Popup
{
public:
    VeskLeagueWarResultPopup() : Popup(tags::VeskLeagueWarResultPopup) {}

    /// Whose battle it was, and against whom.
    WarReplay battle;

    void bind(Binder& layout) override;
    void onExit() override;

protected:
    void fill() override;
    void appeared() override;
    void closed() override { afterNotices({this, &VeskLeagueWarResultPopup::goLeague}); }

private:
    void showSides();
    void showLeagueStar();
    void increasePrevStar(float);
    void increaseThisStar(float);
    void goLeague();

    int mPreviousStars = 0, mBattleStars = 0, mNewStarsShown = 0;
    BattleSide mAttacker, mDefender;
    Ref<VeskLeagueStar> mLeagueStar;
};
