/*
 * Lists the star systems of vqdata_system.xml as a strip of cards. A tap on a card opens the popup
 * for that system; once something was done there, the systems are requested again and the strip is
 * built anew.
 */
#include "system/own/VeskSystemOwn.h"

#include "bases/Lists.h"
#include "core/Requests.h"
#include "data/DataFiles.h"
#include "engine/layouts/Layout.h"
#include "system/own/VeskSystemInfoPopup.h"
#include "system/own/VeskSystemOne.h"

bool VeskSystemOwn::init()
{
    loadXmlDoc(mSystems, "vqdata_system.xml");
    return Page::init();
}

void VeskSystemOwn::bind(Binder& layout)
{
    BIND(layout, mScrollView);
}

void VeskSystemOwn::updateSystemListData()
{
    std::vector<Node*> cards;
    for (const pugi::xml_node& data : mSystems.child("system_datas").children("system_data")) {
        // A card whose layout can't be read is left out; the others are still placed.
        if (auto* card = readLayout<VeskSystemOne>("ccb/research/VeskSystemOne")) {
            card->setSystem(data, {this, &VeskSystemOwn::showSystemInfoPopup});
            cards.push_back(card);
        }
    }
    placeStrip(mScrollView, cards, {.gap = 10, .before = 20, .y = 0, .centred = true});
}

void VeskSystemOwn::showSystemInfoPopup(int systemId)
{
    VeskSystemInfoPopup::show(VeskSystemInfoPopup::kSystem, systemId, {this, &VeskSystemOwn::send_A13001});
}

void VeskSystemOwn::send_A13001()
{
    requestSystems({this, &VeskSystemOwn::updateSystemListData});
}
