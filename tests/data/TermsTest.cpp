/*
 * Checks what Terms answers from small tables written for each test, from texts and languages to
 * forbidden words, tips and event rewards. A test writes its files with load or put, and init
 * takes them up, so tests that change files afterwards call init again. Two pieces of shared state
 * steer the answers as well: session().languageIndex picks the language, and the store filled by
 * player holds values such as level and rank.
 */
#include "data/Terms.h"

#include "core/Session.h"
#include "core/Store.h"
#include "tests/data/DataFolder.h"

namespace
{
class TermsTest : public DataFolder
{
protected:
    /// Every file that the texts need, with the given ones in place of the empty ones.
    void load(const std::map<std::string, std::string>& contents)
    {
        for (const char* name : {"vqterm", "vqdata_herodata", "vqdata_trondata", "vqdata_tronoption", "vqdata_nick",
                                 "vqterm_tip_new", "vqdata_dailybouns", "vqdata_setting", "vqdata_npcnew",
                                 "vqdata_npcmonster", "vqdata_vsevent", "vqterm_abuse"}) {
            const auto content = contents.find(name);
            put(std::string("data/") + name + ".xml", content == contents.end() ? "<empty/>" : content->second);
        }
        // A failed ASSERT leaves only load, not the test that called it, so that test goes on with
        // whatever Terms holds.
        ASSERT_TRUE(Terms::getInstance()->init());
    }

    // Reads JSON into the store from which Terms takes the player's values, so the nesting of the
    // keys, such as info, level, cur, must match.
    static void player(const char* json) { std::istringstream(json) >> storeTree(); }
};

TEST_F(TermsTest, AMissingTextShowsItsKey)
{
    load({{"vqterm", R"(<term><hello>Hi</hello><blank/><error><error108>No gold</error108><chat_error>
        <chat_error5>Slow down</chat_error5></chat_error></error></term>)"}});
    EXPECT_EQ(term("hello"), "Hi");
    // An empty element is a known text and gives an empty string; a missing one shows its key.
    EXPECT_EQ(term("blank"), "");
    EXPECT_TRUE(Terms::hasTerm("blank"));
    EXPECT_FALSE(Terms::hasTerm("none"));
    EXPECT_EQ(term("none"), "? <none>");
    EXPECT_EQ(errorText("108"), "No gold");
    EXPECT_EQ(errorText("a code much longer than any"), "unknown error <a code much longer than any>");
    EXPECT_EQ(Terms::getChatErrorMsg(5), "Slow down");
    EXPECT_EQ(Terms::getChatErrorMsg(6), "unknown error <chat_error6>");
}

TEST_F(TermsTest, TheLoadingScreenHasItsTextsBeforeAllOthers)
{
    // getBasic reads this file before the test has called init. After init, term gives the text of
    // vqterm for the same key.
    put("data/vqbasic.xml", "<term><msg_update1>Updating</msg_update1></term>");
    EXPECT_EQ(Terms::getBasic("msg_update1"), "Updating");
    load({{"vqterm", "<term><msg_update1>Checking</msg_update1></term>"}});
    EXPECT_EQ(term("msg_update1"), "Checking");
}

TEST_F(TermsTest, TextsComeInThePlayersLanguageWhereThereIsOne)
{
    load({{"vqterm", "<term><a>common</a></term>"},
          {"vqdata_nick", "<nickdatas><nickdata><id>1</id><name1>common</name1></nickdata></nickdatas>"}});
    put("data/DEU/vqterm.xml", "<term><a>deutsch</a></term>");
    put("data/SPA/vqterm.xml", "<term><a>espa");
    put("data/ENG/vqterm.xml", "<term><a>english</a><b>only english</b><error><error1>oops</error1></error></term>");
    // Language 3 has its own file, and 0, 4 and 99 take the English one. Languages 1, 2 and 5 keep
    // the common text although English has the key too; there English fills in only what the
    // common file lacks, such as b.
    const std::pair<int, const char*> kTexts[] = {
        {3, "deutsch"}, {0, "english"}, {4, "english"}, {99, "english"},
        {1, "common"},  {2, "common"},  {5, "common"}}; // its own file is broken
    for (const auto& [language, text] : kTexts) {
        session().languageIndex = language;
        EXPECT_TRUE(Terms::getInstance()->init());
        EXPECT_EQ(term("a"), text);
        EXPECT_EQ(term("b"), "only english"); // where the language lacks it
        EXPECT_EQ(errorText("1"), "oops");
        EXPECT_EQ(Terms::getTitleName(1, 1), "common");
    }
}

TEST_F(TermsTest, WhatAPackageLeavesOutIsSaidInTheShippedEnglish)
{
    load({});
    put("data/ENG/vqterm.xml", "<term><a>shipped</a><b>only shipped</b><error><error1>oops</error1></error></term>");
    put("package/data/ENG/vqterm.xml", "<term><a>packed</a><error><error2>no</error2></error></term>");
    put("package/data/RUS/vqterm.xml", "<term><c>da</c></term>");
    const std::string shipped = files().searchPaths().front();
    // The package is searched first, yet both English files count, key by key: a comes from the
    // package, b and error1 from the shipped file. In language 2, whose own file has only c, the
    // same English texts fill the gaps.
    files().setSearchPaths({shipped + "package", shipped});
    for (const int language : {0, 2}) {
        session().languageIndex = language;
        EXPECT_TRUE(Terms::getInstance()->init());
        EXPECT_EQ(term("a"), "packed");
        EXPECT_EQ(term("b"), "only shipped");
        EXPECT_EQ(errorText("1") + errorText("2"), "oopsno");
    }
    // The language is still 2 from the last pass of the loop.
    EXPECT_EQ(term("c"), "da");
}

TEST_F(TermsTest, ABrokenFileKeepsWhatComesAfterIt)
{
    load({{"vqdata_setting",
           R"(<settingdata><delay_tip>2.5</delay_tip><delay_autobattle/><max>7</max><chat_admin_list><admin><id>5</id>
        <name>Ann</name></admin></chat_admin_list></settingdata>)"},
          {"vqterm_abuse", "<veskterm_abuse><nick>bad</nick></veskterm_abuse>"}});
    EXPECT_FLOAT_EQ(Terms::getInstance()->delayTip, 2.5f);
    EXPECT_FLOAT_EQ(Terms::getInstance()->delayAutoBattle, 1.2f);
    EXPECT_EQ(setting("max"), 7);
    EXPECT_EQ(setting("none"), 0);

    // The settings are now broken and the word list is emptied. init fails, the administrator from
    // the first load stays, and bad is still refused, so the emptied list was not taken up.
    put("data/vqdata_setting.xml", "<settingdata><max>8</m");
    put("data/vqterm_abuse.xml", "<veskterm_abuse/>");
    EXPECT_FALSE(Terms::getInstance()->init());
    EXPECT_TRUE(Terms::isChatAdmin(5, "Ann"));
    EXPECT_TRUE(Terms::abuseCheck("bad"));
}

TEST_F(TermsTest, Servers)
{
    load({{"vqdata_setting", R"(<settingdata>
        <notice_lang_setting><notice_lang><lang_id>4</lang_id><notice_id>3</notice_id></notice_lang></notice_lang_setting>
        <server_info>
            <server><id>1</id><name>Vega</name><order>2</order><langs><lang>2</lang><lang>4</lang></langs></server>
            <server><id>02</id><name>Deneb</name><order>1</order><langs><lang>1</lang></langs></server>
        </server_info></settingdata>)"}});
    EXPECT_EQ(Terms::getSettingServerInfoNum(), 2);
    // The number 2 finds the server whose id is written 02, but the text 2 does not. Lookup by
    // index counts from 0 as the servers stand in the file, not by their order element, so index 1
    // is Deneb.
    EXPECT_EQ(Terms::getSettingServerInfo("name", 2), "Deneb");
    EXPECT_EQ(Terms::getSettingServerInfo("name", "2"), "");
    EXPECT_EQ(Terms::getSettingServerInfoByIndex("order", 1), "1");
    EXPECT_EQ(Terms::getSettingServerInfoByIndex("order", 2), "");
    EXPECT_EQ(Terms::getSettingNoticeLangInfo(4), 3);
    EXPECT_EQ(Terms::getSettingNoticeLangInfo(5), 2);

    // The server language is not simply the index plus one: 1 gives 1, 5 gives 7, and the unknown
    // index 50 gives 2, as 0 does. Server 1 lists 2 and 4, so it is spoken for the indexes 0, 3
    // and 50.
    struct {
        int languageIndex, serverLanguage;
        bool spokenOn1, spokenOn2;
    } kLanguages[] = {{0, 2, true, false},  {1, 1, false, true},  {2, 3, false, false},
                      {3, 4, true, false},  {4, 5, false, false}, {5, 7, false, false},
                      {6, 6, false, false}, {7, 8, false, false}, {50, 2, true, false}};
    for (const auto& one : kLanguages) {
        session().languageIndex = one.languageIndex;
        EXPECT_EQ(Terms::getServerLanguage(), one.serverLanguage);
        EXPECT_EQ(Terms::isValidServerLang(1), one.spokenOn1);
        EXPECT_EQ(Terms::isValidServerLang(2), one.spokenOn2);
        EXPECT_FALSE(Terms::isValidServerLang(3));
    }
}

TEST_F(TermsTest, Names)
{
    load({{"vqterm", R"(<term><planet_size1>S</planet_size1><planet_size2>M</planet_size2>
        <planet_size3>L</planet_size3><planet_size4>XL</planet_size4>
        <planet_enviroment3>ice</planet_enviroment3></term>)"}});
    EXPECT_EQ(Terms::getPlanetName(39, 3, "AB123"), "Sice123");
    EXPECT_EQ(Terms::getPlanetName(42, 3, "AB"), "Mice???");
    EXPECT_EQ(Terms::getPlanetName(49, 6, "AB1"), "L?1");
    EXPECT_EQ(Terms::getPlanetName(50, 3, ""), "XLice???");
    // Decoded twice: %25 gives a percent sign, which makes %41, and that gives A. The last percent
    // sign has no digits after it and stays.
    EXPECT_EQ(Terms::getURLDecode("%2541 100%"), "A 100%");
}

TEST_F(TermsTest, ForbiddenWordsAndAdministrators)
{
    load({{"vqterm_abuse", "<veskterm_abuse><nick/><nick>bad</nick><nick>나쁜</nick><nick>Äza</nick></veskterm_abuse>"},
          {"vqdata_setting", R"(<settingdata><chat_admin_list><admin><id>5</id><name>Old</name></admin><admin>
        <id>5</id><name>Ann</name></admin></chat_admin_list></settingdata>)"}});
    // The empty nick must not count, since an empty word is contained in every name. Case is
    // ignored for ASCII letters only: ÄZA matches Äza, but äza does not.
    const std::pair<const char*, bool> kNames[] = {{"", false},     {"xBADx", true},      {"notbad", true},
                                                   {"ba d", false}, {"아주나쁜말", true}, {"ÄZA", true},
                                                   {"äza", false}};
    for (const auto& [name, refused] : kNames)
        EXPECT_EQ(Terms::abuseCheck(name), refused) << name;

    // Unlike abuseCheck, replacing heeds case, so BAD stays. Each byte becomes one x: the two
    // Korean syllables take three UTF-8 bytes each and give six.
    std::string text = "badbad BAD 나쁜";
    EXPECT_TRUE(Terms::abuseReplace(text));
    EXPECT_EQ(text, "xxxxxx BAD xxxxxx");
    EXPECT_FALSE(Terms::abuseReplace(text));

    EXPECT_TRUE(Terms::isChatAdmin(5, "Ann"));
    EXPECT_FALSE(Terms::isChatAdmin(5, "ann"));
    // Two records have the id 5, and the later one counts.
    EXPECT_FALSE(Terms::isChatAdmin(5, "Old"));
    EXPECT_FALSE(Terms::isChatAdmin(6, "Ann"));
}

TEST_F(TermsTest, JobsTronsAndTitles)
{
    load({{"vqdata_herodata", R"(<herojobdatas><jobdata><jid>3</jid><name>Pilot</name><abildatas><abildata>
        <grade>1</grade><delta>4</delta></abildata></abildatas></jobdata><jobdata><jid>3</jid><abildatas><abildata>
        <grade>2</grade><delta>9</delta></abildata></abildatas></jobdata></herojobdatas>)"},
          {"vqdata_trondata", "<trondatas><trondata><tid>7</tid><name>Core</name></trondata></trondatas>"},
          {"vqdata_nick",
           "<nickdatas><nickdata><id>1</id><name1>Captain</name1><name2>Warlord</name2></nickdata></nickdatas>"}});
    // Both records with jid 3 serve as one job: the name comes from the first, the delta of grade
    // 2 from the second. A grade in neither gives the marker with the jid.
    EXPECT_EQ(Terms::getHeroJobName("3"), "Pilot");
    EXPECT_EQ(Terms::getHeroJobName("4"), "? jid <4>");
    EXPECT_EQ(Terms::getHeroJobData("3", 2, "delta").number(), 9);
    EXPECT_EQ(Terms::getHeroJobData("3", 5, "delta"), "? jid <3>");
    EXPECT_EQ(Terms::getTronName(7), "Core");
    EXPECT_EQ(Terms::getTronDesc(8), "? tid <8>");
    EXPECT_EQ(Terms::getExterSpecialName(8), "? opid <8>");

    player(R"({"info": {"user": {"r_id": 2}}})");
    EXPECT_EQ(Terms::getTitleName(1), "Warlord");
    EXPECT_EQ(Terms::getTitleName(1, 1), "Captain");
    // An unlisted id gives the marker, whereas a listed id without the key gives an empty string.
    EXPECT_EQ(Terms::getTitleByKey(2, "name1"), "? id <2> key <name1>");
    EXPECT_EQ(Terms::getTitleByKey(1, "msg_next"), "");
    EXPECT_TRUE(Terms::isTitleKeyExist(1, "none"));
}

TEST_F(TermsTest, TipsFitThePlayersLevel)
{
    load({{"vqterm_tip_new", R"(<term><common><default_img>d.png</default_img></common><tipdatas><min_lv>1</min_lv>
        <max_lv>5</max_lv><tips><tip>a</tip><image>a.png</image><tip>b</tip><image>b.png</image></tips></tipdatas>
        <tipdatas><min_lv>6</min_lv><max_lv>9</max_lv><tips/></tipdatas></term>)"}});
    EXPECT_EQ(Terms::getTipDefaultImgPath(), "d.png");
    std::set<std::string> seen;
    player(R"({"info": {"level": {"cur": 5}}})");
    // The tip can differ from call to call, so many passes are made to see both. Level 5 is the
    // max_lv of its range and still belongs to it.
    for (int i = 0; i < 50; ++i)
        seen.insert(Terms::getTipXmlNodeByLevel().child_value() +
                    std::string(Terms::getTipXmlNodeByLevel().next_sibling("image") ? "+" : ""));
    EXPECT_EQ(seen, (std::set<std::string>{"a+", "b+"}));
    // Level 6 falls in a range without tips and level 10 in no range; both give an empty node.
    for (const char* level : {"6", "10"}) {
        player(("{\"info\": {\"level\": {\"cur\": " + std::string(level) + "}}}").c_str());
        EXPECT_FALSE(Terms::getTipXmlNodeByLevel());
    }
}

TEST_F(TermsTest, SeveralRecordsMayDescribeOneMonster)
{
    load({{"vqdata_npcmonster", R"(<npcmonsterdatas>
        <monsterdata><id>301</id><name>Kraken</name>
            <scenes><scene><ment>one</ment></scene></scenes>
            <fleetdatas><fleetdata><npc_fleet_id>1</npc_fleet_id><ship_num>10</ship_num><image>k.png</image></fleetdata></fleetdatas></monsterdata>
        <monsterdata><id>301</id><name>Other</name>
            <scenes><scene><ment>two</ment></scene><scene><ment>three</ment></scene></scenes><features><feature>M</feature></features>
            <fleetdatas><fleetdata><npc_fleet_id>2</npc_fleet_id><ship_num>5</ship_num></fleetdata></fleetdatas></monsterdata>
        </npcmonsterdatas>)"}});
    EXPECT_EQ(Terms::getRaidInfoByKey(301, "name"), "Kraken");
    EXPECT_EQ(Terms::getRaidBossFleetNum(301), 15);
    // Scenes are counted over both records, but an index counts within each record, and the first
    // record that has it answers: 0 is found in the first, 1 only in the second, 2 in neither.
    EXPECT_EQ(Terms::getRaidSceneCount(301), 3);
    EXPECT_EQ(Terms::getRaidScene(301, "ment", 0), "one");
    EXPECT_EQ(Terms::getRaidScene(301, "ment", 1), "three");
    EXPECT_FALSE(Terms::getRaidScene(301, "ment", 2));
    EXPECT_EQ(Terms::getRaidFeature(301, 0), "M");
    EXPECT_FALSE(Terms::getRaidFeature(301, 1));
    const auto fleets = Terms::getDataNPCMonsterByKey(301);
    ASSERT_EQ(fleets.size(), 2u);
    EXPECT_EQ(fleets[0].image, "k.png");
    EXPECT_EQ(fleets[1].npc_fleet_id, 2);
    EXPECT_EQ(Terms::getRaidBossFleetNum(302), 0);
}

TEST_F(TermsTest, EventRewardsWaitUntilTheyAreTaken)
{
    load({{"vqdata_vsevent", R"(<vs_event_datas>
        <totalranking_rewards><rewards><rank_max>10</rank_max></rewards><rewards><rank_max>100</rank_max></rewards></totalranking_rewards>
        <winner_rewards><rewards><rank_max>50</rank_max></rewards></winner_rewards>
        <point_rewards><rewards><need_point>100</need_point></rewards><rewards><need_point>200</need_point></rewards></point_rewards>
        </vs_event_datas>)"}});
    // Rank rewards need status 3 and a rank from 1 to the largest rank_max, and a reward field of
    // 1 or -1 rules them out; the side reward also needs win to equal side. The first row meets
    // the limits 100 and 50 exactly, the second is one beyond. The score reward needs a need_point
    // above score_reward to be reached: with 100 taken, 250 reaches 200 but 150 does not.
    struct {
        const char* event;
        bool total, side, score;
    } kEvents[] = {
        {R"("status": 3, "trank": 100, "srank": 50, "win": 1, "side": 1)", true, true, false},
        {R"("status": 3, "trank": 101, "srank": 51, "win": 1, "side": 1)", false, false, false},
        {R"("status": 3, "trank": 1, "trank_reward": 1, "srank": 1, "win": 1, "side": 2)", false, false, false},
        {R"("status": 3, "trank": 0, "srank": 1, "srank_reward": -1, "win": 1, "side": 1)", false, false, false},
        {R"("status": 2, "trank": 1, "srank": 1, "score": 250, "score_reward": 100)", false, false, true},
        {R"("status": 2, "score": 150, "score_reward": 100)", false, false, false},
        {R"("status": 1, "score": 250)", false, false, false},
    };
    for (const auto& one : kEvents) {
        player((std::string("{\"C01200\": {\"vsevent\": {") + one.event + "}}}").c_str());
        EXPECT_EQ(Terms::hasVSEventTRankReward(), one.total) << one.event;
        EXPECT_EQ(Terms::hasVSEventSRankReward(), one.side) << one.event;
        EXPECT_EQ(Terms::hasVSEventScoreReward(), one.score) << one.event;
    }
}
} // namespace
