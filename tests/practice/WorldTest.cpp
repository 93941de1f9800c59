/*
 * Plays the game's client against a World: requests are written as the addresses a client would
 * send, and the JSON replies are checked for their codes and values. ask() returns the whole reply
 * and refusal() just its err, which is 100 when nothing was refused. Between requests the tests
 * move the time field, which is the world's clock, and write straight into the empire's JSON to
 * set up a case. Those about saving, damage and patches build further worlds from changed
 * settings.
 */
#include "practice/world/World.h"
#include "Folders.h"
#include "engine/services/KeptFile.h"
#include "engine/services/ParseJson.h"
#include "practice/shared/WebPages.h"
#include "practice/world/Heroes.h"
#include "practice/world/Request.h"
#include "start/Desktop.h"

#include <gtest/gtest.h>
#include <minizip/unzip.h>

#include <filesystem>
#include <fstream>
#include <regex>

namespace
{
class PracticeWorldTest : public testing::Test
{
protected:
    Json::Value ask(const std::string& id, const std::string& query = "")
    {
        // The query goes in front of rc, so tests can add fields but the command stays the one in
        // id.
        const std::string answer =
            world.answer(readRequest("/galaxy2/veskglo_php/_content/any.php?eid=" + std::to_string(eid) + query +
                                     "&rc=" + id + "&key=practice&version=31400"));
        Json::Value reply;
        std::string faults;
        std::istringstream text(answer);
        EXPECT_TRUE(Json::parseFromStream(Json::CharReaderBuilder(), text, &reply, &faults)) << answer;
        return reply;
    }
    std::string refusal(const std::string& id, const std::string& query = "")
    {
        return ask(id, query)["err"].asString();
    }
    // Needs an eid that the world knows, as the pointer isn't checked.
    Empire& empire() { return *world.empire(eid); }

    int64_t time = 1'800'000'000;
    int64_t eid = 1001;
    // The world below is built from this before a test begins. A test that changes the save file
    // or the patch version therefore has to build a World of its own.
    World::Settings settings{.dataFolder = MADE_ASSETS_FOLDER "/data/ENG",
                             .startFolder = SOURCE_FOLDER "/practice",
                             .clock = [this] { return time; }};
    World world{settings};
};
} // namespace

TEST_F(PracticeWorldTest, SignsInWhereThePlayerHasAnEmpireAndFoundsOneWhereNot)
{
    const Json::Value login = ask("A01030", "&uuid=171");
    ASSERT_EQ(login["rc"], "C01030");
    EXPECT_FALSE(login["data"]["key"].asString().empty());
    const Json::Value& servers = login["data"]["server_list"];
    ASSERT_EQ(servers.size(), 3u);
    EXPECT_EQ(servers[0]["empire_id"], 1001);
    // 0 means that this account has no empire on that server.
    EXPECT_EQ(servers[1]["empire_id"], 0);
    EXPECT_EQ(servers[2]["status"], 2); // in dock

    EXPECT_EQ(refusal("A01100", "&uuid=171&race_id=3&empire_name=Tm92YQ=="), "105");
    // "Nova%20One", wrapped the way the client sends names.
    eid = ask("A01100", "&uuid=171&race_id=2&empire_name=Tm92YSUyME9uZQ==")["data"]["empire_id"].asInt64();
    // The entry that was 0 at the first sign-in now holds the new empire.
    EXPECT_EQ(ask("A01030", "&uuid=171")["data"]["server_list"][1]["empire_id"].asInt64(), eid);
    // Another account sees no empire here, as 1001 belongs to 171.
    EXPECT_EQ(ask("A01030", "&uuid=181")["data"]["server_list"][0]["empire_id"], 0);
    EXPECT_EQ(refusal("A01100", "&uuid=171&race_id=1&empire_name=Tm92YQ=="), "105");
    const Json::Value status = ask("A01200");
    // The outer wrapping is taken off, while the percent signs stay in the name as the client sent
    // it.
    EXPECT_EQ(status["info"]["user"]["e_name"], "Nova%20One");
    EXPECT_EQ(status["info"]["user"]["r_id"], 2);
    EXPECT_EQ(status["info"]["level"]["cur"], 1);
    EXPECT_EQ(ask("A01120")["err"], "100");

    // No empire has this number, so the request is refused instead of founding one.
    eid = 77;
    EXPECT_EQ(refusal("A01200"), "105");
}

TEST_F(PracticeWorldTest, KeepsEmpiresAndAccountsBetweenRuns)
{
    const PassingFolder home;
    settings.saveFile = home.path() + "/galaxy.json";
    // The first world starts from a file that breaks off, and must still be able to save over it.
    std::ofstream(settings.saveFile) << "{\"empires\": [";

    World first(settings);
    eid = first.found(2, "Nova One", 2, "171");
    // Beyond 2 to the power of 53, so it would lose its last digits if it were ever saved or read
    // as a double.
    constexpr int64_t kGuest = 406'977'168'986'283'731;
    first.accounts().link("ggl:9", kGuest);
    first.answer(readRequest("/any.php?eid=" + std::to_string(eid) + "&code=WELCOME&rc=A02303"));

    // The first world is still alive, so what it knows must have been saved with its calls, not at
    // its end.
    World second(settings);
    EXPECT_EQ(second.accounts().empireOf("171", 2), eid);
    EXPECT_EQ(second.accounts().linkedTo("ggl:9"), kGuest);
    EXPECT_EQ(second.empire(eid)->tree().toStyledString(), first.empire(eid)->tree().toStyledString());
    // Numbering goes on after the highest saved empire, so a new one doesn't take over an old
    // one's number.
    EXPECT_EQ(second.found(1, "Next", 1, "181"), eid + 1);
}

TEST_F(PracticeWorldTest, ADamagedGalaxyGivesWayToItsLastGoodVersion)
{
    const PassingFolder home;
    settings.saveFile = home.path() + "/galaxy.json";
    World first(settings);
    eid = first.found(2, "Nova One", 2, "171");
    first.answer(readRequest("/any.php?eid=1001&rc=A01200"));

    // Besides broken or deeply nested text there is valid JSON that makes no galaxy: wrong types,
    // an account whose empire is missing, numbers far out of range. Each has to be turned down as
    // a whole.
    const std::string damages[] = {"{\"empires\": {",
                                   std::string(2000, '['),
                                   "[]",
                                   R"({"empires": {"1002": 5}, "accounts": {}})",
                                   R"({"empires": {"1001": {}, "1002": {"info": []}}, "accounts": {}})",
                                   R"({"empires": {}, "accounts": {"homes": {"171": {"2": 1002}}}})",
                                   R"({"empires": {"1002": {}}, "accounts": {}})",
                                   R"({"empires": {}, "accounts": {"homes": {"171": 5}}})",
                                   R"({"empires": {"1002": {"info": {"time": "x", "booster": {"a": 1e300}}}},
                                       "accounts": {"homes": {"171": {"2": 1002}}}})"};
    int number = 0;
    for (const std::string& damage : damages) {
        // The stream is a temporary, so the file is complete and closed before the next world
        // reads it.
        std::ofstream(settings.saveFile) << damage;
        World next(settings);
        EXPECT_TRUE(next.empire(eid)) << damage;
        EXPECT_EQ(next.accounts().empireOf("171", 2), eid) << damage;
        // The damaged text is put aside under a running number, .damaged-1 for the first, and the
        // equal size shows that nothing was cut from it. The good version has to survive each
        // round, since the next one needs it again.
        EXPECT_EQ(std::filesystem::file_size(settings.saveFile + ".damaged-" + std::to_string(++number)),
                  damage.size());
    }
}

/// Whoever has put them there: each request still gets an answer.
TEST_F(PracticeWorldTest, WildNumbersInASavedGalaxyStopNoAnswer)
{
    const PassingFolder home;
    settings.saveFile = home.path() + "/galaxy.json";
    // One request on a passing world is enough to get a save file.
    World(settings).answer(readRequest("/any.php?eid=1001&rc=A01200"));
    const std::string saved = contentOf(settings.saveFile);
    // Zero, a number beyond any integer, the smallest signed and the largest unsigned one of 64
    // bits.
    for (const char* wild : {"0", "9e300", "-9223372036854775808", "18446744073709551615"}) {
        const std::regex numbers("\"(cur|num|number|step|max|max_time|time|env)\":\\d+");
        const std::string changed = std::regex_replace(saved, numbers, std::string("\"$1\":") + wild);
        // Whatever follows the last brace isn't part of the JSON, so it is cut off before
        // writeKeptFile writes the text anew.
        writeKeptFile(settings.saveFile, changed.substr(0, changed.rfind('}') + 1));
        World next(settings);
        // A refusal is good enough here; the reply just has to be readable JSON.
        for (const char* id : {"A01200", "A16014", "A14010", "A03000", "A99999"})
            EXPECT_TRUE(parseJson(next.answer(readRequest(std::string("/any.php?eid=1001&rc=") + id)))) << id << wild;
    }

    const std::string strangers = std::regex_replace(saved, std::regex("\"id\":90\\d\\d"), "\"id\":null");
    // Makes sure that the pattern has found ids to replace, as the check below would otherwise
    // prove nothing.
    ASSERT_NE(strangers, saved);
    writeKeptFile(settings.saveFile, strangers.substr(0, strangers.rfind('}') + 1));
    EXPECT_TRUE(parseJson(World(settings).answer(readRequest("/any.php?eid=1001&rc=A16031"))));
}

TEST_F(PracticeWorldTest, TakesThePriceOrTellsWhatIsMissing)
{
    // Less than the price, so the purchase below fails for want of crystals.
    empire().info()["user"]["credit"] = 100;
    const int slots = ask("A16013")["data"]["step"].asInt();
    // Here step is the number of slots and step2 the price of the next one.
    const std::string price = ask("A16013")["data"]["step2"].asString();
    EXPECT_EQ(refusal("A16014"), "121");
    // The refused purchase has added no slot.
    EXPECT_EQ(ask("A16013")["data"]["step"], slots);
    // Exactly the price, so that nothing is left over and a limit that is off by one would show.
    empire().info()["user"]["credit"] = std::stoi(price);
    EXPECT_EQ(ask("A16014")["info"]["user"]["credit"], 0);
    EXPECT_EQ(ask("A16013")["data"]["step"], slots + 1);

    // Without action points the same order is refused first and goes through after item 121 has
    // given 50.
    empire().info()["resource"]["ap"]["cur"] = 0;
    const Json::Value tired = ask("A05700", "&f_id=0&f_num=5");
    EXPECT_EQ(tired["err"], "109");
    EXPECT_EQ(tired["sub"], 3); // reactor cells
    EXPECT_EQ(ask("A14010", "&item_id=121")["info"]["resource"]["ap"]["cur"], 50);
    const int64_t gold = empire().info()["resource"]["gold"]["cur"].asInt64();
    const Json::Value before = ask("A05100")["data"]["fleet_list"]["slot_0"];
    const Json::Value built = ask("A05700", "&f_id=0&f_num=5");
    // The clock hasn't moved, so no yields blur the sum: five ships cost five times the price of
    // one.
    EXPECT_EQ(built["info"]["resource"]["gold"]["cur"].asInt64(), gold - 5 * before["make_cost"]["gold"].asInt64());
    EXPECT_EQ(ask("A05100")["data"]["fleet_list"]["slot_0"]["number"], before["number"].asInt() + 5);
}

TEST_F(PracticeWorldTest, InvitedHeroesVisitAndJoinWhileThereIsRoom)
{
    const int invitations = ask("A16000")["data"]["step2"].asInt();
    const Json::Value visitors = ask("A16002", "&mode=1&rich=0")["data"];
    // The visit has used up one invitation.
    EXPECT_EQ(visitors["step"], invitations - 1);
    // The newest visitor stands at the end of the list.
    const Json::Value& visitor = visitors["hero_list2"][visitors["hero_list2"].size() - 1];
    const std::string id = "&h_id=" + visitor["id"].asString();
    // Here step is the room for heroes. 18 places are taken, so 18 is full and 19 leaves space for
    // exactly one.
    empire()["C16000"]["step"] = 18;
    EXPECT_EQ(refusal("A16061", id), "335");
    empire()["C16000"]["step"] = 19;
    EXPECT_EQ(ask("A16061", id)["data"]["hero_info"]["name"], visitor["name"]);
    // Having joined, the hero is no longer among the visitors.
    EXPECT_EQ(refusal("A16061", id), "101");
    // Puts the hero in command of fleet 0, which is why it can't be sent away below.
    EXPECT_EQ(ask("A16004", id + "&h_f=2&h_f_id=0")["err"], "100");
    EXPECT_EQ(ask("A05100")["data"]["fleet_list"]["slot_0"]["hero_info"]["name"], visitor["name"]);
    EXPECT_EQ(refusal("A16003", id), "239"); // at its post
}

TEST_F(PracticeWorldTest, HeroesPassOnWhatTheyHaveLearntSinceTheyJoined)
{
    const Json::Value recruit = empire().recruit(3); // at level 20, with a skill of level 3
    welcome(empire(), recruit);
    const std::string id = "&h_id=" + recruit["id"].asString();
    const auto passedOn = [&](const char* share) { return ask("A16117", id + "&h_id2=203")["data"][share].asInt(); };
    // Level 20 and the skill came with the recruit, so neither counts as learnt.
    EXPECT_EQ(passedOn("step4"), 0);
    EXPECT_EQ(passedOn("step6"), 0);
    // These 300 are gained after joining, and are passed on in full.
    ask("A16069", id + "&p_id=100&num=300");
    EXPECT_EQ(passedOn("step4"), 300);
}

TEST_F(PracticeWorldTest, NobodyOnTheCampaignSaysTheSameTwiceRunning)
{
    constexpr int kFirst = 101, kLast = 200;
    // Sets the progress to the last point, ahead of asking for each of them.
    empire()["C01200"]["step"] = kLast;
    std::string before;
    for (int point = kFirst; point <= kLast; ++point) {
        const Json::Value captain = ask("A17001", "&area_id=" + std::to_string(point))["data"]["step2"];
        const std::string words = empire().tables().record("vqdata_npcnew", captain.asInt()).child_value("ment");
        EXPECT_FALSE(words.empty()) << point;
        // The exchange hands back the words of the point before and keeps the present ones for the
        // next round.
        EXPECT_NE(std::exchange(before, words), words) << point;
    }
}

TEST_F(PracticeWorldTest, MissionsCountAndPayOnce)
{
    eid = world.found(2, "Nova", 1);
    // Status 1 is a mission still to be done, 2 one that is done and can be paid out.
    const Json::Value first = ask("A01200")["info"]["tutorial_mission"];
    EXPECT_EQ(first["status"], 1);
    // Claiming the reward before the deed is refused.
    EXPECT_EQ(refusal("A08100", "&id=" + first["id"].asString()), "101");
    EXPECT_EQ(ask("A03000", "&pid=501&build_id=1")["info"]["tutorial_mission"]["status"], 2);
    const int64_t gold = empire().info()["resource"]["gold"]["cur"].asInt64();
    const Json::Value paid = ask("A08100", "&id=" + first["id"].asString());
    EXPECT_GT(paid["info"]["resource"]["gold"]["cur"].asInt64(), gold);
    // Payment moves on to the next mission, so the old id can't be claimed again.
    EXPECT_EQ(paid["info"]["tutorial_mission"]["id"], first["id"].asInt() + 1);
    EXPECT_EQ(paid["info"]["tutorial_mission"]["status"], 1); // the next building is one of its own
    EXPECT_EQ(refusal("A08100", "&id=" + first["id"].asString()), "101");
}

TEST_F(PracticeWorldTest, DailyMissionsPayOnceForEachDeed)
{
    const std::string upgradeOne = "&id=3010", upgradeFive = "&id=3011";
    const auto upgrade = [this](int times) {
        // Supplies come first, so that no upgrade fails for want of them.
        empire().gain({.ap = 20, .gold = 100'000, .mineral = 100'000});
        while (times-- > 0)
            EXPECT_EQ(refusal("A03000", "&pid=501&build_id=1"), "100");
    };
    eid = world.found(2, "Nova", 1);
    upgrade(3);
    EXPECT_EQ(refusal("A08100", upgradeOne), "100");
    time += 86400;
    EXPECT_EQ(refusal("A08100", upgradeOne), "101") << "yesterday's deeds have been paid for";
    upgrade(2);
    // The newcomer made 3 upgrades yesterday and 2 today. The 2 satisfy the mission for one, and 3
    // + 2 = 5 the mission for five.
    EXPECT_EQ(refusal("A08100", upgradeOne), "100");
    EXPECT_EQ(refusal("A08100", upgradeFive), "100") << "a newcomer's evenings count together";

    eid = World::kVeteran;
    upgrade(4);
    EXPECT_EQ(refusal("A08100", upgradeOne), "100");
    time += 86400;
    upgrade(1);
    EXPECT_EQ(refusal("A08100", upgradeOne), "100");
    // The veteran also made 4 + 1 = 5, but for him just today's 1 counts.
    EXPECT_EQ(refusal("A08100", upgradeFive), "101") << "later each day is one of its own";
}

/// An earlier version noted for these missions what had been there before, though they take what stands now.
TEST_F(PracticeWorldTest, ANewcomerOfAnEarlierVersionIsntStuck)
{
    eid = world.found(2, "Nova", 1);
    empire().info()["tutorial_mission"]["id"] = 1002;
    // Stands for what had been noted at the start of the mission. The one building that follows
    // must complete it all the same.
    empire()["tutorial_from"] = 1;
    ask("A03000", "&pid=501&build_id=3");
    EXPECT_EQ(ask("A01200")["info"]["tutorial_mission"]["status"], 2);
    EXPECT_EQ(refusal("A08100", "&id=1002"), "100");
}

TEST_F(PracticeWorldTest, TellsOfANewLevelOnce)
{
    // Enough fame for at least one level more than the veteran's 34.
    empire().gainFame(empire().info()["level"]["next_fame"].asInt64());
    EXPECT_GT(ask("A16100")["info"]["level_up"]["cur"].asInt(), 34);
    // The news goes out with one reply and is gone from the next.
    EXPECT_FALSE(ask("A16100")["info"].isMember("level_up"));
}

TEST_F(PracticeWorldTest, OfBeatenHyperShipsOnlyTheShareOnTheirCardIsLost)
{
    // Empties the other fleets, so that the losses below are those of the first one.
    for (Json::Value& fleet : empire()["fleets"]["slots"])
        fleet["number"] = 0;
    // A reference into the empire's own tree, so it shows the ships left after each battle.
    Json::Value& fleet = empire()["fleets"]["slots"][0];
    constexpr int kStormwing = 1111; // "Lost for good: 25.0%"
    fleet["hull"] = kStormwing;
    for (const int ships : {3, 8, 40, 60, 100}) { // the large ones win, at a price
        fleet["number"] = ships;
        ask("A17002");
        // A quarter may be lost, and whole ships are counted: of 8 at least 6 remain, of 100 at
        // least 75, and of 3 at least 3 * 3 / 4 = 2.
        EXPECT_GE(fleet["number"], ships * 3 / 4);
        EXPECT_LT(fleet["number"], ships);
    }
}

TEST_F(PracticeWorldTest, ABreakthroughTakesOnlyShipsThatSomebodyLeads)
{
    // Writing a field into an empty slot would turn null into an object, so these are passed over.
    for (Json::Value& fleet : empire()["fleets"]["slots"])
        if (fleet.isObject())
            fleet["hero"] = 0;
    const Json::Value attempts = ask("A07800")["data"]["step"];
    EXPECT_EQ(refusal("A07802", "&bid=1&grade=1&sid=1"), "5003");
    // The refused start has used up no attempt.
    EXPECT_EQ(ask("A07800")["data"]["step"], attempts);

    constexpr int kHero = 205;
    Json::Value& fleet = empire()["fleets"]["slots"][3];
    fleet["hero"] = kHero;
    // Far more ships than the hero can lead. Just 20 of the 1000 go along, so losing 10 is half of
    // those in battle and leaves one star; measured against all 1000 it would hardly count.
    fleet["number"] = 1000;
    (*empire().hero(kHero))["leadership"] = "400"; // for 20 ships
    empire()["battles"] = 1;                       // the second one costs half of them
    ask("A07802", "&bid=1&grade=1&sid=1");
    EXPECT_EQ(ask("A07803", "&bid=1&grade=1&sid=1&nid=0")["data"]["step4"], 1) << "star";
}

TEST_F(PracticeWorldTest, AFriendGetsOneGiftADayAlsoWhoLeavesAndComesBack)
{
    const std::string gift = "&a_id=9025&h_id=203";
    EXPECT_EQ(refusal("A16005", gift), "100");
    // Ends the friendship and, with the next request, takes it up again. A minute after the gift
    // the new friendship must not open the way to another.
    ask("A16037", "&f_id=9025");
    ask("A16033", "&fid=9025&mode=1&f_type=2");
    time += 60;
    EXPECT_EQ(refusal("A16005", gift), "101");
    // Now more than a day has passed since the first gift.
    time += 24 * 60 * 60;
    EXPECT_EQ(refusal("A16005", gift), "100");
}

TEST_F(PracticeWorldTest, AUniqueHeroJoinsOnceWhateverBringsIt)
{
    constexpr int kCorvane = 4, kRook = 39, kLeaguePoints = 106;
    // Counts the heroes in service that come from the same card, whatever ids they have been
    // given.
    const auto serving = [this](int hero) {
        return std::ranges::count_if(empire()["C16000"]["hero_list"],
                                     [=](const Json::Value& other) { return other["collection_id"] == hero; });
    };
    empire().info()["user"]["medal_num"] = 5000;
    // This time is a local counter that hides the fixture's clock, which stands still. A hundred
    // draws give the same hero many chances to come up again.
    for (int time = 0; time < 100; ++time)
        ask("A12840");
    EXPECT_EQ(serving(kCorvane), 1);

    EXPECT_TRUE(welcome(empire(), empire().recruit(kRook)));
    empire().addItem(kLeaguePoints, 10000);
    EXPECT_EQ(ask("A06011")["data"]["id_list"][0], 101);
    // Before the two colons a name is looked up without regard to functions, so this finds the
    // namespace refusal and not the fixture's method.
    EXPECT_EQ(refusal("A06012", "&rid=101"), refusal::kGone);
    EXPECT_EQ(serving(kRook), 1);
}

TEST_F(PracticeWorldTest, YieldsGrowWithTime)
{
    const Json::Value before = ask("A01200")["info"]["resource"];
    // Action points grow by one a minute: 720 / 60 = 12.
    time += 720;
    EXPECT_EQ(ask("A01200")["info"]["resource"]["ap"]["cur"], before["ap"]["cur"].asInt() + 12);
    // Fills up the hour. Gold must then have grown by exactly its hourly delta, with the same time
    // left to the next yield as before.
    time += 3600 - 720;
    const Json::Value after = ask("A01200")["info"]["resource"];
    EXPECT_EQ(after["gold"]["cur"].asInt64(), before["gold"]["cur"].asInt64() + before["gold"]["delta"].asInt64());
    EXPECT_EQ(after["gold"]["left_time"], before["gold"]["left_time"]);
    // A day would bring 1440 action points, but they stop at their maximum.
    time += 86400;
    EXPECT_EQ(ask("A01200")["info"]["resource"]["ap"]["cur"], before["ap"]["max"]);
}

TEST_F(PracticeWorldTest, TimeGoesOnWhenTheDevicesClockIsSetBack)
{
    constexpr int64_t kHour = 60 * 60, kAhead = 60 * 24 * kHour;
    const auto told = [this] { return ask("A01200")["info"]["time"].asInt64(); };
    // The device's clock runs 60 days ahead while the pursuit is used.
    time += kAhead;
    EXPECT_EQ(refusal("A07701"), "100"); // a free pursuit
    EXPECT_EQ(refusal("A07705"), "100");
    time -= kAhead;
    // The world hasn't followed the clock back, so the wait since the last pursuit has just begun
    // instead of lasting 60 days.
    EXPECT_EQ(refusal("A07701"), "105");
    time += 2 * kHour;
    EXPECT_EQ(refusal("A07701"), "100");
    // The lead is kept: two hours have been added to the latest time the world knew.
    EXPECT_EQ(told(), time + kAhead);

    constexpr int64_t kMinute = 60, kYears = 12 * 365 * 24 * kHour;
    // The clock falls back by one amount and moves on by then; passes is what the world may gain.
    // 10 hours back and 8 on leave it two hours behind, and the 8 count as time gone by. An hour
    // back and 59 minutes on is taken as a clock put right, so nothing has passed.
    const struct {
        const char* what;
        int64_t back, then, passes;
    } clocks[] = {
        {"set back for good, and a night", 10 * kHour, 8 * kHour, 8 * kHour},
        {"corrected by the network", 2, 1, 1},
        {"corrected by the network, and an hour", 2, kHour, kHour - 2},
        {"an hour back, and right but for a minute", kHour, kHour - kMinute, 0},
        {"an empty battery, and right", kYears, kYears, 0},
        {"an empty battery, and right but for a minute", kYears, kYears - kMinute, 0},
        {"an empty battery, and an hour slow", kYears, kYears - kHour, 0},
        {"an empty battery, and a minute fast", kYears, kYears + kMinute, kMinute},
    };
    for (const auto& [what, back, then, passes] : clocks) {
        // Sets the clock to the world's own time, so that no lead is left from the case before.
        time = told();
        const int64_t before = told(); // by a clock that is right
        time -= back;
        EXPECT_EQ(told(), before) << what;
        time += then;
        EXPECT_EQ(told(), before + passes) << what;
    }
    // So far ahead that the world gives this time up and takes the device's instead.
    empire().info()["time"] = 1'000'000'000'000; // a damaged save
    EXPECT_EQ(told(), time);
}

TEST_F(PracticeWorldTest, AttacksCostWhatTheirReportsSayAndACeasefireKeepsThemAway)
{
    EXPECT_EQ(ask("A10100")["data"]["report_list"][1]["result"]["result"], 101) << "a weaker one was beaten off";
    // Without fleets there is no defence, and attacks can take gold.
    empire()["fleets"]["slots"].clear();
    Json::Value& gold = empire().info()["resource"]["gold"];
    // No gold comes in, so a change in the sum is due to attacks alone.
    gold["delta"] = 0;
    for (const bool atPeace : {true, false}) {
        // The ceasefire lasts four days and the six half days below make three, so it doesn't run
        // out on the way.
        empire().info()["booster"]["peace"] = atPeace ? Json::Value(time + 4 * 86400) : Json::Value(0);
        const int64_t before = gold["cur"].asInt64();
        for (int halfDay = 0; halfDay < 6; ++halfDay) {
            time += 43200;
            ask("A01200");
        }
        int64_t lost = 0;
        const Json::Value reports = ask("A10100")["data"]["report_list"];
        // Just unread reports are added up, since the sum has to match the loss of this round and
        // not that of earlier ones.
        for (const Json::Value& report : reports)
            lost += report["isRead"] == 0 ? report["result"]["gold"].asInt64() : 0;
        EXPECT_EQ(before - gold["cur"].asInt64(), lost);
        EXPECT_EQ(lost == 0, atPeace);
    }
}

TEST_F(PracticeWorldTest, OffersAPackageThatCanBeUnpacked)
{
    // Higher than the 31400 that the client states in ask().
    settings.patchVersion = 31580;
    World patched(settings);
    EXPECT_EQ(patched.answer(readRequest("/patch_real/patch_version.txt")), "31580");
    const std::string package = patched.answer(readRequest("/patch_real/patch.zip"));
    const PassingFolder folder;
    const std::string path = folder.path() + "/package.zip";
    // Binary, so that no byte of the package is changed, and closed at the end of the statement,
    // before it is opened again.
    std::ofstream(path, std::ios::binary) << package;
    unzFile file = unzOpen(path.c_str());
    ASSERT_TRUE(file);
    // The 1 asks for an exact match of upper and lower case.
    EXPECT_EQ(unzLocateFile(file, "data/ENG/vqterm_tip_new.xml", 1), UNZ_OK);
    unzClose(file);
}

TEST_F(PracticeWorldTest, OddRequestsAreRefusedAndHarmless)
{
    const char* const commands[] = {"A05000", "A05010", "A05023", "A05600", "A05700", "A05930", "A05940", "A03000",
                                    "A03400", "A03600", "A04200", "A08100", "A12800", "A14010", "A16002", "A16004",
                                    "A16019", "A16061", "A16062", "A16101", "A16102", "A16104"};
    // Each command is tried without fields, with negative ones and with some too large for 32
    // bits. Which code refuses it is left open, but ask() still demands readable JSON.
    for (const char* command : commands)
        for (const char* query : {"", "&f_id=-1&h_id=-1&item_id=-1&id=-1&mode=-9&pid=-1&build_id=99",
                                  "&f_id=99999999999&f_num=99999999999&fleet_pos=0%200&h_f=2&h_f_id=99999"})
            EXPECT_NE(refusal(command, query), "100") << command << query;
    // A command that nobody answers gets a refusal as well.
    EXPECT_NE(refusal("A99999"), "100");
}
