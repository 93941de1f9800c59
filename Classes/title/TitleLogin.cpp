// The login server's part of the road: find the game account of the provider's account, give it one when it has none,
// log in with it.

#include "bridge/VeskModuleManager.h"
#include "core/Dialogs.h"
#include "core/Popups.h"
#include "core/Refusals.h"
#include "core/Session.h"
#include "data/Terms.h"
#include "startup/DeviceId.h"
#include "title/ProviderPopup.h"
#include "title/VeskTitle.h"
#include "title/VeskTitleServerPopup.h"

void VeskTitle::loginWith(SignInProvider provider)
{
    forgetSignIn(); // a publisher's kit reports its user at any time
    forgetEmpire();
    if (auto* galaxies = popups().get<VeskTitleServerPopup>())
        galaxies->removeFromParent();
    moduleManager().choose(provider);
    gameLogin();
}

void VeskTitle::gameLogin()
{
    setFacebookLoginLayout(true, false);
    VeskModuleManager& known = moduleManager();
    if (!known.isChoiceSignedIn())
        return signInFailed(); // nobody has asked for another account
    const SignInProvider provider = known.chosen();
    if (provider == SignInProvider::Guest) {
        giveDeviceIdToGuest();
        known.mModuleState = kModuleGuest;
    } else if (provider == SignInProvider::Dmm) {
        known.setDmmLinkedID(login::dmmAccount()); // empires and purchases go to the same account
    }
    if (provider == SignInProvider::Apple || known.accountOf(provider).empty())
        requestLinkedID(provider);
    else
        sendLogin(login::with(provider));
}

// --- Requests ---

void VeskTitle::send(const LoginRequest& request, const std::function<void(const Reply&)>& answered)
{
    const auto arrived = [this, answered](const Reply& reply) {
        mAskAgain = reply.isLost() ? Callback<>(this, &VeskTitle::gameLogin) : Callback<>();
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

void VeskTitle::requestLinkedID(SignInProvider provider)
{
    const LoginRequest lookup = login::find(provider);
    send(lookup, [=, this, asked = lookup.id](const Reply& reply) {
        if (provider == SignInProvider::Apple)
            return onRecvPacket_C01072(reply);
        // An answer without a find leaves open whether there is an account; a link would take it away from its empire.
        const JsonView found = login::found(reply);
        if (const int64_t account = found.id()) {
            moduleManager().keepAccountOf(provider, std::to_string(account));
            gameLogin();
        } else if (found.exists() && isFirstTry(asked)) {
            giveAccount(provider);
        } else {
            signInFailed();
        }
    });
}

void VeskTitle::linkAccount(const LoginRequest& link, const std::string& linked, SignInProvider provider)
{
    send(link, [=, this](const Reply& reply) {
        if (reply.is(linked) && isFirstTry(linked))
            requestLinkedID(provider);
        else
            signInFailed();
    });
}

void VeskTitle::giveAccount(SignInProvider provider)
{
    switch (provider) {
    case SignInProvider::Google:
        return sendUpdateGoogleLinkedID_A01032();
    case SignInProvider::Amazon:
        return sendUpdateAmazonLinkedID_A01003();
    case SignInProvider::Ysdk:
        return sendUpdateYsdkLinkedID_A01003();
    case SignInProvider::Qsdk:
        return sendUpdateQsdkLinkedID_A01003();
    default:
        return signInFailed(); // has one from the start
    }
}

void VeskTitle::sendUpdateGoogleLinkedID_A01032()
{
    linkAccount(login::link(SignInProvider::Google, idForNewAccount()), "C01032", SignInProvider::Google);
}

/// In two steps: the game account goes on under an id of Amazon's kind, and that is linked.
void VeskTitle::sendUpdateAmazonLinkedID_A01003()
{
    const std::string uuid = idForNewAccount(), renamed = uuid + '6';
    send(login::update(uuid, renamed), [this, renamed](const Reply& reply) {
        if (reply.is("C01003"))
            linkAccount(login::link(SignInProvider::Amazon, renamed), "C01037", SignInProvider::Amazon);
        else
            signInFailed();
    });
}

void VeskTitle::sendUpdateYsdkLinkedID_A01003()
{
    const std::string uuid = newDeviceId();
    linkAccount(login::update(uuid, uuid + '7'), "C01043", SignInProvider::Ysdk);
}

void VeskTitle::sendUpdateQsdkLinkedID_A01003()
{
    const std::string uuid = newDeviceId();
    linkAccount(login::update(uuid, uuid + '8'), "C01053", SignInProvider::Qsdk);
}

// --- Replies ---

void VeskTitle::onRecvPacket_C01072(const Reply& reply)
{
    const JsonView found = login::found(reply);
    if (!found.exists()) {
        commonPopup1({.body = errorText("920")});
        return signInFailed();
    }
    if (const int64_t account = found.id())
        moduleManager().setAppleLinkedID(std::to_string(account));
    else if (moduleManager().getAppleLinkedID().empty())
        moduleManager().setAppleLinkedID(idForNewAccount());
    sendLogin(login::with(SignInProvider::Apple));
}

void VeskTitle::onRecvLogin(const Reply& reply)
{
    if (!reply.isAnswer())
        return refused(reply);
    if (reply.error() == refusal::kTestServer) {
        if (!isFirstTry(refusal::kTestServer))
            return signInFailed();
        login::forceTestServer();
        return gameLogin();
    }
    reply.keepAs("C01030");
    storeTree()["login"]["key"] = reply("key").text();
    VeskModuleManager& known = moduleManager();
    known.keepAccount();
    const std::string account = known.getUID();
    if (known.chosen() != SignInProvider::Guest)
        takeFromGuest(account); // a link whose answer got lost has left it to both
    const JsonView servers = store("C01030.server_list");
    const SignInProvider guestsIsAt = known.sentTo(session().deviceId);
    if (!login::empires(servers).empty()) {
        known.forgetMove(account);
    } else if (known.sentTo(account) != SignInProvider::Guest) {
        setStartButton();
        return ProviderPopup::tellWhereItWent(account);
    } else if (guestsIsAt != SignInProvider::Guest && guestsIsAt != known.chosen()) {
        setStartButton();
        return ProviderPopup::askAboutGuests({this, [this] { showServerPopup(store("C01030.server_list")); }});
    }
    showServerPopup(servers);
}

/// Only a closed account is worth a word.
void VeskTitle::refused(const Reply& reply)
{
    if (!reply.isLost())
        mAskAgain = {};
    if (reply.error() != refusal::kAccountClosed ||
        !commonErrorPopup1(refusal::kAccountClosed, Callback<>(this, &VeskTitle::setStartButton).holding()))
        signInFailed();
}
