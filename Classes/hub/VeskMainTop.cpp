/*
 * Fills the bar with the empire, its resources and its title, and opens the popups behind its
 * buttons. updateData draws everything from the state store and sets a watch on the server's
 * clock, which calls showYields for the amounts that change with time. The rest of the game
 * reaches the bar through the stage, which holds one at a time: refreshTopBar redraws that one and
 * adoptTopBar replaces it.
 */
#include "hub/VeskMainTop.h"

#include "bases/Fill.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/Offers.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Stage.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hub/EmpireFigures.h"
#include "hub/HubNeeds.h"
#include "kv/KvUIComp.h"
#include "kv/Popup2Full.h"
#include "kv/ProgressStandIn.h"

namespace
{
constexpr int kOnHubTag = 1, kElsewhereTag = 2;
constexpr int kActionPointCode = 109;
const std::string kAp = "info.resource.ap", kGold = "info.resource.gold", kMineral = "info.resource.mineral";

void showAmount(Label* label, const std::string& path)
{
    label->setText(number_format(store(path).number()));
    shrinkToFit(label);
}
} // namespace

void features::refreshTopBar()
{
    if (VeskMainTop* bar = stage().mainTop)
        bar->updateData();
}

void features::adoptTopBar(Node* bar)
{
    // A node of another type becomes null here; the stage then has no bar and refreshTopBar does
    // nothing.
    stage().mainTop = dynamic_cast<VeskMainTop*>(bar);
    refreshTopBar();
}

void VeskMainTop::bind(Binder& layout)
{
    BIND(layout, mRaceIcon, mLevel, mEmpireName, mLevelGauge, mLevelDetail, mAPCur, mAPMax, mAPIconLabel, mGoldCur,
         mGoldDelta, mMineralCur, mMineralDelta, mEnergyCur, mEnergyMax, mCrystal, mStatus, mBtnApCharge, mBtnApPlus,
         mMyTitleIconSmall);
    layout.button("onStatusClicked", this, &VeskMainTop::onStatusClicked);
    layout.button("onChatClicked", this, &VeskMainTop::onChatClicked);
    layout.button("onBtnApChargeClicked", this, &VeskMainTop::onBtnApChargeClicked);
    layout.button("onClickDebug", this, &VeskMainTop::onClickDebug);
}

void VeskMainTop::onEnter()
{
    Layer::onEnter();
    // On the hub the child with tag 1 is shown and the one with tag 2 hidden, elsewhere the
    // reverse. A layout may lack either.
    for (const int tag : {kOnHubTag, kElsewhereTag})
        if (Node* look = childByTag(tag))
            look->setVisible((tag == kOnHubTag) == KvUIComp::IsOnMainHQ);
    mAPIconLabel->setText(term("mini_ap"));
    mStatus->setVisible(true);
    updateData();
}

void VeskMainTop::updateData()
{
    updateEmpire();
    updateResources();
    updateMyTitle();
    mClock.watch(kServerTime, {this, &VeskMainTop::showYields});
}

void VeskMainTop::updateEmpire()
{
    const JsonView user = store("info.user");
    mRaceIcon->setImage(Terms::getRaceIconNanoPath(user("r_id").integer()));
    mLevel->setText(format("%s %d", term("icon_lv").c_str(), ownLevel()));
    mEmpireName->setText(ownEmpireName() + "#" + std::to_string(ownEmpireId()));
    // Places badge, level and name in a row. With a badge 40 wide and a level text 60 wide, the
    // badge stands at 20, the level at 45 and the name at 110. The level's text must be set
    // before, as its width is measured here.
    const float badge = mMyTitleIconSmall->contentSize().width;
    setX(mMyTitleIconSmall, badge / 2);
    setX(mLevel, badge + 5);
    setX(mEmpireName, badge + mLevel->contentSize().width + 10);
    shrinkToFit(mEmpireName);

    const FameProgress fame(store("info.level"));
    mLevelDetail->setText(fame.text("/"));
    // Made once and kept, since this runs on every refresh.
    if (!mLevelProgress)
        mLevelProgress = standInFor(mLevelGauge, Progress::Kind::Radial);
    // The gauge never falls below 1 percent: a ratio of 0 shows 1, a ratio of 0.5 shows 50.
    mLevelProgress->setPercent(std::max(fame.ratio(), 0.01f) * 100);
}

void VeskMainTop::updateResources()
{
    mAPMax->setText(format("/%d", store(kAp)("max").integer()));
    showApButton();
    mGoldDelta->setText(term("gold"));
    mMineralDelta->setText(term("mineral"));
    showAmount(mEnergyCur, "info.resource.energy.cur");
    mEnergyMax->setText(term("energy"));
    showAmount(mCrystal, "info.user.credit");
}

void VeskMainTop::showYields(int)
{
    // Only these three follow the clock; energy and crystals change on the bar with the next
    // updateData.
    showAmount(mAPCur, kAp + ".cur");
    showAmount(mGoldCur, kGold + ".cur");
    showAmount(mMineralCur, kMineral + ".cur");
}

void VeskMainTop::updateMyTitle()
{
    mMyTitleIconSmall->setOwn(true);
    mMyTitleIconSmall->setTitleID(store("info.user.title").integer(), 0);
}

void VeskMainTop::showApButton()
{
    mAPIconLabel->setVisible(false);
    // Takes the state kept by setClickEnabled, so a refresh doesn't switch a locked button on
    // again.
    mBtnApCharge->setEnabled(mbClickEnabled);
    mBtnApPlus->setVisible(true);
}

void VeskMainTop::setClickEnabled(bool enabled)
{
    mbClickEnabled = enabled;
    mBtnApCharge->setEnabled(enabled);
    mStatus->setEnabled(enabled);
}

// --- Buttons ---

void VeskMainTop::showStatusPopup()
{
    popups().addModalPopup(readLayout<VeskModalLayer>("ccb/VeskStatusPopup", this));
}

void VeskMainTop::makeChatPopup()
{
    // The chat outlives every bar, so it has no owner.
    if (!stage().chatPopup)
        stage().chatPopup = readFeaturePopup("ccb/VeskChatPopup", nullptr);
}

void VeskMainTop::showChatPopup()
{
    makeChatPopup();
    if (Node* chat = stage().chatPopup) {
        // The one chat node is used again each time, so it must leave its old parent before it can
        // be added anew.
        chat->removeFromParent();
        popups().addPopup(chat);
    }
}

void VeskMainTop::onBtnApChargeClicked()
{
    if (popups().showServerErrorPopup())
        return;
    const int items = store(kAp)("num").integer();
    // With no item left the player is asked to buy, with one or more to use one. The same flag
    // picks the question, the button's text and its action, so the three agree.
    const bool buys = items < 1;
    const std::string body =
        format("%s\n(%s : %d)", term(buys ? "msg_ap_buy" : "msg_ap_use").c_str(), term("own_apitem").c_str(), items);
    const Callback<> buy{&offers(), [] { offers().showBuyPopupCallback(kActionPointCode); }};
    commonPopup2({.body = body,
                  .button0 = term(buys ? "button_go_apitem" : "button_use_apitem"),
                  .onButton0 = buys ? buy : Callback<>(&offers(), &Offers::useActionPointItem)});
}
