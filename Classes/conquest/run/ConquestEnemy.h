#pragma once

#include "data/DataText.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

class Sprite;

/// One of the wanted, out of "vqdata_npc_conquest.xml". Of several records with its id, the later one's fields count.
class ConquestEnemy
{
public:
    ConquestEnemy() = default;
    explicit ConquestEnemy(const std::string& id);

    explicit operator bool() const { return !mFields.empty(); }
    /// No entry where no record has the field.
    DataText field(const std::string& name) const;

    int64_t power() const;
    std::string levelText() const;
    std::string bountyText() const;
    /// Each crime on a line of its own.
    std::string crimes() const;
    std::vector<int> drops() const;

    /// Pictures that the records don't name stay as laid out.
    struct Pictures {
        Sprite *portrait, *ship, *weapon, *skill, *secondSkill;
    };
    void show(const Pictures& pictures) const;

private:
    std::map<std::string, std::string> mFields;
};
