/*
 * Pays for a level step by step and carries each result to the store, the owner panel and the
 * popup. A press sends the order, and its outcome reaches onStepDone. A step short of the last
 * goes to takeStep, which redraws in place; the last one closes the popup, announces the result
 * and then has nextStep ask for the list again.
 */
#include "research/general/VeskGResearchInfoPopup.h"

#include "bases/Bars.h"
#include "bases/RestButton.h"
#include "core/Features.h"
#include "core/LostAnswer.h"
#include "core/StatusRecord.h"
#include "core/StoreWriting.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/time/Action.h"
#include "kv/KvUICore.h"
#include "kv/KvUIProgressBar.h"
#include "popups/VeskActionPopup.h"
#include "research/ResearchRecord.h"
#include "research/ResearchRequests.h"
#include "research/general/VeskGResearchCat.h"

namespace
{
constexpr int kResultPopup = 20;
constexpr float kBarSeconds = 1, kRingSeconds = 0.3f;
} // namespace

void VeskGResearchInfoPopup::bind(Binder& layout)
{
    BIND(layout, mButtonResearch, mName, mDesc, mIcon, mResearchLevel, mResearchRate, mCurBar, mResearchProgress,
         mResearchEffectIcon, mResearchEffectContent);
    mCost.bind(layout, "mResearchCostContent");
    mGate.bind(layout);
    layout.button("onButtonResearchClicked", this, &VeskGResearchInfoPopup::onButtonResearchClicked);
    layout.button("onCloseClicked", this, &VeskGResearchInfoPopup::onCloseClicked);
}

void VeskGResearchInfoPopup::setData(const ResearchLine& line, VeskGResearchCat* panel)
{
    // The popup works on its own copy, which is why takeStep has to update mLine as well as the
    // store.
    mLine = line;
    mOwnerPanel = panel;
    constexpr int kTutorialScreen = 240, kTutorialGuide = 241;
    features::tagForTutorial(mButtonResearch, kTutorialScreen, kTutorialGuide, line.id);
}

void VeskGResearchInfoPopup::onEnter()
{
    Popup::onEnter();
    updateForUI();
}

void VeskGResearchInfoPopup::fill()
{
    setText(mName, mLine.name);
    setText(mDesc, mLine.description);
    setText(mResearchLevel, std::to_string(mLine.level()));
    setImage(mIcon, mLine.icon());
    setImage(mResearchEffectIcon, Terms::getEffectIconPath(mLine.effectIcon));
    setText(mResearchEffectContent, mLine.effect);
    showSteps();
    // showSteps has set the bar by now; here it is squeezed to no width and grows back within a
    // second.
    mCurBar->setScale(0, 1);
    mCurBar->run(act::scaleTo(kBarSeconds, 1));
    const bool allowed = mGate.show(mLine.powerRequired, ResearchGate::kInBrackets);
    setEnabled(mButtonResearch, allowed && !mLine.isFinished());
}

void VeskGResearchInfoPopup::showSteps()
{
    setText(mResearchRate, mLine.stepsInWords("/"));
    setBar(mCurBar, mLine.stepsDone(), mLine.stepsNeeded());
    mCost.show({Reward::ActionPoints, mLine.costAp});
}

void VeskGResearchInfoPopup::updateForUI()
{
    if (auto* ring = KvUICore::getUI<KvUIProgressBar>(view(), mResearchProgress))
        ring->setProgressValue(shareOf(mLine.stepsDone(), mLine.stepsNeeded()), 1, kRingSeconds);
}

void VeskGResearchInfoPopup::onButtonResearchClicked()
{
    restButton(mButtonResearch);
    const auto stepsDone = [this] { // the next level has an id of its own
        // A level that has left the list is taken as complete. With a grade of 5 its missing id
        // reads as 5 steps, and onStepDone(5, 5) treats that as the last one.
        const JsonView line = entryWithId(store("C04100.research_list"), mLine.id);
        return line.exists() ? line("cur").integer() : mLine.grade;
    };
    // Both ways of learning the outcome end in onStepDone: a normal answer brings the counts in
    // ResearchSteps, while after a lost one the count is read from the stored list.
    order("A04200", "/_content/research_do.php", {{"rid", mLine.id}},
          {.ifLost = tellIfDone(
               this, requestResearchLines, hasRisen(stepsDone), [=, this] { onStepDone(stepsDone(), mLine.grade); }, {},
               closeAndFetch({this, &VeskGResearchInfoPopup::nextStep})),
           .done = {this,
                    [this] {
                        const ResearchSteps steps;
                        onStepDone(steps.done, steps.needed);
                    }},
           .afterShop = afterShop});
}

void VeskGResearchInfoPopup::onStepDone(int step, int steps)
{
    // With 5 steps needed, step 3 stays in the popup and step 5 finishes the level.
    if (step < steps)
        return takeStep(step, steps);
    playSound("sound_reasearch");
    closeThen(this, &VeskGResearchInfoPopup::showResult);
}

void VeskGResearchInfoPopup::takeStep(int step, int steps)
{
    playSound("sound_reasearching");
    // The count goes into the stored list first, since the panel's updateData draws from there and
    // would otherwise show the old step.
    if (Json::Value* list = storedList("C04100.research_list")) {
        for (Json::Value& entry : *list) {
            if (entry.isObject() && JsonView(entry)("id").integer() == mLine.id) {
                entry["cur"] = step;
                break;
            }
        }
    }
    if (mOwnerPanel)
        mOwnerPanel->updateData();
    // showSteps and updateForUI read mLine, so both counts must be in it before they run.
    mLine.currentStep = step;
    mLine.grade = steps;
    showSteps();
    updateForUI();
    setEnabled(mButtonResearch, true);
}

void VeskGResearchInfoPopup::showResult()
{
    playSound("popup_research");
    putStore(kDiscoveries, Json::Int64{store(kDiscoveries).integer()} + 1);
    // The list is asked for through the announcement's `then`, not at once, and so the panel
    // changes after the result has been told.
    announce({.kind = kResultPopup,
              .image = mLine.icon(),
              .name = mLine.resultName,
              .effect = mLine.resultText,
              .then = {this, &VeskGResearchInfoPopup::nextStep}});
}

void VeskGResearchInfoPopup::nextStep()
{
    if (mOwnerPanel)
        mOwnerPanel->send_A04100();
}
