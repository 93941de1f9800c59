/*
 * Checks how the game's data tables read their XML files and what they answer when a record, a
 * level or a field is missing. A test writes a small file into its own folder, lets the table read
 * it through load(), and then asks the table's static functions by id, code, level or step, where
 * steps count from 0. The tables are single instances that hold what they last read, so a file has
 * to be in place before the table reads it. What is missing comes back as a fixed text, a zero or
 * an empty result, depending on the function.
 */
#include "core/Store.h"
#include "data/DataDevice.h"
#include "data/DataFormation.h"
#include "data/DataHeroLevel.h"
#include "data/DataItem.h"
#include "data/DataLeader.h"
#include "data/DataMarket.h"
#include "data/DataOdd.h"
#include "data/DataResearch.h"
#include "data/DataShip.h"
#include "data/DataShipType.h"
#include "data/DataSkill.h"
#include "data/DataStat.h"
#include "data/DataSystem.h"
#include "data/DataTrain.h"
#include "tests/data/DataFolder.h"

namespace
{
class DataTableTest : public DataFolder
{
protected:
    // The table names its own file in kLayout, so the content lands where its init() looks. Where
    // a test needs further files, it puts them in place before this call.
    template <class Table> void load(const std::string& content)
    {
        put(std::string("data/") + Table::kLayout.file, content);
        EXPECT_TRUE(Table::getInstance()->init());
    }
};

TEST_F(DataTableTest, TheFirstRecordWithTheKeyAnswers)
{
    EXPECT_EQ(DataShip::getDataById(7, "Name"), "unknown");
    EXPECT_FALSE(DataShip::getInstance()->init());

    // Keys are compared as numbers, so " 007" is 7 and a record without a key is 0. The record
    // inside Other has a different element name and doesn't belong to the table.
    load<DataShip>(
        R"(<ShipData><error><error100>Lost</error100></error><ShipInfo><ID> 007</ID><hyper>01</hyper></ShipInfo><Other>
        <ID>8</ID></Other><ShipInfo><ID>7</ID><Name>Second</Name></ShipInfo><ShipInfo>
        <Name>No key</Name></ShipInfo></ShipData>)");
    // The first record with key 7 has no name. The search stops there all the same and doesn't go
    // on to "Second".
    EXPECT_EQ(DataShip::getDataById(7, "Name"), "unknown");
    EXPECT_EQ(DataShip::getDataById(8, "ID"), "unknown");
    EXPECT_EQ(DataShip::getDataById(0, "Name"), "No key");
    EXPECT_TRUE(DataShip::isHyper(7));
    EXPECT_FALSE(DataShip::isHyper(9));
    EXPECT_EQ(DataShip::getErrorMsg("100"), "Lost");
    EXPECT_EQ(DataShip::getErrorMsg("101"), "unknown error");

    int walked = 0;
    // A step that exists gives a result that tests true even if the field is missing, as with the
    // first record's name. That is what lets this loop walk all three records and end after the
    // last one.
    while (DataShip::getDataByStep(walked, "Name"))
        ++walked;
    EXPECT_EQ(walked, 3);
    EXPECT_FALSE(DataShip::getDataByStep(-1, "Name"));

    remove("data/vqdata_ship.xml");
    // A failed init() also clears what was read before: record 0 had a name until now and is
    // unknown afterwards.
    EXPECT_FALSE(DataShip::getInstance()->init());
    EXPECT_EQ(DataShip::getDataById(0, "Name"), "unknown");
}

TEST_F(DataTableTest, WholeShipsInACapacity)
{
    // The result is the largest multiple of the unit within the total, rounded towards zero: 100 /
    // 30 is 3, and 3 * 30 is 90. A unit of 0 gives 0 instead of a division by zero. INT_MIN with
    // -1 stands here because that quotient doesn't fit into an int.
    struct {
        int unit, total, whole;
    } kFleets[] = {{30, 100, 90}, {30, 29, 0}, {0, 100, 0}, {30, -100, -90}, {-1, 7, 7}, {-1, INT_MIN, INT_MIN}};
    for (const auto& one : kFleets)
        EXPECT_EQ(DataShipType::calMaxEnergy(one.unit, one.total), one.whole);
}

TEST_F(DataTableTest, ADeviceHasOnlyWhatItChanges)
{
    load<DataDevice>(R"(<devicedata><deviceinfo><hp/><eva_beam>{{val</eva_beam>
        <eva_cannon>{{value1}}</eva_cannon></deviceinfo></devicedata>)");
    // An empty element is enough to count as present. A field the device lacks and a step past the
    // last record are both false.
    EXPECT_TRUE(DataDevice::isVaildByStep(0, "hp"));
    EXPECT_FALSE(DataDevice::isVaildByStep(0, "speed"));
    EXPECT_FALSE(DataDevice::isVaildByStep(1, "hp"));
    // A value is a placeholder only with both pairs of braces: "{{val" is never closed,
    // "{{value1}}" is.
    EXPECT_FALSE(DataDevice::isReplaceValByStep(0, "eva_beam"));
    EXPECT_TRUE(DataDevice::isReplaceValByStep(0, "eva_cannon"));
    EXPECT_FALSE(DataDevice::isReplaceValByStep(1, "eva_cannon"));
}

TEST_F(DataTableTest, SkillsAndLeaderAbilitiesShareTheirIds)
{
    put("data/vqdata_heromaster.xml", R"(<heromasterdata><job_ids><job_id>2</job_id></job_ids><skill_ids>
        <skill_id>5</skill_id><skill_id>6</skill_id></skill_ids></heromasterdata>)");
    // Skill 5 is spread over two records, and its first one lists the levels out of order, so that
    // neither the position of a record nor that of a level can stand in for a search.
    load<DataSkill>(R"(<skilldatas>
        <skilldata><id>5</id><name>Ram</name><specdatas><specdata><lv>1</lv></specdata><specdata><lv>3</lv><cost>30</cost></specdata><specdata><lv>2</lv></specdata></specdatas></skilldata>
        <skilldata><id>5</id><adv_skill>9</adv_skill><adv_cost>70</adv_cost><specdatas><specdata><lv>4</lv><cost>40</cost></specdata></specdatas></skilldata>
        </skilldatas>)");
    load<DataLeader>(R"(<heroleaderdatas><heroleaderdata><id>3001</id><name>Calm</name><leveldatas>
        <leveldata><lv>1</lv><cost>100</cost></leveldata><leveldata><lv>2</lv><cost>0</cost></leveldata><leveldata><lv>3</lv><cost>0</cost></leveldata>
        </leveldatas></heroleaderdata></heroleaderdatas>)");
    EXPECT_TRUE(DataSkill::isHeroMaster(2, 6));
    EXPECT_FALSE(DataSkill::isHeroMaster(3, 6));
    EXPECT_FALSE(DataSkill::isHeroMaster(2, 7));
    EXPECT_FALSE(DataSkill::isLeaderSkill(3000));
    EXPECT_TRUE(DataLeader::isLeaderSkill(3001));
    EXPECT_EQ(DataSkill::getSkillNameById(3001), "Calm");
    // The number 3001 is also looked up among the leader abilities, but the same id given as text
    // is not.
    EXPECT_EQ(DataSkill::getSkillNameById("3001"), "[unknown]");
    EXPECT_EQ(DataSkill::getSkillNameById(3002), "[unknown]");
    EXPECT_TRUE(DataSkill::isAdvSkill(5));
    EXPECT_EQ(DataSkill::getAdvSkillID(5), 9);
    EXPECT_EQ(DataSkill::getAdvSkillCost(5), 70);
    EXPECT_EQ(DataSkill::getAdvSkillAdvItemID(5), 0);
    // The highest level comes from the first record, whose levels are 1, 3 and 2. Level 4 in the
    // second record doesn't raise it, although getSkillSpec() does find that level's cost there.
    EXPECT_EQ(DataSkill::getSkillMaxLevel(5), 3);
    EXPECT_EQ(DataSkill::getSkillSpec(5, 4, "cost"), "40");
    // A level that exists but lacks the field gives an empty text, while a level that doesn't
    // exist gives "[unknown]". Callers can tell the two apart.
    EXPECT_EQ(DataSkill::getSkillSpec(5, 3, "need_item"), "");
    EXPECT_EQ(DataSkill::getSkillSpec(5, 5, "cost"), "[unknown]");
    // Level 2 is the first that costs nothing, and it counts as the last one even though the table
    // goes on to level 3. An ability that isn't in the table gets 4.
    EXPECT_EQ(DataLeader::getLeaderMaxLevel(3001), 2);
    EXPECT_EQ(DataLeader::getLeaderMaxLevel(3002), 4);
    EXPECT_EQ(DataLeader::getLeaderSpec(3001, 1, "cost"), "100");
}

TEST_F(DataTableTest, ExperienceEndsAtTheLastLevel)
{
    load<DataHeroLevel>(R"(<heroleveldata>
        <herolevelinfo><level>1</level><exp>0</exp><up_exp>50</up_exp></herolevelinfo><herolevelinfo><level>2</level><exp>50</exp><up_exp>950</up_exp></herolevelinfo>
        <herolevelinfo><level>200</level><exp>1000</exp><up_exp>1</up_exp></herolevelinfo></heroleveldata>)");
    // Level 2 ends at 50 + 950 = 1000, which is where level 200 begins. Level 3 has no row, so its
    // start and need are unknown, but its end is still given as 1000. From level 200 on, start and
    // end are both 1000 and nothing is required, whatever up_exp says; 205 is answered like 200.
    struct {
        int level;
        const char *from, *to, *required;
    } kLevels[] = {{1, "0", "50", "50"},
                   {2, "50", "1000", "950"},
                   {3, "[unknown]", "1000", "[unknown]"},
                   {200, "1000", "1000", "[unknown]"},
                   {205, "1000", "1000", "[unknown]"}};
    for (const auto& one : kLevels) {
        EXPECT_EQ(DataHeroLevel::getLevelMinExp(one.level), one.from) << one.level;
        EXPECT_EQ(DataHeroLevel::getLevelMaxExp(one.level), one.to) << one.level;
        EXPECT_EQ(DataHeroLevel::getRequireExp(one.level), one.required) << one.level;
    }
}

TEST_F(DataTableTest, Training)
{
    // Jobs are whole words in a list: "112 123" contains the characters 12 twice but not the job
    // 12. The search also goes on past a matching group that lacks the level, so level 1 comes
    // from the third group and costs 3, not 1.
    load<DataTrain>(R"(<veskdata_herodatas>
        <herotraindatas><job>112 123</job><herotraindata><level>1</level><cost>1</cost></herotraindata></herotraindatas>
        <herotraindatas><job>1 12 23</job><herotraindata><level>2</level><cost>2</cost></herotraindata></herotraindatas>
        <herotraindatas><job>12</job><herotraindata><level>1</level><cost>3</cost></herotraindata></herotraindatas></veskdata_herodatas>)");
    EXPECT_EQ(DataTrain::getTrainSpec(12, 2, "cost"), "2");
    EXPECT_EQ(DataTrain::getTrainSpec(12, 1, "cost"), "3");
    EXPECT_EQ(DataTrain::getTrainSpec(12, 3, "cost"), "[unknown]");

    load<DataStat>(
        R"(<herotrain_stat_datas><herotrain_stat_data><train_type>1</train_type><program_datas><program_data><train_num>4</train_num><odd_id>8</odd_id>
        <percent_datas><percent_data><delta_att>1</delta_att><delta_def>0</delta_def><delta_gov>2</delta_gov><percent>30</percent></percent_data></percent_datas>
        </program_data></program_datas></herotrain_stat_data></herotrain_stat_datas>)");
    EXPECT_EQ(numberOf(DataStat::getStatNode(4, 1), "odd_id"), 8);
    EXPECT_FALSE(DataStat::getStatNode(5, 1));
    // The last two arguments are compared with delta_def and delta_gov, here 0 and 2. With 1 and 2
    // nothing is found, although delta_att is 1.
    EXPECT_EQ(numberOf(DataStat::getStatNode(4, 1, 0, 2), "percent"), 30);
    EXPECT_FALSE(DataStat::getStatNode(4, 1, 1, 2));
}

TEST_F(DataTableTest, EveryRecordOfAnItemIsAskedForItsKind)
{
    load<DataItem>(R"(<itemlistdata><iteminfo><id>5</id><type>1</type></iteminfo><iteminfo><id>5</id><type>2</type>
        <name>Ore</name></iteminfo></itemlistdata>)");
    EXPECT_TRUE(DataItem::isVailedId(5));
    // The second record has type 2, so the check for a kind looks beyond the first record with the
    // id. The name below comes from the first one alone, which has none.
    EXPECT_TRUE(DataItem::isVailedIdwithType(5, 2));
    EXPECT_FALSE(DataItem::isVailedIdwithAttribute(5, 2));
    EXPECT_EQ(DataItem::getNameById(5), "unknown");
}

TEST_F(DataTableTest, ProductsAreFoundOnAnyShelf)
{
    put("data/vqdata_herospecial.xml",
        R"(<herospecialdatas><herospecialdata><id>07</id></herospecialdata><herospecialdata><id>7</id>
        <name>Zoe</name></herospecialdata></herospecialdatas>)");
    put("data/vqdata_herospecial2.xml",
        R"(<herospecialdatas><herospecialdata><id>7</id><flagship>Argo</flagship><herodatas><herodata>
        <max_level>10</max_level><image>203</image></herodata><herodata><max_level>30</max_level>
        <image>204</image></herodata></herodatas></herospecialdata></herospecialdatas>)");
    put("data/vqdata_tronspecial.xml", "<tronspecialdatas/>");
    load<DataMarket>(
        R"(<itemdata><iteminfo><id>1</id><type>9</type><subitems><subitem><code>100</code><price>5</price></subitem></subitems></iteminfo>
        <iteminfo><id>2</id><subitems><subitem><code>200</code></subitem><subitem><code>201</code><category>4</category>
            <pack_data><gold>50</gold><hero_data><name>Zoe</name></hero_data><item_datas><item_data><num>1</num></item_data><item_data><num>2</num></item_data></item_datas></pack_data>
            <bonusdatas><bonusdata><num>3</num></bonusdata></bonusdatas></subitem></subitems></iteminfo></itemdata>)");
    EXPECT_EQ(DataMarket::getDataByType(9, "id"), "1");
    EXPECT_EQ(DataMarket::getSubDataById(2, 1, "code"), "201");
    EXPECT_FALSE(DataMarket::getSubDataById(2, 2, "code"));
    EXPECT_FALSE(DataMarket::getSubDataNodeByIdAndCode(1, 201));
    EXPECT_EQ(DataMarket::getIdByCode(201), 2);
    EXPECT_EQ(DataMarket::getCateByCode(201), 4);
    EXPECT_EQ(DataMarket::getStepByCode(201), 1);
    // An unknown code gives step 0, the same as the first product on a shelf, so the step alone
    // doesn't tell whether the code was found.
    EXPECT_EQ(DataMarket::getStepByCode(999), 0);
    // Product 200 has no price and the result still tests true: it tells whether the product
    // exists, not whether the field does.
    EXPECT_TRUE(DataMarket::getDataByCode(200, "price"));
    EXPECT_FALSE(DataMarket::getDataByCode(999, "price"));
    EXPECT_EQ(DataMarket::getPackDataByCode(201, "gold").number(), 50);
    EXPECT_EQ(DataMarket::getPackHeroDataByCode(201, "name"), "Zoe");
    EXPECT_EQ(DataMarket::getPackItemDataByCode(201, "num", 1), "2");
    EXPECT_FALSE(DataMarket::getPackItemDataByCode(201, "num", 2));
    EXPECT_EQ(DataMarket::getPackBonusDataByCode(201, "num", 0), "3");

    // The name comes from the second record, although the "07" before it is also 7 as a number and
    // has no name.
    EXPECT_EQ(DataMarket::getMedalHeroDataById(7, "name"), "Zoe");
    EXPECT_EQ(DataMarket::getMedalHeroDataById(8, "name"), "can not find");
    EXPECT_EQ(DataMarket::getSpecialHeroFlagshipByImage(203), "Argo");
    // Only the image of a hero's first form leads to the flagship, so 203 is found and 204 isn't.
    EXPECT_FALSE(DataMarket::getSpecialHeroFlagshipByImage(204));
    // The form is the first whose max_level is not below the player's level in the store: 10 still
    // takes the first, 11 the second, and 31 is above both and finds none.
    const std::pair<int, int> kFormsByLevel[] = {{10, 203}, {11, 204}, {31, 0}};
    for (const auto& [level, image] : kFormsByLevel) {
        storeTree()["info"]["level"]["cur"] = level;
        EXPECT_EQ(numberOf(DataMarket::getSpecialHeroNodeByID(7), "image"), image);
    }
}

TEST_F(DataTableTest, ChancesInPercent)
{
    load<DataOdd>(R"(<odd_systems><odd_system><id>1</id><type>1</type><number>4</number></odd_system>
        <odd_system><id>2</id><type>2</type><odd><value>1</value><rate>1</rate></odd><odd><value>2</value><rate>1</rate></odd><odd><value>3</value><rate>2</rate></odd></odd_system>
        <odd_system><id>3</id><type>3</type><number>4</number></odd_system><odd_system><id>4</id><type>1</type></odd_system></odd_systems>)");
    // Type 1 shares 100 percent evenly: 100 / 4 is 25. Type 2 weighs by rate: the rates add up to
    // 4, so value 3 with rate 2 has 50 percent and value 4, which isn't listed, has 0. The rest
    // give 0: another type, a missing number, and a system that doesn't exist, whose empty node is
    // accepted.
    struct {
        int system, value;
        float percent;
    } kChances[] = {{1, 1, 25}, {2, 3, 50}, {2, 1, 25}, {2, 4, 0}, {3, 1, 0}, {4, 1, 0}, {5, 1, 0}};
    for (const auto& one : kChances)
        EXPECT_FLOAT_EQ(DataOdd::getOddPercent(DataOdd::getOddNode(one.system), one.value), one.percent) << one.system;
}

TEST_F(DataTableTest, FormationsPlaceTheirFleets)
{
    load<DataFormation>(R"(<formationdata><formationinfo><id>7</id><positiondata><position>0</position>
        <position>1</position><position>2</position><position>9</position><position>10</position>
        <position>12</position><position>19</position><position>20</position><position>21</position>
        <position>23</position></positiondata></formationinfo><formationinfo>
        <id>8</id></formationinfo></formationdata>)");
    using Cells = std::vector<veskformation::FormationPosition>;
    const Cells& cells = DataFormation::getFormationPosition(7);
    // The cells keep the order of the file. The second number is 2 for positions 0 to 2, 1 for 9
    // to 12 and 0 for 19 to 23, while the first falls as the position rises. Positions 19 and 20
    // share {3, 0}, so a cell can occur twice.
    EXPECT_EQ(cells, (Cells{{2, 2}, {1, 2}, {0, 2}, {3, 1}, {2, 1}, {0, 1}, {3, 0}, {3, 0}, {2, 0}, {0, 0}}));
    EXPECT_EQ(DataFormation::getFormationPosition(9), Cells());
    // The same address shows that the list is kept rather than built for each question, and that 7
    // and "07" lead to one entry. The reference has also outlived the question about formation 9.
    EXPECT_EQ(&cells, &DataFormation::getFormationPosition("07"));
    EXPECT_EQ(DataFormation::getPosition(7, 4), "10");
    // Ten positions have the steps 0 to 9, so step 10 gives nothing. Formation 8 has no positions
    // at all and answers "unknown" instead.
    EXPECT_FALSE(DataFormation::getPosition(7, 10));
    EXPECT_EQ(DataFormation::getPosition(8, 0), "unknown");
    EXPECT_EQ(DataFormation::getFormationCount(), 2);
}

TEST_F(DataTableTest, ModulesAndResearch)
{
    load<DataSystem>(
        R"(<system_datas><system_data><id>1</id></system_data><system_data><id>1</id><system_leveldatas>
        <system_leveldata><lv>2</lv><result_msg>More</result_msg></system_leveldata><system_leveldata>
        <lv>3</lv></system_leveldata></system_leveldatas></system_data></system_datas>)");
    // The first record with id 1 has no levels, so the search goes on to the second one. A level
    // without the message and a level that doesn't exist both give "unknown".
    EXPECT_EQ(DataSystem::getDataByIDLevel(1, 2, "result_msg"), "More");
    EXPECT_EQ(DataSystem::getDataByIDLevel(1, 3, "result_msg"), "unknown");
    EXPECT_EQ(DataSystem::getDataByIDLevel(1, 4, "result_msg"), "unknown");

    put("data/vqdata_research.xml",
        "<ResearchData><ResearchInfo><ID>4</ID><Name>Lasers</Name></ResearchInfo></ResearchData>");
    // No init() is called here: the table reads its file when it is first asked.
    EXPECT_EQ(DataResearch::getNameById(4), "Lasers");
}
} // namespace
