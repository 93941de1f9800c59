/*
 * Fills a cell from its break's record and keeps the id, which a press hands to `onSelected`.
 */
#include "break/VeskBreakOne.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskBreakOne::bind(Binder& layout)
{
    BIND(layout, mBreakOneButton, mCloseNode, mBreakName, mBreakLimit, mBreakImg);
    layout.button("onBreakOneButtonClicked", this, &VeskBreakOne::onBreakOneButtonClicked);
    layout.button("onRankingButtonClicked", this, &VeskBreakOne::onRankingButtonClicked);
}

void VeskBreakOne::setBreakXmlNodeAndUpdateData(const pugi::xml_node& record)
{
    mBreakId = numberOf(record, "id");
    const int level = numberOf(record, "min_level");
    // Compared once, when the record is set: a cell already on show stays locked after a level is
    // gained, until it is filled again.
    const bool open = ownLevel() >= level;
    setText(mBreakName, term("br_name_" + textOf(record, "id")));
    setText(mBreakLimit, filled(term("break_limit_lv"), {{"{{level}}", level}}));
    setShown(mCloseNode, !open);
    setEnabled(mBreakOneButton, open);
    setImageIfThere(mBreakImg, record.child_value("map_image"));
}
