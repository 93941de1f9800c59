#pragma once

#include "engine/scene/Director.h"

class TabView;
class VeskFleetOwn;
class VeskWarSituationRoom;

/// The empire's fleets in two tabs: the list of all, and the war room for their formation. Each tab has its own stored
/// copy of the fleets; the scene keeps the two alike.
class VeskFleetScene : public Scene
{
public:
    explicit VeskFleetScene(bool onFormation = false);
    ~VeskFleetScene() override;
    bool init() override;
    void bind(Binder& layout) override;
    void onEnter() override;

private:
    void listChanged();
    void formationChanged();

    bool mOnFormation;
    Ref<Node> mVeskMainTop;
    Ref<TabView> mTabView;
    Ref<VeskFleetOwn> mList;
    Ref<VeskWarSituationRoom> mRoom;
};
