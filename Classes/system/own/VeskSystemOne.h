#pragma once

#include "core/StoredClock.h"
#include "engine/drawing/Label.h"
#include "system/ModuleGauges.h"

/// The card of one star system: locked, not built, ready, active or cooling down, and its modules.
class VeskSystemOne : public Node
{
public:
    /// `chosen` is told the system's id at a tap.
    void setSystem(const pugi::xml_node& data, const Callback<int>& chosen);

    void bind(Binder& layout) override;
    void onEnter() override;

private:
    void updateData();
    void showState(const std::string& text, Color color);
    void refreshRemainTime(int seconds);
    void onSystemButtonClicked();

    SystemRecord mSystem;
    Callback<int> mChosen;
    StoredClock mClock;

    Ref<Node> mBeforeOverlay, mReadyOverlay, mContentsNode, mUpgrade;
    Ref<Sprite> mImage;
    Ref<Label> mDesc0, mDesc1, mName, mLevel, mLevelLabel;
    ModuleGauges mModules;
};
