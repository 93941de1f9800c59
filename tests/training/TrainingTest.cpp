/*
 * Drives the hero training menu through a simulated game: tests press named buttons, then compare
 * the popups' text with the client's store, the simulated server's empire and the requests it
 * received. Setup order matters, because a hero's record is changed on the server before the hero
 * screen opens and shows it. The transfer tests build on the same fixture and follow a hero's
 * replacement by an heir, including refused and altered replies. Two tests call the pricing and
 * recommendation code directly, with no screen.
 */
#include "core/Format.h"
#include "data/Terms.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroScene.h"
#include "tests/support/Game.h"
#include "training/skills/HeroSkill.h"
#include "training/skills/LevelUpPopup.h"
#include "training/stats/StatProgram.h"

namespace
{
// The veteran's: the admiral's trons add a skill level; the idler has no post and no unique skill.
constexpr int kAdmiral = 201, kIdler = 207;
// kInsight is the p_id that an experience training must send; kGunneryChip is the item that the
// admiral's skill training uses up.
constexpr int kInsight = 100, kGunneryChip = 211;

class TrainingTest : public GameTest
{
protected:
    /// On the hero's screen with the training menu open, after these fields of its record have been set.
    void train(int id, const std::string& fields = "{}")
    {
        enterHub();
        // Replaces whole top-level members and doesn't merge them: a test that sets "level" must
        // give all the nested fields it needs.
        changeEmpire([&, changes = json(fields)](Empire& empire) {
            for (const std::string& field : changes.getMemberNames())
                (*empire.hero(id))[field] = changes[field];
        });
        open("VeskHeroScene");
        // showHero takes a position in the hero list, not an id, hence the lookup.
        dynamic_cast<VeskHeroScene*>(runningScene())->showHero(heroIndexOf(id));
        tap("mButtonHeroUnify");
    }
    // Entries by number: 0 stat programmes, 1 skill, 2 ability, 3 leader, 4 experience.
    void choose(int entry) { tap("VeskHeroManagePopup/mButton" + std::to_string(entry)); }
    // Looks the position up anew at each call, so a hero list that has changed in between does no
    // harm.
    static JsonView hero(int id) { return heroAt(heroIndexOf(id)); }
};
} // namespace

TEST_F(TrainingTest, TheMenuShowsWhatIsUsedUpAndClosesAtATouchBesideIt)
{
    train(kIdler, R"({"num_stat_train": 20, "num_train": 18})");
    EXPECT_TRUE(shown("mMax0"));
    EXPECT_FALSE(enabled("VeskHeroManagePopup/mButton0"));
    EXPECT_FALSE(enabled("VeskHeroManagePopup/mButton3"));

    choose(2);
    // Read before the button is pressed, so that the promise can be compared with the result popup
    // and with the screen after it.
    const std::string promised = find<LevelUpPopup>("VeskHeroAbilityPopup")->getEffectStr();
    tap("VeskHeroAbilityPopup/mButton0");
    EXPECT_EQ(text("VeskActionPopup/mDesc"), promised);
    dismissResult();
    EXPECT_TRUE(says(promised));
    EXPECT_TRUE(shown("mMax2"));
    EXPECT_FALSE(enabled("VeskHeroManagePopup/mButton2"));

    tapAt({200, 300});
    settle();
    EXPECT_FALSE(find("VeskHeroManagePopup"));
}

TEST_F(TrainingTest, ASkillIsPricedByTheLevelThatWasTrained)
{
    load();
    // Bonus levels don't count towards the price: with special 6, level 7 is priced as 5. In the
    // last row only the assigned tron's 2 comes off, 6 - 2 = 4; the unassigned one's 3 is ignored.
    const std::pair<const char*, int> cases[] = {
        {R"({"skill_id": "41", "skill_level": "7"})", 7},
        {R"({"skill_id": "41", "skill_level": "7", "special": "6"})", 5},
        {R"({"skill_id": "41", "skill_level": "6", "tron": [{"assign": 1, "option": [{"id": "7", "val": "2"}]},
                                                            {"assign": 0, "option": [{"id": "7", "val": "3"}]}]})",
         4},
    };
    for (const auto& [record, level] : cases) {
        const Json::Value one = json(record);
        EXPECT_EQ(HeroSkill(one).price().gold, 1500 * level) << record;
    }
}

TEST_F(TrainingTest, ASkillTakesItemsAndIsPromotedFromItsOwnTwelfthLevel)
{
    // The stored level includes the one from the trons: 12 stored is 11 of the hero's own, one
    // short of promotion.
    train(kAdmiral, R"({"skill_level": "12"})");
    choose(1);
    tap("mButtonEnhance");
    EXPECT_TRUE(says("This hero has 11"));
    EXPECT_FALSE(enabled("mButtonEnhance"));
    back();

    // Adding the difference leaves exactly 2 chips whatever the empire held before, one fewer than
    // the 3 needed.
    changeEmpire([](Empire& empire) { empire.addItem(kGunneryChip, 2 - empire.itemNumber(kGunneryChip)); });
    choose(1);
    EXPECT_EQ(text("mLD"), "3 / (2 Owned)");
    EXPECT_FALSE(enabled("VeskHeroSkillPopup2/mButton0"));
    back();
    changeEmpire([](Empire& empire) { empire.addItem(kGunneryChip, 1); });
    choose(1);
    tap("VeskHeroSkillPopup2/mButton0");
    EXPECT_EQ(text("VeskActionPopup/mDesc"), levelText(13));
    dismissResult();

    choose(1);
    tap("mButtonEnhance");
    const std::string gold = text("VeskHeroSkillEnhancePopup/mGold");
    tap("mButtonEnhance");
    EXPECT_EQ(text("Popup2Full/mCostNum0"), gold);
    EXPECT_TRUE(shown("Popup2Full/mCostNum1"));
    confirm();
    settle();
    dismissResult();
    EXPECT_TRUE(says("Grand Broadside"));
    EXPECT_EQ(server.count("A16012"), 1);
    // The promoted skill starts again at its own level 1; the trons' extra level makes the stored
    // value 2.
    EXPECT_EQ(list(hero(kAdmiral).at("skill_id").text(), hero(kAdmiral).at("skill_level").text()), list("141", "2"));
}

TEST_F(TrainingTest, SkillsEndAtTheirHighestLevel)
{
    // Leader level 4 is one step below the top, so a single training must disable the button and
    // empty the effect text.
    train(kAdmiral, R"({"skill_level": "15", "leader_level": 4})");
    choose(1);
    EXPECT_FALSE(enabled("VeskHeroSkillPopup2/mButton0"));
    back();
    choose(3);
    tap("VeskHeroLeaderPopup/mButton0");
    dismissResult();
    choose(3);
    EXPECT_FALSE(enabled("VeskHeroLeaderPopup/mButton0"));
    EXPECT_EQ(find<LevelUpPopup>("VeskHeroLeaderPopup")->getEffectStr(), "");
}

TEST_F(TrainingTest, TheBestStatIsRecommendedAndACoinDecidesTies)
{
    const struct {
        const char* hero;
        // Programmes count from 1: attack, defence, government. On a tie heads takes the later
        // one, tails the earlier. The first row also needs a numeric comparison, since as text "9"
        // would beat "50".
        int heads, tails;
    } cases[] = {{R"({"att": "9", "def": "50", "gov": "40"})", 2, 2},
                 {R"({"att": "50", "def": "50", "gov": "40"})", 2, 1},
                 {R"({"att": "50", "def": "40", "gov": "50"})", 3, 1}};
    for (const auto& one : cases) {
        const Json::Value record = json(one.hero);
        EXPECT_EQ(recommendedProgram(record, [] { return true; }), one.heads) << one.hero;
        EXPECT_EQ(recommendedProgram(record, [] { return false; }), one.tails) << one.hero;
    }
}

TEST_F(TrainingTest, AProgrammeIsDrawnUpDroppedDrawnAgainAndTrained)
{
    train(kIdler);
    const int defence = hero(kIdler).at("def").integer();
    choose(0);
    EXPECT_FALSE(enabled("mTrainButton"));
    tap("mAddButton");
    // Tabs count from 0, so mProgramTab1 is defence. Leaves a drawn programme waiting to be
    // dropped or kept.
    const auto drawUp = [&] {
        tap("mProgramTab1");
        tap("mApplyButton");
        confirm();
        dismissResult();
    };
    drawUp();
    EXPECT_EQ(texts("VeskHeroStatProgramPopup/mCancelButton", "VeskHeroStatProgramPopup/mApplyButton"),
              list("Drop", "Keep"));
    tap("VeskHeroStatProgramPopup/mCancelButton");
    confirm();
    dismissResult();
    EXPECT_EQ(text("mLD"), "5 / (119 Owned)");
    drawUp();
    // The gain waits in tp_def, while def itself changes only with the training below.
    const int gain = hero(kIdler).at("tp_def").integer();
    ASSERT_GT(gain, 0);
    // One highlight per 3 points: a gain of 6 lights number 1, since 6 / 3 - 1 = 1.
    EXPECT_TRUE(shown("mProgramHighlight" + std::to_string(gain / 3 - 1)));
    tap("mApplyButton");
    EXPECT_EQ(text("mDefenseValue"), std::to_string(defence) + " > " + std::to_string(defence + gain));

    tap("mTrainButton");
    dismissResult();
    // Checks the server's own record, which holds the value as text; the next line checks the
    // client's copy.
    changeEmpire([&](Empire& empire) { EXPECT_EQ((*empire.hero(kIdler))["def"], std::to_string(defence + gain)); });
    EXPECT_EQ(hero(kIdler).at("def").integer(), defence + gain);
}

TEST_F(TrainingTest, ExperienceStepsAddUpToTheLevelAndStopAtTheEmpires)
{
    train(kIdler);
    const int64_t exp = hero(kIdler)("level.exp").number();
    choose(4);
    EXPECT_FALSE(enabled("mTrainButton"));
    EXPECT_TRUE(shown("mDisableNode3")) << "25 + 10 lies beyond the empire";
    tap("mTrainItem1");
    tap("mRevertButton");
    EXPECT_FALSE(shown("mHeroAddLevel"));

    // Drops the one character in front of the number, which std::stoi couldn't read.
    const auto left = [this] { return std::stoi(text("mProgramHaveAmount1").substr(1)); };
    const int owned = left();
    press(runningScene(), "mTrainItem2");
    press(runningScene(), "mTrainItem1"); // while the bar still fills
    wait(1.2f);
    EXPECT_EQ(text("mHeroAddLevel"), "30");
    EXPECT_LT(left(), owned);
    EXPECT_FALSE(enabled("mTrainItem2"));
    tap("mTrainItem1");
    tap("mTrainButton");
    dismissResult();
    EXPECT_EQ(text("VeskHeroLevelup/mLevel"), "Lv. 31");
    tap("VeskHeroLevelup/mConfirmButton");
    EXPECT_EQ(server.last("A16069").number("p_id"), kInsight);
    // The amount sent is just enough: old experience plus num lands exactly on the point where the
    // new level begins.
    EXPECT_EQ(exp + server.last("A16069").number("num"), hero(kIdler)("level.prev_exp").number());
}

TEST_F(TrainingTest, ALevelThatTheTableLacksCostsNothingNegative)
{
    // Level 500 in the reply is far above the hero's 200, so that the hero's level alone isn't
    // what reaches a limit.
    server.change("A16068", [](Json::Value& body) { body["info"]["level"]["cur"] = 500; });
    // Experience lies far beyond next_exp, so a plain difference would be negative: 5 - 999999999.
    train(kIdler, R"({"level": {"cur": "200", "exp": "999999999", "prev_exp": "5", "next_exp": "5"}})");
    choose(4);
    EXPECT_FALSE(enabled("mTrainItem1"));
}

TEST_F(TrainingTest, LevelUpsComeOneAfterTheOther)
{
    enterHub();
    // The second entry has no stats and an odd grade; its popup must still appear once the first
    // is confirmed.
    storeTree()["info"]["hero_level"] =
        json(R"([{"cur": "7", "att": "2", "r_att": "50", "gov": "1", "r_gov": "9"}, {"cur": "8", "grade": "../x"}])");
    news().showLevelupColonyPopup();
    EXPECT_EQ(text("mContent"), term("hero_attack") + " 50 (+2)\n" + term("hero_govern") + " 9 (+1)");
    tap("VeskHeroLevelup/mConfirmButton");
    EXPECT_EQ(text("VeskHeroLevelup/mLevel"), "Lv. 8");
    back();
    EXPECT_FALSE(find("VeskHeroLevelup"));
}

class TransferTest : public TrainingTest
{
protected:
    // Takes the first hero offered. The choice requests the preview, A16117, whose h_id2 tells the
    // tests who the heir is.
    void chooseHeir()
    {
        tap("VeskHeroInitiatePopup/mHeroButton");
        tap("VeskHeroSelect/mScrollView/mHeroButton");
    }
    /// Through the effect and every popup that follows it.
    void seeItThrough()
    {
        // A failed ASSERT leaves only this helper; the calling test carries on.
        back();
        ASSERT_TRUE(shown("mEffectNode")) << "the back key doesn't cut it short";
        ASSERT_TRUE(waitUntil([&] { return shown("VeskHeroInitiateResultPopup"); }));
        EXPECT_FALSE(find("VeskHeroLevelup")) << "the heir's levels come after what has passed on";
        // How many popups follow may vary, so five rounds are the limit. The counter hides the
        // popups() function inside the loop only.
        for (int popups = 0; popups < 5 && find("VeskHeroInitiatePopup"); ++popups) {
            back();
            settle();
        }
        EXPECT_FALSE(popups().hasPopup());
    }
};

TEST_F(TransferTest, TheHeirTakesOverTheScreen)
{
    open("VeskHeroInitiatePopup");
    tap("mOptionOn");
    EXPECT_FALSE(enabled("mAdvanceButton"));
    chooseHeir();
    const int heir = static_cast<int>(server.last("A16117").number("h_id2"));
    // Both are read before the transfer, which changes the balance and closes the popup with the
    // price.
    const int64_t crystals = store("info.user.credit").number(), price = std::stoi(text("mCrystalValue"));
    tap("mAdvanceButton");
    confirm();
    seeItThrough();
    EXPECT_EQ(store("info.user.credit").number(), crystals - price);
    EXPECT_EQ(store("C16118.hero.0.exp3").number(), store("C16117.step4").number()) << "as the preview promised";
    EXPECT_EQ(heroIndexOf(kIdler), -1);
    EXPECT_EQ(text("mVeskHeroOneLarge/mName"), heroName(hero(heir)));
}

TEST_F(TransferTest, ARefusedListIsToldOnceAndTheHeirTakesOverAllTheSame)
{
    open("VeskHeroInitiatePopup");
    chooseHeir();
    const int heir = static_cast<int>(server.last("A16117").number("h_id2"));
    tap("VeskHeroInitiatePopup/mButton0");
    confirm();
    // Set once the transfer is confirmed, so the refusal meets the list request that follows it.
    server.refuse("A16000", "105");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskHeroInitiateResultPopup"); }));
    for (int results = 0; results < 9 && !shown("Popup1Full"); ++results)
        tap("mConfirmButton");
    tap("Popup1Full/mButton0");
    EXPECT_FALSE(popups().hasPopup());
    EXPECT_EQ(text("mVeskHeroOneLarge/mName"), heroName(hero(heir)));
}

TEST_F(TransferTest, AFailedPreviewOffersNothingAndAMissingHeirLeadsToTheList)
{
    open("VeskHeroInitiatePopup");
    // Must come before the heir is chosen, because that choice sends the preview request.
    server.refuse("A16117", "105");
    chooseHeir();
    tap("Popup1Full/mButton0");
    tap("mOptionOff");
    EXPECT_FALSE(enabled("VeskHeroInitiatePopup/mButton0"));

    server.forget("A16117");
    // No hero has the id 9999, so the screen has no heir to show and the hero list must open
    // instead.
    server.change("A16118", [](Json::Value& body) { body["data"]["hero_info"]["id"] = 9999; });
    chooseHeir();
    tap("VeskHeroInitiatePopup/mButton0");
    confirm();
    seeItThrough();
    EXPECT_TRUE(shown("VeskHeroOwn"));
}
