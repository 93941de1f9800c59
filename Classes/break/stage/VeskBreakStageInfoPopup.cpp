/*
 * Shows a stage from its XML record and starts what the player picks there. setInitData() has to
 * hand over the stage, its stars and the map before fill() reads them. An attack, a review or a
 * missing chance closes the popup and goes on in the map, which is only held weakly. A sweep
 * leaves the popup open: its answer marks the scene as a sweep and shows the results, and when
 * these close they call send_A07801() to fetch the state again.
 */
#include "break/stage/VeskBreakStageInfoPopup.h"

#include "bases/Fill.h"
#include "break/BreakRecord.h"
#include "break/BreakShared.h"
#include "campaign/VeskExplore.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/Popups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "warroom/WarRoomApi.h"

void VeskBreakStageInfoPopup::bind(Binder& layout)
{
    BIND(layout, mReviewButton, mSkipButton, mWarningNode, mStageName, mBreakStageImage, mBreakStageDesc,
         mBreakStageInfoDesc, mBreakStageInfo1, mBreakStageInfo2);
    // These two may be missing from a layout, unlike the members above.
    BIND_OPTIONAL(layout, mChanceNode, mChanceAddButton);
    layout.members("mBreakCondition%d", mBreakCondition);
    layout.members("mBreakConditionBack%d", mBreakConditionBack);
    layout.button("onAttackButtonClicked", this, &VeskBreakStageInfoPopup::onAttackButtonClicked);
    layout.button("onSkipButtonClicked", this, &VeskBreakStageInfoPopup::onSkipButtonClicked);
    layout.button("onReviewButtonClicked", this, &VeskBreakStageInfoPopup::onReviewButtonClicked);
    layout.button("onCancelButtonClicked", this, &VeskBreakStageInfoPopup::onCancelButtonClicked);
}

void VeskBreakStageInfoPopup::setInitData(const BreakStageChoice& stage, int stars, VeskBreakMap* map)
{
    mStage = stage;
    mStars = stars;
    mMap = map;
}

void VeskBreakStageInfoPopup::fill()
{
    const pugi::xml_node& record = mStage.record;
    // A stage without a positive scenario_start has no story to tell again.
    setShown(mReviewButton, numberOf(record, "scenario_start") > 0);
    setImageIfThere(mBreakStageImage, record.child_value("image2"));
    setText(mStageName, term(format("br_stagename_%d", mStage.stageId())));
    setText(mBreakStageDesc, term("br_stagedesc_" + textOf(record, "stage_id")));
    setText(mBreakStageInfoDesc, filled(term("break_info_desc"), {{"{{num}}", mStage.enemyCount()},
                                                                  {"{{percent}}", record.child_value("repair_rate")}}));
    setText(mBreakStageInfo1, term("break_field1_" + textOf(record, "field_type")));
    setText(mBreakStageInfo2, term("break_field2_" + textOf(record, "field_type")));
    showConditions();
    setShown(mChanceNode, false); // the map shows the chances
    setOffered(mChanceAddButton, false);
    // Only a stage with full stars can be swept; with fewer, the warning takes the place of the
    // offer.
    setEnabled(mSkipButton, mStars >= breaks::kFullStars);
    setShown(mWarningNode, mStars < breaks::kFullStars);
}

void VeskBreakStageInfoPopup::showConditions()
{
    for (int stars = 1; Label * condition : mBreakCondition)
        setText(condition, starCondition(mStage.record, stars++));
    // Just the row that equals the star count is marked: with 2 stars the second one, with 0 none.
    for (int stars = 1; Node * back : mBreakConditionBack)
        setShown(back, stars++ == mStars);
}

void VeskBreakStageInfoPopup::backKeyPressed()
{
    touches().beforePress(this);
    close();
}

// More than a question: at zero attempts it also closes the popup, so a caller must stop on false.
// Callers check mMap first, as the refill is opened on the map.
bool VeskBreakStageInfoPopup::hasChance()
{
    if (store(kBreakAttempts).number() > 0)
        return true;
    closeThen(mMap.get(), &VeskBreakMap::showBreakRefill);
    return false;
}

void VeskBreakStageInfoPopup::onAttackButtonClicked()
{
    constexpr float kUntilTheWarRoom = 1.5f;
    if (!mMap || !hasChance())
        return;
    // Set ahead of closeThen(), which begins the closing.
    popups().setClosePopupDelay(kUntilTheWarRoom);
    closeThen(mMap.get(), &VeskBreakMap::reserveWarSituationRoom);
}

void VeskBreakStageInfoPopup::onReviewButtonClicked()
{
    // The callback holds the map and not this popup, which is closing when it runs.
    if (VeskBreakMap* map = mMap)
        closeThen({map, [map] { map->showBreakStageScenario(true); }});
}

void VeskBreakStageInfoPopup::onSkipButtonClicked()
{
    if (!mMap || !hasChance())
        return;
    // For a lost answer: the state is fetched again, and a fallen number of attempts shows that
    // the sweep did take place. The id is copied, so the fetch doesn't lean on the popup.
    const auto fetch = [id = mStage.breakId](const Callback<>& next) { requestBreakState(id, next); };
    const auto isSwept = hasFallen([] { return store(kBreakAttempts).number(); });
    order("A07806", "/_content/break_sweep.php",
          {{"bid", mStage.breakId}, {"grade", mStage.level}, {"sid", mStage.stageId()}},
          {.ifLost = tellIfDone(this, fetch, isSwept, [] { tellUnseen(); }, {mMap.get(), &VeskBreakMap::refreshChance}),
           .done = {this, &VeskBreakStageInfoPopup::onRecvSweep}});
}

void VeskBreakStageInfoPopup::onRecvSweep()
{
    // With a second sweep the scene may still carry the sweep's tag. Saving that would lose the
    // real one, and closing the results would then restore the wrong tag.
    if (runningScene()->tag() != kWarBreakSweep)
        explore().savedSceneTag = runningScene()->tag();
    // Has to come before the results are shown, since they read the tag to know which answer to
    // take from the store.
    runningScene()->setTag(kWarBreakSweep);
    showWarResultPoint();
}

void VeskBreakStageInfoPopup::send_A07801()
{
    requestBreakState(mStage.breakId, {mMap.get(), &VeskBreakMap::refreshChance});
}
