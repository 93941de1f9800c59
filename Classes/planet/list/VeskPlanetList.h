#pragma once

#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"

class VeskPlanetOne;

/// The own planets, as cards scattered over a star chart.
class VeskPlanetList : public Layer
{
public:
    void updatePlanetListData();

    void bind(Binder& layout) override;
    void onEnter() override;

private:
    void spread(Node* chart, Node* holder, const std::vector<VeskPlanetOne*>& cards);
    void openPlanet(int id);

    Ref<ScrollView> mPlanetScroll;
};
