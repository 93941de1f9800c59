/*
 * Plays a search of four seconds and reveals the opponents in the course of it. The first entry
 * fills the hidden rows and runs the "scatter" timeline, whose end starts the search; a refresh
 * fills them again and goes straight to the search. While it runs, update() lets the early rows
 * fly in from the radar's leading sight. Its end shows the other rows, opens the refresh button
 * and hands one attack button to the repeated battle.
 */
#include "racewar/opponents/VeskWarRecommend.h"

#include "core/Chance.h"
#include "core/Features.h"
#include "core/RepeatBattle.h"
#include "core/Requests.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvTween.h"
#include "racewar/VeskWarScene.h"
#include "racewar/WarStatus.h"

namespace
{
constexpr float kSearchSeconds = 4, kFlySeconds = 0.3f, kBlinkSeconds = 0.3f, kShowTimeSpread = 0.3f;
/// The places of the three opponents, as parts of their parent's width.
constexpr float kSlots[] = {0.5f, 0.2f, 0.8f};
constexpr int kScreen = 702, kAttackGuide = 711;
} // namespace

void VeskWarRecommend::bind(Binder& layout)
{
    layout.members("mTarget%d", mTargets, 1);
    mRadar->bind(layout);
    BIND(layout, mButtonWarRefresh, mRaceIcon, mWaitingMsg, mNoRecommend);
    BIND_OPTIONAL(layout, mContentNode);
    layout.button("onButtonWarRefreshClicked", this, &VeskWarRecommend::onButtonWarRefreshClicked);
}

void VeskWarRecommend::onEnter()
{
    if (std::exchange(mEntered, true)) // back from the shop: the search, or the war room, goes on where it was
        return Layer::onEnter();
    Page::onEnter();
    updateData();
    runTimeline("scatter");
    repeatBattle().resumeAutoWar();
}

void VeskWarRecommend::timelineEnded(const std::string& name)
{
    if (name == "scatter")
        startWaiting();
}

/// The rows wait, collapsed, for the search to find them.
void VeskWarRecommend::updateData()
{
    const JsonView opponents = store("C07200.recomm_list");
    // A store entry that is no list counts as no opponents, and opponents beyond the layout's rows
    // are dropped. Every later loop over the opponents relies on mCount staying within mTargets.
    mCount = opponents.isList() ? std::min(opponents.size(), static_cast<int>(mTargets.size())) : 0;
    setImage(mRaceIcon, Terms::getRaceIconBigPath(racewar::otherRace()));
    // Stays off until onEndWaiting(), so a second search can't be started from the button while
    // one runs.
    setEnabled(mButtonWarRefresh, false);
    setShown({mContentNode, mWaitingMsg}, true);
    setShown(mNoRecommend, false);
    for (int index = 0; VeskWarRecommendOne * row : mTargets) {
        // A row may still be flying in from the last search, and would go on moving and growing
        // under its new data.
        row->stopAllActions();
        row->setVisible(false);
        if (index < mCount)
            row->setData(opponents.at(index), {this, &VeskWarRecommend::onTargetSelected});
        ++index;
    }
}

// --- The search ---

void VeskWarRecommend::startWaiting()
{
    mElapsed = 0;
    for (int index = 0; index < kEarlyRows; ++index)
        mShowTimes[index] = static_cast<float>(index + 1) + (2 * KvTween::random() - 1) * kShowTimeSpread;
    mWaitingMsg->stopAllActions();
    mWaitingMsg->run(act::forever(act::sequence({act::fadeTo(kBlinkSeconds, 255), act::fadeTo(kBlinkSeconds, 0)})));
    mRadar->start();
    scheduleUpdate();
}

void VeskWarRecommend::update(float dt)
{
    mElapsed += dt;
    // Visibility is the mark that a row has been revealed. This loop runs before the check for the
    // end, so even one long frame that passes the four seconds still shows the early rows.
    for (int index = 0; index < std::min(kEarlyRows, mCount); ++index)
        if (mElapsed > mShowTimes[index] && !mTargets[index]->isVisible())
            onShowEnemy(index);
    mRadar->update();
    if (mElapsed >= kSearchSeconds)
        onEndWaiting();
}

void VeskWarRecommend::onShowEnemy(int index)
{
    Node* row = mTargets[index];
    row->setVisible(true);
    row->setScale(0.5f, 0);
    row->run(act::scaleTo(kFlySeconds, 1));
    // The later rows grow where the layout put them. kSlots has no places for them either.
    if (index >= kEarlyRows)
        return;
    const Size room = row->parent()->contentSize();
    // The focus is in the window's points and has to be turned into the parent's. In a parent 600
    // wide, rows 0, 1 and 2 then fly to x = 300, 120 and 480.
    row->setPosition(row->parent()->toLocal(mRadar->focus()));
    row->run(act::ease(act::moveTo(kFlySeconds, {room.width * kSlots[index], room.height / 2}),
                       act::Curve::ExponentialInOut));
}

void VeskWarRecommend::onEndWaiting()
{
    unscheduleUpdate();
    mRadar->stop();
    mWaitingMsg->stopAllActions();
    mWaitingMsg->run(act::fadeTo(kBlinkSeconds, 0));
    for (int index = 0; index < mCount; ++index) {
        if (index >= kEarlyRows)
            onShowEnemy(index);
        features::tagForTutorial(mTargets[index]->attackButton(), kScreen, kAttackGuide, index + 1);
    }
    setEnabled(mButtonWarRefresh, true);
    setShown(mNoRecommend, mCount == 0);
    chooseRepeatTarget();
}

void VeskWarRecommend::chooseRepeatTarget()
{
    // Also keeps the choice below from drawing out of an empty list.
    if (mCount == 0)
        return repeatBattle().stopAutoWar();
    if (auto* scene = sceneAs<VeskWarScene>(); scene && scene->mode() == VeskWarScene::kWarRoom)
        return; // the player was quicker than the search, and the room presses its own buttons
    std::vector<VeskWarRecommendOne*> candidates(mTargets.begin(), mTargets.begin() + mCount);
    // Recommended rows go first, but if there are none, all stay in the draw. With only rows 1 and
    // 2 recommended, row 0 is erased and the choice is between those two.
    if (std::ranges::any_of(candidates, &VeskWarRecommendOne::isRecommended))
        std::erase_if(candidates, [](const VeskWarRecommendOne* row) { return !row->isRecommended(); });
    repeatBattle().setAutoWarTargetButton(candidates[choice(candidates.size())]->attackButton());
}

// --- Buttons ---

void VeskWarRecommend::onTargetSelected(int64_t empireId)
{
    if (auto* scene = sceneAs<VeskWarScene>())
        scene->attack(empireId);
}

void VeskWarRecommend::onButtonWarRefreshClicked()
{
    requestOpponents({this, &VeskWarRecommend::onRecvPacket});
}

void VeskWarRecommend::onRecvPacket()
{
    updateData();
    startWaiting();
}
