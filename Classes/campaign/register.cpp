/*
 * Connects the campaign with the rest of the game: it registers the scene and the layout classes
 * by name and defines the `features` functions through which others reach it. These functions keep
 * no state of their own; they work on the shared explore state, as the campaign's popups do, so a
 * flag or name set in one place is seen in the other.
 */
#include "campaign/CampaignPoints.h"
#include "campaign/VeskExplore.h"
#include "campaign/VeskNpcScene.h"
#include "campaign/VeskWarGuide.h"
#include "campaign/VeskWarPointClearRewardPopup.h"
#include "campaign/map/VeskWorldMap.h"
#include "campaign/map/VeskWorldMapArea.h"
#include "campaign/map/VeskWorldMapZone.h"
#include "campaign/popups/VeskWarAreaClearPopup.h"
#include "campaign/popups/VeskWarEnemyInfoPopup.h"
#include "campaign/popups/VeskWarResultSelectPopup.h"
#include "core/AtStart.h"
#include "core/Popups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hub/HubNeeds.h"
#include "warprocess/BattleRecord.h"
#include "warprocess/WarNeeds.h"
#include "warroom/WarRoomNeeds.h"

namespace
{
const AtStart kCampaign([] {
    registerFeatureScene<VeskNpcScene>("VeskNpcScene");
    registerLayoutClass<VeskWarGuide>("VeskWarGuide");
    registerLayoutClass<VeskWarPointClearRewardPopup>("VeskWarPointClearRewardPopup");
    registerLayoutClass<VeskWorldMap>("VeskWorldMap");
    registerLayoutClass<VeskWorldMapZone>("VeskWorldMapZone");
    registerLayoutClass<VeskWorldMapArea>("VeskWorldMapArea");
    registerLayoutClass<VeskWorldMapPoint>("VeskWorldMapPoint");
    registerLayoutClass<VeskWarAreaClearPopup>("VeskWarAreaClearPopup");
    registerLayoutClass<VeskWarEnemyInfoPopup>("VeskWarEnemyInfoPopup");
    registerLayoutClass<VeskWarResultSelectPopup>("VeskWarResultSelectPopup");
});
} // namespace

void features::setAdventureStep(int step)
{
    explore().setProgress(step);
}

int features::adventureChapter(int step)
{
    // Steps beyond `maxAreaId` are cut to it, so they still give a zone: with 120 areas, step 121
    // counts as 120.
    return campaign::zoneOf(std::min(step, explore().maxAreaId));
}

std::string features::exploreEnemyName()
{
    return explore().enemyName.empty() ? term("war_pirates") : explore().enemyName;
}

std::string features::exploreEnemyLevel()
{
    return explore().enemyLevel;
}

void features::refreshAreaMapOnReturn()
{
    explore().returnedFromBattle = true;
}

bool features::showCardPick()
{
    auto* popup = readLayout<VeskWarResultSelectPopup>("ccb/VeskWarResultSelectPopup");
    if (!popup)
        return false;
    const CampaignCards cards;
    // The cards go in before the popup is added, as the end of its opening timeline already picks
    // from the deck.
    popup->setCardData(cards.items, cards.open);
    popups().addPopup(popup);
    return true;
}

std::optional<int> features::breakStageRace()
{
    const pugi::xml_node stage = explore().breakStageNode;
    // In pugixml an empty node has no children, so without a stage there is no race, just as for a
    // stage without the element.
    return stage.child("npc_fleet_race") ? std::optional(numberOf(stage, "npc_fleet_race")) : std::nullopt;
}

void features::refreshBreakMapOnReturn()
{
    explore().refreshBreakOnReturn = true;
}
