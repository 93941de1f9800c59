/*
 * Checks an item's fields by letting the search return the record on a match and an empty node
 * otherwise, and leaves picture paths to ImagePaths.
 */
#include "data/DataItem.h"

#include "data/ImagePaths.h"

bool DataItem::hasNumber(int id, const char* field, int value)
{
    return file().search(
        id, [&](const pugi::xml_node& item) { return numberOf(item, field) == value ? item : pugi::xml_node(); });
}

std::string DataItem::getItemPath(int id)
{
    return ImagePaths::getMyItemMiniImagePath(id);
}

std::string DataItem::getItemBigPath(int id)
{
    return ImagePaths::getTronPartsImagePath(id);
}
