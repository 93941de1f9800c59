/*
 * Checks the screen that manages one hero: who may leave, who goes into the reserve, which buttons
 * are offered and what training changes. manage() opens the hero scene if need be and shows the
 * hero at an index. The tests then write to the stored record through storedHero() or bend the
 * server's answers, and look at the screen, the store and the requests.
 */
#include "hero/VeskHeroManage.h"
#include "tests/hero/HeroTest.h"

namespace
{
class HeroManageTest : public HeroTest
{
protected:
    // Indexes into the stored hero list, not ids. The first hero is busy with a post, the other is
    // free to leave.
    static constexpr int kCommander = 0, kReadyHero = 7;

    VeskHeroManage* manage(int index)
    {
        // The scene is opened just once, so a test can call this again after an action has led
        // back to the list.
        if (!scene())
            openScene(Mode::kOwnHeroes);
        scene()->showHero(index);
        settle();
        return scene()->pageAs<VeskHeroManage>();
    }
};
} // namespace

TEST_F(HeroManageTest, OnlyHeroesWithoutAPostLeaveAndOnlyVeteransRetire)
{
    manage(kCommander);
    EXPECT_FALSE(shown("mButtonHeroActivate"));
    tap("onButtonHeroFireClicked");
    EXPECT_TRUE(says("This hero is busy"));
    back();

    manage(kReadyHero);
    // 604,800 seconds are seven days. At exactly that age the hero can't retire yet and the days
    // are named; one second more turns the button on.
    for (const int served : {604'800, 604'801}) {
        (*storedHero(kReadyHero))["ctime"] = std::to_string(store("info.time").number() - served);
        press(runningScene(), "onButtonHeroFireClicked");
        settle();
        EXPECT_EQ(enabled("Popup3Full/mButton0"), served > 604'800);
        EXPECT_EQ(says("Days of service: 7"), served == 604'800);
        tap("Popup3Full/mButton2");
    }

    server.reply("A16000", store("C16000").json()); // which still has the hero
    tap("onButtonHeroFireClicked");
    tap("Popup3Full/mButton1");
    // The fetched list still has the hero, so a screen that waited for the record to vanish would
    // stay open. The page has to close on the dismissal itself.
    EXPECT_EQ(server.newRequests(), (Requests{"A16003", "A16000"}));
    EXPECT_EQ(scene()->mode(), Mode::kOwnHeroes);
}

TEST_F(HeroManageTest, AHeroGoesIntoTheReserveAndBack)
{
    manage(kReadyHero);
    tap("mButtonHeroActivate");
    confirm();
    EXPECT_EQ(server.last("A16019").text("opt"), "2");
    manage(kReadyHero);
    EXPECT_EQ(text("mButtonHeroActivate"), "To duty");
    tap("mButtonHeroActivate");
    // The way back sends opt 1 without a question, while opt 2 above needed confirm().
    EXPECT_EQ(server.last("A16019").text("opt"), "1");
}

TEST_F(HeroManageTest, ButtonsAndTitleFollowTheHero)
{
    VeskHeroManage* screen = manage(kCommander);
    Json::Value& spent = *storedHero(kReadyHero);
    spent["num_train"] = 19;
    spent["skill_id"] = "0";
    const auto offered = [&] {
        return std::array{enabled("mButtonHeroAbility"), enabled("mButtonHeroSkill"), enabled("mButtonHeroLeader")};
    };
    // The record was changed before this call, so the screen meets the new values as it takes up
    // the hero.
    screen->changeHero(kReadyHero);
    EXPECT_EQ(offered(), (std::array{false, false, false}));
    EXPECT_EQ(text("mSubTitle"), heroName(spent));
    EXPECT_FALSE(find("mTabSub0")->isVisible()) << "it stands in the title's place";
    screen->changeHero(kCommander);
    EXPECT_EQ(offered(), (std::array{true, true, true}));
    tap("onLeaderSkillTipButtonClicked");
    EXPECT_TRUE(says("Attack of all fleets up"));
    // An index that stands for no hero leads back to the list instead of reading outside it.
    screen->changeHero(-1);
    EXPECT_EQ(scene()->mode(), Mode::kOwnHeroes);
}

TEST_F(HeroManageTest, AStatTrainingChangesTheStoredHeroWithoutANewList)
{
    VeskHeroManage* screen = manage(kReadyHero);
    const int attack = heroAt(kReadyHero)("att").integer();
    (*storedHero(kReadyHero))["tp_att"] = 3;
    // step adds 4 to the attack. step2 would take the defence far below zero, and it is held at 0.
    server.reply("A16017", json(R"({"step": 4, "step2": -9999, "step3": 0})"));
    screen->send_A16017();
    settle();
    dismissResult();
    EXPECT_EQ(text("VeskHeroOneLarge/mAttack"), std::to_string(attack + 4));
    EXPECT_EQ(heroAt(kReadyHero)("def").json(), "0");
    EXPECT_EQ(heroAt(kReadyHero)("tp_att").integer(), 0);
    EXPECT_EQ(heroAt(kReadyHero)("num_stat_train").integer(), 1);
    // The reply alone updates the stored hero: the spent tp_att goes to 0, the training is counted
    // and no A16000 follows.
    EXPECT_EQ(server.newRequests(), Requests{"A16017"});
}

TEST_F(HeroManageTest, ExperienceFetchesTheListOnceWithOrWithoutANotice)
{
    VeskHeroManage* screen = manage(kReadyHero);
    for (const bool notice : {false, true}) {
        server.change("A16069", [notice](Json::Value& body) {
            body["err"] = "100";
            // Taken out in both rounds, so that level_up alone makes the difference between them.
            body["info"].removeMember("hero_level");
            if (notice)
                body["info"]["level_up"]["cur"] = 35;
        });
        screen->send_A16069(100, 5);
        settle();
        EXPECT_EQ(server.last("A16069").text("num"), "5");
        dismissResult();
        if (notice) {
            // With a notice the list isn't fetched until the notice is closed. This check also
            // empties the requests, so the one after back() sees A16000 alone.
            EXPECT_EQ(server.newRequests(), Requests{"A16069"});
            back();
            settle();
        }
        EXPECT_EQ(server.newRequests(), notice ? Requests{"A16000"} : (Requests{"A16069", "A16000"}));
    }
}
