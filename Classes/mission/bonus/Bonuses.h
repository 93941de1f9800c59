#pragma once

#include "core/Store.h"

#include <pugixml.hpp>

#include <cstdint>
#include <map>

/// One of the player's day-by-day bonuses.
struct BonusType {
    enum Category { kNewbie = 1, kEvent, kDaily, kSecondEvent };
    enum DayStatus { kReceivable, kLater, kReceived };

    int id = 0;
    int step = 0;   ///< days received
    int reward = 0; ///< 1 while the next day can be received
    int category = 0;
    int lastDay = 0;
    pugi::xml_node days;

    /// Days count from 0.
    DayStatus statusOf(int day) const;
};

/// The server's list of bonuses joined with the data file, by category and id.
class Bonuses
{
public:
    Bonuses();

    /// None is ever dropped; but a newcomer's bonus that was finished at the first time stays out.
    void sortByCategory(const JsonView& list);
    int size() const { return static_cast<int>(mBonuses.size()); }
    /// Null when there are fewer.
    const BonusType* at(int position) const;
    /// The position of the first that can be received, or 0.
    int firstReceivable() const;

private:
    pugi::xml_document mFile;
    std::map<int64_t, BonusType> mBonuses;
    bool mFirstSort = true, mHidesFinishedNewbie = false;
};
