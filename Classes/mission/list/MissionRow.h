#pragma once

#include "engine/drawing/NinePatch.h"
#include "mission/list/VeskMissionPopup.h"

#include <pugixml.hpp>

/// The base of both kinds of rows in the mission screen: icon, objective, progress and the claim.
class MissionRow : public Layer
{
public:
    void setData(const pugi::xml_node& mission, int status, int max, int cur);
    void bind(Binder& layout) override;

    Weak<VeskMissionPopup> screen;

protected:
    virtual void showRewards(const pugi::xml_node& mission) = 0;
    /// The claim has succeeded.
    virtual void showMissionRewardPopup(const pugi::xml_node& mission) = 0;
    void showMissionInfo();

private:
    void showProgress(double done, double needed);
    bool asksForSponsor() const;
    void onGetRewardClicked();
    void send_A08100();
    void onRecvPacket();

    int mMissionId = 0, mStatus = 0;
    Ref<Label> mDesc, mProgressText;
    Ref<Sprite> mMissionIcon;
    Ref<NinePatch> mProgressBar;
    Ref<Button> mGetReward;
};
