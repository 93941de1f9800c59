#pragma once

#include "bases/Page.h"
#include "core/StateWatch.h"
#include "racewar/RaceSides.h"

class Reply;
class VeskWarScene;

/// The map of the three regions with their holders and yields. In the board's popup it is only to be looked at.
class VeskWarMain : public Page
{
public:
    void bind(Binder& layout) override;
    void onExit() override;
    void timelineEnded(const std::string& name) override;

private:
    struct Region {
        void bind(Binder& layout, int number);

        Ref<Node> image, warNode, alertRing, flyingResource;
        Ref<Button> button;
        Ref<NinePatch> gauge, gaugeRest;
        Ref<Label> leftTime, comment, stock, yield;
    };

    void fill() override;
    /// The scene whose page it is; null in the popup.
    VeskWarScene* ownerScene() const;
    void showRegion(int region);
    void showTiles(int region);
    void showLines(int region);
    void animateGetResource(int region);
    void showStreaks();
    void secondPassed(int secondsLeft);
    void showStock();

    template <int Number> void onAreaButtonClicked();
    void onWarHistoryClicked();
    void onRecvRegion();

    int mChosen = 1;
    StateWatch mWar;
    StoredClock mClock;
    RaceSides mSides;
    std::array<Region, racewar::kRegions> mRegions;
    std::array<Ref<Label>, 2> mRaceRecent;
    std::array<Ref<Node>, 2> mResourceLine;
    Ref<Node> mZoneContainer;
};
