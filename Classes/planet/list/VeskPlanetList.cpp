/*
 * Builds the star chart from the stored planet list and opens the planet whose card is tapped.
 * Each update builds the chart anew. Cards first go to their set places, and spread then widens
 * the holder, the chart and the scrolled area to fit them. A tap fetches the planet before the
 * interior scene is pushed.
 */
#include "planet/list/VeskPlanetList.h"

#include "bases/Fill.h"
#include "core/Requests.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "planet/VeskPlanetScene.h"
#include "planet/list/StarChart.h"
#include "planet/list/VeskPlanetOne.h"

namespace
{
constexpr int kHolderTag = 1, kFirstCardTag = 100;
constexpr float kChartMargin = 24;
} // namespace

void VeskPlanetList::bind(Binder& layout)
{
    BIND(layout, mPlanetScroll);
}

void VeskPlanetList::onEnter()
{
    Layer::onEnter();
    updatePlanetListData();
}

void VeskPlanetList::updatePlanetListData()
{
    Node* chart = readLayout("ccb/VeskPlanetListBackground");
    Node* holder = chart ? chart->childByTag(kHolderTag) : nullptr;
    if (!holder)
        return;
    mPlanetScroll->removeAllChildren();
    mPlanetScroll->addChild(chart);

    const JsonView planets = store("C02100.planet_list");
    std::vector<VeskPlanetOne*> cards;
    for (int index = 0; index < planets.size(); ++index) {
        // A skipped record leaves its place on the chart empty, since place and tag follow the
        // index in the list and not the number of cards.
        auto* card = planets.at(index).empty() ? nullptr : readLayout<VeskPlanetOne>("ccb/VeskPlanetOne");
        if (!card)
            continue;
        card->setIndex(index);
        card->tapped = {this, &VeskPlanetList::openPlanet};
        card->setPosition(chartPlace(index));
        holder->addChild(card, 0, kFirstCardTag + index);
        cards.push_back(card);
    }
    spread(chart, holder, cards);
}

/// Cards that the chart would lay on each other lie further apart, and it grows if the outermost asks for it. The view
/// shows its middle.
void VeskPlanetList::spread(Node* chart, Node* holder, const std::vector<VeskPlanetOne*>& cards)
{
    std::vector<Point> places;
    Size size;
    for (const VeskPlanetOne* card : cards) {
        places.push_back(card->position());
        size = card->size();
    }
    // The holder's scale stretches the places but not the cards, which are scaled back below, so
    // their height is converted into the holder's units here.
    const float apart = chartSpread(places, {size.width, size.height / holder->scaleY()});
    holder->setScale(std::max(apart, holder->scaleX()), holder->scaleY());

    const float laidOut = chart->contentSize().width;
    float width = laidOut;
    for (VeskPlanetOne* card : cards) {
        card->setScale(1 / holder->scaleX(), 1 / holder->scaleY());
        // A card 100 wide at x 300 under a scale of 2 asks for 2 * 600 + 100 + 24 = 1324.
        width = std::max(width, 2 * std::abs(card->position().x) * holder->scaleX() + size.width + kChartMargin);
    }
    chart->setContentSize({width, chart->contentSize().height});
    // Half of the growth goes to the left: from 1000 to 1324 each part moves by 162, and the
    // middle stays the middle.
    for (Node* part : chart->children())
        setX(part, part->position().x + (width - laidOut) / 2);
    mPlanetScroll->setContentSize(chart->contentSize());
    mPlanetScroll->setOffset({(mPlanetScroll->viewSize().width - width) / 2, 0});
}

void VeskPlanetList::openPlanet(int id)
{
    // Another scene may be running when the answer comes; then nothing is pushed.
    const auto opened = [] {
        if (auto* scene = dynamic_cast<VeskPlanetScene*>(runningScene()))
            scene->pushAndGoVeskPlanetInteriorScene();
    };
    requestPlanet(id, {this, opened});
}
