#include "player/info/VeskInfoDefense.h"

#include "bases/Lists.h"
#include "core/HttpGet.h"
#include "core/News.h"
#include "engine/layouts/Layout.h"
#include "player/info/VeskInfoDefenseOne.h"

void VeskInfoDefense::bind(Binder& layout)
{
    layout.member("mScroll", mScroll);
    layout.member("mNoReports", mNoReports);
}

void VeskInfoDefense::requestDefenseInfo()
{
    HttpGet::getInstance()->send("A10100", gameAddress("/_content/report_defence_list.php", {{"page_num", 0}}), this,
                                 &VeskInfoDefense::onRecvPacket);
}

void VeskInfoDefense::onRecvPacket(const Reply& reply)
{
    if (!reply.is("C10100"))
        return;
    reply.keep();
    createList();
    news().showLevelupColonyPopup();
}

void VeskInfoDefense::createList()
{
    std::vector<Node*> rows;
    for (const JsonView report : store("C10100.report_list")) {
        if (auto* row = readLayout<VeskInfoDefenseOne>("ccb/VeskInfoDefenseOne")) {
            row->setData(report);
            rows.push_back(row);
        }
    }
    placeRows(mScroll, rows, {.gap = 3});
    setShown(mNoReports, rows.empty());
}
