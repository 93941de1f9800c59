// The shared popups belong to no screen: their ways in fill them as a screen would.

#include "core/Calendar.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/News.h"
#include "core/Offers.h"
#include "core/RepeatBattle.h"
#include "core/Session.h"
#include "core/SharedPopups.h"
#include "core/StoreWriting.h"
#include "core/Tooltips.h"
#include "core/Waiting.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "kv/Popup2Full.h"
#include "kv/Popup3Full.h"
#include "popups/HeroGainRecord.h"
#include "popups/VeskActionExterAcquirePopup.h"
#include "popups/VeskActionItemAcquirePopup.h"
#include "popups/VeskActionPopup.h"
#include "popups/VeskEffect.h"
#include "start/screens/WaysIn.h"
#include "startup/VeskLoading.h"

namespace
{
// Item ids that several samples share, so that their pictures and names agree.
constexpr int kCell = 121, kChip = 205, kPart = 701;

// Ways to the two-button dialog in its variants. What the dialog holds is chosen by the options at
// creation; the setters called afterwards fill in the values. commonPopup2() can return null, so
// the result is tested before a setter is called.
void registerTwoButtonDialogs()
{
    registerWayIn("Popup2Full", [] { offers().showBuyPopup("109", 3); });
    registerWayIn("Popup2Full_ask", [] {
        if (Popup2Full* dialog = commonPopup2({.body = "Send Ilya Marek to the reserve? His fleet stays in port."}))
            dialog->setDontAsk("inactivate_hero_ask_option", "Don't ask again");
    });
    registerWayIn("Popup2Full_booster", [] {
        // Code and value go into the shared calendar before the dialog is made, and the code
        // equals the dailyEvent option below. They stay set after the dialog closes.
        calendar().dailyEventCode = 3;
        calendar().dailyEventValue = 20;
        Popup2Full* dialog = commonPopup2({.body = "A booster is running already. Add another eight hours to it?",
                                           .heading = "Reactor cell",
                                           .message = "Message",
                                           .titleIcon = Terms::getMyItemMediumImagePath(kCell),
                                           .dailyEvent = 3});
        if (!dialog)
            return;
        dialog->setLeftTime(3725);
        dialog->setCostAndHaveData(term("possession"), Terms::getMyItemMiniImagePath(kCell), 4);
    });
    // This dialog is opened by the offers' own code, so its text and costs come from there.
    registerWayIn("Popup2Full_title", [] { offers().send_A16013(false); });
    registerWayIn("Popup2Full_title_time", [] {
        commonPopup2({.body = "The laboratory can find out what this module does.",
                      .title = "Identify the module",
                      .timeText = "2h 30m",
                      .timeLabel = "Takes",
                      .costs = {goldCost(45000)}});
    });
    registerWayIn("Popup2Full_6", [] {
        // The sixResources option goes with setCost6(), which takes the six amounts in a fixed
        // order.
        if (Popup2Full* dialog = commonPopup2(
                {.body = "Sell Grand Terra 14? Its buildings are lost.", .sixResources = true, .costText = "Proceeds"}))
            dialog->setCost6(1250000, 840000, 15, 320, 180, 45);
    });
    registerWayIn("Popup2Full_LD", [] {
        if (Popup2Full* dialog = commonPopup2({.body = "Extract the skill from these chips?", .materialRows = 2}))
            dialog->setSkillLD(kChip, 10);
    });
    registerWayIn("Popup2Full_TronPart", [] {
        // Two parts are named, 701 with 7 and 702 with 2, to go with the two material rows.
        if (Popup2Full* dialog =
                commonPopup2({.body = "Melt these parts into a better one?", .materialRows = 2, .buttonMiddle = "All"}))
            dialog->setTronPart(kPart, 7, kPart + 1, 2);
    });
}

void registerOtherDialogs()
{
    // The error is given by its code, as text; the wording is not set here.
    registerWayIn("Popup1Full", [] { commonErrorPopup1("157"); });
    registerWayIn("Popup3Full", [] {
        Popup3Full* dialog = commonPopup3({.body = "A retiring hero can hand some experience on to another one.",
                                           .button0 = "Hand it on",
                                           .button1 = "Retire at once",
                                           .title = "Retire Ilya Marek",
                                           .alarm = "This can't be undone."});
        if (!dialog)
            return;
        // The index is that of the button: 0 goes with button0 and costs gold, 1 goes with button1
        // and costs crystals.
        dialog->setCost(0, goldCost(12000));
        dialog->setCost(1, crystalCost(999999));
    });
    registerWayIn("Popup3Full_6", [] {
        // Two of the six amounts below are 0, which shows how the dialog treats a resource that
        // plays no part.
        if (Popup3Full* dialog = commonPopup3({.body = "The survey has found a better planet. Give up the old one?",
                                               .button0 = "Replace it",
                                               .button1 = "Look at it",
                                               .sixResources = true}))
            dialog->setCost6(250000, 180000, 0, 120, 60, 0);
    });
}

// Shows the action popup of this type and fills it with sample data that suits its layout. The
// type picks the layout, and layouts differ in what they hold: picture, headline, text or amount.
// An empty string skips an argument that the type has no use for. If no popup comes up, nothing is
// filled.
void openAction(int type)
{
    VeskActionPopup* popup = sharedPopups().showActionPopup(type);
    if (!popup)
        return;
    switch (type) {
    case 10:
        return popup->setActionData(Terms::getBuildingImagePath(1, 1, 1), "Gold mine, level 12",
                                    "Yields 4,200 gold an hour (+350)");
    case 30:
        return popup->setActionData(Terms::getPlanetImagePath(3), "Grand Terra 14");
    case 40:
        return popup->setActionData("", "Second Lancers");
    // This type alone needs two calls: the headline first, then the three element amounts, of
    // which the middle one is 0.
    case 62:
        popup->setActionData("", "Element crate opened");
        return popup->setActionElement(1200, 0, 300);
    case 60:
        return popup->setActionData("", term("result_upgrade_fleet"));
    // These types get no data at all.
    case 90:
    case 110:
    case 111:
    case 130:
    case 131:
        return; // the title says it all
    case 120:
        return popup->setActionData("", "", "", "50");
    case 150:
        return popup->setActionData("", "", term("msg_explore_stage_clear"), "1,200");
    // The amount is part of the headline here, on a second line under the item's name; types 51
    // and 92 pass it as an argument of its own.
    case 63:
    case 64:
    case 65:
        return popup->setActionData(Terms::getMyItemMediumImagePath(kChip), DataItem::getNameById(kChip) + "\n+10");
    case 51:
    case 92:
        return popup->setActionData(Terms::getMyItemMediumImagePath(kChip), DataItem::getNameById(kChip), "", "X10");
    // A type without a case of its own still gets a headline and a text, so a new one opens
    // without a change here.
    default:
        return popup->setActionData("", "Well done, commander", "The order has been carried out.");
    }
}

void registerResults()
{
    // Several types can share a layout. emplace() keeps the entry that is there already, so each
    // layout is registered once, with the first type that types() lists for it.
    std::map<std::string, int> firstTypes; // that use a layout
    for (const int type : VeskActionPopup::types())
        firstTypes.emplace(VeskActionPopup::layoutOf(type), type);
    for (const auto& [layout, type] : firstTypes)
        registerWayIn(layout.substr(layout.rfind('/') + 1), [type = type] { openAction(type); });
    registerWayIn("VeskActionPopup", [] { openAction(10); });
    registerWayIn("VeskActionItemAcquirePopup", [] {
        VeskActionItemAcquirePopup* popup = sharedPopups().showActionItemAcquirePopup();
        if (!popup)
            return;
        popup->setActionData("", term("result_mission_complete"));
        popup->insertHero(412, 0, "Ilya Marek");
        popup->insertItem("img/icon/i-r-gold-a.png", term("gold") + "\n120,000");
        // Five items after the hero and the gold make seven entries in the popup's list.
        for (const int item : {kCell, kChip, 506, 507, kPart})
            popup->insertItem(Terms::getMyItemMiniImagePath(item), DataItem::getNameById(item) + "\nX2");
    });
    registerWayIn("VeskActionExterAcquirePopup", [] {
        VeskActionExterAcquirePopup* popup = sharedPopups().showActionExterAcquirePopup();
        if (!popup)
            return;
        popup->setActionData(term("result_conquest_reward"));
        popup->setExter(7, 2, 3, 1500, 3, 1200);
    });
    registerWayIn("VeskActionHeroPopup", [] {
        // The hero is built by hand and belongs to no empire. The grade is text, while image and
        // level are numbers.
        Json::Value hero;
        hero["name"] = "Ilya Marek";
        hero["image"] = 412;
        hero["grade"] = "4";
        hero["level"] = 15;
        // The level runs from 1000 to 2000. The hero starts halfway at 1500 and gains 300, which
        // makes 1800, so the sample shows a gain without a new level.
        const HeroGain gain{.before = 1500, .nextLevel = 2000, .gained = 300, .thisLevel = 1000};
        sharedPopups().showActionHeroPopup(gain, hero, false);
    });
    registerWayIn("VeskLevelupColonyPopup", [] {
        // The popup takes no argument, so the level goes into the store before it is shown.
        putStore("info.level_up.cur", 20);
        news().showLevelupColonyPopup();
    });
}

/// Stands in for the button that a tooltip explains.
Node* spot()
{
    // The node joins the running scene before the tooltip call gets it, so it already has a place
    // on the screen: the middle of the width, at height 240.
    Node* node = create<Node>();
    node->setPosition(windowSize().width / 2, 240);
    runningScene()->addChild(node);
    return node;
}

// Ways to what lies over a screen without being a dialog: tooltips, effects, the repeat battle and
// the waiting displays.
void registerOverlays()
{
    registerWayIn("VeskTooltip", [] {
        tooltips().addTooltip(spot(), 0, "Evasion",
                              "The chance that a shot misses this fleet. Engines raise it, heavy armour lowers it.");
    });
    registerWayIn("VeskTooltip2", [] {
        tooltips().addTooltip2(spot(), 0, "Broadside, level 3",
                               "Every third round the fleet fires at all enemies in one row, with 140% of its attack. "
                               "Each level adds another 10%.");
    });
    registerWayIn("VeskTooltipReward", [] { tooltips().addTooltipReward(spot(), 2); });
    registerWayIn("VeskEffectNode", [] {
        // The effect node is added to the running scene and can be null; its title is set only if
        // there is one.
        if (auto* effect = sharedPopups().showEffectNode("ccb/VeskEffectNode", runningScene()))
            effect->setTitle(term("result_research"));
    });
    registerWayIn("VeskEffectPopup", [] { sharedPopups().showEffectPopup("ccb/VeskEffectPopup"); });
    registerWayIn("VeskAutoWarOverlay", [] {
        repeatBattle().startAutoWar();
        repeatBattle().resumeAutoWar();
    });
    registerWayIn("VeskWait", [] { waiting().showWaitingTimer(3); });
    registerWayIn("VeskLoadingBar", [] {
        waiting().showLoadingBar();
        waiting().setLoadingBarText("Calling the roll");
        waiting().setLoadingBarPercent(60);
        // No real loading runs here that would end the bar, so a single scheduled call hides it
        // after 3 seconds. The text and the 60 percent stay unchanged until then.
        mainScheduler().once({&session(), [](float) { waiting().hideLoadingBar(); }}, 3);
    });
    registerWayIn("VeskLoading", [] { features::restartAtLoading(); });
}

// The order of the four groups doesn't matter, as they only register; nothing opens until a way in
// is used.
const AtStart kSamples([] {
    registerTwoButtonDialogs();
    registerOtherDialogs();
    registerResults();
    registerOverlays();
    registerLayoutOwner<VeskLoadingLayer>("ccb/VeskLoading");
});
} // namespace
