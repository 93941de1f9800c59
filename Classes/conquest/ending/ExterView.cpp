/*
 * Fills a prize display with either an exter's picture and stat lines or an item's picture and
 * name. bind must come first; its name stem lets one layout hold several displays.
 */
#include "conquest/ending/ExterView.h"

#include "bases/Fill.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "tron/StatLines.h"

void ExterView::bind(Binder& layout, const std::string& stem)
{
    layout.member(stem + "Icon", mIcon);
    layout.member(stem + "Name", mName);
    layout.members(stem + "SpecNode%d", mSpecNode);
    layout.members(stem + "SpecName%d", mSpecName);
    layout.members(stem + "Spec%d", mSpec);
}

void ExterView::show(const Exter& exter)
{
    setImage(mIcon, Terms::getExterImageLargePath(exter.grade, exter.type));
    shrinkToBox(mIcon);
    setText(mName, term("exter"));
    const std::vector<StatLine> lines = exterLines(exter);
    // Every row is visited, so that one filled by an earlier call gets hidden: with one line, row
    // 0 is filled and row 1 hidden.
    for (size_t row = 0; row < mSpecNode.size(); ++row) {
        setShown(mSpecNode[row], row < lines.size());
        if (row >= lines.size())
            continue;
        setText(mSpecName[row], lines[row].name);
        setText(mSpec[row], lines[row].value);
    }
}

void ExterView::showItem(int item)
{
    setImage(mIcon, Terms::getMyItemMiniImagePath(item));
    setText(mName, DataItem::getNameById(item));
    for (Node* row : mSpecNode)
        setShown(row, false);
}
