/*
 * Builds frames and popup backgrounds from skin pieces and plays their entrance. The onSetNode
 * methods create the pieces or tiles and keep them in members, which the onIntro methods later
 * animate, so a node has to be set before its intro. Pieces from addPiece start hidden and are
 * revealed through blinkIn. The panels of the popups are laid-out parts that open or slide in,
 * after atRest where an earlier tween may have moved them.
 */
#include "kv/FrameDecorations.h"

#include "bases/Fill.h"
#include "core/OwnEmpire.h"
#include "engine/drawing/NinePatch.h"
#include "engine/services/Log.h"
#include "kv/KvTween.h"
#include "kv/KvUICore.h"

namespace
{
// The space left before each dash, and after a dash that is cut to fit.
constexpr float kGap = 4;
constexpr Point kUpperLeft{0, 1}, kLowerLeft{0, 0};

SpriteBatch* addBatch(Node* node)
{
    SpriteBatch* batch = KvUICore::createBatchNode("basic", 1);
    node->addChild(batch);
    return batch;
}

/// Hidden until the intro.
Sprite* addPiece(SpriteBatch* batch, const std::string& frame, Point anchor, Point position)
{
    Sprite* piece = Sprite::ofFrame(frame);
    piece->setAnchor(anchor);
    piece->setPosition(position);
    piece->setVisible(false);
    batch->addChild(piece);
    return piece;
}

std::string lineFrame(int length, const char* tone)
{
    return format("cp-line-%d-%s.png", length, tone);
}

std::string randomLine(const char* tone)
{
    // The index is limited to 9 in case random() returns 1, so LineSizeList needs at least ten
    // entries.
    return lineFrame(KvUIComp::LineSizeList[std::min(static_cast<int>(KvTween::random() * 10), 9)], tone);
}

/// Makes a piece exactly so long. Where no room is left it would point backwards, over its neighbour.
void stretch(Sprite* piece, const char* tone, float length)
{
    // The piece of length 10 makes the scale a tenth of the wanted length: 35 gives 3.5.
    piece->setFrame(lineFrame(10, tone));
    piece->setScale(std::max(length, 0.0f) * 0.1f, 1);
}

/// A corner and dashes from there to beyond `width`; says how high the corner is.
float addLevelEdge(SpriteBatch* batch, const char* cornerFrame, Point anchor, float y, float width)
{
    const Size corner = addPiece(batch, cornerFrame, anchor, {0, y})->contentSize();
    // x is the end of the last piece. With a corner of 20, dashes of 30 and a width of 100, dashes
    // start at 24, 58 and 92, and the last one reaches 122. At least one dash is placed, however
    // narrow the frame is.
    float x = corner.width;
    do
        x += addPiece(batch, randomLine("n"), anchor, {x + kGap, y})->contentSize().width + kGap;
    while (x < width);
    return corner.height;
}

// Dashes run upwards from the lower corner. Anchored at their upper left and turned by -90, they
// extend up from their position, with their thickness inside the frame.
void addLeftEdge(SpriteBatch* batch, float corner, float height)
{
    float y = corner;
    do {
        Sprite* piece = addPiece(batch, randomLine("n"), kUpperLeft, {0, y + kGap});
        piece->setRotation(-90);
        const float end = y + piece->contentSize().width + kGap;
        // The dash that would pass the top is cut to end one gap below the upper corner. With a
        // height of 200, a corner of 20 and y at 150, it starts at 154, is 22 long and ends at
        // 176. y still takes the uncut end, which finishes the loop.
        if (end > height)
            stretch(piece, "n", height - y - corner - 2 * kGap);
        y = end;
    } while (y < height);
}

void blinkIn(Node* pieces)
{
    KvTween::BlinkChildrenShow(pieces, 0.03f, 0.3f);
}

void openPanel(Node* panel, float delay, bool toFullSize = false)
{
    KvTween::ScaleOpenShowVertical(panel, delay, 0.2f, false, toFullSize);
}
} // namespace

// --- Dashed frames ---

void KvUICompFrame::onSetNode()
{
    traceLine("OK!");
    const Size size = mNode->contentSize();
    mTop = addBatch(mNode);
    mLeft = addBatch(mNode);
    mBottom = addBatch(mNode);
    // The upper corner's height serves the left edge at both ends, so the two corner pieces have
    // to be equally high.
    const float corner = addLevelEdge(mTop, "cp-corner-tl20-n.png", kUpperLeft, size.height, size.width);
    addLeftEdge(mLeft, corner, size.height);
    addLevelEdge(mBottom, "cp-corner-bl20-n.png", kLowerLeft, 0, size.width);
}

void KvUICompFrame::onIntro()
{
    // The edges lie in separate batches so that all three build up at the same time.
    for (Node* edge : {mLeft, mTop, mBottom})
        blinkIn(edge);
}

void KvUICompFrameBottom::onSetNode()
{
    mPieces = addBatch(mNode);
    // Added at the origin first, because its place depends on its own size.
    Sprite* curve = addPiece(mPieces, "cp-curve-l20-light.png", kLowerLeft, {});
    const Size step = curve->contentSize();
    // The line runs high on the left, steps down through the curve and goes on low for the mark's
    // x. With a width of 300, an x of 60 and a curve 20 wide, the curve stands at 220 and the low
    // line runs from 240 to 300.
    const float stepX = mNode->contentSize().width - (mParamX + step.width);
    curve->setPosition(stepX, 0);
    stretch(addPiece(mPieces, lineFrame(10, "light"), kLowerLeft, {stepX + step.width, 0}), "light", mParamX);

    float x = 0;
    do {
        Sprite* piece = addPiece(mPieces, randomLine("light"), kLowerLeft, {x + kGap, step.height});
        const float end = x + kGap + piece->contentSize().width;
        // The last dash is cut to end one gap before the curve: with the curve at 220 and x at
        // 200, it runs from 204 to 216.
        if (end > stepX)
            stretch(piece, "light", stepX - x - 2 * kGap);
        x = end;
    } while (x < stepX);
}

void KvUICompFrameBottom::onIntro()
{
    blinkIn(mPieces);
}

// --- Popups on a grid ---

void KvUICompFrameResultPopup::onSetNode()
{
    mGrid = fillWithTiles(part(1), "basic", "cp-deco-grid-light.png");
}

void KvUICompFrameResultPopup::onIntro()
{
    if (mGrid)
        mGrid->dress([](Node* tile) { fadeTileIn(tile, 255, KvTween::random() * 0.5f); });
}

void KvUICompFrameResultPopup::fadeBordersIn()
{
    for (const int tag : {10, 11})
        KvTween::Opacity(part<NinePatch>(tag), 255, 0, 0.3f);
}

void KvUICompFramePopup::onSetNode()
{
    // A layout may bring its own highlights as part 4. Otherwise three boxes are made over the
    // panel, and the skin is loaded first because their frame comes from it.
    mHighlights = part<Sprite>(4);
    if (const Node* panel = part(2); panel && !mHighlights) {
        KvUICore::loadSkin("basic", 1);
        mHighlights = create<Node>();
        mNode->addChild(mHighlights);
        for (int i = 0; i < 3; ++i) {
            NinePatch* box = NinePatch::ofFrame("cp-deco-hlbox-n.png");
            box->setAnchor(panel->anchor());
            box->setPosition(panel->position());
            mHighlights->addChild(box);
        }
    }
    KvUICompFrameResultPopup::onSetNode();
}

void KvUICompFramePopup::onIntro()
{
    KvUICompFrameResultPopup::onIntro();
    Node* panel = atRest(part(2));
    openPanel(panel, 0.2f);
    openPanel(atRest(part(3)), 0.15f);
    if (mHighlights && panel) {
        int number = 0;
        for (Node* child : mHighlights->children()) {
            if (auto* box = dynamic_cast<NinePatch*>(child)) {
                // Sized at the intro and not when made, so that the boxes fit a panel that has
                // been resized since. They start 0.05 seconds apart.
                box->setPreferredSize(panel->contentSize());
                KvTween::ScaleOpenShowVertical(atRest(box), number++ * 0.05f, 0.2f, true, false);
            }
        }
    }
    fadeBordersIn();
}

void KvUICompFramePopup2::onIntro()
{
    KvUICompFrameResultPopup::onIntro();
    // The offset is added to the resting position, so an intro that interrupts another does not
    // start further and further away.
    for (const int tag : {2, 3})
        if (Node* panel = atRest(part(tag)))
            KvTween::MoveFrom(panel, panel->position() + startOffset(panel->contentSize()), 0, 0.3f);
    fadeBordersIn();
}

// --- List frame ---

void KvUICompFrameBottomList::onSetNode()
{
    if (auto* backing = partOf<NinePatch>(part(1), 1))
        backing->setOpacity(0);
}

void KvUICompFrameBottomList::onIntro()
{
    if (auto* backing = partOf<NinePatch>(part(1), 1)) {
        // The colour is read at each intro, so a primary colour that changed in the meantime is
        // picked up.
        backing->setColor(KvUICore::getPrimaryColor());
        backing->setOpacity(0);
        KvTween::Opacity(backing, 255, 0, 0.3f);
    }
    KvTween::BlinkChildrenShow(part(4), 0.05f, 0.3f);
    openPanel(atRest(part(3)), 0.15f);
    openPanel(atRest(partOf(part(1), 2)), 0.15f);
}

// --- Message box ---

void KvUICompMessagePopup::onSetNode()
{
    mTiles = fillWithTiles(part(1), "overlaydark", "ov_cp-dark-bg-1.png");
    setShown(part(5), !IsOnMainHQ);
    // Kept because onIntro may move the box to 40 and needs the laid-out height to bring it back.
    if (const Node* box = part(3))
        mBoxY = box->position().y;
}

void KvUICompMessagePopup::adjust()
{
    setPicture(part(4), format("img/bg/race_commaner_%d.png", ownRace()));
}

void KvUICompMessagePopup::onIntro()
{
    Node* box = part(3);
    if (box)
        box->setPosition(box->position().x, IsOnMainHQ ? mBoxY : 40);
    if (auto* backing = partOf<NinePatch>(box, 2))
        backing->setPosition(IsOnMainHQ ? 0 : -40, backing->position().y);
    // Exactly one of the two parts is meant to show. This is set again at each intro because
    // IsOnMainHQ can differ from what onSetNode found.
    setShown(part(4), IsOnMainHQ);
    setShown(part(5), !IsOnMainHQ);

    if (mTiles) {
        mTiles->setColor({0, 0, 0});
        mTiles->dress([](Node* tile) {
            // Tiles get more opaque with height, up to 210: one at y 100 fades to 50, one at 420
            // or above to 210. They appear from left to right, a tile at x 500 after 0.15 seconds
            // plus a random part of up to 0.2.
            const Point at = tile->position();
            fadeTileIn(tile, std::min(210, static_cast<int>(at.y / 2)), at.x * 0.0003f + KvTween::random() * 0.2f);
        });
    }
    openPanel(part(2), 0.2f, true);
    openPanel(box, 0.15f, true);
}
