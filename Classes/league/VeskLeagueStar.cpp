/*
 * Shows two rows of stars in the same five places, where a won star appears only if the earned one
 * of its place is hidden; both rows go through showStar(), which can animate them.
 */
#include "league/VeskLeagueStar.h"

#include "engine/drawing/Sprite.h"
#include "kv/KvTween.h"

namespace
{
constexpr float kPopScale = 3, kPopSeconds = 0.2f;
}

void VeskLeagueStar::setStarNum(int count)
{
    mStarCount = count;
    for (int i = 0; i < kStars; ++i)
        showStar(i, i < count);
}

// Call it after setStarNum(), since it reads which earned stars are visible. With 2 earned and a
// count of 4, tags 7 and 8 are shown, and 5, 6 and 9 hidden.
void VeskLeagueStar::setNewStarNum(int count)
{
    mNewStarCount = count;
    for (int i = 0; i < kStars; ++i) {
        if (i >= count)
            showStar(kStars + i, false);
        else if (const Node* earned = childByTag(i))
            showStar(kStars + i, !earned->isVisible());
    }
}

void VeskLeagueStar::increaseStarNum()
{
    if (mStarCount < kStars)
        setStarNum(mStarCount + 1);
}

void VeskLeagueStar::increaseNewStarNum()
{
    if (mNewStarCount < kStars)
        setNewStarNum(mNewStarCount + 1);
}

void VeskLeagueStar::showStar(int tag, bool shown)
{
    auto* star = childByTag<Sprite>(tag);
    if (!star)
        return;
    // A star that is already visible doesn't pop again.
    if (shown && animate && !star->isVisible()) {
        star->setOpacity(0);
        star->setScale(kPopScale);
        star->stopAllActions();
        KvTween::ZoomAndFadeTo(star, 1, 255, 0, kPopSeconds);
    }
    star->setVisible(shown);
}
