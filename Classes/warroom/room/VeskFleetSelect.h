#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "warroom/room/Arrangement.h"

class VeskFleetSelectOne;
class VeskWarSituationRoom;

/// Lies over the war room, whose slots stay touchable: a tap on one opens the list of all fleets, a tap there puts
/// that fleet in its place, as far as the energy allows.
class VeskFleetSelect : public Popup
{
public:
    VeskFleetSelect();
    ~VeskFleetSelect() override;
    void setRoom(VeskWarSituationRoom* room);
    /// Opens the list for a position, unless it is open for another.
    void choosePosition(int position);

    void bind(Binder& layout) override;
    bool blocksScene() const override { return false; }
    void backKeyPressed() override;
    void timelineEnded(const std::string& name) override;

protected:
    void fill() override;
    void closed() override;

private:
    static constexpr int kView = 611;

    void createList();
    void chooseFleet(int slot);
    void closeList();
    void setCurSelectSlotNum(int position);
    /// False when these fleets need more energy than the empire has.
    bool updateEnergy(const Positions& positions);
    void setDeploy();
    void setDetail(bool shown);

    template <bool Detail> void onSortClicked() { setDetail(Detail); }
    void onButtonListCancelClicked() { closeList(); }
    void onButtonSlotSaveClicked();
    void onButtonSlotCancelClicked();

    Weak<VeskWarSituationRoom> mRoom;
    int mPosition = -1;
    std::vector<Ref<VeskFleetSelectOne>> mRows;
    Color mEnergyColor, mMsgColor;

    Ref<ScrollView> mScrollView;
    Ref<Node> mContainer, mEffect;
    Ref<Label> mEnergyLbl, mMsg, mSubTitle;
    Ref<Button> mSort1, mSort2, mButtonSlotSave, mButtonSlotCancel;
};
