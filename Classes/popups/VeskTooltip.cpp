/*
 * Fills a tooltip, fits its height to the words and places it by a node so that its arrow points
 * at the node's middle. setData does this in a fixed order: texts, size, side, horizontal shift,
 * and last the scene. Near an edge of the window the tooltip changes sides or shifts, and the
 * arrows make up for the shift.
 */
#include "popups/VeskTooltip.h"

#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"

namespace
{
constexpr float kMiddleGap = 20, kArrowPlace = 150;
constexpr float kLeftShift = 250, kRightShift = 130; // near the window's right and left edge
constexpr float kShownSeconds = 3.2f;
} // namespace

void VeskTooltip::bind(Binder& layout)
{
    BIND(layout, mTitle, mContent, mArrowTop, mArrowBottom);
    BIND_OPTIONAL(layout, mFrame); // with it the tooltip is as high as its words
}

// Grows or shrinks the frame from the bottom edge up. From 120 high, words of 100 make it 158, so
// the title and the upper arrow rise by 38. The old height is needed for that, so the new size is
// set last.
void VeskTooltip::wrapWords()
{
    constexpr float kAroundWords = 58; // the title and the margins
    if (!mFrame)
        return;
    const Size size{contentSize().width, mContent->contentSize().height + kAroundWords};
    const Point lower{0, size.height - contentSize().height};
    mTitle->setPosition(mTitle->position() + lower);
    mArrowTop->setPosition(mArrowTop->position() + lower);
    mFrame->setContentSize(size);
    setContentSize(size);
}

void VeskTooltip::setSide(int side)
{
    mArrowTop->setVisible(side == Below);
    mArrowBottom->setVisible(side != Below);
}

void VeskTooltip::moveArrows(float distance)
{
    for (Node* arrow : {mArrowTop.get(), mArrowBottom.get()})
        arrow->setPosition(arrow->position() + Point{distance, 0});
}

void VeskTooltip::setData(Node* node, int placement, const std::string& title, const std::string& content,
                          bool autoRemove)
{
    if (placement < Above || placement > Below)
        placement = Above;
    setTag(kTag);
    mTitle->setText(title);
    mContent->setText(content);
    // Must come before the size is read below, or the placing would use the layout's height.
    wrapWords();

    const Size target = node->contentSize(), own = contentSize(), window = windowSize();
    const float below = -(own.height + kGap), above = target.height + kGap;
    // For a node 80 high and a tooltip 100 high, y is 90 above, 60 at the middle and -110 below.
    float y = placement == Below ? below : placement == AboveMiddle ? target.height * 0.5f + kMiddleGap : above;
    int side = placement;
    const float worldY = inWindow(node, 0, y).y;
    // Changes sides once at most; the new side isn't checked again.
    if (placement != Below && worldY + own.height > window.height) {
        side = Below;
        y = below;
    } else if (placement == Below && worldY < -6) {
        side = Above;
        y = above;
    }
    setSide(side);

    float x = target.width * 0.5f - kArrowPlace;
    const float worldX = inWindow(node, x, y).x;
    // Tooltip and arrows move by the same distance in opposite directions, so the arrow stays over
    // the node's middle.
    if (worldX + own.width > window.width) {
        x -= kLeftShift;
        moveArrows(kLeftShift);
    } else if (worldX < 0) {
        x += kRightShift;
        moveArrows(-kRightShift);
    }
    setPosition(inWindow(node, x, y));
    runningScene()->addChild(this);
    if (autoRemove)
        scheduleOnce(&Tooltip::removeThis, kShownSeconds);
}
