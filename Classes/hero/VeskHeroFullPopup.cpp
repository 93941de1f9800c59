/*
 * Opens a popup that draws a hero's picture lying on its side over a background. The path is set
 * before the popup is added, so that fill finds it; an empty path leaves the popup without a
 * picture.
 */
#include "hero/VeskHeroFullPopup.h"

#include "core/Popups.h"
#include "data/Terms.h"
#include "engine/drawing/Sprite.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr float kIllustrationShare = 0.8f;
} // namespace

VeskHeroFullPopup* VeskHeroFullPopup::show(const std::string& imagePath)
{
    auto* popup = readLayout<VeskHeroFullPopup>("ccb/hero/VeskHeroFullPopup");
    if (!popup)
        return nullptr;
    popup->mFullImagePath = imagePath;
    popups().addPopup(popup);
    return popup;
}

void VeskHeroFullPopup::bind(Binder& layout)
{
    BIND(layout, mContents);
    layout.button("onCloseClicked", this, &VeskHeroFullPopup::onCloseClicked);
}

void VeskHeroFullPopup::fill()
{
    mContents->removeAllChildren();
    if (mFullImagePath.empty())
        return;
    auto* illustration = create<Sprite>(Terms::image(mFullImagePath, "hero/large/hero-0-full.png"));
    const Size picture = illustration->contentSize(), room = mContents->contentSize();
    // The height is a divisor below.
    if (picture.height <= 0)
        return;

    // Both are measured by the illustration, and lie in the middle of the room.
    const auto lay = [&](Sprite* sprite, float share) {
        // Turned about its lower left corner, the sprite reaches left and up from its position,
        // and its height runs along the room's width. In a room 1000 wide, a share of 0.8 scales
        // the height to 800 and puts the corner at 900, so the picture covers 100 to 900.
        const float scale = share * room.width / picture.height;
        sprite->setRotation(-90);
        sprite->setAnchor(0, 0);
        sprite->setScale(scale);
        sprite->setPosition(room.width * (1 + share) / 2, (room.height - scale * picture.width) / 2);
        sprite->hanging() = {{0, 0.5f}, {}, Node::Hanging::Fit::Parts};
        mContents->addChild(sprite);
    };
    lay(create<Sprite>(term("hero_full_bg")), 1);
    lay(illustration, kIllustrationShare);
}
