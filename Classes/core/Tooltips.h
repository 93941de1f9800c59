#pragma once

#include "engine/objects/Object.h"

#include <string>

class Node;
class VeskTooltip;
class VeskTooltipReward;

/// Tooltips go at the next touch anywhere. Reached as `tooltips()`.
class Tooltips : public Object
{
public:
    /// Explains a node, from above (0), its middle (1) or below (2). The second form has another layout.
    VeskTooltip* addTooltip(Node* node, int placement, const std::string& title, const std::string& content,
                            bool autoRemove = false);
    VeskTooltip* addTooltip2(Node* node, int placement, const std::string& title, const std::string& content,
                             bool autoRemove = false);
    VeskTooltipReward* addTooltipReward(Node* node, int rewardId, bool flag = false);
    int removeTooltip();
    int removeTooltipReward();
};

Tooltips& tooltips();
