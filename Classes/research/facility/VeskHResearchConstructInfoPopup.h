#pragma once

#include "bases/Popup.h"
#include "bases/ResearchGate.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "research/PriceTag.h"

#include <array>

/// The price and the time of a stage of the hyper facility.
class VeskHResearchConstructInfoPopup : public Popup
{
public:
    VeskHResearchConstructInfoPopup() : Popup(tags::VeskHResearchConstructInfoPopup, 4100) {}
    /// `construct` runs after it has closed on the player's yes.
    void setData(const pugi::xml_node& stage, const Callback<>& construct);

    void bind(Binder& layout) override;

private:
    static constexpr int kSlots = 5;

    void showCosts(const std::vector<Reward>& costs);
    void onButtonConstructClicked() { closeThen(mConstruct); }
    void onCloseClicked() { close(); }

    Callback<> mConstruct;
    Ref<Label> mName, mDesc, mTimeReq;
    Ref<Button> mButtonConstruct;
    std::array<Ref<Node>, kSlots> mItemNode;
    std::array<Ref<Sprite>, kSlots> mItemIcon;
    std::array<PriceTag, kSlots> mPrices;
    ResearchGate mGate;
};
