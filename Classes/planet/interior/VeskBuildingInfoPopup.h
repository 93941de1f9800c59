#pragma once

#include "bases/CostRows.h"
#include "core/Store.h"
#include "planet/interior/PlanetActionPopup.h"

#include <pugixml.hpp>

/// One building of the open planet: what it yields, what its next level costs, and the button that builds it.
class VeskBuildingInfoPopup : public PlanetActionPopup
{
public:
    VeskBuildingInfoPopup();

    /// Counts from 1; set before it enters.
    void setSlot(int slot);
    void bind(Binder& layout) override;

private:
    static constexpr int kView = 903;

    void fill() override;
    JsonView state() const;
    std::string effectText(const char* field, int64_t effect) const;
    void fillLevel();
    void fillElements();
    void fillCosts();

    void onButton0Clicked();
    void showResult() override;

    pugi::xml_document mBuildings;
    pugi::xml_node mBuilding;
    int mSlot = 0, mIndex = -1;
    int mEffectBefore = 0;

    Ref<Label> mBuildingName, mDesc, mBuildingEffectContent, mBuildingLevelContents, mBuildingLevelDelta,
        mMsgBuildingMax;
    Ref<Sprite> mBuildingImage, mBuildingEffectContentIcon;
    Ref<Node> mResourceNode, mWarningNode;
    CostRows mCosts;
    std::array<Ref<Label>, 3> mElementCur, mElementStatus;
};
