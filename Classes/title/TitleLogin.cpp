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
        return sendLogin(login::facebook());
    case SignInProvider::Google:
        return known.getGoogleLinkedID().empty() ? requestGoogleLinkedID() : sendLogin(login::google());
    case SignInProvider::Amazon:
        return known.getAmazonLinkedID().empty() ? requestAmazonLinkedID() : sendLogin(login::amazon());
    case SignInProvider::Ysdk:
        return known.getYsdkLinkedID(known.mYsdkOpenId).empty() ? requestYsdkLinkedID() : sendLogin(login::ysdk());
    case SignInProvider::Qsdk:
        return known.getQsdkLinkedID(known.mQsdkId).empty() ? requestQsdkLinkedID() : sendLogin(login::qsdk());
    case SignInProvider::Dmm: {
        const LoginRequest request = login::dmm();
        known.setDmmLinkedID(request.arguments.front().value); // empires and purchases go to the same account
        return sendLogin(request);
    }
    case SignInProvider::Apple:
        return requestAppleLinkedID();
    case SignInProvider::Guest:
        giveDeviceIdToGuest();
        known.mModuleState = kModuleGuest;
        return sendLogin(login::guest());
    }
}

// --- Requests ---

void VeskTitle::send(const LoginRequest& request, const std::function<void(const Reply&)>& answered)
{
    const auto arrived = [this, answered](const Reply& reply) {
        if (isReplaced())
            return;
        if (moduleManager().isChoiceSignedIn())
            answered(reply);
        else
            signInFailed(); // the answer is for somebody who has signed out meanwhile
    };
    request.send({this, arrived}, false);
}

void VeskTitle::sendLogin(const LoginRequest& request)
{
    send(request, [this](const Reply& reply) { onRecvLogin(reply); });
}

void VeskTitle::findAccount(const LoginRequest& lookup, void (*keep)(const std::string&), Step link)
{
    send(lookup, [=, this, asked = lookup.id](const Reply& reply) {
        // Without a "step" it doesn't say that there is no account: a link would take it away from its empire.
        const JsonView found = login::found(reply);
        if (const int64_t account = found.id()) {
            keep(std::to_string(account));
            gameLogin();
        } else if (found.exists() && isFirstTry(asked)) {
            (this->*link)();
        } else {
            signInFailed();
        }
    });
}

void VeskTitle::linkAccount(const LoginRequest& link, const std::string& linked, Step lookUp)
{
    send(link, [=, this](const Reply& reply) {
        if (reply.is(linked) && isFirstTry(linked))
            (this->*lookUp)();
        else
            signInFailed();
    });
}

void VeskTitle::requestGoogleLinkedID()
{
    const auto keep = [](const std::string& uuid) { moduleManager().setGoogleLinkedID(uuid); };
    findAccount(login::findGoogle(), keep, &VeskTitle::sendUpdateGoogleLinkedID_A01032);
}

void VeskTitle::sendUpdateGoogleLinkedID_A01032()
{
    linkAccount(login::linkGoogle(idForNewAccount()), "C01032", &VeskTitle::requestGoogleLinkedID);
}

void VeskTitle::requestAmazonLinkedID()
{
    const auto keep = [](const std::string& uuid) { moduleManager().setAmazonLinkedID(uuid); };
    findAccount(login::findAmazon(), keep, &VeskTitle::sendUpdateAmazonLinkedID_A01003);
}

/// In two steps: the game account goes on under an id of Amazon's kind, and that is linked.
void VeskTitle::sendUpdateAmazonLinkedID_A01003()
{
    const std::string uuid = idForNewAccount(), renamed = uuid + '6';
    send(login::update(uuid, renamed), [this, renamed](const Reply& reply) {
        if (reply.is("C01003"))
            linkAccount(login::linkAmazon(renamed), "C01037", &VeskTitle::requestAmazonLinkedID);
        else
            signInFailed();
    });
}

void VeskTitle::requestYsdkLinkedID()
{
    const auto keep = [](const std::string& uuid) {
        moduleManager().setYsdkLinkedID(uuid, moduleManager().mYsdkOpenId);
    };
    findAccount(login::findYsdk(), keep, &VeskTitle::sendUpdateYsdkLinkedID_A01003);
}

void VeskTitle::sendUpdateYsdkLinkedID_A01003()
{
    const std::string uuid = newDeviceId();
    linkAccount(login::update(uuid, uuid + '7'), "C01043", &VeskTitle::requestYsdkLinkedID);
}

void VeskTitle::requestQsdkLinkedID()
{
    const auto keep = [](const std::string& uuid) { moduleManager().setQsdkLinkedID(uuid, moduleManager().mQsdkId); };
    findAccount(login::findQsdk(), keep, &VeskTitle::sendUpdateQsdkLinkedID_A01003);
}

void VeskTitle::sendUpdateQsdkLinkedID_A01003()
{
    const std::string uuid = newDeviceId();
    linkAccount(login::update(uuid, uuid + '8'), "C01053", &VeskTitle::requestQsdkLinkedID);
}

/// Apple's lookup supplies the id itself, so nothing has to be linked.
void VeskTitle::requestAppleLinkedID()
{
    send(login::findApple(), [this](const Reply& reply) { onRecvPacket_C01072(reply); });
}

// --- Replies ---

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
    sendLogin(login::apple());
}

void VeskTitle::onRecvLogin(const Reply& reply)
{
    if (!reply.isAnswer())
        return refused(reply);
    if (reply.error() == "153") {
        if (!isFirstTry("153"))
            return signInFailed();
        login::forceTestServer();
        return gameLogin();
    }
    reply.keepAs("C01030");
    storeTree()["login"]["key"] = reply("key").text();
    moduleManager().keepAccount();
    showServerPopup(store("C01030.server_list"));
}

/// Only a closed account is worth a word.
void VeskTitle::refused(const Reply& reply)
{
    if (reply.error() != "348" || !commonErrorPopup1("348", Callback<>(this, &VeskTitle::setStartButton).holding()))
        signInFailed();
}
