/*
 * Wraps two server questions with fixed message ids, addresses and empty parameters; callers pass
 * the handler for the reply.
 */
#pragma once

#include "core/Server.h"

// The states that several research screens fetch.

inline bool requestResearchLines(const ReplyHandler& next, const Question& question = {})
{
    return ask("A04100", "/_content/research_list.php", {}, next, question);
}

inline bool requestFacility(const ReplyHandler& next, const Question& question = {})
{
    return ask("A04301", "/_content/hyper_info.php", {}, next, question);
}
