#include "bases/ScrollHint.h"

#include "engine/controls/ScrollView.h"

void ScrollHint::onEnter()
{
    Node::onEnter();
    scheduleUpdate();
}

void ScrollHint::update(float)
{
    constexpr float kWorthTelling = 24;
    for (const Ref<Node>& sibling : parent()->children())
        if (const auto* strip = dynamic_cast<const ScrollView*>(sibling.get()))
            setVisible(strip->offset().x > strip->lowestOffset().x + kWorthTelling);
}
