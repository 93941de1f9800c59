/*
 * Draws the expedition areas and opens the preparation page for the one that is tapped. Rows of
 * the data file are tied to cells once, at init; after that updateExpeditionData turns the stored
 * state into a state for each cell. Taps, the countdown and goExpeditionPrepare rely on those cell
 * states, so they follow the last update and not the store itself.
 */
#include "expedition/VeskExpedition.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/Tooltips.h"
#include "core/Waiting.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "planet/VeskPlanetScene.h"

using namespace expedition;

namespace
{
constexpr int kRingTag = 1;
constexpr int kTooltipPlacement = 1;
constexpr Color kInReach{255, 255, 255}, kOutOfReach{110, 120, 135};
} // namespace

bool VeskExpedition::init()
{
    loadXmlDoc(expeditionDoc, "vqdata_expedition.xml");
    int index = 0;
    // Cells take the areas in the order of the file. The nodes are handles into expeditionDoc,
    // which must therefore not be reloaded or destroyed while they are in use.
    for (Cell& cell : mCells)
        cell.area = childAt(expeditionDoc.child("expedition_areas"), "expedition_area", index++);
    return Layer::init();
}

void VeskExpedition::bind(Binder& layout)
{
    int index = 0;
    for (Cell& cell : mCells) {
        layout.row(index, {{"mAreaNode%d", cell.node},
                           {"mAreaButton%d", cell.button},
                           {"mAreaImage%d", cell.image},
                           {"mAreaName%d", cell.name},
                           {"mAreaTime%d", cell.time}});
        // The index moves on only here, after the row has used it, so that names and handler carry
        // the same number.
        layout.button(format("onAreaButton%dClicked", index++), this, &VeskExpedition::onAreaButtonClicked);
    }
    BIND(layout, mExpeditionLeft);
}

void VeskExpedition::updateExpeditionData()
{
    // An ended expedition may still have seconds stored; setting them to 0 keeps the countdown
    // from showing time left.
    if (current()("status").integer() == kEnded)
        setStore(kLeftTime, 0);
    for (Cell& cell : mCells)
        draw(cell);
    setText(mExpeditionLeft, term("expedition_count") + " : " + std::to_string(current()("num_today").number()));
    // This has to come after the drawing, because cellUnderWay looks at the states that draw has
    // just set.
    if (cellUnderWay())
        mClock.watch(kLeftTime, {this, &VeskExpedition::refreshRemainTime});
    else
        mClock.stop();
}

void VeskExpedition::draw(Cell& cell)
{
    // A cell without a row in the file is made invisible before stateOf could read the missing
    // area.
    cell.state = cell.area ? stateOf(cell.area, current()) : AreaState::Invisible;
    const bool special = isSpecial(cell.area), barred = cell.state == AreaState::Impossible;
    const int charted = chartedOf(cell.area, current());

    setShown(cell.node, cell.state != AreaState::Invisible);
    setEnabled(cell.button, special || !barred); // a special one tells why it is barred
    setText(cell.name, cell.state == AreaState::Progress ? term("expedition_ing")
                       : cell.state == AreaState::End    ? term("expedition_end")
                                                         : nameOf(cell.area));
    // Special areas show their progress, 437 as "43.7%", and the others their full duration
    // without gear. Where an expedition is under way, refreshRemainTime writes the countdown over
    // this text.
    setText(cell.time, special ? format("%.1f%%", charted / 10.0) : time_format_HM(forecastSeconds(cell.area, 0)));
    if (const std::string picture = pictureOf(cell.area, "image_1"); !picture.empty())
        setImage(cell.image, picture);
    if (cell.image)
        cell.image->setColor(barred ? kOutOfReach : kInReach);
    if (Node* ring = special && cell.node ? cell.node->childByTag(kRingTag) : nullptr) {
        ring->setVisible(charted > 0);
        ring->setScale(searchRingScale(charted));
    }
}

VeskExpedition::Cell* VeskExpedition::cellUnderWay()
{
    const auto cell = std::ranges::find_if(
        mCells, [](const Cell& one) { return one.state == AreaState::Progress || one.state == AreaState::End; });
    return cell == mCells.end() ? nullptr : &*cell;
}

void VeskExpedition::refreshRemainTime(int seconds)
{
    // The cell is looked up on each call, so no pointer to it has to be kept between updates.
    if (Cell* cell = cellUnderWay())
        setText(cell->time, countdownText(seconds));
}

bool VeskExpedition::goExpeditionPrepare()
{
    // Before the first update all cells are invisible, so the answer is then false.
    const Cell* cell = cellUnderWay();
    if (cell)
        open(*cell);
    return cell;
}

void VeskExpedition::onAreaButtonClicked(Object* sender)
{
    for (const Cell& cell : mCells) {
        if (cell.button.get() != sender)
            continue;
        // Only special areas get here when barred, since draw disables the button of an ordinary
        // one.
        if (cell.state == AreaState::Impossible)
            tooltips().addTooltip(cell.button, kTooltipPlacement, term("tip"), term("tag_expedition_special"));
        else if (cell.state != AreaState::Invisible)
            open(cell);
    }
}

void VeskExpedition::open(const Cell& cell)
{
    // Touches are stopped before the scene is pushed, so a quick second tap does not push it
    // twice.
    waiting().disableTouchForAWhile();
    if (auto* scene = dynamic_cast<VeskPlanetScene*>(runningScene()))
        scene->pushAndGoVeskExpeditionPrepareScene(numberOf(cell.area, "id"), cell.area);
}
