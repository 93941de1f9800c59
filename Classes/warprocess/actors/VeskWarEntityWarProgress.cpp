/*
 * Shows the opening banner while the war is prepared, then redraws the round counter and the bar
 * whenever the current round changes. The display, the banner and their children may each be
 * missing, and what is missing is skipped.
 */
#include "warprocess/actors/VeskWarEntityWarProgress.h"

#include "data/Terms.h"
#include "engine/time/Action.h"
#include "kv/KvTween.h"
#include "kv/ProgressStandIn.h"

namespace
{
constexpr int kRounds = 50;
constexpr int kLabelTag = 100, kFrameTag = 101, kBarTag = 2; // the tags up to `kRounds` mark single rounds
constexpr int kWarningTag = 1, kWordsTag = 2;                // in the banner
} // namespace

VeskWarEntityWarProgress::VeskWarEntityWarProgress(Node* display, Node* banner, bool raidBoss)
    : mBanner(banner), mRaidBoss(raidBoss)
{
    setEntity(display);
}

// The banner was handed in and may outlive this entity, so it is hidden again here.
VeskWarEntityWarProgress::~VeskWarEntityWarProgress()
{
    if (!mBanner)
        return;
    mBanner->cleanUp();
    mBanner->setVisible(false);
}

void VeskWarEntityWarProgress::prepareBeforeStart()
{
    if (mBanner)
        showBanner();
    Node* display = getEntity();
    if (!display)
        return;
    // Hides the nodes of the single rounds; the label and the frame have tags above the limit and
    // stay visible.
    for (const Ref<Node>& child : display->children()) {
        if (child->tag() >= 0 && child->tag() <= kRounds)
            child->setOpacity(0);
    }
    mRoundsLeft = display->childByTag<Label>(kLabelTag);
    const Node* frame = display->childByTag(kFrameTag);
    if ((mBar = replaceByBar(frame ? frame->childByTag<Sprite>(kBarTag) : nullptr, 1)))
        mBar->setPercent(100);
}

void VeskWarEntityWarProgress::showBanner()
{
    mBanner->setVisible(true);
    if (Node* warning = mBanner->childByTag(kWarningTag)) {
        warning->setVisible(mRaidBoss);
        // Two blinks of 0.6 s and a last fade of 0.4 s: the warning is gone after 1.6 s.
        if (mRaidBoss)
            warning->run(act::sequence(
                {act::repeat(act::sequence({act::fadeTo(0.4f, 0), act::fadeTo(0.2f, 255)}), 2), act::fadeTo(0.4f, 0)}));
    }
    if (auto* words = mBanner->childByTag<Label>(kWordsTag)) {
        words->setVisible(!mRaidBoss);
        words->setText(term("war_start"));
        if (!mRaidBoss)
            KvTween::WriteTextEndHide(words, 0, 0.01f);
    }
}

void VeskWarEntityWarProgress::updateEntity(float)
{
    const int round = rounds().current;
    // The shown round starts at -1, so round 0 is drawn too; after that, frames within the same
    // round stop here.
    if (std::exchange(mShownRound, round) == round)
        return;
    if (mRoundsLeft)
        mRoundsLeft->setText(std::to_string(kRounds - round));
    // In round 10 the label reads 40 and the bar runs to 100 - 100 * 10 / 50 = 80 percent.
    if (mBar)
        mBar->run(act::progressTo(0.1f, 100 - 100.0f * round / kRounds));
}
