/*
 * Plays the fleet screens against the practice server: list, formation, design, hero choice, ship
 * orders, refits and the tutorial's arrow. A test usually prepares the galaxy's record, opens a
 * page, presses buttons by name and compares three places that must agree: the labels, the local
 * store and the galaxy's own slots. Many of them lose, refuse or hang a reply in between, to see
 * that the screens neither repeat a finished step nor show old figures. The galaxy has to be
 * prepared before the page opens, since a page shows what it has loaded.
 */
#include "core/Calendar.h"
#include "core/Tags.h"
#include "engine/controls/Slider.h"
#include "fleet/design/VeskFleetEquipCell.h"
#include "fleet/list/VeskFleetOwnOne.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroOneSmall.h"
#include "mission/VeskTutorialMission.h"
#include "tests/fleet/FleetFixture.h"

namespace
{
class FleetScreens : public FleetFixture
{
protected:
    // Finds the cell by the exact text of one of its labels and presses that cell's own button. A
    // failure ends this helper and not the calling test, so later checks may fail as a
    // consequence.
    void choosePart(const std::string& slot, const std::string& name)
    {
        tap(slot);
        settle();
        for (VeskFleetEquipCell* cell : all<VeskFleetEquipCell>())
            for (const Label* label : allOf<Label>(cell))
                if (label->text() == name)
                    return pressIn(cell, "onBackButtonClicked");
        FAIL() << "no " << name;
    }
    void chooseHero(int id)
    {
        tap("mButtonMiniAddHero");
        wait(1);
        // Cards are recognised by the name they show, so the id is first turned into the hero's
        // name.
        const std::string name = heroName(heroAt(heroIndexOf(id)));
        for (VeskHeroOneSmall* card : all<VeskHeroOneSmall>()) {
            bool named = false;
            eachNode(card, [&](Node* node) {
                const auto* label = dynamic_cast<Label*>(node);
                named = named || (label && label->text() == name);
            });
            if (named)
                return pressIn(card, "onHeroButtonClicked");
        }
        FAIL() << "no " << name;
    }
    // One entry per cell in the list's order: the level on its lock, or an empty text where no
    // lock is visible.
    std::vector<std::string> locks() const
    {
        std::vector<std::string> levels;
        for (VeskFleetOwnOne* cell : all<VeskFleetOwnOne>())
            levels.push_back(findNamed(cell, "mLockGroup")->isVisible()
                                 ? dynamic_cast<Label*>(findNamed(cell, "mLockTxt"))->text()
                                 : "");
        return levels;
    }
};

TEST_F(FleetScreens, AYoungEmpiresLastEmptyPositionsAreLockedAndNoSlotIsSold)
{
    // Emptying positions 1 and 2 gives the list more empty places than a young empire may use.
    changeEmpire([](Empire& empire) {
        empire.info()["level"]["cur"] = 12;
        empire["fleets"]["slots"][1] = empire["fleets"]["slots"][2] = Json::nullValue;
    });
    open("VeskFleetScene");
    // Two of the places wait for levels 15 and 20. Below, level 15 takes the first lock away, and
    // at 20 the cell that sells a further slot appears.
    EXPECT_EQ(locks(), (std::vector<std::string>{"", "", "Lv.15", "", "Lv.20", ""}));
    EXPECT_FALSE(find("VeskFleetOwnOneUnlock"));
    changeEmpire([](Empire& empire) { empire.info()["level"]["cur"] = 15; });
    open("VeskFleetScene");
    EXPECT_EQ(locks(), (std::vector<std::string>{"", "", "", "", "Lv.20", ""}));
    changeEmpire([](Empire& empire) { empire.info()["level"]["cur"] = 20; });
    open("VeskFleetScene");
    EXPECT_TRUE(find("VeskFleetOwnOneUnlock"));
}

TEST_F(FleetScreens, BothTabsKnowOfABoughtSlotANewOrderAndNewShips)
{
    open("VeskFleetScene-formation");
    // The formation tab opens without asking for the list, so the list has to learn of later
    // changes when it is shown.
    EXPECT_EQ(server.count("A05100"), 0);
    tap("mTab1");
    pressIn(find("VeskFleetOwnOneUnlock"), "onBackButtonClicked");
    tap("Popup2Full/mButton0");
    settle();
    EXPECT_EQ(all<VeskFleetOwnOne>().size(), 7u);

    tap("mTab2");
    tap("onButtonFleetChangeClicked");
    tap("mSlot1/mBackButton");
    tap("VeskFleetSelectOne/onBackButtonClicked");
    tap("mButtonSlotSave");
    // The first two fleets have changed places, and the slot just bought takes part as 6.
    EXPECT_EQ(server.last("A05023").text("fleet_pos"), "1 0 2 3 4 5 6");
    tap("mTab1");
    EXPECT_EQ(text("VeskFleetOwnOne/mFleetName"), "First Lancers");
    EXPECT_EQ(runningScene()->tag(), tags::kFleets);

    const std::string ships = text("VeskFleetOwnOne/mFleetCur");
    tap("mTab2");
    tap("mButtonMakeAll");
    tap("mButtonShipProductionConfirm");
    // The tabs can be pressed again once the popups about the order are gone.
    closeAnnouncements();
    tap("mTab1");
    EXPECT_NE(text("VeskFleetOwnOne/mFleetCur"), ships);
    EXPECT_EQ(text("VeskFleetOwnOne/mFleetMax"), "0") << "new ships serve at once";
}

TEST_F(FleetScreens, AfterALostNewOrderTheListKnowsWhichFleetItDisbands)
{
    open("VeskFleetScene");
    tap("mTab2");
    tap("onButtonFleetChangeClicked");
    tap("mSlot1/mBackButton");
    tap("VeskFleetSelectOne/onBackButtonClicked");
    server.fail("A05023"); // after the galaxy has carried it out
    tap("mButtonSlotSave");
    back();
    tap("mTab1");
    // Just the reply was lost, the galaxy has the new order. A list still in the old one would
    // offer one fleet under the position of another, and disbanding would hit the wrong one.
    EXPECT_EQ(text("VeskFleetOwnOne/mFleetName"), "First Lancers");
}

TEST_F(FleetScreens, ASlotWhoseReplyWasLostShowsTheNextOnesPrice)
{
    open("VeskFleetScene-formation");
    tap("mTab1");
    // Opens the purchase and leaves it open, so the first call is followed by confirm() and the
    // second just reads.
    const auto price = [this] {
        pressIn(find("VeskFleetOwnOneUnlock"), "onBackButtonClicked");
        settle();
        return std::stoi(text("Popup2Full/mCostNum0"));
    };
    const int first = price();
    server.fail("A05110"); // after the galaxy has sold it
    confirm();
    back();
    // The sale went through although its reply did not, so the offer has to be for the slot after
    // it, at a higher price.
    EXPECT_GT(price(), first);
}

TEST_F(FleetScreens, ShipsCostWhatThePopupSaysWhenTheDaysEventHasEnded)
{
    const auto skipTo = [this](int day) {
        changeEmpire([day](Empire& empire) { empire["skipped"]["daily events"] = Json::Int64{day * 86400}; });
    };
    // The page loads its prices on the cheap day. After that the galaxy moves on to the next day,
    // and the calendar here is left one second of the event. In another order the page would load
    // the new prices from the start. With a single ship in slot 0 there is room to order more.
    const auto openOnACheapDaysLastSecond = [&](const std::string& page) {
        constexpr int kCheaperShips = 1;
        skipTo(kCheaperShips);
        changeEmpire([](Empire& empire) { empire["fleets"]["slots"][0]["number"] = 1; });
        open(page);
        skipTo(kCheaperShips + 1);
        calendar().dailyEventLeft = 1;
    };
    // Three ways to the same popup, with the buttons that lead there from each page.
    const std::pair<std::string, std::vector<std::string>> kWaysToOrder[] = {
        {"VeskFleetScene", {"VeskFleetOwnOne/mBackButton", "mButtonShipProduction"}},
        {"VeskFleetInfo", {"mButtonShipProduction"}},
        {"VeskWarSituationRoom", {"mButtonMakeAll"}},
    };
    for (const auto& [page, presses] : kWaysToOrder) {
        const testing::ScopedTrace trace(__FILE__, __LINE__, page);
        openOnACheapDaysLastSecond(page);
        wait(2);
        for (const std::string& button : presses)
            tap(button);
        tap("mButtonShipProductionConfirm"); // fails if it takes another amount
        if (!shown("VeskActionPopup"))       // but has shown the new one
            tap("mButtonShipProductionConfirm");
        EXPECT_TRUE(shown("VeskActionPopup"));
    }

    // Here the popup is already open when the event ends, and the request that would bring the new
    // prices fails.
    openOnACheapDaysLastSecond("VeskFleetProductionPopup");
    all<Slider>().front()->setValue(4);
    const std::string cheap = text("mCostNum1");
    server.fail("A05100"); // which nobody has noticed yet
    wait(5);
    server.forget("A05100");
    tap("mButtonShipProductionConfirm");
    // The press orders nothing at the old price. It brings the new one into view and keeps the 4
    // that were chosen.
    EXPECT_FALSE(shown("VeskActionPopup"));
    EXPECT_NE(text("mCostNum1"), cheap);
    EXPECT_EQ(text("mShipProductionNum"), "4");
}

TEST_F(FleetScreens, AFleetIsDesignedMannedAndFilled)
{
    open("VeskFleetDesign-new");
    ASSERT_TRUE(waitUntil([this] { return shown("mSlotWeapon"); }));
    tap("VeskFleetDesign/mButtonMiniAddFleet");
    EXPECT_TRUE(says("Choose a weapon first"));
    back();
    const std::string empty = picture("mSlotWeaponIcon");
    choosePart("mSlotWeapon", "Hornet Rockets");
    EXPECT_NE(picture("mSlotWeaponIcon"), empty);
    choosePart("mSlotArmor", "Voidglass");
    choosePart("mSlotDevice3", "Loading Carousel");
    // The same device does not go in twice: the popup stays open, and the request below names 5103
    // alone.
    choosePart("mSlotDevice4", "Loading Carousel"); // fitted already
    EXPECT_TRUE(shown("VeskFleetEquipPopup"));
    back();
    // The design page works these out by itself; they are compared with the galaxy's figures for
    // the finished fleet.
    const std::string attack = text("mShipAttack"), health = text("mShipHp");
    const auto others = texts("mShipRange", "mShipRate", "mShipEvasion");
    tap("VeskFleetDesign/mButtonMiniAddFleet");
    settle();
    EXPECT_EQ(server.last("A05000").text("d_id"), "5103");
    EXPECT_FALSE(find("VeskFleetDesign"));
    EXPECT_FALSE(find("VeskFleetAddSimple"));
    EXPECT_EQ(store("C05100.fleet_list.slot_0.attack").text(), attack);
    EXPECT_EQ(store("C05100.fleet_list.slot_0.health").text(), health);

    tap("mButtonMiniRequireHero");
    EXPECT_EQ(text("mButtonMiniAddHero"), "Assign hero");
    // Ships need a hero to lead them, so the order is closed until one is assigned.
    EXPECT_FALSE(enabled("mButtonShipProduction"));
    chooseHero(207);
    settle();
    tap("mButtonShipProduction");
    // The slider moves in fractions, the order does not: 4.7 becomes 4.
    all<Slider>().front()->setValue(4.7f);
    tap("mButtonShipProductionConfirm");
    settle();
    closeAnnouncements();
    EXPECT_EQ(design(0)["number"], 4);
    EXPECT_EQ(text("VeskFleetInfo/mShipNum"), "4");
    EXPECT_EQ(texts("VeskFleetInfo/mShipRange", "VeskFleetInfo/mShipRate", "VeskFleetInfo/mShipEvasion"), others);
}

TEST_F(FleetScreens, TheTutorialsArrowLeadsToANewFleetWithHeroAndShips)
{
    open("VeskMainScene");
    // The three missions build on one another: 1006 creates the fleet, 1007 gives it a hero and
    // 1008 its ships. So the record is reset for 1006 alone, and the order must stay.
    for (const auto& [mission, request] : {std::pair{1006, "A05000"}, {1007, "A16004"}, {1008, "A05700"}}) {
        changeEmpire([id = mission](Empire& empire) {
            empire.info()["level"]["cur"] = 1;
            empire.info()["tutorial_mission"]["id"] = id;
            if (id != 1006)
                return;
            empire["technologies"] = json("[1101, 2101, 3101, 4101, 5101, 6001]");
            empire["fleets"]["slots"] = json("[null, null, null, null, null, null]");
            for (Json::Value& hero : empire["C16000"]["hero_list"])
                hero["status"] = "N";
        });
        open("VeskFleetScene");
        tutorial().setCurMissionID();
        tutorial().guidePaused = false;
        tutorial().processTutorialMission();
        // Presses wherever the arrow points until the expected request has gone out. The limit of
        // 12 keeps an arrow that leads nowhere from looping forever.
        for (int taps = 0; taps < 12 && server.count(request) == 0 && tutorial().arrowHolder(); ++taps) {
            tapAt(middleOf(tutorial().arrowHolder()));
            wait(1.5f);
        }
        ASSERT_EQ(server.count(request), 1) << request;
        tutorial().hideTutorialMissionMent();
        // Returns to the main scene so that the next mission starts from the same place.
        director().popToRoot();
        wait(1);
    }
    EXPECT_GT(design(0)["number"].asInt(), 0);
}

TEST_F(FleetScreens, TheTutorialsArrowPointsAtNoFittedPart)
{
    changeEmpire([](Empire& empire) {
        empire.info()["tutorial_mission"]["id"] = 1006;
        empire["technologies"] = json("[1101, 2101, 3101, 4101, 5101, 6001]");
    });
    open("VeskFleetDesign-new");
    tutorial().guidePaused = false;
    // With this device fitted and its slot opened again, the list contains a part that cannot be
    // chosen. An arrow on it would use up the taps without creating a fleet.
    choosePart("mSlotDevice3", "Reserve Frames");
    tap("mSlotDevice3");
    wait(7);
    EXPECT_TRUE(tutorial().arrowHolder()->isInside(find("VeskFleetEquipPopup")));
    for (int taps = 0; taps < 9 && server.count("A05000") == 0 && tutorial().arrowHolder(); ++taps) {
        tapAt(middleOf(tutorial().arrowHolder()));
        wait(1.5f);
    }
    EXPECT_EQ(server.count("A05000"), 1);
}

TEST_F(FleetScreens, AnOrderStartsAtWhatTheEnergyAllows)
{
    open("VeskFleetInfo");
    // Free energy and the count the slider starts at. The fleet has 38 of 45 ships, so plenty of
    // energy gives 7. A ship takes 90, so 280 is enough for 3 and 89 for none. An empty count
    // stands for no slider but the message about energy.
    for (const auto& [free, count] : {std::pair{9000, "7"}, {280, "3"}, {89, ""}, {-500, ""}}) {
        setStore("info.resource.energy.max", store("info.resource.energy.cur").integer() + free);
        tap("mButtonShipProduction");
        EXPECT_EQ(shown("mSlideContainer") ? text("mShipProductionNum") : "", count);
        EXPECT_EQ(shown("mMsgShortEnergy"), !*count);
        EXPECT_EQ(text("VeskFleetProductionPopup/mShipNumReserve"), "/ 45");
        back();
        settle();
    }
}

TEST_F(FleetScreens, AWeakHeroCostsShipsOnlyOnce)
{
    open("VeskFleetInfo");
    // The hero's assignment is refused after the ships he cannot lead have been given up.
    server.refuse("A16004", "105");
    chooseHero(207);
    // One ship takes 90 of the leadership, and the fraction is dropped.
    const int cap = heroAt(heroIndexOf(207))("leadership").integer() / 90;
    tap("VeskFleetAlertPopup/mButtonConfirm");
    settle();
    EXPECT_EQ(design(0)["number"], cap);

    server.forget("A16004");
    back();
    wait(5);
    // The second try must send just the assignment. Giving up ships again would show as a second
    // A05010.
    tap("VeskFleetAlertPopup/mButtonConfirm");
    settle();
    EXPECT_EQ(server.count("A05010"), 1);
    EXPECT_EQ(design(0)["hero"], 207);
    EXPECT_EQ(text("VeskFleetInfo/mShipNum"), std::to_string(cap));
}

TEST_F(FleetScreens, TheHeroesOfTwoFleetsChangePlaces)
{
    open("VeskFleetInfo");
    chooseHero(202);
    // Hero 202 already leads another fleet that would be left with this one's hero, so the
    // exchange is asked about first.
    tap("Popup2Full/mButton0");
    settle();
    EXPECT_EQ(std::pair(design(0)["hero"].asInt(), design(1)["hero"].asInt()), std::pair(202, 201));
    EXPECT_EQ(text("VeskFleetInfo/mHeroName"), heroName(heroAt(heroIndexOf(202))));

    back();
    tap("mTab2");
    tap("mButtonMakeAll");
    tap("mButtonShipProductionConfirm");
    settle();
    closeAnnouncements();
    // The formation shows what the hero can lead, while the galaxy keeps the surplus ships.
    EXPECT_EQ(text("mSlot0/mShipNumber"), std::to_string(Fleet("C05021", 0).shipCap()));
    EXPECT_GT(design(0)["number"].asInt(), Fleet("C05021", 0).shipCap()) << "the new hero leads fewer than there are";
}

TEST_F(FleetScreens, AFleetWithoutAHeroTakesThatOfAnotherAtOnce)
{
    // A reference into the galaxy's own record, changed before the page opens and loads it.
    Json::Value& unled = (*server.world().empire(1001))["fleets"]["slots"][0];
    unled["hero"] = 0;
    unled["number"] = 1;
    open("VeskFleetInfo");
    chooseHero(202);
    settle();
    // No question this time, as there is no hero to give in exchange; the other fleet is left
    // without one.
    EXPECT_EQ(std::pair(design(0)["hero"].asInt(), design(1)["hero"].asInt()), std::pair(202, 0));
}

TEST_F(FleetScreens, DisbandingLeadsBackToTheListAndFreesThePosition)
{
    open("VeskFleetScene-formation");
    tap("mTab1");
    tap("VeskFleetOwnOne/mBackButton");
    tap("onButtonShipDisbandClicked");
    tap("VeskFleetAlertPopup/mButtonConfirm");
    settle();
    // -1 in place of a number of ships disbands the whole fleet.
    EXPECT_EQ(server.last("A05010").text("num"), "-1");
    EXPECT_FALSE(find("VeskFleetInfo"));
    EXPECT_TRUE(shown("VeskFleetOwnOne/mButtonMiniAddFleet"));
    // The energy the ships used is free again, and the list has to show the new value straight
    // away.
    EXPECT_EQ(text("mFleetScaleCur"), store("info.resource.energy.cur").text());
    tap("mTab2");
    EXPECT_FALSE(shown("mSlot0/mShipNumber"));
}

TEST_F(FleetScreens, ARefitShowsAlsoWhenTheNewNameIsRefused)
{
    open("VeskFleetDesign");
    choosePart("mSlotDevice3", "Focus Array");
    tap("mButtonModifyConfirm");
    settle();
    EXPECT_EQ(server.last("A05930").text("s_id"), "2");
    EXPECT_EQ(text("mSlotDevice3Content"), "Focus Array");

    // A new weapon takes two requests, A05900 for the part and A05600 for the name that follows
    // from the weapon's kind. Here the first goes through and the second does not.
    server.refuse("A05600", "105");
    choosePart("mSlotWeapon", "Viper Torpedoes");
    tap("mButtonModifyConfirm");
    settle();
    EXPECT_EQ(server.last("A05600").text("f_name"), "Missile Citadel");
    tap("Popup1Full/mButton0");
    wait(5);
    tap("mButtonModifyConfirm");
    settle();
    EXPECT_EQ(server.count("A05600"), 2);
    EXPECT_EQ(server.count("A05900"), 1) << "only the name is sent again";
    closeAnnouncements();
    EXPECT_EQ(text("mSlotWeaponContent"), "Viper Torpedoes");

    // The rename's reply comes without the fleet list, and the title still has to show the new
    // name.
    server.change("A05600", [](Json::Value& body) { body["data"].removeMember("fleet_list"); });
    choosePart("mSlotWeapon", "Worldbreaker");
    tap("mButtonModifyConfirm");
    settle();
    EXPECT_EQ(text("mTabSubTitle"), "Refit: Cannon Citadel");
}

TEST_F(FleetScreens, ANewHullCostsWhatWasShownAndRenamesTheFleet)
{
    open("VeskFleetModifyPopup");
    ASSERT_TRUE(waitUntil([this] { return shown("mButtonModifyConfirm"); }));
    const int64_t gold = store("info.resource.gold.cur").number(),
                  mineral = store("info.resource.mineral.cur").number();
    EXPECT_EQ(texts("mCostNum1", "mButtonModifyConfirm"), list("111,000", "Upgrade hull"));
    const std::string shownMineral = text("mCostNum2");
    // The request gets no answer. The player waits, goes back and tries again, and the cost must
    // be taken once.
    server.hang("A05940");
    tap("mButtonModifyConfirm");
    wait(20);
    back();
    server.forget("A05940");
    tap("mButtonShipUpgrade"); // nothing was done, so it is still offered
    tap("mButtonModifyConfirm");
    settle();
    EXPECT_NEAR(gold - store("info.resource.gold.cur").number(), 111000, 100);
    // The label gives the mineral cost in thousands, so the comparison can be no closer than one
    // thousand.
    EXPECT_NEAR(mineral - store("info.resource.mineral.cur").number(), std::stoi(shownMineral) * 1000, 1000)
        << shownMineral;
    closeAnnouncements();
    EXPECT_EQ(text("VeskFleetInfo/mFleetName"), "Cannon Stronghold");
    EXPECT_EQ(text("mTabSubTitle"), "Cannon Stronghold");
    // The fleet now has the new hull, so the upgrade is no longer offered.
    EXPECT_FALSE(enabled("mButtonShipUpgrade"));
}
} // namespace
