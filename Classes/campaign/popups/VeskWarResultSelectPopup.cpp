/*
 * Steps the pick through the stages in `mStep`, which decide what a tap may do. A tapped card goes
 * to the server; the reply starts `cardHide`, whose end redraws the cards face up and starts
 * `cardShow`, whose end shows the result. Asking for one more takes the picked card off the deck
 * and runs the same two timelines back to a new choice. Confirming plays `disappear` and then
 * shows the rewards, while the exit button leaves the scene without showing them.
 */
#include "campaign/popups/VeskWarResultSelectPopup.h"

#include "bases/Fill.h"
#include "campaign/VeskExplore.h"
#include "core/Chance.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/RepeatBattle.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/drawing/Texture.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "platform/TrackingKit.h"
#include "warprocess/BattleRecord.h"
#include "warprocess/VeskWarProcessScene.h"
#include "warroom/WarRoomApi.h"

namespace
{
constexpr int kUsualCards = 3, kPriceOfMore = 10, kUnchosenOpacity = 128, kAboveCard = 255;
} // namespace

void VeskWarResultSelectPopup::bind(Binder& layout)
{
    mCards.bind(layout, {.icon = "mItem%d", .name = "mDesc%d", .amount = "", .first = 1});
    for (const RewardCard& card : mCards) {
        // `cardDraw` shifts the cards from these places, not from their current ones, so repeated
        // redraws don't add up.
        mLaidOutX.push_back(card.group->position().x);
        if (card.button)
            card.button->setSilent(true); // it has a sound of its own
        if (card.icon)
            card.icon->setZ(kAboveCard);
    }
    layout.members("mDescSelect%d", mDescSelect, 1);
    BIND(layout, mTitleDesc, mConfirmBtn, mMoreBtn, mUseCrystalNode, mExitBtn);
    BIND_OPTIONAL(layout, mChinaLimit);
    layout.button("onCardBtnClicked", this, &VeskWarResultSelectPopup::onCardBtnClicked);
    layout.button("onConfirmBtnClicked", this, &VeskWarResultSelectPopup::onConfirmBtnClicked);
    layout.button("onMoreBtnClicked", this, &VeskWarResultSelectPopup::onMoreBtnClicked);
    layout.button("onExitBtnClicked", this, &VeskWarResultSelectPopup::onExitBtnClicked);
}

void VeskWarResultSelectPopup::onEnter()
{
    Layer::onEnter();
    setShown(mChinaLimit, false);
    setShown(mTitleDesc, explore().attackAreaId >= explore().currentAreaId);
    setTitle(mMoreBtn, replaceString(term("button_one_more"), "{{crystal}}", "    "));
    showChoices(mStep == Step::Revealed); // it may come back from under the shop
    setExitEnable(mStep < Step::Revealing);
    // `mSelected` is negative until the first tap and stays set afterwards, so the opening isn't
    // played again when the popup comes back after a pick.
    if (mSelected < 0)
        runTimeline("appear");
}

void VeskWarResultSelectPopup::onExit()
{
    setExitEnable(false);
    Layer::onExit();
}

void VeskWarResultSelectPopup::timelineEnded(const std::string& name)
{
    if (name == "appear") {
        playSound("sound_card_three");
        if (mDeck.size() > 0)
            repeatBattle().setAutoWarTargetButton(mCards[choice(mDeck.size())].button);
    } else if (name == "cardHide") {
        // The redraw falls between the two timelines: face up for a result, or ready for choosing
        // after a withdrawal.
        cardDraw(mStep != Step::Revealing);
        if (mStep == Step::Withdrawing)
            mStep = Step::Choosing;
        runTimeline("cardShow");
    } else if (name == "cardShow") {
        if (mStep == Step::Revealing)
            showResult();
        else
            playSound("sound_card_three");
    } else if (name == "disappear") {
        removeFromParent();
        // Without a second pick, the second result is still 0.
        showWarResultReward(mResults[0], mResults[1]);
    }
}

// --- The table ---

void VeskWarResultSelectPopup::setCardData(std::vector<int> items, bool open)
{
    // The layout's cards are counted here, so this has to come after `bind`; items beyond them are
    // dropped.
    items.resize(std::min<size_t>(items.size(), mCards.size()));
    mDeck = CardDeck(items, open);
    cardDraw(true);
}

void VeskWarResultSelectPopup::cardDraw(bool selectable)
{
    const float spacing = mCards.size() > 1 ? mLaidOutX[1] - mLaidOutX[0] : 0;
    // Keeps the row centred where three cards would be: at a spacing of 200, two cards move right
    // by 100 and four move left by 100.
    const float shift = static_cast<float>(kUsualCards - mDeck.size()) * spacing / 2;
    const bool faceUp = !selectable || mDeck.isOpen();
    mCards.enable(selectable ? mDeck.size() : 0);
    for (int i = 0; i < mCards.size(); ++i) {
        const RewardCard& card = mCards[i];
        setX(card.group, mLaidOutX[i] + shift);
        card.group->setVisible(i < mDeck.size());
        if (i >= mDeck.size())
            continue;
        card.show({Reward::Item, 1, mDeck.cards()[i]});
        card.showPrint(faceUp);
        card.turn(faceUp);
        for (Node* part : std::initializer_list<Node*>{card.icon, card.name})
            if (part)
                part->setOpacity(selectable ? kUnchosenOpacity : 255);
        if (i < std::ssize(mDescSelect))
            setShown(mDescSelect[i], selectable);
    }
}

void VeskWarResultSelectPopup::showChoices(bool shown)
{
    setShown({mConfirmBtn, mMoreBtn, mUseCrystalNode}, shown);
}

void VeskWarResultSelectPopup::setExitEnable(bool enabled)
{
    // The battle's scene gets the same way out as the button, and `onExit` withdraws it, so that
    // the scene keeps no call into a popup that has left.
    setOffered(mExitBtn, enabled);
    VeskWarProcessScene::setCardPopupExit(enabled ? Callback<>(this, &VeskWarResultSelectPopup::onExitBtnClicked)
                                                  : nullptr);
}

// --- A pick ---

void VeskWarResultSelectPopup::onCardBtnClicked(Object* sender)
{
    const int position = mCards.indexOf(sender);
    if (mStep != Step::Choosing || position < 0 || position >= mDeck.size())
        return;
    playSound("sound_card_select");
    // Set before the order goes out, so that a second tap is ignored while the reply is under way.
    mStep = Step::Chosen;
    mSelected = position;
    const int card = mDeck.pick(position);
    // No other card can be taken, since a second one costs crystals.
    const auto leave = [this] {
        commonPopup1({.body = term("msg_card_unheard"), .onButton0 = {this, &VeskWarResultSelectPopup::exitProcess}});
    };
    order("A17003", "//_content/adventure_reward.php", {{"r_id", card}},
          {.ifLost = tellIfDone(
               this, requestStatus, [] { return true; }, leave),
           .done = {this, &VeskWarResultSelectPopup::onRecvPacket}});
}

void VeskWarResultSelectPopup::onRecvPacket(const Reply& reply)
{
    if (mDeck.taken() > 0)
        tracking().trackEvent("crystal", "onemore", 1, kPriceOfMore);
    // `taken` is 0 for the first pick and 1 for the second, since `moreProcess` has by then
    // removed the first card.
    mResults.at(mDeck.taken()) = pickedItem(reply.data());
    mStep = Step::Revealing;
    runTimeline("cardHide");
    setExitEnable(false);
}

void VeskWarResultSelectPopup::showResult()
{
    playSound("sound_card_result");
    mStep = Step::Revealed;
    mCards.glow(mSelected);
    showChoices(true);
    // More than two cards must lie there, so that a choice remains: of three, two are left after
    // the pick, but of two just one. The credit must also cover the price of 10.
    setEnabled(mMoreBtn, mDeck.taken() == 0 && mDeck.size() > 2 && store("info.user.credit").number() >= kPriceOfMore);
    repeatBattle().setAutoWarTargetButton(mConfirmBtn);
}

void VeskWarResultSelectPopup::onMoreBtnClicked()
{
    if (mStep == Step::Revealed)
        commonPopup2(
            {.body = term("msg_onemore_confirm"), .onButton0 = {this, &VeskWarResultSelectPopup::moreProcess}});
}

void VeskWarResultSelectPopup::moreProcess()
{
    // The step and the count are checked again, as the question may be answered after the state
    // has moved on.
    if (mStep != Step::Revealed || mDeck.taken() > 0)
        return;
    // Nothing is ordered yet: the second card is sent with the next tap, so the player may still
    // leave.
    mStep = Step::Withdrawing;
    mDeck.takePicked();
    mCards.removeLight();
    cardDraw(false);
    runTimeline("cardHide");
    showChoices(false);
    setExitEnable(true);
}

// --- Ways out ---

void VeskWarResultSelectPopup::onConfirmBtnClicked()
{
    if (mStep != Step::Revealed)
        return;
    mStep = Step::Leaving;
    runTimeline("disappear");
}

void VeskWarResultSelectPopup::onExitBtnClicked()
{
    const char* question = mDeck.taken() == 0 ? "msg_select_exit" : "msg_select_exit_2";
    commonPopup2({.body = term(question), .onButton0 = {this, &VeskWarResultSelectPopup::exitProcess}});
}

void VeskWarResultSelectPopup::exitProcess()
{
    removeFromParent();
    explore().returnedFromBattle = true;
    textures().dropUnused();
    VeskSound::getInstance()->nativePlayBGM("sound_bgm", true);
    director().pop();
}
