#pragma once

#include <string>
#include <vector>

/// When the hub's own notices are on. Each rule reads the state store and the stored settings afresh.
namespace notice
{
/// The player is asked for a review once for each revision of the game.
inline constexpr int kReviewRevision = 31570;
inline constexpr const char* kReviewKey = "market_review_revision";

int serverDay();
/// The setting that holds the day on which this empire last saw the shop's news.
std::string marketVisitKey();

/// Ordinary missions stay out of sight until the last one of the tutorial is done.
bool areMissionsOpen();
bool isTutorialMissionOn();
bool needsBeginnerHint();
bool hasMarketNews();

bool isReviewDue();

struct League {
    const char* status = nullptr; // a text key
    bool isOn = false;
};
League league(int minLevel);

struct VersusEvent {
    int stage = 0; // 1 sides are chosen, 2 it runs, 3 it is over; 0 while there is none
    bool isOn = false, hasFever = false;
};
VersusEvent versusEvent();

/// The codes of the packages that the banner may offer; one may stand in it twice and is then drawn more often.
std::vector<int> packageCandidates();
} // namespace notice
