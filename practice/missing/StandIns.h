/*
 * Builds ready-made answers for features that need only an inventory or a plain battle. The two
 * battle makers return a function that draws up the player's side, adds opponents and fights.
 */
#pragma once

#include "practice/battle/Fights.h"

inline PracticeReply withInventory(Empire& empire, const PracticeRequest& = {})
{
    Json::Value data;
    data["inventory"] = empire["C14000"]["inventory"];
    return data;
}

inline Answers::Answer againstRival(int warType, int actionPoints)
{
    /* Captured by value, since the answer is called long after `againstRival` has returned. */
    return [=](Empire& empire, const PracticeRequest& request) {
        Json::Value order = ownSide(empire, request, warType);
        /* `front` needs a rival of the other race; the table is built with both. */
        addRival(empire, order, rivalsNear(empire.level(), 1, otherRace(empire)).front());
        return fight(empire, order, actionPoints);
    };
}

inline Answers::Answer againstPirates(int warType)
{
    return [=](Empire& empire, const PracticeRequest& request) {
        Json::Value order = ownSide(empire, request, warType);
        addEnemies(empire, order, kPirateRace, 4, 80);
        Json::Value captain;
        captain["image"] = 107;
        captain["grade"] = 0;
        captain["skill_id"] = 42;
        order["target_hero_list"].append(orderedHero(0, captain, 19));
        return fight(empire, order);
    };
}
