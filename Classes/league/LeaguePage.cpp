#include "league/LeaguePage.h"

#include "core/Requests.h"
#include "engine/layouts/Layout.h"
#include "league/VeskLeagueScene.h"

namespace
{
constexpr const char* kTimeLeft = "league.duration";
}

void LeaguePage::bind(Binder& layout)
{
    layout.button("onHelpButtonClicked", this, &LeaguePage::onHelpButtonClicked);
}

void LeaguePage::onExit()
{
    mClock.stop();
    Page::onExit();
}

void LeaguePage::startCountdown()
{
    const Callback<> askForNextPeriod{this, [this] { requestStatus({this, &LeaguePage::startCountdown}); }};
    mClock.watch(kTimeLeft, {this, [this](int seconds) { refreshRemainTime(seconds); }},
                 store(kTimeLeft).number() > 0 ? askForNextPeriod : Callback<>());
}

void LeaguePage::onHelpButtonClicked()
{
    VeskLeagueScene::showLeagueHelpPopup(this);
}
