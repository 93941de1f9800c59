/*
 * Asks the server for page 0 of the defence reports whenever the page fills, then builds the rows
 * from the stored reply.
 */
#include "player/info/VeskInfoDefense.h"

#include "bases/Lists.h"
#include "core/Server.h"
#include "engine/layouts/Layout.h"
#include "player/info/VeskInfoDefenseOne.h"

void VeskInfoDefense::bind(Binder& layout)
{
    BIND(layout, mScroll, mNoReports);
}

void VeskInfoDefense::requestDefenseInfo()
{
    ask("A10100", "/_content/report_defence_list.php", {{"page_num", 0}}, {this, &VeskInfoDefense::createList});
}

void VeskInfoDefense::createList()
{
    std::vector<Node*> rows;
    for (const JsonView report : store("C10100.report_list")) {
        // A row whose layout can't be read is left out, so the notice for an empty list goes by
        // the rows made, not by the reports received.
        if (auto* row = readLayout<VeskInfoDefenseOne>("ccb/VeskInfoDefenseOne")) {
            row->setData(report);
            rows.push_back(row);
        }
    }
    placeRows(mScroll, rows, {.gap = 3});
    setShown(mNoReports, rows.empty());
}
