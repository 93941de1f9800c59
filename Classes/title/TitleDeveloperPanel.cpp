/*
 * Binds a small panel of server, language and status-check buttons and carries out their presses.
 * A server or language press goes through choose(), which marks the row and gives the index that
 * is put into the session. The server index is also saved to the settings, while a language press
 * runs the owner's callback and reloads data, tutorial and sound. The check sends a request and
 * shows its log later.
 */
#include "title/TitleDeveloperPanel.h"

#include "bases/Fill.h"
#include "core/HttpGet.h"
#include "core/Session.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "data/GameData.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"
#include "mission/VeskTutorialMission.h"
#include "title/LoginRequests.h"

#include <span>

namespace
{
constexpr const char* kCommunityPage = "https://community.vesk.example/";
constexpr float kCheckSeconds = 3;

using Buttons = std::span<const Ref<Button>>;

// Disables the chosen button and enables the rest; an index outside the row leaves them all
// enabled.
void markChosen(Buttons buttons, int chosen)
{
    for (int i = 0; i < std::ssize(buttons); ++i)
        buttons[i]->setEnabled(i != chosen);
}

/// Marks the pressed one of a row and gives its place.
int choose(Buttons buttons, const Object* pressed)
{
    const auto place = std::ranges::find_if(buttons, [&](const Button* button) { return button == pressed; });
    // A sender that isn't in the row gives the row's size, not -1.
    const int index = static_cast<int>(place - buttons.begin());
    markChosen(buttons, index);
    return index;
}
} // namespace

void TitleDeveloperPanel::bind(Binder& layout)
{
    BIND(layout, mServerSelectNode, mLangSelectNode, mCheckNode);
    layout.members("mButtonServer%d", mButtonServer);
    layout.members("mButtonLang%d", mButtonLang);
    BIND(layout, mCheckText);
    layout.button("onButtonServerClicked", this, &TitleDeveloperPanel::onButtonServerClicked);
    layout.button("onButtonLangClicked", this, &TitleDeveloperPanel::onButtonLangClicked);
    layout.button("onButtonCheckClicked", this, &TitleDeveloperPanel::onButtonCheckClicked);
}

void TitleDeveloperPanel::updateData()
{
    for (Node* part : {mServerSelectNode.get(), mLangSelectNode.get(), mCheckNode.get()})
        part->removeFromParent();
    markChosen(mButtonServer, session().serverType);
    markChosen(mButtonLang, session().languageIndex);
}

void TitleDeveloperPanel::onButtonServerClicked(Object* sender)
{
    session().serverType = choose(mButtonServer, sender);
    settings().setNumber("server_type", session().serverType);
    settings().flush();
    login::serverSet();
}

void TitleDeveloperPanel::onButtonLangClicked(Object* sender)
{
    // Stored first, so that the callback and the reload already run with the new index in the
    // session.
    session().languageIndex = choose(mButtonLang, sender);
    mLanguageChosen();
    reloadLang();
}

void TitleDeveloperPanel::reloadLang()
{
    loadGameData();
    VeskTutorialMission::getInstance()->reloadDoc();
    VeskSound::getInstance()->init();
}

/// The button's title says what it asks the status page about: "2" a live server, "T2" a test server.
void TitleDeveloperPanel::onButtonCheckClicked(Object* sender)
{
    const std::string title = static_cast<Button*>(sender)->title();
    if (title.starts_with("SHOW"))
        return platformModule().openUrl(kCommunityPage);
    const bool test = title.starts_with("T");
    // Changes the session only; the settings keep the server type saved by the server row.
    session().serverType = test ? 0 : 1;
    // Adding the bool skips the "T": "T2" gives type 0 and id 2, "2" gives type 1 and id 2.
    session().serverId = std::atoi(title.c_str() + test);
    HttpGet::getInstance()->sendServerCheck();
    // The log is read once after this fixed delay, whatever it holds by then.
    mainScheduler().once({this, &TitleDeveloperPanel::getLastServerCheckLog}, kCheckSeconds);
}

void TitleDeveloperPanel::getLastServerCheckLog()
{
    setText(mCheckText, HttpGet::getInstance()->serverCheckLog());
}
