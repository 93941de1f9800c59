#pragma once

#include "core/HttpGet.h"

// The states that several research screens fetch.

inline void requestResearchLines(const ReplyHandler& handler)
{
    HttpGet::getInstance()->send("A04100", gameAddress("/_content/research_list.php"), handler);
}

inline void requestTechnologies(const ReplyHandler& handler)
{
    HttpGet::getInstance()->send("A04101", gameAddress("/_content/research_info.php", {{"type", 0}}), handler);
}

inline void requestFacility(const ReplyHandler& handler)
{
    HttpGet::getInstance()->send("A04301", gameAddress("/_content/hyper_info.php"), handler);
}

inline void requestInventory(const ReplyHandler& handler)
{
    HttpGet::getInstance()->send("A14000", gameAddress("/_content/item_inventory.php"), handler);
}
