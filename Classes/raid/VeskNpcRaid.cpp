/*
 * Lists the open raids as a strip of cells and ties that list to automatic battle repetition.
 * Entering asks the server for the list and resumes auto war; the reply lands in the store, from
 * which createList builds fresh cells. A cell's attack comes back through selectList, which
 * remembers the raid and opens the war room, so that the next list can find the same raid and hand
 * its button to auto war.
 */
#include "raid/VeskNpcRaid.h"

#include "bases/Lists.h"
#include "core/HttpGet.h"
#include "core/OwnEmpire.h"
#include "core/RepeatBattle.h"
#include "core/Server.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "raid/VeskNpcRaidOne.h"
#include "warroom/WarRoomApi.h"

namespace
{
constexpr int kRaidLevel = 30;
constexpr float kGap = 12;

std::vector<JsonView> raidsByDamage()
{
    std::vector<JsonView> raids;
    for (const JsonView raid : store("C16040.raid_list"))
        raids.push_back(raid);
    // Being stable, the sort leaves raids with equal damage in the order of the stored list.
    std::ranges::stable_sort(raids, std::greater(), [](const JsonView& raid) { return raid("dmg").number(); });
    return raids;
}
} // namespace

void VeskNpcRaid::bind(Binder& layout)
{
    BIND(layout, mScrollView, mRaidMsg);
}

void VeskNpcRaid::fill()
{
    mRaidMsg->parent()->setVisible(false);
    reloadPacket();
    repeatBattle().resumeAutoWar();
}

void VeskNpcRaid::onExit()
{
    mScrollView->removeAllChildren();
    Page::onExit();
}

/// At once, without asking for the empire's status first.
bool VeskNpcRaid::leave()
{
    director().pop();
    HttpGet::getInstance()->refreshBalance(); // with it comes the own boss, which the hub shows
    return true;
}

void VeskNpcRaid::reloadPacket()
{
    ask("A16040", "/_content/raid_list.php", {}, {this, &VeskNpcRaid::createList});
}

void VeskNpcRaid::createList()
{
    const bool tooYoung = ownLevel() < kRaidLevel;
    std::vector<Node*> cells;
    Button* repeated = nullptr;
    // Below the required level the loop gets an empty list, so level 29 ends in "msg_raid_level",
    // while level 30 without raids ends in "msg_raid_no".
    for (const JsonView& raid : tooYoung ? std::vector<JsonView>() : raidsByDamage()) {
        auto* cell = readLayout<VeskNpcRaidOne>("ccb/VeskNpcRaidOne");
        if (!cell)
            break;
        cell->show(this, raid);
        cells.push_back(cell);
        // A negative selection stands for none and must not match a raid.
        if (repeatBattle().npcRaidSelection >= 0 && raid("id").id() == repeatBattle().npcRaidSelection)
            repeated = cell->attackButton();
    }
    placeStrip(mScrollView, cells, {.gap = kGap, .centred = true, .keepsPlace = true});
    mRaidMsg->setText(term(tooYoung ? "msg_raid_level" : "msg_raid_no"));
    mRaidMsg->parent()->setVisible(cells.empty());

    // If the remembered raid is no longer listed, there is no button to repeat and auto war stops.
    if (repeated)
        repeatBattle().setAutoWarTargetButton(repeated);
    else
        repeatBattle().stopAutoWar();
}

void VeskNpcRaid::selectList(int raidId, int64_t targetId)
{
    repeatBattle().npcRaidSelection = raidId;
    repeatBattle().pauseAutoWar();
    openWarRoom({.type = kWarRaidBoss, .targetId = targetId, .raidId = raidId});
}
