/*
 * Builds and sorts lists of positions in the stored tron, exter and part replies, while the
 * records themselves stay where they are. A list starts as all positions from 0 up, is filtered,
 * and is then sorted by a number read from the store for each position. The positions hold only
 * for the stored list they were made from, so they have to be built anew when that list changes.
 */
#include "tron/TronOrder.h"

#include "core/StoreWriting.h"
#include "tron/TronRecord.h"

#include <algorithm>
#include <numeric>

namespace
{
struct EffectSort {
    const char* title;
    std::vector<int> types;
};
const EffectSort kEffectSorts[] = {
    {"tron_option_att", {kTronAttack}},
    {"tron_option_def", {kTronDefence}},
    {"tron_option_cmd", {kTronCommand, kTronCommand2, kTronForesight}},
    {"tron_option_job", {kTronJob}},
    {"tron_option_gov", {kTronGovern}},
    {"tron_option_exp", {kTronExperience, kTronKnowledge}},
};

// Each weight must exceed whatever the lower ones can add up to. A fitting exter of grade 1 comes
// to about 110,000,000 and so outranks an unfitting one of grade 5 at about 50,000,000; this holds
// while grades stay below 10.
constexpr int64_t kInstallableWeight = 100'000'000, kGradeWeight = 10'000'000, kTypeWeight = 100'000;

Sort directionOf(int mode)
{
    return mode % 2 ? Sort::Ascending : Sort::Descending;
}

// Something that is not a list, such as a reply not yet stored, gives no positions.
std::vector<int> positionsOf(const JsonView& list)
{
    std::vector<int> positions(list.isList() ? list.size() : 0);
    std::iota(positions.begin(), positions.end(), 0);
    return positions;
}

int64_t tronField(int index, const char* field)
{
    return storedTrons().at(index).at(field).number();
}

// The sign of the type turns with the direction, which keeps lower types first. For grade 3 and
// value 50, types 1 and 2 give 29,900,050 and 29,800,050 for a falling sort, but 30,100,050 and
// 30,200,050 for a rising one.
int64_t exterRank(int index, bool ascending)
{
    const Exter exter = exterAt(index);
    return exter.grade * kGradeWeight + (ascending ? 1 : -1) * (exter.type * kTypeWeight) + exter.value;
}
} // namespace

const char* sortTitle(int mode)
{
    return kEffectSorts[mode / 2].title;
}

std::vector<int> tronsOfKind(bool support)
{
    std::vector<int> trons = positionsOf(storedTrons());
    std::erase_if(trons, [&](int index) { return tronAt(index).isSupport() != support; });
    return trons;
}

// Two neighbouring modes share one effect: 2 and 3 both give entry 1, defence. Modes outside the
// table leave the list untouched, which also keeps the division within its bounds.
void sortByEffect(std::vector<int>& trons, int mode)
{
    if (mode < 0 || mode >= kFirstWearerSort)
        return;
    std::vector<int> front, rest;
    for (const int index : trons)
        (std::ranges::count(kEffectSorts[mode / 2].types, tronField(index, "type")) ? front : rest).push_back(index);
    exchangeSort(front, directionOf(mode),
                 [](int index) { return tronField(index, "skill") + getExterValue(tronField(index, "id")); });
    front.insert(front.end(), rest.begin(), rest.end());
    trons = front;
}

void sortByWearer(std::vector<int>& trons, int mode)
{
    exchangeSort(trons, directionOf(mode), [](int index) { return tronField(index, "assign"); });
}

std::vector<int> tronsForSlot(int slot, int64_t heroId, int mode)
{
    std::vector<int> trons = positionsOf(storedTrons());
    sortByEffect(trons, mode);
    // A slot that is neither battle nor support accepts both kinds. Hero 0 sees only trons that
    // nobody wears.
    std::erase_if(trons, [&](int index) {
        const Tron tron = tronAt(index);
        const bool fits = slot == kSupportSlot ? tron.kind() == 1 : slot != kBattleSlot || tron.kind() == 2;
        return !fits || (tron.assign != 0 && heroId != -1 && tron.assign != heroId);
    });
    // A stable partition keeps the order by effect within the hero's own trons and within the
    // others.
    std::ranges::stable_partition(trons, [&](int index) { return heroId > 0 && tronField(index, "assign") == heroId; });
    return trons;
}

std::vector<int> freeExters()
{
    std::vector<int> exters = positionsOf(storedExters());
    std::erase_if(exters, [](int index) { return exterAt(index).assign != 0; });
    return exters;
}

void sortExters(std::vector<int>& exters, bool ascending)
{
    exchangeSort(exters, ascending ? Sort::Ascending : Sort::Descending,
                 [&](int index) { return exterRank(index, ascending); });
}

std::vector<int> extersForTron(int tronIndex, int grade)
{
    std::vector<int> exters = positionsOf(storedExters());
    if (tronIndex >= 0) {
        const Tron tron = tronAt(tronIndex);
        // The marks go into the store before the sort below, which reads them back as its heaviest
        // key.
        for (const int index : freeExters())
            putStore("C16100.exter_list." + std::to_string(index) + ".installable", tron.takes(exterAt(index)) ? 1 : 0);
        std::ranges::stable_partition(exters, [](int index) { return exterAt(index).assign != 0; });
    }
    std::erase_if(exters, [&](int index) { return grade != 0 && exterAt(index).grade != grade; });
    exchangeSort(exters, Sort::Descending, [](int index) {
        return storedExters().at(index).at("installable").flag() * kInstallableWeight + exterRank(index, false);
    });
    return exters;
}

std::vector<int> sortedParts(bool ascending)
{
    const JsonView inventory = store("C16103.inventory");
    std::vector<int> parts = positionsOf(inventory);
    exchangeSort(parts, ascending ? Sort::Ascending : Sort::Descending,
                 [&](int index) { return inventory.at(index).at("id").id(); });
    return parts;
}
