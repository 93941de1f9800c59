// The players who have brought others to the galaxy. Rivals never change, so what they have earned their referrer is
// posted once.

#include "engine/services/Http.h"
#include "practice/shared/Grants.h"
#include "practice/world/Friends.h"
#include "practice/world/World.h"

#include <utility>

namespace
{
constexpr int kReferralNotice = 31, kLevelReward = 32, kPurchaseReward = 33;
constexpr int kLevelsAStep = 10, kPurchaseCrystals = 50;

// Must rise by `empires`: sponsorBoard goes through the steps in order and looks only at the next
// one.
const struct {
    unsigned empires;
    Goods reward;
} kSponsorSteps[] = {
    {1, {.crystal = 20}},
    {3, {.item = 506, .itemNumber = 1}},
    {5, {.item = 507, .itemNumber = 1}},
    {10, {.crystal = 100}},
    {15, {.item = 433, .itemNumber = 1}},
    {20, {.crystal = 300}},
    {30, {.item = 503, .itemNumber = 1}},
};

// A rival counts as having paid from level 20 on.
bool hasPaid(const Rival& who)
{
    return who.level >= 2 * kLevelsAStep;
}

// A rival of level 25 brings the rewards for levels 10 and 20 and the one for a purchase. One
// below level 10 brings only the notice, so each rival is heard of in some way.
void postRewards(Empire& empire, const Rival& who)
{
    for (int level = kLevelsAStep; level <= who.level; level += kLevelsAStep)
        postGift(empire, kLevelReward, {level}, who.name);
    if (hasPaid(who))
        postGift(empire, kPurchaseReward, {kPurchaseCrystals}, who.name);
    if (who.level < kLevelsAStep)
        postGift(empire, kReferralNotice, {}, who.name);
}

PracticeReply referred(Empire& empire, const PracticeRequest&)
{
    // Marks the list as told and looks at the old value in one go. Only the first look posts
    // rewards; later ones just list the rivals.
    const bool isNews = !std::exchange(empire["referrals"]["told"], 1).asBool();
    Json::Value data;
    data["sponsor_list"] = Json::arrayValue;
    for (const Json::Value& id : empire["referrals"]["list"]) {
        const Rival& who = knownRival(id.asInt64());
        Json::Value row;
        row["id"] = id;
        row["name"] = escapeQuery(who.name);
        row["level"] = who.level;
        row["title"] = who.title;
        row["paid"] = hasPaid(who) ? 1 : 0;
        row["user_id"] = whole(userIdOf(who));
        data["sponsor_list"].append(row);
        if (isNews)
            postRewards(empire, who);
    }
    return data;
}

// Works once: the referrer must be a rival, and a sponsor other than 0 stays for good.
PracticeReply nameReferrer(Empire& empire, const PracticeRequest& request)
{
    Json::Value& sponsor = empire.info()["user"]["sponsor"];
    if (!rival(request.number("f_id")) || sponsor.asInt64() != 0)
        return PracticeReply::refuse(refusal::kNotPossible);
    sponsor = whole(request.number("f_id"));
    empire.gain({.crystal = empire.setting("crystal_referal")});
    return {};
}

/// Each look brings at most one step's reward, so that each is announced.
PracticeReply sponsorBoard(Empire& empire, const PracticeRequest&)
{
    const Json::Value list = empire["referrals"]["list"];
    int step = empire["referrals"]["step"].asInt(), grown = 0;
    // Counts the referred who have reached level 10. The number is only shown; the steps go by the
    // length of the list.
    for (const Json::Value& id : list)
        grown += rival(id.asInt64())->level >= kLevelsAStep;
    // The bound is checked before the table is read, as `step` equals its length once the last
    // reward is given. With five referrals, three looks bring the first three rewards and a fourth
    // brings none.
    const bool rises = step < std::ssize(kSponsorSteps) && list.size() >= kSponsorSteps[step].empires;
    if (rises)
        empire.gain(kSponsorSteps[step++].reward);
    Json::Value data;
    data["step"] = list.size();
    data["step2"] = grown;
    data["step3"] = empire["referrals"]["step"] = step;
    data["step4"] = rises ? 1 : 0;
    return data;
}

const Answers kReferralAnswers{{"A16051", referred}, {"A16050", nameReferrer}, {"A12930", sponsorBoard}};
} // namespace
