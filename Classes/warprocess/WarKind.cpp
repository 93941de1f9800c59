/*
 * Tells what sets one kind of battle apart and who fights in it. A battle's type is looked up in a
 * constant table, and the `against` of the row found then decides where the opponent's name and
 * level come from: the store, the campaign, the raid terms or an XML table. Opponents of the
 * league are made from its own records instead.
 */
#include "warprocess/WarKind.h"

#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/RepeatBattle.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "warprocess/WarNeeds.h"

#include <map>

const WarKind& warKind(int type)
{
    using enum WarKind::Against;
    using Result = WarKind::Result;
    using Back = WarKind::Back;
    // Each row names only what differs from the defaults in `WarKind`, so a changed default
    // reaches every row that is silent about it. A drill, for instance, counts 2 boosters by its
    // own row, while a raid keeps the default 3.
    static const WarKind kOfRaces{.load = {"A07000", "//_content/war_info2.php", {"tid"}},
                                  .fleets = "C07000",
                                  .formation = "formation_info.id",
                                  .boosters = 4,
                                  .repeats = true,
                                  .atWarFront = true,
                                  .attack = {"A07100", "//_content/war_process.php", {"tid", "tpid"}},
                                  .back = Back::WarFront};
    static const std::map<int, WarKind> kOthers = {
        {kWarAdventure,
         {.against = Captain,
          .repeats = true,
          .attack = {"A17002", "/_content//adventure_end.php"},
          .heroes = "C17002",
          .spoils = kCampaignSpoils,
          .back = Back::AreaMap}},
        {kWarFormationTab, {.boosters = 0}},
        {kWarDrill,
         {.load = {"A16038", "//_content/friend_drill_info.php", {"tid"}},
          .fleets = "C16038",
          .formation = "formation_info.id",
          .boosters = 2,
          .attack = {"A16039", "//_content/friend_drill.php", {"tid"}},
          .forPractice = true,
          .result = Result::Spoils,
          .texts = "result_friend_",
          .back = Back::AreaMap}},
        {kWarRaidBoss,
         {.against = Boss,
          .repeats = true,
          .attack = {"A16042", "//_content/raid_attack.php", {"rid", "tid"}},
          .spoils = kRaidSpoils,
          .back = Back::AreaMap}},
        {kWarConquest,
         {.against = Bounty,
          .attack = {"A07703", "//_content/conquer_attack.php"},
          .result = Result::Spoils,
          .spoils = {.item = nullptr},
          .back = Back::Pursuit}},
        {kWarBreak,
         {.against = Stage,
          .run = {"A07802", "/_content//break_start.php", {"bid", "grade", "sid"}},
          .runState = {"A07801", "/_content/break_info2.php", {"bid"}},
          .attack = {"A07803", "/_content//break_attack.php", {"bid", "grade", "sid", "nid"}},
          .heroes = "C07803",
          .back = Back::BreakMap}},
        {kWarBreakSweep, {.against = Stage, .boosters = 0, .swept = true, .back = Back::BreakMap}},
        {kWarLeague,
         {.against = Rival,
          .boosters = 0,
          .attack = {"A06008", "//_content/league_attack.php", {"tid"}},
          .result = Result::League}},
        {kWarLeagueReplay, {.against = Rival, .boosters = 0, .recorded = true, .result = Result::League}},
    };
    // Type 206 has no row among the others and gets the races' kind by this fallback, as an
    // unknown number does. Both tables are static, so the returned reference stays valid and
    // callers may keep it.
    const auto found = kOthers.find(type);
    return found == kOthers.end() ? kOfRaces : found->second;
}

static Combatant bounty()
{
    pugi::xml_document table;
    loadXmlDoc(table, "vqdata_npc_conquest.xml");
    // The target is the one picked for the repeated pursuit, found by its id. The node is only a
    // handle into `table` and must not outlive it.
    const pugi::xml_node target =
        childByKey(table.child("conquestdatas"), "npcdata", "id", repeatBattle().conquestSelection);
    return {target.child_value("name"), target.child_value("level"), "icon_lv", numberOf(target, "image")};
}

Combatant Combatant::player()
{
    return {ownEmpireName(), std::to_string(ownLevel())};
}

Combatant Combatant::ofLeague(const JsonView& record)
{
    return {urlDecode(record("name").text()), std::to_string(record("level").integer())};
}

Combatant Combatant::against(const WarKind& kind)
{
    switch (kind.against) {
    case WarKind::Against::Empire: {
        // The path depends on the kind: "C07000" for a battle of the races, "C16038" for a drill.
        // That reply must still be in the store when this is called; the name in it is
        // URL-encoded.
        const JsonView empire = store(kind.fleets)("diff_info");
        return {urlDecode(empire("e_name").text()), std::to_string(empire("level").integer())};
    }
    case WarKind::Against::Captain:
        return {features::exploreEnemyName()};
    case WarKind::Against::Boss: {
        // The beast's id comes from the battle record, so this works only once the record is
        // stored; name and level are then looked up by that id.
        const int boss = store("C07100.init.target_info.t_eid").integer();
        return {Terms::getRaidInfoByKey(boss, "name"), Terms::getRaidInfoByKey(boss, "level")};
    }
    case WarKind::Against::Bounty:
        return bounty();
    // `Rival` and `Stage` end here, with neither name nor level, and `levelText` then gives an
    // empty text instead of a bare caption.
    default:
        return {};
    }
}

std::string Combatant::levelText(const char* blank) const
{
    return level.empty() ? "" : term(caption) + blank + level;
}
