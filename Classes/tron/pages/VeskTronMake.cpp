/*
 * Lets the player choose one part of each of three kinds, forecasts the tron they would give and
 * orders it made. A tap on a card stores the choice, fills the slot, refreshes the button and the
 * forecast, and opens the next kind that still lacks a part. mChosen, with one part id per kind
 * and 0 for none, is the state behind the slots, the make button, the forecast and the request. A
 * successful order ends in the result popup, and a lost answer in a look at the parts.
 */
#include "tron/pages/VeskTronMake.h"

#include "bases/Lists.h"
#include "bases/Tabs.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/OwnEmpire.h"
#include "core/StoreWriting.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"
#include "kv/KvTween.h"
#include "tron/TronOrder.h"
#include "tron/popups/VeskTronMakeResultPopup.h"

#include <algorithm>

namespace
{
constexpr int kGuideScreen = 310, kGuideFirstList = 311, kGuideDialog = 320;
constexpr int kGuideHome = 999, kGuideOwnList = 309, kGuidePart = 351, kGuideConfirm = 352, kGuideMake = 354;
constexpr int kFirstSortIcon = 5;
constexpr const char* kNoParts[] = {"msg_no_core", "msg_no_optor", "msg_no_pivot"};
} // namespace

VeskTronMake::VeskTronMake() : HeroPage(kView) {}

void VeskTronMake::bind(Binder& layout)
{
    BIND(layout, mScrollView, mMsg);
    layout.members("mSpecNode%d", mSpecNode);
    layout.member("mSpec0", mLevels);
    layout.member("mSpec1", mType);
    layout.member("mSpec2", mGrades);
    layout.member("mSpec3", mEffect);
    BIND(layout, mMakeButton, mReadyEffectNode, mBackground);
    mMakeButton->setSilent(true);
    // These names count from 1, so mSort1 lands at index 0, while the slots below are numbered
    // from 0.
    layout.members("mSort%d", mSort, 1);
    layout.members("mSortIcon%d", mSortIcon, 1);
    for (int kind = 0; kind < kTronPartKinds; ++kind) {
        layout.row(kind, {{"mPartsImage%d", mSlots[kind].image},
                          {"mName%d", mSlots[kind].name},
                          {"mLabel%d", mSlots[kind].emptyLabel}});
        mSlots[kind].show(0);
    }
    // Sort buttons and slot buttons do the same: a tap on the kind on show turns its order round,
    // and another kind opens in descending order.
    layout.button("onSort1Clicked", this, &VeskTronMake::onKindClicked<kCore>);
    layout.button("onSort2Clicked", this, &VeskTronMake::onKindClicked<kOptor>);
    layout.button("onSort3Clicked", this, &VeskTronMake::onKindClicked<kPivot>);
    layout.button("onPartsButton0Clicked", this, &VeskTronMake::onKindClicked<kCore>);
    layout.button("onPartsButton1Clicked", this, &VeskTronMake::onKindClicked<kOptor>);
    layout.button("onPartsButton2Clicked", this, &VeskTronMake::onKindClicked<kPivot>);
    layout.button("onMakeButtonClicked", this, &VeskTronMake::onMakeButtonClicked);
}

void VeskTronMake::fill()
{
    showKind(mKind, mAscending);
    updateReady();
    updateForecast();
    mBackground->setOpacity(0);
    mBackground->setScale(3);
    mBackground->run(act::ease(act::together({act::scaleTo(1, 1.8f), act::fadeTo(1, 100)}), act::Curve::SineOut));
    if (scene) {
        features::tagForTutorial(findNamed(scene, "mHome"), kGuideScreen, kGuideHome, -1);
        features::tagForTutorial(scene->subTab(0), kGuideScreen, kGuideOwnList, -1);
    }
}

bool VeskTronMake::leave()
{
    if (scene)
        scene->goBack();
    return true;
}

// --- The list of parts ---

void VeskTronMake::showKind(TronPartKind kind, bool ascending)
{
    // The cards belong to one kind, so a new kind drops them; a mere change of order uses them
    // again.
    if (kind != mKind)
        mCards.clear();
    mKind = kind;
    mAscending = ascending;
    updateSortIcon();
    updateTronPartsListData();
}

void VeskTronMake::updateSortIcon()
{
    chooseSwitch(mSort, mKind);
    for (int kind = 0; kind < kTronPartKinds; ++kind) {
        // With kind 1 on show in ascending order, its icon is sort_mini_06_asc.png, and the other
        // two are 05 and 07 with "off".
        const char* way = kind != mKind ? "off" : mAscending ? "asc" : "desc";
        setImage(mSortIcon[kind], format("img/icon/sort_mini_%02d_%s.png", kFirstSortIcon + kind, way));
    }
}

void VeskTronMake::updateTronPartsListData()
{
    std::vector<Node*> cells;
    for (const int index : sortedParts(mAscending)) {
        if (tronPartKindOf(store("C16103.inventory").at(index).at("id").integer()) != mKind)
            continue;
        // A reference into the map, so a new card is kept at once. A card that can't be made
        // leaves a null entry, which is tried again on the next pass and is why onPartsSelected
        // tests each one.
        Ref<VeskTronPartsOne>& card = mCards[index];
        if (!card && !(card = VeskTronPartsOne::make(index, {this, &VeskTronMake::onPartsSelected})))
            continue;
        // The first card of a kind is marked for the tutorial under that kind's own number, 311
        // for index 0 up to 313 for index 2.
        if (cells.empty())
            features::tagForTutorial(card->tutorialTarget(), kGuideFirstList + mKind, kGuidePart, 1);
        cells.push_back(card);
    }
    placeStrip(mScrollView, cells);
    setText(mMsg, term(kNoParts[mKind]));
    setShown(mMsg, cells.empty());
}

// --- The slots ---

void VeskTronMake::Slot::show(int partId) const
{
    setShown(image, partId != 0);
    setShown(name, partId != 0);
    setShown(emptyLabel, partId == 0);
    if (partId == 0 || !image)
        return;
    setText(name, DataItem::getNameById(partId));
    image->setImage(Terms::getTronPartsImagePath(partId));
    // Ends a pop still running from an earlier choice, so that this one starts at 1.5 and settles
    // at 1 within half a second.
    image->stopAllActions();
    image->setScale(1.5f);
    image->run(act::ease(act::scaleTo(0.5f, 1), act::Curve::BackOut));
}

void VeskTronMake::onPartsSelected(VeskTronPartsOne* card)
{
    // A tap on the selected card takes the part back: 0 empties the slot and the page stays on
    // this kind.
    const int part = card->isSelected() ? 0 : card->partId();
    mChosen[mKind] = part;
    mSlots[mKind].show(part);
    // Marks go by part id and not by card, so choosing one part unmarks the one chosen before it.
    for (const auto& [index, other] : mCards)
        if (other)
            other->setSelected(other->partId() == part);
    updateReady();
    updateForecast();
    if (part != 0) {
        playSound("sound_tron_parts");
        // Opening another kind clears mCards and may release the tapped card, so this comes after
        // its last use.
        moveOnFrom(mKind);
    }
}

void VeskTronMake::moveOnFrom(TronPartKind kind)
{
    // Looks round the circle from the next kind: after kind 2 come 0 and then 1. The first one
    // without a part opens; when all are filled, the list stays as it is.
    for (int step = 1; step < kTronPartKinds; ++step)
        if (const auto next = static_cast<TronPartKind>((kind + step) % kTronPartKinds); mChosen[next] == 0)
            return showKind(next, false);
}

void VeskTronMake::updateReady()
{
    const bool ready = std::ranges::count(mChosen, 0) == 0;
    setShown(mMakeButton, true);
    setEnabled(mMakeButton, ready);
    setShown(mReadyEffectNode, ready);
    if (!ready)
        return mReadyEffectNode->stopAllActions();
    mReadyEffectNode->runTimeline("ready");
    mReadyEffectNode->timelines()->setListener({mReadyEffectNode.get(), &Node::runTimeline}); // again at its end
    features::tagForTutorial(mMakeButton, kGuideScreen, kGuideMake, -1);
}

void VeskTronMake::updateForecast()
{
    for (Node* row : mSpecNode)
        setShown(row, true);
    // With no part chosen there is nothing to forecast, and the labels keep their text. One or two
    // parts are enough for the steps below, where an empty key leaves its label alone.
    if (mChosen == TronForecast::Parts{})
        return;
    const TronForecast forecast(mChosen);
    setText(mLevels, format("%d~%d", forecast.lowLevel, forecast.highLevel));
    setText(mGrades,
            term(format("tron_grade_%d", forecast.lowGrade)) + "~" + term(format("tron_grade_%d", forecast.highGrade)));
    if (!forecast.typeKey.empty())
        setText(mType, term(forecast.typeKey));
    if (!forecast.effectKey.empty())
        setText(mEffect, term(forecast.effectKey));
    KvTween::BlinkChildrenShow(mSpecNode[0]->parent(), 0.05f, 0.3f);
}

// --- Assembling ---

void VeskTronMake::onMakeButtonClicked()
{
    playSound("sound_tron_make");
    waiting().disableTouchForAWhile();
    // The button is enabled once all three parts are chosen, so this forecast is a complete one;
    // it supplies both the level range in the question and the gold cost.
    const TronForecast forecast(mChosen);
    const std::string question =
        filled(term("msg_tron_make_confirm"), {{"{{level}}", format("%d-%d", forecast.lowLevel, forecast.highLevel)}});
    commonPopup2({.body = question,
                  .button0 = term("button_tron_make"),
                  .message = term("popup_message"),
                  .costText = term("tron_make_cost"),
                  .costs = {goldCost(forecast.gold)},
                  .guide = {kGuideDialog, kGuideConfirm},
                  .onButton0 = {this, &VeskTronMake::send_A16104}});
}

void VeskTronMake::send_A16104()
{
    const auto made = [this] {
        // Without a stored list there is nothing to add to, and the popup follows at once.
        if (Json::Value* trons = storedList("C16100.tron_list")) // the tutorial looks there for one
            trons->append(store("C16104.tron").json());
        showTronMakeResultPopup();
    };
    // The sign that a tron was made although the answer got lost: the stock of the chosen core has
    // gone down. The core's id is copied, so the test doesn't depend on later choices.
    const auto isMade = hasFallen([core = mChosen[kCore]] { return itemsIn(store("C16103.inventory"), core); });
    const Callback<> refresh{scene.get(), &VeskHeroScene::refresh};
    const auto tell = [refresh] { tellUnseen(refresh); };
    // After a visit to the shop the question is put again from the start, with its cost, before
    // anything is sent.
    order("A16104", "/_content/tron_make.php",
          {{"c_id", mChosen[kCore]}, {"o_id", mChosen[kOptor]}, {"p_id", mChosen[kPivot]}},
          {.ifLost = tellIfDone(this, requestTronParts, isMade, tell, {}, refresh),
           .done = {this, made},
           .afterShop = {this, &VeskTronMake::onMakeButtonClicked}});
}

void VeskTronMake::showTronMakeResultPopup()
{
    playSound("sound_tron_finish");
    auto* popup = readLayout<VeskTronMakeResultPopup>("ccb/hero/VeskTronMakeResultPopup");
    if (!popup)
        return;
    // Both ways out lead to the scene: one refreshes it, the other goes back.
    popup->setButton0KCallback(scene.get(), &VeskHeroScene::refresh);
    popup->setGoTronCallback({scene.get(), &VeskHeroScene::goBack});
    popups().addModalPopup(popup);
}
