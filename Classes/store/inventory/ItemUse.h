#pragma once

#include "core/Server.h"
#include "store/inventory/Item.h"

/// When the answer to the use of an item was lost: fetches the inventory, and tells that it was used if one is gone.
/// `reload` as in `ItemUse`.
IfLost tellIfUsed(const Item& item, const Callback<>& reload);

/// One use of an owned item, from its request to its last popup. The request keeps it alive.
class ItemUse : public Object
{
public:
    /// `reload`: the list that it was used from fetches the inventory again.
    ItemUse(int itemId, const Callback<>& reload) : mItem(itemId), mReload(reload) {}

    void requestItemUse(bool all);
    /// Hero items are used in the recruiting office: the hero scene takes the inventory's place.
    void goHeroNew();

private:
    Callback<> then(void (ItemUse::*step)());
    void onRecvUse(const Reply& reply);
    void onRecvHeroes();
    void showDraws();
    void showResult();
    void reloadAfterNotices();
    void showHeroReceivePopup();
    void showTronPopup();
    void goPlanet();

    Item mItem;
    Callback<> mReload;
};
