#pragma once

#include "core/Store.h"

#include <array>
#include <string>

namespace pugi
{
class xml_node;
}

// The heroes as the server's last hero list ("C16000") describes them. Screens hand a hero on by its position in that
// list; a position that the list doesn't have reads as an empty record.

JsonView heroList();
JsonView heroAt(int index);
/// -1 when the empire has no such hero.
int heroIndexOf(int64_t id);
/// The record itself, for the few changes that the client makes; null when the list hasn't so many.
Json::Value* storedHero(int index);

/// Those who wait to be hired or sent off.
JsonView visitorList();
JsonView visitorAt(int index);
int visitorIndexOf(int64_t id);
/// None of today's visitors counts as new any more.
void markVisitorsSeen();
bool isNewVisitor(int64_t id);

// --- The figures beside the two lists ---

inline constexpr const char *kHeroSlots = "C16000.step", *kReserveSlots = "C16000.step9";
/// Invitations by their kind, the plainest first.
inline constexpr const char* kInvitations[] = {"C16000.step2", "C16000.step3", "C16000.step4", "C16000.step8"};
/// On servers where the visitors of a month are featured, which ones.
inline constexpr const char* kFeaturedVisitors = "C16000.step8";
/// Hero points, which a chat with a visitor earns, and how many of them bring the next one.
inline constexpr const char *kHeroPoints = "C16000.step5", *kPointsForVisitor = "C16000.step6";
inline constexpr const char* kChatOffered = "C16000.step7";
/// Seconds until the next visitor comes by himself.
inline constexpr const char* kNextVisitor = "C16000.left_time";

/// "12/30": the heroes on duty and their slots.
std::string heroesInSlots();
/// Takes over the visitors, and the invitations that are left, from the answer to an invitation.
void keepInvited(const JsonView& reply);

/// The yield of a chat with a visitor: the stored "C16007".
struct ChatGain {
    int points = store("C16007.step").integer(), item = store("C16007.step2").integer();
};

/// How much attack, defence and govern a training has brought: the stored "C16017".
std::array<int, 3> trainedStats();
/// How many slots a purchase has added, by its answer: for heroes or trons.
int slotsAdded(const JsonView& reply);

/// Where a hero is, by the letter that the server sends.
enum class HeroStatus : char {
    Unknown = 0,
    Ready = 'N',
    Planet = 'P',
    Research = 'H',
    Fleet = 'F',
    Expedition = 'E',
    Reserve = 'S',
    Visiting = 'V',
};
HeroStatus heroStatus(const JsonView& hero);
/// Those who take a slot: neither visitors nor the reserve.
int countHeroesOnDuty();
/// After the server has agreed: a hero in reserve is ready, any other goes into the reserve.
void flipReserve(int index);

/// How far a hero has come within the level.
struct HeroExperience {
    explicit HeroExperience(const JsonView& hero);
    /// In a level that reaches from `begin` to `end`.
    HeroExperience(int64_t exp, int64_t begin, int64_t end);
    int64_t progress, span;
};

/// The hero's strength, as the record's "special" names it.
enum class Specialty { Leadership = 1, Attack, Defence, Govern, Ability, Skill };

/// The orders of the hero lists, the highest first.
enum HeroSortKey { kSortByPost, kSortByAttack, kSortByDefence, kSortByGovern, kSortByRecruitment, kHeroSortKeys };

std::string heroName(const JsonView& hero);
/// The stars of a grade; a blank picture for one that has none.
std::string heroGradeIcon(int grade);
/// "Broadside Lv3"; a dash without a skill.
std::string heroSkillLine(int skillId, int level);
std::string heroLeaderLine(int leaderId, int level);
/// The effect of the hero's calling, with this value.
std::string heroAbilityLine(const JsonView& hero, int64_t effect);
/// One of the hero's sayings, by chance; empty for a hero who has none.
std::string heroSaying(const JsonView& hero);
/// True in the fifth grade, with a calling and a skill that suit each other.
bool isMasterHero(const JsonView& hero);

/// A record as the cards take it, of a hero that the data files describe: a "herodata" of the special heroes, or
/// anything else with its fields.
Json::Value genHeroJson(const pugi::xml_node& hero, int id);
/// The same for a special hero, in the form that fits the player's level.
Json::Value specialHeroRecord(int specialId, int id = 0);
/// The path of a special hero's full-size picture, or empty. Collectors get a finer one where there is one.
std::string specialHeroIllustration(int specialId, bool collected = false);
