/*
 * Decides how an empire moves between grades, keeps a round's result and fills in the league's
 * shared texts. RoundResult reads its fields from the store when it is made, and keep writes them
 * back under the same keys.
 */
#include "league/LeagueState.h"

#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "league/VeskLeagueScene.h"

bool LeagueState::isOpenToPlayer()
{
    return ownLevel() >= VeskLeagueScene::getMinLevel();
}

LeagueMove zoneOf(int place, int groupSize)
{
    // In a group of 10, places 1 and 2 go up (8 <= 10), 3 to 7 stay (28 <= 30) and 8 to 10 go
    // down.
    return 4 * place <= groupSize ? kPromoted : 4 * place <= 3 * groupSize ? kStays : kRelegated;
}

LeagueMove RoundResult::possibleMove() const
{
    const bool moves = move == kPromoted || move == kRelegated;
    // Added in 64 bits, because the sum is formed before the move is known to be a valid one.
    const auto next = static_cast<int>(int64_t{LeagueState().grade} + move);
    // At either end of the grades there is no entry for the next one, and the empire stays.
    return moves && VeskLeagueScene::getLeagueXmlNode(next) ? LeagueMove(move) : kStays;
}

void RoundResult::keep() const
{
    putStore("C06010.step", rank);
    putStore("C06010.step2", band);
    putStore("C06010.step3", stars);
    putStore("C06010.step4", points);
    putStore("C06010.step5", elements);
    putStore("C06010.step6", move);
}

std::string seasonText(int season)
{
    return replaceString(term("title_league"), "{{season}}", season);
}

std::string roundText(int round)
{
    return replaceString(term("league_round"), "{{round}}", round);
}

std::string groupText(int64_t group)
{
    return replaceString(term("league_group"), "{{group}}", group);
}

std::string moveText(LeagueMove move, const std::string& league)
{
    const char* key = move == kPromoted ? "league_up" : move == kRelegated ? "league_down" : "league_normal";
    std::string text = replaceString(term(key), "{{league}}", league);
    // Without a league, "Promotion: " becomes "Promotion". If nothing but colons and spaces is
    // left, npos + 1 is 0 and the text becomes empty.
    text.erase(text.find_last_not_of(": ") + 1); // what led up to a league that isn't named
    return text;
}

const char* bandKey(int band)
{
    constexpr int kFirstBand = 3, kLastBand = 6;
    constexpr const char* kKeys[] = {"league_25", "league_50", "league_75", "league_100"};
    // The range check guards the array: band 4 reads index 1, "league_50".
    return band >= kFirstBand && band <= kLastBand ? kKeys[band - kFirstBand] : nullptr;
}
