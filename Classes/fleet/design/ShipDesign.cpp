/*
 * Works out what a ship could do from its hull and parts, without asking the server. The hull's
 * figures come from the stored catalogue, or from the DataShip table when the catalogue lacks the
 * hull; figures() then adds what the parts give. bestHullOf() searches the same catalogue for the
 * hull to start a design with.
 */
#include "fleet/design/ShipDesign.h"

#include "data/DataShip.h"
#include "data/DataShipType.h"

#include <algorithm>

namespace
{
struct Hull {
    int64_t health = 0, speed = 0;
    int upkeep = 1;
    ByWeapon resist{}, evasion{};
};

// Gives a view that doesn't exist when no entry has this id. Should an id occur twice, the last
// entry counts.
JsonView catalogueEntry(int hull)
{
    JsonView found;
    for (const JsonView entry : store("C05100.fleet_type"))
        if (entry("id").integer() == hull)
            found = entry;
    return found;
}

Hull hullOf(int id)
{
    if (const JsonView entry = catalogueEntry(id); entry.exists())
        return {entry("health").integer(), entry("speed").integer(), entry("upkeep_energy").integer(),
                byWeapon(entry("resist")), byWeapon(entry("dodge"))};
    const auto column = [id](const std::string& name) { return DataShip::getDataById(id, name).number(); };
    // The table path sets no upkeep, so the 1 from the struct stands.
    Hull hull{.health = column("HP"), .speed = column("Spd")};
    for (size_t i = 0; i < hull.resist.size(); ++i) {
        hull.resist[i] = column(std::string("rss_") + kWeaponKinds[i]);
        hull.evasion[i] = column(std::string("eva_") + kWeaponKinds[i]);
    }
    return hull;
}

// Works in whole numbers and cuts off the fraction: 250 raised by 15 is 250 * 115 / 100 = 287.
int64_t raised(int64_t value, int64_t percent)
{
    return value * (100 + std::clamp<int64_t>(percent, -INT32_MAX, INT32_MAX)) / 100;
}
} // namespace

float ShipDesign::attackFactor() const
{
    return static_cast<float>(std::clamp(catalogueEntry(hull)("attack").real(), -1e9, 1e9));
}

ShipFigures ShipDesign::figures() const
{
    const Hull base = hullOf(hull);
    ShipFigures figures{.resist = base.resist, .evasion = base.evasion, .upkeep = base.upkeep};
    int64_t healthPercent = 0, speed = base.speed;
    ByWeapon attackPercent{}, moreAccuracy{};
    for (const ShipPart& part : parts) {
        // Percentages are summed first and applied once: 10 and 5 on a health of 200 give 230, not
        // 231.
        healthPercent += part.healthPercent;
        speed += part.speed;
        for (size_t i = 0; i < attackPercent.size(); ++i) {
            figures.resist[i] += part.resist[i];
            figures.evasion[i] += part.evasion[i];
            attackPercent[i] += part.attackPercent[i];
            moreAccuracy[i] += part.moreAccuracy[i];
        }
    }
    figures.health = raised(base.health, healthPercent);
    for (int64_t& evasion : figures.evasion)
        evasion += speed;

    const ShipPart& weapon = parts[kWeaponSlot];
    // Without a weapon the kind is 0, and 0 - 1 wraps to the largest size_t, so one comparison
    // turns away both that and kinds past the last. The weapon's figures then keep their defaults.
    if (const auto kind = static_cast<size_t>(weapon.weaponKind) - 1; kind < attackPercent.size()) {
        figures.attack = raised(weapon.attack, attackPercent[kind]);
        figures.accuracy = weapon.accuracy + moreAccuracy[kind];
        figures.range = weapon.range;
        figures.rate = weapon.rate;
    }
    return figures;
}

std::vector<int> ShipDesign::deviceList() const
{
    std::vector<int> list;
    for (int slot = kFirstDevice; slot < kWeaponSlot; ++slot)
        if (parts[slot].id != 0)
            list.push_back(parts[slot].id);
    return list;
}

int bestHullOf(int shipType)
{
    int best = -1;
    for (const JsonView entry : store("C05100.fleet_type")) {
        const int hull = entry("id").integer();
        // Hyper hulls get their class by way of DataShipType, not from the type in their entry.
        const int type =
            DataShip::isHyper(hull) ? DataShipType::getDataByHyperID(hull, "id").number() : entry("type").integer();
        // The highest id counts as the best hull, wherever it stands in the catalogue.
        if (type == shipType)
            best = std::max(best, hull);
    }
    return best;
}
