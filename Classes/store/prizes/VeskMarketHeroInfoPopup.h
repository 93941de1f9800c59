#pragma once

#include "bases/Popup.h"
#include "hero/VeskHeroOneLarge.h"
#include "store/StoreApi.h"

/// Shows the hero that a product or reward would give, on the large card.
class VeskMarketHeroInfoPopup : public Popup
{
public:
    VeskMarketHeroInfoPopup() : Popup(tags::VeskMarketHeroInfoPopup, 1000) {}
    void setHeroData(const JsonView& hero, const HeroPreview& more);
    void bind(Binder& layout) override;

private:
    void onHeroFullClicked();
    void onCloseClicked() { close(); }

    std::string mFullPicture;
    Ref<VeskHeroOneLarge> mVeskHeroOneLarge;
    Ref<Node> mHeroFullButtonNode, mTooltipNode;
    Ref<Button> mHeroFullButton;
    Ref<Label> mDesc, mTooltipText;
};
