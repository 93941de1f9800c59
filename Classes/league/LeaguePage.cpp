#include "league/LeaguePage.h"

#include "core/Requests.h"
#include "engine/layouts/Layout.h"
#include "league/VeskLeagueScene.h"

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
    const auto askForNextPeriod = [] { requestStatus({}); };
    mClock.watch("league.duration", {this, [this](int seconds) { refreshRemainTime(seconds); }},
                 {this, askForNextPeriod});
}

void LeaguePage::onHelpButtonClicked()
{
    VeskLeagueScene::showLeagueHelpPopup(this);
}
