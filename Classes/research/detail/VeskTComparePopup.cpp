/*
 * Fills the comparison columns from the `data` entries of a technology's `compares` node. Each
 * entry holds an ID, which setData() looks up among the technologies, and fillColumn() then passes
 * the record's `tagdatas` on to the rows.
 */
#include "research/detail/VeskTComparePopup.h"

#include "bases/Fill.h"
#include "data/DataText.h"
#include "engine/layouts/Layout.h"
#include "research/detail/VeskTCompareItem.h"

namespace
{
constexpr int kMarkTag = 100, kNameTag = 200, kRowsTag = 300;

void fillColumn(Node* column, const pugi::xml_node& tech, bool isCurrent)
{
    setShown(column->childByTag(kMarkTag), isCurrent);
    setText(column->childByTag<Label>(kNameTag), textOf(tech, "Name"));
    VeskTCompareItem::Rows rows;
    const Node* holder = column->childByTag(kRowsTag);
    // Without a holder the rows stay null, and fillRows() skips them.
    for (int i = 0; holder && i < std::ssize(rows); ++i)
        rows[i] = holder->childByTag<VeskTCompareItem>(i);
    VeskTCompareItem::fillRows(rows, tech.child("tagdatas"));
}
} // namespace

void VeskTComparePopup::bind(Binder& layout)
{
    layout.members("mCompareNode%d", mCompareNode);
    layout.button("onCloseClicked", this, &VeskTComparePopup::onCloseClicked);
}

void VeskTComparePopup::setData(const pugi::xml_node& compares, int currentTechId)
{
    // Two levels up, past the technology's own record, is the node whose `iteminfo` children are
    // searched by ID.
    const pugi::xml_node technologies = compares.parent().parent();
    pugi::xml_node entry = compares.child("data");
    for (Node* column : mCompareNode) {
        const int id = DataText(entry.child_value()).number();
        const pugi::xml_node tech = entry ? childByKey(technologies, "iteminfo", "ID", id) : pugi::xml_node();
        // An ID that is not found hides its own column, and later entries keep their places.
        setShown(column, !tech.empty());
        if (column && tech)
            fillColumn(column, tech, id == currentTechId);
        entry = entry.next_sibling("data");
    }
}
