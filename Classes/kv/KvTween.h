#pragma once

#include "engine/scene/Node.h"

#include <string>

/// Ready-made animations. Each preset only starts actions, beside those that run unless it says otherwise, and does
/// nothing for a null node. Times are seconds.
class KvTween : public Object
{
public:
    static KvTween* getInstance();
    /// At least 0 and below 1.
    static float random();

    // --- One node ---
    static void BlinkShow(Node* node, float delay, float duration);
    static void BlinkForever(Node* node, float delay, float duration, int lowOpacity);
    /// Moves it from `start` to where it stands now.
    static void MoveFrom(Node* node, Point start, float delay, float duration);
    static void MoveInFrom(Node* node, Point start, float delay, float duration);
    static void MoveTo(Node* node, Point target, float delay, float duration);
    /// Opens at `start`, then moves to where it stands now.
    static void ScaleShowAndMove(Node* node, Point start, float delay, float duration);
    static void ScaleShow(Node* node, float delay, float duration);
    static void ScaleShowStartNotZeroScale(Node* node, float delay, float duration);
    static void ScaleShowEaseOut(Node* node, float delay, float duration);
    static void ScaleOpenShowVertical(Node* node, float delay, float duration, bool hideAfter, bool toFullSize);
    static void Opacity(Node* node, int opacity, float delay, float duration);
    /// Ends what the node was running.
    static void OpacityForever(Node* node, int opacityA, int opacityB, float delay, float duration);
    /// Ends what the node was running; `duration` is that of half a turn.
    static void RotateForever(Node* node, float unused, float duration);
    static void ZoomTo(Node* node, float scale, float delay, float duration);
    static void ZoomAndFadeTo(Node* node, float scale, int opacity, float delay, float duration);
    /// A sprite gives way to a copy that unrolls from the top.
    static void ProgressVertical(Node* node, float delay, float duration);

    // --- A node's children ---
    static void BlinkChildrenShow(Node* node, float step, float duration);
    static void BlinkChildrenShowOnlyVisible(Node* node, float delay, float duration);
    static void BlinkMoveChildrenShow(Node* node, float step, float duration, Point offset, float moveDuration);
    static void BlinkScaleChildrenShow(Node* node, float step, float duration, float scaleDuration);
    static void BlinkChildrenShowHide(Node* node, float step, float duration);
    static void ShowChildren(Node* node, float delay, float step, float unused = 0);
    static void ShowChildrenHL(Node* node, float baseWait, float waitSpread, float blinkDuration);
    /// Shows the items of a strip anew from left to right; those outside the window stay at rest.
    static void UpdateItemNode(Node* node, float unused, float duration);
    static void HideOverlay(Node* node, float unused, float duration);
    /// The nine-patches among the children fly from one point to the other, each slower than the last, and vanish.
    static void ShowPopupFrame(Node* node, Point from, Point to, float scaleX, float scaleY, float delay,
                               float duration);

    // --- Typewriter, for text labels ---
    /// With `keepText` it writes what the label was given by `setDummyString`.
    static void WriteText(Node* node, float unused, float interval, bool keepText = false);
    static void WriteTextEndHide(Node* node, float unused, float interval);
    static void CountNumber(Node* node, int unusedNumber, float unused, float interval);
    void updateTypewrite(Node* node);
    void updateTypewriteAndHide(Node* node);
    void updateNumber(Node* node) { updateTypewrite(node); }
};
