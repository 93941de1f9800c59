// Turns the stored record into the battle field: names, heroes, fleets, the time line, and the start of the clock.

#include "core/Format.h"
#include "core/Store.h"
#include "data/DataFormation.h"
#include "data/DataShip.h"
#include "data/Terms.h"
#include "engine/scene/Director.h"
#include "kv/Dialog.h"
#include "warprocess/WarNeeds.h"
#include "warprocess/actors/VeskWarEntityCamera.h"
#include "warprocess/actors/VeskWarEntityFleet.h"
#include "warprocess/actors/VeskWarEntityFleetDummy.h"
#include "warprocess/actors/VeskWarEntityManager.h"
#include "warprocess/actors/VeskWarEntityWarProgress.h"
#include "warprocess/actors/WarFactories.h"
#include "warprocess/actors/WarNodes.h"
#include "warprocess/screen/VeskWarProcess.h"
#include "warprocess/screen/VeskWarProcessOption.h"
#include "warprocess/timeline/WarPlaces.h"

namespace
{
using Against = WarKind::Against;
using Portrait = VeskWarProcessHeroOne::Portrait;

constexpr int kRegionAtWar = 3;

/// POS_CENTER_X, POS_CENTER_Y
Point fieldCentre()
{
    // Fleet places are offsets from this point, and skills that hit no fleet are aimed at it.
    return {2 * WarPlaces::POS_SIDE_X_GAP + windowSize().width / 2, windowSize().height / 2};
}

// The first slot that holds a fleet with a formation speaks for the whole side; 0 when there is
// none.
int leagueOpponentsFormation()
{
    for (int i = 0; i < WarRecord::kSlots; ++i) {
        const JsonView fleet = store("C06005.lf_list").at(i);
        if (fleet.at("type").number() > 0 && fleet.at("formation").exists())
            return fleet.at("formation").integer();
    }
    return 0;
}
} // namespace

void VeskWarProcess::initData()
{
    showNode(mReplayNode, mKind->recorded);
    setText(mReplayLabel, term("replay"));

    // The manager is shared by the whole process, so the screen that had the field before must
    // leave it before this one sets up its own battle.
    if (sOnField)
        sOnField->leaveField();
    sOnField = this;
    VeskWarEntityManager* war = VeskWarEntityManager::getInstance();
    // Has to come before the containers are set, as the reset drops the war container and all
    // entities.
    war->resetManager();
    VeskWarEntityCamera* camera = war->getActiveCamera();
    camera->setNodeOverlayContainer(mWarOverlay);
    camera->setNodeBackgroundContainer(mWarBack);
    war->setNodeWarContainer(mMyFleet);

    // Heroes come before fleets: placing a fleet switches on the hero of its slot and takes over
    // that hero's image.
    placeHeroes();
    showNames();
    showRegion();
    showFormations();

    const WarRecord record = WarRecord::read(store("C07100"));
    placeFleets(2, record.fleetsOf(2));
    placeFleets(1, record.fleetsOf(1));
    // An unseen actor in the middle of the field, which gives such skills something to aim at.
    auto* centre = create<VeskWarEntityFleetDummy>();
    centre->setStartPosition(fieldCentre());
    war->addEntityActor(centre);
    war->addEntity(create<VeskWarEntityWarProgress>(mWarProgress, mBigTextContainer, isRaid()));
    // Needs all fleets and heroes in the manager, since the steps of the record are matched to
    // them by key and name.
    parseWarStepData(record, centre, VeskWarProcessOption::BUFF_ROUND_TYPE == 1);

    camera->setTransform(WarPlaces::POS_FRONT_X_GAP * 15, WarPlaces::POS_FRONT_Y_GAP * 10); // the view flies in
    // Comes after everything has been added, because starting prepares the entities at once; the
    // clock follows a moment later.
    war->startWarScheduleWithEndMessageSelector(Callback<>(this, &VeskWarProcess::onWarProcessEnd));
    for (const int sideNumber : {1, 2})
        reportFleetNumFromWarProcessOne(sideNumber, 1, WarLeagueScore::kUnchanged);
    updateBoosterStatus();
}

// --- Heroes ---

void VeskWarProcess::placeHeroes()
{
    const bool againstNpc = mKind->isAgainst(Against::Captain) || isBreakRun();
    JsonView lists = store(mKind->heroes);
    if (store("C07100").has("my_hero_list")) // raids and tests are tagged as adventures, but leave an older "C17002"
        lists = store("C07100");
    for (const WarHeroEntry& hero : WarRecord::readHeroes(lists.at("my_hero_list")))
        placeHero(1, hero, Portrait::Hero);
    // A bounty fight puts no heroes from the list on the other side.
    if (!mKind->isAgainst(Against::Bounty)) {
        for (const WarHeroEntry& hero : WarRecord::readHeroes(lists.at("target_hero_list")))
            placeHero(2, hero, againstNpc ? Portrait::Npc : Portrait::Hero);
    }
    // In a break run the enemy's hero slots are hidden, even those that were just filled.
    for (const auto& slot : mEnemy.heroes)
        showNode(slot, !isBreakRun());
}

void VeskWarProcess::placeHero(int sideNumber, const WarHeroEntry& hero, Portrait portrait)
{
    VeskWarProcessHeroOne* slot = side(sideNumber).heroes[hero.slot];
    if (!slot)
        return;
    slot->setHero(hero, portrait);
    slot->updateData();
    // Each hero starts switched off; only a fleet placed in the same slot switches it on, so a
    // hero without a fleet stays off.
    slot->disableHero();
    cookNewHeroEntity(sideNumber, hero.slot, slot);
}

// --- Who fights, and where ---

void VeskWarProcess::Side::showName(const Combatant& who) const
{
    setText(level, who.levelText());
    setText(name, who.name);
}

// In a defence replay the two name plates change places: the league owner, or the player when no
// owner is stored, is shown on the enemy's side and the opponent on the own side. A portrait of 0
// means that the opponent has none.
void VeskWarProcess::showNames()
{
    const JsonView owner(mReplay.leagueOwner);
    const Combatant opponent = isLeague() ? Combatant::ofLeague(mReplay.league) : Combatant::against(*mKind);
    (mReplay.defenceReplay ? mEnemy : mOwn).showName(owner.empty() ? Combatant::player() : Combatant::ofLeague(owner));
    (mReplay.defenceReplay ? mOwn : mEnemy).showName(opponent);
    if (opponent.portrait != 0)
        placeHero(2, {.image = opponent.portrait, .level = opponent.level.number()}, Portrait::Conquest);
}

void VeskWarProcess::showRegion()
{
    Sprite* sky = mWarBack->childByTag<Sprite>(1);
    if (!sky || isLeague() || isRaid() || mKind->isAgainst(Against::Bounty))
        return;
    constexpr const char* kSkies[] = {"red", "yellow", "green"};
    // The first region at war picks the sky: if status_0 is not 3 but status_1 is, the image is
    // war_bg_yellow.jpg. With no region at war the sky keeps the image it has.
    for (int region = 0; region < 3; ++region) {
        if (store(format("info.rws.status_%d", region)).number() == kRegionAtWar) {
            sky->setImage(format("img/war/war_bg_%s.jpg", kSkies[region]));
            return;
        }
    }
}

void VeskWarProcess::Side::showFormation(int id) const
{
    if (formationIcon)
        formationIcon->setImage(Terms::getFomationIconSmallPath(id));
    setText(formationText[0], DataFormation::getDataById(id, "desc_spec1"));
    setText(formationText[1], DataFormation::getDataById(id, "desc_spec2"));
}

void VeskWarProcess::showFormations()
{
    // Formations are shown only between players. A recorded fight has both ids in the store under
    // keys of their own; otherwise they come from the fight's own data, where a league opponent's
    // id must be searched for among the fleets.
    if (!mKind->isBetweenPlayers()) {
        showNode(mOwn.formation, false);
        showNode(mEnemy.formation, false);
    } else if (mKind->recorded) {
        mOwn.showFormation(store(kOwnFormation).integer());
        mEnemy.showFormation(store(kEnemyFormation).integer());
    } else {
        const JsonView record = store(mKind->fleets);
        mOwn.showFormation(record(mKind->formation).integer());
        mEnemy.showFormation(isLeague() ? leagueOpponentsFormation() : record("formation_info_diff.id").integer());
    }
}

// --- Fleets ---

void VeskWarProcess::placeFleets(int sideNumber, const std::vector<WarFleetEntry>& fleets)
{
    Side& owner = side(sideNumber);
    // Later sources override earlier ones. Side 2 in a break run takes the stage's race if there
    // is one, and side 1 in a replay takes the race stored with the attacker, which is the league
    // opponent when the replay is of a defence.
    int race = store(sideNumber == 1 ? "info.user.r_id" : "C07100.init.target_info.t_race").integer();
    if (sideNumber == 2 && isBreakRun())
        race = features::breakStageRace().value_or(race);
    const JsonView attacker(mReplay.defenceReplay ? mReplay.league : mReplay.leagueOwner);
    if (sideNumber == 1 && attacker.has("race"))
        race = attacker("race").integer();
    for (int index = 0; index < static_cast<int>(fleets.size()); ++index) {
        const WarFleetEntry& entry = fleets[index];
        // Screen slots are filled by the index in the list, while heroes are found by the slot in
        // the entry; the two can differ.
        VeskWarProcessOne* slot = owner.fleets[index];
        if (!slot)
            continue;
        // A fleet with a slot out of range is still placed, but without a hero and with the number
        // 0. Otherwise the number counts from 1, so slot 2 is passed on as 3.
        const bool hasPlace = entry.slot >= 0 && entry.slot < WarRecord::kSlots;
        VeskWarProcessHeroOne* hero = hasPlace ? owner.heroes[entry.slot].get() : nullptr;
        if (hero)
            hero->enableHero();
        slot->setAnchor(0.5f, 0.5f);
        slot->setFleet(hasPlace ? entry.slot + 1 : 0, entry.position);
        slot->setFleetSide(sideNumber);
        slot->setOwnerWarProcess(this);
        slot->initData();
        slot->setZ(VeskWarProcessOne::kZ);
        // Must come before the fleet entity is made, which takes its start and its goal from where
        // the slot stands.
        adjustFleetPosition(slot, entry.position, sideNumber);
        mScore.setFleet(sideNumber, entry.slot, entry.type, DataShip::getDataById(entry.type, "Eng").number(),
                        entry.number);

        VeskWarEntityFleet* fleet = cookNewFleetEntity(entry, slot,
                                                       {.side = sideNumber,
                                                        .race = race,
                                                        .heroImage = hero ? hero->heroImage() : 0,
                                                        .listIndex = index,
                                                        .raidBoss = isRaid()});
        fleet->seFleetNum(entry.number);
        const int instance = fleet->getInstanceNumber();
        traceLine("key=%d FUID=%d range=%d times=%d", instance, instance, entry.range, entry.rate);
        // Also files the fleet under its side and id, which is how shots, skills and states find
        // it later.
        VeskWarEntityManager::getInstance()->addEntityActor(fleet);
    }
}

void VeskWarProcess::adjustFleetPosition(VeskWarProcessOne* slot, int position, int sideNumber) const
{
    const WarPlaces::Offset offset = WarPlaces::fleet(position, sideNumber, isRaid());
    slot->setPosition(fieldCentre() + Point{offset.x, offset.y});
}
