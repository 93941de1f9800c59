#pragma once

#include "bases/Page.h"
#include "engine/controls/ScrollView.h"

/// The foremost empires, and below them the player's when it isn't among them.
class VeskInfoRank : public Page
{
public:
    void bind(Binder& layout) override;

private:
    void fill() override;
    void requestRankInfo();
    void createList();

    Ref<ScrollView> mScroll;
    Ref<Node> mButtonLeaderboard;
};
