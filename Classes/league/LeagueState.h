#pragma once

#include "core/Store.h"

#include <string>

/// The stored league record: where the season stands, and what the empire is entered for.
struct LeagueState {
    enum Status { kApplications = 1, kRounds = 2, kRewards = 3, kSeasonOver = 4 };

    int season = store("league.id").integer();
    int round = store("league.round").integer();
    int status = store("league.status").integer();
    int entrySeason = store("league.e_league_id").integer();
    int entryRound = store("league.e_league_round").integer();
    int grade = store("league.e_league_grade").integer();

    bool operator==(const LeagueState&) const = default;
    bool isEntered() const { return round == entryRound && season == entrySeason; }
    bool roundsAreOver() const { return status > kRounds; }
    static bool isOpenToPlayer();
    bool takesPart() const { return isOpenToPlayer() && isEntered(); }
};

/// The move from an empire's grade to its next one, at the end of a round.
enum LeagueMove { kRelegated = -1, kStays = 0, kPromoted = 1 };

/// The first quarter of a group goes up and the last one down. Places count from 1.
LeagueMove zoneOf(int place, int groupSize);

/// The end of a round for the empire, with its reward: the stored "C06010".
struct RoundResult {
    int rank = store("C06010.step").integer();
    int band = store("C06010.step2").integer(); ///< 1 the first place, 3 to 6 the quarters
    int stars = store("C06010.step3").integer();
    int64_t points = store("C06010.step4").number();
    int64_t elements = store("C06010.step5").number(); ///< of each kind
    int move = store("C06010.step6").integer();

    /// As far as there is such a grade.
    LeagueMove possibleMove() const;
    void keep() const;
};

/// The grade that the server offers for the next round; 0 without an offer.
inline int offeredGrade()
{
    return store("C06002.step").integer();
}

// --- Words that several screens share ---

std::string seasonText(int season);
std::string roundText(int round);
std::string groupText(int64_t group);
/// "Promotion", or with a league "Promotion: Silver I".
std::string moveText(LeagueMove move, const std::string& league = "");
/// The text key of a rank band, 3 to 6; null for any other.
const char* bandKey(int band);
