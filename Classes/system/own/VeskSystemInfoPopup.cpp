/*
 * Shows one system and carries out the three orders on it: fitting a module, building or
 * upgrading, and activating. The mode given to show() decides which parts appear, and fill() draws
 * them from a SystemRecord. Each order goes through send(); its success leads to an announcement
 * or a list of yields, and from there to closeAndRefreshParent, which closes the popup and calls
 * mChanged so that the opener can update. Fitting has an animation in between, during which
 * mFitting blocks closing and a second order.
 */
#include "system/own/VeskSystemInfoPopup.h"

#include "bases/Fill.h"
#include "bases/Reward.h"
#include "core/Format.h"
#include "core/Popups.h"
#include "core/Server.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "data/DataSystem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Timelines.h"
#include "popups/VeskActionItemAcquirePopup.h"
#include "popups/VeskActionPopup.h"
#include "system/VeskSystemScene.h"
#include "system/help/VeskSystemHelpPopup.h"
#include "system/own/VeskSystemUpgradeInfoPopup.h"

namespace
{
constexpr int kUpgradeResult = 160, kFitResult = 162, kActivateResult = 163;
constexpr int kLastWithSound = 8, kLastWithActivationSound = 6, kLastWithYield = 2;

// Ids beyond the last one with a sound are passed over: with a limit of 6, id 6 plays its own and
// id 7 plays nothing.
void playOwnSound(const char* pattern, int id, int lastWithOne)
{
    if (id >= 1 && id <= lastWithOne)
        playSound(filledInOrder(pattern, {id}));
}
} // namespace

// An id without data, or a layout that can't be read, opens nothing. The members are set before
// the popup is added, because fill() draws from the mode and the system's data node.
void VeskSystemInfoPopup::show(Mode mode, int systemId, const Callback<>& changed)
{
    const pugi::xml_node data = DataSystem::getXmlNodeByID(systemId);
    auto* popup = data ? readLayout<VeskSystemInfoPopup>("ccb/research/VeskSystemInfoPopup") : nullptr;
    if (!popup)
        return;
    popup->mMode = mode;
    popup->mSystem = SystemRecord::of(data);
    popup->mChanged = changed;
    popups().addModalPopup(popup);
}

void VeskSystemInfoPopup::bind(Binder& layout)
{
    BIND(layout, mName, mSystemImage, mActivateEffect, mApplyModuleNode, mApplyModuleImage);
    layout.members("mRoad%d", mRoad);
    BIND(layout, mBeforeConstructNode, mBeforeConstruct, mBeforeLevel, mEffectNode, mLevel, mEffectText0, mEffectText1,
         mTime);
    mModules.bind(layout);
    BIND(layout, mApplyButtonNode, mApplyButton, mActivateButtonNode, mActivateButton, mUpgradeButton);
    layout.button("onHelpButtonClicked", this, &VeskSystemInfoPopup::onHelpButtonClicked);
    layout.button("onApplyButtonClicked", this, &VeskSystemInfoPopup::onApplyButtonClicked);
    layout.button("onActivateButtonClicked", this, &VeskSystemInfoPopup::onActivateButtonClicked);
    layout.button("onUpgradeButtonClicked", this, &VeskSystemInfoPopup::onUpgradeButtonClicked);
    layout.button("onClose0ButtonClicked", this, &VeskSystemInfoPopup::onCloseClicked);
    layout.button("onClose1ButtonClicked", this, &VeskSystemInfoPopup::onCloseClicked);
}

// --- What it shows ---

void VeskSystemInfoPopup::fill()
{
    // Reads the record again from its data node, so that a later fill shows the state stored by
    // then and not the one from show().
    mSystem = SystemRecord::of(mSystem.data);
    setText(mName, textOf(mSystem.data, "name"));
    setImageIfThere(mSystemImage, systemPicture(mSystem.id));
    mModules.show(mSystem, ModuleGauges::kInDetail);
    updateFitting();
    updateLevel();
    updateButtons();
    playOwnSound("sound_system_%d", mSystem.id, kLastWithSound);
}

void VeskSystemInfoPopup::appeared()
{
    // Starts the way from its beginning, as only the end of its timeline closes the popup while
    // mFitting is set.
    if (mFitting)
        moveModuleIn(); // another scene has cut its way short
    else if (mActivateEffect->isVisible())
        runTimeline("activate");
}

int VeskSystemInfoPopup::road() const
{
    // Kinds count from 1 and roads from 0: a module of kind 3 takes mRoad[2] and the timeline
    // "go2".
    return kindOfModule(store("C13001.identify.id").integer()) - 1;
}

void VeskSystemInfoPopup::updateFitting()
{
    setShown(mApplyModuleNode, mMode == kFit);
    for (int kind = 0; kind < SystemRecord::kModuleKinds; ++kind)
        setShown(mRoad[kind], mMode == kFit && kind == road());
    if (mMode == kFit)
        setImage(mApplyModuleImage, identifiedPicture(store("C13001.identify.id").integer()));
}

/// While a module is fitted, only the level shows beside it.
void VeskSystemInfoPopup::updateLevel()
{
    const bool works = mMode == kSystem && mSystem.isBuilt();
    setShown(mEffectNode, works);
    setShown(mBeforeConstructNode, !works);
    setShown(mBeforeConstruct, mSystem.level < 1);
    setShown(mBeforeLevel, mSystem.level >= 1);
    setText(mBeforeLevel, levelText(mSystem.level));
    setText(mLevel, levelText(mSystem.level));
    setText(mEffectText0, textOf(mSystem.levelEntry(), "effect_text_1"));
    setText(mEffectText1, textOf(mSystem.levelEntry(), "effect_text_2"));
    setShown(mActivateEffect, works && mSystem.status == SystemRecord::kActive);

    // Stopped and emptied first, so no old countdown stays behind when the system is ready, not
    // built or shown in another mode.
    mClock.stop();
    setText(mTime, "");
    if (works && mSystem.isCounting())
        mClock.watch(mSystem.timePath(), {this, &VeskSystemInfoPopup::refreshRemainTime});
}

void VeskSystemInfoPopup::updateButtons()
{
    // kFitted still shows the button but disabled, since its module has already been used.
    setShown(mApplyButtonNode, mMode != kSystem);
    setEnabled(mApplyButton, mMode == kFit && !mFitting);

    // A system below level 1 counts as not built whatever its stored status, so a status of kReady
    // at level 0 can't enable activation.
    const int status = mSystem.isBuilt() ? mSystem.status : SystemRecord::kNotBuilt;
    setShown(mActivateButtonNode, mMode == kSystem);
    setEnabled(mActivateButton, status == SystemRecord::kReady);
    setTitle(mActivateButton, term(status == SystemRecord::kActive    ? "system_activating"
                                   : status == SystemRecord::kCooling ? "button_system_cool"
                                                                      : "button_system_activate"));
    // Last means that the present level has an entry and no other follows it. A missing entry
    // alone doesn't count as last, so the modules then decide.
    const bool isLast = mSystem.levelEntry() && !mSystem.nextEntry();
    setEnabled(mUpgradeButton, mSystem.hasAllModules() && !isLast);
    setTitle(mUpgradeButton, term(mSystem.level >= 1 ? "button_system_upgrade" : "button_system_construct"));
}

void VeskSystemInfoPopup::refreshRemainTime(int seconds)
{
    setText(mTime, waitText(seconds));
}

// --- What it does ---

void VeskSystemInfoPopup::onHelpButtonClicked()
{
    VeskSystemScene::showSystemHelpPopup(VeskSystemHelpPopup::kLevels, mSystem.id);
}

void VeskSystemInfoPopup::onUpgradeButtonClicked()
{
    // The order goes out only when the upgrade popup calls back.
    VeskSystemUpgradeInfoPopup::show(mSystem, {this, &VeskSystemInfoPopup::send_A13005});
}

void VeskSystemInfoPopup::onCloseClicked()
{
    // The module has already been accepted while mFitting is set; the end of the timeline closes
    // the popup and goes on to the result. The back key follows the same rule.
    if (!mFitting)
        close();
}

void VeskSystemInfoPopup::backKeyPressed()
{
    if (!mFitting)
        Popup::backKeyPressed();
}

void VeskSystemInfoPopup::onApplyButtonClicked()
{
    send("A13004", "/_content/module_equip.php", &VeskSystemInfoPopup::moduleAccepted);
}

void VeskSystemInfoPopup::send_A13005()
{
    send("A13005", "/_content/ht_system_upgrade.php", &VeskSystemInfoPopup::showSystemUpgradeActionPopup);
}

void VeskSystemInfoPopup::onActivateButtonClicked()
{
    send("A13006", "/_content/ht_system_use.php", &VeskSystemInfoPopup::showSystemActivateResult);
}

// All three orders name the system by "sid" and differ in request, page and what follows success.
// If the reply is lost, the popup closes and the state is fetched anew, with mChanged handed on.
void VeskSystemInfoPopup::send(const std::string& request, const std::string& page, void (VeskSystemInfoPopup::*done)())
{
    order(request, page, {{"sid", mSystem.id}}, {.ifLost = closeAndFetch(mChanged), .done = {this, done}});
}

// --- Results ---

void VeskSystemInfoPopup::moduleAccepted()
{
    playSound("sound_module_apply");
    moveModuleIn();
}

/// A road that the layout doesn't have ends at once.
void VeskSystemInfoPopup::moveModuleIn()
{
    const std::string way = format("go%d", road());
    // Set before the timeline starts, because a missing road ends at once. Touches are held off
    // for as long as the timeline lasts.
    mFitting = true;
    setEnabled(mApplyButton, false);
    runTimeline(way);
    waiting().disableTouchForAWhile(timelines()->duration(way));
}

void VeskSystemInfoPopup::timelineEnded(const std::string& name)
{
    // Only the roads' timelines end the popup; others, such as "activate", are left to the base
    // class.
    if (name.starts_with("go"))
        closeThen(this, &VeskSystemInfoPopup::showSystemModuleApplyActionPopup);
    else
        Popup::timelineEnded(name);
}

void VeskSystemInfoPopup::showSystemModuleApplyActionPopup()
{
    // The end of this announcement leads to mChanged, through which the modules page opens the
    // system again as kFitted.
    tellAndClose(kFitResult, term("result_system_module"));
}

void VeskSystemInfoPopup::showSystemUpgradeActionPopup()
{
    // mSystem still holds the level read by the last fill, so a level of 0 means that this order
    // has built the system.
    tellAndClose(kUpgradeResult, term(mSystem.level < 1 ? "result_system_construct" : "result_system_upgrade"));
}

void VeskSystemInfoPopup::showSystemActivateResult()
{
    playSound("sound_system_activate_common");
    playOwnSound("sound_system_activate_%d", mSystem.id, kLastWithActivationSound);
    // Systems 1 and 2 yield goods, which are listed from the reply; from 3 on, a message of the
    // current level describes the effect.
    if (mSystem.id > kLastWithYield)
        tellAndClose(kActivateResult, textOf(mSystem.data, "result_title"), textOf(mSystem.levelEntry(), "result_msg"));
    else
        showYield();
}

void VeskSystemInfoPopup::showYield()
{
    VeskActionItemAcquirePopup* result = sharedPopups().showActionItemAcquirePopup();
    // Even without a popup for the yields, the order has been carried out, so the opener still has
    // to be refreshed.
    if (!result)
        return closeAndRefreshParent();
    result->setActionData("", textOf(mSystem.data, "result_title"));
    for (const Reward& yield : yieldsOf(store("C13006.cost")))
        result->insertItem(yield.icon(Reward::Picture::Plain), yield.name() + "\n" + yield.amountText());
    result->setButton0KCallback(this, &VeskSystemInfoPopup::closeAndRefreshParent);
}

void VeskSystemInfoPopup::tellAndClose(int kind, const std::string& title, const std::string& effect)
{
    announce(
        {.kind = kind, .title = title, .effect = effect, .then = {this, &VeskSystemInfoPopup::closeAndRefreshParent}});
}

void VeskSystemInfoPopup::closeAndRefreshParent()
{
    // Every result ends here. mChanged may be empty, as it is for kFitted, and then closing is all
    // that happens.
    closeThen(mChanged);
}
