/*
 * Taps a small title badge placed straight on the running scene and compares what its popup tells
 * about ordinary, secret and absent titles.
 */
#include "data/Terms.h"
#include "player/VeskTitleIconSmall.h"
#include "tests/support/Game.h"

using TitleBadgeTest = GameTest;

TEST_F(TitleBadgeTest, ATapTellsOfTheTitleButKeepsOthersSecrets)
{
    signIn();
    // Title 1 is named by race: Cadet for race 1, but Greenhorn when 0 is passed while the store
    // holds race 2.
    setStore("info.user.r_id", 2);
    auto* badge = readLayout<VeskTitleIconSmall>("ccb/VeskTitleIconSmall");
    runningScene()->addChild(badge);
    const struct {
        int title, race;
        bool own;
        std::string name, says;
    } cases[] = {
        {1, 1, false, "Cadet", "Every voyage begins somewhere."},
        {1, 0, false, "Greenhorn", "Every voyage begins somewhere."},
        {20, 1, true, "Unsinkable", "One was enough."},
        {20, 1, false, "Unsinkable", term("msg_hidden_nick")},
    };
    for (const auto& test : cases) {
        badge->setOwn(test.own);
        badge->setTitleID(test.title, test.race);
        tap("mButton");
        EXPECT_EQ(texts("mName", "mDesc"), list(test.name, test.says));
        tap("onCloseClicked");
    }

    badge->setTitleID(0, 0);
    // Aims at a place instead of a button's name, so the tap lands even where no button is shown.
    tapAt(middleOf(badge));
    settle();
    EXPECT_FALSE(popups().hasPopup());
}
