/*
 * Gives cards a staggered entrance and puts the pictures of the player's race in place. enter
 * turns a card's place on the screen into a delay and starts the tweens of its button, its backing
 * and the extras that a subclass names. The subclasses differ in pace, in those extras and in
 * whether a card beyond the window's edge is animated at all.
 */
#include "kv/CardDecorations.h"

#include "core/OwnEmpire.h"
#include "data/Terms.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Director.h"
#include "kv/KvTween.h"
#include "kv/KvUICore.h"

namespace
{
float placeOnScreen(const Node* card)
{
    return card->toWorld(card->position()).x;
}
} // namespace

void KvUICard::centreBacking()
{
    if (auto* backing = part<NinePatch>(2))
        backing->setAnchor(0.5f, 0.5f);
}

bool KvUICard::isLeftOfWindowEdge() const
{
    return mNode && placeOnScreen(mNode) < windowSize().width;
}

void KvUICard::enter(float pace, float duration, std::initializer_list<Node*> extras)
{
    if (!mNode)
        return;
    const float width = mNode->contentSize().width;
    // A card at 400 with a width of 200 and a pace of 0.03 waits 0.06 seconds. A card without
    // width starts at once, which also avoids dividing by zero.
    const float delay = width > 0 ? placeOnScreen(mNode) / width * pace : 0;
    KvTween::BlinkShow(part<Button>(1), delay, duration);
    KvTween::ScaleShow(part<NinePatch>(2), delay, duration);
    for (Node* extra : extras)
        KvTween::BlinkShow(extra, delay, duration);
}

void KvUIHeroCard::onSetNode()
{
    centreBacking();
    // What follows, the picture's place and the label shadows, is for this version only. The
    // centred backing applies to the others too.
    if (!KvUICore::IsVersionJapChn())
        return;
    putPictureBehind();
    for (const int tag : {3, 4})
        if (auto* label = part<Label>(tag))
            label->setShadow({0, -2}, 255);
}

void KvUIHeroCard::putPictureBehind()
{
    const auto* backing = part<NinePatch>(2);
    Node* picture = part(5);
    // A picture that already lies behind is left alone, so a second call changes nothing.
    if (!backing || !picture || picture->z() < backing->z())
        return;
    picture->setZ(backing->z() - 1);
    if (auto* portrait = partOf<Sprite>(picture, 1))
        portrait->setPosition(portrait->position().x, 0);
}

void KvUIHeroCard::onIntro()
{
    if (isLeftOfWindowEdge())
        enter(0.01f, 0.3f, {part<Label>(3), part<Label>(4)});
}

void KvUIHeroCardEmpty::onIntro()
{
    if (isLeftOfWindowEdge())
        enter(0.001f, 0.2f);
}

// Unlike the hero cards, this one is animated even when it stands beyond the window's right edge.
void KvUIFormationCard::onIntro()
{
    enter(0.03f, 0.3f, {part(3), part(4)});
}

void KvUIRaceLogo::onSetNode()
{
    setPicture(mNode, Terms::getRaceIconBigPath(ownRace()));
}

void KvUIOperatorPic::adjust()
{
    // Chooses the function, not the path, so that the race is passed in one place for all three
    // sizes.
    const auto path = mParamX == 2   ? Terms::getOperatorSmallPath
                      : mParamX == 3 ? Terms::getOperatorNanoPath
                                     : Terms::getOperatorBigPath;
    setPicture(mNode, path(ownRace(), 0));
}
