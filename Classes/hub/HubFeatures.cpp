/*
 * Connects the hub to features by name, so it needs none of their classes. Features register a
 * maker for their scene; opening looks the name up, makes the scene and pushes it, and an unknown
 * name or layout is logged and answered with false or null.
 */
#include "hub/HubFeatures.h"

#include "bases/VeskModalLayer.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"

#include <map>

namespace
{
auto& sceneMakers()
{
    // Made at the first call, so makers can register during static initialisation, whichever
    // source file comes first.
    static std::map<std::string, std::function<Scene*(const SceneOpening&)>> makers;
    return makers;
}
} // namespace

void registerFeatureScene(const std::string& name, std::function<Scene*(const SceneOpening&)> make)
{
    sceneMakers()[name] = std::move(make);
}

bool pushFeatureScene(const std::string& name, const SceneOpening& opening)
{
    const auto maker = sceneMakers().find(name);
    if (maker == sceneMakers().end()) {
        logLine("not there yet: %s", name.c_str());
        return false;
    }
    Scene* scene = maker->second(opening);
    // A maker may decline by returning null; nothing is pushed then, and the caller gets false.
    if (scene)
        director().push(scene);
    return scene;
}

VeskModalLayer* readFeaturePopup(const std::string& layout, Object* owner)
{
    if (files().exists(layout + ".xml"))
        return readLayout<VeskModalLayer>(layout, owner);
    logLine("not there yet: %s", layout.c_str());
    return nullptr;
}
