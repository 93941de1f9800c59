// The way from the list of servers into the game, or to the founding of an empire.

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
#include "engine/services/Settings.h"
#include "hub/VeskMainScene.h"
#include "kv/KvUIBackground.h"
#include "kv/KvUICore.h"
#include "platform/TrackingKit.h"
#include "startup/StartRecord.h"
#include "startup/VeskApplication.h"
#include "title/NeededLayout.h"
#include "title/VeskTitle.h"
#include "title/VeskTitleServerPopup.h"

namespace
{
constexpr int kServerCohort = 2, kLanguageCohort = 3;
constexpr const char* kCohortLanguages[] = {"ENG", "KOR", "RUS", "DEU", "JPN", "SPA", "CHN", "TWN"};

/// The title that waits for the end of its film. That may come long after it has stopped waiting, or in the next game.
Weak<VeskTitle> waitsForFilm;

/// Else the next player would read what no reply of theirs replaces. The title's own answers stay.
void forgetLastPlayer()
{
    for (const std::string& key : storeTree().getMemberNames())
        if (key != "login" && !key.starts_with("C010"))
            storeTree().removeMember(key);
}
} // namespace

void VeskTitle::showServerPopup(const JsonView& list)
{
    if (list.size() < 2)
        return selectServer(list, 0);
    if (mSkipServerList)
        return selectServer(list, mReloginServerIndex);
    auto* popup = readNeededLayout<VeskTitleServerPopup>("ccb/VeskTitleServerPopup", this, {"onButtonConfirmClicked"});
    if (!popup)
        return signInFailed();
    popup->mOwner = this;
    popup->mServerListValue = list.json();
    popups().addModalPopup(popup);
}

void VeskTitle::selectServer(const JsonView& list, int index)
{
    if (index < 0 || index >= list.size())
        index = 0;
    const JsonView server = list.at(index);
    const std::string address = server.at("addr").text();
    if (address.empty())
        return signInFailed();

    Session& state = session();
    state.gameBase = address + "/veskglo_php";
    state.chatAddress = chatAddressOf(address);
    state.serverName = server.at("name").text();
    state.serverId = server.at("id").integer();
    const size_t language = state.languageIndex;
    tracking().setUserCohortVariable(kServerCohort, format("Server%d", index + 1));
    tracking().setUserCohortVariable(kLanguageCohort,
                                     language < std::size(kCohortLanguages) ? kCohortLanguages[language] : "???");

    const int64_t empireId = server.at("empire_id").id();
    if (empireId == 0)
        return offerNewEmpire();
    requestEmpireInfo(empireId);
    const auto askOnceMore = [=, this] {
        mAskAgain = {this, &VeskTitle::gameLogin}; // then the list again: perhaps only this server is down
        setFacebookLoginLayout(true, false);
        requestEmpireInfo(empireId);
    };
    mAskAgain = {this, askOnceMore};
}

/// After a pause the game asks how its empire does: not that of an earlier sign-in. Nor does that one's film lead on.
void VeskTitle::forgetEmpire()
{
    waitsForFilm = nullptr;
    storeTree()["login"].removeMember("empire_id");
}

// --- With an empire ---

void VeskTitle::requestEmpireInfo(int64_t empireId)
{
    forgetLastPlayer();
    storeTree()["login"]["empire_id"] = static_cast<Json::UInt64>(empireId);
    const std::string empire = std::to_string(empireId);
    if (settings().text("empire_id") != empire)
        settings().remove("key_expedition_end_time"); // or the phone would remind this player of another's
    settings().setText("empire_id", empire);          // tells whose settings they are
    settings().flush();
    ask("A01200", "/_content/empire_status.php", {}, {this, &VeskTitle::onRecvPacket_C01200},
        {.otherwise = {this, &VeskTitle::empireRefused}, .showErrors = false});
}

void VeskTitle::empireRefused(const Reply& reply)
{
    if (reply.error() != refusal::kNotPossible)
        return refused(reply);
    moduleManager().uuidChecker("C01200", "no empire");
    offerNewEmpire();
}

void VeskTitle::onRecvPacket_C01200()
{
    if (moduleManager().mModuleState > kModuleGuest)
        moduleManager().moduleFunc(kFacebookGetFriendInfo);
    requestGameStart_A01120();
}

void VeskTitle::requestGameStart_A01120()
{
    if (session().gameBase.empty())
        return loginDecision();
    KvUIBackground::prepare();
    ask("A01120", "/_content/empire_start.php", {}, {this, &VeskTitle::onRecvPacket_C01120},
        {.otherwise = {this, &VeskTitle::refused}, .showErrors = false});
}

void VeskTitle::onRecvPacket_C01120()
{
    moduleManager().qsdkSetRoleInfo(mNewEmpire);
    goVeskGameMain();
}

void VeskTitle::goVeskGameMain()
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
    if (auto* scene = create<VeskMainScene>())
        director().replace(scene);
    else
        signInFailed();
}

// --- Without one ---

void VeskTitle::offerNewEmpire()
{
    forgetEmpire();
    if (checkServerCreateEmpire())
        playOpeningVideo();
    else
        showEmpireErrorPopup();
}

/// A server that the settings close outright would refuse a new empire every screen of the hub.
bool VeskTitle::checkServerCreateEmpire() const
{
    return Terms::getSettingServerInfo("enter", session().serverId) != "0";
}

void VeskTitle::showEmpireErrorPopup()
{
    const Callback<> chooseAnother(this, &VeskTitle::onConfirmButtonCallback);
    if (!commonPopup1({.body = term("msg_server_enter"), .isError = true, .onButton0 = chooseAnother.holding()}))
        signInFailed();
}

void VeskTitle::onConfirmButtonCallback()
{
    // Without a choice the same server would only refuse again.
    if (const JsonView list = store("C01030.server_list"); list.size() > 1 && !mSkipServerList)
        showServerPopup(list);
    setStartButton();
}

void VeskTitle::playOpeningVideo()
{
    waitsForFilm = this;
    WrapperClass::getShared()->playVideo("opening", false);
    // Not a timer of its own: those rest while it is off the stage.
    mainScheduler().once(Callback<float>(this, &VeskTitle::stopWaitingForVideo), kPatience);
    setFacebookLoginLayout(true, false);
}

void VeskTitle::onRemoveVideo()
{
    textures().reloadAll();
    stopWaitingForVideo(0);
}

void VeskTitle::stopWaitingForVideo(float)
{
    if (std::exchange(waitsForFilm, nullptr))
        goVeskCreateEmpire();
}

void VeskTitle::goVeskCreateEmpire()
{
    waiting().hideWaiting();
    VeskSound::getInstance()->playCurrentBgm(); // the film had sound of its own
    auto* scene = create<Scene>();
    scene->addChild(readNeededLayout<Node>("ccb/VeskCreateEmpire", scene,
                                           {"onButtonViewRace0Clicked", "onButtonViewRace1Clicked",
                                            "onButtonSelectRace0Clicked", "onButtonSelectRace1Clicked"}));
    director().replace(scene);
}
