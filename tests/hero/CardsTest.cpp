#include "engine/layouts/Layout.h"
#include "hero/VeskHeroFullPopup.h"
#include "hero/VeskHeroOneLarge.h"
#include "kv/KvUICore.h"
#include "tests/hero/HeroTest.h"

namespace
{
/// Attack 115 of its own, and a tron that adds 50, its exter's 10 and an option's 5.
Json::Value armedHero()
{
    return json(R"({"id": 7, "name": "Ann%20Lee", "image": "501", "job": "1", "grade": "5", "skill_id": "0",
        "att": "180", "def": "20", "gov": "30", "leadership": "1400", "effect": "9", "status": "P", "assign": "Far%20Out",
        "level": {"cur": "3", "exp": "140", "prev_exp": "100", "next_exp": "100"},
        "tron": [{"id": 51, "assign": 7, "type": 22, "grade": 3, "level": 2, "skill": 50, "option": [{"id": "2", "val": "5"}],
                  "exter": {"grade": 1, "type": 2, "value": 10, "special": 4, "value2": 12}},
                 {"id": 52, "assign": 0, "type": 12, "grade": 3, "level": 2, "skill": 99}]})");
}
} // namespace

using HeroCardsTest = HeroTest;

TEST_F(HeroCardsTest, TheLargeCardKeepsTheOwnValuesWhileOtherTronsAreTried)
{
    signIn();
    storeTree()["C16000"]["hero_list"].append(armedHero());
    runningScene()->addChild(readLayoutText("<layout><layer extends='hero-large'/></layout>"));
    auto* card = find<VeskHeroOneLarge>("VeskHeroOneLarge");
    card->heroIndex = 0;
    card->updateData();
    EXPECT_EQ(texts("mAttack", "mAttackPlus"), list("180", "(+65)"));
    EXPECT_EQ(texts("mLeadership", "mLeadershipPlus"), list("1,400", "(+0)"));
    EXPECT_EQ(texts("mExp", "mAbility"), list("40/100", "Ships of the fleet hit 9% harder"));
    EXPECT_EQ(picture("mHeroGrade"), "i-g-hero-5");
    find("mExpBar")->parent()->setVisible(false); // as a layout may
    EXPECT_EQ(text("mDeploy"), "Planet - Far Out");
    EXPECT_EQ(text("mSpecial"), "-");
    EXPECT_TRUE(enabled("mTronTaLink"));
    EXPECT_TRUE(shown("mTronTaSpecial"));
    EXPECT_FALSE(enabled("mTronSaLink"));
    EXPECT_FALSE(shown("mLeaderNode"));

    (*storedHero(0))["tron"][0] = json(R"({"id": 53, "assign": 7, "type": 22, "skill": 70})");
    card->updateData();
    EXPECT_FALSE(shown("mExpBar"));
    EXPECT_EQ(text("mAttack"), "185");
    EXPECT_EQ(card->figures().originBattle, 51);
    EXPECT_EQ(card->figures().battle.id, 53);

    card->retakeOwnValues();
    card->updateData();
    EXPECT_EQ(text("mAttack"), "180");
}

TEST_F(HeroCardsTest, TheSmallCardShowsOneViewAndWhatItsTronsAdd)
{
    signIn();
    auto* card = readLayout<VeskHeroOneSmall>("ccb/hero/VeskHeroOneSmall");
    runningScene()->addChild(card);
    Json::Value hero = armedHero();
    hero["grade"] = "../../bg/x";
    card->updateData(hero);
    EXPECT_TRUE(says("Ann Lee"));
    EXPECT_TRUE(says("Governor"));
    EXPECT_FLOAT_EQ(find("mExpBar")->contentSize().width, find("mExpNode")->contentSize().width * 0.4f);
    EXPECT_FALSE(shown("mHeroSpecNode"));
    EXPECT_FALSE(shown("mTronSpecNode"));
    EXPECT_FALSE(shown("mActivateButton"));
    EXPECT_FALSE(logged("bg/x"));

    card->setViewMode(VeskHeroOneSmall::kTrons);
    wait(1);
    EXPECT_EQ(texts("mTASpec0", "mTASpec1", "mTASpec2"), list("+60", "+5", "+12"));
    EXPECT_EQ(texts("mTASpecName0", "mTASpecName1", "mTASpecName2"), list("Attack", "Attack", "Governing"));
    EXPECT_EQ(find("mTASpec0")->color(), KvUICore::UpgradeColor);
    EXPECT_NE(find("mTASpec1")->color(), KvUICore::UpgradeColor);
    EXPECT_FALSE(shown("mTASpecNode3"));
    EXPECT_FALSE(shown("mSASpecNode0"));
    EXPECT_FALSE(shown("mName"));

    card->setViewMode(VeskHeroOneSmall::kStats);
    wait(1);
    EXPECT_TRUE(shown("mAbility"));
    EXPECT_TRUE(shown("mSpecOverlay"));
    EXPECT_FALSE(shown("mLeaderNode"));
    EXPECT_FALSE(shown("mTronSpecNode"));
}

TEST_F(HeroCardsTest, ASpecialHeroHasARecordAndAnIllustration)
{
    signIn();
    const Json::Value hero = specialHeroRecord(40, 9);
    EXPECT_EQ(hero["id"], 9);
    EXPECT_EQ(hero["grade"], "6");
    EXPECT_EQ(hero["leader_id"], 3001);
    EXPECT_EQ(specialHeroRecord(9999)["image"], "");
    EXPECT_NE(specialHeroIllustration(40), specialHeroIllustration(40, true));

    VeskHeroFullPopup::show(specialHeroIllustration(40));
    settle();
    const Node* room = find("mContents");
    const Rect picture = room->children().back()->boundingBox();
    EXPECT_NEAR(picture.x, 96, 0.5);
    EXPECT_NEAR(picture.width, 768, 0.5);
    EXPECT_NEAR(picture.y + picture.height / 2, room->contentSize().height / 2, 0.5);
}
