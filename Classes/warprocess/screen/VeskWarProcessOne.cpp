#include "warprocess/screen/VeskWarProcessOne.h"

#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "kv/Dialog.h"
#include "warprocess/screen/VeskWarProcess.h"

namespace
{
constexpr Point kCountFoot{69, 140};                 // of the ship count, on the field
constexpr float kCountWidth = 38, kCountHeight = 30; // the room it is given, on the screen
constexpr float kBeforeWeapon = 4;
constexpr float kEdge = 12;             // between the status box and the window's
constexpr float kSmallestIcons = 0.75f; // of their size, on the screen
} // namespace

void VeskWarProcessOne::bind(Binder& layout)
{
    BIND(layout, mShipImg, mShipNo, mHeroSkillLbl, mShipStatus1, mFleetContainer, mRepairNode, mRepairNum);
}

void VeskWarProcessOne::setOwnerWarProcess(VeskWarProcess* owner)
{
    mOwner = owner;
}

void VeskWarProcessOne::setFleet(int number, int position)
{
    mNumber = number;
    mPosition = position;
}

void VeskWarProcessOne::onEnter()
{
    Layer::onEnter();
    if (std::exchange(mEntered, true))
        return;
    mShipStatus1->setVisible(false);
    mShipStatus1->setZ(200000);
    mRepairNode->setVisible(false);
    initData();
}

void VeskWarProcessOne::initData()
{
    setText(mHeroSkillLbl, term("war_heroskill"));
    setText(mShipNo, std::to_string(mNumber));
    setVisible(mPosition != -1);
}

void VeskWarProcessOne::setZoom(float zoom, float weaponLeft)
{
    const float iconScale = std::max(1.0f, kSmallestIcons / zoom);
    if (Node* hypers = childByTag(kHypersTag)) { // to the left of the weapon, as the buffs to the right of the count
        hypers->setScale(iconScale);
        hypers->setPosition(weaponLeft - kBeforeWeapon / zoom, kCountFoot.y);
    }
    if (Node* buffs = childByTag(kBuffsTag)) {
        buffs->setScale(iconScale);
        buffs->setPosition(kCountFoot + Point{kCountWidth / zoom, 0});
    }
    // The outermost fleets stand nearer to the window's edge than half the box is wide.
    const float half = mShipStatus1->contentSize().width / 2 + kEdge, middle = toWorld(kCountFoot).x;
    const float aside = std::min(std::max(middle, half), windowSize().width - half) - middle;
    mShipStatus1->setScale(1 / zoom);
    mShipStatus1->setPosition(kCountFoot + Point{aside, kCountHeight} * (1 / zoom));
}

void VeskWarProcessOne::reportFleetNumFromFleetEntity(int count)
{
    if (mOwner)
        mOwner->reportFleetNumFromWarProcessOne(mSide, mNumber, count);
}

void VeskWarProcessOne::playRepairAni(int amount)
{
    mRepairNum->setText("+" + number_format(amount));
    mRepairNode->setVisible(true);
    runTimeline("repair");
}

void VeskWarProcessOne::timelineEnded(const std::string& name)
{
    if (name == "appear")
        mRepairNode->setVisible(false);
}
