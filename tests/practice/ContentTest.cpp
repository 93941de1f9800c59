/*
 * Cross-checks the data files of the practice galaxy, so that no id points at a missing record and
 * no hero changes looks between files. Both tests read one set of tables. The first compares each
 * mention of an id, found by XPath, with the ids that idsOf collects from the target file; the
 * second compares whole heroes by name, image and skill.
 */
#include "Folders.h"
#include "practice/world/Tables.h"

#include <gtest/gtest.h>

#include <set>

// The files are loaded at the first call and then shared, so tests may only read them.
static Tables& tables()
{
    static Tables tables(MADE_ASSETS_FOLDER "/data/ENG");
    return tables;
}

// Files call their id differently. The first of ID, jid and tid that a record has is taken, and id
// when it has none of them.
static std::set<std::string> idsOf(const char* file)
{
    std::set<std::string> ids;
    for (const pugi::xml_node& record : tables().file(file).children())
        ids.insert(text(record, record.child("ID")    ? "ID"
                                : record.child("jid") ? "jid"
                                : record.child("tid") ? "tid"
                                                      : "id"));
    return ids;
}

/// Whatever one data file names stands in another one.
TEST(ContentTest, EverythingNamedExists)
{
    const struct {
        const char* file;
        const char* fields; ///< any element with this name, at any depth
        const char* target;
    } references[] = {
        {"vqdata_herospecial2", "skill_id", "vqdata_skill"},
        {"vqdata_herospecial2", "leader_id", "vqdata_heroleader"},
        {"vqdata_herospecial2", "job", "vqdata_herodata"},
        {"vqdata_heromaster", "skill_id", "vqdata_skill"},
        {"vqdata_skill", "need_item", "vqdata_item"},
        {"vqdata_skill", "adv_skill", "vqdata_skill"},
        {"vqdata_market", "item_id", "vqdata_item"},
        {"vqdata_market", "icon", "vqdata_item"},
        {"vqdata_market", "skill_id", "vqdata_skill"},
        {"vqdata_mission", "item_id", "vqdata_item"},
        {"vqdata_mission", "item1_id", "vqdata_item"},
        {"vqdata_mission", "tron_type", "vqdata_trondata"},
        {"vqdata_reward", "code", "vqdata_item"},
        {"vqdata_system", "part_item_5", "vqdata_item"},
        {"vqdata_shiptype", "hid", "vqdata_ship"},
        {"vqdata_ship", "type", "vqdata_shiptype"},
        {"vqdata_vsevent", "reward_id", "vqdata_reward"},
        {"vqdata_herotrain_stat", "odd_id", "vqdata_odd"},
    };
    // A row reads: each skill_id anywhere in vqdata_herospecial2 has to be the id of a record in
    // vqdata_skill.
    for (const auto& reference : references) {
        const std::set<std::string> known = idsOf(reference.target);
        int found = 0;
        for (const pugi::xpath_node& match :
             tables().file(reference.file).select_nodes((std::string(".//") + reference.fields).c_str())) {
            const std::string id = match.node().text().get();
            // 0 is "none"; 156 stands for crystals wherever items are given.
            EXPECT_TRUE(id == "0" || id == "156" || known.contains(id))
                << reference.file << " names " << reference.fields << " " << id;
            ++found;
        }
        // A misspelt field would match nothing and pass every check above, so at least one mention
        // is required.
        EXPECT_GT(found, 0) << reference.file << " has no " << reference.fields;
    }
}

/// A hero in a reward looks like the hero of that name: portrait and skill go together.
TEST(ContentTest, HeroesLookTheSameEverywhere)
{
    std::set<std::string> known;
    // Name, image and skill are joined into one key, so a hero with the right name but another's
    // portrait isn't found. Only the first entry of herodatas counts.
    for (const pugi::xml_node& hero : tables().file("vqdata_herospecial2").children())
        known.insert(text(hero.child("herodatas").first_child(), "name") + " " +
                     text(hero.child("herodatas").first_child(), "image") + " " +
                     text(hero.child("herodatas").first_child(), "skill_id"));
    // Missions and the market keep the hero's name under "title", where the hero file has "name".
    for (const char* file : {"vqdata_mission", "vqdata_market"})
        for (const pugi::xpath_node& hero : tables().file(file).select_nodes(".//hero_data"))
            EXPECT_TRUE(known.contains(text(hero.node(), "title") + " " + text(hero.node(), "image") + " " +
                                       text(hero.node(), "skill_id")))
                << text(hero.node(), "title");
}
