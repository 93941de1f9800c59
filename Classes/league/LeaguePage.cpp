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
    const StoredClock::Asker askForNextPeriod = [this](const Question& question) {
        return requestStatus({this, &LeaguePage::startCountdown}, question);
    };
    mClock.watch(kTimeLeft, {this, [this](int seconds) { refreshRemainTime(seconds); }},
                 store(kTimeLeft).number() > 0 ? askForNextPeriod : nullptr);
}

void LeaguePage::onHelpButtonClicked()
{
    VeskLeagueScene::showLeagueHelpPopup(this);
}
