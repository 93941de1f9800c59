/*
 * Reduces the whole title table to one entry per `type`, using the ids that the player owns.
 * Entries come out by ascending `type`, because the groups are kept in a sorted map.
 */
#include "player/titles/TitleCollection.h"

#include "data/Terms.h"

#include <map>
#include <set>

std::string CollectedTitle::image() const
{
    return isVeiled() ? "img/icon_rank/ching_b_000.png" : Terms::getTitleLargeImagePath(id);
}

std::vector<CollectedTitle> titleCollection(const JsonView& ownedIds)
{
    std::set<int> owned;
    for (const JsonView id : ownedIds)
        owned.insert(id.integer());

    std::map<int, CollectedTitle> groups;
    for (const pugi::xml_node& title : Terms::getTitles().children("nickdata")) {
        const int id = numberOf(title, "id");
        const CollectedTitle first{.id = id, .secret = textOf(title, "hidden") == "1"};
        CollectedTitle& shown = groups.try_emplace(numberOf(title, "type"), first).first->second;
        // The first title of a type stands in until an owned one is met; after that only a higher
        // owned id replaces it. With titles 1, 3 and 5 in a type and 3 and 5 owned, the entry goes
        // 1, 3, 5. `secret` stays that of the first title.
        if (owned.contains(id) && (!shown.owned || id > shown.id))
            shown = {id, true, shown.secret};
    }

    std::vector<CollectedTitle> collection;
    for (const auto& [group, shown] : groups)
        collection.push_back(shown);
    return collection;
}

int countTitles()
{
    return countChildren(Terms::getTitles(), "nickdata");
}
