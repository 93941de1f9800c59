// The bonuses that come day by day. "C01200"."bonus" lists those that run; "bonuses" keeps how far each has come.

#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Schedule.h"

namespace
{
constexpr int kNewbie = 1, kFestival = 2, kSupplies = 3, kSpecial = 4;
// A round takes 17 days: phase 0 is the festival, phase 1 the special bonus.
const Schedule kFestivals("bonus", {10 * kDay, 7 * kDay});

pugi::xml_node dayOf(Empire& empire, int64_t bonus, int64_t step)
{
    // Steps count the days received, from 0, while the table's days count from 1: step 0 looks for
    // day 1. Behind the last day there is no row, which the callers take as the end of the bonus.
    return rowWith(empire.tables().record("vqdata_dailybonus", bonus), "day", step + 1);
}

/// A festival starts afresh with each round of the schedule, the supplies after their last day.
Json::Value& progress(Empire& empire, int bonus)
{
    Json::Value& kept = empire["bonuses"][std::to_string(bonus)];
    const int64_t round = bonus == kFestival || bonus == kSpecial ? kFestivals.turn(empire).round : 0;
    // "day" is the day of the last reward. Supplies that were finished today therefore stay at
    // their end until tomorrow and only then go back to step 0.
    const bool isThrough =
        !dayOf(empire, bonus, kept["step"].asInt64()) && kept["day"].asInt64() != empire.now() / kDay;
    // The newbie bonus has round 0 for good and isn't a supply, so it never starts again. A new
    // round sets back the step but not the day: who received this bonus today still waits until
    // tomorrow.
    if (kept["round"].asInt64() != round || (bonus == kSupplies && isThrough))
        kept["step"] = 0;
    kept["round"] = whole(round);
    return kept;
}

void listBonuses(Empire& empire, int64_t)
{
    const Schedule::Turn turn = kFestivals.turn(empire);
    const int festival = turn.phase == 0 ? kFestival : kSpecial;
    Json::Value list = Json::arrayValue;
    for (const int bonus : {kNewbie, festival, kSupplies}) {
        const Json::Value kept = progress(empire, bonus);
        Json::Value entry;
        entry["id"] = bonus;
        entry["step"] = kept["step"].asInt();
        // 1 only while the table has a day for this step and nothing of this bonus was received
        // today.
        entry["reward"] =
            dayOf(empire, bonus, kept["step"].asInt()) && kept["day"].asInt64() != empire.now() / kDay ? 1 : 0;
        entry["left"] = whole(bonus == festival ? turn.left : 0);
        list.append(entry);
    }
    empire["C01200"]["bonus"] = list;
}

/// "bonus" holds two numbers: whether today's supply drop waits, and how many have been received.
PracticeReply supplyDrop(Empire& empire, const PracticeRequest&)
{
    Json::Value& bonus = empire.info()["user"]["bonus"];
    int waits = 0;
    int received = 0;
    // "1 12" means that a drop waits and twelve were received; the ten drops repeat, so the
    // thirteenth is number 2, the 15000 mineral. Writing "0 13" afterwards keeps it from being
    // received twice.
    if (sscanf(bonus.asCString(), "%d %d", &waits, &received) != 2 || !waits)
        return PracticeReply::refuse(refusal::kNotPossible);
    const struct {
        int image;
        Goods goods;
    } drops[] = {
        {151, {.gold = 20000}},
        {121, {.item = 121, .itemNumber = 1}},
        {152, {.mineral = 15000}},
        {506, {.item = 506, .itemNumber = 1}},
        {153, {.element1 = 200}},
        {205, {.item = 205, .itemNumber = 5}},
        {154, {.element2 = 200}},
        {121, {.item = 121, .itemNumber = 2}},
        {507, {.item = 507, .itemNumber = 1}},
        {156, {.crystal = 100}},
    };
    empire.gain(drops[received % std::size(drops)].goods);
    bonus = "0 " + std::to_string(received + 1);
    return {};
}

PracticeReply receive(Empire& empire, const PracticeRequest& request)
{
    if (request.text("bid").empty())
        return supplyDrop(empire, request);
    // Judged by the list that listBonuses wrote last, so a bonus that isn't running now, or has no
    // reward today, is refused.
    const Json::Value* bonus = find(empire["C01200"]["bonus"], "id", request.number("bid"));
    if (!bonus || (*bonus)["reward"].asInt() != 1)
        return PracticeReply::refuse(refusal::kGone);
    const int id = (*bonus)["id"].asInt(), step = (*bonus)["step"].asInt();
    const pugi::xml_node day = dayOf(empire, id, step);
    // A row with "num" gives an item, and its "image" is then the item's id as well. Other rows
    // give no item.
    const Goods goods{.gold = number(day, "gold"),
                      .mineral = number(day, "mineral"),
                      .crystal = number(day, "crystal"),
                      .item = day.child("num") ? static_cast<int>(number(day, "image")) : 0,
                      .itemNumber = number(day, "num")};
    empire.gain(goods);
    Json::Value& kept = progress(empire, id);
    kept["step"] = step + 1;
    // Marks today as received; the next listing reads this and shows no reward until the day
    // changes.
    kept["day"] = whole(empire.now() / kDay);

    Json::Value data;
    data["step"] = whole(number(day, "image"));
    data["step2"] = whole(goods.gold + goods.mineral + goods.itemNumber);
    data["step3"] = whole(goods.crystal);
    return data;
}

const FeatureHooks kBonusHooks("bonuses", {.passTime = listBonuses});
const Answers kBonusAnswers{{"A12910", receive}};
} // namespace
