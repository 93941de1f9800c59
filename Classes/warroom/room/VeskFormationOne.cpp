/*
 * Fills one cell of the formation choice and reports a tap with the cell's formation id.
 * setFormationId loads the texts and the picture and sets the first selection; after that
 * tabChange swaps name and effects, and setSelected moves the mark.
 */
#include "warroom/room/VeskFormationOne.h"

#include "bases/Fill.h"
#include "core/VeskSound.h"
#include "data/DataFormation.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"
#include "kv/KvTween.h"
#include "kv/KvUICore.h"

namespace
{
constexpr int kFirstFormation = 6001, kLastFormation = 6019;
constexpr int kSelectedOpacity = 150;
} // namespace

void VeskFormationOne::bind(Binder& layout)
{
    BIND(layout, mButton, mFormationIcon, mFormationName, mFormationDesc1, mFormationDesc2, mItemFrame, mEffect,
         mEffectShadow, mDeployIcon);
    BIND_OPTIONAL(layout, mButtonFormation0, mIconLock);
    ::setEnabled(mButtonFormation0, false);
    setShown(mIconLock, false);
    layout.button("onButtonClicked", this, &VeskFormationOne::onButtonClicked);
}

void VeskFormationOne::setFormationId(int id, bool inUse)
{
    mFormationId = id;
    mFormationName->setText(DataFormation::getDataById(id, "name"));
    mFormationDesc1->setText(DataFormation::getDataById(id, "desc_spec1"));
    mFormationDesc2->setText(DataFormation::getDataById(id, "desc_spec2"));
    mFormationIcon->setVisible(true);
    mFormationIcon->setImage(Terms::getFomationIconPath(id));
    mEffectShadow->setColor(KvUICore::getPrimaryColor());
    mDeployIcon->setVisible(inUse);
    setSelected(inUse);
}

void VeskFormationOne::tabChange(bool effects)
{
    mEffect->setVisible(effects);
    // A blink still running from the last change could otherwise go on working on a name that is
    // now hidden.
    mFormationName->stopAllActions();
    mFormationName->setVisible(!effects);
    if (effects)
        KvTween::BlinkChildrenShow(mEffect, 0.05f, 0.3f);
    else
        KvTween::BlinkShow(mFormationName, 0.05f, 0.3f);
}

void VeskFormationOne::setSelected(bool selected)
{
    // A selected cell can't be tapped again, so it doesn't report the same choice twice.
    mButton->setEnabled(!selected);
    mButton->setColor(selected ? KvUICore::NoticeColor : Color{});
    mFormationIcon->setOpacity(selected ? kSelectedOpacity : 255);
    mFormationName->setOpacity(selected ? kSelectedOpacity : 255);
    mItemFrame->setVisible(selected);
    // Ends the old pulse before a new one starts, so that they don't pile up. One round takes 0.7
    // + 0.5 + 0.7 = 1.9 seconds.
    mItemFrame->stopAllActions();
    mItemFrame->setOpacity(0);
    if (selected)
        mItemFrame->run(act::forever(act::sequence({act::fadeTo(0.7f, 255), act::wait(0.5f), act::fadeTo(0.7f, 0)})));
}

// Ids 6003 and 6013 both play formation_03. 6010 and ids outside 6001 to 6019 play nothing, but
// are reported all the same.
void VeskFormationOne::onButtonClicked()
{
    // Both levels of a formation end in the same digit.
    if (mFormationId >= kFirstFormation && mFormationId <= kLastFormation && mFormationId % 10 != 0)
        playSound(format("formation_%02d", mFormationId % 10));
    onChosen(mFormationId);
}
