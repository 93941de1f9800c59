/*
 * Runs the page of the finished facility, where a run is started, awaited or hurried, and
 * collected. The page draws from the stored facility record: updateData() reads it and showStep()
 * sets the buttons, clock and core to match the step. Most actions send an order and then fetch
 * the record again through send_A04301(), so the display follows the server's state. Collecting
 * differs in that it animates the gains first and fetches afterwards.
 */
#include "research/facility/VeskHResearch.h"

#include "core/DailyLimits.h"
#include "core/Dialogs.h"
#include "core/LostAnswer.h"
#include "core/News.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "hero/HeroBadge.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroSelect.h"
#include "research/ResearchRecord.h"
#include "research/ResearchRequests.h"
#include "research/facility/FacilityRules.h"
#include "research/facility/VeskHResearchDoCore.h"
#include "research/facility/VeskHResearchInfoPopup.h"
#include "research/hyper/HyperTechPopup.h"

namespace
{
constexpr int kCoreTag = 1, kDailyLimit = 1, kEmptyPortrait = 70;
constexpr float kRefreshAfterCollecting = 2.5f;

// The price is worked out anew on each call from the time left. The hurry dialog is given this
// function rather than a number, while refreshTime() calls it for the label beside the clock.
int64_t finishPrice()
{
    return hurryPrice(facility::kTimeLeft, "crystal_hyper_time");
}
} // namespace

VeskHResearch::VeskHResearch()
{
    for (Ref<KnowledgeGauge>& gauge : mKnowledge)
        gauge = create<KnowledgeGauge>();
}

// The family is a template argument because a button handler is bound as a member function and
// takes no index of its own. The popup opens once the technology info has been answered.
template <int Family> void VeskHResearch::onTechnologyClicked()
{
    ask("A04307", "/_content/hyper_tech_info.php", {}, {this, [this] { showTechnologyPopup(kHyperFamilies[Family]); }});
}

void VeskHResearch::bind(Binder& layout)
{
    HyperPanel::bind(layout);
    BIND(layout, mResearchButton, mGetButton, mCompleteButton, mCompleteButtonNode, mCrystalValue, mHResearchCoreNode,
         mResearchProgressing, mResearchLeftTime, mHeroImage, mHeroNeeded, mHeroLabel, mHeroEffect, mChinaLimit);
    for (int kind = 0; kind < std::ssize(mKnowledge); ++kind)
        mKnowledge[kind]->bind(layout, kind);
    layout.button("onHeroButtonClicked", this, &VeskHResearch::onHeroButtonClicked);
    layout.button("onResearchButtonClicked", this, &VeskHResearch::onResearchButtonClicked);
    layout.button("onGetButtonClicked", this, &VeskHResearch::onGetButtonClicked);
    layout.button("onCompleteButtonClicked", this, &VeskHResearch::onCompleteButtonClicked);
    layout.button("onHyperShipButtonClicked", this, &VeskHResearch::onTechnologyClicked<0>);
    layout.button("onHyperWeaponButtonClicked", this, &VeskHResearch::onTechnologyClicked<1>);
    layout.button("onHyperDeviceButtonClicked", this, &VeskHResearch::onTechnologyClicked<2>);
}

// --- What it shows ---

void VeskHResearch::fill()
{
    updateData();
    dailyLimits().updateChinaLimitInfo(kDailyLimit, mChinaLimit);
}

void VeskHResearch::updateData()
{
    for (int kind = 0; kind < std::ssize(mKnowledge); ++kind)
        mKnowledge[kind]->show(facility::knowledge(kind));
    showStep(facility::step());
    showHero();
}

void VeskHResearch::showStep(int step)
{
    const bool idle = step == facility::kIdle, running = step == facility::kRunning,
               ended = step == facility::kRunEnded;
    // Any other step leaves the page as it is, since the code below takes whatever is neither idle
    // nor running as ended.
    if (!idle && !running && !ended)
        return;
    setOffered(mResearchButton, idle);
    setOffered(mGetButton, ended);
    setShown(mCompleteButtonNode, running);
    setEnabled(mCompleteButton, running);
    setShown(mResearchLeftTime, running);
    setShown(mResearchProgressing, !idle);
    setText(mResearchProgressing, term(running ? "hresearch_progressing" : "hresearch_complete"));
    // The clock is needed only during a run; in the other two states it is stopped so that
    // refreshTime() is not driven for a run that is over.
    if (running)
        mClock.watch(facility::kTimeLeft, {this, &VeskHResearch::refreshTime});
    else
        mClock.stop();
    if (auto* core = mHResearchCoreNode->childByTag<VeskHResearchDoCore>(kCoreTag)) {
        if (idle)
            core->stopResearch();
        else if (running)
            core->doingResearch();
        else
            core->completedResearch();
    }
}

void VeskHResearch::showHero()
{
    // An empty record means that no hero is posted: the prompt replaces the label and effect, and
    // the portrait is dimmed to opacity 70 of 255.
    const JsonView hero = store("C04301.hero");
    setShown(mHeroNeeded, hero.empty());
    setShown(mHeroLabel, !hero.empty());
    setShown(mHeroEffect, !hero.empty());
    setText(mHeroEffect, replaceString(term("h_hero_know"), "{{data}}", facility::heroEffect()));
    setPortrait(mHeroImage, hero);
    mHeroImage->setOpacity(hero.empty() ? kEmptyPortrait : 255);
}

void VeskHResearch::refreshTime(int seconds)
{
    // The time may already have passed when this is called, so negative seconds show as zero.
    setText(mResearchLeftTime, time_format(std::max(seconds, 0)));
    setText(mCrystalValue, std::to_string(finishPrice()));
}

// Plays the gains of a collected run on the three gauges. `gain` is asked once for each kind, so
// callers can take the amounts from the answer or from a difference. A gain of zero or less leaves
// its gauge unchanged.
void VeskHResearch::showKnowledgeEffect(const std::function<int64_t(int kind)>& gain)
{
    setShown(mResearchProgressing, false);
    // Withdrawn at once, because the stored step still says that the run has ended until the
    // refresh arrives.
    setOffered(mGetButton, false);
    // The refresh redraws the gauges with show(), which cancels counting and hides the gain. The
    // delay of 2.5 seconds leaves room for the 1.5 second count and the 0.5 second fade.
    scheduleOnce(&VeskHResearch::collected, kRefreshAfterCollecting);
    for (int kind = 0; kind < std::ssize(mKnowledge); ++kind)
        mKnowledge[kind]->add(static_cast<int>(gain(kind)));
}

// --- Buttons and popups ---

void VeskHResearch::onHeroButtonClicked()
{
    requestHeroList({this, &VeskHResearch::showHeroSelect});
}

void VeskHResearch::onResearchButtonClicked()
{
    // The daily limit is checked before anything is requested, and again when a purchase leads
    // back here.
    if (!dailyLimits().isEnableChinaLimit(kDailyLimit, mChinaLimit, 1)) {
        commonErrorPopup1("921");
        return;
    }
    ask("A04305", "/_content/hyper_research_info.php", {}, {this, &VeskHResearch::showHResearchInfoPopup});
}

void VeskHResearch::onGetButtonClicked()
{
    // The amounts have to be copied before the order goes out, because the stored knowledge may be
    // replaced by the time the gain is worked out.
    std::array<int64_t, 3> before{};
    for (int kind = 0; kind < std::ssize(before); ++kind)
        before[kind] = facility::knowledge(kind);
    // The step is captured by value now, so a later call can tell whether the stored step has
    // moved on from it.
    const auto isDone = [step = facility::step()] { return facility::step() != step; };
    // Used when the answer is lost and its gains cannot be read. The gain is then the stored
    // amount less the copy: 40 before and 55 now gives 15.
    const auto tell = [=, this] {
        showKnowledgeEffect([before](int kind) { return facility::knowledge(kind) - before[kind]; });
    };
    // In the normal case the gains come straight from the answer stored under "C04306".
    const auto done = [this] { showKnowledgeEffect([](int kind) { return knowledgeIn(store("C04306"), kind); }); };
    order("A04306", "/_content/hyper_research_finish.php", {},
          {.ifLost = tellIfDone(this, requestFacility, isDone, tell, {}, {this, &VeskHResearch::send_A04301}),
           .done = {this, done}});
}

void VeskHResearch::onCompleteButtonClicked()
{
    commonPopup2({.body = term("msg_hyper_complete"),
                  .costText = term("cost"),
                  .crystals = finishPrice,
                  .onButton0 = {this, &VeskHResearch::send_A04312}});
}

void VeskHResearch::showHResearchInfoPopup()
{
    if (auto* popup = readLayout<VeskHResearchInfoPopup>("ccb/research/VeskHResearchInfoPopup")) {
        // The popup does not send the start order itself; it hands the chosen mode and run back to
        // send_A04304().
        popup->start = {this, &VeskHResearch::send_A04304};
        popups().addModalPopup(popup);
    }
}

void VeskHResearch::showHeroSelect()
{
    if (VeskHeroSelect* popup = sharedPopups().heroSelectPopup(this, kSortByGovern)) {
        popup->purpose = VeskHeroSelect::kHyperResearch;
        popup->setCurHeroID(store("C04301.hero.id").integer());
        popup->setSelectHeroCallback(this, &VeskHResearch::send_A16004);
    }
}

void VeskHResearch::showTechnologyPopup(const HyperFamily& family)
{
    if (auto* popup = readLayout<HyperTechPopup>(std::string("ccb/research/") + family.popup)) {
        // The technology popup can change the facility's stored state, so the page behind it is
        // redrawn from the store without another request.
        popup->facilityChanged = {this, &VeskHResearch::updateData};
        popups().addModalPopup(popup);
    }
}

// --- The server ---

void VeskHResearch::send_A04301()
{
    requestFacility({this, &VeskHResearch::updateData});
}

void VeskHResearch::send_A04312()
{
    // Success and a lost answer are handled alike: fetching the facility shows whether the run was
    // finished.
    const Callback<> fetch{this, &VeskHResearch::send_A04301};
    order("A04312", "/_content/hyper_research_finish2.php", {}, {.ifLost = fetch, .done = fetch});
}

void VeskHResearch::send_A04304(int mode, int runId)
{
    // The day's count is lowered here by the one run just started and its label redrawn, since
    // updateData() does not touch that label.
    const auto started = [this] {
        send_A04301();
        dailyLimits().decreaseChinaLimitLeft(kDailyLimit, mChinaLimit, 1);
        dailyLimits().updateChinaLimitInfo(kDailyLimit, mChinaLimit);
    };
    order("A04304", "/_content/hyper_research_start.php", {{"mode", mode}, {"r_id", runId}},
          {.ifLost = {this, &VeskHResearch::send_A04301},
           .done = {this, started},
           .afterShop = {this, &VeskHResearch::onResearchButtonClicked}});
}

void VeskHResearch::send_A16004(int heroId)
{
    const auto posted = [this] {
        playSound("sound_heroebatch");
        // The facility is fetched only after the notices, so the new hero appears once they are
        // done.
        news().afterNotices({this, &VeskHResearch::send_A04301});
    };
    requestHeroPost(heroId, HeroPost::HyperResearch, 0,
                    {.ifLost = {this, &VeskHResearch::send_A04301}, .done = {this, posted}});
}
