#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "planet/PlanetRecord.h"

#include <pugixml.hpp>

#include <optional>

class VeskPlanetInterior;

/// A planet's landscape with its seven building slots, and the empire's other planets in its sky.
class VeskPlanetMap : public Layer
{
public:
    VeskPlanetMap();

    Weak<VeskPlanetInterior> interior;
    /// A building whose level has changed since the last time flashes.
    void updateData();

    void bind(Binder& layout) override;
    void onEnter() override;

private:
    struct Slot {
        Ref<Node> node;
        Ref<Button> button;
        Ref<Sprite> image;
        std::optional<int> level;       // as last drawn
        std::optional<Color> laidOut{}; // of the level's label
    };

    template <int Number> void bindSlots(Binder& layout);
    template <int Number> void onBuildingClicked();
    void drawSlot(Slot& slot, const pugi::xml_node& building, const JsonView& state);
    void drawSky();

    pugi::xml_document mBuildings;
    std::array<Slot, kBuildingSlots> mSlots;
    std::array<Ref<Sprite>, 20> mPlanets;
    Ref<Sprite> mLand;
};
