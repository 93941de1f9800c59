/*
 * Shows a mission's pack, whose first child may be a hero or a tron, with the items from
 * "item_datas" after it. The row and the reward popup read the pack through the same helpers, so
 * both list the same things. Once the popup's button is pressed, nextStep() has the screen fetch
 * the missions again.
 */
#include "mission/list/VeskMissionExtOne.h"

#include "bases/Fill.h"
#include "core/OwnEmpire.h"
#include "core/SharedPopups.h"
#include "data/Terms.h"
#include "kv/KvUICore.h"
#include "popups/VeskActionItemAcquirePopup.h"

namespace
{
constexpr int kRaceTag = 10, kCrystalItem = 156;
constexpr float kPrizeScale = 0.5f;

// The string_view makes this compare characters; two plain char pointers would compare addresses.
bool isNamed(const pugi::xml_node& node, std::string_view name)
{
    return node.name() == name;
}

std::string tronPicture(const pugi::xml_node& tron)
{
    return Terms::getTronImageLargePath(numberOf(tron, "tron_grade"), numberOf(tron, "tron_type"));
}

// Crystals are listed in the pack as item 156 and become a kind of their own here. A pack without
// "item_datas" gives an empty list.
std::vector<Reward> itemsOf(const pugi::xml_node& pack)
{
    std::vector<Reward> items;
    for (const pugi::xml_node& item : pack.child("item_datas").children("item_data")) {
        const int id = numberOf(item, "item_id");
        items.push_back({id == kCrystalItem ? Reward::Crystal : Reward::Item, numberOf(item, "item_num"), id});
    }
    return items;
}
} // namespace

void VeskMissionExtOne::bind(Binder& layout)
{
    MissionRow::bind(layout);
    mRewards.bind(layout, {.icon = "mIcon%d", .amount = "mNum%d", .first = 1});
}

void VeskMissionExtOne::showRewards(const pugi::xml_node& mission)
{
    setImage(childByTag<Sprite>(kRaceTag), Terms::getRaceIconPath(ownRace()));
    const pugi::xml_node pack = mission.child("pack_data");
    mRewards.set({});
    // The prize takes slot 0 and the items start at 1; without a prize they start at 0.
    size_t slot = showPrize(pack.first_child()) ? 1 : 0;
    for (const Reward& item : itemsOf(pack)) {
        mRewards.set(slot, item, Reward::Picture::Plain);
        setText(mRewards.amount(slot++), item.name() + "\nx " + std::to_string(item.amount));
    }
}

// Only the pack's first child is looked at, so a hero or tron further down would not count. An
// empty pack gives a null node with an empty name, hence false.
bool VeskMissionExtOne::showPrize(const pugi::xml_node& prize)
{
    const bool isHero = isNamed(prize, "hero_data");
    if (!isHero && !isNamed(prize, "tron_data"))
        return false;
    if (Sprite* picture = mRewards.icon(0)) { // larger than an item, it stands lower
        // A tron is lowered by 10, a hero by 30, or by 67 in the version asked about here.
        const float drop = !isHero ? 10 : KvUICore::IsVersionJapChn() ? 67 : 30;
        if (isHero)
            Terms::setHeroImageLarge(picture, numberOf(prize, "image"), numberOf(prize, "skill_id"));
        else
            picture->setImage(tronPicture(prize));
        picture->setScale(kPrizeScale);
        setY(picture, picture->position().y - drop);
    }
    setText(mRewards.amount(0), textOf(prize, "title"));
    // The prize does not go through mRewards.set(), so its slot, cleared before, has to be shown
    // by hand.
    setShown({mRewards.node(0), mRewards.icon(0), mRewards.amount(0)}, true);
    return true;
}

void VeskMissionExtOne::showMissionRewardPopup(const pugi::xml_node& mission)
{
    VeskActionItemAcquirePopup* popup = sharedPopups().showActionItemAcquirePopup();
    if (!popup)
        return;
    const pugi::xml_node pack = mission.child("pack_data"), prize = pack.first_child();
    popup->setActionData("", term("result_mission_complete"));
    if (isNamed(prize, "hero_data"))
        popup->insertHero(numberOf(prize, "image"), numberOf(prize, "skill_id"), textOf(prize, "title"));
    else if (isNamed(prize, "tron_data"))
        popup->insertItem(tronPicture(prize), textOf(prize, "title"), kPrizeScale);
    for (const Reward& item : itemsOf(pack))
        popup->insertItem(item.icon(Reward::Picture::Plain), item.name() + "\n" + std::to_string(item.amount));
    popup->setButton0KCallback(this, &VeskMissionExtOne::nextStep);
}

void VeskMissionExtOne::nextStep()
{
    // The reference is weak: the screen may be gone by the time the button is pressed.
    if (screen)
        screen->send_A08000();
}
