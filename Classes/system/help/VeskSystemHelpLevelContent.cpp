/*
 * Fills a fixed set of layout rows from one system's data node and then resizes itself to the rows
 * in use. The same object is shown again for other systems, so each call overwrites the texts,
 * hides the rows left over and measures from the current size.
 */
#include "system/help/VeskSystemHelpLevelContent.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskSystemHelpLevelContent::bind(Binder& layout)
{
    BIND(layout, mName, mDesc, mLimit, mContents);
    layout.members("mNode%d", mNode);
    layout.members("mLevel%d", mLevel);
    layout.members("mEffect%d", mEffect);
    layout.members("mTime%d", mTime);
}

void VeskSystemHelpLevelContent::show(const pugi::xml_node& system)
{
    setText(mName, textOf(system, "name"));
    setText(mDesc, textOf(system, "desc"));
    setText(mLimit, replaceString(term("system_limit"), "{{lv}}", textOf(system, "limit_lv")));

    size_t rows = 0;
    for (const pugi::xml_node& entry : system.child("system_leveldatas").children("system_leveldata")) {
        // Skipped entries use up no row, since the index moves on only with the last text written,
        // and whatever exceeds kRows is left out.
        if (numberOf(entry, "lv") <= 0 || rows == kRows)
            continue;
        setText(mLevel[rows], textOf(entry, "lv"));
        setText(mEffect[rows], textOf(entry, "effect_text_1"));
        setText(mTime[rows++], std::to_string(numberOf(entry, "time_cool") / 60) + " " + term("time_hour"));
    }
    for (size_t row = 0; row < kRows; ++row)
        setShown(mNode[row], row < rows);

    // As high as the layout's rows ask, and all keeps its distance from the top.
    const auto depth = [this](const Node* row) {
        return contentSize().height - mContents->position().y - row->position().y - row->contentSize().height;
    };
    // If the first row begins 200 below the top and the second 260, three rows give 200 + 60 * 3 =
    // 380.
    const float head = depth(mNode[0]), height = head + (depth(mNode[1]) - head) * static_cast<float>(rows);
    // Has to run before the size changes, as it needs the old height. Moving the contents by the
    // difference keeps depth() the same for the next call.
    setY(mContents, mContents->position().y + height - contentSize().height);
    setContentSize({contentSize().width, height});
}
