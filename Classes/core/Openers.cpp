/*
 * Opens scenes by name through a registry, so a caller needs no header of the feature it opens. A
 * registered maker builds the scene from the opener's wishes, and the director's stack changes
 * only once a scene has been made. Popups go another way: their layout is read into a modal layer,
 * which is handed to the popups.
 */
#include "core/Openers.h"

#include "core/Popups.h"
#include "core/Stage.h"
#include "core/VeskModalLayer.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"

#include <map>

namespace
{
auto& sceneMakers()
{
    // Built on first use, so a registration that runs during static initialisation finds the map
    // ready, whatever the order of the source files.
    static std::map<std::string, std::function<Scene*(const SceneOpening&)>> makers;
    return makers;
}

Scene* makeScene(const std::string& name, const SceneOpening& opening)
{
    if (const auto maker = sceneMakers().find(name); maker != sceneMakers().end())
        return maker->second(opening);
    logLine("The game has no scene %s", name.c_str());
    return nullptr;
}
} // namespace

void registerFeatureScene(const std::string& name, std::function<Scene*(const SceneOpening&)> make)
{
    // A later registration under the same name replaces the earlier one.
    sceneMakers()[name] = std::move(make);
}

bool pushFeatureScene(const std::string& name, const SceneOpening& opening)
{
    Scene* scene = makeScene(name, opening);
    if (scene)
        director().push(scene);
    return scene;
}

bool replaceWithFeatureScene(const std::string& name, const SceneOpening& opening)
{
    Scene* scene = makeScene(name, opening);
    if (scene)
        director().replace(scene);
    return scene;
}

bool pushFeatureSceneOverHub(const std::string& name, const SceneOpening& opening)
{
    // Made before the stack is unwound, so an unknown name leaves the player where they are.
    Scene* scene = makeScene(name, opening);
    if (scene) {
        director().popToRoot();
        director().push(scene);
    }
    return scene;
}

void returnToHub()
{
    // Asked afresh each time, since every removal changes the children. The popups are taken off
    // directly, without their own handling of the back key.
    while (Node* popup = popups().front(stage().mainScene))
        popup->removeFromParent();
    director().popToRoot();
}

VeskModalLayer* readFeaturePopup(const std::string& layout, Object* owner)
{
    return readLayout<VeskModalLayer>(layout, owner);
}

void showFeaturePopup(const std::string& layout, Object* owner, Node* parent)
{
    popups().addModalPopup(readFeaturePopup(layout, owner), parent);
}
