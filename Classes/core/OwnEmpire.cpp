/*
 * Answers questions about the player's empire from the store. Each call reads anew and nothing is
 * kept here, so an answer is as fresh as what the store holds. Only spendItems writes, and it
 * changes a single number in place.
 */
#include "core/OwnEmpire.h"

#include "core/Format.h"
#include "core/StoreWriting.h"
#include "core/StoredClock.h"
#include "engine/services/Log.h"

#include <algorithm>

int64_t ownEmpireId()
{
    return store("login.empire_id").id();
}

std::string ownEmpireName()
{
    return urlDecode(store("info.user.e_name").text());
}

int ownRace()
{
    return store("info.user.r_id").integer();
}

int ownLevel()
{
    return store("info.level.cur").integer();
}

int64_t ownFleetPower()
{
    return store("info.user.fleet_power").number();
}

TutorialState tutorialState()
{
    constexpr int kComplete = 2;
    const JsonView mission = store("info.tutorial_mission");
    const int status = mission("status").integer();
    // A mission without a positive id counts as none, and so does a status above 2.
    if (mission("id").integer() <= 0 || status > kComplete)
        return TutorialState::None;
    return status == kComplete ? TutorialState::Complete : TutorialState::Running;
}

std::string settingOfEmpire(const std::string& key)
{
    return key + std::to_string(store("info.user.e_id").id());
}

int64_t secondsSince(const JsonView& time)
{
    // Both times are cut to unsigned 32 bits and subtracted in 64, so a time still ahead comes out
    // negative instead of wrapping: 100 - 160 gives -60.
    return int64_t{static_cast<uint32_t>(store("info.time").number())} - static_cast<uint32_t>(time.number());
}

int64_t boosterLeft(const std::string& booster)
{
    return secondsUntil(store("info.booster").at(booster).number());
}

int64_t hourlyRate(double delta, double period)
{
    constexpr double kLargest = 1e18; // the server's figures may be anything; this still fits a whole number
    // A delta of 50 in each 600 seconds gives 50 * 3600 / 600 = 300. A period of 0 or less gives
    // 0, and the clamp comes before the cast because casting a double that doesn't fit is
    // undefined.
    return period > 0 ? static_cast<int64_t>(std::clamp(delta * 3600 / period, -kLargest, kLargest)) : 0;
}

int64_t itemsIn(const JsonView& inventory, int item)
{
    return entryWithId(inventory, item)("number").number();
}

void spendItems(const std::string& inventory, int item, int64_t count)
{
    // An item that the inventory doesn't list is left alone. The index found here becomes part of
    // the path that is written.
    if (const int index = indexOfId(store(inventory), item); index >= 0)
        putStore(format("%s.%d.number", inventory.c_str(), index),
                 Json::Int64{itemsIn(store(inventory), item) - count});
}
