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

/// All that the login server is asked, filled with what the providers have reported. "find" looks for the game account
/// of a provider's account, "link" gives it one.
namespace login
{
LoginRequest guest();
LoginRequest facebook();
LoginRequest google();
LoginRequest amazon();
LoginRequest ysdk();
LoginRequest qsdk();
LoginRequest dmm();
LoginRequest apple();

LoginRequest findGoogle();
LoginRequest findAmazon();
LoginRequest findYsdk();
LoginRequest findQsdk();
LoginRequest findApple();
/// Whether an id has a game account.
LoginRequest check(const std::string& uuid);
/// What these have found: the account or a flag; absent when the reply doesn't say.
JsonView found(const Reply& reply);

LoginRequest linkGoogle(const std::string& uuid);
LoginRequest linkAmazon(const std::string& uuid);
LoginRequest linkApple(const std::string& uuid);
/// A game account goes on under another id.
LoginRequest update(const std::string& uuid, const std::string& uuid2);

void useServer(bool test);
/// The live server has sent this game to the test server (error 153), for as long as it runs.
void forceTestServer();
} // namespace login
