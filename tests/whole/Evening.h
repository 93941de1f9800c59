#pragma once

#include "engine/controls/ScrollView.h"
#include "practice/shared/Grants.h"
#include "practice/shared/Tally.h"
#include "start/screens/WaysIn.h"
#include "tests/campaign/BattleRoad.h"
#include "tests/whole/News.h"
#include "tests/whole/Places.h"

/// The veteran plays by taps from the hub against the honest galaxy, while news arrives.
class Evening : public BattleRoad
{
protected:
    void TearDown() override { look(); }

    /// Drags the list around it until it can be seen.
    void reachAndTap(Node* button)
    {
        const Ref<Node> held = button;
        ASSERT_TRUE(button);
        const ScrollView* list = ScrollView::around(button);
        for (int drags = 0; drags < 20 && list && !ScrollView::showsAt(middleOf(button), button); ++drags) {
            const Rect box = list->worldBox();
            const Point middle{box.x + box.width / 2, box.y + box.height / 2};
            const Point half{(middleOf(button).x > middle.x ? 1 : -1) * box.width / 4, 0};
            drag(middle + half, middle - half * 0.5f);
            wait(2);
        }
        tap(button);
        look();
    }

    void reachAndTap(const std::string& name)
    {
        ASSERT_TRUE(waitUntil([&] { return shown(name); })) << name;
        reachAndTap(find(name));
    }

    /// The next reply brings a level, a title and, the first five times, a finished mission.
    void prepareNews()
    {
        constexpr const char* kDailyDeeds[] = {"A16069", "A04200", "A03000", "A07100", "A16114"};
        prepareEmpire([deed = kDailyDeeds[mNewsPrepared++ % std::size(kDailyDeeds)]](Empire& empire) {
            for (const int level = empire.level(); empire.level() == level;)
                empire.gainFame(100);
            const auto isNew = [&](pugi::xml_node title) { return !hasTitle(empire, number(title, "id")); };
            grantTitle(empire, number(empire.tables().file("vqdata_nick").find_child(isNew), "id"));
            tally(empire, deed, 10);
        });
    }

    void look()
    {
        EXPECT_EQ(flaws(std::exchange(log, {})), std::vector<std::string>());
        news.look();
    }

    /// One look at the screen, and a tap on what takes the replay or a popup on.
    void goOn()
    {
        look();
        readStory();
        if (Node* control = firstToTap())
            tapAt(middleOf(control));
        else if (topmost() != runningScene() && whyDeaf().empty())
            back();
        wait(1);
    }

    Node* firstToTap() const
    {
        for (const char* name : {"onButtonSkipClicked", "mConfirmButton", "mButtonConfirm", "mConfirmBtn", "mCardBtn2",
                                 "onSkipButtonClicked"})
            if (Node* control = find(name); control && whyUntouchable(control).empty())
                return control;
        return nullptr;
    }

    /// Goes on until this has stood free for some seconds.
    bool comesToRestAt(const std::string& name)
    {
        for (int step = 0, calm = 0; step < 150; ++step) {
            look();
            const bool free = shown(name) && !shown("VeskWarSituationRoom") && whyDeaf().empty() &&
                              !shown("mConfirmButton") &&
                              (topmost() == runningScene() || shown("VeskConquerRewardSelectPopup"));
            if (calm = free ? calm + 1 : 0; calm == 4)
                return true;
            if (free)
                wait(1);
            else
                goOn();
        }
        return false;
    }

    /// Taps this with news in its reply, and reads all that follows.
    void tapWithNews(const std::string& name, const std::string& screen)
    {
        const int levels = news.brought[NewsCount::kLevel];
        prepareNews();
        tap(name);
        ASSERT_TRUE(comesToRestAt(screen)) << name << ": " << topmost()->name() << " " << whyDeaf();
        EXPECT_EQ(news.brought[NewsCount::kLevel], levels + 1) << name;
        EXPECT_EQ(news.told, news.brought) << name;
    }

    NewsCount news{server};

private:
    size_t mNewsPrepared = 0;
};
