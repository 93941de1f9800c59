/*
 * Keeps the wish to glow in mGlowing, so that entering the scene starts the glow timeline or
 * clears the glow anew.
 */
#include "bases/GlowIcon.h"

#include "bases/Fill.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr int kFaint = 102;
}

void GlowIcon::bind(Binder& layout)
{
    BIND(layout, mIcon);
    layout.members("mGlowImage%d", mGlowImage);
    layout.button("onButtonClicked", this, &GlowIcon::onButtonClicked);
}

void GlowIcon::onEnter()
{
    Node::onEnter();
    playGlowAni(mGlowing);
}

void GlowIcon::setIcon(const std::string& image, bool lit)
{
    mIcon->setImage(image);
    mIcon->setOpacity(lit ? 255 : kFaint);
}

void GlowIcon::playGlowAni(bool on)
{
    mGlowing = on;
    if (on)
        return runTimeline("glow");
    // Stopping alone would leave the glow pictures at whatever opacity they had, so each is set to
    // 0.
    stopAllActions();
    for (Sprite* glow : mGlowImage)
        if (glow)
            glow->setOpacity(0);
}
