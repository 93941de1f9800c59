#pragma once

#include "engine/scene/Node.h"

/// The lights in which a visitor appears on a card: the higher the grade, the more of them.
class HeroEntrance
{
public:
    /// Touches rest this long; a moment earlier the card goes on.
    static constexpr float kSeconds = 3, kGoesOnAfter = 2.8f;

    void bind(Binder& layout);
    void prepare() const;
    void animate(int grade) const;
    void skip() const;

private:
    void turnRays(bool golden) const;

    Ref<Node> mImage, mHeroGrade, mLight1, mLight2, mLight3Container;
};
