/*
 * Lets the player choose a hero and send a gift to one friend or to all. The chosen hero's id
 * lives in the store, not in the popup, so the choice is still there at the next opening and every
 * later step reads it back through rememberedHero(). With a receiver, the order goes out from here
 * and success leads through showResult() to nextStep(). Without one, the popup closes and the
 * friend list opens the progress popup instead.
 */
#include "friends/list/VeskFriendPopupGiftPopup.h"

#include "bases/PopupOrder.h"
#include "bases/RestButton.h"
#include "core/Format.h"
#include "core/SharedPopups.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "friends/Wording.h"
#include "friends/list/Dispatch.h"
#include "friends/list/VeskFriendPopupKakaoList.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroSelect.h"
#include "popups/HeroGainRecord.h"
#include "popups/VeskActionPopup.h"

static int rememberedHero()
{
    return store(VeskFriendPopupGiftPopup::kRememberedHero).integer();
}

void VeskFriendPopupGiftPopup::bind(Binder& layout)
{
    mHero.bind(layout, {.image = "mHeroImg", .grade = "mHeroGrade"}, HeroBadge::kLarge);
    BIND(layout, mMsgTitle, mMsgDesc, mButtonHeroAssign, mButtonConfirm);
    BIND_OPTIONAL(layout, mHeroLevel, mHeroExp);
    layout.button("onButtonHeroAssignClicked", this, &Self::onButtonHeroAssignClicked);
    layout.button("onButtonConfirmClicked", this, &Self::onButtonConfirmClicked);
    layout.button("onButtonCancelClicked", this, &Self::onButtonCancelClicked);
}

void VeskFriendPopupGiftPopup::fill()
{
    if (receiver) {
        const std::string title = receiver->title ? Terms::getTitleName(receiver->title, receiver->race) : DataText();
        // The placeholder with a trailing space is listed before the bare one, so that a missing
        // title takes its space along: "{{nick}} {{name}}" becomes just the name, with no gap in
        // front.
        setText(mMsgTitle, filled(term("msg_gift_1"), {{"{{name}}", receiver->empireName},
                                                       {"{{nick}} ", title.empty() ? "" : title + " "},
                                                       {"{{nick}}", title}}));
    } else {
        setText(mMsgTitle, term("msg_gift_2"));
    }
    setText(mMsgDesc, term(receiver ? "desc_gift_1" : "desc_gift_2"));
    mHero.hide();
    setShown({mHeroLevel, mHeroExp}, false);
    // Stays off until heroInfoUpdate(), which appeared() calls, finds the remembered hero in the
    // hero list.
    setEnabled(mButtonConfirm, false);
}

void VeskFriendPopupGiftPopup::onButtonHeroAssignClicked()
{
    requestHeroList({this, &Self::showHeroSelect});
}

void VeskFriendPopupGiftPopup::onButtonConfirmClicked()
{
    restButton(mButtonConfirm);
    if (!receiver)
        return closeThen(this, &Self::sendToAll);
    const auto fetch = [this](const Callback<>& next) { list->fetchFriends(next); };
    // Reads the stored friend list, so it can settle whether a gift arrived only after fetch has
    // renewed that list.
    const auto isSent = [this] { return !entryWithId(store("C16031.friend_list"), receiver->id)("gift").flag(); };
    // nextStep() shows the hero's gains from this stored answer, so an earlier gift's must not be
    // left there.
    forgetAnswer("C16005");
    send_A16005(rememberedHero(), receiver->id, thenClose(this, fetch, {}, isSent, {this, &Self::showResult}));
}

void VeskFriendPopupGiftPopup::showHeroSelect()
{
    VeskHeroSelect* select = sharedPopups().heroSelectPopup(this, kSortByPost);
    if (!select)
        return;
    select->setCurHeroID(0);
    select->purpose = VeskHeroSelect::kGift;
    select->setSelectHeroCallback(this, &Self::heroPicked);
}

void VeskFriendPopupGiftPopup::heroPicked(int heroId)
{
    putStore(kRememberedHero, heroId);
    heroInfoUpdate();
}

void VeskFriendPopupGiftPopup::heroInfoUpdate()
{
    const int index = heroIndexOf(rememberedHero());
    // The remembered hero may no longer be in the list. Its index is then negative, and the gift
    // can't be confirmed until another hero is picked.
    setEnabled(mButtonConfirm, index >= 0);
    if (index < 0)
        return;
    setTitle(mButtonHeroAssign, term("button_friendship_change"));
    mHero.show(heroAt(index));
}

void VeskFriendPopupGiftPopup::sendToAll()
{
    list->showFriendPopupGiftProgressPopup(rememberedHero());
}

void VeskFriendPopupGiftPopup::showResult()
{
    constexpr int kGiftAction = 70;
    list->giftSent(receiver->id);
    // If the result popup can't be made, no button will ever call nextStep(), so it is called
    // directly; otherwise the level would stay out of date.
    if (VeskActionPopup* result =
            announce({.kind = kGiftAction, .name = termWithName("msg_result_friendship_1", receiver->empireName)}))
        result->setButton0KCallback(this, &Self::nextStep);
    else
        nextStep();
}

void VeskFriendPopupGiftPopup::nextStep()
{
    // The hero's popup is opened before updateHeroLevel() writes the new level into the entry that
    // it is given.
    const JsonView hero = heroAt(heroIndexOf(rememberedHero()));
    if (hero.isObject())
        sharedPopups().showActionHeroPopup(HeroGain::numberedIn(store("C16005")), hero, false);
    updateHeroLevel(rememberedHero());
}
