/*
 * Keeps the conquest's server answers in the store and reads them back. requestState refreshes the
 * whole state, keepRunOf only the run within it, and small helpers count items or grade a fight.
 */
#include "conquest/ConquestRun.h"

#include "core/Session.h"
#include "core/StoreWriting.h"

#include <algorithm>
#include <limits>

namespace conquest
{
JsonView state(const std::string& key)
{
    return store("C07700.conquer." + key);
}

void keepState(const Reply& reply)
{
    putStore("C07700", Json::Value(reply.body().json()));
    // state() reads what the line above has just stored, so the order matters.
    putStore("C01200.conquer", state("status").integer());
}

bool requestState(const ReplyHandler& next, const Question& question)
{
    const auto arrived = [next = next.holding()](const Reply& reply) {
        // Stored first, so that the next handler already finds the new state.
        keepState(reply);
        next(reply);
    };
    return ask("A07700", "/_content/conquer_info.php", {}, {&session(), arrived}, question);
}

void keepRunOf(const Reply& reply)
{
    putStore("C07700.conquer", reply.body()("conquer").json());
    reply.keepWhole();
}

void sendDecision(Decision decision, const Order& steps)
{
    order("A07704", "//_content/conquer_gostop.php", {{"gostop", int{decision}}}, steps);
}

int64_t owned(int item)
{
    int64_t number = 0;
    // If an id occurs twice, the last entry counts, not the sum.
    for (const JsonView entry : store("C07700.data.inventory"))
        if (entry("id").id() == item)
            number = entry("number").number();
    return number;
}

int64_t ownedInShop(int item)
{
    return item == kBountyItem   ? store("C07707.step").number()
           : item == kTrophyItem ? store("C07707.step2").number()
                                 : 0;
}

int consolation(const Reply& reply)
{
    return reply("step").integer();
}

// The first threshold reached decides, so they need to run from high to low. With 150, 100, 70 and
// 50, 90 against 120 is 75 percent and gives 3; reaching none gives 5. An enemy power of 0 or less
// counts as 0 percent, and the clamp keeps the product within 64 bits.
int verdict(int64_t own, int64_t enemy, const std::array<int, 4>& thresholds)
{
    constexpr int64_t kMostPower = std::numeric_limits<int64_t>::max() / 100;
    const int64_t percent = enemy > 0 ? std::clamp<int64_t>(own, 0, kMostPower) * 100 / enemy : 0;
    const auto reached = std::ranges::find_if(thresholds, [&](int threshold) { return percent >= threshold; });
    return static_cast<int>(reached - thresholds.begin()) + 1;
}
} // namespace conquest
