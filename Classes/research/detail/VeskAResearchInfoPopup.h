#pragma once

#include "research/detail/TechInfoPopup.h"

/// An alien technology: it costs dark matter and its blueprint, and may have to wait for another one.
class VeskAResearchInfoPopup : public TechInfoPopup
{
public:
    VeskAResearchInfoPopup() : TechInfoPopup(803) {}
    void bind(Binder& layout) override;

protected:
    bool showRequirements() override;

private:
    PriceTag mDark;
    Ref<Node> mWarningNode;
    Ref<Label> mTechRequiredContent1, mTechRequiredContent2, mTechRequiredContent3;
    Color mBlueprintColor;
};
