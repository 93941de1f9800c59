/*
 * Puts a battle record into the store, pushes the scene that plays it, and lets a test run it to
 * its end. Tests change `record` first and call replay() afterwards, because the record is stored
 * as it stands at that moment.
 */
#pragma once

#include "tests/support/Game.h"
#include "warprocess/VeskWarProcessScene.h"
#include "warprocess/actors/VeskWarEntityFleet.h"
#include "warprocess/actors/VeskWarEntityManager.h"
#include "warprocess/screen/VeskWarProcess.h"

/// The signed-in game, and a record of one round in which the own fleet at 11 wipes out the enemy at 12.
class ReplayFixture : public GameTest
{
protected:
    ReplayFixture() { signIn(); }

    // The scene goes on top of whatever is running, so a test with several battles has to pop
    // those it is done with.
    void replay(int warType, const WarReplay& options = {})
    {
        storeTree()["C07100"] = record;
        director().push(create<VeskWarProcessScene>(warType, options));
        frame();
    }
    // False means the battle was still running when the limit of 600 was reached, so callers check
    // the result.
    bool playToEnd()
    {
        return waitUntil([] { return screen()->hasEnded(); }, 600);
    }
    static VeskWarProcess* screen() { return VeskWarProcessScene::runningScreen(); }
    static VeskWarEntityManager& war() { return *VeskWarEntityManager::getInstance(); }

    // The own fleet falls from 12 ships to 7 and the enemy loses 12 of 12. A hero's "assign" is
    // matched with a fleet's id: "3" has a fleet here, "1" has none.
    Json::Value record = json(R"({
        "init": {
            "my_info": {"m_fleet": [{"id": "3", "pos": "11", "type": 1101, "number": 12, "rate": 3}]},
            "target_info": {"t_race": 2, "t_eid": 301, "b_a": 1,
                            "t_fleet": [{"id": 0, "pos": 12, "type": 1311, "number": 12, "rate": 2}]}},
        "my_hero_list": [{"assign": "3", "grade": "5", "image": "501", "level": "38"},
                         {"assign": "1", "grade": "3", "image": "303", "level": "0"}],
        "process": [{"msg": []}, {"m_fleet": [{"pos": 11, "number": 7}], "msg": [
            {"type": 1, "attack_side": 2, "attack_id": 12, "defence_id": 11, "destroy": 5, "damage": 90,
             "weapon_id": 2101, "weapon_type": 1},
            {"type": 1, "attack_side": 1, "attack_id": 11, "defence_id": 12, "destroy": 12, "damage": 500,
             "weapon_id": 2201, "weapon_type": 2}]}],
        "result": {"result": 1}})");
};
