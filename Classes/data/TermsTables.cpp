/*
 * Looks up records in the parsed tables for jobs, trons, titles, tips, daily bonuses, monsters and
 * heroes, and works out which event rewards are waiting. The lookups find a record by its key or
 * position and hand out one field, a count or the node itself. Many of them mark a missing record
 * with "? " and its key, through fieldOrMiss() and quoted(). The monster functions share
 * monstersIn(), which gathers all records of one id. The reward checks compare the stored event
 * "C01200.vsevent" with the limits in the event table. Returned nodes point into documents owned
 * by the Terms object and are of no use after it is destroyed.
 */
#include "core/Chance.h"
#include "core/OwnEmpire.h"
#include "core/Session.h"
#include "core/Store.h"
#include "data/Terms.h"

#include <algorithm>
#include <cstdlib>
#include <sstream>

/// The small tables of the text service: jobs, trons, titles, tips, monsters and event rewards.

static DataText fieldOrMiss(const pugi::xml_node& record, const std::string& field, const std::string& miss)
{
    return record ? textOf(record, field) : DataText("? " + miss);
}

static std::string quoted(const char* key, const std::string& id)
{
    return std::string(key) + " <" + id + ">";
}

DataText Terms::getHeroJobName(const std::string& jobId)
{
    return fieldOrMiss(childByKey(getInstance()->heroDataDoc.child("herojobdatas"), "jobdata", "jid", jobId), "name",
                       quoted("jid", jobId));
}

DataText Terms::getHeroJobDesc(const std::string& jobId)
{
    return fieldOrMiss(childByKey(getInstance()->heroDataDoc.child("herojobdatas"), "jobdata", "jid", jobId), "desc",
                       quoted("jid", jobId));
}

DataText Terms::getHeroJobData(const std::string& jobId, int grade, const std::string& field)
{
    // A job record without the wanted grade does not end the search; a later record with the same
    // jid may still have it. The miss names only the job, not the grade.
    for (const pugi::xml_node& job : getInstance()->heroDataDoc.child("herojobdatas").children("jobdata"))
        if (jobId == job.child_value("jid"))
            if (const pugi::xml_node found = childByKey(job.child("abildatas"), "abildata", "grade", grade))
                return textOf(found, field);
    return "? " + quoted("jid", jobId);
}

DataText Terms::tronText(int tronId, const char* field)
{
    const std::string id = std::to_string(tronId);
    return fieldOrMiss(childByKey(getInstance()->tronDataDoc.child("trondatas"), "trondata", "tid", id), field,
                       quoted("tid", id));
}

DataText Terms::getTronOptionName(int optionId)
{
    const std::string id = std::to_string(optionId);
    return fieldOrMiss(childByKey(getInstance()->tronOptionDoc.child("tronoptiondatas"), "tronoptiondata", "opid", id),
                       "name", quoted("opid", id));
}

pugi::xml_node Terms::getTitles()
{
    return getInstance()->nickDoc.child("nickdatas");
}

DataText Terms::getTitleByKey(int id, const std::string& key)
{
    const std::string text = std::to_string(id);
    return fieldOrMiss(childByKey(getTitles(), "nickdata", "id", text), key,
                       quoted("id", text) + " " + quoted("key", key));
}

bool Terms::isTitleKeyExist(int id, const std::string&)
{
    return childByKey(getTitles(), "nickdata", "id", std::to_string(id));
}

DataText Terms::getTitleName(int id, int race)
{
    // Race 0 is replaced before the choice. After that 1 takes name1 and every other value name2.
    if (race == 0)
        race = ownRace();
    return getTitleByKey(id, race == 1 ? "name1" : "name2");
}

pugi::xml_node Terms::getTipXmlNodeByLevel()
{
    const int level = ownLevel();
    // The first group whose range holds the level decides, both limits included: with min_lv 10
    // and max_lv 19, level 19 fits and 20 does not. If that group has no tips, the result is an
    // empty node and later groups are not tried.
    for (const pugi::xml_node& group : getInstance()->tipDoc.child("term").children("tipdatas")) {
        if (level < numberOf(group, "min_lv") || level > numberOf(group, "max_lv"))
            continue;
        const int count = countChildren(group.child("tips"), "tip");
        // The count is tested first so that choice() is never asked to pick from nothing.
        return count > 0 ? childAt(group.child("tips"), "tip", choice(count)) : pugi::xml_node();
    }
    return {};
}

DataText Terms::getTipDefaultImgPath()
{
    return getInstance()->tipDoc.child("term").child("common").child_value("default_img");
}

// Counts the list directly under "term", the same one that getTipInfo() reads. The tips in the
// level groups of getTipXmlNodeByLevel() are not part of it.
int Terms::getTipCount()
{
    return countChildren(getInstance()->tipDoc.child("term").child("tips"), "tip");
}

DataText Terms::getTipInfo(int n, const std::string& key)
{
    return childAt(getInstance()->tipDoc.child("term").child("tips"), "tip", n).child_value(key.c_str());
}

int Terms::getTipDefaultImgCount()
{
    int count = 0;
    for (pugi::xml_node image = getInstance()->tipDoc.child("term").child("common").child("default_img"); image;
         image = image.next_sibling("img"))
        ++count;
    return count;
}

DataText Terms::getTipDefaultImg(int n)
{
    return childAt(getInstance()->tipDoc.child("default_img"), "img", n).child_value();
}

DataText Terms::getDailyInfo(int n, const std::string& key)
{
    return childAt(getInstance()->dailyBonusDoc.child("bonusdatas"), "bonusdata", n).child_value(key.c_str());
}

// Gives the matching records in file order. Ids are compared as text, so a record with "007" would
// not match 7.
static std::vector<pugi::xml_node> monstersIn(const pugi::xml_document& document, int id)
{
    std::vector<pugi::xml_node> found;
    for (const pugi::xml_node& monster : document.child("npcmonsterdatas").children("monsterdata"))
        if (std::to_string(id) == monster.child_value("id"))
            found.push_back(monster);
    return found;
}

/// The n-th entry of the first of these records whose list is that long.
static pugi::xml_node entryOf(const std::vector<pugi::xml_node>& records, const char* list, const char* name, int n)
{
    for (const pugi::xml_node& record : records)
        if (const pugi::xml_node found = childAt(record.child(list), name, n))
            return found;
    return {};
}

// Adds up the lists of all records: two records with 2 and 3 scenes give 5. A record without the
// list adds nothing.
static int countEntries(const std::vector<pugi::xml_node>& records, const char* list, const char* name)
{
    int count = 0;
    for (const pugi::xml_node& record : records)
        count += countChildren(record.child(list), name);
    return count;
}

DataText Terms::getRaidInfoByKey(int id, const std::string& key)
{
    const std::string text = std::to_string(id);
    const pugi::xml_node monster =
        childByKey(getInstance()->npcMonsterDoc.child("npcmonsterdatas"), "monsterdata", "id", text);
    return fieldOrMiss(monster, key, quoted("id", text) + " " + quoted("key", key));
}

DataText Terms::getRaidScene(int id, const std::string& key, int n)
{
    return textOf(entryOf(monstersIn(getInstance()->npcMonsterDoc, id), "scenes", "scene", n), key);
}

int Terms::getRaidSceneCount(int id)
{
    return countEntries(monstersIn(getInstance()->npcMonsterDoc, id), "scenes", "scene");
}

DataText Terms::getRaidFeature(int id, int n)
{
    const pugi::xml_node feature = entryOf(monstersIn(getInstance()->npcMonsterDoc, id), "features", "feature", n);
    return feature ? feature.child_value() : DataText();
}

int Terms::getRaidFeatureCount(int id)
{
    return countEntries(monstersIn(getInstance()->npcMonsterDoc, id), "features", "feature");
}

// Joins the fleets of every record of the monster into one list, record by record; an unknown id
// gives an empty list.
std::vector<veskdatas::NpcMonster> Terms::getDataNPCMonsterByKey(int id)
{
    std::vector<veskdatas::NpcMonster> fleets;
    for (const pugi::xml_node& monster : monstersIn(getInstance()->npcMonsterDoc, id))
        for (const pugi::xml_node& fleet : monster.child("fleetdatas").children("fleetdata"))
            fleets.push_back({numberOf(fleet, "npc_fleet_id"), numberOf(fleet, "ship_num"), textOf(fleet, "image")});
    return fleets;
}

// The result is the number of ships, not of fleets: fleets of 10 and 25 ships give 35.
int Terms::getRaidBossFleetNum(int id)
{
    int ships = 0;
    for (const veskdatas::NpcMonster& fleet : getDataNPCMonsterByKey(id))
        ships += fleet.ship_num;
    return ships;
}

// Compares whole words between white space, so "12" is not found in "112 120" as a plain text
// search would find it.
static bool hasWord(const std::string& words, const std::string& wanted)
{
    std::istringstream all(words);
    for (std::string word; all >> word;)
        if (word == wanted)
            return true;
    return false;
}

// Heroes are matched by their portrait number, not by heroId itself, and then the first form that
// lists the skill is taken. A form may have several skill_ids entries, and each may hold several
// numbers.
pugi::xml_node Terms::getHeroTableData(int heroId, int skillId)
{
    const pugi::xml_node heroes = getInstance()->heroTableDoc.child("herotabledatas");
    const std::string image = std::to_string(heroPortrait(heroId));
    for (const pugi::xml_node& hero : heroes.children("herotabledata"))
        if (image == hero.child_value("image_id"))
            for (const pugi::xml_node& form : hero.child("tabledatas").children("tabledata"))
                for (const pugi::xml_node& skills : form.children("skill_ids"))
                    if (hasWord(skills.child_value(), std::to_string(skillId)))
                        return form;
    // Without a match the first form of the first hero answers, so a result does not prove that
    // hero and skill were found. Callers that need to tell the difference must test the ids
    // beforehand, as getJAPHeroName() does for ids below 1.
    return heroes.child("herotabledata").child("tabledatas").child("tabledata");
}

DataText Terms::getJAPHeroName(int heroId, int skillId)
{
    // Other editions do not load the hero table in init(), so they get an empty name.
    if (!Session::IsVersionMirel() || (heroId < 1 && skillId < 1))
        return {};
    return textOf(getHeroTableData(heroId, skillId), "name");
}

// Follows the fallback of getHeroTableData(): an unknown skill gets the sounds of the first form
// in the table.
std::vector<std::string> Terms::getSoundHeroSkill(int heroId, int skillId)
{
    std::vector<std::string> sounds;
    for (const pugi::xml_node& sound : getHeroTableData(heroId, skillId).child("sounds").children("s"))
        sounds.push_back(sound.child_value());
    return sounds;
}

/// Whether a place in a ranking has earned a reward that still waits.
static bool rankingPays(const pugi::xml_node& rewards, const char* rank, const char* taken)
{
    constexpr int kEnded = 3;
    const JsonView event = store("C01200.vsevent");
    const int place = event.at(rank).integer();
    // The event must have ended, the reward must not be taken yet, and a place of 0 or less earns
    // nothing.
    return event.at("status").number() == kEnded && event.at(taken).number() == 0 && place > 0 &&
           place <= numberOf(rewards.last_child(), "rank_max");
}

bool Terms::hasVSEventTRankReward()
{
    return rankingPays(getInstance()->vsEventDoc.child("vs_event_datas").child("totalranking_rewards"), "trank",
                       "trank_reward");
}

bool Terms::hasVSEventSRankReward()
{
    const JsonView event = store("C01200.vsevent");
    // The ranking within a side counts only when the player's side is the winning one.
    return event.at("win").number() == event.at("side").number() &&
           rankingPays(getInstance()->vsEventDoc.child("vs_event_datas").child("winner_rewards"), "srank",
                       "srank_reward");
}

bool Terms::hasVSEventScoreReward()
{
    constexpr int kRunning = 2, kEnded = 3;
    const JsonView event = store("C01200.vsevent");
    const int64_t status = event.at("status").number();
    // Unlike the ranking rewards, these can already be waiting while the event runs.
    if (status != kRunning && status != kEnded)
        return false;
    const auto rewards = getInstance()->vsEventDoc.child("vs_event_datas").child("point_rewards").children("rewards");
    return std::any_of(rewards.begin(), rewards.end(), [&](const pugi::xml_node& reward) {
        const int64_t needed = numberOf(reward, "need_point");
        // A step waits when it lies above score_reward and the score has reached it. With steps at
        // 100, 200 and 300, score_reward 100 and score 250, the step at 200 waits; once
        // score_reward is 200, none does.
        return needed > event.at("score_reward").number() && needed <= event.at("score").number();
    });
}
