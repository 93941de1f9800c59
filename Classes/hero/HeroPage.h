#pragma once

#include "bases/Page.h"
#include "hero/VeskHeroScene.h"

/// The content of the hero scene in one of its modes.
class HeroPage : public Page
{
public:
    using Page::Page;

    /// Set before it enters; null for a page that is shown without its scene.
    Weak<VeskHeroScene> scene;
    /// Draws it anew from the stored lists.
    void refill() { fill(); }
};
