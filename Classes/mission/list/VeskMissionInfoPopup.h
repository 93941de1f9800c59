#pragma once

#include "engine/controls/TextField.h"
#include "mission/MissionRewardSlots.h"
#include "mission/list/VeskMissionPopup.h"

/// One mission in detail. For the sponsor's mission the player types in here who has recommended the game.
class VeskMissionInfoPopup : public Popup, public TextFieldDelegate
{
public:
    static constexpr int kView = 1801;
    VeskMissionInfoPopup() : Popup(tags::VeskMissionInfoPopup, kView) {}

    void setMissionData(const pugi::xml_node& mission, int status);
    void bind(Binder& layout) override;
    void returned(TextField*) override { checkInput(); }

    Weak<VeskMissionPopup> screen;

protected:
    void appeared() override;

private:
    /// Says what is wrong with the name, and lets only a good one be sent.
    bool checkInput();
    void onSponsorBtnClicked();
    void onCloseClicked() { close(); }
    void send_A12931();

    MissionRewardSlots mRewards;
    Ref<Label> mTitle, mDesc, mTip;
    Ref<Node> mSponsorNode;
    Ref<Button> mSponsorBtn;
    Ref<NinePatch> mEditBoxImg;
    Ref<TextField> mEditBox;
};
