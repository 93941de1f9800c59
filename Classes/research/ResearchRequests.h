#pragma once

#include "core/HttpGet.h"

// The states that several research screens fetch.

inline void requestResearchLines(const ReplyHandler& handler)
{
    HttpGet::getInstance()->send("A04100", gameAddress("/_content/research_list.php"), handler);
}

inline void requestFacility(const ReplyHandler& handler)
{
    HttpGet::getInstance()->send("A04301", gameAddress("/_content/hyper_info.php"), handler);
}
