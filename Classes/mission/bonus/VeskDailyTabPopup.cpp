/*
 * Shows the sorted bonuses as tabs, where a tab's number is the bonus's position in mBonuses.
 * updateData() sorts the stored list and picks the tab; makeContents() refreshes the titles, reads
 * the layout for the bonus's category and fills its days. Receiving sends A12910 and shows the
 * result, whose button asks for the status, and that leads back to updateData(). When the answer
 * is lost, the status is fetched to find out whether the day was received.
 */
#include "mission/bonus/VeskDailyTabPopup.h"

#include "bases/Fill.h"
#include "core/Features.h"
#include "core/LostAnswer.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "mission/MissionRecord.h"
#include "mission/bonus/VeskDailyBonusPopup.h"

namespace
{
constexpr Color kChosenColor{30, 92, 151};

struct Look {
    int category;
    const char *tab, *layout;
    bool isEvent;
};
constexpr Look kLooks[] = {
    {BonusType::kNewbie, "tab_daily_newbie", "ccb/VeskDailyTabContentNewUser", false},
    {BonusType::kEvent, "tab_daily_event", "ccb/VeskDailyTabContentEvent", true},
    {BonusType::kDaily, "tab_daily_bonus", "ccb/VeskDailyTabContentNormal", false},
    {BonusType::kSecondEvent, "tab_daily_event2", "ccb/VeskDailyTabContentEvent", true},
};

// A null bonus is looked up as category 0, which the table lacks, so it gives null just as an
// unknown category does.
const Look* lookOf(const BonusType* bonus)
{
    const auto* look = std::ranges::find(kLooks, bonus ? bonus->category : 0, &Look::category);
    return look == std::end(kLooks) ? nullptr : look;
}
} // namespace

void VeskDailyTabPopup::bind(Binder& layout)
{
    for (int tab = 0; tab < kTabs; ++tab)
        bindTab(layout, tab, format("mTitleButton%d", tab), "onTitleButtonClicked");
    layout.members("mTitleNode%d", mTitleNode);
    layout.members("mTitleLabel%d", mTitleLabel);
    layout.member("mContent", mContents);
    BIND(layout, mNoBonus);
    layout.button("onCloseButtonClicked", this, &VeskDailyTabPopup::onCloseClicked);
    // Only some tabs have a description or days.
    BIND_OPTIONAL(layout, mDesc);
    layout.members("%d", mDays, 0, Binder::Optional);
    layout.button("onReceiveButtonClicked", this, &VeskDailyTabPopup::onReceiveButtonClicked);
}

void VeskDailyTabPopup::updateData()
{
    mBonuses.sortByCategory(store("C01200.bonus"));
    int wanted = tab();
    // No tab has been chosen yet. The colour must be read now, before refreshTab() paints the
    // titles: later, label 0 may carry kChosenColor.
    if (wanted < 0) {
        wanted = mBonuses.firstReceivable();
        mOtherColor = mTitleLabel[0]->color(); // as it is laid out
    }
    // A bonus at position 5 or beyond has no tab, so the first is shown instead.
    showTab(wanted < kTabs ? wanted : 0);
}

Node* VeskDailyTabPopup::makeContents(int tab)
{
    refreshTab(tab);
    const BonusType* bonus = mBonuses.at(tab);
    const Look* look = lookOf(bonus);
    Node* contents = look ? readLayout(look->layout, this) : nullptr;
    mNoBonus->setVisible(!contents);
    if (!contents)
        return nullptr;
    // mDesc and mDays belong to the layout just read, so they are filled only after it.
    setText(mDesc, look->isEvent ? term("msg_daily_event") + "\n" + term("msg_daily_event2") : "");
    showDays(*bonus);
    return contents;
}

void VeskDailyTabPopup::refreshTab(int chosen)
{
    for (int tab = 0; tab < kTabs; ++tab) {
        const Look* look = lookOf(mBonuses.at(tab));
        mTitleNode[tab]->setVisible(tab < mBonuses.size());
        mTitleLabel[tab]->setText(look ? term(look->tab) : "");
        mTitleLabel[tab]->setColor(tab == chosen ? kChosenColor : mOtherColor);
    }
}

void VeskDailyTabPopup::showDays(const BonusType& bonus)
{
    pugi::xml_node data = bonus.days.child("data");
    for (int day = 0; day < kDays; ++day, data = data.next_sibling("data")) {
        // After the last day the node stays empty, so the remaining cells are hidden: with 7 days,
        // cells 7 to 13. A layout may also have fewer cells than kDays.
        setShown(mDays[day], !data.empty());
        if (!data || !mDays[day])
            continue;
        mDays[day]->setXmlNodeAndUpdateData(data);
        mDays[day]->setStatus(bonus.statusOf(day));
        mDays[day]->playPossibleAnimation();
    }
}

void VeskDailyTabPopup::send_A12910()
{
    const BonusType* bonus = mBonuses.at(tab());
    if (!bonus)
        return;
    // Both are copied, since the check needs the step from before the request, and a new sort
    // overwrites the entry.
    const auto isReceived = [id = bonus->id, before = bonus->step] {
        return daysReceived(entryWithId(store("C01200.bonus"), id)) > before;
    };
    // The file numbers days from 1: with step 3, the day to receive is "4".
    const auto tell = [day = childByKey(bonus->days, "data", "day", bonus->step + 1)] {
        // There is no reply to show here, so the reward is rebuilt from the file and kept before
        // the popup opens to read it.
        ReceivedBonus{.item = numberOf(day, "image"),
                      .amount = numberOf(day, "gold") + numberOf(day, "mineral") + numberOf(day, "num"),
                      .crystals = numberOf(day, "crystal")}
            .keep();
        VeskDailyBonusPopup::show(false);
    };
    order("A12910", "/_content/bonus_get_it.php", {{"bid", bonus->id}},
          {.ifLost = tellIfDone(this, requestStatus, isReceived, tell, {this, &VeskDailyTabPopup::onRecvStatus}),
           .done = {this, &VeskDailyTabPopup::onReceived}});
}

void VeskDailyTabPopup::send_A01200()
{
    requestStatus({this, &VeskDailyTabPopup::onRecvStatus});
}

void VeskDailyTabPopup::onReceived()
{
    // The tabs beneath keep their old state until the result's button asks for the new one.
    if (VeskDailyBonusPopup* result = VeskDailyBonusPopup::show(false))
        result->setButton0KCallback(this, &VeskDailyTabPopup::send_A01200);
}

void VeskDailyTabPopup::onRecvStatus()
{
    updateData();
    features::refreshHubNotices();
}
