/*
 * Shows a tip with its picture on entering, waits for the configured delay and then calls onRead.
 */
#include "warroom/room/VeskWarTip.h"

#include "core/OwnEmpire.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

namespace
{
/// A picture with ships in it shows those of the player's own race.
std::string pictureOf(const std::string& name, const std::string& otherwise)
{
    // The picture common to all races is the fallback for the race's own, and `otherwise` is the
    // fallback for the common one.
    const std::string ofAll = Terms::named("img/tips/", name, "", otherwise.c_str());
    return Terms::named(format("img/tips/%d/", ownRace()), name, "", ofAll.c_str());
}
} // namespace

void VeskWarTip::bind(Binder& layout)
{
    BIND(layout, mBg, mTxt);
}

void VeskWarTip::onEnter()
{
    VeskModalLayer::onEnter();
    const pugi::xml_node tip = Terms::getTipXmlNodeByLevel();
    const std::string usual = pictureOf(Terms::getTipDefaultImgPath(), "img/blank.png");
    // pugixml gives an empty name when the tip has no image element, and the default picture is
    // the fallback.
    mBg->setImage(pictureOf(tip.next_sibling("image").child_value(), usual));
    mTxt->setText(tip.child_value());
    traceLine("delay_tip=%f", Terms::getInstance()->delayTip);
    scheduleOnce(&VeskWarTip::nextStep, Terms::getInstance()->delayTip);
}

void VeskWarTip::nextStep(float)
{
    onRead();
}
