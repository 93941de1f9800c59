/*
 * Plays the intros of labels, stat lines and stars, and lines up rows of items. The rows are laid
 * out in adjust, so they follow changed texts, and each item is measured before it is placed.
 */
#include "kv/LabelDecorations.h"

#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "engine/drawing/Sprite.h"
#include "kv/KvTween.h"

void KvUICompLabel::onIntro()
{
    KvTween::WriteText(part(1), 0, 0.01f);
}

void KvUISpec::onIntro()
{
    // Place 3 starts 0.15 seconds late, so the lines open one after the other.
    const float delay = mParamX * 0.05f;
    KvTween::ScaleShow(part(1), delay, 0.2f);
    KvTween::WriteText(part(2), delay, 0.05f);
    KvTween::BlinkShow(part(3), delay, 0.3f);
    KvTween::WriteText(part(4), delay, 0.05f);
    if (Node* arrow = part(5); arrow && arrow->isVisible())
        KvTween::BlinkShow(arrow, delay, 0.1f);
}

void KvUIPointStar::onIntro()
{
    if (mParamY > 0)
        KvTween::RotateForever(part<Sprite>(1), mParamX, mParamY);
}

float KvUILabelContainer::fitToLabels(Node* item) const
{
    Size size = item->contentSize();
    // The last label found decides: at x 40 and 25 wide, it makes the item 65 wide. Without labels
    // the width stays.
    for (int tag = 2; tag <= lastLabelTag(); ++tag)
        if (const auto* label = partOf<Label>(item, tag))
            size.width = label->position().x + label->contentSize().width;
    item->setContentSize(size);
    return size.width;
}

void KvUILabelContainer::adjust()
{
    if (!mNode)
        return;
    const bool rightwards = mParamX == 1;
    const float gap = mParamY;
    // With gap 10 and widths 50 and 30, rightwards places items at 10 and 70 and ends at 110, the
    // backing's width. Leftwards from 200 they land at 140 and 100. The first missing tag ends the
    // row.
    float cursor = rightwards ? gap : mParamX == 2 ? mNode->contentSize().width : 0;
    for (int tag = 1; Node* item = part(tag); ++tag) {
        const float width = fitToLabels(item);
        if (rightwards) {
            item->setPosition(cursor, item->position().y);
            cursor += width + gap;
        } else if (runsLeftwards()) {
            cursor -= width + gap;
            item->setPosition(cursor, item->position().y);
        }
    }
    if (auto* backing = part<NinePatch>(0); backing && rightwards)
        backing->setPreferredSize({cursor, backing->contentSize().height});
}
