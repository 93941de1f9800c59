#pragma once

#include "bases/Popup.h"
#include "league/EmpireSigns.h"
#include "league/battles/VeskLeagueFormationOne.h"

/// A defence formation on its grid: the player's own, to be changed, or an opponent's, to be attacked.
class VeskLeagueFormationPopup : public Popup
{
public:
    VeskLeagueFormationPopup() : Popup(tags::VeskLeagueFormationPopup, 2913) {}

    /// The opponent's entry of the group.
    void setTargetPlayerJson(const Json::Value& record);

    bool own = false;
    int race = 0;

    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    void updateData();
    void adjustFleetPosition();
    void placeMarkers();
    /// -1 shows every fleet in short.
    void onDetailButtonClicked(int slot);
    void goWarRoom();

    void onHideButtonClicked() { onDetailButtonClicked(-1); }
    void onChangeButtonClicked();
    void onAttackButtonClicked();

    Json::Value mPartner;
    VeskLeagueFormationOne::Slots mSlot;
    EmpireSigns mSigns;
    Ref<Sprite> mFormationImg, mFormationMiniImg;
    Ref<Label> mFormationTxt, mFormationDesc1, mFormationDesc2, mName;
    Ref<Button> mAttackButton, mChangeButton;
    Ref<Node> mNameNode, mFleetListGroup, mFrame, mArrowMine, mArrowEnemy;
};
