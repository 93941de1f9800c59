/*
 * Draws the modules page from the stored C13001 reply and the player's choice. Nearly everything
 * goes through updateData: readState turns the stored status into mModuleState, and the buttons,
 * clock, scanner, picture and card marks follow from that. updateModuleList builds the cards and
 * relies on that state, so it runs after updateData. The orders that change the store call the
 * same two methods once a new reply has arrived.
 */
#include "system/modules/VeskSystemModule.h"

#include "bases/Lists.h"
#include "core/Calendar.h"
#include "core/DailyLimits.h"
#include "core/Format.h"
#include "core/StoreWriting.h"
#include "core/VeskSound.h"
#include "data/DataItem.h"
#include "data/DataSystem.h"
#include "engine/time/Action.h"
#include "system/SystemRecord.h"

namespace
{
constexpr int kIdle = 0, kRunning = 1, kDone = 2; // the identification's "status"
constexpr const char* kTimeLeft = "C13001.identify.time";
constexpr int kHalfPriceEvent = 11;
constexpr int kHighestModuleLevel = 5;
constexpr int kSealed = 0; // an item's "attribute"
} // namespace

void VeskSystemModule::bind(Binder& layout)
{
    BIND(layout, mModuleImage, mModuleName, mAnalysisEffect, mDailyEvent, mChinaLimit, mAnalysisButtonNode,
         mAnalysisButton, mEstimateTimeLabel, mEstimateTime, mCompleteButtonNode, mLeftTime, mCrystalValue,
         mAssignNode);
    // The layout numbers its rows from 0, and the same numbers pick the system in candidateId and
    // the button handlers, so row and system stay together.
    int number = 0;
    for (Candidate& candidate : mCandidates) {
        layout.row(number++, {{"mAssignIcon%d", candidate.icon},
                              {"mAssignName%d", candidate.name},
                              {"mAssignButton%d", candidate.button}});
    }
    BIND(layout, mScrollView, mModuleOverlay, mMsg);
    BIND_OPTIONAL(layout, mCompleteButton);
    layout.button("onHelpButtonClicked", this, &VeskSystemModule::onHelpButtonClicked);
    layout.button("onAnalysisButtonClicked", this, &VeskSystemModule::onAnalysisButtonClicked);
    layout.button("onCompleteButtonClicked", this, &VeskSystemModule::onCompleteButtonClicked);
    layout.button("onAssignButton0Clicked", this, &VeskSystemModule::onAssignButtonClicked<0>);
    layout.button("onAssignButton1Clicked", this, &VeskSystemModule::onAssignButtonClicked<1>);
}

void VeskSystemModule::fill()
{
    // Without animation, since the page is only being opened. It also sets the state that the list
    // and the choice of sound below depend on.
    updateData(false);
    updateModuleList();
    if (mModuleState == kIdentifying)
        playSound("sound_module_analysing");
    else if (mModuleState == kIdentified)
        soundEffectReady();
    dailyLimits().updateChinaLimitInfo(kDailyLimit, mChinaLimit);
}

// The stored status outranks the player's choice: while an identification runs or waits to be
// fitted, its module replaces mSelectedModule. When idle, the choice alone decides between kNone
// and kChosen. A status outside these three leaves the state as it was.
void VeskSystemModule::readState()
{
    const int status = store("C13001.identify.status").integer();
    if (status == kIdle) {
        mModuleState = mSelectedModule > 0 ? kChosen : kNone;
    } else if (status == kRunning || status == kDone) {
        mSelectedModule = store("C13001.identify.id").integer();
        mModuleState = status == kRunning ? kIdentifying : kIdentified;
    }
    if (status == kDone)
        announceCompletionOnce();
}

void VeskSystemModule::updateData(bool animate)
{
    readState();
    mDailyEvent->offer(mModuleState != kIdentified);
    // Relies on the order of State: kNone and kChosen come before kIdentifying.
    setShown(mAnalysisButtonNode, mModuleState <= kChosen);
    setEnabled(mAnalysisButton, mModuleState == kChosen && mSelectedModule > 0);
    setShown(mCompleteButtonNode, mModuleState == kIdentifying);
    setEnabled(mCompleteButton, mModuleState == kIdentifying);
    setShown(mAssignNode, mModuleState == kIdentified);
    for (const Candidate& candidate : mCandidates)
        setEnabled(candidate.button, mModuleState == kIdentified);

    // The clock runs only during an identification; in the other states the stored time has no
    // label to feed.
    if (mModuleState == kIdentifying)
        mClock.watch(kTimeLeft, {this, &VeskSystemModule::refreshRemainTime});
    else
        mClock.stop();
    if (mModuleState == kIdentified)
        updateAssignStatus();
    if (mModuleState == kIdentifying)
        mAnalysisEffect->analysis();
    else if (mModuleState == kIdentified)
        mAnalysisEffect->completed();
    else
        mAnalysisEffect->idle();
    updateModuleStatus(animate);
    markCards();
}

// An identified module is shown by its kind and another picture, a sealed one by its item's name
// and picture. When nothing is chosen the old picture stays set, so that it can fade out.
void VeskSystemModule::updateModuleStatus(bool animate)
{
    const bool chosen = mSelectedModule > 0, identified = mModuleState == kIdentified;
    setShown(mModuleName, chosen);
    setShown(mEstimateTimeLabel, chosen);
    setShown(mEstimateTime, chosen);
    if (chosen) {
        setText(mModuleName, identified ? term(format("module_value_%d", kindOfModule(mSelectedModule)))
                                        : DataItem::getNameById(mSelectedModule));
        setText(mEstimateTime, time_format_HM(identifySeconds()));
        setImage(mModuleImage,
                 identified ? identifiedPicture(mSelectedModule) : DataItem::getItemBigPath(mSelectedModule));
    }
    if (!animate)
        mModuleImage->setVisible(chosen);
    else if (chosen)
        popIn();
    else
        mModuleImage->run(act::fadeTo(0.5f, 0));
}

void VeskSystemModule::popIn()
{
    constexpr float kRise = 40, kStartScale = 1.2f;
    // The resting place is noted once, before the first move. Read later, it could be a point
    // halfway through an earlier animation, and the picture would drift with each tap.
    if (!mModuleImageHome)
        mModuleImageHome = mModuleImage->position();
    const Point home = *mModuleImageHome;
    // Stops a fade or move still under way, which would otherwise work against the new one. The
    // opacity is restored because the fade-out leaves it at 0.
    mModuleImage->stopAllActions();
    mModuleImage->setVisible(true);
    mModuleImage->setOpacity(255);
    // Starts 40 below home: from y 260 for a home at 300, while the scale shrinks from 1.2 to 1.
    mModuleImage->setPosition(home.x, home.y - kRise);
    mModuleImage->setScale(kStartScale);
    mModuleImage->run(act::ease(act::together({act::scaleTo(0.5f, 1), act::moveTo(1, home)}), act::Curve::BackOut));
}

int64_t VeskSystemModule::identifySetting(const std::string& stem) const
{
    // Levels outside 1 to 5 take the nearest setting: level 0 reads "identify_gold_1", level 7
    // reads "identify_gold_5".
    const int level = std::clamp(DataItem::getDataById(mSelectedModule, "level").number(), 1, kHighestModuleLevel);
    return setting(stem + "_" + std::to_string(level));
}

void VeskSystemModule::refreshRemainTime(int seconds)
{
    setText(mLeftTime, waitText(seconds));
    setText(mCrystalValue, std::to_string(finishPrice()));
}

int64_t VeskSystemModule::finishPrice()
{
    // During the event the price is halved and rounded down, so 101 crystals become 50. The label
    // and the finish dialog both use this method and so agree.
    return hurryPrice(kTimeLeft, "crystal_identify_time") / (dailyEvent() == kHalfPriceEvent ? 2 : 1);
}

int VeskSystemModule::candidateId(size_t candidate)
{
    return store("C13001.identify").at(candidate == 0 ? "value" : "value2").integer();
}

void VeskSystemModule::updateAssignStatus()
{
    for (size_t number = 0; number < mCandidates.size(); ++number) {
        const Candidate& candidate = mCandidates[number];
        setImage(candidate.icon, systemPicture(candidateId(number)));
        setText(candidate.name, DataSystem::getDataByID(candidateId(number), "name"));
        // Both buttons carry the same title, as it names the module's kind and not the system.
        setTitle(candidate.button, term(format("button_module_value_%d", kindOfModule(mSelectedModule))));
    }
}

void VeskSystemModule::updateModuleList()
{
    // Covers running and finished identifications: no other module can be chosen until the current
    // one has been fitted.
    const bool locked = mModuleState >= kIdentifying;
    // Sorts the list inside the store, so it has to come before the loop that walks it.
    sortStoredList("C13001.inventory", Sort::Ascending, [](const JsonView& stack) { return stack("id").id(); });
    std::vector<Node*> cards;
    for (const JsonView stack : store("C13001.inventory")) {
        const int item = stack("id").integer();
        // The inventory can hold items of other attributes; only sealed ones become cards, and the
        // empty message depends on the cards, not on the inventory.
        if (DataItem::getDataById(item, "attribute").number() != kSealed)
            continue;
        if (auto* card = readLayout<VeskSystemModuleOne>("ccb/research/VeskSystemModuleOne")) {
            card->setModule(item, stack("number").number(), {this, &VeskSystemModule::onModuleTapped});
            card->setLocked(locked);
            cards.push_back(card);
        }
    }
    placeStrip(mScrollView, cards);
    // New cards know nothing of the choice, and markCards finds them through the scroll view, so
    // it has to follow placeStrip.
    markCards();
    setShown(mModuleOverlay, locked);
    setShown(mMsg, cards.empty());
}

void VeskSystemModule::markCards()
{
    for (Node* child : mScrollView->container()->children())
        if (auto* card = dynamic_cast<VeskSystemModuleOne*>(child))
            card->setSelected(mSelectedModule > 0 && card->itemId() == mSelectedModule);
}
