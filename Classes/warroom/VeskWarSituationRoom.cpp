/*
 * Opens the war room, fills it from the server and takes it away again. An order comes in through
 * openWarRoom, which either lays the room over the running scene or pushes a scene for it; fill
 * then draws what the mode needs and asks for the fleets. Each answer passes through
 * onRecvFormation, which redraws formation, positions and boosters from the store. Without an
 * order the room is a tab inside another scene and leaves navigation to that. What cover takes
 * from a scene is kept in mCovered, and uncover gives it back.
 */
#include "warroom/VeskWarSituationRoom.h"

#include "bases/Fill.h"
#include "bases/LookFirst.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "core/Stage.h"
#include "core/Tags.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "hub/VeskMainTop.h"
#include "tabView/TabView.h"
#include "warroom/results/BattleResult.h"
#include "warroom/room/VeskWarSituationRoomOne.h"

#include <map>

namespace
{
constexpr int kView = 700;
constexpr float kOutOfSight = 2000;
} // namespace

bool openWarRoom(const WarOrder& order)
{
    // Nothing has been touched yet if there is no scene or the layout can't be read, so the caller
    // can simply carry on after false.
    auto* room = runningScene() ? readLayout<VeskWarSituationRoom>("ccb/VeskWarSituationRoom") : nullptr;
    if (!room)
        return false;
    repeatBattle().pauseAutoWar();
    // The order must be set before the room enters a scene: cover takes the scene's tag from it,
    // and fill chooses by its type.
    room->setOrder(order);
    // A raid boss runs in a scene tagged kWarAdventure, so whatever goes by the scene's tag treats
    // both alike, while the order keeps its own type.
    if (warKind(order.type).atWarFront)
        room->cover(runningScene());
    else
        director().push(Scene::holding(room, order.type == kWarRaidBoss ? kWarAdventure : order.type));
    return true;
}

VeskWarSituationRoom::VeskWarSituationRoom() : Page(kView) {}
// Defined here because the header only declares VeskMainTop and VeskWarSituationRoomOne, which the
// members refer to.
VeskWarSituationRoom::~VeskWarSituationRoom() = default;

void VeskWarSituationRoom::bind(Binder& layout)
{
    using Room = VeskWarSituationRoom;
    layout.members("mSlot%d", mSlot);
    BIND(layout, mBackdrop, mTop, mAttackGroup, mFleetListOverlay, mFleetChangeBack, mFleetTxt, mFormationTxt,
         mFormationDesc1, mFormationDesc2, mFormationImg, mFormationMiniImg, mLeagueAttackChance, mBreakAttackChance,
         mButtonFleetChange, mButtonFormationChange, mButtonWarStart, mButtonMakeAll, mButtonAutoNode, mButtonAuto,
         mButtonLeagueFormation);
    // A layout may lack these, so they can be null after binding; fill tests mVeskMainTop before
    // using it.
    BIND_OPTIONAL(layout, mVeskMainTop, mHome, mBack, mFleetChangeBackButton, mFormationButtonGroup, mMsg,
                  mButtonSlotSave, mButtonSlotCancel, mAttackPrice);
    setShown(
        {mFleetChangeBack, mFleetChangeBackButton, mFormationButtonGroup, mMsg, mButtonSlotSave, mButtonSlotCancel},
        false);
    // Formation texts stay empty until the first answer brings a formation.
    for (Label* text : {mFormationTxt.get(), mFormationDesc1.get(), mFormationDesc2.get()})
        text->setText("");
    // The overlay is made transparent rather than hidden.
    mFleetListOverlay->setOpacity(0);
    layout.button("onBackClicked", this, &Room::onBackClicked);
    layout.button("onHomeClicked", this, &Room::onHomeClicked);
    layout.button("onButtonWarStartClicked", this, &Room::onButtonWarStartClicked);
    layout.button("onButtonAutoClicked", this, &Room::onButtonAutoClicked);
    layout.button("onButtonMakeAllClicked", this, &Room::onButtonMakeAllClicked);
    layout.button("onButtonFleetChangeClicked", this, &Room::onButtonFleetChangeClicked);
    layout.button("onButtonFormationChangeClicked", this, &Room::onButtonFormationChangeClicked);
    layout.button("onButtonLeagueFormationClicked", this, &Room::onButtonLeagueFormationClicked);
    bindGroups(layout);
    bindBoosters(layout);
}

std::string VeskWarSituationRoom::record() const
{
    return kind().fleets;
}

void VeskWarSituationRoom::fill()
{
    features::tagForTutorial(mButtonWarStart, 711, 751, -1);
    features::tagForTutorial(mButtonMakeAll, 711, 752, -1);
    if (isFormationTab()) {
        // The fleet scene has its own, and two top bars would both let the resources grow.
        mTop->removeFromParent();
        mBackdrop->removeFromParent();
        setShown({mButtonWarStart, mHome, mBack}, false);
        LookFirst::begin();
    } else {
        features::tagForTutorial(mHome, 1, 999, -1);
        // cover has already put the former top bar into mCovered, so replacing it here loses
        // nothing. That bar is stopped below, as two running ones would both count.
        stage().mainTop = mVeskMainTop.get();
        if (mVeskMainTop)
            mVeskMainTop->updateData();
        if (mCovered.topBar)
            mCovered.topBar->unscheduleAll();
    }
    // If the page is filled again during an attack, it must not fetch: that would drop the
    // arrangement and start the automatic battle's timer anew.
    if (mAttacking)
        return;
    mLeagueAttackChance->setVisible(kind().isAgainst(WarKind::Against::Rival));
    mBreakAttackChance->setVisible(kind().isAgainst(WarKind::Against::Stage));
    // A mode that takes no action points has price 0, which hides the label, as does a setting of
    // 0.
    const int price = kind().takesActionPoints() ? setting("cost_battle_ap") : 0;
    setShown(mAttackPrice, price > 0);
    setText(mAttackPrice, filled(term("war_uses_points"), {{"{{num}}", price}}));
    for (int position = 0; position < kPositions; ++position)
        mSlot[position]->standIn(this, position);
    showControls(true);
    updateButtonAuto();
    updateLeagueFormationButton();
    updateData();
    // Scheduled instead of called, so that it runs after fill has returned.
    scheduleOnce(&VeskWarSituationRoom::resumeAutoWarAndSetTarget, 0);
}

// Only a pause: the repeat battle goes on when the room is filled again. Going back or home stops
// it for good.
void VeskWarSituationRoom::onExit()
{
    repeatBattle().pauseAutoWar();
    waiting().hideWaiting();
    Page::onExit();
}

// --- Fleets and formation from the server ---

std::vector<Argument> VeskWarSituationRoom::argumentsOf(const WarRequest& request) const
{
    const WarReplay::BreakRun& run = mOrder.breakRun;
    // These are all the names a WarRequest may list; at() throws for any other. With targetId 42
    // and raidId 7, a request listing "rid", "tid" gets rid 7 and then tid 42, in the request's
    // order and not the map's.
    const std::map<std::string, int64_t> values = {
        {"tid", mOrder.targetId}, {"tpid", -1},     {"rid", mOrder.raidId}, {"bid", run.bid},
        {"grade", run.grade},     {"sid", run.sid}, {"nid", run.nid}};
    std::vector<Argument> arguments;
    for (const char* name : request.arguments)
        arguments.emplace_back(name, values.at(name));
    return arguments;
}

void VeskWarSituationRoom::updateData()
{
    // Boosters can be drawn at once from what is known; the fleets have to wait for the answer.
    updateBoosterStatus();
    fetchFleets({});
}

void VeskWarSituationRoom::fetchFleets(const ReplyHandler& next, const Question& question)
{
    // The room takes in the answer before the caller's handler runs, so that handler finds the
    // positions and formation up to date. The handler is copied, since the answer comes after this
    // method has returned.
    const auto arrived = [this, next](const Reply& reply) {
        onRecvFormation(reply);
        next(reply);
    };
    ask(kind().load.id, kind().load.script, argumentsOf(kind().load), {this, arrived},
        {.keep = false, .unasked = question.unasked});
}

void VeskWarSituationRoom::onRecvFormation(const Reply& reply)
{
    if (!keepFleets(reply))
        return;
    // Only the first answer sets the formation. If 3 is chosen and a later answer says 1, then at
    // the war front 3 is written back to the store; elsewhere the stored 1 stays, and mFormationId
    // is 3 in both cases.
    if (mFormationId < 0)
        mFormationId = store(formationPath()).integer();
    else if (kind().atWarFront)
        setStore(formationPath(), mFormationId);
    updateFormationData(0);
    updateFleetInfo();
    updateLeagueFormationButton();
    updateBoosterStatus();
}

// Returns to the saved arrangement, so any unsaved change of positions is gone from the screen.
// The button works only while there are ships left to order.
void VeskWarSituationRoom::updateFleetInfo()
{
    setPositions(kAsSaved);
    mButtonMakeAll->setEnabled(orderForAll(record()).ships > 0);
}

// Every change of the arrangement passes through here, so that mPositions, the total scale and the
// slots agree.
void VeskWarSituationRoom::setPositions(const Positions& positions)
{
    mPositions = positions;
    const int64_t energy = fleetScale(record(), positions);
    mFleetTxt->setText(filledInOrder("%s(%s:%d)", {term("attack_fleet"), term("attack_fleet_scale"), energy}));
    for (int position = 0; position < kPositions; ++position)
        mSlot[position]->show(Fleet(record(), positions[position]));
}

// --- Coming and going ---

void VeskWarSituationRoom::cover(Node* scene)
{
    // A feature's scene begins with an unseen page that only listens for the back key.
    const auto first = std::ranges::find_if(scene->children(), [](Node* child) { return !dynamic_cast<Page*>(child); });
    Node* layer = first == scene->children().end() ? nullptr : first->get();
    // Tag and top bar have to be noted before the lines below and fill replace them. The layer is
    // null if the scene holds nothing but pages.
    mCovered = {scene, layer, stage().mainTop, scene->tag()};
    if (layer)
        setX(layer, kOutOfSight);
    scene->setTag(mOrder.type);
    scene->addChild(this);
}

// Needs a covered scene; both callers test for it. The layer goes to x 0, so it must have stood
// there before, as its former x isn't kept.
void VeskWarSituationRoom::uncover()
{
    mCovered.scene->setTag(mCovered.tag);
    if (Node* layer = mCovered.layer)
        setX(layer, 0);
    stage().mainTop = mCovered.topBar;
    // The bar was unscheduled while covered, so its figures have to be refreshed.
    if (mCovered.topBar)
        mCovered.topBar->updateData();
    mCovered = {};
    removeFromParent();
}

void VeskWarSituationRoom::enableTopNav(bool shown)
{
    // As a tab the room has no navigation of its own, so the tab view's menu, tabs and top bar are
    // switched instead; without an active tab view nothing happens.
    if (!isFormationTab())
        return setShown({mTop, mVeskMainTop, mHome, mBack}, shown);
    if (TabView* tabs = TabView::active()) {
        tabs->showMenu(shown);
        tabs->showTab(shown);
        setShown(stage().mainTop, shown);
    }
}

/// During an attack it only closes messages: the repeat battle's overlay stays.
bool VeskWarSituationRoom::backPressed()
{
    // True swallows the key. With another popup open, the key goes on to the page as usual.
    return (mAttacking && !popups().hasPopupExceptTag(tags::kRepeatBattle)) || Page::backPressed();
}

// Going back by key takes the same path as a tap on the button. False on the tab leaves the key to
// others.
bool VeskWarSituationRoom::leave()
{
    if (isFormationTab())
        return false;
    press(this, "onBackClicked");
    return true;
}

void VeskWarSituationRoom::onBackClicked()
{
    repeatBattle().stopAutoWar();
    if (mCovered.scene)
        uncover();
    else
        director().pop();
    // Told after either way out, but not by the home button.
    mOrder.left();
}

void VeskWarSituationRoom::onHomeClicked()
{
    repeatBattle().stopAutoWar();
    // The scene below gets its layer, tag and top bar back first, since it may itself be the root
    // that is shown next.
    if (mCovered.scene)
        uncover();
    director().popToRoot();
}
