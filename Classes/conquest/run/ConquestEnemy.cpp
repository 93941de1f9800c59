/*
 * Looks up one enemy's record and turns its text fields into numbers, lines and pictures. The
 * constructor copies the fields into mFields, so the XML document isn't needed afterwards, and the
 * other methods read through field. Each construction goes through the whole table, so an object
 * is better kept than built again.
 */
#include "conquest/run/ConquestEnemy.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/DataFiles.h"
#include "data/Terms.h"

ConquestEnemy::ConquestEnemy(const std::string& id)
{
    pugi::xml_document table;
    loadXmlDoc(table, "vqdata_npc_conquest.xml");
    // The search goes on after a match. If a first record has a name and a description and a
    // second only a name, the result has the second's name and the first's description.
    for (const pugi::xml_node record : table.child("conquestdatas").children("npcdata"))
        if (id == record.child_value("id"))
            for (const pugi::xml_node entry : record.children())
                mFields[entry.name()] = entry.child_value();
}

DataText ConquestEnemy::field(const std::string& name) const
{
    const auto found = mFields.find(name);
    return found == mFields.end() ? DataText() : DataText(found->second);
}

int64_t ConquestEnemy::power() const
{
    // Reading stops at the first character that isn't part of the number: "1,200" would give 1.
    return std::strtoll(field("scale").c_str(), nullptr, 10);
}

std::string ConquestEnemy::levelText() const
{
    return field("level") ? term("icon_lv") + field("level") : "";
}

std::string ConquestEnemy::bountyText() const
{
    return field("bounty_num") ? number_format(field("bounty_num").number()) : "-";
}

std::string ConquestEnemy::crimes() const
{
    std::string lines;
    // Empty crimes are skipped without a blank line: the first and third alone give two lines with
    // one break between them.
    for (const char* name : {"crime1", "crime2", "crime3"})
        if (const DataText key = field(name); !key.empty())
            lines += (lines.empty() ? "" : "\n") + term(key);
    return lines;
}

std::vector<int> ConquestEnemy::drops() const
{
    std::vector<int> items;
    // Ids of 0 or less are left out and the rest move up: 5, 0, 7 gives 5, 7. There are never more
    // than three, which the popup's three icons rely on.
    for (const char* name : {"itemdrop1_id", "itemdrop2_id", "itemdrop3_id"})
        if (const int item = field(name).number(); item > 0)
            items.push_back(item);
    return items;
}

void ConquestEnemy::show(const Pictures& pictures) const
{
    if (const DataText image = field("image"))
        setImage(pictures.portrait, Terms::getConquerEnemyImagePath(image.number()));
    if (const DataText ship = field("icon_ship"))
        setImage(pictures.ship, Terms::getConquerEnemyShipPath(ship));
    if (const DataText weapon = field("icon_weapon"))
        setImage(pictures.weapon, Terms::getConquerEnemyWeaponPath(weapon));
    if (const DataText skill = field("icon_skill1"))
        setImage(pictures.skill, Terms::getConquerEnemySkillPath(skill.number()));
    if (const DataText skill = field("icon_skill2"))
        setImage(pictures.secondSkill, Terms::getConquerEnemySkillPath(skill.number()));
}
