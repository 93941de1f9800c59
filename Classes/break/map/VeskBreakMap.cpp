/*
 * Runs a break's stage map from the stored state "C07801" and, after a battle, from what differs
 * in "C07801_old". `setBreakID` has to come before `fill`, as it counts the levels to choose from.
 * `showLevel` redraws everything that depends on the level, while a tapped stage stays in
 * `mChoice` for its story, its popup and the battle. After a battle `onRecvState` starts a chain
 * of callbacks: new stars lead to `refreshStageOpen`, an opened stage to `refreshReward`, and a
 * step with nothing to show is skipped.
 */
#include "break/map/VeskBreakMap.h"

#include "bases/Fill.h"
#include "bases/Lists.h"
#include "break/BreakShared.h"
#include "break/map/VeskBreakMapClearPopup.h"
#include "break/stage/VeskBreakStageInfoPopup.h"
#include "campaign/VeskExplore.h"
#include "core/Calendar.h"
#include "core/Format.h"
#include "core/News.h"
#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "core/Tooltips.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "warroom/WarRoomApi.h"

namespace
{
constexpr float kScrollAtFirst = 0.5f, kScrollToOpened = 0.1f;
}

void VeskBreakMap::bind(Binder& layout)
{
    BIND(layout, mScrollView, mBackImage, mBreakName, mChanceCur, mChanceTotal, mFreeLabel, mChanceAddNode,
         mChanceAddButton, mStarNum, mRewardListNode, mStarBarNode, mStarCurBar);
    layout.members("mLevel%d", mLevelTab);
    layout.members("mLevelLock%d", mLevelLock);
    layout.button("onLevelClicked", this, &VeskBreakMap::onLevelClicked);
    layout.button("onChanceAddButtonClicked", this, &VeskBreakMap::onChanceAddButtonClicked);
}

void VeskBreakMap::setBreakID(int breakId)
{
    mBreakId = breakId;
    mBreak = explore().getBreakNodeByID(breakId);
    mLevelCount = 0;
    // Stops at the first gap: data for levels 1, 2 and 4 counts as two levels. The limit matches
    // the size of the tab arrays.
    while (mLevelCount < breaks::kMostLevels && explore().getStageDatasNodeByLevel(mBreak, mLevelCount + 1))
        ++mLevelCount;
    // "C07801_old" stays as it is: the map may still be showing what a battle has changed since.
    const auto request = std::bind_front(askBreakState, breakId);
    mDay.follow(newsDay, request, {this, &VeskBreakMap::refreshChance}); // each brings new attempts
}

void VeskBreakMap::fill()
{
    // Done once only: `showLevel` sets a level of at least 1, so a later `fill` skips this part.
    if (mLevel == 0) {
        explore().breakMap = {mBreakId, {this, &VeskBreakMap::showBreakStageInfoPopup}};
        setText(mBreakName, term("title_break") + " - " + term(format("br_mapname_%d", mBreakId)));
        setText(mFreeLabel, filled(term("break_free"), {{"{{num}}", setting("max_break_num")}}));
        setImageIfThere(mBackImage, mBreak.child_value("back_image"));
        selectNextLevel();
    }
    // Clears the flag while reading it, so one return asks for the state once.
    if (std::exchange(explore().refreshBreakOnReturn, false))
        send_A07801();
}

void VeskBreakMap::onExit()
{
    repeatBattle().pauseAutoWar();
    Page::onExit();
}

bool VeskBreakMap::leave()
{
    tooltips().removeTooltipReward();
    return false;
}

// --- Levels and stages ---

void VeskBreakMap::selectNextLevel()
{
    showLevel(breaks::openedLevel(store("C07801"), mLevelCount));
}

void VeskBreakMap::onLevelClicked(Object* sender)
{
    const auto tab = std::ranges::find_if(mLevelTab, [&](const Button* button) { return button == sender; });
    // A sender that is none of the tabs leads to level 1.
    showLevel(tab == mLevelTab.end() ? 1 : static_cast<int>(tab - mLevelTab.begin()) + 1);
}

void VeskBreakMap::showLevel(int level)
{
    // Set first, because the updates below all read it.
    mLevel = level;
    updateTab();
    refreshChance();
    updateStages();
    updateReward();
    news().afterNotices({this, [this] { tellStory(mBreak.child("break_scenario"), false, false); }});
}

void VeskBreakMap::updateTab()
{
    // With five levels, three of them opened and level 2 on show, tabs 1 and 3 can be pressed, 2
    // is highlighted, 4 and 5 are locked, and 6 to 8 are hidden.
    const int opened = breaks::openedLevel(store("C07801"), mLevelCount);
    for (int level = 1; level <= breaks::kMostLevels; ++level) {
        Button* tab = mLevelTab[level - 1];
        if (!tab)
            continue;
        setTitle(tab, term(format("tab_d%d", level)));
        tab->setVisible(level <= mLevelCount);
        tab->setEnabled(level != mLevel && level <= opened);
        tab->setHighlighted(level == mLevel);
        setShown(mLevelLock[level - 1], level > opened);
    }
}

VeskBreakStage* VeskBreakMap::makeStage(const pugi::xml_node& record, int index)
{
    auto* stage = readLayout<VeskBreakStage>(index % 2 == 0 ? "ccb/VeskBreakStageTop" : "ccb/VeskBreakStageBottom");
    if (!stage)
        return nullptr;
    stage->setStageXmlNode(record);
    stage->setStarNum(breaks::starsOf(store("C07801"), mLevel, index));
    // One star on the stage before is enough to open this one; the first needs none.
    stage->setOpen(index == 0 || breaks::starsOf(store("C07801"), mLevel, index - 1) > 0);
    stage->onClicked = {this, [this, record, index] { onBreakStageClicked(record, index); }};
    // These two callbacks carry the chain after a battle onward, once the stage has finished its
    // own part.
    stage->onStarsShown = {this, &VeskBreakMap::refreshStageOpen};
    stage->onOpened = {this, &VeskBreakMap::refreshReward};
    return stage;
}

void VeskBreakMap::updateStages()
{
    mStages.clear();
    int lastOpen = 0;
    for (const pugi::xml_node record : explore().getStageDatasNodeByLevel(mBreak, mLevel).children("stagedata")) {
        const int index = static_cast<int>(mStages.size());
        // Ends at the first stage that can't be made instead of skipping it: a place in `mStages`
        // must stay the stage's index in the star list.
        VeskBreakStage* stage = index < breaks::kMostStages ? makeStage(record, index) : nullptr;
        if (!stage)
            break;
        // Ends up as the last open stage, which is then scrolled into view.
        lastOpen = stage->isOpen() ? index : lastOpen;
        mStages.emplace_back(stage);
    }
    // The last stage has none after it to link to.
    if (!mStages.empty())
        mStages.back()->setLinkVisible(false);
    placeStrip(mScrollView, {mStages.begin(), mStages.end()}, {.gap = 0, .y = 0});
    moveStageToScreen(lastOpen, kScrollAtFirst);
}

VeskBreakStage* VeskBreakMap::stageAt(int index) const
{
    // Callers rely on null beyond the ends: it stops the loop in `refreshStageOpen`, and an index
    // of -1 means that no stage was tapped.
    return index >= 0 && index < std::ssize(mStages) ? mStages[index].get() : nullptr;
}

void VeskBreakMap::moveStageToScreen(int index, float seconds)
{
    scrollToCell(mScrollView, stageAt(index), 0, seconds);
}

void VeskBreakMap::onBreakStageClicked(const pugi::xml_node& record, int index)
{
    // Stored before the story starts, since the story and the popup after it both read the choice.
    // If a story is told, the popup is left to come after it.
    mChoice = {mBreakId, mLevel, index, record};
    if (!showBreakStageScenario(false))
        showBreakStageInfoPopup();
}

bool VeskBreakMap::showBreakStageScenario(bool force)
{
    return tellStory(mChoice.record.child("scenario_start"), force, true);
}

bool VeskBreakMap::tellStory(const pugi::xml_node& scenario, bool force, bool showInfoAfter)
{
    const int id = scenario.text().as_int();
    // Ids are taken to rise as the story goes on: if the last one told is 12, then 12 and all
    // lower ones are passed over unless forced.
    if (!scenario || (!force && explore().getLastBreakScenarioID(mBreakId) >= id))
        return false;
    explore().processBreakScenario(id, showInfoAfter);
    return explore().hasExplore(); // a story that isn't there must not bar its stage
}

void VeskBreakMap::showBreakStageInfoPopup()
{
    // Without a tapped stage there is no record, and nothing opens.
    auto* popup = mChoice.record ? readLayout<VeskBreakStageInfoPopup>("ccb/VeskBreakStageInfoPopup") : nullptr;
    if (!popup)
        return;
    explore().breakStageNode = mChoice.record;
    popup->setInitData(mChoice, starsOfChoice("C07801"), this);
    popups().addModalPopup(popup);
}

void VeskBreakMap::goWarSituationRoom(float)
{
    repeatBattle().pauseAutoWar();
    openWarRoom(
        {.type = kWarBreak,
         .breakRun = {
             .bid = mBreakId, .grade = mChoice.level, .sid = mChoice.stageId(), .stageCount = mChoice.enemyCount()}});
}

// --- After a battle ---

void VeskBreakMap::send_A07801()
{
    requestBreakState(mBreakId, {this, &VeskBreakMap::onRecvState});
}

int VeskBreakMap::starsOfChoice(const char* state) const
{
    // Goes by the level of the tapped stage, as another tab may be on show by now.
    return breaks::starsOf(store(state), mChoice.level, mChoice.index);
}

void VeskBreakMap::onRecvState()
{
    refreshChance();
    setText(mStarNum, std::to_string(breaks::starTotal(store("C07801"), mLevel)));
    // Null when another level is on show or no stage was tapped; then only the rewards are
    // refreshed.
    VeskBreakStage* fought = mChoice.level == mLevel ? stageAt(mChoice.index) : nullptr;
    // The stage still shows its old stars: with 2 shown and 3 stored, the third is left to the
    // stage to light up, and the rest waits for `onStarsShown`.
    if (fought && fought->starNum() < starsOfChoice("C07801"))
        fought->reserveStarNum(starsOfChoice("C07801"));
    else
        refreshReward();
}

void VeskBreakMap::refreshStageOpen()
{
    // The stage that was fought, not the one that may have been tapped while its stars came.
    for (int index = 1; VeskBreakStage* next = stageAt(index); ++index) {
        // Takes the first closed stage whose predecessor shows a star. It returns there because
        // `onOpened` calls `refreshReward` later; calling it here as well would run it twice.
        if (!next->isOpen() && stageAt(index - 1)->starNum() > 0) {
            moveStageToScreen(index, kScrollToOpened);
            return next->playOpen();
        }
    }
    refreshReward();
}

void VeskBreakMap::checkBreakMapClearPopup(float)
{
    const int status = store("C07801.break_info.status").integer();
    // Only a risen status is announced: from 2 to 3 it is, while fetching the same state again
    // stays silent.
    if (store("C07801_old.break_info.status").integer() >= status)
        return;
    auto* popup = readLayout<VeskBreakMapClearPopup>("ccb/VeskBreakMapClearPopup");
    if (!popup)
        return;
    // A status beyond the last level means that all are cleared, such as 6 with five levels. There
    // is no next level to go to then, so the button gets no callback.
    popup->allCleared = mLevelCount < status;
    if (!popup->allCleared)
        popup->setButton0KCallback(this, &VeskBreakMap::selectNextLevel);
    // The popup has no parent while notices are still showing; the captured reference keeps it
    // alive until it is added.
    news().afterNotices({this, [held = Ref<VeskBreakMapClearPopup>(popup)] { popups().addModalPopup(held); }});
}
