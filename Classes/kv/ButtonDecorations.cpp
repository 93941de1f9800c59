/*
 * Lays out and animates the numbered parts of a button. The onSetNode methods set sizes, opacity
 * and visibility, and the onIntro methods start the entrance tweens. dropIn is the shared
 * entrance: the menu button and the sort button call it with different icon tags and delays.
 */
#include "kv/ButtonDecorations.h"

#include "bases/Fill.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Progress.h"
#include "kv/KvTween.h"

// Also dims the titles of the buttons it passes. It answers the number of the first button whose
// successor is missing, hidden or no button: with 1 and 2 visible and 3 hidden, that is 2. Button
// 1 counts even when hidden; without a part 1 the answer is 0, and onSetNode then places nothing.
int KvUICompSegBtn::countSegments()
{
    for (int count = 1; part(count); ++count) {
        const auto* button = part<Button>(count);
        if (!button)
            continue;
        if (Label* title = button->titleLabel())
            title->setOpacity(200);
        if (const auto* next = part<Button>(count + 1); !next || !next->isVisible())
            return count;
    }
    return 0;
}

void KvUICompSegBtn::onSetNode()
{
    const int count = countSegments();
    for (int i = 0; i < count; ++i) {
        if (auto* button = part<Button>(i + 1)) {
            // Cut to whole units. A node 310 wide with three buttons gives 103 each; with an
            // overlap of 1 they stand at 0, 102 and 204.
            const float width = std::trunc(mNode->contentSize().width / count);
            button->setPreferredSize({width, button->contentSize().height});
            button->setPosition(i * (width - mParamY), button->position().y);
        }
    }
}

void KvUICompBtn::onSetNode()
{
    if (auto* button = part<Button>(1))
        button->setDisabledTitleOpacity(100);
}

void KvUICompNavBtn::adjust()
{
    if (const auto* button = part<Button>(1))
        setShown(part<Sprite>(2), button->isVisible());
}

void KvUICompMenuBtn::onSetNode()
{
    setShown(part<Label>(3), false);
}

void KvUICompMenuBtn::dropIn(int iconTag, float delay)
{
    if (Node* icon = atRest(part<Sprite>(iconTag)))
        KvTween::ScaleShowAndMove(icon, icon->position() + Point{0, mNode->contentSize().height}, delay, 0.2f);
    // The trim and the caption wait until the icon's 0.2 seconds are over.
    KvTween::BlinkShow(part(2), delay + 0.25f, 0.2f);
    KvTween::WriteText(part(3), delay + 0.25f, 0.05f);
}

void KvUICompMenuBtn::onIntro()
{
    // Place 3 in the queue starts its icon at 0.15 seconds, and its trim and caption at 0.4.
    dropIn(5, mParamX * 0.05f);
}

void KvUICompMenuBtn2::onIntro()
{
    if (Node* backing = part(4); backing && backing->canFade())
        backing->setOpacity(50);
}

// Here the mark's x is the delay in seconds itself, not a place in the queue. The old trims are
// removed before a new one is made, and the loop walks a copy of the child list because
// removeFromParent changes the original.
void KvUISortButtonSide::onIntro()
{
    KvTween::BlinkShow(part<Button>(1), mParamX + 0.25f, 0.2f);
    dropIn(4, mParamX);
    // Each intro makes a new copy of the trim to unroll.
    for (Node* child : mNode ? std::vector(mNode->children()) : std::vector<Ref<Node>>())
        if (dynamic_cast<Progress*>(child))
            child->removeFromParent();
    KvTween::ProgressVertical(part(2), mParamX + 0.25f, 0.3f);
}
