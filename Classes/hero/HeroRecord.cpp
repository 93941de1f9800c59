/*
 * Reads the stored answers about heroes and visitors, makes the client's own changes to them, and
 * turns record fields into text, icon paths and figures. The lists are looked up afresh on each
 * call, so a position holds only until a list is replaced; an id lasts longer, and heroIndexOf()
 * and visitorIndexOf() turn it back into a position. Hero records for special heroes are built
 * here too, in the same shape as the server's.
 */
#include "hero/HeroRecord.h"

#include "core/Chance.h"
#include "core/Format.h"
#include "core/KeptCards.h"
#include "core/StoreWriting.h"
#include "data/DataLeader.h"
#include "data/DataMarket.h"
#include "data/DataSkill.h"
#include "data/Terms.h"

namespace
{
constexpr int kMasterGrade = 5;
constexpr int kSpanOfLastLevel = 100;

JsonView listOrNothing(const JsonView& list)
{
    // Anything but a list becomes an empty view, so callers can loop, index and search without a
    // check of their own.
    return list.isList() ? list : JsonView();
}

std::string withLevel(const std::string& name, int level)
{
    return name + " " + levelText(level);
}
} // namespace

JsonView heroList()
{
    return listOrNothing(store("C16000.hero_list"));
}

JsonView heroAt(int index)
{
    return heroList().at(index);
}

int heroIndexOf(int64_t id)
{
    return indexOfId(heroList(), id);
}

Json::Value* storedHero(int index)
{
    // The index is checked through the view first, because operator[] on a Json::Value creates
    // what is missing: index 5 in a list of three would add entries to the store. The pointer
    // leads into the store's tree, so don't keep it past a change of the list.
    return heroAt(index).isObject() ? &storeTree()["C16000"]["hero_list"][index] : nullptr;
}

JsonView visitorList()
{
    return listOrNothing(store("C16000.hero_list2"));
}

JsonView visitorAt(int index)
{
    return visitorList().at(index);
}

int visitorIndexOf(int64_t id)
{
    return indexOfId(visitorList(), id);
}

std::string heroesInSlots()
{
    return format("%d/%d", countHeroesOnDuty(), store(kHeroSlots).integer());
}

void keepInvited(const JsonView& reply)
{
    // The reply's numbering is one behind the store's: its "step" goes to C16000.step2, "step2" to
    // step3 and "step3" to step4. The fourth kind of invitation is left as it was.
    putStore("C16000.hero_list2", reply("hero_list2").json());
    putStore(kInvitations[0], reply("step").json());
    putStore(kInvitations[1], reply("step2").json());
    putStore(kInvitations[2], reply("step3").json());
}

std::array<int, 3> trainedStats()
{
    const JsonView gains = store("C16017");
    return {gains("step").integer(), gains("step2").integer(), gains("step3").integer()};
}

int slotsAdded(const JsonView& reply)
{
    return reply("step3").integer();
}

void markVisitorsSeen()
{
    // Keeps a copy of the list for isNewVisitor() to compare ids with. If 3 and 5 are copied and 8
    // comes later, only 8 is new.
    putStore("old_list2", visitorList().json());
}

bool isNewVisitor(int64_t id)
{
    return indexOfId(store("old_list2"), id) < 0;
}

HeroStatus heroStatus(const JsonView& hero)
{
    const std::string letter = hero.at("status").text();
    // Only a single letter from this set is cast; "", "NP" and "X" become Unknown. A letter added
    // to HeroStatus must be added here as well.
    const bool known = letter.size() == 1 && std::string_view("NPHFESV").find(letter[0]) != std::string_view::npos;
    return known ? static_cast<HeroStatus>(letter[0]) : HeroStatus::Unknown;
}

int countHeroesOnDuty()
{
    int count = 0;
    // Counts by exclusion, so a hero of Unknown status takes a slot too: N, P, S and V make 2.
    for (const JsonView hero : heroList())
        count += heroStatus(hero) != HeroStatus::Visiting && heroStatus(hero) != HeroStatus::Reserve;
    return count;
}

void flipReserve(int index)
{
    Json::Value* hero = storedHero(index);
    if (!hero)
        return;
    (*hero)["status"] = heroStatus(*hero) == HeroStatus::Reserve ? "N" : "S";
    // Marks the hero's kept card for a refresh by id, since the status in the record has just
    // changed.
    keptCards().setHeroNodeNeedRefreshForce(JsonView(*hero).at("id").id(), true);
}

HeroExperience::HeroExperience(const JsonView& hero)
    : HeroExperience(hero("level.exp").integer(), hero("level.prev_exp").integer(), hero("level.next_exp").integer())
{
}

// Experience 150 in a level from 100 to 300 gives a progress of 50 in a span of 200. Where begin
// and end are equal, the span is 100, so it isn't zero for a division. Progress never falls below
// 0, but it isn't capped at the span.
HeroExperience::HeroExperience(int64_t exp, int64_t begin, int64_t end)
    : progress(std::max<int64_t>(exp - begin, 0)), span(end == begin ? kSpanOfLastLevel : end - begin)
{
}

std::string heroName(const JsonView& hero)
{
    return Terms::getURLDecode(hero.at("name").text());
}

std::string heroGradeIcon(int grade)
{
    return Terms::getHeroGradeIconPath(std::to_string(grade));
}

std::string heroSkillLine(int skillId, int level)
{
    return skillId == 0 ? "-" : withLevel(DataSkill::getSkillNameById(skillId), level);
}

std::string heroLeaderLine(int leaderId, int level)
{
    return withLevel(DataLeader::getLeaderNameById(leaderId), level);
}

std::string heroAbilityLine(const JsonView& hero, int64_t effect)
{
    return replaceString(Terms::getHeroJobDesc(hero.at("job").text()), "{{data}}", std::to_string(effect));
}

std::string heroSaying(const JsonView& hero)
{
    pugi::xml_document table;
    loadXmlDoc(table, "vqdata_heroment.xml");
    const int portrait = Terms::heroPortrait(hero.at("image").integer());
    std::string saying;
    // An entry without sayings is skipped, so choice() is never asked to pick from none. The loop
    // doesn't stop at a match: of several entries for the portrait, the last one decides.
    for (const pugi::xml_node entry : table.child("heromentdata").children("heroment"))
        if (const int count = countChildren(entry.child("ments"), "ment"); count && numberOf(entry, "img") == portrait)
            saying = childAt(entry.child("ments"), "ment", choice(count)).child_value();
    return saying;
}

bool isMasterHero(const JsonView& hero)
{
    return hero.at("grade").integer() == kMasterGrade &&
           DataSkill::isHeroMaster(hero.at("job").integer(), hero.at("skill_id").integer());
}

Json::Value genHeroJson(const pugi::xml_node& hero, int id)
{
    Json::Value record;
    record["id"] = id;
    record["status"] = "N";
    // These fields stay text as the file has them, and a missing one becomes an empty string; the
    // leader's two fields below are stored as numbers.
    for (const char* field : {"name", "image", "job", "skill_id", "skill_level", "grade", "leadership", "att", "def",
                              "gov", "effect", "special"})
        record[field] = hero.child_value(field);
    for (const char* field : {"leader_id", "leader_level"})
        record[field] = numberOf(hero, field);
    record["level"]["cur"] = hero.child_value("level");
    // With all three at 0, HeroExperience finds begin equal to end and yields 0 of 100.
    for (const char* field : {"exp", "prev_exp", "next_exp"})
        record["level"][field] = "0";
    return record;
}

Json::Value specialHeroRecord(int specialId, int id)
{
    return genHeroJson(DataMarket::getSpecialHeroNodeByID(specialId), id);
}

std::string specialHeroIllustration(int specialId, bool collected)
{
    // The pictures belong to the entry two levels above the hero's node. For an unknown id pugixml
    // passes on empty nodes, so the result is an empty path.
    const pugi::xml_node entry = DataMarket::getSpecialHeroNodeByID(specialId).parent().parent();
    const std::string finer = collected ? entry.child_value("full_img_collect") : "";
    return finer.empty() ? entry.child_value("full_img") : finer;
}
