/*
 * Gives a league page its help button, a countdown and a drifting background; the clock runs from
 * startCountdown until onExit.
 */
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

void LeaguePage::letDrift(Node* background, float by)
{
    // Takes the last drift off before adding the new one: 10 and then 25 move the background by 10
    // and by 15 more.
    setX(background, background->position().x + by - std::exchange(mDrift, by));
}

void LeaguePage::startCountdown()
{
    const auto tell = [this](int seconds) {
        if (LeagueState().status == mPeriod)
            refreshRemainTime(seconds);
    };
    mClock.watch("league.duration", {this, tell}, requestStatus, {this, &LeaguePage::startCountdown});
}

void LeaguePage::onHelpButtonClicked()
{
    VeskLeagueScene::showLeagueHelpPopup(this);
}
