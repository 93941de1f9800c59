#pragma once

#include "core/HttpGet.h"

class Node;

// Small things that several fleet screens do.

/// Asks for the list that is stored as `kFleetList`.
void requestFleetList(const ReplyHandler& handler);
/// Stores that reply; false for one that is refused or holds no fleets, which leaves the stored list as it was.
bool keepFleetList(const Reply& reply);
/// Lets a bar of the template "bar" grow to a share of a hero's command.
void drawFleetCapacity(Node* bar, float percent);
/// Shows a page on top of the fleet scene's current tab.
void pushFleetPage(const std::string& title, Node* page);
