/*
 * Sends one hero's gift order and, after a reply that announced a level-up, writes the hero's new
 * level into the stored list.
 */
#include "friends/list/Dispatch.h"

#include "core/News.h"
#include "core/StoreWriting.h"
#include "hero/HeroRecord.h"

void send_A16005(int heroId, int64_t friendId, const Order& steps)
{
    order("A16005", "/_content/hero_dispatch.php", {{"h_id", heroId}, {"a_id", friendId}}, steps);
}

void updateHeroLevel(int heroId)
{
    const int index = heroIndexOf(heroId);
    const JsonView levels = store("info.hero_level"); // a whole round's, the newest last
    // The newest level is read only behind this test, since an empty list would give index -1.
    if (index >= 0 && news().hasHeroLevelup())
        putStore("C16000.hero_list." + std::to_string(index) + ".level.cur",
                 std::to_string(levels.at(levels.size() - 1).at("cur").number()));
}
