#pragma once

#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "expedition/ExpeditionRules.h"

/// The expedition tab of the planets' scene: five areas, each marked by what the player can do there.
class VeskExpedition : public Layer
{
public:
    /// After each store of the expedition's state.
    void updateExpeditionData();
    /// Opens the area where an expedition runs or has ended; false when there is none.
    bool goExpeditionPrepare();

    bool init() override;
    void bind(Binder& layout) override;

private:
    struct Cell {
        pugi::xml_node area;
        expedition::AreaState state = expedition::AreaState::Invisible;
        Ref<Node> node;
        Ref<Button> button;
        Ref<Sprite> image;
        Ref<Label> name, time;
    };

    void draw(Cell& cell);
    Cell* cellUnderWay();
    void refreshRemainTime(int seconds);
    void onAreaButtonClicked(Object* sender);
    void open(const Cell& cell);

    /// The preparation's scene, which lies over this one, reads its area from here.
    pugi::xml_document expeditionDoc;
    std::array<Cell, 5> mCells;
    Ref<Label> mExpeditionLeft;
    StoredClock mClock;
};
