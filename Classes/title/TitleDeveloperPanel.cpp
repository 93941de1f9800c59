// The title's switches for server and language. No player sees them: they leave the screen at each entry.

#include "bases/Fill.h"
#include "core/HttpGet.h"
#include "core/Session.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "data/GameData.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"
#include "mission/VeskTutorialMission.h"
#include "title/VeskTitle.h"

#include <span>

namespace
{
constexpr const char* kCommunityPage = "https://community.vesk.example/";
constexpr float kCheckSeconds = 3;

using Buttons = std::span<const Ref<Button>>;

void markChosen(Buttons buttons, int chosen)
{
    for (int i = 0; i < std::ssize(buttons); ++i)
        if (buttons[i])
            buttons[i]->setEnabled(i != chosen);
}

/// Marks the pressed one of a row and gives its place.
int choose(Buttons buttons, const Object* pressed)
{
    const auto place = std::ranges::find_if(buttons, [&](const Button* button) { return button == pressed; });
    const int index = static_cast<int>(place - buttons.begin());
    markChosen(buttons, index);
    return index;
}
} // namespace

void VeskTitle::bindDeveloperPanel(Binder& layout)
{
    BIND(layout, mServerSelectNode, mLangSelectNode, mCheckNode);
    layout.members("mButtonServer%d", mButtonServer);
    layout.members("mButtonLang%d", mButtonLang);
    BIND(layout, mCheckText);
    layout.button("onButtonServerClicked", this, &VeskTitle::onButtonServerClicked);
    layout.button("onButtonLangClicked", this, &VeskTitle::onButtonLangClicked);
    layout.button("onButtonCheckClicked", this, &VeskTitle::onButtonCheckClicked);
}

void VeskTitle::updateData()
{
    for (Node* part : {mServerSelectNode.get(), mLangSelectNode.get(), mCheckNode.get()})
        if (part)
            part->removeFromParent();
    markChosen(mButtonServer, mServerType);
    markChosen(mButtonLang, session().languageIndex);
}

void VeskTitle::onButtonServerClicked(Object* sender)
{
    session().serverType = mServerType = choose(mButtonServer, sender);
    settings().setNumber("server_type", mServerType);
    settings().flush();
    serverSet(true);
}

void VeskTitle::onButtonLangClicked(Object* sender)
{
    session().languageIndex = choose(mButtonLang, sender);
    setTitle();
    reloadLang();
}

void VeskTitle::reloadLang()
{
    loadGameData();
    VeskTutorialMission::getInstance()->reloadDoc();
    VeskSound::getInstance()->init();
}

/// The button's title says what it asks the status page about: "2" a live server, "T2" a test server.
void VeskTitle::onButtonCheckClicked(Object* sender)
{
    const std::string title = static_cast<Button*>(sender)->title();
    if (title.starts_with("SHOW"))
        return platformModule().openUrl(kCommunityPage);
    const bool test = title.starts_with("T");
    session().serverType = test ? 0 : 1;
    session().serverId = std::atoi(title.c_str() + test);
    HttpGet::getInstance()->sendServerCheck();
    scheduleOnce(&VeskTitle::getLastServerCheckLog, kCheckSeconds);
}

void VeskTitle::getLastServerCheckLog(float)
{
    setText(mCheckText, HttpGet::getInstance()->serverCheckLog());
}
