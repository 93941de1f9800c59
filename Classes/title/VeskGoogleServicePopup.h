#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"

/// Leads to the achievements and leaderboards of Google Play Games, by way of a sign-in where that is needed.
class VeskGoogleServicePopup : public Popup
{
public:
    VeskGoogleServicePopup() : Popup(tags::VeskGoogleServicePopup) {}
    void bind(Binder& layout) override;

private:
    enum class Service { None, Leaderboards, Achievements };

    void ask(Service service);
    void showPendingService();
    void googleConnect();
    void googleConnectDelay(float dt);
    void googleConnectAnotherConfirm();
    void googleConnectAnotherCancel();
    void closePopup() { close(); }
    void onButtonAchievementClicked() { ask(Service::Achievements); }
    void onButtonLeaderboardClicked() { ask(Service::Leaderboards); }
    void onCloseClicked() { closePopup(); }

    Ref<Label> mTitle, mAchievement, mLeaderboard;
    Ref<Button> mButton1;
    Service mPendingService = Service::None;
};
