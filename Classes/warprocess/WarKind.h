#pragma once

#include "core/Store.h"
#include "data/DataText.h"
#include "warprocess/WarReplay.h"

/// What sets one kind of battle apart from the others, from the war room to the damage report. The stored values are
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
    struct Spoils {
        const char *gold = "C07100.result.gold", *mineral = "C07100.result.mineral", *item = "C07100.step2";
    };

    Against against = Against::Empire;
    const char* fleets = "C05021"; ///< the player's, with the formations
    const char* formation = "formation_list.0.id";
    const char* heroes = "C07100"; ///< of both sides
    int boosters = 3;              ///< how many of the war room's, from the first, count
    bool repeats = false;          ///< it can be fought again and again by itself
    Result result = Result::Points;
    Spoils spoils{};
    const char* texts = "result_"; ///< the family of its results' texts
    Back back = Back::Opener;

    bool isAgainst(Against whom) const { return against == whom; }
    /// Both sides fight in formations.
    bool isBetweenPlayers() const { return isAgainst(Against::Empire) || isAgainst(Against::Rival); }
};

/// Of a `WarType`; any other counts as a battle between the races.
const WarKind& warKind(int type);

/// Who fights in the stored battle.
struct Combatant {
    std::string name;
    DataText level;
    const char* caption = "war_userlevel"; ///< before the level
    int portrait = 0;

    static Combatant player();
    /// As the league's records name an empire.
    static Combatant ofLeague(const JsonView& record);
    /// The other side, in a battle of this type outside the league.
    static Combatant against(int type);

    /// "Lv.12", or with a blank between; empty without a level.
    std::string levelText(const char* blank = "") const;
};
