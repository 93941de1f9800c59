// What anybody may see of an empire.

#include "practice/shared/Rivals.h"
#include "practice/world/World.h"

namespace
{
int rankOf(Empire& empire, int64_t id)
{
    const auto ranks = ranking(empire, asRival(empire).fame, [](const Rival& rival) { return rival.fame; });
    const auto place = std::ranges::find(ranks, id, [](const Ranked& ranked) { return ranked.who.id; });
    return place == ranks.end() ? 0 : place->rank;
}

PracticeReply profile(Empire& empire, const PracticeRequest& request)
{
    const Rival own = asRival(empire);
    const Rival* who = request.number("tid") == own.id ? &own : rival(request.number("tid"));
    if (!who)
        return PracticeReply::refuse("101");

    Json::Value data;
    data["info"]["e_id"] = whole(who->id);
    data["info"]["name"] = escape(who->name);
    data["info"]["level"]["cur"] = who->level;
    data["info"]["r_id"] = who->race;
    data["record"]["rank"] = rankOf(empire, who->id);
    for (const char* wins : {"a_win", "d_win"})
        data["record"][wins] = whole(who->figure(wins, who->level, 6 * who->level));
    for (const char* losses : {"a_lose", "d_lose"})
        data["record"][losses] = whole(who->figure(losses, 0, 3 * who->level));
    data["planet_point"] = whole(who->planetPoints);
    data["title"] = who->title;
    data["title_num"] = who == &own ? whole(empire["C18001"]["id_list"].size())
                                    : whole(who->figure("titles", who->title > 0, 1 + who->level / 4));
    return data;
}

const Answers kAnswers{{"A01300", profile}};
} // namespace
