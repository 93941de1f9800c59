// The login server's part of the road: find the game account of the provider's account, give it one when it has none,
// log in with it.

#include "bridge/VeskModuleManager.h"
#include "core/Dialogs.h"
#include "core/Session.h"
#include "data/Terms.h"
#include "engine/services/Log.h"
#include "startup/DeviceId.h"
#include "title/LoginRequests.h"
#include "title/VeskTitle.h"

namespace
{
constexpr int kTestServer = 0, kLiveServer = 1, kSecondTestServer = 2;
constexpr const char* kLoginReplies[] = {"C01030", "C01031", "C01035", "C01041", "C01051", "C01060", "C01070"};
} // namespace

void VeskTitle::serverSet(bool)
{
    const Session& state = session();
    if (state.testLoginForced)
        mServerType = kTestServer;
    if (mServerType == kTestServer || mServerType == kLiveServer || mServerType == kSecondTestServer)
        login::useServer(mServerType != kLiveServer);
    traceLine("http_version=%d test_server=%s", state.protocolVersion, state.testServer ? "true" : "false");
}

void VeskTitle::loginWith(SignInProvider provider)
{
    moduleManager().choose(provider);
    gameLogin();
}

void VeskTitle::gameLogin()
{
    setFacebookLoginLayout(true, false);
    VeskModuleManager& known = moduleManager();
    if (!known.isChoiceSignedIn())
        return signInFailed(); // nobody has asked for another account
    switch (known.chosen()) {
    case SignInProvider::Facebook:
        return send(login::facebook());
    case SignInProvider::Google:
        return known.getGoogleLinkedID().empty() ? requestGoogleLinkedID() : send(login::google());
    case SignInProvider::Amazon:
        return known.getAmazonLinkedID().empty() ? requestAmazonLinkedID() : send(login::amazon());
    case SignInProvider::Ysdk:
        return known.getYsdkLinkedID(known.mYsdkOpenId).empty() ? requestYsdkLinkedID() : send(login::ysdk());
    case SignInProvider::Qsdk:
        return known.getQsdkLinkedID(known.mQsdkId).empty() ? requestQsdkLinkedID() : send(login::qsdk());
    case SignInProvider::Dmm: {
        const LoginRequest request = login::dmm();
        known.setDmmLinkedID(request.arguments.front().value); // empires and purchases go to the same account
        return send(request);
    }
    case SignInProvider::Apple:
        return requestAppleLinkedID();
    case SignInProvider::Guest:
        giveDeviceIdToGuest();
        known.mModuleState = kModuleGuest;
        return send(login::guest());
    }
}

// --- Requests ---

void VeskTitle::send(const LoginRequest& request)
{
    request.send({this, &VeskTitle::onRecvPacket}, false);
}

// clang-format off
void VeskTitle::requestGoogleLinkedID() { send(login::findGoogle()); }
void VeskTitle::requestAmazonLinkedID() { send(login::findAmazon()); }
void VeskTitle::requestYsdkLinkedID()   { send(login::findYsdk()); }
void VeskTitle::requestQsdkLinkedID()   { send(login::findQsdk()); }
void VeskTitle::requestDmmLinkedID()    { send(login::findDmm()); }
void VeskTitle::requestAppleLinkedID()  { send(login::findApple()); }
void VeskTitle::sendUpdateGoogleLinkedID_A01032() { send(login::linkGoogle(idForNewAccount())); }
void VeskTitle::sendUpdateAmazonLinkedID_A01003() { sendUpdate_A01003(idForNewAccount(), '6'); }
void VeskTitle::sendUpdateYsdkLinkedID_A01003()   { sendUpdate_A01003(newDeviceId(), '7'); }
void VeskTitle::sendUpdateQsdkLinkedID_A01003()   { sendUpdate_A01003(newDeviceId(), '8'); }
// clang-format on

void VeskTitle::sendUpdate_A01003(const std::string& uuid, char providerDigit)
{
    mUpdateUuid = uuid + providerDigit;
    send(login::update(uuid, mUpdateUuid));
}

// --- Replies ---

void VeskTitle::onRecvPacket(const Reply& reply)
{
    if (isReplaced())
        return;
    const std::string& id = reply.id();
    if (!moduleManager().isChoiceSignedIn())
        signInFailed(); // the answer is for somebody who has signed out meanwhile
    else if (std::ranges::find(kLoginReplies, id) != std::end(kLoginReplies))
        onRecvLogin(reply);
    else if (id == "C01072")
        onRecvPacket_C01072(reply);
    else if (reply.is("C01003") && moduleManager().chosen() == SignInProvider::Amazon)
        send(login::linkAmazon(mUpdateUuid));
    else if (!onRecvLinkStep(reply))
        signInFailed();
}

/// The replies of lookup, update and second lookup; false when the road doesn't go on.
bool VeskTitle::onRecvLinkStep(const Reply& reply)
{
    using Uuid = const std::string&;
    static constexpr struct {
        const char *found, *updated;
        void (VeskTitle::*lookUp)(), (VeskTitle::*update)();
        void (*keep)(Uuid);
    } kChains[] = {
        {"C01033", "C01032", &VeskTitle::requestGoogleLinkedID, &VeskTitle::sendUpdateGoogleLinkedID_A01032,
         [](Uuid uuid) { moduleManager().setGoogleLinkedID(uuid); }},
        {"C01036", "C01037", &VeskTitle::requestAmazonLinkedID, &VeskTitle::sendUpdateAmazonLinkedID_A01003,
         [](Uuid uuid) { moduleManager().setAmazonLinkedID(uuid); }},
        {"C01042", "C01043", &VeskTitle::requestYsdkLinkedID, &VeskTitle::sendUpdateYsdkLinkedID_A01003,
         [](Uuid uuid) { moduleManager().setYsdkLinkedID(uuid, moduleManager().mYsdkOpenId); }},
        {"C01052", "C01053", &VeskTitle::requestQsdkLinkedID, &VeskTitle::sendUpdateQsdkLinkedID_A01003,
         [](Uuid uuid) { moduleManager().setQsdkLinkedID(uuid, moduleManager().mQsdkId); }},
        {"C01062", "C01061", &VeskTitle::requestDmmLinkedID, nullptr,
         [](Uuid uuid) { moduleManager().setDmmLinkedID(uuid); }},
    };
    for (const auto& chain : kChains) {
        if (reply.is(chain.updated) && isFirstTry(chain.updated)) {
            (this->*chain.lookUp)();
            return true;
        }
        // Without a "step" it doesn't say that there is no account: an update would take it away from its empire.
        if (!reply.is(chain.found) || !reply("step").exists())
            continue;
        if (const int64_t account = reply("step").id()) {
            chain.keep(std::to_string(account));
            gameLogin();
            return true;
        }
        if (chain.update && isFirstTry(chain.found)) {
            (this->*chain.update)();
            return true;
        }
    }
    return false;
}

void VeskTitle::onRecvPacket_C01072(const Reply& reply)
{
    if (!reply.is("C01072") || !reply("step").exists()) {
        commonPopup1({.body = errorText("920")});
        return signInFailed();
    }
    if (const int64_t account = reply("step").id())
        moduleManager().setAppleLinkedID(std::to_string(account));
    else if (moduleManager().getAppleLinkedID().empty())
        moduleManager().setAppleLinkedID(idForNewAccount());
    send(login::apple());
}

void VeskTitle::onRecvLogin(const Reply& reply)
{
    reply.keepAs("C01030");
    if (reply.error() == "100") {
        storeTree()["login"]["key"] = reply("key").text();
        moduleManager().keepAccount();
        showServerPopup(store("C01030.server_list"));
    } else if (reply.error() == "153" && isFirstTry("153")) {
        login::forceTestServer();
        gameLogin();
    } else {
        refused(reply);
    }
}

/// Only a closed account is worth a word.
void VeskTitle::refused(const Reply& reply)
{
    if (reply.error() != "348" || !commonErrorPopup1("348", Callback<>(this, &VeskTitle::setStartButton).holding()))
        signInFailed();
}
