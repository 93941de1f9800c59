#include "title/LoginRequests.h"

#include "core/Addresses.h"
#include "core/Session.h"
#include "engine/services/Log.h"
#include "startup/StartRecord.h"

namespace
{
constexpr int kProtocolVersion = 31400;
constexpr int kTestServer = 0, kLiveServer = 1, kSecondTestServer = 2;
constexpr const char *kDmmPrefix = "900000000", *kDmmSuffix = "9";

using Arguments = std::vector<Argument>;

/// In the order of `SignInProvider`. The pages disagree on what they call a user's id.
constexpr struct {
    const char* page;
    const char *login, *id;
    const char *find, *link, *idToFind;
} kRequests[] = {
    {"fb", "A01030"},
    {"fb", "A01030"},
    {"ggl", "A01031", "gid", "A01033", "A01032", "gid"},
    {"amzn", "A01035", "aid", "A01036", "A01037", "gid"},
    {"ysdk", "A01041", "yid", "A01042", "", "yid"},
    {"qsdk", "A01051", "qid", "A01052", "", "qid"},
    {"dmm", "A01060", "did", "A01062", "", "did"},
    {"apple", "A01070", "aid", "A01072", "A01071", "aid"},
};
const auto& row(SignInProvider provider)
{
    return kRequests[static_cast<size_t>(provider)];
}

Arguments proofOf(SignInProvider provider, const char* idName)
{
    const VeskModuleManager& known = moduleManager();
    const ProviderAccount& user = known.at(provider);
    Arguments proof{{idName, provider == SignInProvider::Google ? known.getGameCenterId(true) : user.id},
                    {"token", user.token}};
    if (provider == SignInProvider::Ysdk)
        proof.emplace_back("ch", known.getYsdkChannelNum());
    if (provider == SignInProvider::Qsdk)
        proof.emplace_back("ch", known.getQsdkChannelNum());
    return proof;
}

Arguments account(const std::string& uuid, Arguments more = {})
{
    more.insert(more.begin(), {"uuid", uuid});
    return more;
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
LoginRequest with(SignInProvider provider)
{
    return with(provider, moduleManager().accountOf(provider));
}

LoginRequest with(SignInProvider provider, const std::string& uuid)
{
    Arguments proof;
    if (provider == SignInProvider::Facebook)
        proof = {{"token", moduleManager().getAccessToken()}};
    else if (provider != SignInProvider::Guest)
        proof = proofOf(provider, row(provider).id);
    if (provider == SignInProvider::Dmm)
        proof.emplace_back("passcode", moduleManager().mDmmPassCode);
    return {row(provider).login, row(provider).page, account(uuid, proof)};
}

LoginRequest find(SignInProvider provider)
{
    const std::string& user = moduleManager().at(provider).id;
    if (provider == SignInProvider::Facebook) // an account of its own
        return check(user);
    return {row(provider).find, std::string("find_") + row(provider).page, proofOf(provider, row(provider).idToFind),
            user};
}

LoginRequest check(const std::string& uuid)
{
    return {"A01002", "check", account(uuid)};
}

JsonView found(const Reply& reply)
{
    return reply.isAnswer() ? reply(reply.id() == "C01002" ? "result" : "step") : JsonView();
}

std::vector<int64_t> empires(const JsonView& servers)
{
    std::vector<int64_t> found;
    for (const JsonView server : servers)
        if (const int64_t empire = server.at("empire_id").id())
            found.push_back(empire);
    return found;
}

LoginRequest link(SignInProvider provider, const std::string& uuid)
{
    const VeskModuleManager& known = moduleManager();
    if (provider == SignInProvider::Facebook)
        return update(uuid, known.getFaceBookId());
    return {row(provider).link, std::string("update_") + row(provider).page,
            account(uuid, proofOf(provider, row(provider).idToFind)),
            provider == SignInProvider::Google ? known.getGameCenterId(true) : uuid};
}

LoginRequest update(const std::string& uuid, const std::string& uuid2)
{
    return {"A01003", "update", account(uuid, {{"uuid2", uuid2}}), uuid2};
}

std::string dmmAccount()
{
    return kDmmPrefix + moduleManager().at(SignInProvider::Dmm).id + kDmmSuffix;
}

static void useServer(bool test)
{
    session().loginBase = addressOf(test ? Server::TestLogin : Server::Login);
    session().protocolVersion = kProtocolVersion;
    session().testServer = test;
}

void serverSet()
{
    const Session& state = session();
    const int type = state.testLoginForced ? kTestServer : state.serverType;
    if (type == kTestServer || type == kLiveServer || type == kSecondTestServer)
        useServer(type != kLiveServer);
    traceLine("http_version=%d test_server=%s", state.protocolVersion, state.testServer ? "true" : "false");
}

void forceTestServer()
{
    useServer(true);
    session().testLoginForced = true;
}
} // namespace login
