#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/Label.h"

#include <array>

/// The three rankings of a past season, which is its `subject`.
class VeskLeagueHOFDetailPopup : public Popup
{
public:
    VeskLeagueHOFDetailPopup() : Popup(tags::VeskLeagueHOFDetailPopup, 2914) {}
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    void updateData();
    void attachContents();
    template <int Type> void onTabClicked();

    int mType = 1; // of the ranking that is shown
    std::array<Ref<Button>, 3> mTab;
    Ref<Label> mTitle, mDesc, mHeadPoint0;
    Ref<ScrollView> mScrollView;
    Ref<Node> mNobody;
};
