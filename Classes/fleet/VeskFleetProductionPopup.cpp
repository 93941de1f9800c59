/*
 * Lets the player pick with a slider how many ships to add to one fleet, prices that number and
 * orders it. fill() reads the fleet's record, works out how many ships fit and how many the free
 * energy can supply, and either sets up the slider or hands over to block(). From then on the
 * number lives in mCount: the slider changes it through setCount(), and sendOrder() sends it with
 * the slot.
 */
#include "fleet/VeskFleetProductionPopup.h"

#include "core/Features.h"
#include "engine/layouts/Layout.h"

#include <algorithm>

namespace
{
constexpr int kTutorialScreen = 404, kTutorialGuide = 414;
}

void VeskFleetProductionPopup::show(const std::string& record, int slot, const Callback<>& delivered,
                                    const Fetch& fetch, const Callback<>& afterShop)
{
    if (auto* popup = readLayout<VeskFleetProductionPopup>("ccb/VeskFleetProductionPopup")) {
        // fleet() and isDeployed() both read mSlot, so it is set before open() starts the popup.
        popup->mSlot = slot;
        popup->afterShop = afterShop;
        popup->open(record, delivered, fetch);
    }
}

void VeskFleetProductionPopup::bind(Binder& layout)
{
    ShipOrderPopup::bind(layout);
    BIND(layout, mShipNum, mShipNumReserve, mShipProductionMax, mMsgNoProduction, mMsgShortEnergy, mSlideContainer,
         mSliderTrack, mSliderProgress, mSliderThumb);
    BIND_OPTIONAL(layout, mShipProductionNumTxt, mShipProductionMin, mShipUnit);
    makeSlider();
}

/// The layout has its pictures.
void VeskFleetProductionPopup::makeSlider()
{
    const auto patchOf = [](const Sprite* picture) {
        auto* patch = create<NinePatch>();
        patch->setFrame(picture->frame());
        return patch;
    };
    mSlider->setContentSize(mSliderTrack->contentSize());
    mSlider->setAnchor(mSliderTrack->anchor());
    mSlider->setPosition(mSliderTrack->position());
    mSlider->setParts(patchOf(mSliderTrack), patchOf(mSliderProgress), mSliderThumb);
    mSlider->setMinimum(1);
    mSlider->setHandler({this, [this](Object*, ControlEvent) { valueChanged(); }});
    mSlideContainer->addChild(mSlider);
    // The nine-patches made from their frames stand in for these two pictures; the thumb itself
    // goes on as part of the slider.
    mSliderTrack->removeFromParent();
    mSliderProgress->removeFromParent();
}

void VeskFleetProductionPopup::fill()
{
    const Fleet fleet = this->fleet();
    const int64_t room = fleet.shipCap() - fleet.ships();
    // An upkeep of 0 would divide by zero, so it sets no limit, as with a fleet in reserve. With
    // 25 free energy and an upkeep of 10 the division gives 2 ships.
    const int64_t supplied = isDeployed() && fleet.upkeep() != 0 ? freeEnergy() / fleet.upkeep() : room;
    mShipNum->setText(std::to_string(fleet.ships()));
    mShipNumReserve->setText("/ " + std::to_string(fleet.shipCap()));
    mMsgNoProduction->setVisible(false);
    mMsgShortEnergy->setVisible(false);
    showSlider(true);
    if (const Label* energy = mCosts.amount(kEnergy))
        energy->parent()->setVisible(isDeployed());
    features::tagForTutorial(mButtonShipProductionConfirm, kTutorialScreen, kTutorialGuide, -1);
    mButtonShipProductionConfirm->setEnabled(room >= 1);

    if (room < 1 || store("info.resource.ap.max").real() < fleet("make_cost.ap").real())
        return block(mMsgNoProduction, kActionPoints);
    if (supplied <= 0)
        return block(mMsgShortEnergy, kEnergy);
    mShipProductionMax->setText(std::to_string(room));
    mSlider->setMaximum(static_cast<float>(room));
    // The slider starts at what the energy supplies but runs up to the whole room: with 2 supplied
    // and room for 40 it stands at 2 of 40.
    mSlider->setValue(static_cast<float>(std::min(supplied, room)));
    setCount(std::min(supplied, room));
}

// Shows the price of a single ship with the reason why none can be built, and marks the cost row
// that stands in the way.
void VeskFleetProductionPopup::block(Label* message, CostRow lacking)
{
    setCount(1);
    message->setVisible(true);
    showSlider(false);
    setAlarmed(mCosts.amount(lacking));
}

void VeskFleetProductionPopup::showSlider(bool shown)
{
    setShown(
        {mSlideContainer, mShipProductionNumTxt, mShipProductionNum, mShipUnit, mShipProductionMin, mShipProductionMax},
        shown);
}

void VeskFleetProductionPopup::valueChanged()
{
    if (!isClosing()) // what was ordered is what gets stored
        setCount(static_cast<int64_t>(mSlider->value()));
}

void VeskFleetProductionPopup::setCount(int64_t count)
{
    mCount = count;
    showOrder(fleet().order(count), isDeployed());
}

void VeskFleetProductionPopup::sendOrder()
{
    // Fixed at the moment of ordering; storeShips() writes this total and doesn't count again.
    mShipsAfterwards = fleet().ships() + mCount;
    send("A05700", "//_content/produce_fleet.php", {{"f_id", mSlot}, {"f_num", mCount}});
}

void VeskFleetProductionPopup::storeShips()
{
    setShips(mSlot, mShipsAfterwards);
}
