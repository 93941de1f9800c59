#pragma once

#include "bases/Page.h"
#include "conquest/ConquestRun.h"
#include "conquest/run/VeskConquerEnemyOne.h"
#include "conquest/run/VeskConquerPoint.h"

/// A run under way: its steps, three enemies to choose from, and what follows a battle. The scene builds it anew
/// whenever it comes back.
class VeskConquerMain : public Page
{
public:
    VeskConquerMain() : Page(2701) {}

    /// Fetches the run and draws it again.
    void send_A07700();
    void bind(Binder& layout) override;

private:
    void fill() override;
    void updateData();
    void updateEnemyData();
    void rewardCheck();
    void onEnemyClicked(int targetId);
    void onRefreshButtonClicked();
    void onAbandonButtonClicked();
    void onHelpButtonClicked();
    void send_A07705();
    void send_A07706();
    void onRecvGiveUp(const Reply& reply);
    void onRecvRefresh(const Reply& reply);

    bool mFirstFill = true;
    int64_t mRefreshCost = 0;
    Ref<Label> mRefreshValue, mCurDifficulty, mChinaLimit;
    std::array<Ref<VeskConquerEnemyOne>, conquest::kChoices> mEnemy;
    std::array<Ref<VeskConquerPoint>, conquest::kSteps> mPoint;
};
