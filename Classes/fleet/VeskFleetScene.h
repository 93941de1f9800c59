#pragma once

#include "tabView/TabScene.h"

class VeskFleetOwn;
class VeskWarSituationRoom;

/// The empire's fleets in two tabs: the list of all, and the war room for their formation. Each tab has its own stored
/// copy of the fleets; the scene keeps the two alike.
class VeskFleetScene : public TabScene
{
public:
    explicit VeskFleetScene(bool onFormation = false);
    ~VeskFleetScene() override;
    bool init() override;

private:
    void listChanged();
    void formationChanged();

    bool mOnFormation;
    Ref<VeskFleetOwn> mList;
    Ref<VeskWarSituationRoom> mRoom;
};
