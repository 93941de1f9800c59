/*
 * Checks how titles are grouped, worn and awarded: first titleCollection by itself, then the
 * popups, with the practice server accepting or refusing the choice.
 */
#include "bases/GlowIcon.h"
#include "data/Terms.h"
#include "player/titles/TitleCollection.h"
#include "tests/support/Game.h"

using TitlesTest = GameTest;

TEST_F(TitlesTest, EachGroupShowsItsHighestOwnedTitleOrElseItsFirst)
{
    load();
    const Json::Value owned = json("[3, 1, 11, 20, 999]");
    std::string shown;
    for (const CollectedTitle& title : titleCollection(owned))
        shown += std::to_string(title.id) + (title.owned ? "+" : "") + (title.secret ? "? " : " ");
    // A plus marks an owned title, a question mark a secret one. 3 hides the lower 1 of its group,
    // 5 stands for a group with nothing owned, and 999 belongs to no group and adds nothing.
    EXPECT_EQ(shown, "3+ 5 8 11+ 13 15 17 19? 20+? ");
}

TEST_F(TitlesTest, OnlyAnOwnedTitleCanBeWornAndASecretStaysOne)
{
    open("VeskTitleSetPopup");
    const auto cells = allOf<GlowIcon>(find("mScrollView"));
    // Cells stand in the order of the groups, so index 7 is the eighth one, title 19 above.
    const auto choose = [&](size_t group) { tap(findNamed(cells.at(group), "onButtonClicked")); };
    EXPECT_EQ(texts("mNum", "VeskTitleSetPopup/mName", "mNextDesc"), list("7/20", "Commodore", "Reach level 40"));

    EXPECT_EQ(pictureOf(findNamed(cells.at(7), "mIcon")), "ching_b_000") << "the secret one";
    choose(7);
    EXPECT_FALSE(shown("VeskTitleSetPopup/mName"));
    EXPECT_FALSE(shown("mButtonUse"));
    EXPECT_FALSE(shown("mNextDesc"));
    EXPECT_EQ(text("mNameDesc"), term("msg_hidden_nick"));
    // A title that is neither owned nor secret tells how to earn it, but can't be put on.
    choose(4);
    EXPECT_EQ(text("mNameDesc"), "Defeat a raid beast");
    EXPECT_FALSE(shown("mButtonUse"));

    choose(1);
    server.refuse("A18002", "105");
    tap("mButtonUse");
    EXPECT_FALSE(shown("VeskTitleSetResultPopup"));
    back();
    // Lifts the refusal, so the same button now succeeds from the popup that stayed open.
    server.forget("A18002");
    tap("mButtonUse");
    EXPECT_EQ(text("mTitleText"), "Settler");
    EXPECT_EQ(text("mTitleName"), "Settler");
    tap("mConfirmButton");
    EXPECT_TRUE(shown("VeskTitleSetPopup"));
}

TEST_F(TitlesTest, EachNewTitleIsToldInThreeSteps)
{
    enterHub();
    changeEmpire([](Empire& empire) {
        empire["record"]["a_win"] = 1000; // two titles at once
    });
    open("VeskInfoScene");
    // The second title's notice may come only after the first one's reward has been confirmed.
    for (const auto& [name, crystals] : {std::pair{"Veteran", "20"}, {"Terror of the Reach", "50"}}) {
        tap("VeskTitleGetNoticePopup/mConfirmButton");
        EXPECT_EQ(text("mTitleText"), name);
        back();
        EXPECT_EQ(text("mRewardNum"), crystals);
        tap("VeskTitleGetRewardPopup/mConfirmButton");
    }
    EXPECT_FALSE(popups().hasPopup());
}
