/*
 * Shows one tron with its exter, stats and wearer, and leads the player through fitting, replacing
 * or extracting the exter and through selling the tron. mStep says how far a choice has come, and
 * enter changes it and redraws the page. A chosen exter goes from the popup to a confirmation and
 * through sendExter to the server; success brings a request for a fresh list, and onRecvList
 * decides from it what comes next. The tron is held by id, and its index is looked up whenever it
 * is needed.
 */
#include "tron/pages/VeskTronManage.h"

#include "core/Dialogs.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"
#include "hero/HeroRecord.h"
#include "tron/TronRequests.h"
#include "tron/popups/VeskExterSelect.h"

namespace
{
constexpr int kEmptyRowTag = 10;
constexpr float kPreviewDrop = 300, kPreviewSeconds = 0.8f;
} // namespace

VeskTronManage::VeskTronManage() : HeroPage(kView) {}

void VeskTronManage::bind(Binder& layout)
{
    BIND(layout, mTronOne, mExterOne, mExterNew, mExterChangeBg, mHeroImage, mHeroName, mNoWearer, mHeroButton,
         mButtonInstall, mButtonExtract, mButtonDisassemble);
    mButtonExtract->setSilent(true);
    // The first row takes mSpec0Node, mSpec0Name, mSpec0 and mSpec0Plus, the next one the same
    // names with 1.
    for (int n = 0; Row & row : mRows) {
        const std::string name = format("mSpec%d", n++);
        layout.member(name + "Node", row.node);
        layout.member(name + "Name", row.name);
        layout.member(name, row.value);
        layout.member(name + "Plus", row.plus);
    }
    layout.button("onButtonInstallClicked", this, &VeskTronManage::onButtonInstallClicked);
    layout.button("onButtonExtractClicked", this, &VeskTronManage::onButtonExtractClicked);
    layout.button("onButtonDisassembleClicked", this, &VeskTronManage::onButtonDisassembleClicked);
    layout.button("onHeroButtonClicked", this, &VeskTronManage::onHeroButtonClicked);
    // Taken before the first slide moves the card, since updatePreview lets it come to rest here.
    mPreviewPlace = mExterNew->position();
}

void VeskTronManage::fill()
{
    // A fresh list may come in another order, so the tron is known by its id.
    if (mTronId < 0 && scene)
        mTronId = tronAt(scene->tronIndex).id;
    updateData();
}

// The id of the exter on this tron, or -1 for none. It is read from the stored list at each call,
// so a fresh list changes the answer without further work.
int64_t VeskTronManage::fittedExter() const
{
    const int index = exterIndexOn(mTronId);
    return index < 0 ? -1 : exterAt(index).id;
}

void VeskTronManage::enter(Step step)
{
    mStep = step;
    // These two steps drop the choice, and preview and stats fall back to the fitted exter.
    // Confirming and Extracting keep it, because it has yet to be sent.
    if (step == Step::Idle || step == Step::Choosing)
        mChosenExter = -1;
    updateData();
}

// --- What is shown ---

void VeskTronManage::updateData()
{
    mTronOne->setTronIndex(tronIndex());
    mTronOne->updateData();
    mExterOne->setTap({this, &VeskTronManage::onSlotTapped});
    mExterOne->setExterIDAndUpdateIndex(fittedExter());
    mExterOne->updateData();
    updatePreview();
    updateWearer();
    updateButton();
    updateSpec();
}

void VeskTronManage::updatePreview()
{
    setShown(mExterNew, mChosenExter >= 0);
    setShown(mExterChangeBg, mChosenExter >= 0);
    if (mChosenExter < 0)
        return;
    mExterNew->setExterIDAndUpdateIndex(mChosenExter);
    mExterNew->updateData();
    mExterNew->stopAllActions();
    // The card starts 300 below its place and slides there in 0.8 seconds. A redraw may come in
    // the middle of a slide, which is why the old one is stopped first.
    mExterNew->setPosition(mPreviewPlace.x, mPreviewPlace.y - kPreviewDrop);
    mExterNew->run(act::ease(act::moveTo(kPreviewSeconds, mPreviewPlace), act::Curve::ExponentialOut));
}

void VeskTronManage::updateWearer()
{
    const int64_t wearer = tronAt(tronIndex()).assign;
    // An assign of 0 or less means nobody wears the tron. A wearer whose record isn't found gets
    // neither the note for no wearer nor a picture.
    const JsonView hero = heroAt(wearer > 0 ? heroIndexOf(wearer) : -1);
    setShown(mNoWearer, wearer <= 0);
    setShown(mHeroImage, hero.exists());
    setOffered(mHeroButton, hero.exists());
    setFittedText(mHeroName, heroName(hero));
    if (hero.exists())
        Terms::setHeroImageSmall(mHeroImage, hero.at("image").integer(), hero.at("skill_id").integer());
}

void VeskTronManage::updateButton()
{
    const bool idle = mStep == Step::Idle, fitted = fittedExter() >= 0;
    for (Button* button : {mButtonInstall.get(), mButtonExtract.get(), mButtonDisassemble.get()}) {
        setOffered(button, idle);
    }
    // Extracting also needs a fitted exter, so this button is set again after the loop.
    setEnabled(mButtonExtract, idle && fitted);
    setTitle(mButtonInstall, term(fitted ? "button_change_exter" : "button_use_exter"));
}

void VeskTronManage::updateSpec()
{
    const Tron tron = tronAt(tronIndex());
    // While an exter is chosen, the stats are those the tron would have with it; otherwise the
    // fitted one counts.
    const Exter exter = exterAt(exterIndexOf(mChosenExter >= 0 ? mChosenExter : fittedExter()));
    const std::vector<StatLine> lines = tron.exists ? tronLines(tron, exter) : std::vector<StatLine>();
    for (size_t n = 0; const Row& row : mRows) {
        const bool drawn = n < lines.size();
        // n moves on just while lines are left: two lines fill rows 0 and 1, and rows 2 and 3 get
        // empty texts and their empty mark. A bonus of 5 reads (+5), 0 reads (0) and -3 reads
        // (-3).
        const StatLine line = drawn ? lines[n++] : StatLine();
        setText(row.name, line.name);
        setText(row.value, line.value);
        setText(row.plus, drawn ? format(line.bonus > 0 ? "(+%d)" : "(%d)", line.bonus) : "");
        if (row.node)
            setShown(row.node->childByTag(kEmptyRowTag), !drawn);
    }
}

// --- Choosing and confirming an exter ---

void VeskTronManage::onButtonInstallClicked()
{
    if (mStep == Step::Idle)
        chooseExter();
}

void VeskTronManage::chooseExter()
{
    auto* popup = readLayout<VeskExterSelect>("ccb/hero/VeskExterSelect");
    if (popup) {
        popup->subject = static_cast<int>(mTronId);
        popup->setSelectExterCallback({this, &VeskTronManage::onExterSelected});
        popup->setCancelExterCallback({this, &VeskTronManage::rest});
        popups().addModalPopup(popup);
    }
    // If the layout can't be read, the page goes back to Idle and its buttons are offered again.
    enter(popup ? Step::Choosing : Step::Idle);
}

void VeskTronManage::onExterSelected(int64_t exterId)
{
    mChosenExter = exterId;
    // Waits for the scheduler, so that the confirmation doesn't open from within the callback of
    // the selection popup.
    scheduleOnce(&VeskTronManage::doExterSelect, 0);
}

void VeskTronManage::doExterSelect(float)
{
    enter(Step::Confirming);
    // Also reached after an extraction: by then the slot is empty, and the chosen exter is offered
    // for fitting.
    if (fittedExter() < 0)
        showExterInstallPopup();
    else
        showExterChangePopup();
}

void VeskTronManage::showExterInstallPopup()
{
    commonPopup2({.body = term("msg_exter_use_warning"),
                  .button0 = term("button_confirm_exter_use"),
                  .title = term("msg_exter_use"),
                  .exter = true,
                  .tag = tags::kExterInstall,
                  .onButton0 = {this, &VeskTronManage::send_A16110},
                  .onButton1 = {this, &VeskTronManage::chooseExter}});
}

void VeskTronManage::showExterChangePopup()
{
    // The extract popup leads back here when it is declined. If it was opened by the page's own
    // extract button, the step is Idle, there is no choice to return to, and nothing opens.
    if (mStep != Step::Confirming)
        return;
    commonPopup3({.body = term("msg_exter_change_warning"),
                  .button0 = term("button_confirm_exter_change"),
                  .button1 = term("button_exter_extract2"),
                  .exter = true,
                  .tag = tags::kExterChange,
                  .title = term("msg_exter_chang"),
                  .onButton0 = {this, &VeskTronManage::send_A16112},
                  .onButton1 = {this, &VeskTronManage::showExtractPopup},
                  .onButton2 = {this, &VeskTronManage::chooseExter}});
}

void VeskTronManage::showExtractPopup()
{
    commonPopup2({.body = term("desc_extract_exter"),
                  .button0 = term("button_confirm_extract"),
                  .title = term("msg_extract_exter"),
                  .tag = tags::kExterExtract,
                  .costText = term("cost_slot_hero"),
                  .costs = {crystalCost(setting("cost_exter_extract"))},
                  .onButton0 = {this, &VeskTronManage::send_A16111},
                  .onButton1 = {this, &VeskTronManage::showExterChangePopup}});
}

void VeskTronManage::send_A16110()
{
    sendExter("A16110", "/_content/exter_equip.php", {{"exid", mChosenExter}}, "sound_exter_mount");
}

void VeskTronManage::send_A16111()
{
    // An extraction on the way to a replacement is marked, so that onRecvList goes on to the
    // fitting. One started from the extract button leaves the step at Idle.
    if (mStep == Step::Confirming)
        mStep = Step::Extracting;
    sendExter("A16111", "/_content/exter_remove.php", {}, "sound_exter_extract");
}

void VeskTronManage::send_A16112()
{
    sendExter("A16112", "/_content/exter_replace.php", {{"exid", mChosenExter}, {"mode", 0}}, "sound_exter_mount");
}

void VeskTronManage::sendExter(const char* request, const char* page, std::vector<Argument> arguments,
                               const char* sound)
{
    // The sound is held as a bare pointer until the answer comes, so callers must pass a string
    // that lives on, such as a literal.
    const auto changed = [this, sound] {
        playSound(sound);
        send_A16100();
    };
    // A lost answer leaves open whether the change took place, so the choice is dropped and the
    // fresh list shows the outcome.
    const auto lost = [this] {
        rest();
        send_A16100();
    };
    arguments.insert(arguments.begin(), {"tid", mTronId});
    order(request, page, arguments,
          {.ifLost = {this, lost}, .done = {this, changed}, .refused = {this, &VeskTronManage::rest}});
}

// --- Selling, and the fresh list ---

void VeskTronManage::onButtonDisassembleClicked()
{
    askToSellTron(tronAt(tronIndex()), {this, &VeskTronManage::send_A16101});
}

void VeskTronManage::send_A16101()
{
    sellTron(mTronId, {this, &VeskTronManage::send_A16100});
}

void VeskTronManage::send_A16100()
{
    requestTronList({this, &VeskTronManage::onRecvList}, {.otherwise = {this, &VeskTronManage::rest}});
}

// Continues according to the fresh list: a tron no longer in it sends the scene back, an
// extraction on the way to a replacement asks to fit the chosen exter, and anything else returns
// the page to Idle. The scene's index is renewed first, as the tron may have moved.
void VeskTronManage::onRecvList()
{
    if (!scene)
        return;
    mExterChanged = true;
    scene->tronIndex = tronIndex();
    if (tronIndex() < 0) // sold
        scene->goBack();
    else if (mStep == Step::Extracting)
        doExterSelect(0);
    else
        rest();
}

void VeskTronManage::onHeroButtonClicked()
{
    // Negative when nobody wears the tron or the wearer isn't in the hero list.
    const int hero = heroIndexOf(tronAt(tronIndex()).assign);
    if (!scene || hero < 0)
        return;
    if (mExterChanged) { // the stored record still counts the old one
        scene->heroIndex = hero;
        scene->fetchThenShow(VeskHeroScene::kManageHero);
    } else {
        scene->showHero(hero);
    }
}
