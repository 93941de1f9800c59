/*
 * Checks what the player sees after a reply or an action: the chain of level-up, hero, title and
 * mission notices, the result popups with their amounts and bars, effects, and tooltips. For the
 * chain, small popups replace the real layouts; each notes what it shows and calls the next step
 * when it closes, until the screen's callback ends the chain. The other cases open a popup or tip
 * directly and read its texts, positions and sizes.
 */
#include "popups/HeroGainRecord.h"
#include "popups/VeskActionExterAcquirePopup.h"
#include "popups/VeskActionItemAcquirePopup.h"
#include "popups/VeskActionPopup.h"
#include "popups/VeskEffect.h"
#include "popups/VeskTooltip.h"
#include "popups/VeskTooltipReward.h"
#include "tests/core/CoreTest.h"

namespace
{
// A spot away from the test buttons, for touches that should only dismiss what is open.
constexpr Point kCorner{4, 4};

/// A feature's popup in the chain of notices: says what it shows, and takes the next step when it has closed.
class Notice : public Popup
{
public:
    Notice(std::function<void(int subject)> shown, std::function<void()> next)
        : Popup(tags::VeskHeroLevelup), mShown(shown), mNext(next)
    {
    }
    // Reports the subject as it stands when the popup is filled; the next step follows only from
    // closed().
    void fill() override { mShown(subject); }
    void closed() override { mNext(); }

private:
    std::function<void(int)> mShown;
    std::function<void()> mNext;
};

class ResultsTest : public CoreTest
{
protected:
    // Ties three things together: a class registered under the name, a layout file that asks for
    // that class, and the step to take afterwards. The factory copies its captures, because it is
    // called long after this method has returned.
    void provideNotice(const std::string& layout, const std::string& name, std::function<void()> next)
    {
        const auto shown = [this, name](int subject) {
            // Hero notices are told apart by the running index in news(), the others by their
            // subject.
            screen->heard.push_back(name + " " + std::to_string(name == "hero" ? news().heroLevelupIndex : subject));
        };
        registerLayoutClass(name, [=] { return create<Notice>(shown, next); });
        provide("ccb/" + layout + ".xml", "<layout class='" + name + "'/>");
    }
    Node* spot(Point at)
    {
        return addButton(screen, "spot", at); // 60 by 60 around that point
    }
    Point placeOf(const std::string& name) { return find(name)->position(); }
};
} // namespace

// --- The chain of notices ---

TEST_F(ResultsTest, WhatAReplyBroughtIsShownOneAfterTheOther)
{
    // Each notice calls the step after it. A title goes through notice, content and reward, and
    // the reward leads back to the notice of the next title.
    provideNotice("hero/VeskHeroLevelup", "hero", [] { news().showHeroLevelup(false); });
    provideNotice("VeskTitleGetNoticePopup", "notice", [] { news().showTitleGetContentPopup(); });
    provideNotice("VeskTitleGetContentPopup", "content", [] { news().showTitleGetRewardPopup(); });
    provideNotice("VeskTitleGetRewardPopup", "reward", [] { news().showTitleGetNoticePopup(); });
    news().setPostProcessCallback({screen.get(), &Witness::first});

    // The entries "0" and "x" are no usable titles and are passed over, which leaves 305 and 7.
    exchange(R"("info": {"level_up": {"cur": 10}, "hero_level": [{}, {}], "title_up": ["0", "305", "x", "7"]})");
    EXPECT_EQ(texts("mNum1", "mNum2", "mNum4"), list("+5", "+20", "+1"));
    EXPECT_EQ(texts("mName1", "mName2", "mName4"), list(term("max_ap"), term("crystal"), term("max_hero")));
    EXPECT_FALSE(shown("mRewardNode3"));
    touch(kCorner);
    // Two heroes and two titles with three popups each make 2 + 2 * 3 = 8 to close.
    for (int i = 0; i < 8; ++i)
        popups().closeFront();
    EXPECT_EQ(heard(), (Heard{"hero 0", "hero 1", "notice 305", "content 305", "reward 305", "notice 7", "content 7",
                              "reward 7", "first"}));
    EXPECT_FALSE(news().hasHeroLevelup());
    EXPECT_FALSE(popups().hasPopup());

    // Here the members have the wrong shapes, a number or an object where the reply above had an
    // object or a list. Nothing may open, and the callback, used up before, must not run again.
    exchange(R"("info": {"level_up": 3, "hero_level": {"a": 1}, "title_up": {"a": "305"}})");
    EXPECT_FALSE(popups().hasPopup());
    EXPECT_EQ(heard(), Heard{}) << "the callback runs once";
}

TEST_F(ResultsTest, ANoticeThatCannotBeMadeIsPassedOver)
{
    // Four of the five layouts can't be read. The chain has to step over them, or the callback at
    // its end would never run.
    for (const char* layout :
         {"VeskLevelupColonyPopup", "hero/VeskHeroLevelup", "VeskTitleGetNoticePopup", "VeskTitleGetRewardPopup"})
        provide(std::string("ccb/") + layout + ".xml", "broken");
    provideNotice("VeskTitleGetContentPopup", "content", [] { news().showTitleGetRewardPopup(); });
    news().setPostProcessCallback({screen.get(), &Witness::first});

    exchange(R"("info": {"level_up": {"cur": 10}, "hero_level": [{}, {}], "title_up": ["305", "7"]})");
    // Two closes are enough, since only the content popup of each title could be made.
    popups().closeFront();
    popups().closeFront();
    EXPECT_EQ(heard(), (Heard{"content 305", "content 7", "first"}));
}

TEST_F(ResultsTest, AFinishedMissionIsAnnouncedAtOnceOrAfterTheBattle)
{
    provideNotice("VeskMissionCompletePopup", "mission", [] {});
    // The first three replies announce nothing: two of them answer A01200, and the third repeats
    // the 2 already known. The 3 comes with A07100 and is put off, and the reply with 4 brings one
    // announcement, not two.
    exchange(R"("info": {"time": 1}, "ntf": {"mission": 1})", "A01200");
    exchange(R"("ntf": {"mission": 2})", "A01200");
    exchange(R"("ntf": {"mission": 2})");
    EXPECT_FALSE(news().missionCompleteDeferred);
    exchange(R"("ntf": {"mission": 3})", "A07100");
    EXPECT_TRUE(news().missionCompleteDeferred);
    EXPECT_EQ(heard(), Heard{});
    exchange(R"("ntf": {"mission": 4})");
    EXPECT_EQ(heard(), Heard{"mission 0"});

    exchange(R"("info": {"tutorial_mission": {"id": 5, "status": 2}}, "ntf": {"mission": 5})", "A03000");
    EXPECT_EQ(heard(), Heard{}) << "the tutorial has a popup of its own";

    news().setPostProcessCallback({screen.get(), &Witness::first});
    // Closing the tutorial's popup makes its claim. The callback is expected after it, whatever
    // the answer to the claim is.
    popups().closePopup(tags::VeskTutorialMissionInfoPopup);
    wait(1);
    EXPECT_EQ(heard(), Heard{"first"}) << "the screen goes on, also when the claim is refused";
}

TEST_F(ResultsTest, AConstructionShowsItsResultThenTheGovernorThenTheNewLevel)
{
    // The governor's image, grade and level are taken from this stored reply, so it must be there
    // before the action's result is closed.
    storeTree()["C02110"] =
        json(R"({"planet_info": {"hero_info": {"image": "412", "grade": "4", "level": {"cur": "15"}}}})");
    sharedPopups().showActionPopup(10)->setButton0KCallback(screen.get(), &Witness::first);
    // The steps are read as experience before, next level, gain and start of the level: 1500 -
    // 1000 + 300 = 800 of 2000 - 1000 = 1000, shown as "800 / 1000".
    exchange(R"("info": {"level_up": {"cur": 7}}, "data": {"step": 1500, "step2": 2000, "step3": 300, "step4": 1000})",
             "A03000")
        .keep();
    // A reply in between must not bring the new level forward: it has to wait until the result and
    // the governor have both been closed.
    exchange(R"("info": {"user": {}})"); // a list is fetched meanwhile
    touch(kCorner);
    EXPECT_EQ(heard(), Heard{"first"});
    EXPECT_EQ(texts("mExpTotal", "mLevel"), list("800 / 1000", term("icon_lv") + " 15"));
    EXPECT_FALSE(popups().hasPopup(tags::VeskLevelupColonyPopup));
    touch({windowSize().width - 4, windowSize().height - 4});
    EXPECT_TRUE(popups().hasPopup(tags::VeskLevelupColonyPopup));
}

// --- What the results show ---

TEST_F(ResultsTest, EachKindOfActionHasItsPopup)
{
    EXPECT_FALSE(sharedPopups().showActionPopup(52));
    for (const int type : VeskActionPopup::types()) {
        VeskActionPopup* popup = sharedPopups().showActionPopup(type);
        ASSERT_TRUE(popup) << type;
        popup->setActionData("img/no/such.png", "Name", "Words");
        // A title that still begins with "result_" would be the key of a term for which no text
        // was found.
        EXPECT_FALSE(text("mTitle").starts_with("result_")) << "there is no text " << text("mTitle");
        EXPECT_EQ(shown("mDesc"), type != 21);
        // The image path given above doesn't exist, so the substitute picture has to be in place.
        EXPECT_EQ(find<Sprite>("mImage")->texture(), textures().load("img/asset/inven-m-0.png"));
        popup->removeFromParent();
    }
}

TEST_F(ResultsTest, ElementsStandTogetherInTheMiddle)
{
    VeskActionPopup* popup = sharedPopups().showActionPopup(62);
    // Read before any amount is set, because setting the amounts moves the groups.
    const float left = placeOf("mItem1Group").x, middle = placeOf("mItem2Group").x;
    popup->setActionElement(0, 500, 0);
    EXPECT_EQ(placeOf("mItem1Group").x, middle);
    EXPECT_FALSE(shown("mItem2Group"));

    // An amount of -1 counts as none, so 300 moves up to the second group. Two groups stand half a
    // step either side of the middle: with left 100 and middle 200 they would be at 150 and 250.
    sharedPopups().showActionPopup(62)->setActionElement(1200, -1, 300);
    EXPECT_EQ(texts("mItem1Name", "mItem2Name"), list("1,200", "300"));
    EXPECT_EQ(placeOf("mItem1Group").x, (left + middle) / 2);
    EXPECT_EQ(placeOf("mItem2Group").x, middle + (middle - left) / 2);
    EXPECT_FALSE(shown("mItem3Group"));
}

TEST_F(ResultsTest, AcquiredItemsMakeRoomForEachOtherUpToTen)
{
    VeskActionItemAcquirePopup* popup = sharedPopups().showActionItemAcquirePopup();
    popup->insertHero(412, 0, "1");
    EXPECT_EQ(placeOf("mItem1Group").x, 0);
    popup->insertItem("img/blank.png", "2");
    EXPECT_EQ(placeOf("mItem1Group").x, -placeOf("mItem2Group").x);
    EXPECT_TRUE(shown("mItem2Group"));
    EXPECT_FALSE(shown("mItem3Group"));
    // The last round tries an eleventh item, which must be dropped without disturbing the ten
    // before it.
    for (int i = 3; i <= 11; ++i)
        popup->insertItem("img/blank.png", std::to_string(i));
    visitAnotherScene();
    EXPECT_TRUE(says("10"));
    EXPECT_FALSE(says("11"));
}

TEST_F(ResultsTest, AnExterShowsItsOptionsAndWaitsForItsButton)
{
    VeskActionExterAcquirePopup* popup = sharedPopups().showActionExterAcquirePopup();
    popup->setActionData("Exter", "Makes it faster", "Yours");
    EXPECT_EQ(texts("mName", "mDesc", "mTitle"), list("Exter", "Makes it faster", "Yours"));
    // Option 13 is shown as a percentage, while 2 and 21 below are plain numbers. A second option
    // of 0 hides its row.
    popup->setExter(7, 13, 3, 1500, 0, 0);
    EXPECT_EQ(text("mSpec0"), "+1,500%");
    EXPECT_FALSE(shown("mSpecNode1"));
    popup->setExter(7, 2, 3, 1500, 21, 12000);
    EXPECT_EQ(texts("mSpec0", "mSpec1"), list("+1,500", "+12,000"));
    settle();
    // This popup doesn't close at a touch beside it; the button must still be there for the tap
    // that follows.
    touch(kCorner);
    tap("mConfirmButton");
    EXPECT_FALSE(popups().hasPopup());
}

TEST_F(ResultsTest, TheExperienceBarNeverLeavesItsFrame)
{
    // The first row spans 2000 - 1000 = 1000, so 500 held is 0.5 and 300 gained is 0.3. In the
    // second, 600 gained is cut to the 0.5 that is left. In the third, 100 of the gain lies below
    // the level's start, which leaves 0.2. The fourth has no span to divide by, and in the last,
    // taking 1000 from the smallest int would overflow; both bars stay empty.
    const struct {
        int before, gain, nextLevel;
        float held, gained; // parts of the frame; the level began at 1000
    } cases[] = {
        {1500, 300, 2000, 0.5f, 0.3f},
        {1500, 600, 2000, 0.5f, 0.5f},
        {900, 300, 2000, 0, 0.2f},
        {1500, 300, 1000, 0, 0},
        {std::numeric_limits<int>::min(), 1, 2000, 0, 0},
    };
    const Json::Value hero = json(R"({"image": 412, "grade": "4", "level": 15})");
    for (const auto& one : cases) {
        sharedPopups().showActionHeroPopup({one.before, one.nextLevel, one.gain, 1000}, hero, false);
        const float frame = find("mCurBar")->parent()->contentSize().width;
        EXPECT_NEAR(find("mCurBar")->contentSize().width, one.held * frame, 0.01) << one.before;
        EXPECT_NEAR(find("mExpGainBar")->contentSize().width, one.gained * frame, 1.01) << one.before;
    }
    // With no gain there is nothing to show, and no popup is made.
    EXPECT_FALSE(sharedPopups().showActionHeroPopup({1500, 2000, 0, 1000}, hero, false));
}

TEST_F(ResultsTest, EffectsPlayOnceAndGo)
{
    sharedPopups().showEffectNode("ccb/VeskEffectNode", screen)->setEffectEndCallback({screen.get(), &Witness::first});
    sharedPopups().showEffectPopup("ccb/VeskEffectPopup")->setEffectEndCallback({screen.get(), &Witness::second});
    EXPECT_TRUE(popups().hasPopup(tags::VeskEffectPopup));
    wait(2);
    EXPECT_EQ(heard(), (Heard{"first", "second"}));
    EXPECT_TRUE(screen->children().empty());
    EXPECT_FALSE(popups().hasPopup());
}

// --- Tooltips ---

TEST_F(ResultsTest, ATooltipStaysInTheWindowAndPointsAtItsButton)
{
    // The placement is only a wish: 2 puts the tip below a button at height 300, but at height 40
    // there is no room and it goes above.
    const std::tuple<Point, int, bool> cases[] = {
        // where the button is, the placement that is asked for, whether the tip ends up above it
        {{500, 300}, 0, true}, {{500, 300}, 5, true}, {{500, 300}, 2, false}, {{500, 600}, 1, false},
        {{500, 40}, 2, true},  {{40, 300}, 0, true},  {{1090, 300}, 0, true},
    };
    for (const auto& [at, placement, above] : cases) {
        SCOPED_TRACE(testing::Message() << at.x << "," << at.y << " placement " << placement);
        const VeskTooltip* tip = tooltips().addTooltip(spot(at), placement, "Title", "Words");
        // The position is the tip's lower left corner, so x and x plus the width must both lie
        // within the window.
        const Point corner = tip->position();
        EXPECT_EQ(corner.y > at.y, above);
        EXPECT_TRUE(shown("mArrowBottom") == above);
        EXPECT_TRUE(shown("mArrowTop") != above);
        // Near an edge the tip is pushed inwards, but its arrow still has to point at the button's
        // middle.
        EXPECT_NEAR(middleOf(find("mArrowTop")).x, at.x, 1);
        EXPECT_TRUE(corner.x >= 0);
        EXPECT_TRUE(corner.x + tip->contentSize().width <= windowSize().width);
        EXPECT_EQ(tooltips().removeTooltip(), VeskTooltip::kTag);
    }
    tooltips().addTooltip2(spot({500, 300}), 0, "Title", "Words", true);
    wait(3.3f);
    EXPECT_EQ(tooltips().removeTooltip(), -1);
}

TEST_F(ResultsTest, ARewardTooltipListsWhatIsCertain)
{
    // Type 8 has no row of its own in the tip, so the third reward moves up to the second row and
    // the third row stays hidden.
    const std::string rewards =
        R"(<rewards><reward><type>1</type><num>1000</num></reward><reward><type>8</type></reward>
        <reward><type>9</type><num>2</num><code>121</code></reward></rewards>)";
    provide("data/ENG/vqdata_reward.xml", "<reward_datas><reward_data><id>1</id><r_type>1</r_type>" + rewards +
                                              "</reward_data><reward_data><id>2</id><r_type>2</r_type>" + rewards +
                                              "</reward_data></reward_datas>");
    tooltips().addTooltipReward(spot({500, 100}), 1);
    EXPECT_EQ(text("mRewardText0"), term("gold") + " 1,000");
    EXPECT_TRUE(text("mRewardText1").ends_with(" X2"));
    EXPECT_FALSE(shown("mRewardNode2"));
    EXPECT_EQ(find("mFrame")->contentSize().height, 88);
    EXPECT_EQ(placeOf("mRewardNode1").y, 4);
    touch({500, 100});
    EXPECT_EQ(heard(), Heard{"spot"}) << "the touch goes on to what lies beneath";
    EXPECT_EQ(tooltips().removeTooltipReward(), -1);

    // The second entry has the same rewards but another r_type, and the third id isn't in the
    // data. Neither may list a reward.
    for (const int id : {2, 3}) {
        tooltips().addTooltipReward(find("spot"), id);
        EXPECT_FALSE(shown("mRewardNode0"));
    }
}
