#pragma once

#include "engine/scene/Node.h"

/// Says that the strip beside it goes on to the right: it shows on the strip's border for as long as there is more.
/// Template "scroll-hint".
class ScrollHint : public Node
{
public:
    void onEnter() override;
    void update(float dt) override;

private:
    void standBeside(const Rect& strip);
};
