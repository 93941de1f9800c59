#pragma once

#include "engine/scene/Director.h"
#include "tabView/TabView.h"

/// A feature's scene of the top bar and a tab view, as the layout template "tabs" lays them out.
class TabScene : public Scene
{
public:
    TabView* tabView() const { return mTabView; }

    void bind(Binder& layout) override;
    void onEnter() override;

protected:
    /// In `init`: reads the layout as its owner and shows it. Null when it has no tab view.
    Node* readFrame(const std::string& layout);

    Ref<TabView> mTabView;

private:
    Ref<Node> mVeskMainTop;
};
