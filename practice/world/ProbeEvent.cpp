// The probe event. An empire's "probe" holds its "stage" and "square", the two dice in "roll" until one is taken, what
// is "pending" on the square (a card game's reward id, a storm's move), and the picks of a big chance.

#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Grants.h"
#include "practice/shared/Tally.h"
#include "practice/shared/TimedEvents.h"

#include <algorithm>

namespace
{
// These values are compared with "area_type" and "r_type" in the tables, so they must keep their
// numbers. A square of any other type does nothing.
enum AreaType { kReward = 1, kTrap = 2, kStageEnd = 9 };
enum RewardKind { kAllOfIt = 1, kHiddenCard, kOpenCard, kBigChance };
constexpr int kMultiplierCard = 77, kExitCard = 99;
constexpr int kFuelToBegin = 60;

pugi::xml_node stageOf(Empire& empire)
{
    return rowWith(empire.tables().file("vqdata_explorevent"), "stage", empire["probe"]["stage"].asInt());
}

pugi::xml_node squareOf(Empire& empire)
{
    // Without a row for the stage this gives an empty node, which reads as a square with no
    // neighbour; rollDice then refuses.
    return rowWith(stageOf(empire).child("area_datas"), "id", empire["probe"]["square"].asInt());
}

bool isOpen(Empire& empire)
{
    const int phase = kTimedEvents.turn(empire).phase;
    return phase == kProbeRuns || phase == kProbeEnds;
}

/// Each time the event comes round, the probe starts again with some fuel at least: who stays away gathers none.
void beginRound(Empire& empire, int64_t)
{
    Json::Value& probe = empire["probe"];
    const int64_t round = kTimedEvents.turn(empire).round;
    // A probe is kept while the event is closed or its round is still the same. An empire without
    // one gets it even when closed, with round -1, so that the next open round starts it afresh.
    if (probe.isMember("stage") && (!isOpen(empire) || probe["round"].asInt64() == round))
        return;
    probe = Json::objectValue;
    probe["round"] = whole(isOpen(empire) ? round : -1);
    probe["stage"] = probe["square"] = 1;
    // Fuel is filled up to 60 and not added to: 20 left gives 40 more, 80 left gives none.
    if (isOpen(empire))
        empire.addItem(kFuel, std::max<int64_t>(kFuelToBegin - empire.itemNumber(kFuel), 0));
}

PracticeReply state(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["step3"] = empire["probe"]["stage"];
    data["step4"] = empire["probe"]["square"];
    data["step5"] = empire["probe"]["pending"].asInt();
    data["inventory"] = empire["C14000"]["inventory"];
    return data;
}

PracticeReply rollDice(Empire& empire, const PracticeRequest&)
{
    Json::Value& probe = empire["probe"];
    if (!isOpen(empire))
        return PracticeReply::refuse(refusal::kEventOver);
    // No roll while a card game or a storm waits, nor from a square with none after it. The fuel
    // is only checked here; fly takes it.
    if (probe["pending"].asInt() != 0 || !squareOf(empire).next_sibling() ||
        empire.itemNumber(kFuel) < number(stageOf(empire), "need_item_num"))
        return PracticeReply::refuse(refusal::kGone);
    // The dice stay until a move uses them, so asking again gives the same two and not a better
    // roll.
    if (probe["roll"].isNull())
        for (const char* die : {"step", "step2"})
            probe["roll"][die] = empire.roll(1, 6);
    return probe["roll"];
}

/// Does what the square does, and gives its value.
int landOn(Empire& empire, const pugi::xml_node& square)
{
    Json::Value& probe = empire["probe"];
    switch (number(square, "area_type")) {
    case kReward: {
        const int id = static_cast<int>(number(square, "reward_id"));
        // A plain reward is granted at once. Any other kind is a card game, and its id stays
        // pending until the player has taken a card or flown on.
        if (number(empire.tables().record("vqdata_reward", id), "r_type") == kAllOfIt)
            grantReward(empire, id);
        else
            probe["pending"] = id;
        return id;
    }
    case kTrap: {
        // The storm carries the probe one to three squares, forward or back. The distance is never
        // zero, because zero means that nothing is pending.
        const int distance = empire.roll(1, 3);
        return (probe["pending"] = empire.roll(0, 1) ? distance : -distance).asInt();
    }
    case kStageEnd: {
        // Read before the stage goes up, since stageOf would then look at the next one.
        const int64_t crystals = number(stageOf(empire), "complete_crystal");
        empire.gain({.crystal = crystals});
        probe["stage"] = probe["stage"].asInt() + 1;
        probe["square"] = 1;
        return static_cast<int>(crystals);
    }
    default:
        return 0;
    }
}

PracticeReply fly(Empire& empire, int64_t move, int64_t fuel)
{
    Json::Value& probe = empire["probe"];
    const int64_t last = number(stageOf(empire).child("area_datas").last_child(), "id");
    // The move is held within the stage: 5 squares from 29 of 30 end on 30, and a storm of -3 from
    // square 2 ends on 1.
    probe["square"] = whole(std::max<int64_t>(1, std::min(probe["square"].asInt() + move, last)));
    // What belongs to the old square is cleared before landOn, which may set something new to wait
    // for.
    probe["pending"] = 0;
    for (const char* used : {"roll", "picks", "multiplier"})
        probe.removeMember(used);
    empire.addItem(kFuel, -fuel);
    const pugi::xml_node square = squareOf(empire);
    Json::Value data;
    // Stage and square are copied before landOn, as the end of a stage moves the probe on to the
    // next. The answer thus names the square it flew to.
    data["step"] = probe["stage"];
    data["step2"] = probe["square"];
    data["step3"] = whole(number(square, "area_type"));
    data["step4"] = kFuel;
    data["step5"] = whole(fuel);
    data["step6"] = landOn(empire, square);
    return data;
}

PracticeReply move(Empire& empire, const PracticeRequest& request)
{
    const Json::Value dice = empire["probe"]["roll"];
    const int64_t chosen = request.number("move"), fuel = number(stageOf(empire), "need_item_num");
    if (!isOpen(empire))
        return PracticeReply::refuse(refusal::kEventOver);
    // The move has to be one of the two dice. Nothing can be pending here, because dice are only
    // rolled when nothing is, and flying removes them before it lands.
    if (dice.isNull() || (chosen != dice["step"].asInt() && chosen != dice["step2"].asInt()) ||
        empire.itemNumber(kFuel) < fuel)
        return PracticeReply::refuse(refusal::kGone);
    return fly(empire, chosen, fuel);
}

PracticeReply stormMove(Empire& empire, const PracticeRequest& request)
{
    const int pending = empire["probe"]["pending"].asInt();
    // The square's type shows that the pending number is a storm's move and not a reward id. The
    // client must send the same move back; it costs no fuel and may end in another storm.
    if (number(squareOf(empire), "area_type") != kTrap || request.number("move") != pending)
        return PracticeReply::refuse(refusal::kGone);
    return fly(empire, pending, 0);
}

/// The cards of the game of this kind that waits on the probe's square; none when there is no such game.
std::vector<pugi::xml_node> waitingCards(Empire& empire, RewardKind kind)
{
    const pugi::xml_node entry = empire.tables().record("vqdata_reward", empire["probe"]["pending"].asInt());
    // A storm's move is also kept as pending, so the square has to be a reward and the kind has to
    // match. Callers take an empty list as a refusal.
    if (number(squareOf(empire), "area_type") != kReward || number(entry, "r_type") != kind)
        return {};
    return {entry.child("rewards").begin(), entry.child("rewards").end()};
}

PracticeReply take(Empire& empire, const pugi::xml_node& card)
{
    empire.gain(goodsOf(card));
    // One card ends a hidden or open game, and the probe may roll again.
    empire["probe"]["pending"] = 0;
    Json::Value data;
    data["step"] = whole(number(card, "rid"));
    return data;
}

pugi::xml_node drawFrom(Empire& empire, const std::vector<pugi::xml_node>& cards)
{
    // The list must not be empty. The callers make sure of it before they draw.
    return cards[static_cast<size_t>(empire.roll(0, static_cast<int>(cards.size()) - 1))];
}

PracticeReply hiddenCard(Empire& empire, const PracticeRequest&)
{
    const auto cards = waitingCards(empire, kHiddenCard);
    return cards.empty() ? PracticeReply::refuse(refusal::kGone) : take(empire, drawFrom(empire, cards));
}

PracticeReply openCard(Empire& empire, const PracticeRequest& request)
{
    for (const pugi::xml_node& card : waitingCards(empire, kOpenCard))
        if (number(card, "rid") == request.number("rid"))
            return take(empire, card);
    return PracticeReply::refuse(refusal::kGone);
}

PracticeReply picksSoFar(Empire& empire, const PracticeRequest&)
{
    Json::Value& picks = empire["probe"]["picks"];
    // Before the first pick the client gets two empty lists: places turned over, and the cards
    // found there.
    if (picks.isNull())
        picks["id_list"] = picks["id_list2"] = Json::arrayValue;
    return picks;
}

PracticeReply bigChanceCard(Empire& empire, const PracticeRequest& request)
{
    auto cards = waitingCards(empire, kBigChance);
    Json::Value& probe = empire["probe"];
    Json::Value& picks = probe["picks"];
    const int64_t place = request.number("sel"), multiplier = probe.get("multiplier", 1).asInt();
    // The place is checked against all the cards, before the drawn ones are taken out, so the
    // places keep their numbers through the game. With no game waiting, any place is refused.
    if (place < 0 || place >= std::ssize(cards) || holds(picks["id_list"], place))
        return PracticeReply::refuse(refusal::kGone);
    // The place does not decide the card: it is drawn from those not yet seen. As each pick uses
    // up one place and one card, a free place means a card is left.
    std::erase_if(cards, [&](const pugi::xml_node& card) { return holds(picks["id_list2"], number(card, "rid")); });
    const pugi::xml_node card = drawFrom(empire, cards);
    picks["id_list"].append(whole(place));
    picks["id_list2"].append(whole(number(card, "rid")));
    // Multiplier cards build on each other, so a 2 and then a 3 make 6 for the card after them.
    // Any other card sets it back to 1. The card in hand still uses the value read at the start.
    probe["multiplier"] = whole(number(card, "type") == kMultiplierCard ? multiplier * number(card, "num") : 1);
    for (int64_t time = 0; time < multiplier; ++time)
        empire.gain(goodsOf(card));
    // The exit card ends the game, but the picks stay readable until the probe flies on.
    if (number(card, "type") == kExitCard)
        probe["pending"] = 0;
    return picks;
}

const Answers kProbeAnswers{
    {"A02304", state},      {"A02305", rollDice}, {"A02306", move},          {"A02307", stormMove},
    {"A02308", hiddenCard}, {"A02309", openCard}, {"A02310", bigChanceCard}, {"A02311", picksSoFar},
};
const FeatureHooks kProbeHooks("probe", {.passTime = beginRound});
} // namespace
