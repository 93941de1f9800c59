/*
 * Builds the hyper facility in ten stages and then carries out research runs that bring items. The
 * whole state is one number, "step", whose last digit is the phase: 0 is ready, 5 busy and 9
 * ended. payAndBegin() takes the price, notes the end and adds 5; passTime() makes 9 of it when
 * the time is up; collecting leads on to the next ready state. Construction thus goes 100, 105,
 * 109, 110 and so on up to 199, then to 1000, and each run goes through 1005 and 1009 back to
 * 1000.
 */
#include "practice/shared/Effects.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Technology.h"
#include "practice/world/Heroes.h"
#include "practice/world/Hurrying.h"
#include "practice/world/World.h"

namespace
{
// While it is built, "step" is 90 + 10 * stage + phase; the phases are also those of a run, from `kIdle` on.
constexpr int kNotBegun = 100, kIdle = 1000, kBusy = 5, kEnded = 9, kStages = 10;
constexpr int kOpeningLevel = 20, kKinds = 3, kDiscountEvent = 9;
constexpr int kStageHour = 60; // seconds: nobody practises for days

int stepOf(Empire& empire)
{
    return empire["hyper"]["step"].asInt();
}

// The number is kept twice, in "hyper" and with the user. Changing it only through here keeps the
// two equal.
void setStep(Empire& empire, int step)
{
    empire["hyper"]["step"] = empire.info()["user"]["hyper"] = step;
}

int64_t secondsLeft(Empire& empire)
{
    // Outside the busy phase "ends" is left over from an earlier wait and is ignored.
    return stepOf(empire) % 10 == kBusy ? std::max<int64_t>(empire["hyper"]["ends"].asInt64() - empire.now(), 0) : 0;
}

void passTime(Empire& empire, int64_t)
{
    // The first stage opens at level 20. Otherwise a busy step without time left moves on, 1005 -
    // 5 + 9 = 1009, and any other is written back as it is.
    const int step = stepOf(empire);
    if (step == 0 && empire.level() >= kOpeningLevel)
        setStep(empire, kNotBegun);
    else
        setStep(empire, step % 10 == kBusy && secondsLeft(empire) == 0 ? step - kBusy + kEnded : step);
}

PracticeReply payAndBegin(Empire& empire, const Goods& price, int64_t seconds)
{
    // Payment comes first, so a refusal leaves time and step untouched. The step must be in its
    // ready phase, as adding 5 to 100 gives the busy 105.
    if (const std::string missing = empire.pay(price); !missing.empty())
        return PracticeReply::refuse(missing);
    empire["hyper"]["ends"] = whole(empire.now() + seconds);
    setStep(empire, stepOf(empire) + kBusy);
    return {};
}

/// In percent.
int heroBonus(Empire& empire)
{
    const int64_t id = empire["hyper"]["hero"].asInt64();
    // The fraction of the tron's effect is dropped before the two are added.
    return governingOf(empire, id) + static_cast<int>(tronEffect(empire.hero(id), kArchiveTron));
}

PracticeReply state(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["step"] = stepOf(empire);
    data["step2"] = whole(secondsLeft(empire));
    // The three kinds of knowledge go out as "step3", "step4" and "step5".
    for (int kind = 0; kind < kKinds; ++kind)
        data["step" + std::to_string(3 + kind)] = whole(empire.itemNumber(kFirstKnowledge + kind));
    data["step6"] = heroBonus(empire);
    const Json::Value* hero = empire.hero(empire["hyper"]["hero"].asInt64());
    // Without a hero an empty array is sent, not null.
    data["hero"] = hero ? *hero : Json::Value(Json::arrayValue);
    return data;
}

// --- Construction ---

PracticeReply beginStage(Empire& empire, const PracticeRequest& request)
{
    // A stage begins only when the request names it and the step has reached it: stage 3 needs
    // 120.
    for (const pugi::xml_node& stage : empire.tables().file("vqdata_hyper_construct").children()) {
        if (number(stage, "stage") != request.number("level") || stepOf(empire) != 90 + 10 * number(stage, "stage"))
            continue;
        // Research power is a condition and is not spent. It and the item are checked ahead of the
        // payment so that each gets an error code of its own.
        if (empire.info()["user"]["research_power"].asInt64() < number(stage, "rprequired"))
            return PracticeReply::refuse("9131");
        if (empire.itemNumber(static_cast<int>(number(stage, "item1"))) < number(stage, "item1_num"))
            return PracticeReply::refuse("9134");
        const Goods price = resourcesOf(stage, number(stage, "item1"), number(stage, "item1_num"));
        // A "time_tag" of 24 makes 1440 seconds, that is 24 minutes.
        return payAndBegin(empire, price, number(stage, "time_tag") * kStageHour);
    }
    return PracticeReply::refuse(refusal::kNotPossible);
}

PracticeReply collectStage(Empire& empire, const PracticeRequest&)
{
    const int step = stepOf(empire);
    // A run that has ended also has a 9 at the end, so steps from kIdle on are kept out;
    // collectRun() deals with them.
    if (step >= kIdle || step % 10 != kEnded)
        return PracticeReply::refuse(refusal::kNotPossible);
    setStep(empire, step + 1 == kNotBegun + 10 * kStages ? kIdle : step + 1);
    return {};
}

// --- Runs. `aim` is 0 for a bit of everything, or a kind from 1 ---

std::pair<int, int> runYield(Empire& empire, const pugi::xml_node& run, int aim, int kind)
{
    // The shares add up to 300 either way, 3 * 100 or 260 + 20 + 20: an aim shifts the yield but
    // does not raise it. With a yield of 50, the aimed kind and a bonus of 10, the least is 50 *
    // 260 * 110 / 10000 = 143 and the most 214.
    const int share = aim == 0 ? 100 : aim == kind ? 260 : 20;
    const int least = static_cast<int>(number(run, "yield") * share * (100 + heroBonus(empire)) / 10000);
    return {least, least * 3 / 2};
}

PracticeReply yields(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    for (const pugi::xml_node& run : empire.tables().file("vqdata_hyper_research").children()) {
        // Four entries for each run, one without an aim and one for each kind.
        for (int aim = 0; aim <= kKinds; ++aim) {
            Json::Value entry;
            entry["id"] = whole(number(run, "id"));
            entry["category"] = aim;
            for (int kind = 1; kind <= kKinds; ++kind) {
                const auto [least, most] = runYield(empire, run, aim, kind);
                entry["min" + std::to_string(kind)] = least;
                entry["max" + std::to_string(kind)] = most;
            }
            data["hk_list"].append(entry);
        }
    }
    return data;
}

PracticeReply beginRun(Empire& empire, const PracticeRequest& request)
{
    const pugi::xml_node run = empire.tables().record("vqdata_hyper_research", request.number("r_id"));
    const int64_t aim = request.number("mode");
    if (stepOf(empire) != kIdle || !run || aim < 0 || aim > kKinds)
        return PracticeReply::refuse(refusal::kNotPossible);
    const bool cheaper = empire.dailyEvent(kDiscountEvent).has_value();
    const int64_t surcharge = aim ? empire.setting("hyper_research_target") : 0;
    // Surcharge first, then discount, each rounded down: 1000 with a surcharge of 50 percent is
    // 1500, and 1200 on a day of the event.
    const auto cost = [&](const char* resource) {
        const int64_t aimed = number(run, resource) * (100 + surcharge) / 100;
        return cheaper ? aimed * 80 / 100 : aimed;
    };
    // Noted for collectRun(). If the payment fails, the step stays at kIdle and nothing reads them
    // until the next attempt writes them anew.
    empire["hyper"]["run"] = whole(number(run, "id"));
    empire["hyper"]["aim"] = whole(aim);
    const Goods price{.gold = cost("gold"),
                      .element1 = cost("element1"),
                      .element2 = cost("element2"),
                      .element3 = cost("element3"),
                      .dark = cost("dark")};
    return payAndBegin(empire, price, 60 * number(run, "minutes"));
}

/// A run that has ended meanwhile costs nothing.
PracticeReply hurryRun(Empire& empire, const PracticeRequest&)
{
    // Only runs can be hurried; the steps of construction all lie below kIdle.
    if (stepOf(empire) <= kIdle)
        return PracticeReply::refuse(refusal::kNotPossible);
    const int64_t price = hurryingPrice(empire, secondsLeft(empire), "crystal_hyper_time");
    if (const std::string missing = empire.pay({.crystal = price}); !missing.empty())
        return PracticeReply::refuse(missing);
    setStep(empire, kIdle + kEnded);
    return {};
}

PracticeReply collectRun(Empire& empire, const PracticeRequest&)
{
    if (stepOf(empire) != kIdle + kEnded)
        return PracticeReply::refuse(refusal::kNotPossible);
    const pugi::xml_node run = empire.tables().record("vqdata_hyper_research", empire["hyper"]["run"].asInt());
    Json::Value data;
    int kind = 0;
    // Items count the kinds from 0 but runYield() from 1, where 0 would mean no aim. The hero's
    // bonus is that of the moment of collecting, not of the start.
    for (const char* key : {"step", "step2", "step3"}) {
        const auto [least, most] = runYield(empire, run, empire["hyper"]["aim"].asInt(), kind + 1);
        data[key] = empire.roll(least, most);
        empire.addItem(kFirstKnowledge + kind++, data[key].asInt());
    }
    // Back to ready, so the same run cannot be collected twice.
    setStep(empire, kIdle);
    return data;
}

const FeatureHooks kHyperFacilityHooks("hyper facility", {.passTime = passTime});
const Answers kHyperFacilityAnswers{
    {"A04301", state},    {"A04302", beginStage}, {"A04303", collectStage}, {"A04305", yields},
    {"A04304", beginRun}, {"A04312", hurryRun},   {"A04306", collectRun},
};
} // namespace
