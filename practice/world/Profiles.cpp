// The public face of an empire.

#include "practice/world/Profiles.h"

#include "engine/services/Http.h"
#include "practice/shared/Rivals.h"
#include "practice/shared/Tally.h"

namespace
{
std::vector<Ranked> byPlanetPoints(Empire& empire)
{
    return ranking(empire, asRival(empire).planetPoints, [](const Rival& rival) { return rival.planetPoints; });
}

int rankOf(Empire& empire, int64_t id)
{
    return rankIn(byPlanetPoints(empire), id);
}

Json::Value battlesOf(Empire& empire, const Rival& who)
{
    // An id that no rival has is the player's own, so the true record is used.
    if (!rival(who.id))
        return ownRecord(empire);
    Json::Value record;
    // A rival's figures are kept within bounds set by its level: at level 10, 10 to 60 wins and 0
    // to 30 losses of each kind.
    for (const char* wins : {"a_win", "d_win"})
        record[wins] = whole(who.trait(wins, who.level, 6 * who.level));
    for (const char* losses : {"a_lose", "d_lose"})
        record[losses] = whole(who.trait(losses, 0, 3 * who.level));
    return record;
}

PracticeReply profile(Empire& empire, const PracticeRequest& request)
{
    // Kept in a variable because who may point to it, and that address later tells the player from
    // a rival.
    const Rival own = asRival(empire);
    const Rival* who = request.number("tid") == own.id ? &own : rival(request.number("tid"));
    if (!who)
        return PracticeReply::refuse(refusal::kNoSuchEmpire);

    Json::Value data;
    data["info"]["e_id"] = whole(who->id);
    data["info"]["name"] = escapeQuery(who->name);
    data["info"]["level"]["cur"] = who->level;
    data["info"]["r_id"] = who->race;
    data["record"] = battlesOf(empire, *who);
    data["record"]["rank"] = rankOf(empire, who->id);
    data["planet_point"] = whole(who->planetPoints);
    data["title"] = who->title;
    // The player's titles are counted. A rival that wears one has at least one, and at level 20
    // six at most.
    data["title_num"] = who == &own ? whole(empire["C18001"]["id_list"].size())
                                    : whole(who->trait("titles", who->title > 0, 1 + who->level / 4));
    return data;
}

PracticeReply rankList(Empire& empire, const PracticeRequest&)
{
    constexpr int kListed = 50;
    Json::Value data;
    // The player's own rank is given even when it lies beyond the fifty listed.
    data["step"] = rankOf(empire, asRival(empire).id);
    for (const auto& [rank, points, who] : byPlanetPoints(empire)) {
        // Stopping here relies on the ranking being in order of rank.
        if (rank > kListed)
            break;
        Json::Value place;
        place["R"] = rank;
        place["N"] = who.name;
        place["L"] = who.level;
        place["W"] = battlesOf(empire, who)["a_win"];
        place["A"] = std::to_string(points);
        place["P"] = who.race;
        place["T"] = who.title;
        data["rank_list"].append(place);
    }
    return data;
}

const Answers kProfileAnswers{{"A01300", profile}, {"A07600", rankList}};
} // namespace

Json::Value ownRecord(Empire& empire)
{
    // "battles" includes the wins, so 10 battles with 7 wins leave 3 losses.
    const int64_t wins = counted(empire, "wins"), losses = counted(empire, "battles") - wins;
    // A copy, so the counted attacks are added for this answer alone and do not pile up in the
    // stored record. Defences are already counted there by report and get nothing added.
    Json::Value record = empire["record"];
    for (const auto& [figure, more] : {std::pair{"a_win", wins}, {"a_lose", losses}, {"d_win", 0}, {"d_lose", 0}})
        record[figure] = whole(record[figure].asInt64() + more);
    record["rank"] = rankOf(empire, asRival(empire).id);
    return record;
}
