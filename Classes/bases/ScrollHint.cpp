#include "bases/ScrollHint.h"

#include "engine/controls/ScrollView.h"
#include "engine/scene/Director.h"

#include <algorithm>

void ScrollHint::onEnter()
{
    Node::onEnter();
    scheduleUpdate();
}

void ScrollHint::update(float)
{
    constexpr float kWorthTelling = 24;
    for (const Ref<Node>& sibling : parent()->children()) {
        const auto* strip = dynamic_cast<const ScrollView*>(sibling.get());
        if (!strip)
            continue;
        setVisible(strip->offset().x > strip->lowestOffset().x + kWorthTelling);
        if (isVisible())
            standBeside(strip->worldBox());
    }
}

/// Outside the strip but for a narrow edge, so that no card's name lies beneath; never outside the window.
void ScrollHint::standBeside(const Rect& strip)
{
    constexpr float kOverStrip = 6;
    const float width = contentSize().width;
    const float left = std::min(strip.x + strip.width - kOverStrip, windowSize().width - width);
    setPosition(parent()->toLocal({left, 0}).x + anchor().x * width, position().y);
}
