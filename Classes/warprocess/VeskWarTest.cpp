/*
 * Starts a battle from two data files in place of the server's replies. The start button closes
 * the open popups, puts the "data" part of each file into the store and pushes a replay scene,
 * which finds its battle there.
 */
#include "warprocess/VeskWarTest.h"

#include "core/VeskCommon.h"
#include "engine/Files.h"
#include "engine/Layout.h"
#include "kv/KvUICore.h"
#include "warprocess/VeskWarProcessScene.h"

namespace
{
constexpr int kView = 2;

Json::Value dataOfFile(const std::string& name)
{
    // A file that can't be read counts as an empty text, which fails to parse, so it gives a null
    // value just as a malformed one does.
    Json::Value reply;
    if (!Json::Reader().parse(files().read("data/" + name).value_or(""), reply))
        return {};
    return JsonView(reply).at("data").json();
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

void VeskWarTest::onExit()
{
    KvUICore::clear(kView);
    VeskModalLayer::onExit();
}

void VeskWarTest::onCloseClicked(Object*, ControlEvent)
{
    removeFromParent();
    if (director().stackSize() > 1) // its scene holds nothing else
        director().pop();
}

void VeskWarTest::onClickTestBattleStart(Object*, ControlEvent)
{
    common().closePopupSeq(true);
    forceTestWar();
}

void VeskWarTest::forceTestWar()
{
    // The store must be filled before the scene is created and entered: the battle is not passed
    // to it as an argument.
    storeTree()["C05021"] = dataOfFile("testwar_formation_info.json");
    storeTree()["C07100"] = dataOfFile("testwar.json");
    director().push(create<VeskWarProcessScene>(kWarAdventure));
}
