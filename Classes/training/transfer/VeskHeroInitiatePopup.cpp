/*
 * Lets the player choose an heir and a mode, previews what would pass over, and carries out the
 * transfer. Choosing an heir drops the old preview and asks for a new one; the transfer buttons
 * stay disabled until it has come. After the order succeeds there is no way back: effect, result
 * popup, the heir's gains, waiting notices, a new hero list and the change to the heir follow one
 * another, each step started by the one before. A step that cannot show its popup must therefore
 * still call the next.
 */
#include "training/transfer/VeskHeroInitiatePopup.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/News.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/VeskHeroSelect.h"
#include "popups/HeroGainRecord.h"
#include "training/TrainingPopup.h"
#include "training/TrainingRecord.h"
#include "training/skills/HeroSkill.h"
#include "training/transfer/VeskHeroInitiateResultPopup.h"

namespace
{
// The next step is started by this delay and not by the end of the timeline "initiate", so a
// longer timeline needs a longer delay here.
constexpr float kEffectSeconds = 3;
} // namespace

// The two sides share one set of names: the retiring hero's have no suffix, the heir's end in "1".
void VeskHeroInitiatePopup::Side::bind(Binder& layout, const std::string& suffix)
{
    layout.member("mHeroImage" + suffix, image);
    layout.member("mHeroGrade" + suffix, grade);
    layout.member("mLevel" + suffix, level);
    layout.member("mSpecial" + suffix, skill);
    layout.member("mSpecialIcon" + suffix, skillIcon);
    layout.member("mAbility" + suffix, ability);
    layout.member("mAbilityIcon" + suffix, abilityIcon);
}

void VeskHeroInitiatePopup::Side::show(const JsonView& hero) const
{
    // Without a record the side keeps what it showed before; updateHeroes() hides the heir's node
    // while no heir is chosen.
    if (!hero.isObject())
        return;
    const HeroSkill learnt(hero);
    const JsonView job = hero.at("job");
    // A job of "0" means none: the calling stays empty, and with it the ability line below.
    const std::string calling = job.text() == "0" ? "" : std::string(Terms::getHeroJobName(job.text()));
    Terms::setHeroImageLarge(image, hero.at("image").integer(), learnt.id);
    setImage(grade, heroGradeIcon(hero.at("grade").integer()));
    setText(level, std::to_string(hero("level.cur").integer()));
    setImage(skillIcon, Terms::getSkillTypeIconPath(learnt.id));
    setText(skill, learnt.id > 0 ? heroSkillLine(learnt.id, learnt.own) : "");
    setImage(abilityIcon, Terms::getAbilityTypeIconPath(job.integer()));
    // "num_train" counts from 0 and the level from 1, so a hero with 0 shows level 1.
    setText(ability, calling.empty() ? "" : calling + " " + levelText(hero.at("num_train").number() + 1));
}

VeskHeroInitiatePopup::VeskHeroInitiatePopup() : HeroPopup(tags::VeskHeroInitiatePopup) {}

void VeskHeroInitiatePopup::bind(Binder& layout)
{
    mSource.bind(layout, "");
    mTarget.bind(layout, "1");
    BIND(layout, mHeroToNode, mHeroSelect, mHeroButton, mOptionOff, mOptionOn);
    for (int n = 0; const char* value : {"mExp", "mAbility", "mSpecial"}) {
        layout.member(std::string(value) + "Label", mPassingLabel[n]);
        layout.member(std::string(value) + "Value", mPassing[n++]);
    }
    BIND(layout, mButton0, mButton1, mAdvanceNode, mAdvanceButton, mCrystalValue, mEffectNode);
    layout.button("onHeroButtonClicked", this, &VeskHeroInitiatePopup::onHeroButtonClicked);
    layout.button("onOptionClicked", this, &VeskHeroInitiatePopup::onOptionClicked);
    layout.button("onButton0Clicked", this, &VeskHeroInitiatePopup::onTransferClicked);
    layout.button("onAdvanceButtonClicked", this, &VeskHeroInitiatePopup::onTransferClicked);
    layout.button("onCloseClicked", this, &VeskHeroInitiatePopup::onCloseClicked);
}

void VeskHeroInitiatePopup::backKeyPressed()
{
    // Once the hero has retired, the back key must not close the popup, or the remaining steps up
    // to goVeskHeroManage() would be cut off.
    if (!mRetired)
        HeroPopup::backKeyPressed();
}

void VeskHeroInitiatePopup::fill()
{
    setShown(mEffectNode, false);
    updateHeroes();
    updateHeroInitiate();
}

void VeskHeroInitiatePopup::updateHeroes()
{
    mSource.show(heroAt(heroIndex()));
    mTarget.show(heroAt(heroIndexOf(mHeirId)));
    setShown(mHeroToNode, mHeirId != 0);
    setShown(mHeroSelect, mHeirId == 0);
}

void VeskHeroInitiatePopup::updateHeroInitiate()
{
    const bool advanced = mMode == kAdvanced;
    mOptionOff->setHighlighted(!advanced);
    mOptionOn->setHighlighted(advanced);
    // The amounts must come in the order in which bind() filled the rows: experience, ability,
    // special. Until the preview is there, the rows are hidden.
    for (size_t n = 0; const int64_t amount : previewedInheritance(advanced)) {
        setShown({mPassingLabel[n], mPassing[n]}, mHasPreview);
        setText(mPassing[n++], "+" + number_format(amount));
    }
    setText(mCrystalValue, mHasPreview ? number_format(advancedTransferPrice()) : "-");
    // Both buttons lead to onTransferClicked(); the mode decides which of them is shown, and the
    // preview whether it can be clicked.
    setShown(mButton0, !advanced);
    setEnabled(mButton0, !advanced && mHasPreview);
    setShown(mAdvanceNode, advanced);
    setEnabled(mAdvanceButton, advanced && mHasPreview);
}

// --- The player's choices ---

void VeskHeroInitiatePopup::onHeroButtonClicked()
{
    VeskHeroSelect* popup = sharedPopups().heroSelectPopup(this, 0);
    if (!popup)
        return;
    popup->purpose = VeskHeroSelect::kTransfer;
    popup->setCurHeroID(mHeirId);
    // The retiring hero is barred from the choice, as it cannot be its own heir.
    popup->setUnableHeroID(0, static_cast<int>(heroId));
    popup->setSelectHeroCallback(this, &VeskHeroInitiatePopup::assignHero);
}

void VeskHeroInitiatePopup::assignHero(int heir)
{
    mHeirId = heir;
    mHasPreview = false; // what is stored belongs to another heir
    // The redraw comes before the request, so the old amounts are gone and the transfer is
    // disabled while the reply is awaited.
    fill();
    send_A16117();
}

void VeskHeroInitiatePopup::onOptionClicked(Object* sender)
{
    // One handler serves both options and tells them apart by the sender. No request is needed,
    // since the preview already covers both modes.
    mMode = sender == mOptionOff.get() ? kNormal : kAdvanced;
    updateHeroInitiate();
}

void VeskHeroInitiatePopup::onTransferClicked()
{
    std::vector<Cost> costs;
    // A normal transfer costs nothing, so its list of costs stays empty.
    if (mMode == kAdvanced)
        costs = {crystalCost(advancedTransferPrice())};
    commonPopup2({.body = term("msg_transfer_confirm"),
                  .costText = term("cost"),
                  .costs = costs,
                  .onButton0 = {this, &VeskHeroInitiatePopup::send_A16118}});
}

// --- The transfer ---

void VeskHeroInitiatePopup::send_A16117()
{
    const auto previewed = [this] {
        mHasPreview = true;
        updateHeroInitiate();
    };
    ask("A16117", "/_content/hero_initiate_info.php", {{"h_id", heroId}, {"h_id2", mHeirId}}, {this, previewed});
}

void VeskHeroInitiatePopup::send_A16118()
{
    // The mode is sent as its number, 1 or 2. If the reply is lost, the hero may or may not have
    // retired, so the popup closes and the owner fetches the heroes anew.
    order("A16118", "/_content/hero_initiate.php",
          {{"h_id", heroId}, {"h_id2", mHeirId}, {"mode", static_cast<int>(mMode)}},
          {.ifLost = closeAndFetch({owner.get(), &VeskHeroManage::send_A16000}),
           .done = {this, &VeskHeroInitiatePopup::startInitiateEffect}});
}

void VeskHeroInitiatePopup::startInitiateEffect()
{
    // mRetired stays set until the popup closes and blocks the back key. mResultToCome holds back
    // notices until showActionHeroInitiatePopup() clears it.
    mRetired = mResultToCome = true;
    for (Button* button : {mHeroButton, mOptionOff, mOptionOn, mButton0, mButton1, mAdvanceButton})
        setEnabled(button, false);
    playSound("sound_hero_transmit");
    setShown(mEffectNode, true);
    runTimeline("initiate");
    scheduleOnce(&VeskHeroInitiatePopup::endInitiateEffect, kEffectSeconds);
}

void VeskHeroInitiatePopup::endInitiateEffect(float)
{
    setShown(mEffectNode, false);
    auto* result = readLayout<VeskHeroInitiateResultPopup>("ccb/hero/VeskHeroInitiateResultPopup");
    // Without the result popup nobody would press its button, so the chain goes on directly;
    // otherwise it would stop here with the buttons disabled.
    if (!result)
        return showActionHeroInitiatePopup();
    result->setButton0KCallback(this, &VeskHeroInitiatePopup::showActionHeroInitiatePopup);
    popups().addModalPopup(result);
}

void VeskHeroInitiatePopup::showActionHeroInitiatePopup()
{
    // Cleared before nextStep() is queued behind the notices: while it is set, this popup holds
    // back the very notices that step waits for.
    mResultToCome = false;
    news().afterNotices({this, &VeskHeroInitiatePopup::nextStep});
    sharedPopups().showActionHeroPopup(HeroGain::namedIn(store("C16118.hero").at(0)), heroAt(heroIndexOf(mHeirId)),
                                       true);
}

void VeskHeroInitiatePopup::nextStep()
{
    const Callback<> goOn{this, &VeskHeroInitiatePopup::goVeskHeroManage};
    requestHeroList(goOn, {.otherwise = goOn}); // also without a new list the hero has retired
}

void VeskHeroInitiatePopup::goVeskHeroManage()
{
    // The index is looked up by id only now, because the new list may lack the retired hero and
    // place the heir elsewhere.
    if (owner)
        owner->changeHero(heroIndexOf(store("C16118.hero_info.id").id()));
    close();
}
