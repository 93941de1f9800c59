/*
 * Reads the result of a stage from the store and reveals it by timers. fill() sets up the picture,
 * stars and rewards and hides what isn't revealed yet; appeared() then starts openStar(), which
 * hands over through startOpenItem() to openItem(). The counters mStarsShown and mRewardsShown
 * carry the progress between ticks. Closing leads to the damage report after a battle, or back to
 * the stage popup after a sweep.
 */
#include "break/stage/VeskBreakResultRewardPopup.h"

#include "break/BreakRecord.h"
#include "break/BreakShared.h"
#include "break/stage/VeskBreakStageInfoPopup.h"
#include "campaign/VeskExplore.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Tags.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "kv/KvUICore.h"
#include "warroom/WarRoomApi.h"

namespace
{
constexpr float kRevealStep = 0.1f, kBeforeRewards = 0.4f;
constexpr int kCalmOperator = 2;
} // namespace

VeskBreakResultRewardPopup::VeskBreakResultRewardPopup() : Popup(tags::VeskBreakResultRewardPopup)
{
    setTouchEnabled(true);
}

void VeskBreakResultRewardPopup::bind(Binder& layout)
{
    BIND(layout, mNPCPic);
    layout.members("mStar%d", mStar);
    layout.members("mStarLabel%d", mStarLabel);
    mRewards.bind(layout, {.icon = "mIcon%d", .name = "mLabel%d", .amount = "mCur%d"});
    layout.button("onButtonConfirmClicked", this, &VeskBreakResultRewardPopup::onButtonConfirmClicked);
}

void VeskBreakResultRewardPopup::fill()
{
    VeskSound::getInstance()->stopBGM();
    // The scene's tag tells a sweep from a battle. The answer is kept, because closed() needs it
    // before it puts the old tag back.
    mSwept = warKind(runningScene()->tag()).swept;
    setImage(mNPCPic, Terms::getOperatorBigPath(ownRace(), kCalmOperator));

    const StageResult result(store(mSwept ? "C07806" : "C07803"));
    // A sweep counts as full stars whatever the answer says. A battle's number is clamped, so the
    // reveal stays within the stars there can be.
    mStarCount = mSwept ? breaks::kFullStars : std::clamp(result.stars, 0, breaks::kMostStars);
    for (int stars = 1; Label * condition : mStarLabel)
        setText(condition, starCondition(explore().breakStageNode, stars++));
    // Going by mStarsShown and not by a plain false keeps revealed stars lit if fill() runs again.
    for (int index = 0; index < breaks::kMostStars; ++index)
        showStar(index, index < mStarsShown);

    mRewards.set(result.spoils, Reward::Picture::PlainMedium);
    // Spoils beyond the layout's slots are left out: five spoils on three slots reveal three.
    mRewardCount = std::min(result.spoils.size(), mRewards.size());
    for (size_t slot = 0; slot < mRewardCount; ++slot) {
        setShown(mRewards.node(slot), slot < mRewardsShown);
        setShown(mRewards.amount(slot), result.spoils[slot].kind != Reward::Item);
    }
}

void VeskBreakResultRewardPopup::showStar(int index, bool shown)
{
    // The layout may hold fewer stars or labels than kMostStars, so both lists are checked on
    // their own.
    if (index < std::ssize(mStar))
        setShown(mStar[index], shown);
    if (index < std::ssize(mStarLabel))
        setShown(mStarLabel[index], shown);
}

// --- The reveal ---

void VeskBreakResultRewardPopup::appeared()
{
    runTimeline("twinkle");
    schedule(&VeskBreakResultRewardPopup::openStar, kRevealStep);
}

// The tick that lights the last star also ends the timer: three stars take three ticks. Without
// stars, the first tick goes straight on to the pause before the rewards.
void VeskBreakResultRewardPopup::openStar(float)
{
    if (mStarsShown < mStarCount) {
        playSound("sound_newstar");
        showStar(mStarsShown++, true);
    }
    if (mStarsShown < mStarCount)
        return;
    unschedule(&VeskBreakResultRewardPopup::openStar);
    scheduleOnce(&VeskBreakResultRewardPopup::startOpenItem, kBeforeRewards);
}

void VeskBreakResultRewardPopup::startOpenItem(float)
{
    schedule(&VeskBreakResultRewardPopup::openItem, kRevealStep);
}

void VeskBreakResultRewardPopup::openItem(float)
{
    if (mRewardsShown < mRewardCount) {
        playSound("sound_itemget");
        setShown(mRewards.node(mRewardsShown++), true);
    }
    if (mRewardsShown < mRewardCount)
        return;
    // From here on touchBegan() returns true. This is reached without rewards too, on the first
    // tick.
    mRevealRunning = false;
    unschedule(&VeskBreakResultRewardPopup::openItem);
    traceLine("open item ended");
}

void VeskBreakResultRewardPopup::registerTouches()
{
    touches().add(this, kBeforeAllTouches, false);
}

// A touch shows the whole yield at once. The counters stay as they are, so the timers still run to
// their end, and until then the touch is answered with false.
bool VeskBreakResultRewardPopup::touchBegan(Touch*)
{
    for (int index = 0; index < mStarCount; ++index)
        showStar(index, true);
    for (size_t slot = 0; slot < mRewardCount; ++slot)
        setShown(mRewards.node(slot), true);
    return !mRevealRunning;
}

// --- The way on ---

void VeskBreakResultRewardPopup::closed()
{
    if (!mSwept)
        return showWarResultDamage();
    // onRecvSweep() in the stage popup had saved this tag before it marked the scene as a sweep.
    runningScene()->setTag(explore().savedSceneTag);
    VeskSound::getInstance()->nativePlayBGM("sound_bgm", true); // after a battle the damage report sees to that
    afterNotices({this, &VeskBreakResultRewardPopup::refresBreakData});
}

void VeskBreakResultRewardPopup::refresBreakData()
{
    // The stage popup may be gone by the time the notices are through.
    if (auto* stage = popups().get<VeskBreakStageInfoPopup>())
        stage->send_A07801();
}
