#include "bases/ScrollHint.h"

#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"

#include <algorithm>

static constexpr float kWorthTelling = 24; // of what lies beyond the border

void ScrollHint::bind(Binder& layout)
{
    layout.button("onScrollHintClicked", this, &ScrollHint::goOn);
}

void ScrollHint::onEnter()
{
    Node::onEnter();
    for (const Ref<Node>& sibling : parent()->children())
        if (auto* strip = dynamic_cast<ScrollView*>(sibling.get()))
            mStrip = strip;
    scheduleUpdate();
}

void ScrollHint::update(float)
{
    setVisible(mStrip && mStrip->offset().x > mStrip->lowestOffset().x + kWorthTelling);
    if (isVisible())
        standBeside(mStrip->worldBox());
}

void ScrollHint::goOn()
{
    constexpr float kShareOfView = 2 / 3.0f, kSeconds = 0.3f; // a card that the border cuts is seen whole then
    const float next = mStrip->offset().x - mStrip->viewSize().width * kShareOfView, end = mStrip->lowestOffset().x;
    mStrip->setOffset({next > end + kWorthTelling ? next : end, mStrip->offset().y}, kSeconds);
}

/// Outside the strip but for a narrow edge, so that no card's name lies beneath; never outside the window.
void ScrollHint::standBeside(const Rect& strip)
{
    constexpr float kOverStrip = 6;
    const float width = contentSize().width;
    const float left = std::min(strip.x + strip.width - kOverStrip, windowSize().width - width);
    setPosition(parent()->toLocal({left, 0}).x + anchor().x * width, position().y);
}
