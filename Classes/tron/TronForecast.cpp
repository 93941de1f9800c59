/*
 * Foretells the result of assembling three parts before it is ordered. Each part id is looked up
 * in the item data: its attribute gives its kind, and its level and value feed sums that become
 * the ranges, the gold and the text keys. An empty slot counts as zero, so a forecast can be made
 * from an incomplete choice.
 */
#include "tron/TronForecast.h"

#include "data/DataItem.h"
#include "data/Terms.h"

namespace
{
constexpr int kCoreAttribute = 1, kBattlePivot = 3, kSupportPivot = 4, kLastOptor = 11;
constexpr int kLevelSpread = 25;

int field(int itemId, const char* name)
{
    return itemId ? DataItem::getDataById(itemId, name).number() : 0;
}

// The best part matters only at a sum of 5: 3+1+1 promises grade 3, but 2+2+1 only grade 2.
int lowestGrade(int values, bool hasBestPart)
{
    if (values >= 9)
        return 4;
    if (values >= 6 || (values == 5 && hasBestPart))
        return 3;
    return values >= 4 ? 2 : 1;
}
} // namespace

std::optional<TronPartKind> tronPartKindOf(int itemId)
{
    const int attribute = field(itemId, "attribute");
    if (attribute < kCoreAttribute || attribute > kLastOptor)
        return std::nullopt;
    if (attribute == kBattlePivot || attribute == kSupportPivot)
        return kPivot;
    return attribute == kCoreAttribute ? kCore : kOptor;
}

TronForecast::TronForecast(const Parts& parts)
{
    int levels = 0, values = 0;
    bool hasBestPart = false;
    for (const int part : parts) {
        levels += field(part, "level");
        values += field(part, "value");
        hasBestPart |= field(part, "value") >= kBestPartGrade;
    }
    // Integer division rounds down: levels adding up to 50 give 37 to 62.
    lowLevel = levels * 3 / 4;
    highLevel = lowLevel + kLevelSpread;
    lowGrade = lowestGrade(values, hasBestPart);
    highGrade = lowGrade == 1 ? 4 : 5;
    gold = int64_t{setting("factor_tron_make")} * levels;

    const int pivot = field(parts[kPivot], "attribute");
    if (pivot == kBattlePivot || pivot == kSupportPivot)
        typeKey = pivot == kBattlePivot ? "tron_type_battle_mini" : "tron_type_support_mini";
    if (parts[kOptor])
        effectKey = format("tron_make_%d%d", pivot, field(parts[kOptor], "attribute"));
}
