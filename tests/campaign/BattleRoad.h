#pragma once

#include "tests/support/Game.h"
#include "warprocess/VeskWarProcessScene.h"

/// For modes whose battles are fought through the war room.
class BattleRoad : public GameTest
{
protected:
    /// Attacks from the war room and taps on, through replay and results, until this is shown.
    void fightUntil(const std::string& name)
    {
        tap("VeskWarSituationRoom/onButtonWarStartClicked");
        goOnUntil(name);
    }

    void goOnUntil(const std::string& name)
    {
        for (int step = 0; step < 300 && !shown(name); ++step) {
            Node* skip = find("onButtonSkipClicked");
            if (popups().hasPopup())
                back();
            else if (skip && whyUntouchable(skip).empty())
                tapAt(middleOf(skip));
            wait(1);
        }
        ASSERT_TRUE(shown(name));
        settle();
    }

    /// For ScriptedServer::change: the reply brings a new level, too.
    static void reachLevel(Json::Value& reply) { reply["info"]["level_up"]["cur"] = 35; }

    /// Taps through a story, and says how many scenes it had.
    int readStory()
    {
        int scenes = 0;
        for (; shown("VeskWarGuide") && scenes < 20; ++scenes) {
            tapAt({30, 30});
            wait(0.1f);
        }
        settle();
        return scenes;
    }

    template <class T> std::vector<T*> all() const
    {
        std::vector<T*> found = GameTest::all<T>();
        std::erase_if(found, [](const T* one) { return !one->isShown(); });
        return found;
    }
};
