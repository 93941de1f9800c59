/*
 * Previews a hero on the large card, with a description, a codex tooltip and a button for the full
 * picture. showMarketHeroInfoPopup() builds the record and picture path from a special hero's id
 * and goes on through showHeroPreview(), which opens the popup and fills it.
 */
#include "store/prizes/VeskMarketHeroInfoPopup.h"

#include "core/Popups.h"
#include "data/DataMarket.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroFullPopup.h"

void showHeroPreview(const Json::Value& hero, const HeroPreview& more)
{
    auto* popup = readLayout<VeskMarketHeroInfoPopup>("ccb/VeskMarketHeroInfoPopup");
    if (!popup)
        return;
    popups().addModalPopup(popup);
    popup->setHeroData(hero, more);
}

void showMarketHeroInfoPopup(int specialId, bool withCollectedImage)
{
    showHeroPreview(specialHeroRecord(specialId, -1),
                    {specialId, withCollectedImage ? specialHeroIllustration(specialId, true) : ""});
}

void VeskMarketHeroInfoPopup::bind(Binder& layout)
{
    BIND(layout, mVeskHeroOneLarge, mHeroFullButtonNode, mHeroFullButton, mDesc, mTooltipNode, mTooltipText);
    layout.button("onHeroFullClicked", this, &VeskMarketHeroInfoPopup::onHeroFullClicked);
    layout.button("onButtonConfirmClicked", this, &VeskMarketHeroInfoPopup::onCloseClicked);
    layout.button("onCloseClicked", this, &VeskMarketHeroInfoPopup::onCloseClicked);
}

void VeskMarketHeroInfoPopup::setHeroData(const JsonView& hero, const HeroPreview& more)
{
    mVeskHeroOneLarge->updateData(hero);
    setText(mDesc, more.desc);

    // The codex stands on the node two levels above the hero's own. In pugixml the parent of an
    // empty node is empty too, so an unknown id needs no check of its own and just hides the
    // tooltip.
    const pugi::xml_node special = DataMarket::getSpecialHeroNodeByID(more.specialId).parent().parent();
    setShown(mTooltipNode, special);
    setText(mTooltipText, special ? term("hero_codex_" + textOf(special, "codex")) : "");

    mFullPicture = more.fullPicture;
    // Without an existing picture file the button is hidden and disabled, so onHeroFullClicked()
    // is not reached with a path that leads nowhere.
    setShown(mHeroFullButtonNode, isVeskFileExist(mFullPicture));
    setEnabled(mHeroFullButton, isVeskFileExist(mFullPicture));
}

void VeskMarketHeroInfoPopup::onHeroFullClicked()
{
    VeskHeroFullPopup::show(mFullPicture);
}
