#pragma once

#include "bases/Page.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/Label.h"

/// The fleet scene's first tab: a cell for each slot, and one that sells another.
class VeskFleetOwn : public Page
{
public:
    void bind(Binder& layout) override;

    void sendFleetInfo();
    /// Builds all cells anew from the stored list.
    void createFleetList();
    /// Closes the pages on top of it and asks for the list again: a fleet has come or gone.
    void returnToList();
    bool isLoaded() const { return mLoaded; }

    Callback<> onRebuilt;

protected:
    void fill() override;

private:
    std::vector<Node*> makeCells();

    bool mLoaded = false;
    Ref<ScrollView> mFleetScroll;
    Ref<Label> mFleetScaleCur;
};
