#pragma once

#include <functional>
#include <string>

class Node;
class Object;
class Scene;
class VeskModalLayer;

/// An opener's wishes for a scene. Scenes that aren't named here are told nothing.
struct SceneOpening {
    /// | Scene             | mode                                          |
    /// |-------------------|-----------------------------------------------|
    /// | VeskPlanetScene   | 0 the planets, 1 new ones, 2 the expedition   |
    /// | VeskHeroScene     | its content: 0 heroes, 6 recruits, 9 trons    |
    /// | VeskResearchScene | a tree or category                            |
    /// | VeskSystemScene   | 0 the systems, 1 the modules                  |
    /// | VeskMarketScene   | the opening code, 0 for none                  |
    /// | VeskInfoScene     | 1 goes on to the account links                |
    /// | VeskNpcScene      | 0 the campaign, 2 the raids                   |
    /// | VeskWarScene      | 0 the map, 1 the region at war                |
    int mode = 0;
    bool formation = false;     ///< VeskFleetScene: its second tab
    bool hyperResearch = false; ///< VeskResearchScene: its last tab
    bool attacks = false;       ///< VeskInfoScene: the reports of attacks on the empire
    /// VeskHeroScene and VeskWarScene: what the store holds is out of date.
    bool fetchesFirst = false;
    /// VeskMarketScene: the packages for money are those for a first purchase.
    bool firstPurchase = false;
};

/// A feature's `register.cpp` says how its scene is made; from then on anybody can open it by its name.
void registerFeatureScene(const std::string& name, std::function<Scene*(const SceneOpening&)> make);
/// Pushes it over the running scene. False, with a line in the log, for an unknown name.
bool pushFeatureScene(const std::string& name, const SceneOpening& opening = {});
/// The same, in place of the running scene.
bool replaceWithFeatureScene(const std::string& name, const SceneOpening& opening = {});
/// The same, after leaving every scene that lies over the hub.
bool pushFeatureSceneOverHub(const std::string& name, const SceneOpening& opening = {});
/// Leaves every scene and popup that lies over the hub.
void returnToHub();
/// A feature's popup by its layout, not yet on the scene. Null when the layout can't be read.
VeskModalLayer* readFeaturePopup(const std::string& layout, Object* owner);
/// Opens it over the running scene, or in `parent`.
void showFeaturePopup(const std::string& layout, Object* owner = nullptr, Node* parent = nullptr);
