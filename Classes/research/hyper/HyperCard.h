#pragma once

#include "core/Store.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <pugixml.hpp>

#include <vector>

class HyperTechPopup;

/// One hyper technology: its values, and either the offer to develop it or the parts that can be upgraded.
class HyperCard : public Layer
{
public:
    /// A card's order, for its popup.
    struct Order {
        int id = 0;
        std::string name, image;
        int upgradeCode = 0, costItem = 0, cost = 0, nextLevel = 1;
    };

    /// `tech` lies in the popup's document; `entry` is the server's, and may be missing.
    void setData(const pugi::xml_node& tech, const JsonView& entry, HyperTechPopup* popup);

    void bind(Binder& layout) override;

protected:
    /// A value on the card, and where one more upgrade of its code is previewed.
    struct Figure {
        int code = 0;
        Ref<Label> value, up;
    };

    virtual bool isDeveloped() const = 0;
    virtual std::string image() const = 0;
    /// Writes all values and lists those that can be upgraded.
    virtual std::vector<Figure> showValues() = 0;
    /// The n-th figure after one more upgrade that brings `gain`.
    virtual std::string preview(size_t figure, int gain) const = 0;
    /// Empty leaves it as laid out.
    virtual std::string partIcon(int code) const = 0;

    pugi::xml_node mTech;
    Json::Value mEntry;

private:
    int upgradesOf(int code) const;
    int nextLevel() const;
    bool isAtMaximum() const;
    pugi::xml_node selectedPart() const;
    Order order() const;
    void updateUpgradeStatus();
    void showParts();
    void showPreview();
    void onPartClicked(Object* sender);
    void onDevelopButtonClicked();
    void onUpgradeGroupButtonClicked();
    void onResetButtonClicked();

    Weak<HyperTechPopup> mPopup;
    int mSelected = -1;
    std::vector<Figure> mFigures;
    Ref<Sprite> mImage, mDevelopKnowledgeIcon, mUpgradeKnowledgeIcon;
    Ref<Label> mName, mDevelopKnowledgeValue, mUpgradeKnowledgeValue;
    Ref<Node> mDevelopIcon, mUpgradeNode, mDevelopButtonNode, mUpgradeButtonGroupNode;
    Ref<Button> mDevelopButton, mUpgradeGroupButton, mResetButton;
    std::vector<Ref<Node>> mUpgradeButtonNode;
    std::vector<Ref<Button>> mUpgradeButton;
    std::vector<Ref<Sprite>> mUpgradeIcon;
    std::vector<Ref<Label>> mUpgradeLevel, mUpgradePercent;
};
