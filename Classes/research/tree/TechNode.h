#pragma once

#include "engine/controls/Button.h"
#include "engine/controls/Menu.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "research/tree/TechTree.h"

#include <array>

class TechInfoPopup;
class TechTreePanel;

/// One technology of a tree, with the arrows to those that follow it. Lights run along them once it is done.
class TechNode : public Node
{
public:
    /// The record lies in the panel's document.
    virtual void setData(const pugi::xml_node& record, int id, TechTreePanel* panel);
    void setArrowVisible(const TechTree::Arrows& arrows);
    virtual void setStatus(TechTree::Status status);
    int techId() const { return mTechId; }
    TechTree::Status status() const { return mStatus; }

    void bind(Binder& layout) override;

protected:
    /// How strong the arrows are drawn while it is open and while it is locked.
    TechNode(int openArrows, int lockedArrows) : mArrowOpacity{openArrows, lockedArrows, 255} {}

    virtual void tapped() = 0;
    /// Filled, but not yet on the scene.
    TechInfoPopup* readPopup(const std::string& layout);

    Weak<TechTreePanel> mOwnerPanel;
    Ref<MenuItem> mIcon;
    Ref<Button> mCardButton;
    Ref<Label> mName, mDesc;

private:
    void onIconClicked() { tapped(); }
    void onCardClicked() { tapped(); }

    pugi::xml_node mRecord;
    int mTechId = 0;
    TechTree::Status mStatus = TechTree::kLocked;
    std::array<int, 3> mArrowOpacity; // by status, as are the backgrounds
    std::array<Ref<Node>, 3> mBack, mArrow, mArrowHL;
    Ref<Node> mResearchLock, mIconHL, mArrowLong;
};
