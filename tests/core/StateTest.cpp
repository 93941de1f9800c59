/*
 * Runs the game's shared services against made-up player state and checks what they answer. A test
 * fills the JSON store, a whole branch through storeTree() or one path through setStore(), and
 * then asks a service that reads it. Files go in through provide() before the code that loads them
 * runs, and wait() and frame() move time on, so the order of the steps within a test matters.
 */
#include "core/VeskSound.h"
#include "engine/services/Settings.h"
#include "engine/services/Sound.h"
#include "tests/core/CoreTest.h"

#include <pugixml.hpp>

#include <cmath>

using StateTest = CoreTest;

TEST_F(StateTest, TheStoreBearsWhateverAServerSends)
{
    storeTree()["x"] = json(R"({"digits": "9000000000", "list": [4, {"a": "b"}], "word": "abc"})");
    for (const auto& [path, number] : {std::pair<const char*, int64_t>("x.digits", 9000000000),
                                       {"x.list.0", 4},
                                       {"x.list.2", 0},
                                       {"x.list.-1", 0},
                                       {"x.list", 0},
                                       {"x.word", 0},
                                       {"x.word.deeper", 0},
                                       {"y.z", 0}})
        EXPECT_EQ(store(path).number(), number) << path;
    // Each figure must be above INT64_MAX / 16 to pass, yet at most INT64_MAX / 2, or adding it to
    // itself would overflow. 18446744073709551615 would turn into -1 if it were simply cast to a
    // signed 64-bit number.
    storeTree()["large"] = json(R"([1e30, 9223372036854775807, 18446744073709551615, "99999999999999999999"])");
    for (const JsonView& large : store("large"))
        EXPECT_GT(large.number() + large.number(), INT64_MAX / 8) << "it stays large, and a sum doesn't overflow";
    EXPECT_EQ(store("large.1").id(), INT64_MAX) << "ids are no figures";
    storeTree()["endless"] = json(R"(["1e999", "-inf", "nan"])");
    storeTree()["endless"].append(INFINITY); // what newer JSON libraries make of 1e999
    for (const JsonView& endless : store("endless"))
        EXPECT_LT(std::abs(endless.real()), 1e20) << endless.text();
    EXPECT_EQ(list(store("x.list").text(), store("x.list.1.a").text()), list("", "b"));
    EXPECT_FALSE(store("x.word").begin() != store("x.word").end());
    setStore("x.word.deeper", 1);
    setStore("x.list.0", 5);
    EXPECT_EQ(list(store("x.word").text(), store("x.list.0").text()), list("abc", "5"));
}

TEST_F(StateTest, CardsAreKeptAndRefreshedOnlyWhenTheirRecordChanged)
{
    registerLayoutClass<CachedCard>("Card");
    provide("ccb/hero/VeskTronOneNew.xml", "<layout class='Card'/>");
    storeTree()["C16100"] = json(R"({"tron_list": [{"id": "5000000001", "level": 1}, {"id": 2, "level": 1}]})");
    const Weak<CachedCard> changed = keptCards().getTronNode(5000000001), same = keptCards().getTronNode(2);
    screen->addChild(same);
    keptCards().updateTronData(false);

    setStore("C16100.tron_list.0.level", 2);
    storeTree()["C16100"]["tron_list"].append(json(R"({"id": 3})"));
    keptCards().updateTronData(false); // by a list that shows only some, and not the one that has changed
    // Hidden by hand, so that the check below shows that getTronNode() makes a kept card visible
    // again.
    same->setVisible(false);
    EXPECT_EQ(keptCards().getTronNode(5000000001), changed.get());
    EXPECT_EQ(keptCards().getTronNode(2), same.get());
    EXPECT_TRUE(changed->needsRefresh);
    EXPECT_FALSE(same->needsRefresh);
    EXPECT_TRUE(same->isVisible());
    EXPECT_EQ(keptCards().checkTronData(3), 0);
    EXPECT_TRUE(keptCards().getTronNode(3)->needsRefresh);

    // With true, a card without a parent is dropped: the first one goes, while card 2 stays
    // because it is a child of the screen.
    keptCards().updateTronData(true);
    frame();
    EXPECT_FALSE(changed) << "no list shows it";
    EXPECT_EQ(keptCards().checkTronData(2), 2);
    keptCards().initTronNodeCache();
    EXPECT_TRUE(store("C16100").empty());
    EXPECT_NE(keptCards().getTronNode(2), same.get());

    storeTree()["C16000"] = "no list";
    keptCards().initHeroNodeCache();
    EXPECT_TRUE(store("C16000").empty());
}

TEST_F(StateTest, WhatTheShopAndTheHubAskOfThePlayersState)
{
    storeTree()["info"] =
        json(R"({"time": 3000, "level": {"cur": 20}, "user": {"starter": ["7"], "crystal_pack": 7}})");
    EXPECT_TRUE(calendar().checkPackageBannerRefresh());
    // The yes given at 3000 starts a pause of 300 seconds: 3299 is one second short, 3300 is
    // enough.
    setStore("info.time", 3299);
    EXPECT_FALSE(calendar().checkPackageBannerRefresh());
    setStore("info.time", 3300);
    EXPECT_TRUE(calendar().checkPackageBannerRefresh());

    // The starter packs are a list, whose text "7" matches the number 7. The crystal pack is a
    // bare 7 instead of a list, so it doesn't count as bought.
    EXPECT_TRUE(offers().isStarterPackBought(7));
    EXPECT_FALSE(offers().isCrystalPackBought(7));
    for (const auto& [lowest, highest, valid] : {std::tuple(10, 20, true), {20, 30, true}, {21, 30, false}}) {
        pugi::xml_document package;
        package.append_child("min_lv").text() = lowest;
        package.append_child("max_lv").text() = highest;
        EXPECT_EQ(offers().isValidLevelPackage(package), valid) << lowest;
    }

    EXPECT_FALSE(popups().showServerErrorPopup());
    session().serverId = 99;
    EXPECT_TRUE(popups().showServerErrorPopup());
    EXPECT_TRUE(says(errorText(347)));
}

TEST_F(StateTest, AWaitEndsWithItsButtonEnabled)
{
    const Ref<Label> label = create<Label>();
    Button* button = addButton(screen, "enter", {});
    waiting().startWaitTime(label, button, 3);
    wait(1.1f);
    EXPECT_EQ(label->text(), "00:00:02");
    // The countdown runs on without its label and button: 2.1 of 3 seconds are gone when they are
    // given back, so the button is still disabled.
    waiting().setTimeLblAndBtn(nullptr, nullptr);
    wait(1);
    waiting().setTimeLblAndBtn(label, button);
    EXPECT_FALSE(button->isEnabled());
    wait(1);
    EXPECT_TRUE(button->isEnabled());
    EXPECT_FALSE(label->isVisible());

    waiting().startWaitTime(label, button, -4);
    wait(1.1f);
    EXPECT_TRUE(button->isEnabled());
}

TEST_F(StateTest, EveryDailyCounterStartsAnewEachDay)
{
    const int most = setting("max_planet_chn");
    EXPECT_EQ(dailyLimits().decreaseChinaLimitLeft(0, nullptr, 1), most - 1);
    EXPECT_EQ(dailyLimits().getChinaLimitLeft(0, nullptr), most - 1);
    // An old date makes the next question fall on a new day. The other counter is asked first,
    // because renewing the date for that one alone would leave counter 0 at most - 1.
    settings().setText("china_date", "20200101");
    dailyLimits().getChinaLimitLeft(1, nullptr);
    EXPECT_EQ(dailyLimits().getChinaLimitLeft(0, nullptr), most);
}

TEST_F(StateTest, SoundsFollowTheRaceAndTheOptions)
{
    mayMissThings = true; // its table has two sounds
    provide("data/ENG/vqdata_sound.xml", "<sounddata><a>a1</a><a_2>a2</a_2><b>b1</b></sounddata>");
    VeskSound* sounds = VeskSound::getInstance();
    ASSERT_TRUE(sounds->init());
    setStore("info.user.r_id", 2);
    // With r_id 2 the entry with the suffix _2 is taken, so "a" plays a2. "b" has no such entry
    // and plays nothing, which leaves a2 as the last effect.
    sounds->playEffect("a");
    sounds->playEffect("b");
    EXPECT_EQ(sound().lastEffect(), "sound/a2");

    setStore("info.user.r_id", 1);
    sounds->nativePlayBGM("a", true);
    sounds->stopBGM();
    settings().setText("option_effect", "0");
    settings().setText("option_bgm", "0");
    sounds->playEffect("b");
    // Music asked for while the option is off doesn't replace the current one. That is still a1,
    // although it was stopped, and it comes back once the option is on.
    sounds->nativePlayBGM("b", true);
    EXPECT_EQ(sound().lastEffect(), "sound/a2");
    settings().setText("option_bgm", "1");
    sounds->playCurrentBgm();
    EXPECT_EQ(sound().currentMusic(), "sound/a1");
}
