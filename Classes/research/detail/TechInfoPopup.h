#pragma once

#include "bases/Popup.h"
#include "research/PriceTag.h"
#include "research/detail/VeskTCompareItem.h"
#include "research/tree/TechTreePanel.h"

/// One technology with its figures and costs, and the way to develop it: request, result, and the tree drawn anew.
class TechInfoPopup : public Popup
{
public:
    /// Before it enters.
    void setData(const pugi::xml_node& record, TechTree::Status status, TechTreePanel* panel);
    Button* researchButton() const { return mButtonTechResearch; }

    void bind(Binder& layout) override;

protected:
    explicit TechInfoPopup(int view) : Popup(tags::TechInfoPopup, view) {}
    void fill() override;

    static bool isDeveloped(int id);
    /// Shows the demands besides the usual costs; true when none of them stands in the way.
    virtual bool showRequirements() = 0;

    Ref<Node> mTechCost;
    pugi::xml_node mRecord;
    TechTree::Status mStatus = TechTree::kLocked;

private:
    void showCosts();
    void onButtonTechResearchClicked();
    void onCompareButtonClicked();
    void showResult();
    void nextStep();
    void refreshTree();

    Ref<TechTreePanel> mOwnerPanel; // held, for the record lies in its document
    int mResearchId = 0;
    Ref<Button> mButtonTechResearch;
    Ref<Label> mName, mDesc;
    Ref<Sprite> mIcon;
    Ref<Node> mResourceNode, mCompleteNode;
    PriceTag mAP, mGold, mMineral;
    std::array<PriceTag, 3> mElement;
    VeskTCompareItem::Rows mCompare;
};
