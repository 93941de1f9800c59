/*
 * Keeps an empire as one JSON tree and changes it in place, with levels and heroes read from the
 * game's tables. `pay` checks a whole price, then hands its negative to `gain`, which reaches the
 * purses through `kPurses` and the stores through `addItem`. `passTime` moves the clock that
 * boosters and new heroes go by. The public constructor completes a new empire once, while
 * `restored` takes a saved tree as it stands. The counters for ids and chance lie in the tree too,
 * so an earlier tree brings back their earlier state.
 */
#include "practice/world/Empire.h"

#include "core/Refusals.h"
#include "engine/services/Http.h"

#include <algorithm>
#include <random>

// The pointer leads into the list itself, so it must not be used after the entry is removed.
Json::Value* find(Json::Value& list, const char* field, int64_t value)
{
    for (Json::Value& entry : list)
        if (entry[field].asInt64() == value)
            return &entry;
    return nullptr;
}

Json::Value takeOut(Json::Value& list, int64_t id)
{
    Json::Value taken;
    for (Json::ArrayIndex i = 0; i < list.size() && taken.isNull(); ++i)
        if (list[i]["id"].asInt64() == id)
            list.removeIndex(i, &taken);
    return taken;
}

bool holds(const Json::Value& list, int64_t value)
{
    return std::any_of(list.begin(), list.end(), [&](const Json::Value& entry) { return entry.asInt64() == value; });
}

Goods resourcesOf(const pugi::xml_node& record, int64_t item, int64_t itemNumber)
{
    return {.ap = number(record, "ap"),
            .gold = number(record, "gold"),
            .mineral = number(record, "mineral"),
            .element1 = number(record, "element1"),
            .element2 = number(record, "element2"),
            .element3 = number(record, "element3"),
            .dark = number(record, "dark"),
            .item = static_cast<int>(item),
            .itemNumber = itemNumber};
}

Empire::Empire(Json::Value tree, Tables& tables) : mTree(std::move(tree)), mTables(tables)
{
    // A saved name is already escaped, and saved heroes are already full records, which is why
    // `restored` skips these steps.
    info()["user"]["e_name"] = escapeQuery(info()["user"]["e_name"].asString());
    recruitNamedHeroes();
    // Adding no fame still works out the level, its bounds and its grants from the fame at the
    // start. The announcement this may leave is then removed, so the start isn't reported as a
    // rise.
    gainFame(0);
    info().removeMember("level_up");
}

Empire Empire::restored(Json::Value tree, Tables& tables)
{
    Empire empire(tables);
    empire.mTree = std::move(tree);
    return empire;
}

/// The start of an empire names its heroes by their number in the game's table: {"hero": 7, "level": 12, ...}.
void Empire::recruitNamedHeroes()
{
    for (const char* list : {"hero_list", "hero_list2"}) {
        for (Json::Value& entry : mTree["C16000"][list]) {
            Json::Value record = recruit(entry["hero"].asInt(), entry["level"].asInt());
            // Further fields of the entry win over the table's values, so they must be copied
            // before the entry is overwritten.
            for (const std::string& field : entry.getMemberNames())
                if (field != "hero" && field != "level")
                    record[field] = entry[field];
            entry = record;
        }
    }
}

bool Empire::isBoosted(const char* booster)
{
    return info()["booster"][booster].asInt64() > now();
}

int64_t Empire::nextEnding()
{
    // "rws"."time" and the event's "left" count seconds from now, while boosters hold the moment
    // itself. At least 1 second is added, so the result is later than now even when a count stands
    // at 0.
    int64_t next = now() + std::max<int64_t>(info()["rws"]["time"].asInt64(), 1);
    for (const Json::Value& end : info()["booster"])
        if (end.asInt64() > now())
            next = std::min(next, end.asInt64());
    if (const Json::Value& event = mTree["dailyevent"]; event.isObject())
        next = std::min(next, now() + std::max(std::atoi(event["left"].asString().c_str()), 1));
    return next;
}

void Empire::passTime(int64_t now)
{
    // A clock that goes back yields nothing, but the time is still set to the given moment.
    const int64_t passed = std::max<int64_t>(now - this->now(), 0);
    info()["time"] = static_cast<Json::Int64>(now);
    for (const char* name : {"ap", "gold", "mineral", "element"}) {
        Json::Value& yield = info()["resource"][name];
        const int64_t period = std::max<int64_t>(yield["max_time"].asInt64(), 1);
        // "left_time" holds the seconds already waited: with a period of 300, 250 waited and 700
        // passed, 950 seconds give 3 yields and leave 50 for the next call.
        const int64_t waited = yield["left_time"].asInt64() + passed;
        const int64_t times = waited / period;
        yield["left_time"] = static_cast<Json::Int64>(waited % period);
        if (name == std::string("ap")) {
            // Growth stops at the maximum, but points above it, as `gain` may leave them, aren't
            // cut: with 120 of 100 the room is 0.
            const int64_t room = std::max<int64_t>(yield["max"].asInt64() - yield["cur"].asInt64(), 0);
            yield["cur"] = static_cast<Json::Int64>(yield["cur"].asInt64() + std::min(times, room));
        } else if (name == std::string("element")) {
            for (const char* kind : {"1", "2", "3"}) {
                Json::Value& amount = yield[std::string("rare") + kind];
                amount =
                    static_cast<Json::Int64>(amount.asInt64() + times * yield[std::string("delta") + kind].asInt64());
            }
        } else {
            yield["cur"] = static_cast<Json::Int64>(yield["cur"].asInt64() + times * yield["delta"].asInt64());
        }
    }
    Json::Value& visitor = info()["user"]["hero_left_time"];
    visitor = static_cast<Json::Int64>(std::max<int64_t>(visitor.asInt64() - passed, 0));
}

void Empire::endBoosters()
{
    for (Json::Value& end : info()["booster"])
        if (end.asInt64() <= now())
            end = 0;
}

namespace
{
/// Where each kind of goods lies in "info", and the error code of its shortage.
struct Purse {
    int64_t Goods::*amount;
    const char* part;
    const char* group;
    const char* name;
    const char* shortage;
};
// When several goods are short, the first in this order gives the error code.
const Purse kPurses[] = {
    {&Goods::ap, "resource", "ap", "cur", refusal::kNoActionPoints},
    {&Goods::gold, "resource", "gold", "cur", refusal::kNoGold},
    {&Goods::mineral, "resource", "mineral", "cur", refusal::kNoMinerals},
    {&Goods::crystal, "user", nullptr, "credit", refusal::kNoCrystals},
    {&Goods::element1, "resource", "element", "rare1", refusal::kNoElements},
    {&Goods::element2, "resource", "element", "rare2", refusal::kNoElements},
    {&Goods::element3, "resource", "element", "rare3", refusal::kNoElements},
    {&Goods::dark, "user", nullptr, "dark", refusal::kNoDarkMatter},
};

Json::Value& amountOf(Json::Value& info, const Purse& purse)
{
    Json::Value& part = info[purse.part];
    return purse.group ? part[purse.group][purse.name] : part[purse.name];
}
} // namespace

std::string Empire::pay(const Goods& price)
{
    for (const Purse& purse : kPurses)
        if (price.*purse.amount > amountOf(info(), purse).asInt64())
            return purse.shortage;
    // This check too must come before the taking, or a missing item would cost the player the rest
    // of the price.
    if (price.item && itemNumber(price.item) < price.itemNumber)
        return refusal::kGone;
    Goods taken;
    for (const Purse& purse : kPurses)
        taken.*purse.amount = -(price.*purse.amount);
    taken.item = price.item;
    taken.itemNumber = -price.itemNumber;
    gain(taken);
    return "";
}

void Empire::gain(const Goods& goods)
{
    for (const Purse& purse : kPurses) {
        Json::Value& amount = amountOf(info(), purse);
        amount = static_cast<Json::Int64>(amount.asInt64() + goods.*purse.amount);
    }
    if (goods.item)
        addItem(goods.item, goods.itemNumber);
}

Goods Empire::reliefFor(const Goods& least)
{
    constexpr int kTimes = 3;
    Goods relief;
    // Relief is measured by the need and not by the gap: with 40 gold and a need of 100 it is 300.
    for (const Purse& purse : kPurses)
        if (amountOf(info(), purse).asInt64() < least.*purse.amount)
            relief.*purse.amount = kTimes * least.*purse.amount;
    if (least.item && itemNumber(least.item) < least.itemNumber) {
        relief.item = least.item;
        relief.itemNumber = kTimes * least.itemNumber;
    }
    return relief;
}

/// Gives what the popup of a new level promises.
static void grantRank(Empire& empire, const pugi::xml_node& effects)
{
    const auto raise = [&](Json::Value& limit, const char* effect) {
        // The effects are added to the limits, so each level must be granted once.
        limit = static_cast<Json::Int64>(limit.asInt64() + number(effects, effect));
    };
    raise(empire.info()["resource"]["ap"]["max"], "maxap");
    raise(empire["C16000"]["step"], "maxhero");
    empire.gain({.crystal = number(effects, "cash")});
}

void Empire::gainFame(int64_t fame)
{
    Json::Value& rank = info()["level"];
    rank["fame"] = static_cast<Json::Int64>(rank["fame"].asInt64() + fame);
    int64_t begin = 0;
    int level = 1;
    // Each "exp" is the fame for one level alone, so `begin` sums them: with 100 and 200, fame 150
    // passes the first record and stops at level 2, between 100 and 300. Beyond the last record
    // the level stays at the last.
    for (const pugi::xml_node& record : mTables.file("vqdata_level").children()) {
        const int64_t need = number(record, "exp");
        level = static_cast<int>(number(record, "level"));
        // "cur" keeps the old level until the loop is over, so a leap of several levels grants
        // each of them.
        if (level > rank["cur"].asInt())
            grantRank(*this, record.child("effects"));
        rank["prev_fame"] = static_cast<Json::Int64>(begin);
        rank["next_fame"] = static_cast<Json::Int64>(begin + need);
        if (rank["fame"].asInt64() < begin + need)
            break;
        begin += need;
    }
    if (level > rank["cur"].asInt())
        info()["level_up"]["cur"] = level;
    rank["cur"] = level;
}

std::optional<int> Empire::dailyEvent(int code) const
{
    const Json::Value& event = mTree["dailyevent"];
    // No value means another event or none; a value of 0 still means that the event runs.
    if (!event.isObject() || event["code"].asString() != std::to_string(code))
        return {};
    return std::atoi(event["value"].asString().c_str());
}

int64_t Empire::itemNumber(int id)
{
    const Json::Value* item = find(mTree["C14000"]["inventory"], "id", id);
    return item ? (*item)["number"].asInt64() : 0;
}

void Empire::addItem(int id, int64_t number)
{
    Json::Value& inventory = mTree["C14000"]["inventory"];
    if (Json::Value* item = find(inventory, "id", id)) {
        (*item)["number"] = static_cast<Json::Int64>((*item)["number"].asInt64() + number);
        return;
    }
    // The stores are listed by id.
    Json::ArrayIndex place = 0;
    while (place < inventory.size() && inventory[place]["id"].asInt() < id)
        ++place;
    Json::Value item;
    item["id"] = id;
    item["number"] = static_cast<Json::Int64>(number);
    inventory.insert(place, item);
}

int Empire::roll(int low, int high)
{
    Json::Value& rolls = mTree["rolls"];
    // The counter is the seed of a fresh generator, so a roll depends on how many came before it.
    // An empty range such as 0 to -1 gives its low end.
    rolls = rolls.asUInt() + 1;
    std::mt19937 random(rolls.asUInt());
    return std::uniform_int_distribution<int>(low, std::max(low, high))(random);
}

Json::Value* Empire::hero(int64_t id)
{
    return find(mTree["C16000"]["hero_list"], "id", id);
}

Json::Value Empire::recruit(int heroId, int level)
{
    const pugi::xml_node forms = mTables.record("vqdata_herospecial2", heroId).child("herodatas");
    Json::Value hero = recruit(formFor(forms, level));
    hero["level"] = heroLevel(level);
    return hero;
}

Json::Value Empire::recruit(int heroId)
{
    return recruit(formFor(mTables.record("vqdata_herospecial2", heroId).child("herodatas"), level()));
}

Json::Value Empire::recruit(const pugi::xml_node& hero)
{
    constexpr int kUniqueGrade = 6;
    Json::Value result;
    // Each call takes a new id, so recruiting the same record twice gives two heroes. Putting the
    // hero into a list is left to the caller.
    result["id"] = nextId();
    result["name"] = escapeQuery(text(hero, "name"));
    for (const char* field :
         {"image", "job", "grade", "skill_id", "skill_level", "att", "def", "gov", "leadership", "special", "effect"})
        result[field] = text(hero, field);
    result["leader_id"] = static_cast<Json::Int64>(number(hero, "leader_id"));
    result["leader_level"] = static_cast<Json::Int64>(number(hero, "leader_level"));
    result["status"] = "N";
    result["assign"] = "";
    for (const char* field : {"num_train", "num_stat_train", "tp_att", "tp_def", "tp_gov", "collection_id", "sort_val"})
        result[field] = 0;
    // The last two digits of the image number: 1234 gives 34. Other grades keep the 0 set above.
    if (number(hero, "grade") == kUniqueGrade)
        result["collection_id"] = static_cast<int>(number(hero, "image") % 100);
    result["ctime"] = std::to_string(now());
    result["cost_gold"] = static_cast<Json::Int64>(2000 * number(hero, "grade") * number(hero, "grade"));
    result["tron"] = Json::arrayValue;
    result["level"] = heroLevel(static_cast<int>(number(hero, "level")));
    return result;
}

Json::Value Empire::heroLevel(int level)
{
    pugi::xml_node rank = mTables.file("vqdata_herolevel").first_child();
    // Needs the table in rising order. A level beyond its end takes the bounds of the last record,
    // though "cur" still shows the level asked for.
    while (rank.next_sibling() && number(rank, "level") < level)
        rank = rank.next_sibling();
    const int64_t begin = number(rank, "exp");
    const int64_t need = number(rank, "up_exp");
    Json::Value result;
    result["cur"] = std::to_string(level);
    // A hero begins a third of the way into the level: from 900 with 300 to gain, "exp" is 1000
    // and "next_exp" 1200.
    result["exp"] = std::to_string(begin + need / 3);
    result["prev_exp"] = std::to_string(begin);
    result["next_exp"] = std::to_string(begin + need);
    return result;
}
