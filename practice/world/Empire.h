#pragma once

#include "practice/world/Tables.h"

#include <json/json.h>

#include <cstdint>
#include <optional>
#include <string>

/// A price or a yield.
struct Goods {
    int64_t ap = 0;
    int64_t gold = 0;
    int64_t mineral = 0;
    int64_t crystal = 0;
    int64_t element1 = 0;
    int64_t element2 = 0;
    int64_t element3 = 0;
    int64_t dark = 0;
    int item = 0;
    int64_t itemNumber = 0;
};

/// One empire, mostly kept in the shape of the replies: "info" goes with every reply, and "C16000" is what the hero
/// list shows. Planets and fleets have short forms.
class Empire
{
public:
    Empire(Json::Value tree, Tables& tables);
    /// One that was saved as its `tree()`.
    static Empire restored(Json::Value tree, Tables& tables);
    const Json::Value& tree() const { return mTree; }
    /// Takes back all that has changed since `tree()` was copied.
    void revertTo(Json::Value tree) { mTree = std::move(tree); }

    Json::Value& operator[](const char* part) { return mTree[part]; }
    bool has(const std::string& part) const { return mTree.isMember(part); }
    Json::Value& info() { return mTree["info"]; }
    Tables& tables() { return mTables; }
    /// A number of the game's settings.
    int setting(const std::string& key)
    {
        return static_cast<int>(number(mTables.file("vqdata_setting"), key.c_str()));
    }
    /// The "value" of today's event when it has this code.
    std::optional<int> dailyEvent(int code) const;

    /// A booster by its name in "info"."booster", where the time of its end stands.
    bool isBoosted(const char* booster);

    /// Lets action points and yields grow up to this moment (server seconds).
    void passTime(int64_t now);
    /// When the next booster, the daily event or a phase of the war ends: yields change then, also while nobody
    /// plays.
    int64_t nextEnding();
    void endBoosters();
    int64_t now() { return info()["time"].asInt64(); }
    int level() { return info()["level"]["cur"].asInt(); }

    /// Takes a price. Gives "" when it is paid, else the error code of what is missing, and nothing is taken.
    std::string pay(const Goods& price);
    void gain(const Goods& goods);
    /// Several times what it has less of than this, and nothing of the rest.
    Goods reliefFor(const Goods& least);

    /// Fame is the empire's experience; enough of it raises the level, which the next reply announces.
    void gainFame(int64_t fame);

    int64_t itemNumber(int id);
    void addItem(int id, int64_t number);

    /// A hero of the game's own table, as the hero list shows one: at this level, or just as the player is shown it.
    Json::Value recruit(int heroId, int level);
    Json::Value recruit(int heroId);
    /// The same by a record of all its values, as packages have one.
    Json::Value recruit(const pugi::xml_node& hero);
    /// The hero with this id among the empire's own; null when there is none.
    Json::Value* hero(int64_t id);

    /// A number by chance, both ends included; a fresh empire always rolls the same series.
    int roll(int low, int high);

    int nextId() { return mTree["next_id"] = mTree["next_id"].asInt() + 1, mTree["next_id"].asInt(); }

private:
    explicit Empire(Tables& tables) : mTables(tables) {}
    void recruitNamedHeroes();
    Json::Value heroLevel(int level);

    Json::Value mTree;
    Tables& mTables;
};

/// The entry of a list with this value in a field; null when there is none.
Json::Value* find(Json::Value& list, const char* field, int64_t value);

/// Removes the entry with this "id" from a list and gives it; null when it isn't there.
Json::Value takeOut(Json::Value& list, int64_t id);
/// Whether a list of numbers has this one.
bool holds(const Json::Value& list, int64_t value);
/// The resources that a record of a table names: "ap", "gold", "mineral", "element1" to "element3", "dark".
Goods resourcesOf(const pugi::xml_node& record, int64_t item = 0, int64_t itemNumber = 0);
