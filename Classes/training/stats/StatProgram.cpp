/*
 * Moves a stat programme between the hero's record, the server's outcome and the words shown to
 * the player. Every conversion walks the same list of fields, so a stat keeps its index
 * throughout.
 */
#include "training/stats/StatProgram.h"

#include "data/Terms.h"
#include "hero/HeroRecord.h"

StatProgram StatProgram::ofHero(const JsonView& hero)
{
    StatProgram program;
    for (int stat = 0; stat < kStats; ++stat)
        program.changes[stat] = hero.at(std::string("tp_") + kFields[stat]).integer();
    return program;
}

StatProgram StatProgram::ofOutcome(const pugi::xml_node& result)
{
    StatProgram program;
    for (int stat = 0; stat < kStats; ++stat)
        program.changes[stat] = numberOf(result, std::string("delta_") + kFields[stat]);
    return program;
}

// Numbers start at 1, leaving 0 for a programme that raises nothing. Changes that begin 0, 5 give
// 2; a later rise is not looked at.
int StatProgram::type() const
{
    for (int stat = 0; stat < kStats; ++stat)
        if (changes[stat] > 0)
            return stat + 1;
    return 0;
}

std::string StatProgram::inWords() const
{
    std::string lines;
    for (int stat = 0; stat < kStats; ++stat)
        if (changes[stat] != 0)
            lines += (lines.empty() ? "" : "\n") + term(kNames[stat]) + format(" %+d", changes[stat]);
    return lines;
}

void StatProgram::giveTo(int heroIndex) const
{
    // If no hero is stored at that index, nothing is written.
    if (Json::Value* hero = storedHero(heroIndex))
        for (int stat = 0; stat < kStats; ++stat)
            (*hero)[std::string("tp_") + kFields[stat]] = changes[stat];
}

int recommendedProgram(const JsonView& hero, bool (*coin)())
{
    int best = 0;
    for (int stat = 1; stat < StatProgram::kStats; ++stat) {
        const int64_t value = hero.at(StatProgram::kFields[stat]).number(),
                      most = hero.at(StatProgram::kFields[best]).number();
        // The coin is tossed only on a tie with the best so far: values 30, 45, 45 give 2 or 3.
        // The result counts from 1, as type() does.
        if (value > most || (value == most && coin()))
            best = stat;
    }
    return best + 1;
}
