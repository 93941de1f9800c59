#pragma once

#include "bases/ResearchGate.h"
#include "research/detail/TechInfoPopup.h"

/// A technology of the ordinary trees: it needs research power, and some need an item.
class VeskTResearchInfoPopup : public TechInfoPopup
{
public:
    VeskTResearchInfoPopup() : TechInfoPopup(801) {}
    void bind(Binder& layout) override;

protected:
    bool showRequirements() override;

private:
    /// True when the empire has enough of it, or none is needed.
    bool showItem();
    void onRequireItemTooltipClicked();

    ResearchGate mGate;
    Ref<Node> mItemNode;
    Ref<Sprite> mItemIcon;
    Ref<Label> mItemReq, mItemHave;
    Color mItemColor;
};
