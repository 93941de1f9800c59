#pragma once

#include "core/Openers.h"
#include "tabView/TabScene.h"

/// The player's own pages in three tabs: the empire's record, the defence reports and the ranking.
class VeskInfoScene : public TabScene
{
public:
    /// The mode that goes straight on to the account links.
    static constexpr int kLinkAccount = 1;

    explicit VeskInfoScene(const SceneOpening& opening = {}) : mOpening(opening) {}

    bool init() override;
    void onEnter() override;

private:
    SceneOpening mOpening;
};
