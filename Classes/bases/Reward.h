#pragma once

#include "core/Store.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <cstdint>
#include <string>
#include <vector>

namespace pugi
{
class xml_document;
class xml_node;
} // namespace pugi

/// An amount of a resource or an item, as the player is given it or pays it. Files and replies number the kinds in four
/// ways; each has its reader.
struct Reward {
    enum Kind { None, Gold, Mineral, Crystal, Element1, Element2, Element3, Dark, ActionPoints, Item };
    /// An item's small or medium one; the plain ones show a resource without its glow.
    enum class Picture { Mini, Medium, Plain, PlainMedium };

    Kind kind = None;
    int64_t amount = 0;
    int item = 0;

    /// The reward table and the events: 1 gold, 2 minerals, 3 crystals, 4 to 6 elements, 7 dark matter, 9 an item.
    static Reward ofType(int type, int64_t amount, int item = 0);
    /// A `reward` of those files, with its "type", "num" and "code".
    static Reward ofNode(const pugi::xml_node& reward);
    /// Missions and packages: "gold", "mineral", "cash" or "crystal", "element1" to "element3", "dark".
    static Reward ofName(const std::string& name, int64_t amount);
    /// Gifts: 1 gold, 2 minerals, 3 to 5 elements, 6 crystals, 7 an item, 8 dark matter, else action points.
    static Reward ofGiftCode(int code, int64_t amount, int item = 0);
    /// Bonuses: the ids 151 to 156 stand for resources, all others are items.
    static Reward ofItemId(int id, int64_t amount);

    explicit operator bool() const { return kind != None; }
    std::string icon(Picture picture = Picture::Mini) const;
    std::string name() const;
    /// "1,200" of a resource, "X3" of an item.
    std::string amountText() const;
    /// How much of it the state store says the player has. Items are counted in the stored inventory at that path.
    int64_t owned(const std::string& inventory = "C14000.inventory") const;
};

/// The entry with this id of "vqdata_reward.xml", which is read into `table`; empty when there is none.
pugi::xml_node rewardEntry(pugi::xml_document& table, int id);
/// All that such an entry holds, in its order, without what is of no known kind.
std::vector<Reward> rewardsOf(const pugi::xml_node& entry);
/// The same when all of it is given. An entry of which one card is drawn has nothing certain: a line in the log.
std::vector<Reward> certainRewardsOf(const pugi::xml_node& entry);
/// The resources in the "cost" of an inspection's or a star system's reply, without those of which there are none.
std::vector<Reward> yieldsOf(const JsonView& cost);
/// An item's name and description, at this node; nothing for an id below 1.
void showItemTooltip(Node* at, int itemId);

/// The rewards of a popup or row, as the layout template "reward" lays them out. Each part may be absent.
class RewardSlots
{
public:
    /// Each pattern has a "%d" for the slot's number, from `first` on in the layout and from 0 here.
    struct Names {
        std::string node = "mRewardNode%d", icon = "mRewardIcon%d", name = "mRewardName%d", amount = "mRewardNum%d";
        int first = 0;
    };
    void bind(Binder& layout, const Names& names);
    void bind(Binder& layout) { bind(layout, Names()); }
    /// For layouts in which each slot has names of its own.
    void bind(Binder& layout, std::initializer_list<Names> slots);

    /// Fills a slot and shows it; no reward hides it.
    void set(size_t slot, const Reward& reward, Reward::Picture picture = Reward::Picture::Mini);
    /// Fills as many as there are, and hides the rest.
    void set(const std::vector<Reward>& rewards, Reward::Picture picture = Reward::Picture::Mini);
    /// Moves the shown slots together, around the middle of all, where a layout has them evenly in a line.
    void centre();

    size_t size() const { return std::max(mNodes.size(), mIcons.size()); }
    Node* node(size_t slot) const { return slot < mNodes.size() ? mNodes[slot].get() : nullptr; }
    Sprite* icon(size_t slot) const { return slot < mIcons.size() ? mIcons[slot].get() : nullptr; }
    Label* name(size_t slot) const { return slot < mNames.size() ? mNames[slot].get() : nullptr; }
    Label* amount(size_t slot) const { return slot < mAmounts.size() ? mAmounts[slot].get() : nullptr; }

private:
    void notePlaces();

    std::vector<Ref<Node>> mNodes;
    std::vector<Ref<Sprite>> mIcons;
    std::vector<Ref<Label>> mNames, mAmounts;
    std::vector<Point> mPlaces; // as laid out
};
