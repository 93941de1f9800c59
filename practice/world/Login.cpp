#include "core/Format.h"
#include "practice/world/Request.h"
#include "practice/world/World.h"

/// Each galaxy has an address of its own, as real servers do: an empire is founded where the request went.
static const std::string kGalaxyPath = "/galaxy";

static int galaxyOf(const PracticeRequest& request)
{
    return request.path.starts_with(kGalaxyPath) ? std::atoi(request.path.c_str() + kGalaxyPath.size()) : 0;
}

/// Whoever knocks is let in, and told where the account's empires are.
static PracticeReply signIn(World& world, const PracticeRequest& request)
{
    const std::string account = request.text("uuid");
    world.accounts().welcome(account);
    PracticeReply reply;
    reply.isOnlyAQuestion = true;
    Json::Value& data = reply.data;
    data["key"] = "practice";
    for (const pugi::xml_node& record : world.tables().file("vqdata_setting").child("server_info").children()) {
        Json::Value server;
        const int id = static_cast<int>(number(record, "id"));
        server["id"] = id;
        server["name"] = text(record, "name");
        server["addr"] = "http://" + request.host + kGalaxyPath + std::to_string(id);
        server["empire_id"] = static_cast<Json::Int64>(world.accounts().empireOf(account, id));
        server["status"] = number(record, "enter") == 1 ? 1 : 2;
        data["server_list"].append(server);
    }
    return reply;
}

/// The account of a sign-in provider, "ggl:123": the endpoint ends in the provider's name, and each names its id anew.
static std::string providerAccount(const PracticeRequest& request)
{
    const size_t from = request.path.rfind('_') + 1;
    std::string account = request.path.substr(from, request.path.rfind('.') - from) + ":";
    for (const char* name : {"gid", "aid", "yid", "qid", "did"})
        account += request.text(name);
    return account;
}

static PracticeReply findAccount(World& world, const PracticeRequest& request)
{
    Json::Value data;
    data["step"] = static_cast<Json::Int64>(world.accounts().linkedTo(providerAccount(request)));
    return data;
}

/// A publisher's players never tell the server which game account is theirs: it gives them one when they first ask.
static PracticeReply findOrOpenAccount(World& world, const PracticeRequest& request)
{
    const std::string provider = providerAccount(request);
    if (!world.accounts().linkedTo(provider))
        world.accounts().link(provider, world.accounts().unusedNumber());
    return findAccount(world, request);
}

static PracticeReply linkAccount(World& world, const PracticeRequest& request)
{
    world.accounts().link(providerAccount(request), request.longNumber("uuid"));
    return {};
}

/// Whether an id has a game account: one of its own, or one that was linked to it.
static PracticeReply checkAccount(World& world, const PracticeRequest& request)
{
    const std::string id = request.text("uuid");
    Json::Value data;
    data["result"] = world.accounts().hasEmpire(id) || world.accounts().linkedTo("apple:" + id) ? 1 : 0;
    return data;
}

static PracticeReply renameAccount(World& world, const PracticeRequest& request)
{
    const bool done = world.accounts().rename(request.text("uuid"), request.text("uuid2"));
    return done ? PracticeReply() : PracticeReply::refuse(refusal::kNotPossible);
}

static PracticeReply foundEmpire(World& world, const PracticeRequest& request)
{
    const std::string name = urlDecode(base64Decode(request.text("empire_name")));
    const std::string account = request.text("uuid");
    const int race = static_cast<int>(request.number("race_id")), server = galaxyOf(request);
    if (name.empty() || race < 1 || race > 2 || server < 1 || account.empty() ||
        world.accounts().empireOf(account, server))
        return PracticeReply::refuse(refusal::kNotPossible);
    Json::Value data;
    data["empire_id"] = static_cast<Json::Int64>(world.found(server, name, race, account));
    return data;
}

static const GateAnswers kLoginAnswers{
    {"A01030", signIn},
    {"A01031", signIn},
    {"A01035", signIn},
    {"A01041", signIn},
    {"A01051", signIn},
    {"A01060", signIn},
    {"A01070", signIn},
    {"A01033", findAccount},
    {"A01036", findAccount},
    {"A01072", findAccount},
    {"A01042", findOrOpenAccount},
    {"A01052", findOrOpenAccount},
    {"A01032", linkAccount},
    {"A01037", linkAccount},
    {"A01071", linkAccount},
    {"A01002", checkAccount},
    {"A01003", renameAccount},
    {"A01100", foundEmpire},
};
