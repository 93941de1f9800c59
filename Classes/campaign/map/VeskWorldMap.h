#pragma once

#include "bases/Page.h"
#include "engine/controls/ScrollView.h"

/// The campaign's zones in a row. It also celebrates the one just cleared, and tells the story of the next.
class VeskWorldMap : public Page
{
public:
    VeskWorldMap() : Page(kView) {}

    void updateData();
    void onZoneClicked(int zone);
    /// The cleared zone has been announced: the progress moves on.
    void showZoneScenario();

    void bind(Binder& layout) override;

private:
    static constexpr int kView = 2500;

    void fill() override;
    void moveAreaToScreen(const Node* zone);
    void showFirstScenario();
    void showWarAreaClearPopup();

    int mClearStep = 0;
    Ref<ScrollView> mScrollView;
};
