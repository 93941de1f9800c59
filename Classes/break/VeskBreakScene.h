#pragma once

#include "bases/FeatureScene.h"

/// The breakthrough: the list of breaks, or the stage map of one.
class VeskBreakScene : public FeatureScene
{
public:
    enum Mode { kList, kMap };

    VeskBreakScene() : FeatureScene("ccb/VeskBreak", 800) {}

    /// Its state is in the store.
    void attachBreakMap(int breakId);

    void updateTab() override;
    void goBack() override;

private:
    Node* makePage(int mode) override;

    int mBreakId = 0;
};
