/*
 * Builds preset animations out of engine actions and starts them on a node, or on its children one
 * after another. The presets keep nothing between calls; where one needs a start state, such as a
 * place or a scale, it often sets that at once and leaves delay and motion to a sequence. Typing
 * works differently: a repeating action calls back into the shared instance for each character,
 * until the label reports its last one and the loop is stopped.
 */
#include "kv/KvTween.h"

#include "core/Chance.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "engine/scene/Director.h"
#include "engine/time/Action.h"
#include "kv/ProgressStandIn.h"
#include "kv/Typewriter.h"

using namespace act;

namespace
{
// Three or four blinks: twice the random number stays below 2, so the cast gives 0 or 1.
Action* flicker(float duration)
{
    return blink(duration, 3 + static_cast<int>(2 * KvTween::random()));
}

Action* exponentialOut(Action* action)
{
    return ease(action, Curve::ExponentialOut);
}

// Keeps the low eight bits and does not clamp: 255 stays 255, but 256 becomes 0 and -1 becomes
// 255.
int byte(int opacity)
{
    return static_cast<uint8_t>(opacity);
}

// The null test here serves the presets that pass their node straight on without looking at it.
void runAfter(Node* node, float delay, Action* action)
{
    if (node)
        node->run(sequence({wait(delay), action}));
}

/// Puts the node at `start` and says where it stood.
Point displace(Node* node, Point start)
{
    const Point home = node->position();
    node->setPosition(start);
    return home;
}

/// Calls `work(child, number)` for the children that `counts` takes, numbered from 0 among themselves.
template <class Counts, class Work> void forChildren(Node* node, Counts counts, Work work)
{
    if (!node)
        return;
    int number = 0;
    // The number grows only for children that are taken, so those left out cause no gap in a
    // staggered start.
    for (Node* child : node->children())
        if (counts(child))
            work(child, number++);
}

template <class Work> void forChildren(Node* node, Work work)
{
    forChildren(
        node, [](Node*) { return true; }, work);
}

bool isVisible(Node* node)
{
    return node->isVisible();
}

/// When an item of a strip has its turn; none for one outside the window.
std::optional<float> turnInStrip(Node* item, int index)
{
    // The delay grows with both the index and the distance from the left edge: item 5 at x 400
    // with width 100 waits 5 * (400 / 100 * 0.01) = 0.2 seconds. An item without width gets 0,
    // which avoids the division.
    const float x = item->toWorld(item->position()).x;
    const float width = item->contentSize().width;
    if (x + width <= 0 || x >= windowSize().width)
        return std::nullopt;
    return width > 0 ? index * (x / width * 0.01f) : 0;
}

void takeTextToType(Label* label)
{
    const std::string text = typewriter::textToType(label->text(), label->dummyString());
    label->setDummyString(text, typewriter::countCharacters(text));
}

void keepTyping(Label* label, float interval, void (KvTween::*step)(Node*))
{
    // The loop has no end of its own; the step breaks it by stopping the label's actions. The
    // shared instance lives as long as the program, so it can be called at any time.
    label->run(forever(sequence({wait(interval), call(KvTween::getInstance(), step), show()})));
}

void startTyping(Label* label, float interval, void (KvTween::*step)(Node*))
{
    // An earlier typing loop has to end first, or both would add characters to the same label.
    label->stopAllActions();
    label->resetWrittingString();
    keepTyping(label, interval, step);
}

/// One more character; true when that was the last.
bool typeOn(Node* node)
{
    auto* label = dynamic_cast<Label*>(node);
    if (!label || !label->writtingStringFromDummyStringNext())
        return false;
    // Ends the typing loop from within its own step, along with whatever else the label is
    // running.
    label->stopAllActions();
    return true;
}
} // namespace

KvTween* KvTween::getInstance()
{
    static const auto* instance = new Ref<KvTween>(create<KvTween>());
    return *instance;
}

float KvTween::random()
{
    return chance();
}

// --- One node ---

void KvTween::BlinkShow(Node* node, float delay, float duration)
{
    if (node)
        node->run(sequence({hide(), wait(delay), show(), flicker(duration)}));
}

void KvTween::BlinkForever(Node* node, float delay, float duration, int lowOpacity)
{
    // The delay is part of the loop, so the node rests at the low opacity before each new rise.
    if (node)
        node->run(forever(sequence({wait(delay), fadeTo(duration, 255), fadeTo(duration, byte(lowOpacity))})));
}

void KvTween::MoveFrom(Node* node, Point start, float delay, float duration)
{
    // The node jumps to `start` while the action is being built, so it waits there during the
    // delay. Its position at the time of the call becomes the target; a node still under way from
    // an earlier move would therefore stop short of its old one.
    if (node)
        runAfter(node, delay, exponentialOut(moveTo(duration, displace(node, start))));
}

void KvTween::MoveInFrom(Node* node, Point start, float delay, float duration)
{
    if (node)
        MoveTo(node, displace(node, start), delay, duration);
}

void KvTween::MoveTo(Node* node, Point target, float delay, float duration)
{
    runAfter(node, delay, easeOut(moveTo(duration, target), 3));
}

void KvTween::ScaleShowAndMove(Node* node, Point start, float delay, float duration)
{
    if (!node)
        return;
    // Only the width is closed. Once the delay is over both axes go to 1 in 0.2 seconds, and the
    // move begins after that.
    node->setScale(0, node->scaleY());
    node->run(sequence({wait(delay), scaleTo(0.2f, 1), easeOut(moveTo(duration, displace(node, start)), 3.7f)}));
}

void KvTween::ScaleShow(Node* node, float delay, float duration)
{
    if (!node)
        return;
    node->setScale(0);
    ZoomTo(node, 1, delay, duration);
}

void KvTween::ScaleShowStartNotZeroScale(Node* node, float delay, float duration)
{
    ZoomTo(node, 1, delay, duration);
}

void KvTween::ScaleShowEaseOut(Node* node, float delay, float duration)
{
    if (!node)
        return;
    node->setScale(0);
    runAfter(node, delay, easeOut(scaleTo(duration, 1), 3.7f));
}

void KvTween::ScaleOpenShowVertical(Node* node, float delay, float duration, bool hideAfter, bool toFullSize)
{
    if (!node)
        return;
    // The target scale has to be read before the next line squashes the node. A node at 0.8 by 1.2
    // starts at 0.4 by 0 and opens to 0.8 by 1.2, or to 1 by 1 with `toFullSize`.
    Action* open = toFullSize ? scaleTo(duration, 1) : scaleTo(duration, node->scaleX(), node->scaleY());
    node->setScale(node->scaleX() * 0.5f, 0);
    open = exponentialOut(open);
    // With `hideAfter` the node ends hidden and at opacity 0, so showing it again takes both
    // visibility and opacity.
    runAfter(node, delay, hideAfter ? sequence({open, fadeTo(0.1f, 0), hide()}) : open);
}

void KvTween::Opacity(Node* node, int opacity, float delay, float duration)
{
    runAfter(node, delay, easeInOut(fadeTo(duration, byte(opacity)), 3));
}

void KvTween::OpacityForever(Node* node, int opacityA, int opacityB, float delay, float duration)
{
    if (!node)
        return;
    node->stopAllActions();
    node->setOpacity(byte(opacityB));
    // The pause comes only after reaching `opacityA`; from `opacityB` the next round starts at
    // once.
    node->run(forever(sequence({fadeTo(duration, byte(opacityA)), wait(delay), fadeTo(duration, byte(opacityB))})));
}

void KvTween::RotateForever(Node* node, float, float duration)
{
    if (!node)
        return;
    node->stopAllActions();
    node->run(forever(sequence({rotateTo(duration, 180), rotateTo(duration, 360)})));
}

void KvTween::ZoomTo(Node* node, float scale, float delay, float duration)
{
    runAfter(node, delay, exponentialOut(scaleTo(duration, scale)));
}

void KvTween::ZoomAndFadeTo(Node* node, float scale, int opacity, float delay, float duration)
{
    runAfter(node, delay, exponentialOut(together({scaleTo(duration, scale), fadeTo(duration, byte(opacity))})));
}

void KvTween::ProgressVertical(Node* node, float delay, float duration)
{
    auto* sprite = dynamic_cast<Sprite*>(node);
    // The cast also turns null away. A sprite without a parent is left as it is.
    if (!sprite || !sprite->parent())
        return;
    Progress* bar = standInFor(sprite, Progress::Kind::Bar);
    bar->setScale(sprite->scaleX(), sprite->scaleY());
    runAfter(bar, delay, exponentialOut(progressFromTo(duration, 0, 100)));
}

// --- A node's children ---

void KvTween::BlinkChildrenShow(Node* node, float step, float duration)
{
    // Child i starts after i * step, so with 0.1 the third begins at 0.2 seconds. Nothing is
    // hidden here: children that should appear only at their turn must be hidden beforehand.
    forChildren(node, [&](Node* child, int i) { child->run(sequence({wait(i * step), show(), flicker(duration)})); });
}

void KvTween::BlinkChildrenShowOnlyVisible(Node* node, float delay, float duration)
{
    // All start together after the same delay, and children that were hidden stay so.
    forChildren(node, isVisible, [&](Node* child, int) { BlinkShow(child, delay, duration); });
}

void KvTween::BlinkMoveChildrenShow(Node* node, float step, float duration, Point offset, float moveDuration)
{
    forChildren(node, [&](Node* child, int i) {
        // The child is shifted by `offset` at once and travels back to its place: with (0, -50) it
        // comes from 50 below.
        Action* move = easeOut(moveTo(moveDuration, displace(child, child->position() + offset)), 0.7f);
        child->run(sequence({wait(i * step), show(), together({flicker(duration), move})}));
    });
}

void KvTween::BlinkScaleChildrenShow(Node* node, float step, float duration, float scaleDuration)
{
    forChildren(node, [&](Node* child, int i) {
        child->setScale(0);
        Action* grow = easeOut(scaleTo(scaleDuration, 1), 0.7f);
        child->run(sequence({wait(i * step), show(), together({flicker(duration), grow})}));
    });
}

void KvTween::BlinkChildrenShowHide(Node* node, float step, float duration)
{
    forChildren(node, [&](Node* child, int i) {
        node->stopAllActions();
        // Peaks lie between 235 and 254 and each fade lasts up to a second longer than `duration`,
        // so the children glow out of step.
        Action* glow = fadeTo(duration + random(), 235 + static_cast<int>(20 * random()));
        child->run(sequence({fadeTo(0, 0), wait(i * step), glow, wait(0.5f), fadeTo(duration + random(), 0)}));
    });
}

void KvTween::ShowChildren(Node* node, float delay, float step, float)
{
    forChildren(node, isVisible, [&](Node* child, int k) {
        child->run(sequence({hide(), wait(delay + k * step), show()}));
    });
}

void KvTween::ShowChildrenHL(Node* node, float baseWait, float waitSpread, float blinkDuration)
{
    const auto fades = [](Node* child) { return child->isVisible() && child->canFade(); };
    forChildren(node, fades, [&](Node* child, int k) {
        // With a base of 1 and a spread of 2 the rest lasts from 1 to just under 3 seconds, so
        // children that faded in 0.02 seconds apart blink at scattered times.
        const float rest = baseWait + random() * waitSpread;
        child->stopAllActions();
        child->setOpacity(0);
        child->run(sequence({wait(k * 0.02f), fadeTo(0.3f, 255), wait(rest), hide(), flicker(blinkDuration)}));
    });
}

void KvTween::UpdateItemNode(Node* node, float, float duration)
{
    forChildren(node, [&](Node* child, int i) {
        // Children tagged 1 fade in and the others flicker. A tagged one inside the window that
        // cannot fade is left untouched.
        const std::optional<float> turn = turnInStrip(child, i);
        const bool fadesIn = child->tag() == 1;
        if (turn && fadesIn && !child->canFade())
            return;
        child->stopAllActions();
        // Outside the window it gets full opacity at once, since a fade just stopped may have left
        // it half transparent.
        if (fadesIn && child->canFade())
            child->setOpacity(turn ? 0 : 255);
        if (turn)
            child->run(sequence({wait(*turn), show(), fadesIn ? fadeTo(duration, 255) : flicker(duration)}));
    });
}

void KvTween::HideOverlay(Node* node, float, float duration)
{
    forChildren(node, [&](Node* child, int i) {
        if (!child->canFade())
            return;
        child->stopAllActions();
        // Items in view fade out at their turn, while those outside go straight to 0.
        if (const std::optional<float> turn = turnInStrip(child, i))
            child->run(sequence({wait(*turn), show(), fadeTo(duration, 0)}));
        else
            child->setOpacity(0);
    });
}

void KvTween::ShowPopupFrame(Node* node, Point from, Point to, float scaleX, float scaleY, float delay, float duration)
{
    const auto isPatch = [](Node* child) { return dynamic_cast<NinePatch*>(child) != nullptr; };
    forChildren(node, isPatch, [&](Node* child, int k) {
        // All patches set off together but fly for different times: with a duration of 1 they take
        // 0, 0.1 and 0.2 seconds, so the first is at its goal at once.
        const float flight = k * 0.1f * duration;
        child->setAnchor(0.5f, 0.5f);
        child->stopAllActions();
        child->setPosition(from);
        child->setScale(scaleX, scaleY);
        Action* fly = exponentialOut(together({moveTo(flight, to), scaleTo(flight, 1)}));
        child->run(sequence({wait(delay), show(), fly, hide()}));
    });
}

// --- Typewriter ---

void KvTween::WriteText(Node* node, float, float interval, bool keepText)
{
    auto* label = dynamic_cast<Label*>(node);
    if (!label)
        return;
    // Without `keepText` the text to type is chosen from the label's own text and its dummy
    // string, and stored as the new dummy string.
    if (!keepText)
        takeTextToType(label);
    startTyping(label, interval, &KvTween::updateTypewrite);
}

void KvTween::WriteTextEndHide(Node* node, float, float interval)
{
    if (auto* label = dynamic_cast<Label*>(node)) {
        takeTextToType(label);
        startTyping(label, interval, &KvTween::updateTypewriteAndHide);
    }
}

void KvTween::CountNumber(Node* node, int, float, float interval)
{
    if (auto* label = dynamic_cast<Label*>(node)) {
        // Unlike the other two typing presets, this one neither stops running actions nor resets
        // what has been written.
        takeTextToType(label);
        keepTyping(label, interval, &KvTween::updateTypewrite);
    }
}

void KvTween::updateTypewrite(Node* node)
{
    typeOn(node);
}

void KvTween::updateTypewriteAndHide(Node* node)
{
    // The fade may only start after the last character, because `typeOn` stops all actions at that
    // point and would end it too.
    if (typeOn(node))
        node->run(sequence({wait(1), fadeTo(0.3f, 0), hide()}));
}
