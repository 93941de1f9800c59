#pragma once

#include "bases/Popup.h"
#include "engine/drawing/Label.h"

#include <array>

/// The reward of a round: league points for the rank, elements for the stars.
class VeskLeagueRewardPopup : public Popup
{
public:
    VeskLeagueRewardPopup() : Popup(tags::VeskLeagueRewardPopup) {}
    void bind(Binder& layout) override;
    bool holdsNotices() const override { return true; }

protected:
    void fill() override;

private:
    Ref<Label> mTitle, mMsg1, mPoint;
    std::array<Ref<Label>, 4> mNum;
};
