#include "practice/world/Request.h"
#include "practice/world/World.h"

static std::string base64Decode(const std::string& text)
{
    static const std::string alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string plain;
    unsigned bits = 0;
    int count = 0;
    for (const char c : text) {
        const size_t value = alphabet.find(c);
        if (value == std::string::npos)
            break;
        bits = bits << 6 | static_cast<unsigned>(value);
        count += 6;
        if (count >= 8) {
            count -= 8;
            plain += static_cast<char>(bits >> count & 0xff);
        }
    }
    return plain;
}

/// Whoever knocks is let in, and told where the player's empires are.
static PracticeReply signIn(World& world, const PracticeRequest& request)
{
    Json::Value data;
    data["key"] = "practice";
    for (const pugi::xml_node& record : world.tables().file("vqdata_setting").child("server_info").children()) {
        Json::Value server;
        const int id = static_cast<int>(number(record, "id"));
        server["id"] = id;
        server["name"] = text(record, "name");
        server["addr"] = "http://" + request.host;
        server["empire_id"] = static_cast<Json::Int64>(world.empireOn(id));
        server["status"] = number(record, "enter") == 1 ? 1 : 2;
        data["server_list"].append(server);
    }
    return data;
}

/// The account of a sign-in provider: its id stands under another name for each of them.
static std::string providerAccount(const PracticeRequest& request)
{
    for (const char* name : { "gid", "aid", "yid", "qid", "did", "uuid2" })
        if (!request.text(name).empty())
            return request.text(name);
    return request.text("uuid");
}

static PracticeReply findAccount(World& world, const PracticeRequest& request)
{
    const auto link = world.links().find(providerAccount(request));
    Json::Value data;
    data["step"] = static_cast<Json::Int64>(link == world.links().end() ? 0 : link->second);
    data["result"] = link == world.links().end() ? 0 : 1;
    return data;
}

static PracticeReply linkAccount(World& world, const PracticeRequest& request)
{
    world.links()[providerAccount(request)] = request.number("uuid");
    return {};
}

static PracticeReply foundEmpire(World& world, const PracticeRequest& request)
{
    // The name arrives escaped once more inside its wrapping.
    const std::string name = readRequest("?name=" + base64Decode(request.text("empire_name"))).text("name");
    const int race = static_cast<int>(request.number("race_id"));
    if (name.empty() || race < 1 || race > 2)
        return PracticeReply::refuse("105");
    // The newest galaxy is where new empires begin.
    const int server = world.empireOn(2) ? 1 : 2;
    if (world.empireOn(server))
        return PracticeReply::refuse("105");
    Json::Value data;
    data["empire_id"] = static_cast<Json::Int64>(world.found(server, name, race));
    return data;
}

static const GateAnswers kAnswers {
    { "A01030", signIn }, { "A01031", signIn }, { "A01035", signIn }, { "A01041", signIn }, { "A01051", signIn },
    { "A01060", signIn }, { "A01070", signIn },
    { "A01002", findAccount }, { "A01033", findAccount }, { "A01036", findAccount }, { "A01042", findAccount },
    { "A01052", findAccount }, { "A01062", findAccount }, { "A01072", findAccount },
    { "A01003", linkAccount }, { "A01032", linkAccount }, { "A01037", linkAccount }, { "A01071", linkAccount },
    { "A01100", foundEmpire },
};
