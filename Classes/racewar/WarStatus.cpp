/*
 * Answers questions about the race war from the state store, reading it afresh on each call. Races
 * are 1 or 2 and regions count from 1, while the keys of points and region codes count from 0, so
 * the readers shift by one. Pages watch situation, figures or balance and then ask the smaller
 * readers for what to draw.
 */
#include "racewar/WarStatus.h"

#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "data/Terms.h"

#include <algorithm>
#include <cmath>

namespace racewar
{
namespace
{
/// Far beyond any real figure, and small enough to reckon with.
constexpr double kHuge = 1e15;

// The cap keeps the cast within int64_t, since casting a larger double is undefined. NaN fails the
// comparison and gives least.
int64_t wholeOf(double value, int64_t least)
{
    return value > static_cast<double>(least) ? static_cast<int64_t>(std::min(value, kHuge)) : least;
}
} // namespace

int phase()
{
    return store("info.rws.status").integer();
}

bool rewardsAreDoubled()
{
    return store("info.rws.double").number() == 1;
}

int pointDoublings()
{
    // Each true term adds 1, so a booster in the double phase gives 2.
    return (phase() == kDoublePoints) + (store("info.booster.product").number() > 0);
}

std::vector<int64_t> situation()
{
    std::vector<int64_t> all{phase(), rewardsAreDoubled()};
    for (int region = 1; region <= kRegions; ++region)
        all.push_back(regionCode(region));
    // A new round shows by its id, even when the phase and the region codes are as before.
    for (const Round& round : recentRounds())
        all.push_back(round.id);
    return all;
}

std::vector<int64_t> figures()
{
    std::vector<int64_t> all = situation();
    for (const char* figure : {"info.rws.point_0", "info.rws.point_1", "info.rws.streak_0", "info.rws.streak_1"})
        all.push_back(store(figure).number());
    for (int region = 1; region <= kRegions; ++region)
        all.push_back(hourlyYield(region));
    return all;
}

int grade()
{
    // The clamp comes before the cast, so the grade is 1 to 100: 0 gives 1, and 250 gives 100.
    return static_cast<int>(std::clamp<int64_t>(store("info.rws.degree").number(), 0, 99)) + 1;
}

int regionCode(int region)
{
    return store(format("info.rws.status_%d", region - 1)).integer();
}

bool holdsRegion(int region)
{
    return regionCode(region) == ownRace();
}

int regionAtWar()
{
    for (int region = 1; region <= kRegions; ++region)
        if (regionCode(region) == kAtWar)
            return region;
    return 0;
}

int64_t hourlyYield(int region)
{
    const JsonView stock = store("info.resource.element");
    return std::max<int64_t>(hourlyRate(stock(format("delta%d", region)).real(), stock("max_time").real()), 0);
}

Balance balance()
{
    const auto pointsOf = [](int race) {
        // The floor of 1 keeps Balance::share from dividing by zero; 0 against 0 gives a half.
        return std::max<int64_t>(store(format("info.rws.point_%d", race - 1)).number(), 1);
    };
    return {pointsOf(ownRace()), pointsOf(otherRace())};
}

Round::Round(const JsonView& entry)
    : id(entry("id").id()),
      time(entry("time").number()), points{entry("point").at(0).number(), entry("point").at(1).number()}
{
    constexpr int kFirstArea = 101;
    // Area 101 is region 1 and 103 is region 3; others leave the region at 0.
    if (const int64_t area = entry("area").number(); area >= kFirstArea && area < kFirstArea + kRegions)
        region = static_cast<int>(area) - kFirstArea + 1;
}

std::string Round::timeAgo() const
{
    return elpsed_time(wholeOf(store("info.time").real() - static_cast<double>(time), 0));
}

std::vector<Round> recentRounds()
{
    std::vector<Round> rounds;
    for (const JsonView entry : store("C07010.rank_history"))
        rounds.emplace_back(entry);
    // The sort must come before the cut, else the five that stay need not be the newest.
    std::ranges::stable_sort(rounds, std::greater(), &Round::id);
    if (rounds.size() > kRecentRounds)
        rounds.erase(rounds.begin() + kRecentRounds, rounds.end());
    return rounds;
}

Record::Record(const std::vector<Round>& newestFirst, int race)
{
    for (const Round& round : newestFirst) {
        ++(round.winner() == race ? wins : losses);
        // The run stops growing at the first win: loss, loss, win, loss gives a run of 2 and 3
        // losses.
        if (wins == 0)
            losingRun = losses;
    }
}

WinPoints winPoints(int level, int64_t fleetPower, float levelFactor, float powerPerPoint, float percent)
{
    if (powerPerPoint == 0)
        return {};
    // Level 3 at factor 2, and power 100 at 100 per point, make 7. At 100 percent the middle is 7,
    // so low is 5.6 rounded up to 6 and high is 8.4 rounded up to 9.
    const float worth =
        (static_cast<float>(level) * levelFactor + static_cast<float>(fleetPower) / powerPerPoint) * percent;
    const auto middle = static_cast<float>(std::ceil(worth / 100.0));
    return {wholeOf(std::ceil(middle * 0.8f), 1), wholeOf(std::ceil(middle * 1.2f), 1)};
}

WinPoints winPoints(int level, int64_t fleetPower)
{
    return winPoints(level, fleetPower, static_cast<float>(Terms::getSettingInfo("factor_racewar_level_factor").real()),
                     static_cast<float>(store("C07200.step").real()), static_cast<float>(store("C07200.step2").real()));
}

std::string raceName(int race)
{
    return term(race == 1 ? "race_axis" : "race_alliance");
}

std::string regionName(int region)
{
    return term(format("map_element%d", region));
}

std::string gradeName()
{
    return term(format("war_my_grade_%d", grade()));
}

std::string rankText(int64_t rank)
{
    constexpr int kLastTold = 1000;
    return rank > kLastTold ? number_format(kLastTold) + "+" : number_format(rank);
}
} // namespace racewar
