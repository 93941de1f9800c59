#include "planet/list/VeskPlanetList.h"

#include "bases/Fill.h"
#include "core/Requests.h"
#include "core/WhenAnswered.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "planet/VeskPlanetScene.h"
#include "planet/list/StarChart.h"
#include "planet/list/VeskPlanetOne.h"

namespace
{
constexpr int kHolderTag = 1, kFirstCardTag = 100;
constexpr float kChartMargin = 100;
} // namespace

void VeskPlanetList::bind(Binder& layout)
{
    layout.member("mPlanetScroll", mPlanetScroll);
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
    if (!mPlanetScroll || !holder)
        return;
    mPlanetScroll->removeAllChildren();
    mPlanetScroll->addChild(chart);

    const JsonView planets = store("C02100.planet_list");
    for (int index = 0; index < planets.size(); ++index) {
        auto* card = planets.at(index).empty() ? nullptr : readLayout<VeskPlanetOne>("ccb/VeskPlanetOne");
        if (!card)
            continue;
        card->setIndex(index);
        card->tapped = {this, &VeskPlanetList::openPlanet};
        card->setPosition(chartPlace(index));
        holder->addChild(card, 0, kFirstCardTag + index);
    }
    centre(chart, holder);
}

/// The chart is as wide as its outermost card asks, and the view shows its middle.
void VeskPlanetList::centre(Node* chart, Node* holder)
{
    float width = mPlanetScroll->viewSize().width;
    for (const Node* card : holder->children())
        width = std::max(width, 2 * (std::abs(card->position().x) * holder->scaleX() + kChartMargin));
    chart->setContentSize({width, chart->contentSize().height});
    for (Node* part : chart->children())
        setX(part, width / 2);
    mPlanetScroll->setContentSize(chart->contentSize());
    mPlanetScroll->setOffset({(mPlanetScroll->viewSize().width - width) / 2, 0});
}

void VeskPlanetList::openPlanet(int id)
{
    const auto opened = [] {
        if (auto* scene = dynamic_cast<VeskPlanetScene*>(runningScene()))
            scene->pushAndGoVeskPlanetInteriorScene();
    };
    requestPlanet(id, whenAnswered(this, opened));
}
