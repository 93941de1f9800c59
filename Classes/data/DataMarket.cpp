/*
 * Answers questions about the shop from its shelves of products and from separate files of medal
 * heroes, special heroes and special trons. Products are found within one shelf or by code alone;
 * the lookups by code go through searchProducts, which walks the shelves in file order. Special
 * offers go through formForPlayer, which picks a form by the player's level. The nodes handed out
 * are handles into the loaded documents and must not outlive them.
 */
#include "data/DataMarket.h"

#include "core/OwnEmpire.h"

bool DataMarket::init()
{
    // The files load from left to right, and the first that fails ends the chain and makes init
    // return false.
    return loadXmlDoc(mMedalHeroes, "vqdata_herospecial.xml") && DataTable::init() &&
           loadXmlDoc(mSpecialHeroes, "vqdata_herospecial2.xml") && loadXmlDoc(mSpecialTrons, "vqdata_tronspecial.xml");
}

pugi::xml_node DataMarket::getSubDataNodeById(int id, int n)
{
    return file().search(id,
                         [&](const pugi::xml_node& shelf) { return childAt(shelf.child("subitems"), "subitem", n); });
}

pugi::xml_node DataMarket::getSubDataNodeByIdAndCode(int id, int code)
{
    return file().search(
        id, [&](const pugi::xml_node& shelf) { return childByKey(shelf.child("subitems"), "subitem", "code", code); });
}

/// Walks all products with this code until one of them has what is looked for.
template <class Find> pugi::xml_node DataMarket::searchProducts(int code, Find find)
{
    // A code may stand on several shelves. A product without the wanted part doesn't end the
    // search, since a later one may still have it.
    for (const pugi::xml_node& shelf : file().records())
        for (const pugi::xml_node& product : shelf.child("subitems").children("subitem"))
            if (numberOf(product, "code") == code)
                if (const pugi::xml_node found = find(product))
                    return found;
    return {};
}

pugi::xml_node DataMarket::getDataNodeByCode(int code)
{
    return searchProducts(code, [](const pugi::xml_node& product) { return product; });
}

int DataMarket::getStepByCode(int code)
{
    int step = 0;
    // Counts the products before this one on its shelf: the third gives 2. An unknown code gives
    // 0, like a first product, because an empty node has no siblings.
    for (pugi::xml_node before = getDataNodeByCode(code).previous_sibling("subitem"); before;
         before = before.previous_sibling("subitem"))
        ++step;
    return step;
}

DataText DataMarket::getPackDataByCode(int code, const std::string& field)
{
    // Only the first product with the code is asked here, while getPackItemDataByCode goes on to
    // later ones when the item is missing.
    const pugi::xml_node product = getDataNodeByCode(code);
    return product ? product.child("pack_data").child_value(field.c_str()) : DataText();
}

DataText DataMarket::getPackHeroDataByCode(int code, const std::string& field)
{
    const pugi::xml_node product = getDataNodeByCode(code);
    return product ? product.child("pack_data").child("hero_data").child_value(field.c_str()) : DataText();
}

DataText DataMarket::getPackItemDataByCode(int code, const std::string& field, int n)
{
    const auto findItem = [&](const pugi::xml_node& product) {
        return childAt(product.child("pack_data").child("item_datas"), "item_data", n);
    };
    return textOf(searchProducts(code, findItem), field);
}

DataText DataMarket::getPackBonusDataByCode(int code, const std::string& field, int n)
{
    const auto findBonus = [&](const pugi::xml_node& product) {
        return childAt(product.child("bonusdatas"), "bonusdata", n);
    };
    return textOf(searchProducts(code, findBonus), field);
}

DataText DataMarket::getMedalHeroDataById(int id, const std::string& field)
{
    const pugi::xml_node heroes = getInstance()->mMedalHeroes.child("herospecialdatas");
    const pugi::xml_node hero = childByKey(heroes, "herospecialdata", "id", std::to_string(id));
    return hero ? textOf(hero, field) : "can not find";
}

/// Offers come in forms, each up to a level of the player; the first that reaches the player's level is the one.
static pugi::xml_node formForPlayer(const pugi::xml_node& offers, const char* offer, const char* forms,
                                    const char* form, int id)
{
    // With forms up to 10, 20 and 30, a player of level 15 gets the one up to 20, so the forms
    // must stand in rising order. At level 31 none fits and the node is empty.
    const int level = ownLevel();
    for (const pugi::xml_node& one : offers.children(offer))
        if (textOf(one, "id") == std::to_string(id))
            for (const pugi::xml_node& found : one.child(forms).children(form))
                if (numberOf(found, "max_level") >= level)
                    return found;
    return {};
}

pugi::xml_node DataMarket::getSpecialHeroNodeByID(int id)
{
    return formForPlayer(getInstance()->mSpecialHeroes.child("herospecialdatas"), "herospecialdata", "herodatas",
                         "herodata", id);
}

pugi::xml_node DataMarket::getSpecialTronNodeByID(int id)
{
    return formForPlayer(getInstance()->mSpecialTrons.child("tronspecialdatas"), "tronspecialdata", "trondatas",
                         "trondata", id);
}

DataText DataMarket::getSpecialHeroFlagshipByImage(int imageId)
{
    for (const pugi::xml_node& hero :
         getInstance()->mSpecialHeroes.child("herospecialdatas").children("herospecialdata")) {
        const pugi::xml_node firstForm = hero.child("herodatas").child("herodata");
        // Only the first form's picture counts, and a hero without a flagship entry is passed over
        // even when the picture matches.
        if (firstForm && numberOf(firstForm, "image") == imageId && hero.child("flagship"))
            return textOf(hero, "flagship");
    }
    return {};
}
