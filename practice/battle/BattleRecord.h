#pragma once

#include <json/json.h>

#include <string>
#include <vector>

/// One fleet in the battle.
struct Fighter {
    int side = 1;
    int slot = 0;
    int position = 0;
    int type = 0;
    int start = 0;
    int count = 0;
    int weaponId = 0;
    int rate = 1;
    int attack = 100, health = 100; // in percent of a plain ship of its class
    int skill = 0;                  // of its hero
    bool stealth = false;
    std::string name;

    bool alive() const { return count > 0; }
    int hull() const { return type / 100 % 10; } // 1 cruiser to 4 mothership
    int weaponType() const { return weaponId / 100 % 10; }
};

/// The types of a fleet's actions.
constexpr int kHit = 1, kMiss = 2, kPhase = 3;

/// Writes down a battle turn by turn, and keeps the ships counted.
class BattleRecord
{
public:
    /// Fleets and heroes of both sides, as the order names them.
    explicit BattleRecord(const Json::Value& order);

    std::vector<Fighter>& fighters() { return mFighters; }
    std::vector<Fighter*> alive(int side);
    Fighter* find(int side, int position);

    void beginTurn() { mMessages = Json::Value(Json::arrayValue); }
    /// An action of a fleet; `destroy` ships of the target are lost, fewer when it has fewer.
    Json::Value& act(const Fighter& attacker, const Fighter* target, int skill, int type, int destroy, int damage);
    /// Lists who is still there.
    void endTurn();
    /// The losses of both sides, and who won.
    Json::Value finish(int result);

private:
    void addSide(const Json::Value& fleets, const Json::Value& heroes, int side);
    Json::Value losses(int side) const;

    Json::Value mRecord;
    Json::Value mMessages;
    std::vector<Fighter> mFighters;
};
