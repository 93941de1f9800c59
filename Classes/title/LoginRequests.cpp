#include "title/LoginRequests.h"

#include "core/Addresses.h"
#include "core/Session.h"
#include "startup/StartRecord.h"

namespace
{
constexpr int kProtocolVersion = 31400;
constexpr const char *kDmmPrefix = "900000000", *kDmmSuffix = "9";

using Arguments = std::vector<Argument>;

Arguments googleAccount()
{
    return {{"gid", moduleManager().mGoogleId}, {"token", moduleManager().mGoogleToken}};
}

/// The pages disagree on what they call the id.
Arguments amazonAccount(const char* idName)
{
    return {{idName, moduleManager().mAmazonId}, {"token", moduleManager().mAmazonToken}};
}

Arguments ysdkAccount()
{
    const VeskModuleManager& known = moduleManager();
    return {{"yid", known.mYsdkOpenId}, {"token", known.mYsdkToken}, {"ch", known.getYsdkChannelNum()}};
}

Arguments qsdkAccount()
{
    const VeskModuleManager& known = moduleManager();
    return {{"qid", known.mQsdkId}, {"token", known.mQsdkToken}, {"ch", known.getQsdkChannelNum()}};
}

Arguments dmmAccount()
{
    return {{"did", moduleManager().mDmmId}, {"token", moduleManager().mDmmToken}};
}

Arguments appleAccount()
{
    return {{"aid", moduleManager().mAppleId}, {"token", moduleManager().mAppleToken}};
}

Arguments with(const std::string& uuid, Arguments account)
{
    account.insert(account.begin(), {"uuid", uuid});
    return account;
}
} // namespace

void LoginRequest::send(const ReplyHandler& handler, bool showErrors) const
{
    startRecord().waits();
    moduleManager().uuidChecker(id, traced.empty() ? arguments.front().value : traced);
    const std::string address = serverAddress(session().loginBase, "/_login_lib/_login_" + page + ".php", arguments);
    HttpGet::getInstance()->send(id, address, handler, {.showErrors = showErrors});
}

namespace login
{
// clang-format off
LoginRequest guest()    { return {"A01030", "fb",    with(session().deviceId, {})}; }
LoginRequest facebook() { return {"A01030", "fb",    with(moduleManager().mFacebookId, {{"token", moduleManager().getAccessToken()}})}; }
LoginRequest google()   { return {"A01031", "ggl",   with(moduleManager().getGoogleLinkedID(), googleAccount())}; }
LoginRequest amazon()   { return {"A01035", "amzn",  with(moduleManager().getAmazonLinkedID(), amazonAccount("aid"))}; }
LoginRequest ysdk()     { return {"A01041", "ysdk",  with(moduleManager().getYsdkLinkedID(moduleManager().mYsdkOpenId), ysdkAccount())}; }
LoginRequest qsdk()     { return {"A01051", "qsdk",  with(moduleManager().getQsdkLinkedID(moduleManager().mQsdkId), qsdkAccount())}; }
LoginRequest apple()    { return {"A01070", "apple", with(moduleManager().getAppleLinkedID(), appleAccount())}; }

LoginRequest findGoogle() { return {"A01033", "find_ggl",   googleAccount(), moduleManager().mGoogleIdTagged}; }
LoginRequest findAmazon() { return {"A01036", "find_amzn",  amazonAccount("gid")}; }
LoginRequest findYsdk()   { return {"A01042", "find_ysdk",  ysdkAccount()}; }
LoginRequest findQsdk()   { return {"A01052", "find_qsdk",  qsdkAccount()}; }
LoginRequest findApple()  { return {"A01072", "find_apple", appleAccount()}; }
LoginRequest check(const std::string& uuid) { return {"A01002", "check", with(uuid, {})}; }

LoginRequest linkGoogle(const std::string& uuid) { return {"A01032", "update_ggl",   with(uuid, googleAccount()), moduleManager().mGoogleId}; }
LoginRequest linkAmazon(const std::string& uuid) { return {"A01037", "update_amzn",  with(uuid, amazonAccount("gid"))}; }
LoginRequest linkApple(const std::string& uuid)  { return {"A01071", "update_apple", with(uuid, appleAccount())}; }
LoginRequest update(const std::string& uuid, const std::string& uuid2) { return {"A01003", "update", with(uuid, {{"uuid2", uuid2}}), uuid2}; }
// clang-format on

JsonView found(const Reply& reply)
{
    return reply.isAnswer() ? reply(reply.id() == "C01002" ? "result" : "step") : JsonView();
}

LoginRequest dmm()
{
    Arguments arguments = with(kDmmPrefix + moduleManager().mDmmId + kDmmSuffix, dmmAccount());
    arguments.emplace_back("passcode", moduleManager().mDmmPassCode);
    return {"A01060", "dmm", arguments};
}

void useServer(bool test)
{
    session().loginBase = addressOf(test ? Server::TestLogin : Server::Login);
    session().protocolVersion = kProtocolVersion;
    session().testServer = test;
}

void forceTestServer()
{
    useServer(true);
    session().testLoginForced = true;
}
} // namespace login
