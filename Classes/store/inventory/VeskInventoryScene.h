#pragma once

#include "engine/scene/Director.h"
#include "tabView/TabView.h"

/// The inventory: the list of owned items under the top bar.
class VeskInventoryScene : public Scene
{
public:
    bool init() override;
    void bind(Binder& layout) override;
    void onEnter() override;

private:
    Ref<Node> mVeskMainTop;
    Ref<TabView> mTabView;
};
