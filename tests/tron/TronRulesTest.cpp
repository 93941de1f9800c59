/*
 * Feeds hand-written tron and exter records to the game's rules and compares exact results: the
 * lines a card shows, the bonus a hero gets, the order of selection lists and the forecast of an
 * assembly. Single trons are parsed from a fragment of JSON, while the sorting tests put whole
 * lists into the store under C16100 for the list functions to read. Their results are positions in
 * those stored lists, not ids, so moving a record inside a test changes the expected numbers.
 */
#include "core/StoreWriting.h"
#include "tests/support/Game.h"
#include "tron/StatLines.h"
#include "tron/TronBonus.h"
#include "tron/TronForecast.h"
#include "tron/TronOrder.h"
#include "tron/cards/VeskTronOne.h"

namespace
{
using TronRulesTest = GameTest;
using Positions = std::vector<int>;

// Takes the inside of a JSON object without its braces, so that a case is no longer than the
// fields it is about.
Tron tronOf(const std::string& fields)
{
    const Json::Value record = json("{" + fields + "}");
    return Tron(record);
}

/// The values of its lines; a star marks one that an exter has a share in.
std::string linesOf(const Tron& tron)
{
    std::string values;
    for (const StatLine& line : tronLines(tron, tron.exter))
        values += (values.empty() ? "" : " ") + line.value + (line.bonus > 0 ? "*" : "");
    return values;
}
} // namespace

TEST_F(TronRulesTest, AnExterJoinsOneLineAtMost)
{
    load();
    // An exter joins the first line it fits: 200 + 30 gives +230* and leaves the option's +10
    // alone. In the third case the main +5 is passed over and 10 + 30 gives +40*, with the second
    // option unchanged. The special value 1200 gets a line of its own, while the option with an
    // empty id and the last option, worth 3, get none. With value2 at 0 no line is added, and the
    // 9 shows nowhere.
    const std::pair<const char*, const char*> cases[] = {
        {R"("type": 13, "skill": 1500, "exter": {})", "+1,500%"},
        {R"("type": 24, "skill": 200, "option": [{"id": "1", "val": "10"}], "exter": {"type": 1, "value": 30})",
         "+230* +10"},
        {R"("type": 12, "skill": 5, "option": [{"id": "1", "val": "10"}, {"id": "1", "val": "3"}], "exter": {"type": 1, "value": 30})",
         "+5 +40* +3"},
        {R"("type": 21, "skill": 5, "option": [{"id": ""}, {"id": "2", "val": "1"}, {"id": "3", "val": "2"}, {"id": "4", "val": "3"}],
            "exter": {"special": 5, "value2": 1200})",
         "+5 +1 +2 +1200*"},
        {R"("type": 26, "skill": 5, "exter": {"type": 1, "value": 9, "special": 5, "value2": 0})", "+5"},
    };
    for (const auto& [fields, lines] : cases)
        EXPECT_EQ(linesOf(tronOf(fields)), lines) << fields;
}

TEST_F(TronRulesTest, AHerosBonusCountsAnExterOnEveryOptionItFits)
{
    EXPECT_EQ(
        tronBonus(tronOf(
            R"("type": 22, "skill": 50, "option": [{"id": "2", "val": "5"}], "exter": {"type": 2, "value": 10})")),
        TronBonus{.attack = 65});
    EXPECT_EQ(tronBonus(tronOf(R"("type": 12, "skill": 20, "exter": {"type": 1, "value": 7})")),
              TronBonus{.leadership = 27});
    // Unlike on the card, the exter counts once for each option with id 3: 2 + 10 and 3 + 10 make
    // 25 of the defence. The last 1 is the same that attack, govern and skill get.
    EXPECT_EQ(tronBonus(tronOf(R"("type": 21, "skill": 1, "exter": {"type": 3, "value": 10},
                                  "option": [{"id": "3", "val": "2"}, {"id": "3", "val": "3"}, {"id": "7", "val": "1"}])")),
              (TronBonus{.attack = 1, .defence = 26, .govern = 1, .skill = 1}));
}

TEST_F(TronRulesTest, ASpecialTronLooksLikeOneFromTheServer)
{
    signIn();
    const Json::Value record = specialTronRecord(3);
    EXPECT_EQ(Tron(record).title(), "Trinity Mk.1");
    // Json values are equal only if their types and order match too, so ids and values must be
    // strings here.
    EXPECT_EQ(record["option"], json(R"([{"id": "7", "val": "1"}, {"id": "1", "val": "80"}])")) << "a card shows two";
}

TEST_F(TronRulesTest, ASlotListsTheHerosOwnFirstThenByEffectWithExter)
{
    // The exter lifts the tron with id 3 from 15 to 35, past the 30 of id 2. Type 21 stays behind
    // both in spite of its 99. The tron worn by hero 8 is left out for hero 7 but listed for -1.
    putStore("C16100", json(R"({"exter_list": [{"assign": 3, "value": 20}], "tron_list": [
        {"id": 1, "type": 21, "skill": 99}, {"id": 2, "type": 22, "skill": 30}, {"id": 3, "type": 22, "skill": 15},
        {"id": 4, "type": 23, "assign": 7}, {"id": 5, "type": 22, "skill": 90, "assign": 8}, {"id": 6, "type": 11}]})"));
    EXPECT_EQ(tronsForSlot(kBattleSlot, 7, 0), (Positions{3, 2, 1, 0}));
    EXPECT_EQ(tronsForSlot(kBattleSlot, 7, 1), (Positions{3, 1, 2, 0}));
    EXPECT_EQ(tronsForSlot(kBattleSlot, -1, 0), (Positions{4, 2, 1, 0, 3}));
    EXPECT_EQ(tronsForSlot(kSupportSlot, 7, 6), (Positions{5}));
}

TEST_F(TronRulesTest, ExtersThatFitComeFirstAndLowerTypesLeadEitherWay)
{
    putStore("C16100",
             json(R"({"tron_list": [{"id": 1, "type": 26, "option": [{"id": "4", "val": "1"}]}], "exter_list": [
        {"grade": 2, "type": 3, "value": 1}, {"grade": 1, "type": 4, "value": 1}, {"grade": 1, "type": 1, "value": 1},
        {"grade": 1, "type": 1, "value": 5}, {"grade": 2, "type": 1, "value": 1, "assign": 1}]})"));
    // Position 4 is already on this tron and is still offered here, though it is missing from
    // freeExters() below.
    EXPECT_EQ(extersForTron(0, 0), (Positions{3, 2, 1, 4, 0}));
    EXPECT_EQ(extersForTron(0, 2), (Positions{4, 0}));
    Positions free = freeExters();
    sortExters(free, false);
    // The flag turns grade and value round: false puts grade 2 and the value 5 first, true puts
    // them last. Type 1 stands before type 4 both ways.
    EXPECT_EQ(free, (Positions{0, 3, 2, 1}));
    sortExters(free, true);
    EXPECT_EQ(free, (Positions{2, 3, 1, 0}));
}

TEST_F(TronRulesTest, TheForecastFollowsTheParts)
{
    load();
    // A 0 is a place still without a part; without the second part there is no effect key. The
    // gold is 400 for three levels, and in the fifth row 3,000 would make 22.5, which is shown as
    // 22.
    const struct {
        TronForecast::Parts parts;
        int level, lowGrade, highGrade, gold;
        const char* effect;
    } cases[] = {
        {{701, 702, 706}, 9, 1, 4, 1200, "tron_make_32"},  {{721, 705, 707}, 21, 3, 5, 2800, "tron_make_47"},
        {{711, 713, 706}, 18, 2, 5, 2400, "tron_make_35"}, {{721, 722, 726}, 45, 4, 5, 6000, "tron_make_32"},
        {{711, 725, 0}, 22, 3, 5, 3000, "tron_make_07"},   {{711, 0, 716}, 15, 2, 5, 2000, ""},
    };
    for (const auto& one : cases) {
        const TronForecast forecast(one.parts);
        EXPECT_EQ(
            std::tuple(forecast.lowLevel, forecast.lowGrade, forecast.highGrade, forecast.gold, forecast.effectKey),
            std::tuple(one.level, one.lowGrade, one.highGrade, one.gold, std::string(one.effect)));
    }
}

TEST_F(TronRulesTest, ACardWithASingleFrameIsMarkedByItAsTheChosenOne)
{
    load();
    mayMissThings = true; // the layout has nothing else
    const Ref<VeskTronOne> card = dynamic_cast<VeskTronOne*>(
        readLayoutText(R"(<layout class="VeskTronOne"><node name="mItemFrameDeco" visible="no"/></layout>)"));
    card->setChoice({});
    card->setFrameVisible(true);
    EXPECT_TRUE(findNamed(card, "mItemFrameDeco")->isVisible());
}
