/*
 * Draws package pictures from the names in an offer's fields, and sizes a strike line by counting
 * the characters of the price instead of measuring the drawn text.
 */
#include "store/Showpieces.h"

#include "bases/Fill.h"
#include "data/DataItem.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "store/Catalogue.h"

#include <algorithm>

namespace
{
void showPicture(Sprite* sprite, const std::string& name)
{
    const std::string path = "img/deco/" + name + ".png";
    if (name.empty()) {
        setShown(sprite, false);
    } else if (sprite && staysInFolder(name) && isVeskFileExist(path)) {
        sprite->setImage(path);
        sprite->setVisible(true);
    }
}
} // namespace

void showPackagePictures(const Offer& offer, Sprite* ground, Sprite* ornament, Sprite* banner)
{
    showPicture(ground, offer.field("pack_bg"));
    showPicture(ornament, offer.field("pack_deco"));
    showPicture(banner, offer.field("pack_banner"));
}

float lineWidthOf(const Label* price, float shareOfFontSize)
{
    // Bytes of the form 10xxxxxx continue a UTF-8 character, so skipping them counts characters:
    // "5 €" has five bytes but counts as 3.
    const auto characters = std::ranges::count_if(price->text(), [](char byte) { return (byte & 0xc0) != 0x80; });
    return price->fontSize() * shareOfFontSize * static_cast<float>(characters);
}

void strikeOut(Sprite* line, const Label* price)
{
    if (!line || !price)
        return;
    line->setVisible(true);
    line->setPosition(price->position() + Point{0, price->contentSize().height / 2});
    // The width goes in as a scale, so the line's picture has to be one unit wide: four characters
    // at font size 20 give 20 * 0.7 * 4 = 56.
    line->setScale(lineWidthOf(price, 0.7f), 1);
}
