#include "league/LeaguePage.h"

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
    mClock.watch("league.duration", {this, [this](int seconds) { refreshRemainTime(seconds); }});
}

void LeaguePage::onHelpButtonClicked()
{
    VeskLeagueScene::showLeagueHelpPopup(this);
}
