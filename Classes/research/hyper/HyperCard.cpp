/*
 * Runs what hyper cards have in common: developing a tech, choosing a part to upgrade, and
 * resetting. setData stores the tech and its entry and draws everything; a tap on a part changes
 * mSelected and redraws through updateUpgradeStatus. The develop, upgrade and reset buttons pack
 * the present state into an Order for the popup. The subclass decides whether the tech is
 * developed and supplies the image, the figures and their previews.
 */
#include "research/hyper/HyperCard.h"

#include "bases/Tabs.h"
#include "core/Format.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "research/hyper/HyperTechPopup.h"

namespace
{
constexpr int kIndicatorTag = 10, kMostLevels = 1 << 20;
constexpr Color kUpgraded{255, 255, 0};

// Gives null past the end, as a layout may have fewer icons or labels than button nodes. The index
// must not be negative.
template <class T> T* at(const std::vector<Ref<T>>& members, int index)
{
    return index < std::ssize(members) ? members[index].get() : nullptr;
}

pugi::xml_node partAt(const pugi::xml_node& tech, int index)
{
    return childAt(tech.child("upgrade_part_datas"), "upgrade_part_data", index);
}
} // namespace

void HyperCard::bind(Binder& layout)
{
    BIND(layout, mName, mImage, mDevelopIcon, mDevelopButtonNode, mDevelopKnowledgeIcon, mDevelopKnowledgeValue,
         mUpgradeNode, mUpgradeButtonGroupNode, mUpgradeGroupButton, mUpgradeKnowledgeIcon, mUpgradeKnowledgeValue,
         mDevelopButton, mResetButton);
    layout.members("mUpgradeButtonNode%d", mUpgradeButtonNode);
    layout.members("mUpgradeButton%d", mUpgradeButton);
    layout.members("mUpgradeIcon%d", mUpgradeIcon);
    layout.members("mUpgradeLevel%d", mUpgradeLevel);
    layout.members("mUpgradePercent%d", mUpgradePercent);
    for (int i = 0; i < std::ssize(mUpgradeButton); ++i)
        layout.button(format("onUpgradeButton%dClicked", i), this, &HyperCard::onPartClicked);
    layout.button("onDevelopButtonClicked", this, &HyperCard::onDevelopButtonClicked);
    layout.button("onUpgradeGroupButtonClicked", this, &HyperCard::onUpgradeGroupButtonClicked);
    layout.button("onResetButtonClicked", this, &HyperCard::onResetButtonClicked);
}

// --- How far it has come ---

int HyperCard::upgradesOf(int code) const
{
    // A code that isn't listed gives 0; if one is listed twice, the later count stands.
    int count = 0;
    for (const JsonView upgrade : JsonView(mEntry)("upgrade_list"))
        if (upgrade("code").integer() == code)
            count = upgrade("num").integer();
    return count;
}

int HyperCard::nextLevel() const
{
    // One more than all upgrades together: 3 of one part and 2 of another give 6. The sum is kept
    // in 64 bits and clamped, so that the cast to int can't overflow and the result is at least 1.
    int64_t level = 1;
    for (const JsonView upgrade : JsonView(mEntry)("upgrade_list"))
        level += upgrade("num").integer();
    return static_cast<int>(std::clamp<int64_t>(level, 1, kMostLevels));
}

bool HyperCard::isAtMaximum() const
{
    // With a total_max of 10, nine upgrades leave level 10 to buy; after ten the next would be 11,
    // and that is the maximum.
    return nextLevel() > numberOf(mTech, "total_max");
}

pugi::xml_node HyperCard::selectedPart() const
{
    // A negative mSelected means that no part is chosen and gives an empty node.
    return mSelected < 0 ? pugi::xml_node() : partAt(mTech, mSelected);
}

HyperCard::Order HyperCard::order() const
{
    // The cost row for level 0 is the price of development. A developed tech with 5 upgrades reads
    // the row for level 6.
    const int level = isDeveloped() ? nextLevel() : 0;
    return {.id = numberOf(mTech, "ID"),
            .name = textOf(mTech, "Name"),
            .image = image(),
            .upgradeCode = numberOf(selectedPart(), "up_code"),
            .costItem = numberOf(mTech, "itemrequired"),
            .cost = numberOf(childByKey(mTech.child("upgrade_cost_datas"), "cost_data", "lv", level), "num"),
            .nextLevel = level};
}

// --- What it shows ---

void HyperCard::setData(const pugi::xml_node& tech, const JsonView& entry, HyperTechPopup* popup)
{
    // Set first, because image, showValues and isDeveloped read them. The node is only a handle
    // into the XML document, which has to outlive the card.
    mTech = tech;
    mEntry = entry.json();
    mPopup = popup;
    setText(mName, textOf(tech, "Name"));
    setImage(mImage, image());
    mFigures = showValues();
    for (const Figure& figure : mFigures)
        if (figure.value && upgradesOf(figure.code) >= 1)
            figure.value->setColor(kUpgraded);

    const bool developed = isDeveloped();
    setShown(mDevelopButtonNode, !developed);
    setEnabled(mDevelopButton, !developed);
    for (Node* node : {mDevelopIcon, mUpgradeNode, mUpgradeButtonGroupNode})
        setShown(node, developed);
    // A next level above 1 means that there is at least one upgrade to take back.
    setOffered(mResetButton, developed && nextLevel() > 1);
    updateUpgradeStatus();
}

void HyperCard::updateUpgradeStatus()
{
    const Order next = order();
    // Comes before the early return, so the preview labels of an undeveloped card are brought up
    // to date too.
    showPreview();
    if (!isDeveloped()) {
        setImage(mDevelopKnowledgeIcon, DataItem::getItemPath(next.costItem));
        setText(mDevelopKnowledgeValue, number_format(next.cost));
        return;
    }
    const bool chosen = mSelected >= 0, maximum = isAtMaximum();
    setImage(mUpgradeKnowledgeIcon, DataItem::getItemPath(next.costItem));
    setText(mUpgradeKnowledgeValue, maximum ? term("max") : number_format(next.cost));
    // The price stays hidden until a part is chosen, except at the maximum, where the label says
    // so without a choice.
    setShown(mUpgradeKnowledgeIcon, chosen || maximum);
    setShown(mUpgradeKnowledgeValue, chosen || maximum);
    setEnabled(mUpgradeGroupButton, chosen && !maximum);
    showParts();
}

void HyperCard::showParts()
{
    for (int i = 0; i < std::ssize(mUpgradeButtonNode); ++i) {
        const pugi::xml_node part = partAt(mTech, i);
        setShown(mUpgradeButtonNode[i], !part.empty());
        if (!part)
            continue;
        const int code = numberOf(part, "up_code");
        if (const std::string icon = partIcon(code); !icon.empty())
            setImage(at(mUpgradeIcon, i), icon);
        setText(at(mUpgradeLevel, i), std::to_string(upgradesOf(code)));
        setText(at(mUpgradePercent, i), textOf(part, "up_value_text"));
    }
    chooseTab(mUpgradeButton, mSelected);
}

void HyperCard::showPreview()
{
    const pugi::xml_node part = selectedPart();
    for (size_t i = 0; i < mFigures.size(); ++i) {
        Label* up = mFigures[i].up;
        if (!up)
            continue;
        // Only a figure whose code is the chosen part's up_code gets a text. An empty text hides
        // the label and also the marker beside it, found by its tag under the same parent.
        const std::string text =
            part && mFigures[i].code == numberOf(part, "up_code") ? preview(i, numberOf(part, "up_value")) : "";
        up->setText(text);
        up->setVisible(!text.empty());
        setShown(up->parent()->childByTag(kIndicatorTag), !text.empty());
    }
}

// --- Buttons ---

void HyperCard::onPartClicked(Object* sender)
{
    // At the maximum a tap is ignored, so the selection stays as it was.
    if (!mPopup || isAtMaximum())
        return;
    for (int i = 0; i < std::ssize(mUpgradeButton); ++i)
        if (mUpgradeButton[i].get() == sender)
            mSelected = i;
    updateUpgradeStatus();
}

void HyperCard::onDevelopButtonClicked()
{
    if (mPopup)
        mPopup->onDevelopClicked(order());
}

void HyperCard::onUpgradeGroupButtonClicked()
{
    if (mPopup)
        mPopup->onUpgradeClicked(order());
}

void HyperCard::onResetButtonClicked()
{
    // A reset gets the same kind of Order, in which cost is still the price of the next level.
    if (mPopup)
        mPopup->onResetClicked(order());
}
