/*
 * Collects a ship's figures from a fleet record; ofFleet() starts from ofShip() and replaces
 * attack and health with boosted sums, so accuracy, range, rate, resistance and evasion stay those
 * of one ship.
 */
#include "fleet/ShipFigures.h"

ShipFigures ShipFigures::ofShip(const Fleet& fleet)
{
    ShipFigures figures{.attack = fleet("attack").integer(),
                        .accuracy = fleet("accuracy").integer(),
                        .health = fleet("health").number(),
                        .range = fleet("range").integer(),
                        .rate = fleet("rate").integer(),
                        .resist = fleet.resist(),
                        .evasion = fleet.dodge(),
                        .upkeep = fleet.upkeep()};
    // Dodge 10/12/8/9 with speed 5 gives 15/17/13/14.
    for (int64_t& evasion : figures.evasion)
        evasion += fleet("speed").integer();
    return figures;
}

ShipFigures ShipFigures::ofFleet(const Fleet& fleet)
{
    ShipFigures figures = ofShip(fleet);
    figures.count = fleet.ships() != 0 ? fleet.ships() : 1;
    figures.attack = fleet.attack(figures.count);
    figures.health = fleet.health(figures.count);
    return figures;
}
