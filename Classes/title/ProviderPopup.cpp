#include "title/ProviderPopup.h"

#include "core/Waiting.h"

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
        if (!isOpen() || !account.exists())
            return;
        if (user != moduleManager().at(change.provider).id)
            empireExistCheck(change); // somebody else has signed in meanwhile
        else if (!change.moves)
            entered(change);
        else if (!account.flag())
            glueAccount(change, login::link(change.provider, ownAccount()));
        else if (change.provider == Provider::Apple)
            refused(change.provider); // its lookup may not tell the account
        else
            askWhoseItIs(change, reply.id() == "C01002" ? user : std::to_string(account.id()));
    };
    lookup(change.provider).send({this, found}, true);
}

/// Galaxies may count their empires alike.
static bool shareAnEmpire(const JsonView& servers, const JsonView& others)
{
    for (const JsonView server : servers)
        for (const JsonView other : others)
            if (server("empire_id").id() != 0 && server("empire_id").id() == other("empire_id").id() &&
                server("id").integer() == other("id").integer())
                return true;
    return false;
}

/// An account may have this very empire, since an answer that got lost, or none as yet.
void ProviderPopup::askWhoseItIs(Change change, const std::string& account)
{
    const auto told = [=, this](const Reply& reply) {
        if (!isOpen() || !reply.isAnswer() || !reply("server_list").exists())
            return;
        const JsonView there = reply("server_list");
        if (login::empires(there).empty())
            glueAccount(change, login::update(ownAccount(), account));
        else if (shareAnEmpire(there, store("C01030.server_list")))
            entered(change);
        else
            refused(change.provider);
    };
    login::with(change.provider, account).send({this, told}, true);
}

/// Without an answer only the login server knows where the empire is, so the title asks it.
void ProviderPopup::glueAccount(Change change, const LoginRequest& link)
{
    const std::string account = ownAccount();
    if (account.empty())
        return;
    if (link.id == "A01003")
        moduleManager().noteMove(account, change.provider);
    const auto answered = [=, this](const Reply& reply) {
        if (isOpen() && reply.isLost())
            return moduleManager().goTitle();
        if (!isOpen() || !reply.isAnswer())
            return;
        moduleManager().forgetMove(account);
        entered(change);
    };
    link.send({this, answered}, true);
}

void ProviderPopup::rememberProvider(Provider provider)
{
    for (const Provider other : {Provider::Facebook, Provider::Google})
        if (other != provider)
            moduleManager().signOut(other);
    moduleManager().signInByItself(provider);
}
