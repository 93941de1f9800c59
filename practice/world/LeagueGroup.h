#pragma once

#include "practice/shared/Rivals.h"
#include "practice/world/World.h"

/// Eight empires of a league round and their battles: the player's own group, or one of another grade.
class LeagueGroup
{
public:
    static constexpr int kSize = 8, kAttacks = 8, kMostStars = 5;

    struct Standing {
        Rival who;
        int stars = 0;
    };

    /// The part of the empire that holds the group; its battles are numbered after `battlesBefore`.
    LeagueGroup(Empire& empire, Json::Value& group, int64_t battlesBefore = 0);

    /// A new group around the player, without battles.
    void form(int64_t mate);
    /// A group that this rival has won; only its own attacks have been made.
    void formAround(const Rival& winner);
    /// Makes those of the others, when somebody asks for them.
    void attackWinner();
    void saveDefence();
    bool has(int64_t id) const;

    /// Lets the rivals make the attacks that are due `elapsed` seconds into a round of this length.
    void playUntil(int64_t elapsed, int64_t length);
    PracticeReply attack(const PracticeRequest& request);
    PracticeReply replay(int64_t battle);

    /// The winner first.
    std::vector<Standing> standings() const;
    int starsWonBy(int64_t id) const;
    int attacksLeft(int64_t id) const;
    int bestStars(int64_t attacker, int64_t defender) const;
    Json::Value records(int64_t id, bool defences) const;
    /// The fleets that defend the player or a rival, as the formation view lists them.
    Json::Value formation(int64_t id);

private:
    /// "fleets", "heroes", "formation" and "race".
    Json::Value sideOf(int64_t id);
    Json::Value orderOf(const Json::Value& attacker, int64_t defender, int seed);
    Rival member(int64_t id) const;
    int nextBattle() const;
    void play(int64_t attacker, int64_t defender, int64_t time);
    Json::Value& note(int64_t attacker, int64_t defender, const PracticeReply& battle, int64_t time);

    Empire& mEmpire;
    Json::Value& mGroup;
    int64_t mBattlesBefore;
    int64_t mOwnId;
};

/// "name", "level", "title" and "race": what the league's lists say of an empire.
Json::Value leagueRow(const Rival& empire);
