#pragma once

#include "engine/scene/Node.h"

/// Five stars: those earned (children tagged 0 to 4) and, where one is missing, those just won (tagged 5 to 9). The
/// layout template "league-stars" brings both.
class VeskLeagueStar : public Node
{
public:
    static constexpr int kStars = 5;

    void setStarNum(int count);
    void setNewStarNum(int count);
    void increaseStarNum();
    void increaseNewStarNum();

    /// Stars that become visible pop in.
    bool animate = false;

private:
    void showStar(int tag, bool shown);

    int mStarCount = 0, mNewStarCount = 0;
};
