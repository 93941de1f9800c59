/*
 * Turns the stored JSON of trons and exters into plain records and finds their positions by id.
 * Records are read afresh from the store at each call, so a Tron or Exter is a copy that does not
 * follow later changes. A tron and its exter are linked by the exter's assign field, which holds
 * the tron's id, with 0 for a free exter.
 */
#include "tron/TronRecord.h"

#include "data/DataMarket.h"
#include "data/Terms.h"

#include <algorithm>

namespace
{
// Searches from the end, so the last of several matches wins.
int lastIndexWith(const JsonView& list, const char* field, int64_t value)
{
    for (int index = list.size() - 1; index >= 0; --index)
        if (list.at(index).at(field).number() == value)
            return index;
    return -1;
}
} // namespace

Exter::Exter(const JsonView& record)
    : id(record.at("id").id()), assign(record.at("assign").number()), grade(record.at("grade").integer()),
      type(record.at("type").integer()), value(record.at("value").integer()), special(record.at("special").integer()),
      value2(record.at("value2").integer()), exists(record.isObject() && !record.empty())
{
}

Tron::Tron(const JsonView& record)
    : id(record.at("id").id()), price(record.at("price").number()), assign(record.at("assign").number()),
      type(record.at("type").integer()), grade(record.at("grade").integer()), level(record.at("level").integer()),
      skill(record.at("skill").integer()), exter(record.at("exter")), exists(record.at("id").exists())
{
    // Unused options have an empty id and are dropped, so a place in the vector need not be the
    // place in the reply.
    for (const JsonView option : record.at("option"))
        if (!option.at("id").text().empty())
            options.push_back({option.at("id").integer(), option.at("val").integer()});
}

std::string Tron::title() const
{
    return Terms::getTronName(type) + std::to_string(level);
}

// An exter fits by the tron's own effect or by one of its options. An attack tron (22) takes
// exters of type 2, and with a govern option also those of type 4. Foresight is treated as command
// here because exterStatOf gives 0 for it. The test against 0 keeps an exter without a type from
// matching a tron without a stat.
bool Tron::takes(const Exter& other) const
{
    const int own = type == kTronForesight ? kStatCommand : exterStatOf(type);
    return (own != 0 && own == other.type) ||
           std::ranges::any_of(options, [&](const Option& option) { return option.stat == other.type; });
}

int exterStatOf(int tronType)
{
    switch (tronType) {
    case kTronJob:
        return kStatJob;
    case kTronGovern:
        return kStatGovern;
    case kTronAttack:
        return kStatAttack;
    case kTronDefence:
        return kStatDefence;
    case kTronCommand:
    case kTronCommand2:
        return kStatCommand;
    default:
        return 0;
    }
}

JsonView storedTrons()
{
    return store("C16100.tron_list");
}

JsonView storedExters()
{
    return store("C16100.exter_list");
}

Tron tronAt(int index)
{
    return Tron(storedTrons().at(index));
}

Exter exterAt(int index)
{
    return Exter(storedExters().at(index));
}

int tronIndexOf(int64_t tronId)
{
    return tronId > 0 ? lastIndexWith(storedTrons(), "id", tronId) : -1;
}

int exterIndexOf(int64_t exterId)
{
    return exterId >= 0 ? lastIndexWith(storedExters(), "id", exterId) : -1;
}

int exterIndexOn(int64_t tronId)
{
    // Free exters have assign 0, so without this test an id of 0 would find one of them.
    return tronId > 0 ? lastIndexWith(storedExters(), "assign", tronId) : -1;
}

// Unlike exterIndexOn, this takes the first match in the list.
int getExterValue(int64_t tronId)
{
    for (const JsonView exter : storedExters())
        if (tronId > 0 && exter("assign").number() == tronId)
            return exter("value").integer();
    return 0;
}

Json::Value specialTronRecord(int specialId)
{
    constexpr int kMostOptions = 3;
    const pugi::xml_node data = DataMarket::getSpecialTronNodeByID(specialId);
    Json::Value record;
    record["id"] = -1;
    record["assign"] = 0;
    record["price"] = 0;
    for (const char* field : {"grade", "level", "type"})
        record[field] = numberOf(data, field);
    record["skill"] = numberOf(data, "ability");
    record["option"] = Json::arrayValue;
    // The data counts options from 1 and the record from 0: op1_type and op1_value become option
    // 0.
    for (int n = 1; n <= kMostOptions; ++n) {
        if (const pugi::xml_node stat = data.child(format("op%d_type", n).c_str())) {
            record["option"][n - 1]["id"] = stat.child_value();
            record["option"][n - 1]["val"] = std::string(textOf(data, format("op%d_value", n)));
        }
    }
    return record;
}
