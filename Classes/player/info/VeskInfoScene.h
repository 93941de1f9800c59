#pragma once

#include "core/Openers.h"
#include "engine/scene/Director.h"
#include "tabView/TabView.h"

/// The player's own pages in three tabs: the empire's record, the defence reports and the ranking.
class VeskInfoScene : public Scene
{
public:
    /// The mode that goes straight on to the account links.
    static constexpr int kLinkAccount = 1;

    explicit VeskInfoScene(const SceneOpening& opening = {}) : mOpening(opening) {}

    bool init() override;
    void bind(Binder& layout) override;
    void onEnter() override;

private:
    SceneOpening mOpening;
    Ref<Node> mVeskMainTop;
    Ref<TabView> mTabView;
};
