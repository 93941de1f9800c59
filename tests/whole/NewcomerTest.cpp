/*
 * Plays a new player through the tutorial by looking at the screen and tapping what it points at.
 * The test founds an empire, then followTutorial runs mission after mission, first letting the
 * player stray and then calling step until the mission changes. Each step waits for a clue, checks
 * the log, the popups and the arrow's position, and taps once. One test disturbs the player in
 * every way it can to show that he is never stuck; the other follows faithfully and checks what he
 * has gained at the end.
 */
#include "core/HttpGet.h"
#include "core/Tags.h"
#include "engine/controls/ScrollView.h"
#include "engine/scene/Bounds.h"
#include "engine/services/Log.h"
#include "mission/VeskTutorialMission.h"
#include "tests/title/TitleTest.h"
#include "tests/whole/News.h"
#include "tests/whole/Places.h"

namespace
{
constexpr int kFirstBattle = 1009;

/// Buttons that take a popup or a battle on.
const std::vector<std::string> kGoesOn = {
    "onButtonSkipClicked",    "onSkipButtonClicked", "onButton0Clicked", "onButtonConfirmClicked",
    "onConfirmButtonClicked", "onConfirmBtnClicked", "mCardBtn2"};

/// Founds an empire and does only what the tutorial points at or asks for, against the honest galaxy.
class NewcomerTest : public TitleTest, public testing::WithParamInterface<int>
{
protected:
    // The parameter picks the race as well as the course of the tests. An assertion that fails in
    // here ends this method alone, and the test goes on.
    void foundEmpire()
    {
        settings().remove("key_recent_server"); // on the recommended server the guest has no empire
        showTitle();
        signInAsGuest();
        tap("mButtonConfirm");
        tap(format("onButtonViewRace%dClicked", GetParam()));
        tap(format("mButtonSelectRace%d", GetParam()));
        tap("mEditBox");
        type("Newcomer");
        // The controls below have no names to tap by, so they are reached through the tags of
        // their parents.
        Node* panel = find("VeskCreateEmpirePopup")->childByTag(999);
        tap(panel->childByTag(100)->childByTag(105));
        tap(panel->childByTag(200)->childByTag(206));
        ASSERT_TRUE(reachesHub());
    }

    // 0 means that no mission is left, which is what ends followTutorial.
    static int mission() { return store("info.tutorial_mission.id").integer(); }

    /// The control under the arrow, as soon as a finger could reach it.
    Node* pointedAt() const
    {
        // The arrow counts if its control is shown, lies in the topmost window, can be touched and
        // isn't scrolled out of view. Otherwise nextToTap looks for another clue.
        Node* holder = tutorial().arrowHolder();
        if (!tutorial().hasTutorialMissionArrow() || !holder->isShown() || !holder->isInside(topmost()))
            return nullptr;
        const Point at = middleOf(holder);
        return whyUntouchable(holder).empty() && ScrollView::showsAt(at, holder) ? holder : nullptr;
    }

    // The order of the names is their rank: the first that can be touched wins, even if others are
    // there.
    Node* firstOf(const std::vector<std::string>& names) const
    {
        for (const std::string& name : names)
            if (Node* control = find(name); control && whyUntouchable(control).empty())
                return control;
        return nullptr;
    }

    // The clues in order of rank: the arrow, the cross of a window, a button that goes on, a
    // window's sole control, and last the mission's notice in the scene. The arrow comes first
    // because a cross would otherwise close the very window it points into.
    Node* nextToTap() const
    {
        if (Node* pointed = pointedAt())
            return pointed;
        if (Node* cross = topmost() != runningScene() ? firstOf({"onCloseClicked"}) : nullptr)
            return cross;
        if (Node* control = firstOf(kGoesOn))
            return control;
        // With several controls and no arrow the newcomer can't know which to take, so this gives
        // none and step counts him as stuck.
        if (const std::vector<Node*> controls = pressable(); topmost() != runningScene())
            return controls.size() == 1 ? controls.front() : nullptr;
        // If there is an arrow that can't be reached yet, nothing is tapped, and step keeps
        // waiting for it.
        return tutorial().hasTutorialMissionArrow() ? nullptr : firstOf({"mNotifyTutorialMission"});
    }

    /// False when the player is left without a clue.
    bool step()
    {
        const auto speaks = [] { return tutorial().hasTutorialMissionMent(); };
        // A clue may take a while to appear behind an animation or a reply, so the player is lost
        // only after the whole wait.
        if (!waitUntil([&] { return whyDeaf().empty() && (speaks() || nextToTap()); }, 20))
            return false;
        wait(0.6f);
        // Emptying the log here makes each step answer for its own lines, and names the mission
        // they came from.
        EXPECT_EQ(flaws(std::exchange(log, {})), std::vector<std::string>()) << "in mission " << mission();
        for (const int refusal : {tags::kError, tags::kOffer})
            EXPECT_FALSE(popups().hasPopup(refusal)) << "the arrow led to what refuses, in mission " << mission();
        news.look();
        EXPECT_TRUE(!speaks() || !tutorial().hasTutorialMissionArrow() || topmost() == runningScene())
            << "it speaks of what a window covers, in mission " << mission();
        // Asked anew, since the wait may have changed the screen. While the tutorial speaks there
        // is no target, and a tap at a fixed point reads on.
        Node* next = speaks() ? nullptr : nextToTap();
        if (next && next == pointedAt()) {
            // The arrow's own picture is measured, not the control it points at: a control at the
            // edge can be in view while its arrow is not.
            const Node* arrow = find("mTip")->children().front();
            const Rect box = boxOf(arrow->worldTransform(), arrow->contentSize());
            EXPECT_TRUE(box.x >= 0 && box.y >= 0 && box.x + box.width <= windowSize().width &&
                        box.y + box.height <= windowSize().height)
                << "the arrow lies outside, at " << next->name();
        }
        std::printf("%d: %s\n", mission(), next ? (next->name() + " " + next->handlerName()).c_str() : "reads on");
        if (speaks() || next)
            tapAt(next ? middleOf(next) : Point{500, 300});
        settle();
        return true;
    }

    /// To its end; in each mission the newcomer first goes astray.
    void followTutorial(const std::function<void()>& stray)
    {
        // A step may succeed without leading on, for instance by closing the same popup over and
        // over. This limit ends such a circle.
        constexpr int kMostStepsOfAMission = 90;
        while (const int current = mission()) {
            stray();
            // The steps below would belong to the next mission, which has to begin with its own
            // straying.
            if (mission() != current) // the back key has claimed it
                continue;
            for (int steps = 0; mission() == current; ++steps) {
                ASSERT_LT(steps, kMostStepsOfAMission) << "mission " << current << " never ends";
                ASSERT_TRUE(step()) << "stuck in mission " << current << ": " << whyDeaf();
            }
            // The mission changed because this request claimed it; the last one sent must carry
            // the id just finished.
            EXPECT_EQ(server.last("A08100").number("id"), current);
        }
    }

    /// A deed that no arrow asks for, as some screen would send it.
    void ask(const std::string& id, const std::vector<Argument>& details)
    {
        // The reply's error has to be "100" for each deed, so a deed that the galaxy turns down
        // fails the test here and not later as a stuck mission.
        HttpGet::getInstance()->send(id, gameAddress("/_content/elsewhere.php", details),
                                     {&session(), [](const Reply& reply) { EXPECT_EQ(reply.error(), "100"); }});
        settle();
    }

    // The order matters: fleet 1 is named in A05000 before A16004 and A05700 refer to it, and the
    // visitor's id in A16061 before A16004 puts it to use.
    void doEverythingEarly()
    {
        constexpr int kVisitor = 301, kOffer = 9058, kPlanet = 511, kCell = 122;
        ask("A16002", {{"mode", 1}, {"rich", 0}});
        ask("A16061", {{"h_id", kVisitor}});
        ask("A05000",
            {{"f_id", 1}, {"type", 1101}, {"w_id", 2101}, {"a_id", 3101}, {"e_id", 4101}, {"f_name", "Early"}});
        ask("A16004", {{"h_f", 2}, {"h_f_id", 1}, {"h_id", kVisitor}});
        ask("A05700", {{"f_id", 1}, {"f_num", 1}});
        ask("A14010", {{"item_id", kCell}, {"option", 1}});
        ask("A03400", {{"p_id", kPlanet}});
        ask("A16033", {{"fid", kOffer}, {"mode", 2}, {"f_type", 2}});
        ask("A12800", {{"sub_id", 101}, {"sub_code", 1101}});
        ask("A04103", {{"r_id", 2201}});
    }

    /// In the middle of a mission, whose opening is then waved away with the back key.
    void restartGame()
    {
        // Unlike foundEmpire this leaves the stored server alone, so the guest comes back to his
        // empire.
        showTitle();
        signInAsGuest();
        tap("mButtonConfirm"); // the server
        ASSERT_TRUE(reachesHub());
        wait(2);
        // The limit keeps a popup that ignores the back key from hanging the test.
        for (int popups = 0; popups < 9 && (topmost() != runningScene() || tutorial().hasTutorialMissionMent());
             ++popups)
            back();
    }

    // Leaves the empire without means on the server's side, so the tutorial has to get on without
    // what the player should have saved. Two missions get an extra hindrance. mission() reads the
    // game's own store, not the empire being changed.
    void spendEverything()
    {
        constexpr int kCommanderWanted = 1007, kGovernorWanted = 1013;
        server.world().change(store("login.empire_id").number(), [](Empire& empire) {
            for (const char* resource : {"ap", "gold", "mineral"})
                empire.info()["resource"][resource]["cur"] = 0;
            empire.info()["user"]["credit"] = 0;
            empire["C14000"]["inventory"] = empire["new_planets"] = Json::arrayValue;
            empire["friends"]["offers"] = Json::arrayValue; // declined
            empire["C16000"]["hero_list2"] = empire["C16100"]["tron_list"] = Json::arrayValue;
            for (Json::Value& hero : empire["C16000"]["hero_list"])
                if (hero["status"] == "N" && mission() == kGovernorWanted)
                    hero["status"] = "S";
            // A slot may be null instead of a fleet, as the one disbanded below, and has no number
            // to set.
            for (Json::Value& fleet : empire["fleets"]["slots"])
                if (fleet.isObject())
                    fleet["number"] = 0;
            if (mission() == kCommanderWanted)
                empire["fleets"]["slots"][1] = Json::nullValue; // disbanded
        });
        ask("A01120", {}); // the next deed of any kind
    }

    // Counting takes the server's everyAnswer hook from construction on. A test that sets this
    // hook itself would stop the count of what replies bring.
    NewsCount news{server};
};
} // namespace

// Race 0 has done the deeds beforehand and restarts the game in each mission; race 1 loses its
// means in each mission up to 1121.
TEST_P(NewcomerTest, WhoStraysIsNeverStuck)
{
    constexpr int kLastOfTheFirstSteps = 1121;
    foundEmpire();
    if (GetParam() == 0)
        doEverythingEarly();
    followTutorial([&] {
        // Hero 0 takes the place of the commander in both fleets just before the battle.
        if (GetParam() == 0 && mission() == kFirstBattle)
            for (const int fleet : {0, 1}) // loses its commander
                ask("A16004", {{"h_f", 2}, {"h_f_id", fleet}, {"h_id", 0}});
        if (GetParam() == 0)
            restartGame();
        else if (mission() <= kLastOfTheFirstSteps)
            spendEverything();
    });
}

TEST_P(NewcomerTest, FollowsTheTutorialToItsEnd)
{
    // 20 hours, added to the server's clock before each mission for race 1, while race 0 plays
    // straight through.
    constexpr int kNightSeconds = 72000;
    foundEmpire();
    const int mostPoints = store("info.resource.ap.max").integer();
    followTutorial([&] {
        if (GetParam() == 1) // this one plays a mission an evening
            serverTime += kNightSeconds;
    });
    // The mission is already 0 here, but its popups may still be open. They are stepped through so
    // that news counts them before the comparison below.
    while (topmost() != runningScene() && step()) {
    } // the last reward
    EXPECT_EQ(flaws(log), std::vector<std::string>());
    EXPECT_EQ(news.told, news.brought);
    EXPECT_GT(store("info.resource.ap.max").integer(), mostPoints) << "as the popups of the levels have promised";
    constexpr int kEnergyOfShipsBuilt = 980;
    // More than half of 980, so 490 is too little and 491 will do.
    EXPECT_GT(store("info.resource.energy.cur").integer(), kEnergyOfShipsBuilt / 2) << "the guide led into defeat";
}

INSTANTIATE_TEST_SUITE_P(Race, NewcomerTest, testing::Values(0, 1));
