#pragma once

#include <pugixml.hpp>

#include <cstdint>

/// The kinds of recruitment, as the server numbers them.
enum RecruitKind { kFreeRecruit, kNormalRecruit, kAdvancedRecruit, kSpecialRecruit, kThisMonthRecruit };

/// The entry of the unique-hero table that is on: the one with this id, or without an id the first that has begun.
pugi::xml_node currentUniqueRecruitment(const pugi::xml_node& table, int id, int64_t now);

// The invitations of a day are counted on the device. The count stops nobody.
int getChinaHeroRecruitLeft();
int decreaseChinaHeroRecruitLeft(int count);
