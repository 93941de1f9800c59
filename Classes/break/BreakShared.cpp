/*
 * Requests a break's state and looks up star texts; the previous state is stored beside the new
 * one for comparison.
 */
#include "break/BreakShared.h"

#include "core/StoreWriting.h"
#include "data/Terms.h"

bool askBreakState(int breakId, const ReplyHandler& next, const Question& question)
{
    return ask("A07801", "/_content/break_info2.php", {{"bid", breakId}}, next, question);
}

void requestBreakState(int breakId, const Callback<>& next)
{
    const auto arrived = [next](const Reply& reply) {
        // Copied before `keep`, or both entries would hold the new state. That is why the request
        // below turns automatic keeping off.
        putStore("C07801_old", Json::Value(store("C07801").json()));
        reply.keep();
        next();
    };
    askBreakState(breakId, {next.target(), arrived}, {.keep = false});
}

std::string starCondition(const pugi::xml_node& stage, int stars)
{
    const std::string key = stage.child_value("star_condition");
    return key.empty() ? key : term(format("break_%dstar_%s", stars, key.c_str()));
}
