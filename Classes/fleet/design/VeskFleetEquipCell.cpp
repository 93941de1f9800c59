/*
 * Shows one choice in the part picker, with a layout and label names that depend on the slot kind.
 * namesOf() holds these names, and bind() uses them to attach the labels that showPart() or
 * showHull() fill. A hull cell has neither a level nor a mark for a fitted part, so bind() leaves
 * those members unset in it.
 */
#include "fleet/design/VeskFleetEquipCell.h"

#include "data/DataShip.h"
#include "engine/layouts/Layout.h"

namespace
{
struct Names {
    const char *layout, *name, *level;
    std::vector<const char*> figures;
};

// The rows in kOthers have to follow SlotKind from kWeaponSlot on: slot 5 takes row 5 - 4 = 1, the
// armour. The length of `figures` sets how many labels a cell has.
const Names& namesOf(int slot)
{
    static const Names kDevice{"VeskFleetEquipDevice", "mDeviceName", "mDeviceLev", {"mDeviceValue1", "mDeviceValue2"}};
    static const Names kOthers[] = {
        {"VeskFleetEquipWeapon",
         "mWeaponName",
         "mWeaponLev",
         {"mWeaponAttack", "mWeaponAccuracy", "mWeaponRange", "mWeaponRate"}},
        {"VeskFleetEquipArmor", "mArmorName", "mArmorLev", {"mArmorHp", "mArmorResist"}},
        {"VeskFleetEquipEngine", "mEngineName", "mEngineLev", {"mEngineSpeed", "mEngineEvasion"}},
        {"VeskFleetEquipFleet", "mName", nullptr, {"mDur", "mAtk", "mEva"}},
    };
    return slot < kWeaponSlot ? kDevice : kOthers[slot - kWeaponSlot];
}
} // namespace

const char* VeskFleetEquipCell::layoutOf(int slot)
{
    return namesOf(slot).layout;
}

VeskFleetEquipCell* VeskFleetEquipCell::make(int slot)
{
    return readLayout<VeskFleetEquipCell>(std::string("ccb/") + layoutOf(slot));
}

void VeskFleetEquipCell::bind(Binder& layout)
{
    const Names& names = namesOf(mSlot);
    BIND(layout, mImg, mTutorialTarget);
    layout.member(names.name, mName);
    // Sized before the loop, because resizing later could move the elements that the layout was
    // given.
    mFigures.resize(names.figures.size());
    for (size_t i = 0; i < mFigures.size(); ++i)
        layout.member(names.figures[i], mFigures[i]);
    if (mSlot != kHullSlot) {
        layout.member(names.level, mLevel);
        BIND(layout, mShipArmed, mBgMounted);
    }
    layout.button("onBackButtonClicked", this, &VeskFleetEquipCell::onBackButtonClicked);
}

// Not for hull cells, which have no level label and no mark for setArmed() to change.
void VeskFleetEquipCell::showPart(const ShipPart& part)
{
    using std::to_string;
    mImg->setImage(partIcon(mSlot, part.id));
    mName->setText(part.name);
    mLevel->setText(part.level);
    if (mSlot == kWeaponSlot)
        showFigures({to_string(part.attack), to_string(part.accuracy), to_string(part.range), to_string(part.rate)});
    else if (mSlot == kArmorSlot)
        showFigures({to_string(part.healthPercent), slashed(part.resist)});
    else if (mSlot == kEngineSlot)
        showFigures({to_string(part.speed), slashed(part.evasion)});
    else
        showFigures({part.description, ""});
    setArmed("");
}

void VeskFleetEquipCell::showHull(int hull)
{
    mImg->setImage(partIcon(kHullSlot, hull));
    mName->setText(DataShip::getDataById(hull, "Name"));
    showFigures(
        {DataShip::getDataById(hull, "HP"), DataShip::getDataById(hull, "attack"), DataShip::getDataById(hull, "Spd")});
}

// Takes at most as many strings as the cell has figure labels. Devices pass an empty second one,
// which clears that label.
void VeskFleetEquipCell::showFigures(const std::vector<std::string>& figures)
{
    for (size_t i = 0; i < figures.size(); ++i)
        mFigures[i]->setText(figures[i]);
}

// An empty text means that the part isn't fitted, so the mark is hidden and the tutorial may point
// here.
void VeskFleetEquipCell::setArmed(const std::string& text)
{
    mShipArmed->setText(text);
    mBgMounted->setVisible(!text.empty());
    mTutorialTarget->setVisible(text.empty()); // the guide doesn't point at hidden ones
}

void VeskFleetEquipCell::onBackButtonClicked()
{
    // A part marked as fitted can't be chosen again. The null test comes first for hull cells,
    // which have no mark and can always be chosen.
    if (!mBgMounted || !mBgMounted->isVisible())
        onChosen();
}
