/*
 * Shows the wait for the round: season, round, grade, the chosen formation and a countdown that
 * fills a circle. fill sets up the static parts and the circle and starts the countdown at the
 * end, after which refreshRemainTime updates text and circle. The two buttons open the formation
 * popup or, after a question, leave for the fleet formation.
 */
#include "league/season/VeskLeagueAfterApply.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "data/DataFormation.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "league/LeagueState.h"
#include "league/VeskLeagueScene.h"

namespace
{
/// The circle fills during the last twelve hours.
constexpr int kCircleSeconds = 43200;
// The circle's container swings between scale 1.9 and 2, half a second each way, so one beat lasts
// a second.
constexpr float kPulseSeconds = 0.5f, kPulseLow = 1.9f, kPulseHigh = 2;
} // namespace

void VeskLeagueAfterApply::bind(Binder& layout)
{
    LeaguePage::bind(layout);
    BIND(layout, mSeasonInfo, mRoundInfo, mLeagueGrade, mTime);
    layout.members("mSlot%d", mSlot);
    BIND(layout, mFormationMiniImg, mFormationDesc1, mFormationDesc2, mTimeProgressContainer);
    layout.button("onButtonViewFormationClicked", this, &VeskLeagueAfterApply::onButtonViewFormationClicked);
    layout.button("onButtonChangeFormationClicked", this, &VeskLeagueAfterApply::onButtonChangeFormationClicked);
}

void VeskLeagueAfterApply::fill()
{
    const LeagueState league;
    mSeasonInfo->setText(seasonText(league.season));
    mRoundInfo->setText(roundText(league.round));
    mLeagueGrade->showOwnGrade();
    showFormation();

    // The circle is made once and kept when the page is filled again.
    if (!mProgress)
        mProgress = KvProgressCircleElement::newElement(mTimeProgressContainer);
    // The pulse never ends by itself, so without this a second fill would run two of them on the
    // same node.
    mTimeProgressContainer->stopAllActions();
    mTimeProgressContainer->run(
        act::forever(act::sequence({act::ease(act::scaleTo(kPulseSeconds, kPulseLow), act::Curve::ExponentialOut),
                                    act::ease(act::scaleTo(kPulseSeconds, kPulseHigh), act::Curve::ExponentialIn)})));
    // The countdown comes last because refreshRemainTime uses mProgress, which has to exist by
    // then.
    startCountdown();
}

void VeskLeagueAfterApply::showFormation()
{
    for (int slot = 0; VeskLeagueFormationOne * row : mSlot) {
        row->updateData(slot++, ownRace(), VeskLeagueFormationOne::kTowardsPlayer);
        row->hideDetailButton();
    }
    // Without a leading fleet the two descriptions and the picture stay as they are.
    if (const JsonView leader = leadingLeagueFleet(); leader.exists()) {
        const int formation = leader("formation").integer();
        mFormationDesc1->setText(DataFormation::getDataById(formation, "desc_spec1"));
        mFormationDesc2->setText(DataFormation::getDataById(formation, "desc_spec2"));
        mFormationMiniImg->setImage(Terms::getFomationIconPath(formation));
    }
}

void VeskLeagueAfterApply::refreshRemainTime(int seconds)
{
    mTime->setText(waitText(seconds));
    // With more than twelve hours left the max keeps the circle at 0. With 10800 seconds left it
    // is (43200 - 10800) * 100 / 43200 = 75 percent. A negative time changes the text above but
    // leaves the circle alone.
    if (seconds >= 0)
        mProgress->setPercentage(static_cast<float>(std::max(kCircleSeconds - seconds, 0)) * 100 / kCircleSeconds);
}

void VeskLeagueAfterApply::onButtonViewFormationClicked()
{
    VeskLeagueScene::showLeagueFormationPopup(this, true, ownRace());
}

void VeskLeagueAfterApply::onButtonChangeFormationClicked()
{
    // The question comes first because goFormation leads away from this page.
    commonPopup2({.body = term("msg_go_formation"), .onButton0 = {this, &VeskLeagueAfterApply::goFormation}});
}

void VeskLeagueAfterApply::goFormation()
{
    VeskLeagueScene::goFleetFormation();
}
