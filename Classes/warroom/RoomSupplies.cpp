// Supplies for the fleets before a battle: boosters and new ships.

#include "core/Dialogs.h"
#include "core/LostAnswer.h"
#include "core/Offers.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/StatusRecord.h"
#include "core/VeskSound.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "fleet/VeskFleetProductionPopup.h"
#include "kv/KvTween.h"
#include "kv/Popup2Full.h"
#include "popups/VeskActionPopup.h"
#include "warroom/VeskWarSituationRoom.h"
#include "warroom/room/VeskWarSituationRoomMakeAllPopup.h"

namespace
{
// The row number links everything about a booster: it is the Index of onBoosterClicked, the place
// in mBooster and the digit in the layout's names such as "mBooster2Icon". A new order here must
// be matched in the layout. The key goes to boosterLeft, the icon into the image's file name, and
// itemAttribute picks the fitting items from the inventory.
constexpr struct {
    const char *key, *icon;
    int itemAttribute;
} kBoosters[] = {
    {"defence", "defense", 6}, {"attack", "attack", 5}, {"research", "exp", 3}, {"product", "contribute", 4}};

// kLongestBooster is where the search for the smallest item starts; since the comparison is
// strict, an item is chosen only if its value is below 1000000.
constexpr int kBoosterItem = 6, kLongestBooster = 1000000;
constexpr int kBoosterShop = 1001;
constexpr int kGlowAtRest = 30;

std::array<bool, std::size(kBoosters)> activeBoosters()
{
    std::array<bool, std::size(kBoosters)> active{};
    std::ranges::transform(kBoosters, active.begin(), [](const auto& booster) { return boosterLeft(booster.key) > 0; });
    return active;
}

/// The parts of a glow pulse out of step.
void enableBoosterBg(bool on, const Node* glow)
{
    // The loop ends at the first tag without a sprite, so the parts must be tagged from 1 without
    // a gap. Tag 1 gets 0.95 and tag 2 gets 1.10, which is what sets them apart.
    for (int tag = 1; auto* part = glow->childByTag<Sprite>(tag); ++tag) {
        // The status is drawn again and again, so an earlier blink has to end before a new one
        // starts or the opacity is set to rest.
        part->stopAllActions();
        if (on)
            KvTween::BlinkForever(part, 0, 0.8f + 0.15f * static_cast<float>(tag), kGlowAtRest);
        else
            part->setOpacity(kGlowAtRest);
    }
}

/// -1 when the empire has none.
int smallestBoosterItem(const JsonView& inventory, int attribute)
{
    int chosen = -1, least = kLongestBooster;
    for (const JsonView item : inventory) {
        const int id = item("id").integer();
        const int value = DataItem::getDataById(id, "value").number();
        // Among equal values the first stays: with 3600, 1800 and 1800 the second entry is chosen.
        if (item("number").flag() && DataItem::isVailedIdwithType(id, kBoosterItem) &&
            DataItem::isVailedIdwithAttribute(id, attribute) && value < least) {
            chosen = id;
            least = value;
        }
    }
    return chosen;
}
} // namespace

// The inventory is asked for first because checkBoosterNum reads it from the store.
template <int Index> void VeskWarSituationRoom::onBoosterClicked()
{
    requestInventory({this, [this] { checkBoosterNum(Index); }});
}

void VeskWarSituationRoom::bindBoosters(Binder& layout)
{
    BIND(layout, mBoosterAllNode);
    for (size_t i = 0; i < mBooster.size(); ++i) {
        layout.row(i, {{"mBooster%dNode", mBooster[i].node},
                       {"mBooster%dBg", mBooster[i].glow},
                       {"mBooster%dIcon", mBooster[i].icon}});
    }
    // Each button needs a line of its own: the index is a template argument, so a loop variable
    // can't supply it.
    layout.button("onBooster0Clicked", this, &VeskWarSituationRoom::onBoosterClicked<0>);
    layout.button("onBooster1Clicked", this, &VeskWarSituationRoom::onBoosterClicked<1>);
    layout.button("onBooster2Clicked", this, &VeskWarSituationRoom::onBoosterClicked<2>);
    layout.button("onBooster3Clicked", this, &VeskWarSituationRoom::onBoosterClicked<3>);
}

// A mode counts the first boosters of the table: with 2, defence and attack are shown and the
// other two hidden, though all four are drawn.
void VeskWarSituationRoom::updateBoosterStatus()
{
    const int counting = kind().boosters;
    const auto active = activeBoosters();
    for (int i = 0; i < static_cast<int>(mBooster.size()); ++i) {
        mBooster[i].icon->setImage(format("img/icon/i-b-%s-%s.png", kBoosters[i].icon, active[i] ? "on" : "off"));
        enableBoosterBg(active[i], mBooster[i].glow);
        mBooster[i].node->setVisible(i < counting);
    }
    // A change comes back here by way of boostersChanged, so each one sets the watch again.
    mBoosters.watch(activeBoosters, {this, &VeskWarSituationRoom::boostersChanged});
}

// Handing mPositions back keeps an arrangement that isn't saved yet; updateFleetInfo would return
// to kAsSaved.
void VeskWarSituationRoom::boostersChanged()
{
    updateBoosterStatus();
    setPositions(mPositions); // their figures include the boosters
}

void VeskWarSituationRoom::checkBoosterNum(int booster)
{
    const int item = smallestBoosterItem(store("C14000.inventory"), kBoosters[booster].itemAttribute);
    if (item == -1) {
        commonPopup2({.body = term("msg_go_booster"),
                      .button0 = term("button_go_booster"),
                      .onButton0 = {this, &VeskWarSituationRoom::goBoosterShop}});
        return;
    }
    const int64_t left = boosterLeft(kBoosters[booster].key);
    auto* dialog = commonPopup2({.body = DataItem::getDataById(item, "desc"),
                                 .title = DataItem::getDataById(item, "msg_item_use"),
                                 .onButton0 = {this, [this, item] { send_A14010(item); }}});
    // The remaining time is 64 bits wide but the dialog takes an int, so it is capped rather than
    // cut. Without a running booster no time is set.
    if (dialog && left > 0)
        dialog->setLeftTime(static_cast<int>(std::min<int64_t>(left, INT32_MAX)));
}

void VeskWarSituationRoom::goBoosterShop()
{
    offers().goShopByError(kBoosterShop);
}

// The same closure finishes both ways: directly on the answer, or after a lost answer once the
// inventory shows that the item was used. It reads the item's picture by kUsedItem, so that must
// be stored before the request.
void VeskWarSituationRoom::send_A14010(int item)
{
    const auto used = [this, item] {
        playSound("popup_booster");
        announce({.image = Terms::getMyItemMiniImagePath(store(kUsedItem).integer()),
                  .name = DataItem::getDataById(item, "msg_result")});
        boostersChanged();
    };
    setStore(kUsedItem, item); // the answer tells it, too, but may get lost
    // One that runs already only runs longer: the inventory alone tells that another was used.
    const auto isUsed = hasFallen([item] { return itemsIn(store("C14000.inventory"), item); });
    requestUseOfItem(item, {.ifLost = tellIfDone(this, requestInventory, isUsed, used), .done = {this, used}});
}

// --- New ships ---

void VeskWarSituationRoom::showProductionPopup(int position)
{
    // The order goes to the fleet now shown at this position, saved or not. The check keeps a
    // second tap from opening another popup over the first.
    if (!popups().hasPopup(tags::ShipOrderPopup))
        VeskFleetProductionPopup::show(record(), mPositions[position], {this, &VeskWarSituationRoom::fleetsChanged},
                                       {this, &VeskWarSituationRoom::fetchFleets});
}

void VeskWarSituationRoom::onButtonMakeAllClicked()
{
    if (auto* popup = readLayout<VeskWarSituationRoomMakeAllPopup>("ccb/VeskWarSituationRoomMakeAllPopup"))
        popup->open(record(), {this, &VeskWarSituationRoom::fleetsChanged}, {this, &VeskWarSituationRoom::fetchFleets});
}

// The room draws itself from the record before it tells its listener. This returns the positions
// to the saved ones.
void VeskWarSituationRoom::fleetsChanged()
{
    updateFleetInfo();
    onFleetsChanged();
}
