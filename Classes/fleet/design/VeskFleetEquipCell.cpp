#include "fleet/design/VeskFleetEquipCell.h"

#include "data/DataShip.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

VeskFleetEquipCell* VeskFleetEquipCell::make()
{
    return readLayout<VeskFleetEquipCell>("ccb/VeskFleetEquipCell");
}

void VeskFleetEquipCell::bind(Binder& layout)
{
    BIND(layout, mImg, mName, mLevel, mDescription);
    layout.members("mCaption%d", mCaption);
    layout.members("mValue%d", mValue);
    BIND(layout, mShipArmed, mBgMounted, mTutorialTarget);
    layout.button("onBackButtonClicked", this, &VeskFleetEquipCell::onBackButtonClicked);
}

void VeskFleetEquipCell::showPart(int slot, const ShipPart& part)
{
    using std::to_string;
    mImg->setImage(partIcon(slot, part.id));
    mName->setText(part.name);
    mLevel->setText(term("mini_lv") + part.level);
    mDescription->setText(part.description);
    if (slot == kWeaponSlot)
        showFigures({{"mini_attack", to_string(part.attack)},
                     {"mini_accuracy", to_string(part.accuracy)},
                     {"mini_range", to_string(part.range)},
                     {"mini_time", to_string(part.rate)}});
    else if (slot == kArmorSlot)
        showFigures({{"mini_hp_percent", to_string(part.healthPercent)}, {"mini_resist", slashed(part.resist)}});
    else if (slot == kEngineSlot)
        showFigures({{"mini_speed", to_string(part.speed)}, {"mini_evasion", slashed(part.evasion)}});
}

void VeskFleetEquipCell::showHull(int hull)
{
    mImg->setImage(partIcon(kHullSlot, hull));
    mName->setText(DataShip::getDataById(hull, "Name"));
    showFigures({{"mini_hp", DataShip::getDataById(hull, "HP")},
                 {"mini_attack", DataShip::getDataById(hull, "attack")},
                 {"mini_speed", DataShip::getDataById(hull, "Spd")}});
}

void VeskFleetEquipCell::showFigures(const std::vector<Figure>& figures)
{
    for (size_t i = 0; i < figures.size(); ++i) { // fewer take more room, the first before the others
        const size_t column = (i * mValue.size() + figures.size() - 1) / figures.size();
        mCaption[column]->setText(term(figures[i].caption));
        mValue[column]->setText(figures[i].value);
    }
}

void VeskFleetEquipCell::setArmed(const std::string& text)
{
    mShipArmed->setText(text);
    mBgMounted->setVisible(true);
}

void VeskFleetEquipCell::onBackButtonClicked()
{
    if (!mBgMounted->isVisible())
        onChosen();
}
