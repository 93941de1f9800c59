// What the hub asks before it opens a feature, as far as that feature has no file of its own here.

#include "practice/world/Hub.h"

#include <fstream>
#include <sstream>

namespace
{
// Read as binary, so that pictures arrive unchanged. A file that cannot be opened gives an empty
// text.
std::string contentOf(const std::string& path)
{
    std::ostringstream bytes;
    bytes << std::ifstream(path, std::ios::binary).rdbuf();
    return bytes.str();
}

std::string board(const World::Settings& settings, const std::string& host)
{
    const std::string placeholder = "{host}";
    std::string text = contentOf(settings.startFolder + "/world/announcements.tsv");
    // The search goes on behind the inserted host, so a host that contained the placeholder itself
    // could not keep the loop going. With a host of 9 characters put in at 10, it continues at 19.
    for (size_t at = 0; (at = text.find(placeholder, at)) != std::string::npos; at += host.size())
        text.replace(at, placeholder.size(), host);
    return text;
}

Json::Value withInventory(Empire& empire)
{
    Json::Value data;
    data["inventory"] = empire["C14000"]["inventory"];
    return data;
}

PracticeReply expedition(Empire& empire, const PracticeRequest&)
{
    Json::Value data = withInventory(empire);
    // Zeros and an empty hero list stand for no expedition under way.
    for (const char* field : {"status", "left_time", "item_t", "item_e", "item_r", "credit"})
        data["exped_info"][field] = 0;
    data["exped_info"]["hero"] = Json::arrayValue;
    return data;
}

PracticeReply campaign(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["step"] = empire["C01200"]["step"];
    return data;
}

PracticeReply pursuit(Empire& empire, const PracticeRequest&)
{
    PracticeReply reply = withInventory(empire);
    // This goes into "more" and not into the data, unlike the inventory.
    reply.more["conquer"]["status"] = empire.info()["user"]["conquer"];
    return reply;
}

PracticeReply raceWar(Empire&, const PracticeRequest&)
{
    Json::Value data;
    data["rwm"]["contribute"] = 0;
    data["rwm"]["rank"] = 0;
    data["rank_history"] = Json::arrayValue;
    return data;
}

PracticeReply warReward(Empire& empire, const PracticeRequest&)
{
    constexpr int kGold = 50000, kMinerals = 40000, kMedals = 30;
    Json::Value& waits = empire.info()["rws"]["reward"];
    // The reward is there only while this number is positive. It is set to 0 before anything is
    // paid out, so a second request is refused.
    if (waits.asInt() <= 0)
        return PracticeReply::refuse("105");
    waits = 0;
    empire.gain({.gold = kGold, .mineral = kMinerals});
    // The medals are counted with the user and not among the goods, so they are added by hand.
    Json::Value& medals = empire.info()["user"]["medal_num"];
    medals = medals.asInt() + kMedals;

    Json::Value data;
    // Rank and points are the same for everybody; no war is reckoned up for them.
    data["step"] = 12;    // the rank
    data["step2"] = 4800; // the points
    data["gold"] = kGold;
    data["mineral"] = kMinerals;
    data["mark"]["num"] = std::to_string(kMedals);
    return data;
}

// Passes on what is stored with the campaign's data, without changing it.
PracticeReply versusEvent(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["vsevent"] = empire["C01200"]["vsevent"];
    return data;
}

/// No blockade has been run and no event is under way.
PracticeReply notBegun(Empire& empire, const PracticeRequest&)
{
    return withInventory(empire);
}

const Answers kAnswers{
    {"A02201", expedition},  {"A17000", campaign}, {"A07700", pursuit},  {"A07010", raceWar},  {"A07020", warReward},
    {"A02320", versusEvent}, {"A07800", notBegun}, {"A02301", notBegun}, {"A02304", notBegun},
};
} // namespace

// The content is written only when the result is true. A picture whose file is missing still
// counts as answered, with empty content.
bool hubPage(const World::Settings& settings, const PracticeRequest& request, std::string& content)
{
    const std::string& path = request.path;
    // Whatever name stands between the two parts, the same board is sent, with the host of this
    // request filled in.
    if (path.starts_with("/announcement/real/") && path.ends_with(".tsv"))
        content = board(settings, request.host);
    else if (path == "/announcement/welcome.jpg")
        content = contentOf(settings.dataFolder + "/../img/bg/practice_news_1.jpg");
    else if (path == "/announcement/war.jpg")
        content = contentOf(settings.dataFolder + "/../img/bg/practice_news_2.jpg");
    else if (path == "/community.html")
        content = "<html><body><h1>The officers' mess</h1>Nobody else is in the practice galaxy.</body></html>";
    else
        return false;
    return true;
}
