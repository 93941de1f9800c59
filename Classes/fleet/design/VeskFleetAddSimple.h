#pragma once

#include "bases/Page.h"
#include "engine/controls/ScrollView.h"

/// The classes of ships side by side, each with the best hull that the empire has of it; one starts a new design.
class VeskFleetAddSimple : public Page
{
public:
    void bind(Binder& layout) override;
    /// `saved` runs when the slot has its new fleet.
    void setSlot(int slot, const Callback<>& saved);

protected:
    void fill() override;

private:
    void chooseHull(int hull);

    int mSlot = 0;
    Callback<> mSaved;
    Ref<ScrollView> mScrollView;
};
