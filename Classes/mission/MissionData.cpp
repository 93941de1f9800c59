/*
 * Looks up a mission in the data file by its id and turns its "rewards" element into a list that
 * can be shown.
 */
#include "mission/MissionData.h"

#include "core/Format.h"
#include "data/DataText.h"
#include "mission/VeskTutorialMission.h"

pugi::xml_node missionEntry(int id)
{
    return childByKey(tutorial().missionDocument().child("missiondata"), "missioninfo", "id", std::to_string(id));
}

// An item takes two elements: item1_id 501 with item1_num 3 gives three of item 501. Names that
// stand for no reward are passed over.
std::vector<Reward> missionRewards(const pugi::xml_node& mission)
{
    std::vector<Reward> rewards;
    for (const pugi::xml_node& child : mission.child("rewards").children()) {
        const std::string name = child.name();
        if (name == "item1_id" || name == "item2_id" || name == "item3_id") {
            // Looks only behind the id, so the number must follow it in the file. Without one the
            // text is empty and the amount 0.
            const pugi::xml_node count = child.next_sibling(replaceString(name, "_id", "_num").c_str());
            rewards.push_back({Reward::Item, count.text().as_llong(), child.text().as_int()});
        } else if (const Reward resource = Reward::ofName(name, child.text().as_llong())) {
            rewards.push_back(resource);
        }
    }
    return rewards;
}
