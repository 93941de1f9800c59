/*
 * Lets the player pair a run's length with an output category and reprices the run at each tap.
 * The tabs only set two indices; updateData redraws from them, taking the run's id and base costs
 * from the data file and the yields from the stored server list. The research button closes the
 * popup, after which confirmed passes the category and run id to start.
 */
#include "research/facility/VeskHResearchInfoPopup.h"

#include "bases/Tabs.h"
#include "core/Calendar.h"
#include "core/Requests.h"
#include "core/Store.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "research/facility/FacilityRules.h"

VeskHResearchInfoPopup::VeskHResearchInfoPopup() : Popup(tags::VeskHResearchInfoPopup, 4200)
{
    loadXmlDoc(mRuns, "vqdata_hyper_research.xml");
}

void VeskHResearchInfoPopup::bind(Binder& layout)
{
    layout.members("mTimeTab%d", mTimeTab, 1);
    layout.members("mOutputTab%d", mOutputTab, 1);
    layout.members("mOutput%dNum", mOutputNum);
    BIND(layout, mDailyEvent);
    for (int i = 0; i < std::ssize(mPrices); ++i)
        mPrices[i].bind(layout, format("mItem%dReq", i), format("mItem%dHave", i));
    for (int i = 1; i <= std::ssize(mTimeTab); ++i)
        layout.button(format("onTimeTab%dClicked", i), this, &VeskHResearchInfoPopup::onTabClicked);
    for (int i = 1; i <= std::ssize(mOutputTab); ++i)
        layout.button(format("onOutputTab%dClicked", i), this, &VeskHResearchInfoPopup::onTabClicked);
    layout.button("onButtonResearchClicked", this, &VeskHResearchInfoPopup::onButtonResearchClicked);
    layout.button("onCloseClicked", this, &VeskHResearchInfoPopup::onCloseClicked);
}

pugi::xml_node VeskHResearchInfoPopup::runAt(int index) const
{
    return childAt(mRuns.child("hresearch_datas"), "hyper_research", index);
}

void VeskHResearchInfoPopup::fill()
{
    // Stops at the first run that the file lacks; tabs from there on keep the title they had.
    for (int i = 0; i < std::ssize(mTimeTab) && runAt(i); ++i)
        setTitle(mTimeTab[i], replaceString(term("hresearch_time"), "{{time}}", runAt(i).child_value("time_tag")));
    updateData();
    mNextEvent.refetch(isNextEventUnknown, requestStatus, {this, &VeskHResearchInfoPopup::updateData});
}

void VeskHResearchInfoPopup::onTabClicked(Object* sender)
{
    // The sender sits in just one of the two rows, so a tap changes one index and the other choice
    // stands.
    for (int i = 0; i < std::ssize(mTimeTab); ++i)
        if (mTimeTab[i].get() == sender)
            mTimeEntry = i;
    for (int i = 0; i < std::ssize(mOutputTab); ++i)
        if (mOutputTab[i].get() == sender)
            mCategory = i;
    updateData();
}

void VeskHResearchInfoPopup::onButtonResearchClicked()
{
    if (!mNextEvent.showsNewFirst())
        closeThen(this, &VeskHResearchInfoPopup::confirmed);
}

void VeskHResearchInfoPopup::updateData()
{
    chooseTab(mTimeTab, mTimeEntry);
    chooseTab(mOutputTab, mCategory);
    setShown(mDailyEvent, calendar().dailyEventCode == facility::kDiscountEvent);
    // The id has to be set before showYields, which filters by it. If there is no run at this
    // index, the former id and prices stay.
    if (const pugi::xml_node run = runAt(mTimeEntry)) {
        mRunId = numberOf(run, "id");
        showCosts(run);
    }
    showYields();
    mEvent.watch(dailyEvent, {this, &VeskHResearchInfoPopup::updateData}); // sets prices
}

void VeskHResearchInfoPopup::showCosts(const pugi::xml_node& run)
{
    const int surcharge = setting("hyper_research_target");
    // The names must stay in the order of the price slots: gold fills mItem0, dark mItem4. The
    // iterator isn't checked, so a sixth name would run past the array of five.
    auto price = mPrices.begin();
    for (const char* resource : {"gold", "element1", "element2", "element3", "dark"}) {
        const int64_t cost =
            facility::runCost(numberOf(run, resource), mCategory > 0, surcharge, calendar().dailyEventCode);
        (price++)->show(Reward::ofName(resource, cost));
    }
}

void VeskHResearchInfoPopup::showYields()
{
    for (const JsonView yield : store("C04305.hk_list")) {
        // The first entry that matches both run and category is shown, and without one the labels
        // keep their text. Keys count from 1 and labels from 0: a min1 of 10 and max1 of 20 put
        // "10 ~ 20" in mOutputNum[0].
        if (yield("id").integer() != mRunId || yield("category").integer() != mCategory)
            continue;
        for (int i = 1; i <= std::ssize(mOutputNum); ++i)
            setText(mOutputNum[i - 1],
                    format("%d ~ %d", yield(format("min%d", i)).integer(), yield(format("max%d", i)).integer()));
        return;
    }
}
