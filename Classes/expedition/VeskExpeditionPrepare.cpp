/*
 * Draws one expedition area in its three phases: choosing heroes and gear, waiting, and the end.
 * Everything passes through updateData, which takes the status from the store and redraws heroes,
 * gear, forecasts and panels from it. Before the start the player's picks in mSeats and mGear
 * decide what is seen; while the heroes are away the stored expedition does. The orders change
 * those picks or store a new state and then call the same update methods.
 */
#include "expedition/VeskExpeditionPrepare.h"

#include "bases/Fill.h"
#include "bases/Reward.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/VeskSound.h"
#include "data/DataFiles.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"
#include "kv/KvScreenEffectSpace.h"

using namespace expedition;

namespace
{
constexpr int kUnusedOpacity = 50;
constexpr int kStreaksToTheLeft = 1;
// The order must match the enum Gear, whose values index this table.
constexpr const char* kGearFlags[] = {"item_t", "item_e", "item_r"};

int64_t owned(int item)
{
    // The amounts come from the inventory stored with the expedition's state, so they change when
    // that state is fetched again.
    return itemsIn(store("C02201.inventory"), item);
}
} // namespace

bool VeskExpeditionPrepare::init()
{
    // updateForecasts reads the experience of the levels from this document.
    loadXmlDoc(levelDoc, "vqdata_level.xml");
    return Page::init();
}

void VeskExpeditionPrepare::bind(Binder& layout)
{
    for (int i = 0; i < kMostHeroes; ++i) {
        Seat& seat = mSeats[i];
        layout.row(i, {{"mEmptyNode%d", seat.empty}, {"mHeroNode%d", seat.card}, {"mHeroButton%d", seat.button}});
        seat.badge.bind(layout, {format("mHeroImg%d", i), format("mHeroGrade%d", i), format("mLevel%d", i)},
                        HeroBadge::kLarge);
        // One handler serves all seats and tells them apart by the button that sends the click, so
        // each seat must be bound to its own.
        layout.button(format("onHeroButton%dClicked", i), this, &VeskExpeditionPrepare::onHeroButtonClicked);
    }
    for (int k = 0; k < kGearKinds; ++k) {
        GearRow& gear = mGear[k];
        layout.row(k, {{"mItemImg%d", gear.image},
                       {"mItemCheck%d", gear.check},
                       {"mItemCheckNot%d", gear.checkNot},
                       {"mItemAmount%d", gear.amount},
                       {"mItemDesc%d", gear.desc},
                       {"mItemButton%d", gear.button},
                       {"mItemLink%d", gear.link}});
        layout.button(format("onItemButton%dClicked", k), this, &VeskExpeditionPrepare::onItemButtonClicked);
    }
    BIND(layout, mImage, mAreaName, mAreaTime, mExp, mPlusItemImg, mPlusItemAmount, mGoButton, mProgressNode,
         mProgressTime, mCrystalValue, mEndNode);
    // A layout may do without these, so code that uses them directly has to test them first.
    BIND_OPTIONAL(layout, mStreakNode, mEndImage, mPaidNode, mPaid, mReturnButton, mEndButton);
    layout.button("onGoButtonClicked", this, &VeskExpeditionPrepare::onGoButtonClicked);
    layout.button("onReturnButtonClicked", this, &VeskExpeditionPrepare::onReturnButtonClicked);
    layout.button("onEndButtonClicked", this, &VeskExpeditionPrepare::onEndButtonClicked);
}

void VeskExpeditionPrepare::setPrepareData(int id, const pugi::xml_node& node)
{
    areaId = id;
    // Only a handle is kept: the document belongs to the expedition tab in the scene below, which
    // has to outlive this page. Since labels are set here, the layout must be bound before the
    // call.
    areaNode = node;
    setText(mAreaName, nameOf(areaNode));
    if (const std::string picture = pictureOf(areaNode, "image_2"); !picture.empty()) {
        setImage(mImage, picture);
        setImage(mEndImage, picture);
    }
}

void VeskExpeditionPrepare::onExit()
{
    // The effect space is a shared instance, so it must let go of this page's node before the page
    // leaves.
    KvScreenEffectSpace::getInstance()->removeRootNode();
    Page::onExit();
}

void VeskExpeditionPrepare::updateData()
{
    // The order matters. The other steps read the status, and while the heroes are away updateItem
    // takes over the stored gear flags on which the forecasts depend.
    expeditionStatus = current()("status").integer();
    updateHeroes();
    updateItem();
    updateForecasts();
    updatePanels();
}

int VeskExpeditionPrepare::getAssignedHeroNum() const
{
    // This counts the player's picks, not the heroes who are away on a stored expedition.
    return static_cast<int>(std::ranges::count_if(mSeats, [](const Seat& seat) { return seat.heroId > 0; }));
}

/// Shows the heroes who are away, or else those who were picked.
void VeskExpeditionPrepare::updateHeroes()
{
    const bool away = isUnderWay(expeditionStatus);
    // The third seat opens once two heroes are picked and the player owns its item. Taking the
    // count over all seats keeps it open when it is filled itself.
    const bool thirdSeatOpen = getAssignedHeroNum() >= kMostHeroes - 1 && owned(kThirdSeatItem) > 0;
    for (int i = 0; i < kMostHeroes; ++i) {
        const Seat& seat = mSeats[i];
        // Heroes who are away come from the stored expedition by seat, picked ones from the
        // player's list by id. If no object is found, the seat is drawn empty.
        const JsonView hero = away ? current()("hero").at(i) : heroAt(seat.heroId > 0 ? heroIndexOf(seat.heroId) : -1);
        const bool open = !away && (i < kMostHeroes - 1 || thirdSeatOpen);
        setShown(seat.card, hero.isObject());
        setShown(seat.empty, !hero.isObject());
        setEnabled(seat.button, open);
        if (seat.empty)
            seat.empty->setOpacity(open ? 255 : kUnusedOpacity);
        if (hero.isObject())
            seat.badge.show(hero);
    }
    setImage(mPlusItemImg, DataItem::getItemBigPath(kThirdSeatItem));
    setText(mPlusItemAmount, "X " + std::to_string(owned(kThirdSeatItem)));
    setShown(mGoButton, !away);
    // At least one hero is needed, the same condition under which send_A02202 sends its order.
    setEnabled(mGoButton, !away && getAssignedHeroNum() > 0);
}

void VeskExpeditionPrepare::updateItem()
{
    const bool away = isUnderWay(expeditionStatus);
    for (int k = 0; k < kGearKinds; ++k) {
        GearRow& gear = mGear[k];
        const int item = kFirstGearItem + k;
        // While the heroes are away the stored flags replace the player's choice; otherwise the
        // choice is left as it is.
        if (away)
            gear.used = current().at(kGearFlags[k]).number() > 0;
        setImage(gear.image, DataItem::getItemBigPath(item));
        setText(gear.desc, DataItem::getDataById(item, "msg_item_use"));
        setText(gear.amount, "X " + std::to_string(owned(item)));
        // Gear can be chosen only if one is owned and nobody is away, so the click handler need
        // not check either.
        setEnabled(gear.button, !away && owned(item) > 0);
        setShown(gear.check, gear.used);
        setShown(gear.checkNot, !gear.used);
        if (gear.link)
            gear.link->setOpacity(gear.used ? 255 : kUnusedOpacity);
    }
}

int VeskExpeditionPrepare::effectOf(Gear gear) const
{
    // Item ids follow the enum, so kExperience looks up 573. Unused gear gives 0 percent, which
    // leaves the forecast at its base.
    return mGear[gear].used ? DataItem::getDataById(kFirstGearItem + gear, "value").number() : 0;
}

void VeskExpeditionPrepare::updateForecasts()
{
    const int64_t experience =
        forecastExperience(areaNode, levelDoc.child("leveldata"), ownLevel(), effectOf(kExperience));
    setText(mAreaTime, term("expedition_time") + " " + time_format_HM(forecastSeconds(areaNode, effectOf(kTime))));
    setText(mExp, term("expedition_exp") + " " + number_format(experience));
}

void VeskExpeditionPrepare::updatePanels()
{
    setShown(mProgressNode, expeditionStatus == kRunning);
    setShown(mEndNode, expeditionStatus == kEnded);
    setEnabled(mReturnButton, expeditionStatus == kRunning);
    setEnabled(mEndButton, expeditionStatus == kEnded);
    KvScreenEffectSpace* streaks = KvScreenEffectSpace::getInstance();
    // Streaks and clock are stopped on each update and started again only for a running
    // expedition. Repeated updates therefore do not stack up, and an idle or ended one has
    // neither.
    streaks->removeRootNode();
    mClock.stop();

    if (expeditionStatus == kRunning) {
        mClock.watch(kLeftTime, {this, &VeskExpeditionPrepare::refreshRemainTime});
        playSound("sound_expedition_progressing");
        streaks->streakMode = kStreaksToTheLeft;
        // Without a node of their own in the layout, the streaks play on the progress panel.
        streaks->setRootNode(mStreakNode ? mStreakNode : mProgressNode);
        streaks->playEffect();
    } else if (expeditionStatus == kEnded) {
        // The crystal label serves two phases: during the wait it shows the price of an early
        // return, after the end the amount stored as "credit". An amount of 0 hides the paid
        // panel.
        const int64_t paid = current()("credit").number();
        setText(mCrystalValue, std::to_string(paid));
        setText(mPaid, number_format(paid));
        setShown(mPaidNode, paid > 0);
        playSound("sound_expedition_return");
    }
    // Each of the two phases has its own timeline; an idle expedition runs neither.
    if (expeditionStatus == kRunning || expeditionStatus == kEnded)
        runTimeline(expeditionStatus == kRunning ? "progress" : "end");
}

void VeskExpeditionPrepare::refreshRemainTime(int seconds)
{
    setText(mProgressTime, countdownText(seconds));
    // The price is worked out again on each call, along with the time it depends on.
    setText(mCrystalValue, std::to_string(returnPrice()));
}

int64_t VeskExpeditionPrepare::returnPrice()
{
    // As a static function of the stored time left it needs no page, which lets the question about
    // returning take it as its price.
    return hurryPrice(kLeftTime, "crystal_expedition_time");
}
