#pragma once

#include "bases/Popup.h"
#include "core/VeskPlatformModule.h"

/// Leads to the achievements and leaderboards of Google Play Games, by way of a sign-in where that is needed.
class VeskGoogleServicePopup : public Popup
{
public:
    VeskGoogleServicePopup() : Popup(tags::VeskGoogleServicePopup) {}
    void bind(Binder& layout) override;

private:
    using Service = void (VeskPlatformModule::*)();

    void ask(Service show);
    void googleConnect(Service show);
    void googleConnectDelay(Service show);
    void googleConnectAnotherConfirm();
    void googleConnectAnotherCancel();
    void closePopup() { close(); }
    void onButtonAchievementClicked() { ask(&VeskPlatformModule::showAchievement); }
    void onButtonLeaderboardClicked() { ask(&VeskPlatformModule::showLeaderboard); }
    void onCloseClicked() { closePopup(); }
};
