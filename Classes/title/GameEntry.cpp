/*
 * Takes the player from a finished login into the game. A server is picked from the login's list
 * and its data go into the session; then two requests follow each other, one for the empire's
 * status and one for the start of the game, before the main scene replaces the present one. A
 * player without an empire on that server is led through the opening film to the screen for
 * founding one. Failures end in signInFailed, which turns to the sign-in screen or, for a newly
 * founded empire, goes back to the title.
 */
#include "title/GameEntry.h"

#include "bridge/PendingReceipts.h"
#include "bridge/VeskModuleManager.h"
#include "core/Addresses.h"
#include "core/Dialogs.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Refusals.h"
#include "core/Server.h"
#include "core/Session.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "hub/VeskMainScene.h"
#include "kv/KvUIBackground.h"
#include "kv/KvUICore.h"
#include "platform/TrackingKit.h"
#include "startup/StartRecord.h"
#include "startup/VeskApplication.h"
#include "title/NeededLayout.h"
#include "title/TitleSignIn.h"
#include "title/VeskTitle.h"
#include "title/VeskTitleServerPopup.h"

namespace
{
constexpr int kServerCohort = 2, kLanguageCohort = 3;
constexpr const char* kCohortLanguages[] = {"ENG", "KOR", "RUS", "DEU", "JPN", "SPA", "CHN", "TWN"};

/// The entry that waits for the end of its film. That may come long after it has stopped waiting, or in the next game.
Weak<GameEntry> waitsForFilm;

/// Else the next player would read what no reply of theirs replaces. The title's own answers stay.
void forgetLastPlayer()
{
    // getMemberNames returns a copy of the names, so members can be removed while the loop runs.
    for (const std::string& key : storeTree().getMemberNames())
        if (key != "login" && !key.starts_with("C010"))
            storeTree().removeMember(key);
}
} // namespace

// Without a sign-in screen the entry serves a newly founded empire; mSignIn is then null and has
// to be checked before each use.
GameEntry::GameEntry(TitleSignIn* signIn) : mSignIn(signIn), mNewEmpire(!signIn) {}

void GameEntry::loginBegins()
{
    mEmpireToAskFor = 0;
    setFacebookLoginLayout(true, false);
}

void GameEntry::showServerPopup()
{
    const JsonView list = store("C01030.server_list");
    // With fewer than two servers, or for a new empire, nobody is asked: the remembered index is
    // taken, and the -1 for none becomes the first server in selectServer.
    if (list.size() < 2 || mNewEmpire)
        return selectServer(list, settings().number(VeskTitleServerPopup::kRecentServer, -1));
    auto* popup = readNeededLayout<VeskTitleServerPopup>("ccb/VeskTitleServerPopup", this, {"onButtonConfirmClicked"});
    if (!popup)
        return signInFailed();
    popup->mEntry = this;
    popup->mServerListValue = list.json();
    popups().addModalPopup(popup);
}

void GameEntry::selectServer(const JsonView& list, int index)
{
    if (index < 0 || index >= list.size())
        index = 0;
    const JsonView server = list.at(index);
    const std::string address = server.at("addr").text();
    // Checked before the session is touched, so a bad entry leaves the former server's data in
    // place.
    if (address.empty()) {
        logLine("The login names no server with an address.");
        return tellThatItFailed(term("msg_sign_in_failed"));
    }

    Session& state = session();
    state.gameBase = address + "/veskglo_php";
    state.chatAddress = chatAddressOf(address);
    state.serverName = server.at("name").text();
    state.serverId = server.at("id").integer();
    const size_t language = state.languageIndex;
    // The reported number counts from 1: index 0 becomes Server1.
    tracking().setUserCohortVariable(kServerCohort, format("Server%d", index + 1));
    tracking().setUserCohortVariable(kLanguageCohort,
                                     language < std::size(kCohortLanguages) ? kCohortLanguages[language] : "???");

    // An id of 0 means that the player has no empire on this server.
    const int64_t empireId = server.at("empire_id").id();
    if (empireId == 0)
        return offerNewEmpire();
    // Kept so that askAgain can repeat just this request after a lost reply.
    mEmpireToAskFor = empireId;
    requestEmpireInfo(empireId);
}

void GameEntry::refused(const Reply& reply)
{
    const std::string code = reply.error();
    // A lost reply and the two update refusals go on without a popup from here; other refusals are
    // explained first. A reply that succeeded and still ended up here gets the general text
    // instead of one for its code.
    if (reply.isLost() || code == refusal::kUpdateOffered || code == refusal::kUpdateNeeded)
        signInFailed(reply.isLost());
    else
        tellThatItFailed(reply.isSuccess() ? term("msg_sign_in_failed") : errorText(code));
}

void GameEntry::tellThatItFailed(const std::string& why)
{
    // The popup's button leads to signInFailed. If the popup can't be shown, that step is taken at
    // once, or the player would be stuck without a way to go on.
    if (!commonPopup1({.body = why, .isError = true, .onButton0 = {this, [this] { signInFailed(); }}}))
        signInFailed();
}

void GameEntry::signInFailed(bool isLost)
{
    if (mNewEmpire) { // the screen that is shown would only found it again
        waiting().hideWaiting();
        VeskTitle::replaceAllScenes(isLost);
    } else if (mSignIn) {
        // Only a lost reply hands the start button askAgain; after other failures the callback is
        // empty.
        mSignIn->setStartButton(isLost ? Callback<>(this, &GameEntry::askAgain) : Callback<>());
    }
}

/// The empire once more, then the list again: perhaps only this server is down.
void GameEntry::askAgain()
{
    setFacebookLoginLayout(true, false);
    // Taking the id out limits the repeat to one: the first press asks for the empire and leaves 0
    // behind, so if that reply is lost too, the second press goes to gameLogin.
    if (const int64_t empire = std::exchange(mEmpireToAskFor, 0))
        requestEmpireInfo(empire);
    else if (mSignIn)
        mSignIn->gameLogin();
}

void GameEntry::setFacebookLoginLayout(bool signingIn, bool showStart)
{
    if (mSignIn)
        mSignIn->setFacebookLoginLayout(signingIn, showStart);
}

void GameEntry::forgetEmpire()
{
    // A film that ends later then finds no entry waiting and can't open the screen for a new
    // empire.
    waitsForFilm = nullptr;
    storeTree()["login"].removeMember("empire_id");
}

// --- With an empire ---

void GameEntry::requestEmpireInfo(int64_t empireId)
{
    // Done before the request, so that its reply lands in a store without the former player's
    // data.
    forgetLastPlayer();
    storeTree()["login"]["empire_id"] = static_cast<Json::UInt64>(empireId);
    const std::string empire = std::to_string(empireId);
    // Has to be compared before the new id is written below; afterwards the two would always
    // match.
    if (settings().text("empire_id") != empire)
        settings().remove("key_expedition_end_time"); // or the phone would remind this player of another's
    settings().setText("empire_id", empire);          // tells whose settings they are
    settings().flush();
    // Errors are left to empireRefused, because one of them only means that an empire has yet to
    // be founded.
    ask("A01200", "/_content/empire_status.php", {}, {this, &GameEntry::onRecvPacket_C01200},
        {.otherwise = {this, &GameEntry::empireRefused}, .showErrors = false});
}

void GameEntry::empireRefused(const Reply& reply)
{
    if (reply.error() != refusal::kNotPossible)
        return refused(reply);
    moduleManager().uuidChecker("C01200", "no empire");
    offerNewEmpire();
}

void GameEntry::onRecvPacket_C01200()
{
    if (moduleManager().mModuleState > kModuleGuest)
        moduleManager().moduleFunc(kFacebookGetFriendInfo);
    requestGameStart_A01120();
}

void GameEntry::requestGameStart_A01120()
{
    KvUIBackground::prepare();
    ask("A01120", "/_content/empire_start.php", {}, {this, &GameEntry::onRecvPacket_C01120},
        {.otherwise = {this, &GameEntry::refused}, .showErrors = false});
}

void GameEntry::onRecvPacket_C01120()
{
    moduleManager().qsdkSetRoleInfo(mNewEmpire);
    goVeskGameMain();
}

void GameEntry::goVeskGameMain()
{
    VeskModuleManager& providers = moduleManager();
    providers.mGoogleIdAtStart = providers.isGoogleConnected() ? providers.getGameCenterId(true) : "";
    KvUICore::resetPrimaryColor();
    tracking().setUserID(std::to_string(ownEmpireId()));
    tracking().setUserLevel(ownLevel());
    platformModule().setAnalyticUserInfo();
    VeskSound::getInstance()->nativePlayBGM("sound_bgm", true);
    pendingReceipts().deliver();
    startRecord().mustGoOn();
    // The present scene is replaced only once the new one exists; otherwise signInFailed deals
    // with it.
    if (auto* scene = create<VeskMainScene>())
        director().replace(scene);
    else
        signInFailed();
}

// --- Without one ---

void GameEntry::offerNewEmpire()
{
    // Needed also when the server refused an id that its own list had named: requestEmpireInfo has
    // stored that id by then.
    forgetEmpire();
    if (checkServerCreateEmpire())
        playOpeningVideo();
    else
        showEmpireErrorPopup();
}

/// A server that the settings close outright would refuse a new empire every screen of the hub.
bool GameEntry::checkServerCreateEmpire() const
{
    // Only the exact text "0" closes a server; with another value an empire can be founded.
    return Terms::getSettingServerInfo("enter", session().serverId) != "0";
}

void GameEntry::showEmpireErrorPopup()
{
    const Callback<> chooseAnother(this, &GameEntry::onConfirmButtonCallback);
    if (!commonPopup1({.body = term("msg_server_enter"), .isError = true, .onButton0 = chooseAnother}))
        signInFailed();
}

void GameEntry::onConfirmButtonCallback()
{
    // Without a choice the same server would only refuse again.
    if (store("C01030.server_list").size() > 1 && !mNewEmpire)
        showServerPopup();
    // Runs even when the server popup has just been opened, so the sign-in screen beneath is ready
    // for another start.
    signInFailed();
}

void GameEntry::playOpeningVideo()
{
    // Set before the film starts, so that an end reported at once already finds the entry.
    waitsForFilm = this;
    WrapperClass::getShared()->playVideo("opening", false);
    // Stands in for a film whose end isn't reported in time. Whichever comes first goes on, and
    // the other finds waitsForFilm empty.
    mainScheduler().once({this, &GameEntry::stopWaitingForVideo}, TitleSignIn::kPatience);
    setFacebookLoginLayout(true, false);
}

void GameEntry::onRemoveVideo()
{
    // Textures are reloaded even when no entry waits any more, as when the timer was quicker than
    // the film.
    textures().reloadAll();
    if (waitsForFilm)
        waitsForFilm->stopWaitingForVideo();
}

void GameEntry::stopWaitingForVideo()
{
    // The exchange clears the mark as it is read, so the screen for a new empire is opened once
    // per wait.
    if (std::exchange(waitsForFilm, nullptr))
        goVeskCreateEmpire();
}

void GameEntry::goVeskCreateEmpire()
{
    waiting().hideWaiting();
    VeskSound::getInstance()->playCurrentBgm(); // the film had sound of its own
    auto* scene = create<Scene>();
    scene->addChild(readNeededLayout<Node>("ccb/VeskCreateEmpire", scene,
                                           {"onButtonViewRace0Clicked", "onButtonViewRace1Clicked",
                                            "onButtonSelectRace0Clicked", "onButtonSelectRace1Clicked"}));
    director().replace(scene);
}
