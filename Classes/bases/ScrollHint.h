#pragma once

#include "engine/scene/Node.h"

class ScrollView;

/// Says that the strip beside it goes on to the right: it shows on the strip's border for as long as there is more, and
/// a press on it goes there. Template "scroll-hint".
class ScrollHint : public Node
{
public:
    void bind(Binder& layout) override;
    void onEnter() override;
    void update(float dt) override;

private:
    void goOn();
    void standBeside(const Rect& strip);

    Weak<ScrollView> mStrip;
};
