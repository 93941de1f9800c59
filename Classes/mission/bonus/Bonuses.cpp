/*
 * Joins the server's entries with the data file and keeps them in a map, whose key order gives the
 * positions used elsewhere. An entry whose id the file lacks is skipped.
 */
#include "mission/bonus/Bonuses.h"

#include "data/DataFiles.h"
#include "data/DataText.h"
#include "mission/MissionRecord.h"

// With step 3, days 0 to 2 are received, day 3 is receivable while reward is 1, and day 4 is
// later.
BonusType::DayStatus BonusType::statusOf(int day) const
{
    return day < step ? kReceived : day == step && reward == 1 ? kReceivable : kLater;
}

Bonuses::Bonuses()
{
    loadXmlDoc(mFile, "vqdata_dailybonus.xml");
}

void Bonuses::sortByCategory(const JsonView& list)
{
    // Category 3 with id 12 gives key 3000012; ids must stay below the unit to keep categories
    // apart.
    constexpr int64_t kCategoryUnit = 1'000'000;
    for (const JsonView entry : list) {
        BonusType bonus{entry("id").integer(), daysReceived(entry), entry("reward").integer()};
        bonus.days = childByKey(mFile.child("bonusdatas"), "bonus", "id", bonus.id);
        if (!bonus.days)
            continue;
        bonus.category = numberOf(bonus.days, "category");
        for (const pugi::xml_node& day : bonus.days.children("data"))
            bonus.lastDay = numberOf(day, "day");
        const bool isFinishedNewbie = bonus.category == BonusType::kNewbie && bonus.step >= bonus.lastDay;
        // Only the first sort can raise this, so a bonus finished later keeps its place.
        mHidesFinishedNewbie |= isFinishedNewbie && mFirstSort;
        if (!isFinishedNewbie || !mHidesFinishedNewbie)
            mBonuses[bonus.category * kCategoryUnit + bonus.id] = bonus;
    }
    mFirstSort = false;
}

const BonusType* Bonuses::at(int position) const
{
    return position >= 0 && position < size() ? &std::next(mBonuses.begin(), position)->second : nullptr;
}

int Bonuses::firstReceivable() const
{
    for (int position = 0; position < size(); ++position)
        if (at(position)->reward == 1)
            return position;
    return 0;
}
