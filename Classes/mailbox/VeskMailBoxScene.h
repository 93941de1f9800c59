#pragma once

#include "engine/scene/Director.h"
#include "tabView/TabView.h"

/// The mailbox: a scene whose only tab is the inbox.
class VeskMailBoxScene : public Scene
{
public:
    bool init() override;
    void bind(Binder& layout) override;
    void onEnter() override;

private:
    Ref<Node> mVeskMainTop;
    Ref<TabView> mTabView;
};
