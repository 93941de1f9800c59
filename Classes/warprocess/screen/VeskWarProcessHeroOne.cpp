/*
 * Fills a hero's box with portrait, level and grade. setHero() only stores the entry; the nodes
 * change in updateData(), which runs on entering, so a hero set after that needs another call to
 * show. An image of -1 marks an empty slot, which is also the state before any setHero().
 */
#include "warprocess/screen/VeskWarProcessHeroOne.h"

#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/Dialog.h"
#include "warprocess/actors/WarNodes.h"

void VeskWarProcessHeroOne::bind(Binder& layout)
{
    BIND(layout, mHeroImg, mHeroSkillImg, mHeroGrade, mHeroLevel, mEmptyImage, mDark);
}

void VeskWarProcessHeroOne::onEnter()
{
    Layer::onEnter();
    updateData();
}

void VeskWarProcessHeroOne::setHero(const WarHeroEntry& hero, Portrait portrait)
{
    mHero = hero;
    mPortrait = portrait;
}

void VeskWarProcessHeroOne::darken(bool dark)
{
    showNode(mDark, dark);
}

void VeskWarProcessHeroOne::updateData()
{
    const bool empty = mHero.image == -1;
    showNode(mHeroImg, !empty);
    showNode(mEmptyImage, empty);
    if (empty) {
        // An empty slot loses its darkening, while a filled one keeps what enableHero() or
        // disableHero() set last.
        darken(false);
    } else {
        showPortrait(mHeroImg);
        showPortrait(mHeroSkillImg);
    }
    showNode(mHeroLevel, mHero.level != 0);
    setText(mHeroLevel, term("war_userlevel") + std::to_string(mHero.level));
    showNode(mHeroGrade, mHero.grade != 0);
    // Grade 0 hides the icon, so no path is asked for it.
    if (mHero.grade != 0)
        mHeroGrade->setImage(Terms::getHeroGradeIconPath(std::to_string(mHero.grade)));
}

// The same image id leads to different pictures by portrait kind, and only a Hero portrait also
// depends on the skill.
void VeskWarProcessHeroOne::showPortrait(Sprite* sprite) const
{
    switch (mPortrait) {
    case Portrait::Npc:
        Terms::setNPCImage(sprite, mHero.image);
        break;
    case Portrait::Conquest:
        Terms::setConquerImageSmall(sprite, mHero.image);
        break;
    case Portrait::Hero:
        Terms::setHeroImageLarge(sprite, mHero.image, mHero.skill);
        break;
    }
}
