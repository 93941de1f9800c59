#pragma once

#include "core/Server.h"

class Node;

// Small things that several fleet screens do.

/// Fetches the list that is stored as `kFleetList`. One without fleets leaves the stored one as it was.
bool requestFleetList(const ReplyHandler& next, Question question = {});
/// Lets a bar of the template "bar" grow to a share of a hero's command.
void drawFleetCapacity(Node* bar, float percent);
/// Shows a page on top of the fleet scene's current tab.
void pushFleetPage(const std::string& title, Node* page);
