/*
 * Keeps the player's place in the campaign and plays the stories told there, reading zones,
 * points, scenarios and break runs from four XML files loaded once by the constructor. Three kinds
 * of story share one overlay: a process method shows the current scene, and the matching advance
 * method moves on, or hides the overlay once the scenes run out. Point and zone stories find their
 * scene by a step number, while break stories hold on to the scene's node itself. What follows a
 * story is left to callbacks such as areaMap and worldMap.
 */
#include "campaign/VeskExplore.h"

#include "campaign/CampaignPoints.h"
#include "campaign/VeskWarGuide.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Store.h"
#include "core/Tags.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"

namespace
{
VeskExplore* instance = nullptr;

// Gives 0 when the list is missing or empty.
int largest(const pugi::xml_node& list, const char* record, const char* key)
{
    int most = 0;
    for (const pugi::xml_node entry : list.children(record))
        most = std::max(most, numberOf(entry, key));
    return most;
}

/// Several records may share an id: the first that has such a scene answers, and one without a story ends the search.
pugi::xml_node sceneOf(const pugi::xml_node& list, const char* record, const char* key, int id, const char* below,
                       int n)
{
    // Race 1 reads "scenes"; any other value reads "scenes_2".
    const char* ofRace = ownRace() == 1 ? "scenes" : "scenes_2";
    for (const pugi::xml_node entry : list.children(record)) {
        // Compared as text, so an id written with leading zeros in the data wouldn't match.
        if (std::to_string(id) != entry.child_value(key))
            continue;
        const pugi::xml_node scenes = (below ? entry.child(below) : entry).child(ofRace);
        if (!scenes)
            break;
        // The count starts afresh in each record. If two records share an id and hold two and four
        // scenes, n = 0 and 1 come from the first, n = 2 and 3 from the second's third and fourth.
        if (const pugi::xml_node scene = childAt(scenes, "scene", n))
            return scene;
    }
    return {};
}

std::string lastScenarioKey(int breakId)
{
    return format("break_scenario_id_%d", breakId);
}
} // namespace

VeskExplore* VeskExplore::getInstance()
{
    if (!instance)
        instance = new VeskExplore;
    return instance;
}

void VeskExplore::destroyInstance()
{
    if (!instance)
        logLine("%s function:%s line:%d", "Classes/VeskExplore", "destroyInstance", __LINE__);
    // The pointer is already null while the destructor runs, and a later getInstance() loads the
    // data anew.
    delete std::exchange(instance, nullptr);
}

VeskExplore::VeskExplore()
{
    // Loading stops at the first file that fails; the ones after it stay empty, and neither
    // maximum is set.
    if (loadXmlDoc(mZones, "vqdata_explorezone.xml") && loadXmlDoc(mPoints, "vqdata_explore.xml") &&
        loadXmlDoc(mScenarios, "vqdata_scenario.xml") && loadXmlDoc(mBreaks, "vqdata_break.xml")) {
        maxZoneId = largest(mZones.child("zonedatas"), "zonedata", "zone_id");
        maxAreaId = largest(mPoints.child("areadatas"), "areainfo", "id");
    }
}

VeskExplore::~VeskExplore() = default;

void VeskExplore::setProgress(int step)
{
    // A step below the first point, such as 0, becomes 101.
    currentAreaId = std::max(step, campaign::kFirstPoint);
    areaSceneStep = 0;
}

int VeskExplore::progress() const
{
    return std::max(currentAreaId, campaign::kFirstPoint);
}

// --- Data ---

pugi::xml_node VeskExplore::getPointNode(int point) const
{
    return childByKey(mPoints.child("areadatas"), "areainfo", "id", std::to_string(point));
}

std::string VeskExplore::getZoneText(int index) const
{
    // Texts are numbered from 1 with two digits: index 0 reads "zone_text01".
    return term(format("zone_text%02d", index + 1));
}

std::string VeskExplore::getZoneDataByID(int zone, const char* element) const
{
    const pugi::xml_node found = childByKey(mZones.child("zonedatas"), "zonedata", "zone_id", zone).child(element);
    // Also the answer for a known zone that lacks the element; an element without text gives an
    // empty string.
    return found ? found.child_value() : "unknown zone";
}

DataText VeskExplore::getZoneDataByStep(int position, const char* element) const
{
    return textOf(childAt(mZones.child("zonedatas"), "zonedata", position), element);
}

pugi::xml_node VeskExplore::getBreakNodeByID(int id) const
{
    return childByKey(mBreaks.child("breakdatas"), "breakdata", "id", std::to_string(id));
}

pugi::xml_node VeskExplore::getStageDatasNodeByLevel(const pugi::xml_node& breakNode, int level) const
{
    return breakNode.child(format("d%d_stagedatas", level).c_str());
}

pugi::xml_node VeskExplore::getRewardDatasNodeByLevel(const pugi::xml_node& breakNode, int level) const
{
    return breakNode.child(format("d%d_star_rewards", level).c_str());
}

// --- The overlay ---

bool VeskExplore::hasExplore()
{
    // Looked up by tag on every call, so storyOverlay is refreshed from what is really open before
    // anyone uses it.
    auto* shown = dynamic_cast<VeskWarGuide*>(popups().getPopup(tags::kStory));
    if (shown)
        storyOverlay = shown;
    return shown;
}

VeskWarGuide* VeskExplore::showExplore(bool breakLayout)
{
    // An overlay that is already open is reused, whichever layout was asked for.
    if (!hasExplore()) {
        storyOverlay = readLayout<VeskWarGuide>(breakLayout ? "ccb/VeskBreakWarGuide" : "ccb/VeskWarGuide");
        if (!storyOverlay)
            return nullptr;
        storyOverlay->setTag(tags::kStory);
        popups().addPopup(storyOverlay);
    }
    storyOverlay->reorderZOrder(0);
    return storyOverlay;
}

void VeskExplore::hideExplore()
{
    if (hasExplore())
        storyOverlay->removeFromParent();
}

// --- The campaign's stories ---

void VeskExplore::showScene(const pugi::xml_node& scene, bool ofZone)
{
    if (VeskWarGuide* guide = showExplore(false)) {
        guide->zoneMode = ofZone;
        guide->setGuide(scene.child_value("image"), scene.child_value("name"), scene.child_value("ment"));
    }
}

pugi::xml_node VeskExplore::getSceneNode(int point, int scene) const
{
    return sceneOf(mPoints.child("areadatas"), "areainfo", "id", point, nullptr, scene);
}

void VeskExplore::processSceneStep(bool restart)
{
    if (restart)
        areaSceneStep = 0;
    showScene(getSceneNode(currentAreaId, areaSceneStep), false);
}

void VeskExplore::advanceSceneStep()
{
    // The step is raised before the test. With scenes 0 and 1, the advance from 1 leaves the step
    // at 2, finds nothing and goes to the map; a restart is needed to replay.
    if (hasSceneNode(currentAreaId, ++areaSceneStep))
        return processSceneStep(false);
    hideExplore();
    areaMap();
}

pugi::xml_node VeskExplore::getZoneSceneNode(int zone, int scene) const
{
    return sceneOf(mZones.child("zonedatas"), "zonedata", "zone_id", zone, "zone_scene", scene);
}

void VeskExplore::processZoneSceneStep(bool restart)
{
    if (restart)
        zoneSceneStep = 0;
    // The zone follows from the current point: 101 to 110 play zone 1's story, 111 gives (111 -
    // 101) / 10 + 1 = 2.
    showScene(getZoneSceneNode(campaign::zoneOf(currentAreaId), zoneSceneStep), true);
}

void VeskExplore::advanceZoneSceneStep()
{
    if (hasZoneSceneNode(campaign::zoneOf(currentAreaId), ++zoneSceneStep))
        return processZoneSceneStep(false);
    hideExplore();
    worldMap();
}

// --- The break runs' stories ---

int VeskExplore::getLastBreakScenarioID(int breakId) const
{
    return settings().number(lastScenarioKey(breakId));
}

void VeskExplore::setLastBreakScenarioID(int breakId, int scenarioId)
{
    // The record only moves forward: with 5 kept, 3 and 5 are ignored and 6 is stored.
    if (scenarioId <= getLastBreakScenarioID(breakId))
        return;
    settings().setNumber(lastScenarioKey(breakId), scenarioId);
}

void VeskExplore::processBreakScenario(int scenarioId, bool showInfoAfter)
{
    showStageInfoAfterStory = showInfoAfter;
    const pugi::xml_node scenario = childByKey(mScenarios.child("scenariodatas"), "scenariodata", "id", scenarioId);
    // An unknown scenario opens no overlay, though showStageInfoAfterStory has already been
    // replaced.
    VeskWarGuide* guide = scenario ? showExplore(true) : nullptr;
    if (!guide)
        return;
    guide->breakMode = true;
    breakSceneNode = scenario.child("scenes").child("scene");
    guide->processSceneNode(breakSceneNode);
    // Noted as soon as the first scene is shown, not at the story's end, and only while the break
    // map has its callback set.
    if (breakMap.showBreakStageInfoPopup)
        setLastBreakScenarioID(breakMap.breakId, scenarioId);
}

void VeskExplore::advanceBreakScenario()
{
    // Passes over siblings of other names; after the last scene the node is empty, which ends the
    // story.
    breakSceneNode = breakSceneNode.next_sibling("scene");
    // An overlay that has been closed meanwhile ends the story too, even with scenes left.
    if (breakSceneNode && hasExplore())
        return storyOverlay->processSceneNode(breakSceneNode);
    hideExplore();
    if (showStageInfoAfterStory)
        breakMap.showBreakStageInfoPopup();
}
