#pragma once

#include "bases/TabPopup.h"

#include <array>

/// A popup of two tabs, each a layout that fills itself. The first comes once the popup has appeared.
class WarTabPopup : public TabPopup
{
public:
    void bind(Binder& layout) override;

protected:
    WarTabPopup(const char* first, const char* second) : TabPopup(tags::WarTabPopup, kView), mLayouts{first, second} {}

private:
    static constexpr int kView = 701;

    void appeared() override { showTab(0); }
    Node* makeContents(int tab) override;

    std::array<const char*, 2> mLayouts;
};

/// The map and the last rounds, seen from the board.
class VeskWarMapTabPopup : public WarTabPopup
{
public:
    VeskWarMapTabPopup() : WarTabPopup("ccb/war/VeskWarMain_Tab", "ccb/war/VeskWarRecentResultPopup_Tab") {}
};

/// The ranking, and what each rank brings.
class VeskWarRankingTabPopup : public WarTabPopup
{
public:
    VeskWarRankingTabPopup() : WarTabPopup("ccb/war/VeskWarRankingPopup_Tab", "ccb/war/VeskWarRewardInfoPopupNew_Tab")
    {
    }
};
