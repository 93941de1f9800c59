#pragma once

#include "bridge/VeskModuleManager.h"
#include "core/HttpGet.h"

/// One question to the login server.
struct LoginRequest {
    std::string id;
    std::string page; ///< "fb" stands for "/_login_lib/_login_fb.php"
    std::vector<Argument> arguments;
    /// The account that the sign-in state's trace notes; the first argument when empty.
    std::string traced{};

    void send(const ReplyHandler& handler, bool showErrors) const;
};

/// All that the login server is asked, filled with what the providers have reported.
namespace login
{
/// Signs in with the game account of a provider's user, or with another that is known to be theirs.
LoginRequest with(SignInProvider provider);
LoginRequest with(SignInProvider provider, const std::string& uuid);
/// Looks for the game account of a provider's user.
LoginRequest find(SignInProvider provider);
/// Whether an id has a game account.
LoginRequest check(const std::string& uuid);
/// The find of these two: the account or a flag; absent when the reply doesn't say.
JsonView found(const Reply& reply);

/// Gives a provider's user a game account.
LoginRequest link(SignInProvider provider, const std::string& uuid);
/// The empires in the "server_list" of a login's reply.
std::vector<int64_t> empires(const JsonView& servers);
/// A game account goes on under another id.
LoginRequest update(const std::string& uuid, const std::string& uuid2);
/// DMM's users have one whose id follows from theirs.
std::string dmmAccount();

/// The login server of the server type, which only developers change.
void serverSet();
/// The live server has sent this game to the test server (error 153), for as long as it runs.
void forceTestServer();
} // namespace login
