#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

/// The card of one own planet on the star chart.
class VeskPlanetOne : public Layer
{
public:
    /// Its record's place in the stored planet list.
    void setIndex(int index);
    Size size() const { return mPlanetGo->contentSize(); }
    void updateData();
    /// Told the planet's id.
    Callback<int> tapped;

    void bind(Binder& layout) override;
    void onEnter() override;

private:
    void onPlanetGoClicked() { tapped(mPlanetId); }

    int mIndex = 0, mPlanetId = 0;
    Ref<Button> mPlanetGo;
    Ref<Label> mPlanetNo, mPlanetName, mPlanetPointNum;
    Ref<Sprite> mPlanetImg, mFPlanetGradeContent, mAssignedHero, mNoHero;
    Ref<Node> mPlanetGraph;
};
