#pragma once

#include "core/Store.h"
#include "data/DataText.h"
#include "warprocess/BattleRecord.h"
#include "warprocess/WarReplay.h"

#include <vector>

/// A request of the war room, and those values of its order that go with it.
struct WarRequest {
    const char *id = nullptr, *script = nullptr;
    std::vector<const char*> arguments{};
};

/// One kind of battle, where it differs from the others, from the war room to the damage report. The stored values are
/// named by their paths.
struct WarKind {
    enum class Against {
        Empire,  ///< of another player, as the war room was told of it
        Rival,   ///< of the league, as its screen hands him over
        Captain, ///< of a point in the campaign
        Stage,   ///< of a break run
        Boss,    ///< the beast of a raid
        Bounty,  ///< the target of a pursuit
    };
    enum class Result { Points, Spoils, League };
    enum class Back { AreaMap, BreakMap, WarFront, Pursuit, Opener };

    Against against = Against::Empire;

    // The war room
    WarRequest load{"A05021", "//_content/formation_info.php"};
    const char* fleets = "C05021"; ///< the reply to `load`: the player's, with the formations
    const char* formation = "formation_list.0.id";
    int boosters = 3;        ///< how many of the war room's, from the first, count
    bool repeats = false;    ///< it can be fought again and again by itself
    bool atWarFront = false; ///< its room lies over the scene there, and an attack ends the player's ceasefire
    WarRequest run{};        ///< opens a run, whose first battle follows
    WarRequest runState{};   ///< tells how many attempts are left
    WarRequest attack{};     ///< none where the room starts no battle

    // The battle and its results
    const char* heroes = "C07100"; ///< of both sides
    bool recorded = false;         ///< an old battle, shown once more
    bool swept = false;            ///< won without a fight: there are only results
    bool forPractice = false;      ///< it pays nothing but now and then a gift
    Result result = Result::Points;
    BattleSpoils spoils{};
    const char* texts = "result_"; ///< the family of its results' texts
    Back back = Back::Opener;

    bool isAgainst(Against whom) const { return against == whom; }
    /// Those of the league and the breakthrough take an attempt instead.
    bool takesActionPoints() const { return !forPractice && !isAgainst(Against::Rival) && !isAgainst(Against::Stage); }
    /// Both sides fight in formations.
    bool isBetweenPlayers() const { return isAgainst(Against::Empire) || isAgainst(Against::Rival); }
};

/// Looks up a `WarType`; any other counts as a battle between the races.
const WarKind& warKind(int type);

/// One side of the stored battle.
struct Combatant {
    std::string name;
    DataText level;
    const char* caption = "war_userlevel"; ///< before the level
    int portrait = 0;

    static Combatant player();
    /// An empire out of one of the league's records.
    static Combatant ofLeague(const JsonView& record);
    /// The other side, outside the league.
    static Combatant against(const WarKind& kind);

    /// "Lv.12", or with a blank between; empty without a level.
    std::string levelText(const char* blank = "") const;
};
