// The shops of the conquest, the league and the drop event. Each is paid in items and hands a reward out once.

#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Tally.h"
#include "practice/shared/TimedEvents.h"
#include "practice/world/Heroes.h"
#include "practice/world/Trons.h"

#include <algorithm>

namespace
{
constexpr int kLeaguePoints = 106, kBounty = 107, kTrophy = 108;
constexpr const char* kConquest = "vqdata_pursuitmarket";
constexpr const char* kLeague = "vqdata_leaguemarket";
constexpr const char* kDropEvent = "vqdata_dropevent";

/// The rewards of a shop's file that the empire has had.
Json::Value& takenFrom(Empire& empire, const char* file)
{
    Json::Value& taken = empire["exchanged"][file];
    // A file nobody has bought from yet reads as null and is made an empty array here. The result
    // is a reference into the empire's own data, so what callers append or clear stays changed.
    return taken.isArray() ? taken : taken = Json::arrayValue;
}

/// Those, and unique heroes who serve the empire.
Json::Value goneFrom(Empire& empire, const char* file)
{
    // This is a copy, so the heroes appended below never enter the stored list. A hero's reward
    // counts as gone while the hero serves, even if it came from somewhere else.
    Json::Value gone = takenFrom(empire, file);
    for (const pugi::xpath_node& found : empire.tables().file(file).select_nodes(".//rewarddata[heroid]"))
        if (find(empire["C16000"]["hero_list"], "collection_id", number(found.node(), "heroid")))
            gone.append(whole(number(found.node(), "rid")));
    return gone;
}

// Makes an ordinary tron first, then overwrites its skill and options with those of the special
// form. False means that no tron was added, which exchange() reports as a lack of room.
bool grantSpecialTron(Empire& empire, int64_t id)
{
    const pugi::xml_node form =
        formFor(empire.tables().record("vqdata_tronspecial", id).child("trondatas"), empire.level());
    const Json::Value granted =
        grantTron(empire, static_cast<int>(number(form, "type")), static_cast<int>(number(form, "grade")),
                  static_cast<int>(number(form, "level")));
    // What grantTron() gave is held as a separate value, so the tron in the empire's list has to
    // be found by its id before it can be changed.
    Json::Value* tron = granted.isNull() ? nullptr : find(empire["C16100"]["tron_list"], "id", granted["id"].asInt64());
    if (!tron)
        return false;
    (*tron)["skill"] = whole(number(form, "ability"));
    (*tron)["option"] = Json::arrayValue;
    // An option without a type is skipped and leaves no gap: a form with op1 and op3 gives a list
    // of two entries.
    for (const std::string option : {"op1", "op2", "op3"}) {
        if (!form.child((option + "_type").c_str()))
            continue;
        Json::Value& entry = (*tron)["option"].append(Json::objectValue);
        entry["id"] = text(form, (option + "_type").c_str());
        entry["val"] = text(form, (option + "_value").c_str());
    }
    return true;
}

// The common path of all three shops: find the reward, check that it is still to be had, take the
// price, note it as taken, hand it out.
PracticeReply exchange(Empire& empire, const char* file, int64_t rid)
{
    // The search visits nodes at every depth of the file, so those without a rid child are ruled
    // out before the numbers are compared.
    const pugi::xml_node reward = empire.tables().file(file).find_node(
        [=](const pugi::xml_node& node) { return node.child("rid") && number(node, "rid") == rid; });
    if (!reward || holds(goneFrom(empire, file), rid))
        return PracticeReply::refuse(refusal::kGone);
    // pay() gives an empty string on success. With needitem 107 and a price of 50, fifty of item
    // 107 are asked for.
    if (!empire.pay({.item = static_cast<int>(number(reward, "needitem")), .itemNumber = number(reward, "price")})
             .empty())
        return PracticeReply::refuse(refusal::kTooFewPoints);
    // Noted only after the payment, so a buyer with too few points still finds the reward on the
    // shelf.
    takenFrom(empire, file).append(whole(rid));
    if (reward.child("heroid"))
        welcome(empire, empire.recruit(static_cast<int>(number(reward, "heroid"))));
    if (reward.child("tronid") && !grantSpecialTron(empire, number(reward, "tronid")))
        return PracticeReply::refuse(refusal::kTronsFull);
    // Hero, tron and goods don't exclude each other; one reward may bring all of them.
    empire.gain({.crystal = number(reward, "crystal"),
                 .item = static_cast<int>(number(reward, "item")),
                 .itemNumber = number(reward, "item_num")});
    Json::Value data;
    data["step"] = whole(rid);
    return data;
}

Answers::Answer counterOf(const char* file)
{
    // The lambda keeps only the pointer to the file's name, so the name must outlive it, as the
    // constants above do.
    return
        [=](Empire& empire, const PracticeRequest& request) { return exchange(empire, file, request.number("rid")); };
}

PracticeReply conquestShop(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["step"] = whole(empire.itemNumber(kBounty));
    data["step2"] = whole(empire.itemNumber(kTrophy));
    data["id_list"] = goneFrom(empire, kConquest);
    return data;
}

PracticeReply leagueShop(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["step"] = whole(empire.itemNumber(kLeaguePoints));
    data["id_list"] = goneFrom(empire, kLeague);
    return data;
}

// --- The drop event ---

PracticeReply dropEvent(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["inventory"] = empire["C14000"]["inventory"];
    data["id_list"] = goneFrom(empire, kDropEvent);
    return data;
}

PracticeReply dropEventReward(Empire& empire, const PracticeRequest& request)
{
    // The phase kDropEnds itself still trades; refusals begin with the phase after it.
    if (kTimedEvents.turn(empire).phase > kDropEnds)
        return PracticeReply::refuse(refusal::kEventOver);
    return exchange(empire, kDropEvent, request.number("rid"));
}

/// Each time it comes round, its shelves are full again.
void announceEvent(Empire& empire, int64_t)
{
    // Indexed by the phase, so it needs one entry for each: phase 2 gives status 3, phase 3 gives
    // 11. A further phase would read past the end.
    constexpr int kStatusOfPhase[] = {1, 2, 3, 11, 12, 13};
    const Schedule::Turn turn = kTimedEvents.turn(empire);
    empire["dropevent"]["status"] = kStatusOfPhase[turn.phase];
    empire["dropevent"]["left"] = whole(turn.left);
    // The round is stored beside the lists of taken rewards, so the clearing happens once a round
    // and not at each call. Before anything is stored it reads as 0. The conquest and league lists
    // are left alone.
    if (Json::Value& round = empire["exchanged"]["round"]; round.asInt64() != turn.round) {
        round = whole(turn.round);
        takenFrom(empire, kDropEvent).clear();
    }
}

const Answers kExchangeAnswers{
    {"A07707", conquestShop}, {"A07708", counterOf(kConquest)}, {"A06011", leagueShop}, {"A06012", counterOf(kLeague)},
    {"A02301", dropEvent},    {"A02302", dropEventReward},
};
const FeatureHooks kExchangeHooks("exchanges", {.passTime = announceEvent});
} // namespace
