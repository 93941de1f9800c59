#pragma once

#include "core/Store.h"

#include <cstdint>
#include <string>
#include <vector>

/// The value that a tron's option, an exter or an exter's special raises.
enum TronStat {
    kStatCommand = 1,
    kStatAttack,
    kStatDefence,
    kStatGovern,
    kStatJob,
    kStatAll, ///< attack, defence and govern
    kStatSkill,
};

/// The value that a tron's own effect raises. The tens tell the slot: 1 support, 2 battle.
enum TronType {
    kTronJob = 11,
    kTronSupportCommand = 12,
    kTronExperience = 13,
    kTronGovern = 14,
    kTronKnowledge = 15,
    kTronAll = 21,
    kTronAttack = 22,
    kTronDefence = 23,
    kTronCommand = 24,
    kTronCommand2 = 25,
    kTronForesight = 26,
};

/// A hero's two slots, as the large card names them.
enum TronSlot { kBattleSlot = 1, kSupportSlot = 2 };

/// An extension that is fitted to a tron: an entry of "exter_list", or a tron's "exter". All 0 for none.
struct Exter {
    Exter() = default;
    explicit Exter(const JsonView& record);

    bool hasSpecial() const { return special > 0 && value2 > 0; }

    int64_t id = 0;
    int64_t assign = 0; ///< the tron it is fitted to
    int grade = 0, type = 0, value = 0, special = 0, value2 = 0;
    bool exists = false;
};

/// A machine that a hero wears: an entry of "tron_list" or of a hero's "tron".
struct Tron {
    struct Option {
        int stat = 0, value = 0;
    };

    Tron() = default;
    explicit Tron(const JsonView& record);

    int kind() const { return type / 10; }
    bool isSupport() const { return kind() == 1; }
    /// Its type's name with its level.
    std::string title() const;
    /// Whether an exter of this type has something to raise on it.
    bool takes(const Exter& exter) const;

    int64_t id = 0, price = 0;
    int64_t assign = 0; ///< the hero who wears it
    int type = 0, grade = 0, level = 0, skill = 0;
    std::vector<Option> options; ///< without the empty ones
    Exter exter;
    bool exists = false;
};

/// The stat of the exters that add to a tron's own effect; 0 when none does.
int exterStatOf(int tronType);

// --- The stored list, "C16100". A position past its end gives a record that doesn't exist. ---
inline constexpr const char *kTronSlots = "C16100.step", *kExterSlots = "C16100.step2";
JsonView storedTrons();
JsonView storedExters();
Tron tronAt(int index);
Exter exterAt(int index);
/// Positions in the stored lists; -1 when there is none.
int tronIndexOf(int64_t tronId);
int exterIndexOf(int64_t exterId);
int exterIndexOn(int64_t tronId);
/// The value of the exter that is fitted to a tron, 0 without one.
int getExterValue(int64_t tronId);

/// Parts, by the answer to a sold tron or to an upgrade of parts.
struct GainedParts {
    explicit GainedParts(const JsonView& reply) : part(reply("step").integer()), count(reply("step2").integer()) {}
    int part, count;
};

/// A tron that a shop or reward promises, in the form of the server's records; its id is -1.
Json::Value specialTronRecord(int specialId);
