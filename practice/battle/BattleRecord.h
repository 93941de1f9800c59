#pragma once

#include "practice/battle/Fighter.h"

#include <json/json.h>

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
    void addSide(const Json::Value& fleets, int side);
    Json::Value losses(int side) const;

    Json::Value mRecord;
    Json::Value mMessages;
    std::vector<Fighter> mFighters;
};
