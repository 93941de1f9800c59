/*
 * Reads a package's items from its catalogue entry and fills a row's numbered slots with them;
 * bind() has to run before show(), which writes into the nodes it found.
 */
#include "store/ItemSlots.h"

#include "data/ImagePaths.h"
#include "engine/layouts/Layout.h"

namespace
{
std::vector<PackItem> packItemsIn(const pugi::xml_node& list, const char* element)
{
    std::vector<PackItem> items;
    for (const pugi::xml_node& item : list.children(element))
        items.push_back({numberOf(item, "id"), numberOf(item, "icon"), textOf(item, "name"), textOf(item, "num")});
    return items;
}
} // namespace

std::vector<PackItem> packItemsOf(const pugi::xml_node& product)
{
    return packItemsIn(product.child("pack_data").child("item_datas"), "item_data");
}

std::vector<PackItem> bonusItemsOf(const pugi::xml_node& product)
{
    return packItemsIn(product.child("bonusdatas"), "bonusdata");
}

void ItemSlots::bind(Binder& layout)
{
    // Layout names count from 1, the arrays from 0: mItem1Group lands in mGroups[0].
    layout.members("mItem%dGroup", mGroups, 1, Binder::Optional);
    layout.members("mItem%dName", mNames, 1, Binder::Optional);
    layout.members("mItem%dNum", mNumbers, 1, Binder::Optional);
    layout.members("mItem%dNumBM", mDrawnNumbers, 1, Binder::Optional);
    layout.members("mItem%dImg", mImages, 1, Binder::Optional);
    layout.members("mItem%dBtn", mButtons, 1, Binder::Optional);
}

void ItemSlots::show(const std::vector<PackItem>& items, const std::string& beforeNumber)
{
    // Runs through all ten slots, so a row that is filled again hides what a longer list left
    // behind: three items show slots 0 to 2 and hide 3 to 9. Items after the tenth are not shown.
    for (size_t slot = 0; slot < kMost; ++slot) {
        setShown(mGroups[slot], slot < items.size());
        if (slot >= items.size())
            continue;
        setText(mNames[slot], items[slot].name);
        setText(mNumbers[slot], beforeNumber + items[slot].number);
        setText(mDrawnNumbers[slot], beforeNumber + items[slot].number);
        setImage(mImages[slot], ImagePaths::getMyItemMiniImagePath(items[slot].icon));
        // The tag is the icon's number, not PackItem::id.
        if (mButtons[slot])
            mButtons[slot]->setTag(items[slot].icon);
    }
}
