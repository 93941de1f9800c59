/*
 * Holds the figures on a screen against what an order then does to the galaxy's record. Tables
 * name the way in, the taps and, for each figure, the entry of the record that it speaks of. One
 * walk reads the figures before each tap and compares the last reading with the change after the
 * final tap. The tests use it for plain orders and for prices that change while the screen is
 * open; the third test presses a price that has gone stale. Each walk runs in a copy of the
 * process, so no order spends what the next one needs.
 */
#include "practice/shared/Schedule.h"
#include "tests/support/Fork.h"
#include "tests/whole/Evening.h"

#include <regex>

namespace
{
// Dotted paths into the galaxy's record, looked up there and not in what the game itself has
// stored.
constexpr const char *kPoints = "info.resource.ap.cur", *kGold = "info.resource.gold.cur",
                     *kMinerals = "info.resource.mineral.cur", *kEnergy = "info.resource.energy.cur",
                     *kHelion = "info.resource.element.rare1", *kAuralite = "info.resource.element.rare2",
                     *kNoctium = "info.resource.element.rare3", *kDark = "info.user.dark",
                     *kCrystals = "info.user.credit";
constexpr const char *kYes = "Popup2Full/mButton0", *kToBattle = "VeskWarSituationRoom/onButtonWarStartClicked";

/// A figure on the way to an order, or a range like "50 ~ 75", and what the galaxy's record gains for each 1 of it.
struct Promise {
    const char* shown;
    const char* record;
    int each = 1;
};

// For a price: the record has to fall by what is shown, so "1,200" asks for a change of -1200.
constexpr Promise takes(const char* shown, const char* record)
{
    return {shown, record, -1};
}

// The taps go in order, and the last one gives the order. The promises may be shown at any step
// before it.
struct Announced {
    const char* way;
    std::vector<const char*> taps;
    std::vector<Promise> promises;
    int day = 0; ///< of the daily events
};

// Three figures are paid and the fourth is gained, hence no takes() around it.
const std::vector<Promise> kShips{
    takes("mCostNum0", kPoints), takes("mCostNum1", kGold), takes("mCostNum2", kMinerals), {"mCostNum3", kEnergy}};

/// What a day's event makes cheaper, or worth less.
const Announced kEventPrices[] = {
    {"VeskFleetProductionPopup", {"mButtonShipProductionConfirm"}, kShips, 1},
    {"VeskWarSituationRoomMakeAllPopup", {"mButtonShipProductionConfirm"}, kShips, 1},
    {"VeskFleetAlertPopup",
     {"VeskFleetAlertPopup/mButtonConfirm"},
     {{"mGoldNum", kGold}, {"mEnergyNum", kMinerals}},
     1},
    {"VeskBreakMap-refill", {kYes}, {takes("mCostNum0", kCrystals)}, 7},
    {"VeskHResearchInfoPopup", {"onButtonResearchClicked"}, {takes("mItem0Req", kGold)}, 8},
    {"VeskSystemModuleAnalysis", {"onCompleteButtonClicked", kYes}, {takes("mCostNum0", kCrystals)}, 9},
};

class PromisesTest : public Evening
{
protected:
    /// Walks in so many seconds before the order's day, and waits twice as long before each press.
    std::string faultsOf(const Announced& order, int64_t secondsBefore = 0)
    {
        // A failed expectation in the copy doesn't reach this process, so it has to travel back as
        // text, or a missed tap would pass unnoticed.
        const std::string found =
            inACopy([&] { return brokenBy(order, secondsBefore) + (HasFailure() ? "a tap failed" : ""); });
        return found.empty() ? "" : std::string(order.way) + ": " + found + "\n";
    }

private:
    std::string brokenBy(const Announced& order, int64_t secondsBefore)
    {
        // Has to come before the screen opens, so that it opens with the old day's prices. Day 7
        // with 20 seconds before is seven days less 20 seconds.
        changeEmpire(
            [&](Empire& empire) { empire["skipped"]["daily events"] = whole(order.day * kDay - secondsBefore); });
        open(order.way);
        wait(4); // some lists come one by one
        const auto recorded = [&](const Promise& promise) {
            return JsonView(veteran().tree())(promise.record).number();
        };
        std::vector<std::string> told(order.promises.size());
        std::vector<int64_t> before(order.promises.size());
        // Both readings are renewed at each tap, so the change counts from just before the last
        // one, and what earlier taps did to the record stays out of it.
        for (const char* button : order.taps) {
            readStory();
            waitUntil([&] { return shown(button); });
            // Starting 20 seconds before the day, a wait of 40 carries the open screen past the
            // change. The figures are read only afterwards, so the screen must have renewed them
            // by itself.
            wait(2 * static_cast<float>(secondsBefore));
            for (size_t i = 0; i < told.size(); ++i) {
                // A figure that a later popup or screen no longer shows keeps its last reading, as
                // a win point read in a list before the battle is prepared. One that never appears
                // stays empty, which holds() counts as broken.
                if (shown(order.promises[i].shown))
                    told[i] = text(order.promises[i].shown);
                before[i] = recorded(order.promises[i]);
            }
            reachAndTap(button);
        }
        std::string faults;
        for (size_t i = 0; i < told.size(); ++i) {
            const Promise& promise = order.promises[i];
            if (const int64_t change = recorded(promise) - before[i]; !holds(told[i], promise.each, change))
                faults += std::string(promise.shown) + " says \"" + told[i] + "\", " + promise.record + " changes by " +
                          std::to_string(change) + "; ";
        }
        return faults;
    }

    // True if the change lies within what was told. With 1 for each, "50 ~ 75" allows 50 to 75; a
    // single number allows only itself. A text without digits never holds.
    static bool holds(std::string told, int each, int64_t change)
    {
        // Whole division leaves no slack for prices, where each is 1 or -1. At 60 for each it
        // gives 3, so "30" accepts 1797 to 1800.
        const int64_t someSeconds = each / 20; // for which a wait has run already
        // Otherwise "1,200" would be read as the two numbers 1 and 200.
        std::erase(told, ',');
        static const std::regex number("[0-9]+");
        std::vector<int64_t> range;
        for (std::sregex_iterator found(told.begin(), told.end(), number), end; found != end; ++found)
            range.push_back(each * std::stoll(found->str()));
        // A negative factor turns the range around: "50 ~ 75" becomes -50 and -75. So the bounds
        // are sought by size and not taken by position.
        return !range.empty() && std::ranges::min(range) - someSeconds <= change && change <= std::ranges::max(range);
    }
};
} // namespace

TEST_F(PromisesTest, AnOrderDoesWhatWasShownBeforeIt)
{
    const Promise battle = takes("mAttackPrice", kPoints);
    // Giving up or destroying a planet pays these back, so the labels that are prices when
    // colonizing count as gains here.
    const std::vector<Promise> planetsWorth{{"mCostNum0", kGold},
                                            {"mCostNum1", kMinerals},
                                            {"mCostNum3", kHelion},
                                            {"mCostNum4", kAuralite},
                                            {"mCostNum5", kNoctium}};
    const Announced orders[] = {
        {"VeskBuildingInfoPopup",
         {"VeskBuildingInfoPopup/mButton0"},
         {takes("mCostNum0", kPoints), takes("mCostNum1", kGold), takes("mCostNum2", kMinerals)}},
        {"VeskColonizePopup",
         {"VeskColonizePopup/mButton0"},
         {takes("mCostNum0", kPoints), takes("mCostNum1", kGold), takes("mCostNum2", kMinerals),
          takes("mCostNum3", kHelion), takes("mCostNum4", kAuralite), takes("mCostNum5", kNoctium)}},
        {"VeskPlanetColonize", {"onGiveUpClicked", kYes}, planetsWorth},
        {"VeskPlanetInterior", {"onDestroyClicked", kYes}, planetsWorth},
        {"VeskPlanetInspectPopup", {"mButtonOK"}, {takes("mAPCost", kPoints)}},
        {"VeskExpeditionPrepare",
         {"mItemButton0", "mHeroButton0", "VeskHeroSelect/mScrollView/mHeroButton", "mGoButton", kYes},
         {{"mAreaTime", "expedition.left_time", kMinute}}},
        {"VeskGResearchInfoPopup", {"mButtonResearch"}, {takes("mResearchCostContent", kPoints)}},
        {"VeskAResearchInfoPopup",
         {"mButtonTechResearch"},
         {takes("VeskAResearchInfoPopup/mAPCur", kPoints), takes("mElement1Cur", kHelion), takes("mDarkCur", kDark)}},
        {"VeskHResearchInfoPopup",
         {"mTimeTab2", "mOutputTab3", "onButtonResearchClicked"},
         {takes("mItem0Req", kGold), takes("mItem1Req", kHelion), takes("mItem4Req", kDark)},
         8},
        {"VeskHResearchConstructInfoPopup",
         {"mButtonConstruct"},
         {takes("mItem0Req", kGold), takes("mItem1Req", kMinerals), takes("mItem2Req", kNoctium),
          takes("mItem3Req", kDark)}},
        {"VeskSystemInfoPopup", {"mActivateButton"}, {{"mEffectText0", kGold}}},
        {"VeskSystemUpgradeInfoPopup",
         {"mUpgradeButton"},
         {takes("mCostNum0", kGold), takes("mCostNum1", kHelion), takes("mCostNum4", kDark)}},
        {"VeskFleetProductionPopup", {"mButtonShipProductionConfirm"}, kShips, 1},
        {"VeskWarSituationRoomMakeAllPopup", {"mButtonShipProductionConfirm"}, kShips, 1},
        {"VeskHeroSkillPopup2", {"VeskHeroSkillPopup2/mButton0"}, {takes("VeskHeroSkillPopup2/mGold", kGold)}},
        {"VeskHeroAbilityPopup", {"VeskHeroAbilityPopup/mButton0"}, {takes("VeskHeroAbilityPopup/mGold", kGold)}},
        {"VeskHeroLeaderPopup", {"VeskHeroLeaderPopup/mButton0"}, {takes("VeskHeroLeaderPopup/mGold", kGold)}},
        {"VeskNpcRaid", {"VeskNpcRaidOne/mBtnAttack", kToBattle}, {battle}},
        {"VeskConquerEnemyInfoPopup", {"onButton0Clicked", kToBattle}, {battle}},
        {"VeskWarRecommend",
         {"VeskWarRecommendOne/mBtnAttack", kToBattle},
         {battle, {"VeskWarRecommendOne/mWinPoint", "racewar.contribute"}},
         2},
    };
    // Done before any copy is made, so each order's copy inherits this fleet.
    changeEmpire([](Empire& empire) { // a fleet whose ships have an odd price
        empire["fleets"]["slots"][0]["hull"] = 1111;
        empire["hyper"]["upgrades"]["1111"]["103"] = 2;
    });
    enterHub();
    // Faults are collected and not asserted one by one, so a single run names each order that
    // breaks its word.
    std::string faults;
    for (const Announced& order : orders)
        faults += faultsOf(order);
    EXPECT_EQ(faults, "");
}

TEST_F(PromisesTest, PricesFollowTheDaysEventsWhileOneLooksAtThem)
{
    enterHub();
    std::string faults;
    // Taken by value, since the loop below counts its day up and the table is constant.
    for (Announced order : kEventPrices)
        for (const int last = order.day + 1; order.day <= last; ++order.day) // it gets cheaper, and dearer again
            faults += faultsOf(order, 20);
    EXPECT_EQ(faults, "");
}

// The press must neither go through at a price the player hasn't seen nor leave the old price
// standing.
TEST_F(PromisesTest, APressOnAnOldPriceShowsTheNewOneFirst)
{
    enterHub();
    std::string faults;
    for (const Announced& order : kEventPrices) {
        const char* button = order.taps.back();
        // Joins all promised figures, so a change in any one of them counts as a new price.
        const auto prices = [&] {
            std::string all;
            for (const Promise& promise : order.promises)
                all += text(promise.shown) + " ";
            return all;
        };
        const std::string fault = inACopy([&] {
            changeEmpire([&](Empire& empire) { empire["skipped"]["daily events"] = whole(order.day * kDay - 20); });
            open(order.way);
            // Stops short of the ordering button. Comparing addresses is enough, as the button was
            // taken from this same list.
            for (const char* before : order.taps)
                if (before != button)
                    tap(before);
            server.fail(""); // nobody hears of the next day's event
            // From 20 seconds before the day to about 20 after it, while requests fail. They must
            // work again before the press, which is how the game can learn the new price.
            wait(40);
            server.forget("");
            // Read after the wait, so it is what the player sees at the moment of the press.
            const std::string old = prices();
            tap(button);
            // A button that is gone means the order went through. If it is still there, the
            // figures must differ from the old ones.
            return !shown(button) ? "is ordered" : prices() == old ? "still shows " + old : "";
        });
        faults += fault.empty() ? "" : std::string(order.way) + " " + fault + "\n";
    }
    EXPECT_EQ(faults, "");
}
