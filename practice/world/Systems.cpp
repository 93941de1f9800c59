/*
 * Answers the requests about star systems and the modules that build them up, and moves their
 * timers on. A sealed module passes through the single "identify" slot: identify() pays for it and
 * starts its time, countDown() or finishNow() ends that and draws two candidate systems, and fit()
 * adds the module to one of them and frees the slot. upgrade() spends fitted modules to raise a
 * system's level, and activate() reads the yield from that level. The slot and the "systems" list
 * in the empire are the shared state.
 */
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Schedule.h"
#include "practice/world/Hurrying.h"

namespace
{
// The order counts: upgrade() takes the larger of the present status and kReady, so kNotBuilt
// becomes kReady while kActive and kCooling stay as they are.
enum SystemStatus { kNotBuilt = -1, kReady, kActive, kCooling };
// kIdle has to be 0, because fit() frees the slot by setting its fields to 0.
enum IdentifyStatus { kIdle, kIdentifying, kIdentified };

constexpr int kKinds = 5, kModuleType = 3, kLastingType = 3, kHalfPriceEvent = 11;
constexpr int64_t kActiveTime = 2 * kHour;

pugi::xml_node recordOf(Empire& empire, int64_t id)
{
    return empire.tables().record("vqdata_system", id);
}

// The row of the level that the system has now. It holds the price of the step to the next level
// as well as the present yield and cooling time.
pugi::xml_node levelRow(Empire& empire, const Json::Value& system)
{
    return rowWith(recordOf(empire, system["id"].asInt()).child("system_leveldatas"), "lv", system["level"].asInt());
}

// An id without a record reads as type 0 and so does not pass either.
bool isSealedModule(const pugi::xml_node& item)
{
    return number(item, "type") == kModuleType && number(item, "attribute") == 0;
}

Json::Value stackOf(int64_t id, const Json::Value& number)
{
    Json::Value stack;
    stack["id"] = whole(id);
    stack["number"] = number;
    return stack;
}

PracticeReply systems(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["ht_system"] = data["inventory"] = Json::arrayValue;
    data["identify"] = empire["identify"];
    for (const Json::Value& stack : empire["C14000"]["inventory"])
        if (stack["number"].asInt64() > 0 && isSealedModule(empire.tables().record("vqdata_item", stack["id"].asInt())))
            data["inventory"].append(stack);
    for (const Json::Value& system : empire["systems"]) {
        // append() returns the copy in the reply, so "fitted" is removed there and stays in the
        // empire's own record.
        data["ht_system"].append(system).removeMember("fitted");
        for (int kind = 0; kind < kKinds; ++kind) {
            // Fitted modules are shown as stacks of items: the counter at index 0 goes with
            // part_item_1, the one at index 4 with part_item_5.
            const std::string field = "part_item_" + std::to_string(kind + 1);
            data["inventory"].append(
                stackOf(number(recordOf(empire, system["id"].asInt()), field.c_str()), system["fitted"][kind]));
        }
    }
    return data;
}

// --- Modules ---

/// Two of the systems that the empire's level has opened and that can still grow, as long as there are two.
void drawCandidates(Empire& empire)
{
    std::vector<int64_t> open, others;
    for (const pugi::xml_node& system : empire.tables().file("vqdata_system").children()) {
        const Json::Value* built = find(empire["systems"], "id", number(system, "id"));
        // A system can grow if it has no record yet or if another level row follows its present
        // one.
        const bool grows = !built || levelRow(empire, *built).next_sibling();
        (grows && number(system, "limit_lv") <= empire.level() ? open : others).push_back(number(system, "id"));
    }
    // Systems that do not qualify fill up the choice in the order of the table, which has to hold
    // at least two records for this.
    for (size_t next = 0; open.size() < 2; ++next)
        open.push_back(others[next]);
    for (const char* choice : {"value", "value2"}) {
        const auto drawn = open.begin() + empire.roll(0, static_cast<int>(open.size()) - 1);
        empire["identify"][choice] = whole(*drawn);
        // Taken out before the second draw, so that "value" and "value2" come from different
        // records.
        open.erase(drawn);
    }
}

void completeIdentification(Empire& empire)
{
    empire["identify"]["status"] = kIdentified;
    empire["identify"]["time"] = 0;
    drawCandidates(empire);
}

PracticeReply identify(Empire& empire, const PracticeRequest& request)
{
    const int id = static_cast<int>(request.number("item_id"));
    const pugi::xml_node item = empire.tables().record("vqdata_item", id);
    Json::Value& slot = empire["identify"];
    if (!isSealedModule(item))
        return PracticeReply::refuse(refusal::kGone);
    if (slot["status"].asInt() != kIdle)
        return PracticeReply::refuse(refusal::kNotPossible);
    // The module's level completes the name of the setting: level 2 reads identify_gold_2 and
    // identify_time_2.
    const auto setting = [&](const std::string& stem) { return empire.setting(stem + text(item, "level")); };
    const std::string missing = empire.pay({.gold = setting("identify_gold_"), .item = id, .itemNumber = 1});
    if (!missing.empty())
        return PracticeReply::refuse(missing);
    slot["id"] = id;
    slot["status"] = kIdentifying;
    slot["time"] = whole(setting("identify_time_") * kMinute);
    Json::Value data;
    data["identify"] = slot;
    return data;
}

/// Ends the identification at once, for crystals; nothing if it has ended by itself.
PracticeReply finishNow(Empire& empire, const PracticeRequest&)
{
    const int status = empire["identify"]["status"].asInt();
    if (status == kIdle)
        return PracticeReply::refuse(refusal::kNotPossible);
    int64_t price = hurryingPrice(empire, empire["identify"]["time"].asInt64(), "crystal_identify_time");
    // The half is rounded down: a price of 5 becomes 2.
    if (empire.dailyEvent(kHalfPriceEvent))
        price /= 2;
    if (const std::string missing = empire.pay({.crystal = price}); !missing.empty())
        return PracticeReply::refuse(missing);
    // An identification that has already ended keeps its two candidates; a second draw would
    // change the choice on offer.
    if (status == kIdentifying)
        completeIdentification(empire);
    return {};
}

// Finds the system's record or adds one at level 0 with empty counters. The reference leads into
// the empire's list, so fit() can count up through it.
Json::Value& siteOf(Empire& empire, int id)
{
    if (Json::Value* system = find(empire["systems"], "id", id))
        return *system;
    Json::Value site;
    site["id"] = id;
    site["level"] = site["time"] = 0;
    site["status"] = kNotBuilt;
    for (int kind = 0; kind < kKinds; ++kind)
        site["fitted"].append(0);
    return empire["systems"].append(site);
}

PracticeReply fit(Empire& empire, const PracticeRequest& request)
{
    Json::Value& slot = empire["identify"];
    const int id = static_cast<int>(request.number("sid"));
    if (slot["status"].asInt() != kIdentified || (id != slot["value"].asInt() && id != slot["value2"].asInt()))
        return PracticeReply::refuse(refusal::kNotPossible);
    // Read before the slot is cleared below. Item values count from 1 and the counters from 0: a
    // module with value 3 goes to fitted[2].
    const int kind = static_cast<int>(number(empire.tables().record("vqdata_item", slot["id"].asInt()), "value")) - 1;
    Json::Value& count = siteOf(empire, id)["fitted"][kind];
    count = count.asInt() + 1;
    // Zeroing the fields also sets the status to kIdle, which lets identify() accept the next
    // module.
    for (Json::Value& field : slot)
        field = 0;
    return {};
}

// --- Systems ---

PracticeReply upgrade(Empire& empire, const PracticeRequest& request)
{
    Json::Value* system = find(empire["systems"], "id", request.number("sid"));
    if (!system)
        return PracticeReply::refuse(refusal::kGone);
    // The price stands in the row of the present level: going from 2 to 3 costs what row 2 says.
    // The last row has no sibling, which ends the growth.
    const pugi::xml_node step = levelRow(empire, *system);
    if (!step.next_sibling() || empire.info()["user"]["research_power"].asInt64() < number(step, "up_rp"))
        return PracticeReply::refuse(refusal::kNotPossible);
    // The step takes the same number from the five counters. They are lowered before the checks
    // and the payment are through, so this relies on a refusal taking changes back, as paid() in
    // Training.cpp describes.
    for (Json::Value& count : (*system)["fitted"]) {
        count = whole(count.asInt64() - number(step, "up_part_num"));
        if (count.asInt64() < 0)
            return PracticeReply::refuse(refusal::kNotPossible);
    }
    const std::string missing = empire.pay({.gold = number(step, "up_gold"),
                                            .element1 = number(step, "up_cosment1"),
                                            .element2 = number(step, "up_cosment2"),
                                            .element3 = number(step, "up_cosment3"),
                                            .dark = number(step, "up_dark")});
    if (!missing.empty())
        return PracticeReply::refuse(missing);
    (*system)["level"] = (*system)["level"].asInt() + 1;
    (*system)["status"] = std::max<int>((*system)["status"].asInt(), kReady);
    return {};
}

/// The goods of a star system; none for those that work for a time.
Goods systemYield(int id, int64_t amount)
{
    enum { kLattice = 1, kForge, kStill, kHeart, kWell = 8 };
    // The amount goes to the goods that belong to this id and 0 to the others; kStill gives the
    // full amount of three elements at once.
    const auto of = [&](int system) { return id == system ? amount : 0; };
    return {.ap = of(kHeart),
            .gold = of(kLattice),
            .mineral = of(kForge),
            .element1 = of(kStill),
            .element2 = of(kStill),
            .element3 = of(kStill),
            .dark = of(kWell)};
}

/// Here the hours of cooling pass as minutes.
void coolDown(Empire& empire, Json::Value& system)
{
    system["status"] = kCooling;
    // Whole hours are taken before the minutes are set: a time_cool of 1440 gives 24 minutes, and
    // 90 gives 1.
    system["time"] = whole(number(levelRow(empire, system), "time_cool") / 60 * kMinute);
}

PracticeReply activate(Empire& empire, const PracticeRequest& request)
{
    Json::Value* system = find(empire["systems"], "id", request.number("sid"));
    if (!system || (*system)["status"].asInt() != kReady)
        return PracticeReply::refuse(refusal::kNotPossible);
    const int id = (*system)["id"].asInt();
    const Goods yield = systemYield(id, number(levelRow(empire, *system), "amount"));
    empire.gain(yield);
    // A lasting system is active first and cools once countDown() has used up its time; the others
    // start to cool right away.
    if (number(recordOf(empire, id), "system_type") == kLastingType) {
        (*system)["status"] = kActive;
        (*system)["time"] = whole(kActiveTime);
    } else {
        coolDown(empire, *system);
    }
    Json::Value data;
    for (const auto& [key, amount] : {std::pair{"gold", yield.gold},
                                      {"mineral", yield.mineral},
                                      {"cost_elem1", yield.element1},
                                      {"cost_elem2", yield.element2},
                                      {"cost_elem3", yield.element3},
                                      {"ap", yield.ap}})
        data["cost"][key] = whole(amount);
    return data;
}

// --- The clock ---

/// Takes the seconds off a "time". Gives those that are left over once it has run out, else -1.
int64_t runDown(Json::Value& holder, int64_t seconds)
{
    // With 10 seconds on the clock, 4 passing leave 6 and give -1, while 25 passing leave 0 and
    // give 15. Running out exactly gives 0, so callers test for >= 0.
    const int64_t left = holder["time"].asInt64() - seconds;
    holder["time"] = whole(std::max<int64_t>(left, 0));
    return left <= 0 ? -left : -1;
}

void countDown(Empire& empire, int64_t seconds)
{
    if (empire["identify"]["status"].asInt() == kIdentifying && runDown(empire["identify"], seconds) >= 0)
        completeIdentification(empire);
    for (Json::Value& system : empire["systems"]) {
        // Seconds beyond the end of the active time count towards the cooling: with 60 minutes
        // left and 90 passing, 30 come off the cooling. The active check has to stand first for
        // that. A system that stays active skips the second check, so the -1 in "passed" is not
        // used.
        int64_t passed = seconds;
        if (system["status"].asInt() == kActive && (passed = runDown(system, seconds)) >= 0)
            coolDown(empire, system);
        if (system["status"].asInt() == kCooling && runDown(system, passed) >= 0)
            system["status"] = kReady;
    }
}

void lightNotice(Empire& empire, const PracticeRequest&, PracticeReply&)
{
    // The notice is lit while an identified module waits for fit(), and goes out once the slot is
    // free.
    empire["ntf2"]["module"] = empire["identify"]["status"].asInt() == kIdentified ? 1 : 0;
}

const Answers kSystemAnswers{
    {"A13001", systems}, {"A13002", identify}, {"A13003", finishNow},
    {"A13004", fit},     {"A13005", upgrade},  {"A13006", activate},
};
const FeatureHooks kSystemHooks("systems", {.passTime = countDown, .afterAnswer = lightNotice});
} // namespace
