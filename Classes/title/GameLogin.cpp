#include "title/GameLogin.h"

#include "core/Dialogs.h"
#include "core/Refusals.h"
#include "core/Session.h"
#include "data/Terms.h"
#include "startup/DeviceId.h"
#include "title/ProviderPopup.h"

void GameLogin::begin()
{
    mEntry->loginBegins();
    VeskModuleManager& known = moduleManager();
    if (!known.isChoiceSignedIn())
        return mEntry->signInFailed(); // nobody has asked for another account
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

void GameLogin::send(const LoginRequest& request, const std::function<void(const Reply&)>& answered)
{
    const auto arrived = [this, answered](const Reply& reply) {
        if (moduleManager().isChoiceSignedIn())
            answered(reply);
        else
            mEntry->signInFailed(); // the answer is for somebody who has signed out meanwhile
    };
    request.send({this, arrived}, false);
}

void GameLogin::sendLogin(const LoginRequest& request)
{
    send(request, [this](const Reply& reply) { onRecvLogin(reply); });
}

void GameLogin::requestLinkedID(SignInProvider provider)
{
    const LoginRequest lookup = login::find(provider);
    send(lookup, [=, this, asked = lookup.id](const Reply& reply) {
        if (provider == SignInProvider::Apple)
            return onRecvPacket_C01072(reply);
        // An answer without a find leaves open whether there is an account; a link would take it away from its empire.
        const JsonView found = login::found(reply);
        if (const int64_t account = found.id()) {
            moduleManager().keepAccountOf(provider, std::to_string(account));
            begin();
        } else if (found.exists() && isFirstTry(asked)) {
            giveAccount(provider);
        } else {
            mEntry->refused(reply);
        }
    });
}

void GameLogin::linkAccount(const LoginRequest& link, const std::string& linked, SignInProvider provider)
{
    send(link, [=, this](const Reply& reply) {
        if (reply.is(linked) && isFirstTry(linked))
            requestLinkedID(provider);
        else
            mEntry->refused(reply);
    });
}

void GameLogin::giveAccount(SignInProvider provider)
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
        return mEntry->signInFailed(); // has one from the start
    }
}

void GameLogin::sendUpdateGoogleLinkedID_A01032()
{
    linkAccount(login::link(SignInProvider::Google, idForNewAccount()), "C01032", SignInProvider::Google);
}

/// In two steps: the game account goes on under an id of Amazon's kind, and that is linked.
void GameLogin::sendUpdateAmazonLinkedID_A01003()
{
    const std::string uuid = idForNewAccount(), renamed = uuid + '6';
    send(login::update(uuid, renamed), [this, renamed](const Reply& reply) {
        if (reply.is("C01003"))
            linkAccount(login::link(SignInProvider::Amazon, renamed), "C01037", SignInProvider::Amazon);
        else
            mEntry->refused(reply);
    });
}

void GameLogin::sendUpdateYsdkLinkedID_A01003()
{
    const std::string uuid = newDeviceId();
    linkAccount(login::update(uuid, uuid + '7'), "C01043", SignInProvider::Ysdk);
}

void GameLogin::sendUpdateQsdkLinkedID_A01003()
{
    const std::string uuid = newDeviceId();
    linkAccount(login::update(uuid, uuid + '8'), "C01053", SignInProvider::Qsdk);
}

// --- Replies ---

void GameLogin::onRecvPacket_C01072(const Reply& reply)
{
    const JsonView found = login::found(reply);
    if (!found.exists()) {
        if (!reply.isLost()) // that has a dialog of its own
            commonPopup1({.body = errorText("920")});
        return mEntry->signInFailed(reply.isLost());
    }
    if (const int64_t account = found.id())
        moduleManager().setAppleLinkedID(std::to_string(account));
    else if (moduleManager().getAppleLinkedID().empty())
        moduleManager().setAppleLinkedID(idForNewAccount());
    sendLogin(login::with(SignInProvider::Apple));
}

void GameLogin::onRecvLogin(const Reply& reply)
{
    if (!reply.isAnswer())
        return mEntry->refused(reply);
    if (reply.error() == refusal::kTestServer) {
        if (!isFirstTry(refusal::kTestServer))
            return mEntry->refused(reply);
        login::forceTestServer();
        return begin();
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
        mEntry->signInFailed();
        return ProviderPopup::tellWhereItWent(account);
    } else if (guestsIsAt != SignInProvider::Guest && guestsIsAt != known.chosen()) {
        mEntry->signInFailed();
        return ProviderPopup::askAboutGuests({mEntry.get(), &GameEntry::showServerPopup});
    }
    mEntry->showServerPopup();
}
