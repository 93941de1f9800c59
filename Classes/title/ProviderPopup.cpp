#include "title/ProviderPopup.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/Refusals.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "startup/DeviceId.h"

#include <algorithm>

void ProviderPopup::signIn(Change change)
{
    const auto signedIn = [=, this] {
        waiting().hideWaiting();
        empireExistCheck(change);
    };
    moduleManager().signIn(change.provider, {this, signedIn}, {this, [] { waiting().hideWaiting(); }});
}

void ProviderPopup::empireExistCheck(Change change)
{
    const std::string user = moduleManager().at(change.provider).id;
    if (!isOpen() || user.empty())
        return;
    const auto found = [=, this](const Reply& reply) {
        const JsonView account = login::found(reply);
        if (!reply.isAnswer() || (change.moves && !account.exists()))
            return;
        if (user != moduleManager().at(change.provider).id)
            empireExistCheck(change); // somebody else has signed in meanwhile
        else if (!change.moves)
            entered(change);
        else if (!account.flag())
            linkNewcomer(change);
        else if (change.provider == Provider::Apple)
            refused(change.provider); // its lookup may not tell the account
        else
            askWhoseItIs(change, reply.id() == "C01002" ? user : std::to_string(account.id()));
    };
    lookup(change.provider).send({this, found}, true);
}

void ProviderPopup::linkNewcomer(Change change)
{
    if (change.provider != Provider::Google || giveGuestsIdAway())
        return glueAccount(change, login::link(change.provider, ownAccount()));
    const std::string account = newDeviceId();
    const auto opened = [=, this](const Reply& reply) {
        if (reply.isAnswer())
            glueAccount(change, login::update(ownAccount(), account));
    };
    login::link(change.provider, account).send({this, opened}, true);
}

/// True for the same empire in the same galaxy. Two galaxies may give their empires the same numbers.
static bool shareAnEmpire(const JsonView& servers, const JsonView& others)
{
    for (const JsonView server : servers)
        for (const JsonView other : others)
            if (server("empire_id").id() != 0 && server("empire_id").id() == other("empire_id").id() &&
                server("id").integer() == other("id").integer())
                return true;
    return false;
}

/// The account has this very empire if an earlier link worked but its answer was lost. With no empire it can take this
/// one; with another it can't.
void ProviderPopup::askWhoseItIs(Change change, const std::string& account)
{
    const auto told = [=, this](const Reply& reply) {
        if (!reply.isAnswer() || !reply("server_list").exists())
            return;
        const JsonView there = reply("server_list");
        if (login::empires(there).empty() && account == ownAccount())
            moduleManager().goTitle(); // another phone has taken the empire away
        else if (login::empires(there).empty())
            glueAccount(change, login::update(ownAccount(), account));
        else if (shareAnEmpire(there, store("C01030.server_list")))
            arrived(change);
        else
            refused(change.provider);
    };
    login::with(change.provider, account).send({this, told}, true);
}

void ProviderPopup::glueAccount(Change change, const LoginRequest& link)
{
    const std::string account = ownAccount();
    if (account.empty())
        return;
    if (moduleManager().sentTo(account) != Provider::Guest) // an earlier order went unheard
        return findOwnEmpire([=, this] { glueAccount(change, link); });
    const bool moves = link.id == "A01003"; // else the provider's account leads to this one from now on
    if (moves)
        moduleManager().noteMove(account, change.provider);
    const auto answered = [=, this](const Reply& reply) {
        const bool isRefused = !reply.isLost() && !reply.isSuccess() && reply.error() != refusal::kServerTrouble;
        if (reply.isAnswer())
            arrived(change);
        else if (isRefused && moves)
            moduleManager().forgetMove(account);
        else if (isRefused)
            takeGuestsIdBack();
        else if (moves)
            findOwnEmpire();
        else
            findLink(change.provider);
    };
    link.send({this, answered}, true);
}

void ProviderPopup::arrived(Change change)
{
    moduleManager().forgetMove(ownAccount());
    entered(change);
}

/// After an order without an answer the account's own login tells whether its empire has gone.
void ProviderPopup::findOwnEmpire(const std::function<void()>& next)
{
    const std::string account = ownAccount();
    const Provider holder = account == session().deviceId ? Provider::Guest : moduleManager().chosen();
    const auto told = [=, this](const Reply& reply) {
        if (!reply.isAnswer() || !reply("server_list").exists())
            return moduleManager().goTitle(); // which asks once more
        storeTree()["login"]["key"] = reply("key").text();
        if (login::empires(reply("server_list")).empty() && moduleManager().sentTo(account) != Provider::Guest)
            return tellWhereItWent(account);
        moduleManager().forgetMove(account);
        next();
    };
    login::with(holder, account).send({this, told}, false);
}

/// After a link without an answer, which leaves the empire where it was.
void ProviderPopup::findLink(Provider provider)
{
    const std::string account = ownAccount();
    const auto found = [=](const Reply& reply) {
        if (std::to_string(login::found(reply).id()) != account)
            return;
        moduleManager().noteMove(account, provider);
        tellWhereItWent(account);
    };
    lookup(provider).send({this, found}, false);
}

static std::string tellingProvider(const char* key, const std::string& account)
{
    const bool isGoogle = moduleManager().sentTo(account) == SignInProvider::Google;
    return filled(term(key), {{"{{provider}}", term(isGoogle ? "googleplay" : "facebook")}});
}

static Callback<> followEmpire(const std::string& account)
{
    return {&moduleManager(), [account, provider = moduleManager().sentTo(account)] {
                moduleManager().forgetMove(account);
                takeFromGuest(account);
                moduleManager().signInByItself(provider);
                moduleManager().goTitle();
            }};
}

void ProviderPopup::tellWhereItWent(const std::string& account)
{
    withdrawError();
    commonPopup1({.body = tellingProvider("msg_empire_sent", account),
                  .button0 = term("button_sign_in"),
                  .onButton0 = followEmpire(account)});
}

void ProviderPopup::askAboutGuests(const Callback<>& foundAnother)
{
    const std::string guest = session().deviceId;
    commonPopup2({.body = tellingProvider("msg_guest_empire_sent", guest),
                  .button0 = term("button_sign_in"),
                  .button1 = term("button_new_empire"),
                  .backKeyOnlyCloses = true,
                  .onButton0 = followEmpire(guest),
                  .onButton1 = foundAnother});
}

void ProviderPopup::rememberProvider(Provider provider)
{
    for (const Provider other : {Provider::Facebook, Provider::Google})
        if (other != provider)
            moduleManager().signOut(other);
    moduleManager().signInByItself(provider);
}
