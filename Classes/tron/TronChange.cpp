/*
 * Lets the player try trons on a hero and then makes the change real or takes it back. Trying
 * edits the stored hero record in place, so the card shows the new figures without a request;
 * showChoices() first saves a copy of the hero list. When the selection closes, checkTronChanged()
 * compares the figures with the original ones and sends the difference, asking first if leadership
 * would fall short. A refusal or a cancel restores the copy, and success fetches the list anew.
 */
#include "tron/TronChange.h"

#include "core/Dialogs.h"
#include "core/News.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "engine/time/Action.h"
#include "engine/time/Scheduler.h"
#include "hero/HeroNeeds.h"
#include "hero/VeskHeroScene.h"
#include "tron/popups/VeskTronSelect.h"

namespace
{
/// The index among a hero's trons that the picked one gets: its own, else that of its slot, else the end.
int placeFor(const Tron& picked, const JsonView& worn)
{
    // The whole list is searched by id before any search by slot. In a single pass, an earlier
    // tron of the same slot could be taken, and the picked one would then stand in the list twice.
    for (int index = 0; index < worn.size(); ++index)
        if (Tron(worn.at(index)).id == picked.id)
            return index;
    for (int index = 0; index < worn.size(); ++index)
        if (Tron(worn.at(index)).kind() == picked.kind())
            return index;
    return worn.size();
}

/// The tron to put on, the negated one to take off, or 0. One slot at a time, support first.
int64_t changeOf(const HeroFigures& figures)
{
    const bool support = figures.support.id != figures.originSupport;
    const int64_t before = support ? figures.originSupport : figures.originBattle;
    const int64_t now = support ? figures.support.id : figures.battle.id;
    if (now == before)
        return 0;
    // The sign carries the direction: from 57 to none gives -57, from 57 to 80 gives 80. The
    // limits at 0 keep a negative id from being read as the opposite change.
    return now == 0 ? -std::max<int64_t>(before, 0) : std::max<int64_t>(now, 0);
}

void flash(Node* node, bool raised, bool gained)
{
    constexpr Color kWhite{255, 255, 255};
    // Done before the test of raised, so that a highlight from an earlier change also ends on
    // nodes that this one does not touch.
    resetHL(node);
    if (!node || !raised)
        return;
    node->setVisible(true);
    // From white, a gain tints to yellow and a loss to red; with the pause and the way back it
    // takes two seconds.
    node->run(act::sequence({gained ? act::tintBy(0.5f, 0, -41, -203) : act::tintBy(0.5f, 0, -250, -250), act::wait(1),
                             act::tintTo(0.5f, kWhite)}));
}
} // namespace

void features::chooseTron(VeskHeroOneLarge* card, int slotKind)
{
    TronChange::of(card)->choose(slotKind);
}

void features::openTron(VeskHeroOneLarge* card, int tronId)
{
    TronChange::of(card)->open(tronId);
}

TronChange* TronChange::of(VeskHeroOneLarge* card)
{
    // Created at first use and then held by the card, so later calls for the same card reach the
    // same object.
    if (!card->tronChange)
        card->tronChange = create<TronChange>(card);
    return static_cast<TronChange*>(card->tronChange.get());
}

void TronChange::open(int64_t tronId)
{
    const auto arrived = [this, tronId] {
        // The index is looked up after the list has arrived, as it may differ from the one before.
        if (const int index = tronIndexOf(tronId); index >= 0 && mCard->scene)
            mCard->scene->showTron(index);
    };
    requestTronList({mCard, arrived});
}

// --- Trying ---

void TronChange::choose(int slotKind)
{
    requestTronList({mCard, [this, slotKind] { showChoices(slotKind); }});
}

void TronChange::showChoices(int slotKind)
{
    // The copy must be taken before the first try, because testAssignTron() changes the stored
    // record itself. cancelTronChanged() puts it back.
    putStore("C16000_old", store("C16000").json());
    mTronSelect = sharedPopups().tronSelectPopup(mCard, slotKind, mCard->heroIndex);
    if (mTronSelect) {
        mTronSelect->setSelectTronCallback({this, &TronChange::onTronSelected});
        mTronSelect->setExitTronCallback({this, &TronChange::scheduleCheckTronChanged});
        mTronSelect->setCancelTronCallback({this, &TronChange::scheduleCheckTronChanged});
    }
}

void TronChange::onTronSelected(int64_t tronId)
{
    // Picking the tron already worn takes it off; testAssignTron() then returns 0, and no tron is
    // marked.
    mTronSelect->markSelectedID(testAssignTron(tronId));
    mCard->updateData();
}

int64_t TronChange::testAssignTron(int64_t tronId) const
{
    Json::Value* hero = storedHero(mCard->heroIndex);
    const JsonView picked = storedTrons().at(tronIndexOf(tronId));
    if (!hero || !picked.isObject())
        return tronId;
    Json::Value& worn = (*hero)["tron"];
    if (!worn.isArray())
        worn = Json::arrayValue;
    // When placeFor() returns the size of the list, indexing there appends an empty entry, which
    // is filled below.
    Json::Value& entry = worn[placeFor(Tron(picked), worn)];
    // Read before the entry is overwritten, since it decides between putting on and taking off.
    const Tron before(entry);
    const bool takesOff = before.id == tronId && before.assign > 0;
    if (before.id != tronId)
        entry = picked.json();
    // A tron taken off keeps its entry and merely loses its wearer, so picking it again finds it
    // by id.
    entry["assign"] = static_cast<Json::Int64>(takesOff ? 0 : mCard->heroId());
    return takesOff ? 0 : tronId;
}

// --- Confirming ---

void TronChange::scheduleCheckTronChanged()
{
    // The delay of 0 moves the check out of the popup's own callback and into the scheduler.
    mainScheduler().once(Callback<float>(this, &TronChange::checkTronChanged), 0);
}

void TronChange::checkTronChanged(float)
{
    const int64_t change = changeOf(mCard->figures());
    if (change == 0)
        return;
    // The comparison is with the command before the trial: at 100 before, a total of 100 is sent
    // at once, while 95 brings up the warning.
    if (mCard->figures().total().leadership >= mCard->figures().originCommand)
        return send_A16102(change);
    commonPopup2({.body = term("msg_tron_warning"),
                  .onButton0 = {this, [this, change] { send_A16102(change); }},
                  .onButton1 = {this, &TronChange::cancelTronChanged}});
}

void TronChange::cancelTronChanged()
{
    putStore("C16000", store("C16000_old").json());
    redraw();
}

void TronChange::redraw() const
{
    // The card takes its own values from the store again before it draws; drawn first, it would
    // still show the tried ones.
    mCard->retakeOwnValues();
    mCard->updateData();
}

void TronChange::send_A16102(int64_t change)
{
    // The server gets the tron's id without its sign; a hero id of 0 says that it is taken off.
    const int64_t hero = change > 0 ? mCard->heroId() : 0;
    const Callback<> fetch{mCard, [this] { send_A16000(); }};
    // After a refusal the saved copy is still right and is put back. After a lost reply it may not
    // be, so the list is fetched instead.
    order("A16102", "/_content/tron_assign.php", {{"t_id", std::abs(change)}, {"h_id", hero}},
          {.ifLost = fetch,
           .done = {mCard, [fetch] { news().afterNotices(fetch); }},
           .refused = {mCard, [this] { cancelTronChanged(); }}});
}

void TronChange::send_A16000()
{
    const auto arrived = [this] {
        redraw();
        mCard->onHeroChanged();
    };
    requestHeroList({mCard, arrived});
}

// Takes the signed id that changeOf() gives: above 0 the tron was put on, below 0 taken off.
void TronChange::tronEffect(int64_t tronId) const
{
    Tron tron = tronAt(tronIndexOf(std::abs(tronId)));
    if (!tron.exists)
        return;
    // Without the exter, the flash covers what the tron itself raises.
    tron.exter = {};
    const TronBonus bonus = tronBonus(tron);
    const std::pair<Specialty, bool> raised[] = {
        {Specialty::Leadership, bonus.leadership > 0}, {Specialty::Attack, bonus.attack > 0},
        {Specialty::Defence, bonus.defence > 0},       {Specialty::Govern, bonus.govern > 0},
        {Specialty::Ability, bonus.job != 0},          {Specialty::Skill, bonus.skill != 0}};
    for (const auto& [which, isRaised] : raised) {
        const VeskHeroOneLarge::Line& line = mCard->line(which);
        // The icon of the ability line is left out; its value and plus still flash.
        flash(which == Specialty::Ability ? nullptr : line.icon.get(), isRaised, tronId > 0);
        flash(line.value, isRaised, tronId > 0);
        flash(line.plus, isRaised, tronId > 0);
    }
    flash(mCard->experiencePlus(), bonus.experience > 0, tronId > 0);
}
