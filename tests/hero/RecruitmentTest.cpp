/*
 * Covers the recruitment pages from the choice of the current unique hero to the hire: invitations
 * and their payment, the show of the newcomers, the list of visitors, the collection and the ways
 * to the shop and back. Most tests set item numbers or the visitors' list in the empire before the
 * scene opens, because the pages show what was fetched then. After that they tap through the
 * popups and compare requests, amounts and the page that is left standing.
 */
#include "core/Calendar.h"
#include "core/Offers.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"
#include "hero/recruit/RecruitRules.h"
#include "tests/hero/HeroTest.h"

using HeroRecruitmentTest = HeroTest;

// Start times read as year, month, day and hour. The moment asked about lies in 2027, so the first
// row hasn't begun and the second has.
TEST(UniqueRecruitmentTest, TheServersChoiceOrTheFirstThatHasBegun)
{
    pugi::xml_document table;
    table.load_string("<herouniquedata><id>1</id><start_time>2999010100</start_time></herouniquedata>"
                      "<herouniquedata><id>2</id><start_time>2020010100</start_time></herouniquedata>"
                      "<herouniquedata><id>3</id></herouniquedata>");
    const auto chosen = [&](int id) {
        return currentUniqueRecruitment(table, id, 1'800'000'000).child("id").text().as_int();
    };
    // Id 0 leaves the choice to the dates and gives 2. Id 1 is taken although it starts in 2999.
    // Id 9 isn't in the table, and the empty node reads as 0.
    EXPECT_EQ((std::array{chosen(0), chosen(1), chosen(9)}), (std::array{2, 1, 0}));
}

TEST_F(HeroRecruitmentTest, EachButtonSendsItsKindAndPayment)
{
    // A single invitation goes out as A16002 and ten at once as A16063. The page decides the mode,
    // and rich is 1 where the crystal buttons pay.
    const struct {
        int mode;
        const char *button, *request, *modeSent, *richSent;
        int arrivals;
    } cases[] = {
        {Mode::kRecruitNormal, "onButton1Clicked", "A16002", "1", "0", 1},
        {Mode::kRecruitAdvanced, "onButton10Clicked", "A16063", "2", "0", 10},
        {Mode::kRecruitSpecial, "onCrystalButton1Clicked", "A16002", "3", "1", 1},
        {Mode::kRecruitThisMonth, "onCrystalButton10Clicked", "A16063", "4", "1", 10},
    };
    openScene(Mode::kVisitors);
    for (const auto& [mode, button, request, modeSent, richSent, arrivals] : cases) {
        SCOPED_TRACE(button);
        scene()->showPage(mode);
        tap(button);
        tap("Popup2Full/mButton0");
        EXPECT_EQ(server.newRequests(), Requests{request});
        EXPECT_EQ(server.last(request).text("mode"), modeSent);
        EXPECT_EQ(server.last(request).text("rich"), richSent);
        // The skip button has to be there before back(), so that it ends the show of the newcomers
        // and the visitors' page is what remains.
        waitUntil([&] { return shown("onSkipButtonClicked"); });
        back();
        settle();
        EXPECT_EQ(scene()->mode(), Mode::kVisitors);
        // Tags count the newcomers of this round, 1 or 10, and not those of the rounds before.
        EXPECT_EQ(countNamed("mNewTag"), arrivals);
    }
    EXPECT_EQ(texts("mAmountNormal", "mAmountAdvanced", "mAmountSpecial"), list("x13", "x2", "x11"));
    // The two crystal rounds cost 1000 together; the other two take invitations and leave the
    // credit alone.
    EXPECT_EQ(store("info.user.credit").integer(), 2500 - 100 - 900);
    // All four rounds count against the 50: 1 + 10 + 1 + 10 = 22.
    EXPECT_EQ(getChinaHeroRecruitLeft(), 50 - 22);
    // The count belongs to the date stored with it, so another day's date gives the full 50 again.
    settings().setText("hero_recruit_date", "19990101");
    EXPECT_EQ(getChinaHeroRecruitLeft(), 50);
}

TEST_F(HeroRecruitmentTest, TheCountdownEndsInAFreeInvitationWhoseNewcomersAreRevealedInTurn)
{
    openScene(Mode::kRecruitNormal);
    // Of three seconds one passes, which leaves 00:00:02; two more and the invitation is free.
    setStore("info.user.hero_left_time", 3);
    wait(1);
    EXPECT_EQ(text("mFreeTime"), "00:00:02");
    EXPECT_FALSE(shown("mAmountFree"));
    wait(2);
    EXPECT_TRUE(shown("mAmountFree"));

    // Two special heroes come with a usual visitor between them. The loop below taps through a
    // large popup for the two special ones, in the order of the list.
    Json::Value data;
    data["hero_list2"].append(specialHeroRecord(40, 7));
    data["hero_list2"].append(visitorAt(0).json());
    data["hero_list2"].append(specialHeroRecord(1, 12));
    server.reply("A16002", data);
    tap("onButton1Clicked");
    tap("Popup2Full/mButton0");
    // A free invitation goes out as mode 0 instead of the page's usual 1, and it leaves the day's
    // 50 untouched.
    EXPECT_EQ(server.last("A16002").text("mode"), "0");
    EXPECT_EQ(getChinaHeroRecruitLeft(), 50);
    for (const auto& [name, rank, skill] :
         {std::tuple{"Aurelia Dawn", "A UNIQUE HERO", "Supernova Lv.5"}, {"Imre Vael", "A MASTER", "Broadside Lv.3"}}) {
        EXPECT_TRUE(waitUntil([&] { return says(name); })) << name;
        EXPECT_TRUE(waitUntil([&] { return says(rank); })) << rank;
        EXPECT_EQ(text("VeskHeroRecruitLargePopup/mSkill"), skill);
        tap("VeskHeroRecruitLargePopup/onHeroButtonClicked");
    }
    EXPECT_EQ(scene()->mode(), Mode::kVisitors);
}

TEST_F(HeroRecruitmentTest, VisitorsComeAsTheBannerAndTheCollectionShowThem)
{
    // With an empty list the first visitor can only be the one who is invited here.
    changeEmpire([](Empire& empire) { empire["C16000"]["hero_list2"].clear(); });
    openScene(Mode::kRecruitSpecial);
    tap("onCrystalButton1Clicked");
    confirm();
    const JsonView visitor = visitorAt(0);
    ASSERT_TRUE(visitor.exists());
    // The last two digits of the image are the hero's number in the special heroes' table, so the
    // visitor can be compared with that record at level 1.
    const Json::Value shown = specialHeroRecord(visitor("image").integer() % 100, 1);
    for (const char* figure : {"leadership", "att", "def", "gov", "effect", "skill_level", "level.cur"})
        EXPECT_EQ(visitor(figure).text(), JsonView(shown)(figure).text()) << figure;
}

TEST_F(HeroRecruitmentTest, TooFewInvitationsLeadToTheShopAndTooManyVisitorsToThem)
{
    changeEmpire([](Empire& empire) {
        // Sets the item to 9, one short of what ten invitations need, whatever the empire had
        // before.
        empire.addItem(507, 9 - empire.itemNumber(507));
        // Fills the list up to its limit of 60.
        while (empire["C16000"]["hero_list2"].size() < 60)
            empire["C16000"]["hero_list2"].append(empire.recruit(3, 1));
    });
    openScene(Mode::kRecruitAdvanced);
    tap("onButton10Clicked");
    EXPECT_TRUE(offers().inShop);
    changeEmpire([](Empire& empire) { empire.addItem(507, 1); });
    tap("mBack"); // from the invitations to the other shelves
    tap("mBack");
    EXPECT_EQ(text("mAmountAdvanced"), "x10");

    // Ten invitations are there now, but the list of visitors is full, and the notice leads to it.
    tap("onButton10Clicked");
    tap("Popup2Full/mButton0");
    tap("Popup1Full/mButton0");
    EXPECT_EQ(scene()->mode(), Mode::kVisitors);
    EXPECT_EQ(texts("mInviteTab3", "mRefuseButton"), list("Visitors 60/60", "Decline all (60)"));
}

TEST_F(HeroRecruitmentTest, InvitationsFromTheShopCountWhateverLedThere)
{
    // The special invitations shown are the sum of three items, so all three have to be emptied
    // for the x1 below.
    constexpr int kReactorCell = 121, kSpecial[] = {406, 504, 508};
    changeEmpire([&](Empire& empire) {
        for (const int item : {kReactorCell, kSpecial[0], kSpecial[1], kSpecial[2]})
            empire.addItem(item, -empire.itemNumber(item));
    });
    openScene(Mode::kVisitors);
    // What leads to the shop here is the missing reactor cell and not an invitation.
    tap("mBtnApCharge");
    confirm();
    ASSERT_TRUE(offers().inShop);
    changeEmpire([&](Empire& empire) { empire.addItem(kSpecial[1], 1); }); // as a package brings one
    tap("mBack");
    tap("mBack");
    EXPECT_EQ(text("mAmountSpecial"), "x1");
    tap("mInviteTab0");
    tap("onButton1Clicked");
    EXPECT_FALSE(offers().inShop);
}

TEST_F(HeroRecruitmentTest, TheEventsChancesStandBesideThoseThatDiffer)
{
    openScene(Mode::kRecruitAdvanced);
    for (const int event : {0, 6}) {
        calendar().dailyEventCode = event;
        tap("onHelpButtonClicked");
        EXPECT_TRUE(shown("mOverlay2"));
        EXPECT_FALSE(shown("mOverlay1"));
        // A second figure stands just beside a chance that the event changes. With event 6 that is
        // 21, whose usual figure moves left to make room; 24 stays as it was.
        EXPECT_EQ(shown("21e"), event == 6);
        EXPECT_FALSE(shown("24e"));
        EXPECT_EQ(find("21")->position().x < find("24")->position().x, event == 6);
        back();
    }
}

TEST_F(HeroRecruitmentTest, VisitorsAreHiredOrSentOffUntilTheTabComesBack)
{
    // The scene starts on the advanced page, because that is the page to which it must return once
    // no visitors are left.
    openScene(Mode::kRecruitAdvanced);
    tap("mInviteTab3");
    tap("VeskHeroWaitingOne/onHeroButtonClicked");
    tap("VeskHeroDetailInvitePopup/mButton0");
    EXPECT_EQ(server.last("A16061").number("h_id"), 302); // of two who came together, the later one
    tap("mConfirmButton");
    EXPECT_EQ(VeskHeroOneSmall::mNewHeroID, 302);
    EXPECT_EQ(text("mHeroOwnContent"), "19/24");

    tap("mRefuseButton");
    tap("Popup2Full/mButton0");
    EXPECT_TRUE(says("Master Training Chip"));
    tap("mConfirmButton");
    // The hire and the refusal each fetch the list anew.
    EXPECT_EQ(server.newRequests(), (Requests{"A16061", "A16000", "A16062", "A16000"}));
    EXPECT_EQ(scene()->mode(), Mode::kRecruitAdvanced);

    tap("mTabSub0");
    // The hired hero is marked the first time the list is shown, and showing the list again takes
    // the mark away.
    EXPECT_EQ(countNamed("mNewTag"), 1);
    scene()->showPage(Mode::kOwnHeroes);
    EXPECT_EQ(countNamed("mNewTag"), 0);
}

TEST_F(HeroRecruitmentTest, AUniqueHeroJoinsTheCollectionOnceAndThenLeavesAKeepsake)
{
    changeEmpire([](Empire& empire) {
        empire["C16000"]["hero_list2"] = Json::arrayValue;
        // The same unique hero waits twice, so the second one meets a collection that already has
        // the first.
        for (int twice = 0; twice < 2; ++twice)
            empire["C16000"]["hero_list2"].append(empire.recruit(40, 1));
    });
    openScene(Mode::kVisitors);
    // The second hire brings one popup more than the first, which has to be answered before the
    // result.
    for (const char* answer : {"", "Popup1Full/mButton0"}) {
        tap("VeskHeroWaitingOne/onHeroButtonClicked");
        EXPECT_FALSE(enabled("mButton2"));
        EXPECT_FALSE(shown("mTooltipNode"));
        tap("VeskHeroDetailInvitePopup/mButton0");
        if (*answer)
            tap(answer);
        tap("mConfirmButton");
    }
    EXPECT_EQ(server.last("A16065").text("h_id"), server.last("A16061").text("h_id"));
    // Here the scene was opened on the visitors' page, so there is no earlier tab to go back to as
    // in the test before.
    EXPECT_EQ(scene()->mode(), Mode::kRecruitThisMonth);

    tap("mTabSub2");
    EXPECT_TRUE(text("mHeroCollectUnique").starts_with("Unique heroes (1/"));
    EXPECT_TRUE(text("mHeroCollectSpecial").starts_with("Special heroes (2/"));
    // Two headings take 44 + 20 each, one row of unique heroes 286 + 6 and two rows of special
    // ones 168 + 6 each: 128 + 292 + 348 = 768.
    EXPECT_EQ(find<ScrollView>("VeskHeroCollection/mScrollView")->contentSize().height,
              2 * (44 + 20) + (286 + 6) + 2 * (168 + 6));
    const int cells = countNamed("mHeroButton") + countNamed("mComingSoon");
    EXPECT_EQ(cells % 5, 0) << "the last row isn't filled up";
    // The three heroes in the collection, one unique and two special, are the cells without the
    // overlay.
    EXPECT_EQ(countNamed("mBeforeOverlay"), cells - 3);
}

TEST_F(HeroRecruitmentTest, ASlotBoughtForAVisitorShowsAndTheCardsStillOpenTheirOwn)
{
    // As many slots as heroes, so the hire has to go through the sale of a slot.
    changeEmpire([](Empire& empire) { empire["C16000"]["step"] = 18; });
    openScene(Mode::kVisitors);
    const std::string first = text("VeskHeroWaitingOne/mName");
    for (const char* step : {"VeskHeroWaitingOne/onHeroButtonClicked", "VeskHeroDetailInvitePopup/mButton0",
                             "Popup2Full/mButton0", "Popup2Full/mButton0", "mConfirmButton"})
        tap(step);
    EXPECT_EQ(text("mHeroOwnContent"), "18/19");
    // The purchase brings the list anew, and the first card must still open the visitor whose name
    // it shows.
    tap("VeskHeroWaitingOne/onHeroButtonClicked");
    EXPECT_EQ(text("VeskHeroOneLarge/mName"), first);
}
