#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

class Reply;
class VeskGameMain;

/// The current tutorial mission with its progress. Its button sets the guide going, or claims what is complete.
class VeskTutorialMissionInfoPopup : public Popup
{
public:
    static constexpr int kView = 1701;
    VeskTutorialMissionInfoPopup();
    ~VeskTutorialMissionInfoPopup() override;

    /// `hub` is the one that has asked for the popup; null when the guide or a reply has.
    void setMissionData(VeskGameMain* hub);
    void bind(Binder& layout) override;
    void backKeyPressed() override;
    bool holdsNotices() const override { return true; }

protected:
    void appeared() override;
    void closed() override;

private:
    void onButton0Clicked() { close(); }
    void send_A08100();
    void onRecvPacket();
    void showTutorialMissionRewardPopup();

    int mMissionId = -1;
    Weak<VeskGameMain> mGameMain;
    Ref<Label> mTitle, mDesc;
    Ref<Sprite> mCompleted;
    Ref<Button> mButton0;
};
