/*
 * Covers the lists of heroes a player owns: their order, what a list remembers while another page
 * is open, the moves between duty and reserve, the sale of slots, the popup that picks a hero for
 * a purpose and the way back from the shop. The order is tested directly on JSON; the other tests
 * go through the scene or the popup. Cards are addressed by their place from left to right, so a
 * test sorts the list first where the place has to mean a certain hero.
 */
#include "core/Offers.h"
#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "core/Waiting.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"
#include "hero/VeskHeroSelect.h"
#include "hero/roster/RosterOrder.h"
#include "tests/hero/HeroTest.h"

using HeroRosterTest = HeroTest;

TEST(HeroOrderTest, PostsComeBeforeLevelsAndEqualValuesChangePlaces)
{
    const Json::Value heroes = json(R"([{"id": 1, "att": "5", "status": "E", "level": {"cur": "2"}},
                                        {"id": 2, "att": "5", "status": "N", "level": {"cur": "150"}},
                                        {"id": 3, "att": "7", "status": "H", "level": {"cur": "99"}},
                                        {"id": 4, "att": "x", "status": "F", "level": {"cur": "1"}}])");
    // The results are indexes, not ids. 7 comes first, the two heroes with 5 come out in reverse,
    // and "x" is no number and goes last.
    EXPECT_EQ(rosterOrder(heroes, kSortByAttack, kOwnListWeights), (std::vector{2, 1, 0, 3}));
    // The status outweighs the level: F with level 1 stands before N with level 150.
    EXPECT_EQ(rosterOrder(heroes, kSortByPost, kOwnListWeights), (std::vector{3, 2, 1, 0}));
    // The weights of the selection turn the places of E and N round; F and H stay in front.
    EXPECT_EQ(rosterOrder(heroes, kSortByPost, kSelectWeights), (std::vector{3, 2, 0, 1}));
}

TEST_F(HeroRosterTest, TheListComesBackAsItWasLeft)
{
    openScene(Mode::kOwnHeroes);
    EXPECT_EQ(text("VeskHeroOwn/mHeroOwnContent"), "18/24");
    EXPECT_EQ(countNamed("onButtonMiniBuyHeroClicked"), 6);
    std::set<std::string> keys;
    // The buttons are tapped backwards so that the list ends up with the sorting of button 1,
    // which the check for falling ids below needs.
    for (const int button : {5, 4, 3, 2, 1}) {
        tap("onSortClicked");
        tap("onSortButtonClicked" + std::to_string(button));
        keys.insert(text("VeskHeroOwn/mSortLabel"));
    }
    EXPECT_EQ(keys.size(), 5) << "each sorts by its own";
    tap("onViewClicked");
    const Ids order = cardIds("VeskHeroOwn");
    EXPECT_TRUE(std::ranges::is_sorted(order, std::greater()));
    find<ScrollView>("mScrollView")->setOffset({-440, 0});

    tap(findNamed(cards("VeskHeroOwn")[3], "mHeroButton"));
    EXPECT_EQ(heroAt(scene()->heroIndex)("id").number(), order[3]);
    // The level changes while the hero's own page is open. On the way back the card must show it,
    // though order and scroll position stay.
    setStore("C16000.hero_list." + std::to_string(scene()->heroIndex) + ".level.cur", 77);
    back();
    settle();
    EXPECT_EQ(dynamic_cast<Label*>(findNamed(cards("VeskHeroOwn")[3], "mLevel"))->text(), "77");
    EXPECT_EQ(cardIds("VeskHeroOwn"), order);
    EXPECT_EQ(find<ScrollView>("mScrollView")->offset().x, -440);
    // The view chosen with onViewClicked is kept too, on each of the 18 cards.
    EXPECT_EQ(countNamed("mHeroSpecNode"), 18);

    tap("onMode1Clicked");
    EXPECT_EQ(text("VeskHeroOwn/mHeroOwnContent"), "4/12");
    EXPECT_EQ(find<ScrollView>("mScrollView")->offset().x, 0) << "the reserve has a place of its own";
    tap("onMode0Clicked");
    EXPECT_EQ(find<ScrollView>("mScrollView")->offset().x, -440);
    // The whole walk between pages is served from the store.
    EXPECT_EQ(server.newRequests(), Requests{});
}

TEST_F(HeroRosterTest, AHeroGoesIntoTheReserveAfterAQuestionAndReturnsWithout)
{
    openScene(Mode::kOwnHeroes);
    tap("onSortClicked");
    tap("onSortButtonClicked1");
    const int64_t id = cardIds("VeskHeroOwn")[0];
    const auto toggle = [&](size_t place) { tap(findNamed(cards("VeskHeroOwn")[place], "mActivateButton")); };

    // The refusal answers the first question with a second one; declining that leaves the hero in
    // its place.
    server.refuse("A16019", "334");
    toggle(0);
    tap("Popup2Full/mButton0");
    tap("Popup2Full/mButton1");
    EXPECT_EQ(cardIds("VeskHeroOwn")[0], id);

    server.forget("A16019");
    // Opens the sort buttons on purpose: the move has to close them, as checked below.
    tap("onSortClicked");
    toggle(0);
    tap("Popup2Full/mButton0");
    EXPECT_FALSE(shown("mSortButtons"));
    EXPECT_EQ(server.last("A16019").number("hid"), id);
    EXPECT_EQ(server.last("A16019").text("opt"), "2");
    tap("onMode1Clicked");
    // In the reserve the hero stands last, though it led the other list.
    EXPECT_EQ(cardIds("VeskHeroOwn").back(), id);
    EXPECT_EQ(countNamed("mHeroStatusText"), 5);
    EXPECT_FALSE(says("Ready"));

    // The first card of the reserve is another hero than the one just moved. It returns without a
    // question, which brings the five back to four.
    toggle(0);
    EXPECT_EQ(server.last("A16019").text("opt"), "1");
    EXPECT_EQ(text("VeskHeroOwn/mHeroOwnContent"), "4/12");
}

TEST_F(HeroRosterTest, AReserveWithoutSlotsSellsOneAndShowsIt)
{
    changeEmpire([](Empire& empire) {
        // No slots in the reserve, and a list cut to two heroes of whom none is in it, hence 0/1
        // after the purchase.
        empire["C16000"]["step9"] = 0;
        empire["C16000"]["hero_list"].resize(2);
    });
    openScene(Mode::kOwnHeroes);
    tap("onMode1Clicked");
    tap("onButtonUnlockHeroClicked");
    tap("Popup2Full/mButton0");
    EXPECT_EQ(text("VeskHeroUnlockResultPopup/mNum"), "+1");
    tap("mConfirmButton");
    EXPECT_EQ(server.newRequests(), (Requests{"A16013", "A16022", "A16000"}));
    EXPECT_EQ(text("VeskHeroOwn/mHeroOwnContent"), "0/1");
}

TEST_F(HeroRosterTest, ARefusedListChangesNoModeAndHundredsOfCardsAreThereAtOnceTheSecondTime)
{
    changeEmpire([](Empire& empire) {
        // The numbers run from 1 to 40 and start over; 300 of them and the 18 at hand make 318
        // cards.
        for (int i = 0; i < 300; ++i)
            empire["C16000"]["hero_list"].append(empire.recruit(i % 40 + 1, 1));
    });
    openScene(Mode::kOwnHeroes);
    // The first time the cards come bit by bit under a loading bar, so the count has to wait for
    // its end.
    ASSERT_TRUE(waitUntil([] { return !waiting().hasLoadingBar(); }));
    EXPECT_EQ(cards("VeskHeroOwn").size(), 318u);

    server.refuse("A16064", "101");
    tap("mTabSub2");
    EXPECT_EQ(scene()->mode(), Mode::kOwnHeroes);
    back();
    // There is no settle() in between: the cards must be there as soon as goBack() returns.
    scene()->showHero(0);
    scene()->goBack();
    EXPECT_FALSE(waiting().hasLoadingBar());
    EXPECT_EQ(cards("VeskHeroOwn").size(), 318u);
}

TEST_F(HeroRosterTest, EachPurposeOffersItsOwnHeroes)
{
    // Signing in is enough, as the heroes are written straight into the store and the popup opens
    // over whatever scene runs.
    signIn();
    // 1 to 6 by their letters; 7 holds the job, and 8 is taken.
    for (int id = 1; const char* status : {"N", "F", "P", "H", "E", "S", "N", "N"}) {
        Json::Value hero = specialHeroRecord(id, id);
        hero["status"] = status;
        storeTree()["C16000"]["hero_list"].append(hero);
        ++id;
    }
    // The ids fall because the popup sorts by recruitment. 7, the current hero, is missing from
    // each list, as are 5 and 6. 8 is still offered except for expeditions and transfers.
    const std::pair<int, Ids> cases[] = {
        {VeskHeroSelect::kFleet, {8, 2, 1}},      {VeskHeroSelect::kGovernor, {8, 4, 3, 1}},
        {VeskHeroSelect::kGift, {8, 4, 3, 2, 1}}, {VeskHeroSelect::kHyperResearch, {8, 4, 3, 1}},
        {VeskHeroSelect::kExpedition, {1}},       {VeskHeroSelect::kTransfer, {4, 3, 2, 1}},
    };
    for (const auto& [purpose, ids] : cases) {
        SCOPED_TRACE(purpose);
        int picked = 0;
        // The reference keeps the popup alive after it has closed, so its choice can still be
        // asked for at the end.
        const Ref<VeskHeroSelect> popup = sharedPopups().heroSelectPopup(runningScene(), kSortByRecruitment);
        popup->purpose = purpose;
        popup->setCurHeroID(7);
        popup->setUnableHeroID(2, 8);
        popup->setUnableHeroID(3, 1);
        // Gives -1 if the popup is still open when the callback comes, so the check of the id also
        // proves that it closes first.
        popup->setSelectHeroCallback({&session(), [&](int id) { picked = popups().hasPopup() ? -1 : id; }});
        frame(2);
        settle();
        EXPECT_EQ(cardIds("VeskHeroSelect"), ids);
        EXPECT_EQ(countNamed("mActivateButton"), 0);
        tap(findNamed(cards("VeskHeroSelect")[0], "mHeroButton"));
        EXPECT_EQ(picked, ids[0]);
        EXPECT_EQ(popup->selectedHeroId(), ids[0]);
    }
}

TEST_F(HeroRosterTest, WhoJoinedInTheShopIsThereOnTheWayBack)
{
    constexpr int kReactorCell = 121;
    const struct {
        int mode;
        const char *reply, *list, *count;
    } cases[] = {{Mode::kOwnHeroes, "C16000", "hero_list", "mHeroOwnContent"},
                 {Mode::kOwnTrons, "C16100", "tron_list", "mTronOwnContent"}};
    changeEmpire([](Empire& empire) { empire.addItem(kReactorCell, -empire.itemNumber(kReactorCell)); });
    for (const auto& [mode, reply, list, count] : cases) {
        openScene(mode);
        const int before = std::stoi(text(count));
        tap("mBtnApCharge");
        confirm();
        changeEmpire([&](Empire& empire) {
            // A copy of the first entry makes a complete record, which then needs an id of its
            // own.
            Json::Value joined = empire[reply][list][0];
            joined["id"] = 9999;
            empire[reply][list].append(joined);
        });
        tap("mBack");
        tap("mBack");
        EXPECT_FALSE(offers().inShop);
        // std::stoi stops at the slash, so "19/24" counts as 19.
        EXPECT_EQ(std::stoi(text(count)), before + 1) << list;
        back();
    }
}

TEST_F(HeroRosterTest, TheTabsOfTronPartsStandInPlaceOfThoseThatAScenesLayoutHas)
{
    // This layout brings a node with the name of the tabs. Showing the exters must leave one such
    // node and not two.
    provide("ccb/hero/VeskHero2.xml", "<layout><node name='mBodyNode'/><node name='mLeftTabNode'/></layout>");
    // The bare layout lacks most of what the scene looks for, which would otherwise count against
    // the test.
    mayMissThings = true;
    openScene(Mode::kOwnHeroes);
    EXPECT_EQ(countNamed("mLeftTabNode"), 0);
    scene()->showPage(Mode::kOwnExters);
    EXPECT_EQ(countNamed("mLeftTabNode"), 1);
}
