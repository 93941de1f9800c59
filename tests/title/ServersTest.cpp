/*
 * Checks which servers the popup offers, in which order and with which one chosen, and where the
 * game is pointed afterwards. The fixture puts kSettings in front of the game's own data and
 * builds a matching login answer in list. offer() stores that list and the recent place and opens
 * the popup, and rows() reads the result back as a string such as D[A]C. Tests alter list between
 * two offers.
 */
#include "data/Terms.h"
#include "engine/services/Files.h"
#include "platform/TrackingKit.h"
#include "tests/title/TitleTest.h"
#include "title/GameEntry.h"
#include "title/VeskTitleServerPopupOne.h"

namespace
{
/// Four servers, shown in the order D, A, C; B speaks no English, C and D are recommended.
constexpr const char* kSettings = R"(<settingdata><server_info>
    <server><id>11</id><name>A</name><order>2</order><rec>0</rec><pop>0</pop><langs><lang>2</lang></langs></server>
    <server><id>12</id><name>B</name><order>4</order><rec>0</rec><enter>0</enter><langs><lang>1</lang></langs></server>
    <server><id>13</id><name>C</name><order>3</order><rec>1</rec><enter>0</enter><langs><lang>2</lang></langs></server>
    <server><id>14</id><name>D</name><race>2</race><order>1</order><rec>1</rec><langs><lang>2</lang></langs></server>
    </server_info></settingdata>)";

class ServersTest : public TitleTest
{
protected:
    ServersTest()
    {
        files().write(folder.path() + "/data/ENG/vqdata_setting.xml", kSettings);
        std::vector<std::string> paths = files().searchPaths();
        // The passing folder goes to the front of the search paths, so its settings win over the
        // game's. Terms is read anew last, after the files are known to have changed.
        paths.insert(paths.begin(), folder.path());
        files().setSearchPaths(paths);
        files().contentChanged();
        Terms::getInstance()->init();
        // The place in list is the id less 11, so the recent numbers used below mean 0 for A, 1
        // for B, 2 for C and 3 for D.
        for (int id = 11; id <= 14; ++id)
            list.append(json(format(R"({"id": %d, "addr": "http://s%d.example"})", id, id)));
        showTitle();
        back();
        entry = create<GameEntry>(&moduleManager().getTitleLayer()->signIn());
    }

    void offer(int recent)
    {
        if (popups().hasPopup())
            back();
        settings().setNumber("key_recent_server", recent);
        storeTree()["C01030"]["server_list"] = list;
        entry->showServerPopup();
        settle();
    }

    /// The rows from left to right; the highlighted one in brackets.
    std::string rows()
    {
        // Nodes are met in tree order; the map sorts them by x, which gives the order on the
        // screen.
        std::map<float, std::string> byPlace;
        eachNode(runningScene(), [&](Node* node) {
            if (auto* row = dynamic_cast<VeskTitleServerPopupOne*>(node)) {
                const std::string name = static_cast<Label*>(findNamed(row, "mNameLbl"))->text();
                byPlace[row->position().x] = row->button()->isHighlighted() ? "[" + name + "]" : name;
            }
        });
        std::string names;
        for (const auto& [x, name] : byPlace)
            names += name;
        return names;
    }

    PassingFolder folder;
    Json::Value list;
    Ref<GameEntry> entry;
};
} // namespace

TEST_F(ServersTest, ShowsThoseThePlayerCanUseInTheirOrderWithTheRecentOneChosen)
{
    // Place 1 is B, which this player can't use, and 9 is beyond the list, so the choice falls on
    // a recommended server instead.
    for (const auto& [recent, expected] : {std::pair{0, "D[A]C"}, {3, "[D]AC"}, {1, "[D]AC"}, {9, "DA[C]"}}) {
        offer(recent);
        EXPECT_EQ(rows(), expected) << recent;
        EXPECT_EQ(shown("mDesc"), recent == 0 || recent == 3) << "only the recent one was last visited";
    }
    std::set<std::string> forNewcomers;
    // The choice for a newcomer varies; twelve openings must show both recommended servers and not
    // once A.
    for (int i = 0; i < 12; ++i) {
        offer(-1);
        forNewcomers.insert(rows());
    }
    EXPECT_EQ(forNewcomers, (std::set<std::string>{"[D]AC", "DA[C]"}));

    // An empire on B brings it in despite its language, and status 2 leaves D in the row but takes
    // the choice from it.
    list[1]["empire_id"] = 7;
    list[3]["status"] = 2;
    offer(3);
    EXPECT_EQ(rows(), "DA[C]B");

    for (Json::Value& entry : list)
        entry["status"] = 2;
    offer(0);
    EXPECT_EQ(whyUntouchable(find("mButtonConfirm")), "it is disabled");
    tap("onButtonCloseClicked");
    EXPECT_EQ(startButton(), "mButtonFacebookInit");
}

TEST_F(ServersTest, ADragChoosesNothingAndAClosedServerLeadsBackToTheList)
{
    offer(2);
    const Point other = middleOf(find("VeskTitleServerPopupOne"));
    drag(other, other + Point{60, 0});
    wait(1);
    EXPECT_EQ(rows(), "DA[C]");

    // C carries enter 0 in the settings, hence the message. The 0 expected in key_recent_server at
    // the end is A's place, the row tapped after that.
    tap("mButtonConfirm");
    EXPECT_TRUE(says(term("msg_server_enter")));
    tap("Popup1Full/mButton0");
    tap("VeskTitleServerPopupOne/mBackBtn");
    tap("mButtonConfirm");
    EXPECT_TRUE(reaches("VeskCreateEmpire"));
    EXPECT_EQ(settings().number("key_recent_server"), 0);
}

TEST_F(ServersTest, PointsTheGameAndTheChatAtTheChosenOne)
{
    // Answers are held back, so none of the three selections leads on into the game.
    server.hold();
    list[2]["empire_id"] = 5;
    // The game's address keeps scheme, port and path; the chat's takes only the host, with ws and
    // port 20001, and an IPv6 host keeps its brackets.
    for (const auto& [address, chat] : {std::pair{"https://s.example", "ws://s.example:20001"},
                                        {"http://10.0.0.1:8080/a", "ws://10.0.0.1:20001"},
                                        {"http://[::1]:8080", "ws://[::1]:20001"}}) {
        list[2]["addr"] = address;
        entry->selectServer(list, 2);
        EXPECT_EQ(session().gameBase, std::string(address) + "/veskglo_php");
        EXPECT_EQ(session().chatAddress, chat);
    }
    EXPECT_EQ(session().serverId, 13);
    EXPECT_EQ(tracking().cohorts, (std::map<int, std::string>{{2, "Server3"}, {3, "ENG"}}));
    EXPECT_EQ(server.last("A01200").number("eid"), 5);
}

TEST_F(ServersTest, AnOnlyServerIsTakenAndAnEmpireItDoesNotKnowIsFoundedAnew)
{
    list = json(R"([{"id": 14, "addr": "http://s.example", "empire_id": 4711}])");
    offer(3);
    EXPECT_TRUE(reaches("mButtonSelectRace1")) << "the race that this server puts forward isn't enlarged";
    EXPECT_EQ(whyDeaf(), "");
    EXPECT_EQ(server.count("A01200"), 1);
}

TEST_F(ServersTest, ALoginServerThatNamesThousandsOfGalaxiesShowsSome)
{
    for (int i = 0; i < 3000; ++i)
        list.append(json(R"({"id": 11, "empire_id": 7, "addr": "http://s.example"})"));
    offer(-1);
    EXPECT_LE(all<VeskTitleServerPopupOne>().size(), 200u);
}
