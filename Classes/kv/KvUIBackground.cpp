/*
 * Dresses the headquarters background in the pictures of the player's race and animates its
 * layers. Pictures can be loaded ahead by `prepare`; the node setup then finds the layers and lays
 * the tiles, and `adjust` puts the pictures on. The intro either zooms the layers to their normal
 * size or hides them and shows the tiles alone, depending on a parameter. While scrolling, each
 * layer moves at its own rate, which gives depth.
 */
#include "kv/KvUIBackground.h"

#include "bases/Fill.h"
#include "core/OwnEmpire.h"
#include "core/Store.h"
#include "engine/services/Log.h"
#include "engine/time/Scheduler.h"
#include "kv/KvTween.h"
#include "kv/KvUICore.h"

namespace
{
void zoomFrom(Node* layer, float scale, float delay, float duration)
{
    if (!layer)
        return;
    // A zoom still running from an earlier intro would otherwise pull at the same scale.
    layer->stopAllActions();
    layer->setScale(scale);
    KvTween::ZoomTo(layer, 1, delay, duration);
}

void shift(Node* layer, float x)
{
    if (layer)
        layer->setPosition(x, 0);
}

/// The pictures of the player's race, from space to the front. The view out of the window tells how the race war
/// stands.
std::array<std::string, 4> ownHeadquarters()
{
    const JsonView war = store("info.rws");
    // `status_2` is looked at first, so view 3 wins when both are 3; with neither at 3 it is view
    // 1.
    const int view = war("status_2").number() == 3 ? 3 : war("status_1").number() == 3 ? 2 : 1;
    const int race = ownRace();
    return {format("img/bg/hq_space_bg_%d.jpg", view), format("img/bg/race_hq_%d.png", race),
            format("img/bg/race_commaner_%d.png", race), format("img/bg/race_hq_front_%d.png", race)};
}
} // namespace

void KvUIBackground::prepare()
{
    constexpr float kDecoding = 0.05f;
    float seconds = 0;
    for (const std::string& path : ownHeadquarters())
        if (Texture* picture = textures().load(path)) {
            // The pictures are shown one by one, at 0.05, 0.1, 0.15 and 0.2 seconds if all load,
            // which spreads the work over several frames. One that fails to load takes no slot.
            const auto show = [picture](float) { textures().show(*picture); };
            mainScheduler().once(Callback<float>(picture, show), seconds += kDecoding);
        }
}

void KvUIBackground::onSetNode()
{
    mSpace = part(1);
    mHeadquarters = part(2);
    mCommander = part(3);
    mFront = part(5);
    // The front becomes as wide as its picture reaches: at x 100 with width 900 that is 1000.
    if (const auto* picture = partOf<Sprite>(mFront, 1))
        mFront->setContentSize({picture->position().x + picture->contentSize().width, mFront->contentSize().height});
    createTiles(part(4), "dark_cp-deco-grid-light.png");
}

void KvUIBackground::createTiles(Node* area, const std::string& frame)
{
    createTintedTiles(area, frame, KvUICore::getPrimaryColor());
}

void KvUIBackground::createTintedTiles(Node* area, const std::string& frame, Color tint)
{
    mTiles = fillWithTiles(area, "overlay", frame);
    if (mTiles)
        mTiles->setColor(tint);
}

void KvUIBackground::adjust()
{
    const auto [space, headquarters, commander, front] = ownHeadquarters();
    // Only the view into space depends on the war; without that data the layer keeps the picture
    // it has.
    if (store("info.rws").exists())
        setPicture(mSpace, space);
    setPicture(mHeadquarters, headquarters);
    setPicture(mCommander, commander);
    setPicture(mFront, front);
}

void KvUIBackground::onIntro()
{
    // Set anew at each intro, so values changed before it do not last.
    ZooomSpeed = 1.4f;
    ZooomLevelFront = 1.4f;
    ZooomLevelCommaner = 1.2f;
    ZooomLevelHQ = 1.15f;
    ZooomLevelSpace = 1.1f;
    if (mParamY == 1)
        showTilesOnly();
    else
        zoomIn();
}

void KvUIBackground::zoomIn()
{
    // The layers settle from back to front: space after 0.9 seconds, headquarters and commander
    // after 1.05, the front after 1.45.
    zoomFrom(mSpace, ZooomLevelSpace, 0, ZooomSpeed - 0.5f);
    zoomFrom(mHeadquarters, ZooomLevelHQ, 0.05f, ZooomSpeed - 0.4f);
    zoomFrom(mCommander, ZooomLevelCommaner, 0.05f, ZooomSpeed - 0.4f);
    zoomFrom(mFront, ZooomLevelFront, 0.05f, ZooomSpeed);
}

void KvUIBackground::showTilesOnly()
{
    for (Node* layer : {mSpace, mHeadquarters, mCommander, mFront})
        setShown(layer, false);
    if (!mTiles)
        return;
    // The opacity passed for a tile falls with its height: 255 at y 0, 205 at y 500.
    mTiles->dress([atOnce = mParamX == 1](Node* tile) {
        if (atOnce)
            tile->setOpacity(255);
        else
            fadeTileIn(tile, static_cast<int>(255 - tile->position().y * 0.1f), KvTween::random() * 0.5f);
    });
}

void KvUIBackground::setViewScroll(float x, float)
{
    if (!IsOnMainHQ)
        return;
    // Positions follow from x alone and do not add up over calls. At x -100 the front goes to 120,
    // headquarters to -40, space to -20 and the commander to -80; for positive x the front and
    // headquarters stay at 0.
    shift(mFront, std::max(0.0f, -1.2f * x));
    shift(mHeadquarters, std::min(0.0f, 0.4f * x));
    shift(mSpace, 0.2f * x);
    shift(mCommander, 0.8f * x);
}

void KvUIBackground::enableCommander(bool on)
{
    setShown(mCommander, on);
}
