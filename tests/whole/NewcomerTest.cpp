#include "engine/controls/ScrollView.h"
#include "engine/services/Log.h"
#include "mission/VeskTutorialMission.h"
#include "tests/title/TitleTest.h"
#include "tests/whole/News.h"
#include "tests/whole/Places.h"

namespace
{
constexpr int kClaimMissions = 1150;

/// What a mission asks for in words, where no arrow points: the first of these that can be pressed.
const std::map<int, std::vector<std::string>> kAskedInWords = {
    {1010, {"VeskHeroManagePopup/mButton4", "mTrainButton", "mTrainItem1"}},
    {1017, {"mTab2"}},
    {1121, {"Popup2Full/mButton0", "mBtnR", "mTab1003"}},
    {kClaimMissions, {"mGetReward"}},
};

/// What takes a popup or a battle on.
const std::vector<std::string> kGoesOn = {
    "onButtonSkipClicked",    "onSkipButtonClicked", "onButton0Clicked", "onButtonConfirmClicked",
    "onConfirmButtonClicked", "onConfirmBtnClicked", "mCardBtn2"};

/// Founds an empire and does only what the tutorial points at or asks for, against the honest galaxy.
class NewcomerTest : public TitleTest, public testing::WithParamInterface<int>
{
protected:
    void foundEmpire()
    {
        settings().remove("key_recent_server"); // on the recommended server the guest has no empire
        showTitle();
        signInAsGuest();
        tap("mButtonConfirm");
        tap(format("onButtonViewRace%dClicked", GetParam()));
        tap(format("mButtonSelectRace%d", GetParam()));
        type("Newcomer");
        Node* panel = find("VeskCreateEmpirePopup")->childByTag(999);
        tap(panel->childByTag(100)->childByTag(105));
        tap(panel->childByTag(200)->childByTag(206));
        ASSERT_TRUE(reachesHub());
    }

    static int mission() { return store("info.tutorial_mission.id").integer(); }

    /// The control under the arrow, as soon as a finger could reach it.
    Node* pointedAt() const
    {
        Node* holder = tutorial().arrowHolder();
        if (!tutorial().hasTutorialMissionArrow() || !holder->isShown() || !holder->isInside(topmost()))
            return nullptr;
        const Point at = middleOf(holder);
        return whyUntouchable(holder).empty() && ScrollView::showsAt(at, holder) ? holder : nullptr;
    }

    Node* firstOf(const std::vector<std::string>& names) const
    {
        for (const std::string& name : names)
            if (Node* control = find(name); control && whyUntouchable(control).empty())
                return control;
        return nullptr;
    }

    Node* tabWithFinishedMission() const
    {
        for (const std::string tab : {"mTab1", "mTab2", "mTab3"})
            if (shown("VeskMissionPopup/" + tab + "Complete") && firstOf({tab}))
                return find(tab);
        return nullptr;
    }

    Node* nextToTap() const
    {
        if (Node* pointed = pointedAt())
            return pointed;
        if (const auto asked = kAskedInWords.find(mission()); asked != kAskedInWords.end())
            if (Node* control = firstOf(asked->second))
                return control;
        if (Node* control = firstOf(kGoesOn))
            return control;
        if (Node* tab = mission() == kClaimMissions ? tabWithFinishedMission() : nullptr)
            return tab;
        if (const std::vector<Node*> controls = pressable(); topmost() != runningScene())
            return controls.size() == 1 ? controls.front() : firstOf({"onCloseClicked"});
        return tutorial().hasTutorialMissionArrow() ? nullptr : firstOf({"mNotifyTutorialMission"});
    }

    /// False when the player is left without a clue.
    bool step()
    {
        const auto speaks = [] { return tutorial().hasTutorialMissionMent(); };
        if (!waitUntil([&] { return whyDeaf().empty() && (speaks() || nextToTap()); }, 8))
            return false;
        wait(0.6f);
        EXPECT_EQ(flaws(std::exchange(log, {})), std::vector<std::string>()) << "in mission " << mission();
        news.look();
        Node* next = speaks() ? nullptr : nextToTap();
        std::printf("%d: %s\n", mission(), next ? (next->name() + " " + next->handlerName()).c_str() : "reads on");
        if (speaks() || next)
            tapAt(next ? middleOf(next) : Point{500, 300});
        settle();
        return true;
    }

    News news{server};
};
} // namespace

TEST_P(NewcomerTest, FollowsTheTutorialToItsEnd)
{
    constexpr int kMostStepsOfAMission = 90, kFirstBattle = 1009, kPauseSeconds = 900;
    foundEmpire();
    const int mostPoints = store("info.resource.ap.max").integer();
    while (const int current = mission()) {
        if (current == kFirstBattle && GetParam() == 1) // this one takes a break, and an invitation becomes free
            serverTime += kPauseSeconds;
        for (int steps = 0; mission() == current; ++steps)
            ASSERT_TRUE(steps < kMostStepsOfAMission && step()) << "stuck in mission " << current;
        EXPECT_EQ(server.last("A08100").number("id"), current);
    }
    while (topmost() != runningScene() && step()) {
    } // the last reward
    EXPECT_EQ(flaws(log), std::vector<std::string>());
    EXPECT_EQ(news.told, news.brought);
    EXPECT_GT(store("info.resource.ap.max").integer(), mostPoints) << "as the popups of the levels have promised";
}

INSTANTIATE_TEST_SUITE_P(Race, NewcomerTest, testing::Values(0, 1));
