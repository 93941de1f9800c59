/*
 * Draws the map of the three regions and leads from a tapped one to its board. fill draws looks,
 * tiles, lines and streaks and is called again when the watched figures change; the clock brings
 * stocks and times up to date as it ticks. A tap only remembers the region and plays a zoom, whose
 * end sends the request, and the answer has the scene show the region. Regions can be entered only
 * where this page is the war scene's own.
 */
#include "racewar/map/VeskWarMain.h"

#include "core/Format.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/VeskModalLayer.h"
#include "racewar/VeskWarScene.h"

using namespace racewar;

namespace
{
/// The tags of each region's tiles; each blinks a little slower than the one before.
constexpr int kTiles[kRegions][19] = {
    {2, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 1, 3},
    {24, 25, 28, 29, 30, 31, 32, 33, 34, 35, 36, 37, 38, 39, 40, 41, 42, 43, 44},
    {61, 62, 57, 58, 59, 60, 52, 53, 54, 55, 56, 48, 49, 50, 51, 46, 47, 26, 45},
};
constexpr Point kResourceStart{82, 82}, kResourceTargets[kRegions] = {{-124, 16}, {-286, 162}, {-435, -19}};
// The values double as the child tags of the three pictures in a region's image.
enum Look { kOwnLook = 1, kOtherLook, kWarLook };
constexpr int kDimLine = 30;

JsonView elements(const std::string& key)
{
    return store("info.resource.element." + key);
}

std::string yieldText(int region)
{
    return "+" + number_format(hourlyYield(region)) + "/" + term("time_hour");
}

std::string commentOn(int region)
{
    // Region 2 gets its note in brackets during a war. Regions 1 and 3 fall through to the next
    // case, since the code for war is neither race's.
    if (regionCode(region) == kAtWar && region == 2)
        return "(" + term("element_cant") + ")";
    if (!holdsRegion(region))
        return term("element_cant");
    if (elements(format("delta%d", region)).real() > 0)
        return term("element_collecting") + "(" + yieldText(region) + ")";
    return term("element_available");
}
} // namespace

template <int Number> void VeskWarMain::onAreaButtonClicked()
{
    // Kept until onRecvRegion reads it. The timeline's name must begin with "area_zoom", by which
    // timelineEnded knows it.
    mChosen = Number;
    runTimeline(format("area_zoom%d", Number));
}

void VeskWarMain::Region::bind(Binder& layout, int number)
{
    const auto member = [&](const char* pattern, auto& slot) { layout.member(filledInOrder(pattern, {number}), slot); };
    member("mAreaImage%d", image);
    member("mWarNode%d", warNode);
    member("mAreaAlertRing%d", alertRing);
    member("mAreaDecoResource%d", flyingResource);
    member("mAreaButton%d", button);
    member("mBalanceBar%d", gauge);
    member("mBalanceRest%d", gaugeRest);
    member("mLeftTime%d", leftTime);
    member("mAreaComment%d", comment);
    member("mElement%dCur", stock);
    member("mElement%dStatus", yield);
}

void VeskWarMain::bind(Binder& layout)
{
    mSides.bind(layout);
    for (int number = 1; Region & region : mRegions)
        region.bind(layout, number++);
    layout.members("mRaceRecent%d", mRaceRecent, 1);
    layout.members("mResourceLine%d", mResourceLine, 1);
    BIND(layout, mZoneContainer);
    layout.button("onAreaButton1Clicked", this, &VeskWarMain::onAreaButtonClicked<1>);
    layout.button("onAreaButton2Clicked", this, &VeskWarMain::onAreaButtonClicked<2>);
    layout.button("onAreaButton3Clicked", this, &VeskWarMain::onAreaButtonClicked<3>);
    layout.button("onWarHistoryClicked", this, &VeskWarMain::onWarHistoryClicked);
}

void VeskWarMain::fill()
{
    mSides.show();
    showStreaks();
    for (int region = 1; region <= kRegions; ++region)
        showRegion(region);
    mClock.watch(kClock, {this, &VeskWarMain::secondPassed});
    mWar.watch(figures, {this, &VeskWarMain::fill});
}

void VeskWarMain::onExit()
{
    mClock.stop();
    Page::onExit();
}

VeskWarScene* VeskWarMain::ownerScene() const
{
    auto* scene = sceneAs<VeskWarScene>();
    // A map that is not the scene's current page gets null, and with it disabled area buttons.
    return scene && scene->page() == this ? scene : nullptr;
}

// --- Regions ---

void VeskWarMain::showRegion(int number)
{
    const Region& region = mRegions[number - 1];
    const bool atWar = regionCode(number) == kAtWar;
    const Look look = atWar ? kWarLook : holdsRegion(number) ? kOwnLook : kOtherLook;
    for (const Look each : {kOwnLook, kOtherLook, kWarLook})
        setShown(region.image->childByTag(each), each == look);
    RaceSides::tint(region.image->childByTag(kOwnLook), 0);
    RaceSides::tint(region.image->childByTag(kOtherLook), 1);
    setText(region.comment, commentOn(number));
    // Only a region at war can be tapped; the scene is needed because it opens the board.
    setEnabled(region.button, atWar && ownerScene());
    setShown(region.warNode, atWar);
    const Size whole = region.gauge->parent()->contentSize();
    RaceSides::tint(region.gauge, 0);
    RaceSides::tint(region.gaugeRest, 1);
    // With 300 points against 100 the share is 0.75, so a bar 200 wide is filled to 150.
    region.gauge->setPreferredSize({whole.width * static_cast<float>(balance().share()), whole.height});

    // fill may run many times, and without this stop the pulses would pile up on the ring.
    region.alertRing->stopAllActions();
    region.alertRing->setVisible(atWar);
    if (atWar)
        pulseAlertRing(region.alertRing);
    showTiles(number);
    showLines(number);
    animateGetResource(number);
}

void VeskWarMain::showTiles(int region)
{
    float pause = 0;
    for (const int tag : kTiles[region - 1]) {
        if (Node* tile = mZoneContainer->childByTag(tag)) {
            // A fade still running from an earlier war would override the opacity set next.
            tile->stopAllActions();
            // The tiles vanish over a region that the own race holds and cover any other.
            tile->setOpacity(holdsRegion(region) ? 0 : 255);
            // The first tile repeats after 1.2 seconds, the nineteenth waits 1.8 more and takes 3,
            // so the tiles drift apart.
            if (regionCode(region) == kAtWar)
                tile->run(act::forever(act::sequence({act::fadeOut(0.6f), act::fadeIn(0.6f), act::wait(pause)})));
        }
        // Grows for an absent tile as well, so the others keep their rhythm.
        pause += 0.1f;
    }
}

/// A region's yield flows to its holder, in the colour of that race; at war both lines are live.
void VeskWarMain::showLines(int region)
{
    const bool atWar = regionCode(region) == kAtWar;
    for (int side = 0; side < std::ssize(mResourceLine); ++side) {
        auto* line = mResourceLine[side]->childByTag<Sprite>(region - 1);
        if (!line)
            continue;
        // In peace just one side matches, the holder's: side 0 if the region is held, else side 1.
        // The other is dimmed to 30.
        line->setOpacity(atWar || holdsRegion(region) == (side == 0) ? 255 : kDimLine);
        // Race 1 and region 2 at war give "war-zone-1-2A-line.png".
        line->setImage(format("img/war/war-zone-%d-%d%s-line.png", RaceSides::raceOf(side), region, atWar ? "A" : ""));
    }
}

void VeskWarMain::animateGetResource(int region)
{
    Node* resource = mRegions[region - 1].flyingResource;
    // Stopped and hidden first, so a region that was lost does not leave its resource flying or
    // hanging in the air.
    resource->stopAllActions();
    resource->setVisible(false);
    // A lap takes 3.2 seconds: 1 waiting, 2 flying and 0.2 shrinking. The scaling to 1 in no time
    // undoes the shrinking of the lap before.
    if (holdsRegion(region))
        resource->run(act::forever(act::sequence(
            {act::wait(1), act::show(), act::scaleTo(0, 1), act::place(kResourceStart),
             act::easeIn(act::moveTo(2, kResourceTargets[region - 1]), 0.5f), act::scaleTo(0.2f, 0), act::hide()})));
}

void VeskWarMain::showStreaks()
{
    for (size_t side = 0; side < mRaceRecent.size(); ++side) {
        const int64_t streak = store(format("info.rws.streak_%d", RaceSides::raceOf(side) - 1)).integer();
        // The sign tells the kind of run: -3 reads as 3 losses, while 0 counts as wins.
        setText(mRaceRecent[side],
                term("recent") + " " + std::to_string(std::abs(streak)) + term(streak >= 0 ? "win" : "loss"));
    }
}

void VeskWarMain::secondPassed(int secondsLeft)
{
    showStock();
    // Without a war regionAtWar gives 0, which matches no region, so each label shows zero.
    for (int region = 1; region <= kRegions; ++region)
        setText(mRegions[region - 1].leftTime, time_format(region == regionAtWar() ? std::max(secondsLeft, 0) : 0));
}

void VeskWarMain::showStock()
{
    for (int region = 1; region <= kRegions; ++region) {
        setText(mRegions[region - 1].stock, number_format(elements(format("rare%d", region)).number()));
        setText(mRegions[region - 1].yield, yieldText(region));
    }
}

// --- Buttons ---

void VeskWarMain::timelineEnded(const std::string& name)
{
    if (name.starts_with("area_zoom"))
        requestRaceWar({this, &VeskWarMain::onRecvRegion}, {.otherwise = {this, [this] { runTimeline("appear"); }}});
}

void VeskWarMain::onRecvRegion()
{
    // Asked again here, since the scene may have turned to another page while the answer was on
    // its way.
    if (VeskWarScene* scene = ownerScene())
        scene->showRegion(mChosen);
}

void VeskWarMain::onWarHistoryClicked()
{
    const auto open = [] { popups().addModalPopup(readLayout<VeskModalLayer>("ccb/war/VeskWarRecentResultPopup")); };
    requestRaceWar({}); // the list reads it
    ask("A07110", "/_content/racewar_history.php", {}, {this, open});
}
