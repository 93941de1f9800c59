/*
 * Turns the differently numbered rewards of files and replies into one Reward value, and puts such
 * values on the screen. The readers look their number or name up in a single resource table, which
 * also supplies the icon, the term and the store path of the stock. Items aren't in that table:
 * they are told by a number of their own or by having no match, and their details come from the
 * item data. RewardSlots must be bound before it is filled, and centred after that, because
 * centring goes by which slots are visible.
 */
#include "bases/Reward.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Store.h"
#include "core/Tooltips.h"
#include "data/DataFiles.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

#include <pugixml.hpp>

namespace
{
constexpr int kItemType = 9, kItemGift = 7, kNoNumber = -1;

// One row for each resource. The name serves both as the key of its term and as what ofName
// matches; stock is the path of the player's amount in the store. The last three are its numbers
// in the three numberings, kNoNumber where it has none.
struct Resource {
    Reward::Kind kind;
    const char *name, *icon, *stock;
    int type, giftCode, itemId;
};
constexpr Resource kResources[] = {
    {Reward::Gold, "gold", "img/icon/i-r-gold-a.png", "info.resource.gold.cur", 1, 1, 151},
    {Reward::Mineral, "mineral", "img/icon/i-r-mineral-a.png", "info.resource.mineral.cur", 2, 2, 152},
    {Reward::Crystal, "crystal", "img/icon/i-r-crystal-a.png", "info.user.credit", 3, 6, 156},
    {Reward::Element1, "element1", "img/icon/i-r-met-1.png", "info.resource.element.rare1", 4, 3, 153},
    {Reward::Element2, "element2", "img/icon/i-r-met-2.png", "info.resource.element.rare2", 5, 4, 154},
    {Reward::Element3, "element3", "img/icon/i-r-met-3.png", "info.resource.element.rare3", 6, 5, 155},
    {Reward::Dark, "dark", "img/icon/i-r-dark.png", "info.user.dark", 7, 8, kNoNumber},
    {Reward::ActionPoints, "icon_ap", "img/icon/i-r-ap-a.png", "info.resource.ap.cur", kNoNumber, kNoNumber, kNoNumber},
};

// Finds the row whose chosen numbering field equals the number. An incoming -1 has to be refused
// apart from the search, since it equals kNoNumber: as an item id it would otherwise match the row
// of Dark.
Reward::Kind kindBy(int Resource::*numbering, int number, Reward::Kind otherwise)
{
    const auto* found = std::ranges::find(kResources, number, numbering);
    return number == kNoNumber || found == std::end(kResources) ? otherwise : found->kind;
}

const Resource* resourceOf(Reward::Kind kind)
{
    const auto* found = std::ranges::find(kResources, kind, &Resource::kind);
    return found == std::end(kResources) ? nullptr : found;
}
} // namespace

// The fallback depends on the number: 3 finds Crystal in the table, 9 isn't there and becomes
// Item, and an unknown 12 becomes None, which makes the reward false.
Reward Reward::ofType(int type, int64_t amount, int item)
{
    return {kindBy(&Resource::type, type, type == kItemType ? Item : None), amount, item};
}

// Missing children read as 0. Without a type the result is therefore None, as no row has the type
// 0.
Reward Reward::ofNode(const pugi::xml_node& reward)
{
    return ofType(reward.child("type").text().as_int(), reward.child("num").text().as_llong(),
                  reward.child("code").text().as_int());
}

Reward Reward::ofName(const std::string& name, int64_t amount)
{
    for (const Resource& resource : kResources)
        if (name == resource.name)
            return {resource.kind, amount};
    // "cash" is a second name for crystals; any other name that the table lacks gives None but
    // keeps the amount.
    return {name == "cash" ? Crystal : None, amount};
}

Reward Reward::ofGiftCode(int code, int64_t amount, int item)
{
    return {kindBy(&Resource::giftCode, code, code == kItemGift ? Item : ActionPoints), amount, item};
}

// The id is kept in `item` even when it stands for a resource: 153 gives Element1 with item 153.
// Go by the kind, not by `item`, to tell the two apart.
Reward Reward::ofItemId(int id, int64_t amount)
{
    return {kindBy(&Resource::itemId, id, Item), amount, id};
}

// Items have two pictures, so Plain gives the small one and PlainMedium the medium one. Resources
// have one size, and the plain choices drop the "-a" from its file name: "i-r-gold-a.png" becomes
// "i-r-gold.png", while "i-r-met-1.png" stays as it is.
std::string Reward::icon(Picture picture) const
{
    const bool plain = picture == Picture::Plain || picture == Picture::PlainMedium;
    const bool small = picture == Picture::Mini || picture == Picture::Plain;
    if (kind == Item)
        return small ? Terms::getMyItemMiniImagePath(item) : Terms::getMyItemMediumImagePath(item);
    const Resource* resource = resourceOf(kind);
    const std::string icon = resource ? resource->icon : "img/blank.png";
    return plain ? replaceString(icon, "-a.png", ".png") : icon;
}

std::string Reward::name() const
{
    if (kind == Item)
        return DataItem::getNameById(item);
    const Resource* resource = resourceOf(kind);
    return resource ? term(resource->name) : "";
}

std::string Reward::amountText() const
{
    return kind == Item ? "X" + std::to_string(amount) : number_format(amount);
}

// The inventory path matters for items alone; a resource is read from its own stock path, and None
// counts as 0.
int64_t Reward::owned(const std::string& inventory) const
{
    if (const Resource* resource = resourceOf(kind))
        return store(resource->stock).number();
    return kind == Item ? itemsIn(store(inventory), item) : 0;
}

// The node returned is a handle into `table`, so the caller must keep the document alive while
// using it.
pugi::xml_node rewardEntry(pugi::xml_document& table, int id)
{
    loadXmlDoc(table, "vqdata_reward.xml");
    return table.child("reward_datas").find_child([id](const pugi::xml_node& entry) {
        return entry.child("id").text().as_int() == id;
    });
}

std::vector<Reward> rewardsOf(const pugi::xml_node& entry)
{
    std::vector<Reward> rewards;
    for (const pugi::xml_node node : entry.child("rewards").children("reward"))
        if (const Reward reward = Reward::ofNode(node))
            rewards.push_back(reward);
    return rewards;
}

std::vector<Reward> certainRewardsOf(const pugi::xml_node& entry)
{
    constexpr int kAllOfIt = 1;
    if (numberOf(entry, "r_type") == kAllOfIt)
        return rewardsOf(entry);
    logLine("invalid t_type=%d", numberOf(entry, "r_type"));
    return {};
}

// Keys that are absent from the table here are passed over, and the order of the result is that of
// the table, not of the reply.
std::vector<Reward> yieldsOf(const JsonView& cost)
{
    constexpr std::pair<const char*, Reward::Kind> kYields[] = {
        {"gold", Reward::Gold},           {"mineral", Reward::Mineral},     {"cost_elem1", Reward::Element1},
        {"cost_elem2", Reward::Element2}, {"cost_elem3", Reward::Element3}, {"ap", Reward::ActionPoints},
    };
    std::vector<Reward> yields;
    for (const auto& [key, kind] : kYields)
        if (const int64_t amount = cost.at(key).number(); amount > 0)
            yields.push_back({kind, amount});
    return yields;
}

void showItemTooltip(Node* at, int itemId)
{
    if (itemId >= 1)
        tooltips().addTooltip(at, 0, DataItem::getNameById(itemId), DataItem::getDataById(itemId, "desc"));
}

void RewardSlots::bind(Binder& layout, const Names& names)
{
    layout.members(names.node, mNodes, names.first);
    layout.members(names.icon, mIcons, names.first);
    layout.members(names.name, mNames, names.first);
    layout.members(names.amount, mAmounts, names.first);
    notePlaces();
}

void RewardSlots::bind(Binder& layout, std::initializer_list<Names> slots)
{
    // The lists get their full length first, because each part is then bound straight into its
    // element.
    mNodes.resize(slots.size());
    mIcons.resize(slots.size());
    mNames.resize(slots.size());
    mAmounts.resize(slots.size());
    for (size_t slot = 0; const Names& names : slots) {
        layout.member(names.node, mNodes[slot]);
        layout.member(names.icon, mIcons[slot]);
        layout.member(names.name, mNames[slot]);
        // The slot number advances in the last of the four calls, so all four parts go to the same
        // slot.
        layout.member(names.amount, mAmounts[slot++]);
    }
    notePlaces();
}

// Keeps the laid-out positions, which centre() needs after it has moved the nodes. An absent node
// still takes an entry, so that places and nodes share their index.
void RewardSlots::notePlaces()
{
    mPlaces.clear();
    for (const Ref<Node>& slot : mNodes)
        mPlaces.push_back(slot ? slot->position() : Point());
}

void RewardSlots::set(size_t slot, const Reward& reward, Reward::Picture picture)
{
    // The accessors give null for a part that is absent or a slot past the end.
    setShown({node(slot), icon(slot), name(slot), amount(slot)}, static_cast<bool>(reward));
    if (!reward)
        return;
    setImage(icon(slot), reward.icon(picture));
    setText(name(slot), reward.name());
    setText(amount(slot), reward.amountText());
}

void RewardSlots::set(const std::vector<Reward>& rewards, Reward::Picture picture)
{
    // Slots beyond the end of the list get an empty reward, which hides what an earlier call left
    // there.
    for (size_t slot = 0; slot < size(); ++slot)
        set(slot, slot < rewards.size() ? rewards[slot] : Reward(), picture);
}

// Works from the noted places and not from the current positions, so repeated calls don't drift.
// With places at x 0, 100, 200 and 300 and two slots shown, the step is 100, the shift is 100 * (4
// - 2) / 2 = 100, and the two stand at 100 and 200.
void RewardSlots::centre()
{
    if (mNodes.size() < 2)
        return;
    const Point step = mPlaces[1] - mPlaces[0];
    // Steps that differ by more than one unit mean that the slots aren't evenly in a line; then
    // nothing is moved.
    for (size_t i = 2; i < mPlaces.size(); ++i)
        if ((mPlaces[i] - mPlaces[i - 1] - step).length() > 1)
            return;
    std::vector<Node*> shown;
    for (const Ref<Node>& slot : mNodes)
        if (slot && slot->isVisible())
            shown.push_back(slot);
    const Point toMiddle = step * (static_cast<float>(mNodes.size() - shown.size()) / 2);
    for (size_t i = 0; i < shown.size(); ++i)
        shown[i]->setPosition(mPlaces[i] + toMiddle);
}
