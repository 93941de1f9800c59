#include "warroom/room/VeskWarTip.h"

#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskWarTip::bind(Binder& layout)
{
    BIND(layout, mBg, mTxt);
}

void VeskWarTip::onEnter()
{
    VeskModalLayer::onEnter();
    const pugi::xml_node tip = Terms::getTipXmlNodeByLevel();
    const std::string usual = Terms::named("img/tips/", Terms::getTipDefaultImgPath(), "", "img/blank.png");
    mBg->setImage(Terms::named("img/tips/", tip.next_sibling("image").child_value(), "", usual.c_str()));
    mTxt->setText(tip.child_value());
    traceLine("delay_tip=%f", Terms::getInstance()->delayTip);
    scheduleOnce(&VeskWarTip::nextStep, Terms::getInstance()->delayTip);
}

void VeskWarTip::nextStep(float)
{
    onRead();
}
