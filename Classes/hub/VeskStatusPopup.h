#pragma once

#include "bases/Popup.h"
#include "core/Store.h"
#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Progress.h"

#include <array>

/// The empire at a glance: level, every resource with its growth, the boosters' remaining time.
class VeskStatusPopup : public Popup
{
public:
    VeskStatusPopup() : Popup(tags::VeskStatusPopup) {}
    void bind(Binder& layout) override;

protected:
    void fill() override { updateData(); }

private:
    /// A resource that grows by itself: amount, growth and the plus mark that blinks with it.
    struct Yield {
        Ref<Label> amount, rate;
        Ref<Sprite> plus;
        void bind(Binder& layout, const std::string& name);
        void show(int64_t owned, const JsonView& delta, const JsonView& period, float blinkSeconds) const;
        void blink(bool grows, float seconds) const;
    };
    static constexpr size_t kBoosterRows = 8;

    void updateData();
    void refreshData(int);
    void refreshResource();
    void refreshBooster();
    void updateBoosterValue(size_t index, const std::string& text, int64_t left);
    void autoSetBoosterValueGraph(size_t index, Node* value, int64_t left);

    void onCloseClicked() { close(); }
    template <int code> void onShopButtonClicked();

    Ref<Label> mLevelCur, mLevelRate, mCrystalHave, mEnergyCur, mFleetScaleCur, mDarkCur, mProductCur, mResearchCur;
    Ref<NinePatch> mExpBar;
    StoredClock mClock;
    Yield mAP, mGold, mMineral;
    std::array<Yield, 3> mElements;
    std::array<Ref<Label>, kBoosterRows> mBoosterLabel, mBoosterValue;
    std::array<Ref<Progress>, kBoosterRows> mBoosterGraph;
};
