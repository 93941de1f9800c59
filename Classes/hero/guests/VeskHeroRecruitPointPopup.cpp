/*
 * Lists what a chat yielded and runs the caller's callback after closing. The gains are read from
 * ChatGain in fill, not passed in.
 */
#include "hero/guests/VeskHeroRecruitPointPopup.h"

#include "bases/Fill.h"
#include "core/Popups.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"

namespace
{
// The last id titled as training: item 210 gets "result_get_herotrain", 211 gets
// "result_get_heroskill".
constexpr int kLastTrainingItem = 210;
} // namespace

void VeskHeroRecruitPointPopup::show(const Callback<>& then)
{
    auto* popup = readLayout<VeskHeroRecruitPointPopup>("ccb/hero/VeskHeroRecruitPointPopup");
    if (!popup) {
        // The caller's next step hangs on this callback, so it has to run even without a popup.
        then();
        return;
    }
    popup->mConfirm = then;
    popups().addModalPopup(popup);
}

void VeskHeroRecruitPointPopup::bind(Binder& layout)
{
    layout.members("mItemNode%d", mItemNode);
    layout.members("mIcon%d", mIcon);
    layout.members("mName%d", mName);
    layout.members("mNum%d", mNum);
    BIND(layout, mTitleText, mConfirmButton);
    layout.button("onConfirmButtonClicked", this, &VeskHeroRecruitPointPopup::onConfirmButtonClicked);
}

void VeskHeroRecruitPointPopup::fill()
{
    setButtonBlank(mConfirmButton);
    const auto [points, item] = ChatGain();
    // With 30 points and an item, row starts at 1: the points take row 1, row++ moves on and the
    // item takes row 2. A single gain stays in row 0.
    size_t row = points > 0 && item > 0 ? 1 : 0;
    if (points > 0 || item > 0)
        setShown({mItemNode[0], mItemNode[1], mItemNode[2]}, false);
    if (points > 0) {
        mItemNode[row]->setVisible(true);
        mName[row]->setText(term("hero_invite_point"));
        mNum[row++]->setText(format("+%d", points));
        mTitleText->setText(term("result_get_heroinfo"));
    }
    if (item > 0) {
        mItemNode[row]->setVisible(true);
        mIcon[row]->setImage(DataItem::getItemPath(item));
        mName[row]->setText(DataItem::getNameById(item));
        mNum[row]->setText("+1");
        // Set after the points' title, so the item decides the title when both were gained.
        mTitleText->setText(term(item > kLastTrainingItem ? "result_get_heroskill" : "result_get_herotrain"));
    }
}

void VeskHeroRecruitPointPopup::appeared()
{
    setButtonFullScreen(mConfirmButton);
}
