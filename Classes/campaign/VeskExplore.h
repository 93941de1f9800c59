#pragma once

#include "data/DataText.h"
#include "engine/objects/Callback.h"

class VeskWarGuide;

/// The data of the campaign and the break runs, their stories one scene a tap, and what their screens leave for one
/// another. Reached as `explore()`.
class VeskExplore : public Object
{
public:
    static VeskExplore* getInstance();
    static void destroyInstance();
    ~VeskExplore() override;

    // --- The campaign's state ---
    /// The next point to clear, and the one that was tapped.
    int currentAreaId = 0, attackAreaId = 0;
    /// Both 0 when the files did not load. The last zone only holds the closing story.
    int maxAreaId = 0, maxZoneId = 0;
    int areaSceneStep = 0, zoneSceneStep = 0;
    bool returnedFromBattle = false, areaClearPending = false;
    std::string enemyName, enemyLevel;
    /// Set by the two maps; told when a story of theirs has ended.
    Callback<> worldMap, areaMap;
    /// The server's step is 0 before the first battle.
    void setProgress(int step);
    int progress() const;
    bool isFinished() const { return progress() > maxAreaId; }

    // --- The break runs' state ---
    /// Set by the stage map when it enters. Without a living map no story is recorded.
    struct {
        int breakId = 0;
        Callback<> showBreakStageInfoPopup;
    } breakMap;
    pugi::xml_node breakStageNode, breakSceneNode;
    int savedSceneTag = 0;
    bool showStageInfoAfterStory = false, refreshBreakOnReturn = false;

    // --- Data ---
    pugi::xml_node getPointNode(int point) const;
    /// Counts from 0.
    std::string getZoneText(int index) const;
    std::string getZoneDataByID(int zone, const char* element) const;
    /// By its place in the file, from 0.
    DataText getZoneDataByStep(int position, const char* element) const;
    pugi::xml_node getBreakNodeByID(int id) const;
    pugi::xml_node getStageDatasNodeByLevel(const pugi::xml_node& breakNode, int level) const;
    pugi::xml_node getRewardDatasNodeByLevel(const pugi::xml_node& breakNode, int level) const;

    // --- The overlay ---
    bool hasExplore();
    /// Shows the overlay, unless it shows already; then it keeps its layout. Null when that can't be read.
    VeskWarGuide* showExplore(bool breakLayout);
    void hideExplore();

    // --- Stories: of the current point and zone, for the player's race; and of the break runs ---
    bool hasSceneNode(int point, int scene) const { return !getSceneNode(point, scene).empty(); }
    pugi::xml_node getSceneNode(int point, int scene) const;
    void processSceneStep(bool restart);
    void advanceSceneStep();

    bool hasZoneSceneNode(int zone, int scene) const { return !getZoneSceneNode(zone, scene).empty(); }
    pugi::xml_node getZoneSceneNode(int zone, int scene) const;
    void processZoneSceneStep(bool restart);
    void advanceZoneSceneStep();

    int getLastBreakScenarioID(int breakId) const;
    /// Never lowers it.
    void setLastBreakScenarioID(int breakId, int scenarioId);
    void processBreakScenario(int scenarioId, bool showInfoAfter);
    void advanceBreakScenario();

private:
    VeskExplore();
    void showScene(const pugi::xml_node& scene, bool ofZone);

    pugi::xml_document mZones, mPoints, mScenarios, mBreaks;
    Weak<VeskWarGuide> storyOverlay;
};

inline VeskExplore& explore()
{
    return *VeskExplore::getInstance();
}
