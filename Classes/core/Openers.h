#pragma once

#include <functional>
#include <string>

class Node;
class Object;
class Scene;
class VeskModalLayer;

/// An opener's wishes for a scene.
///
/// | Scene             | mode                                           | flag                         |
/// |-------------------|------------------------------------------------|------------------------------|
/// | VeskPlanetScene   | 0 the planets, 1 new ones, 2 the expedition    |                              |
/// | VeskFleetScene    |                                                | opens on its formation tab   |
/// | VeskHeroScene     | its content: 0 heroes, 6 recruits, 9 trons     |                              |
/// | VeskResearchScene |                                                | goes on to its third tab     |
/// | VeskSystemScene   | 0 the systems, 1 the modules                   |                              |
/// | VeskMarketScene   | the opening code, 0 for none                   | handed to the shop tab       |
/// | VeskInfoScene     | 1 goes on to the account links                 | opens on its second tab      |
/// | VeskNpcScene      | 0 the campaign, 2 the raids                    |                              |
/// | VeskWarScene      | its move mode: 0 the map, 1 the region at war  | reloads, after a battle      |
///
/// VeskInventoryScene, VeskMailBoxScene, VeskConquerScene, VeskBreakScene and VeskLeagueScene are told
/// nothing.
struct SceneOpening {
    int mode = 0;
    bool flag = false;
};

/// A feature's `register.cpp` says how its scene is made; from then on anybody can open it by its name.
void registerFeatureScene(const std::string& name, std::function<Scene*(const SceneOpening&)> make);
/// Pushes it over the running scene. False, with a line in the log, for an unknown name.
bool pushFeatureScene(const std::string& name, const SceneOpening& opening = {});
/// The same, in place of the running scene.
bool replaceWithFeatureScene(const std::string& name, const SceneOpening& opening = {});
/// The same, after leaving every scene that lies over the hub.
bool pushFeatureSceneOverHub(const std::string& name, const SceneOpening& opening = {});
/// A feature's popup by its layout, not yet on the scene. Null when the layout can't be read.
VeskModalLayer* readFeaturePopup(const std::string& layout, Object* owner);
