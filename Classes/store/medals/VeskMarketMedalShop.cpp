/*
 * Lays out one row for each product on the medal shelf and shows how many medals the player owns.
 * Each row carries a purchase whose redraw callback leads back to updataMedal(), so the balance
 * can be written again without building the rows anew.
 */
#include "store/medals/VeskMarketMedalShop.h"

#include "bases/Lists.h"
#include "core/Store.h"
#include "data/DataMarket.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "store/medals/VeskMarketMedalShopOne.h"

void VeskMarketMedalShop::bind(Binder& layout)
{
    BIND(layout, mMedalDesc, mScroll);
}

void VeskMarketMedalShop::fill()
{
    constexpr float kGap = 12;
    updataMedal();
    std::vector<Node*> rows;
    // An empty XML node counts as false, so the first index without a product ends the loop.
    for (int n = 0; const pugi::xml_node product = DataMarket::getSubDataNodeById(shelf::kMedals, n); ++n) {
        auto* row = readLayout<VeskMarketMedalShopOne>("ccb/VeskMarketMedalShopOne");
        if (!row)
            break;
        row->setPurchase({.offer = {.product = product, .category = category::kMedals},
                          .redraw = {this, &VeskMarketMedalShop::updataMedal}});
        rows.push_back(row);
    }
    // The rows are placed together once they are all read.
    placeStrip(mScroll, rows, {.gap = kGap, .centred = true});
}

void VeskMarketMedalShop::updataMedal()
{
    const std::string medals = std::to_string(store("info.user.medal_num").number());
    setText(mMedalDesc, term("msg_medal") + "(" + term("own") + " " + medals + ")");
}

bool VeskMarketMedalShop::leave()
{
    director().pop();
    return true;
}
