/*
 * Offers a dialog that replays a battle from local files. forceTestWar() writes their data into
 * the store and only then pushes the battle scene, so that the data is in place when the scene
 * starts. It is static and needs no open dialog.
 */
#include "warprocess/screen/VeskWarTest.h"

#include "core/Popups.h"
#include "core/Store.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Files.h"
#include "engine/services/ParseJson.h"
#include "kv/KvUICore.h"
#include "warprocess/VeskWarProcessScene.h"

namespace
{
constexpr int kView = 2;

// Text that does not parse gives a null value, which still replaces what the store held under that
// key.
Json::Value dataOfFile(const std::string& name)
{
    const std::optional<Json::Value> reply = parseJson(files().read("data/" + name).value_or(""));
    return reply ? JsonView(*reply).at("data").json() : Json::Value();
}
} // namespace

void VeskWarTest::bind(Binder& layout)
{
    layout.button("onCloseClicked", this, &VeskWarTest::onCloseClicked);
    layout.button("onClickTestBattleStart", this, &VeskWarTest::onClickTestBattleStart);
}

void VeskWarTest::onEnter()
{
    VeskModalLayer::onEnter();
    KvUICore::cook(kView, this);
}

// Undoes onEnter() in reverse order: the view is reported as left before the base class exits.
void VeskWarTest::onExit()
{
    KvUICore::leave(kView, this);
    VeskModalLayer::onExit();
}

void VeskWarTest::onCloseClicked()
{
    removeFromParent();
    // The scene is popped only when another lies beneath it, so the stack never runs empty here.
    if (director().stackSize() > 1) // its scene holds nothing else
        director().pop();
}

void VeskWarTest::onClickTestBattleStart()
{
    popups().closeFront();
    forceTestWar();
}

void VeskWarTest::forceTestWar()
{
    storeTree()["C05021"] = dataOfFile("testwar_formation_info.json");
    storeTree()["C07100"] = dataOfFile("testwar.json");
    director().push(create<VeskWarProcessScene>(kWarAdventure));
}
