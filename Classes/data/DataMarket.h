#pragma once

#include "data/DataTable.h"

/// The shop's catalogue with its products and packs, and the special heroes and trons offered by the player's level.
class DataMarket : public DataTable<DataMarket>
{
public:
    static constexpr TableLayout kLayout{"DataMarket", "vqdata_market.xml", "itemdata", "iteminfo", "id"};

    /// True when all four files were read; the first that fails ends it.
    bool init();

    static pugi::xml_node getDataMarketRootData() { return file().root(); }
    static DataText getDataByType(int type, const std::string& field)
    {
        return file().known(file().record(type, "type"), field);
    }

    /// A product by its position in a shelf of the catalogue.
    static DataText getSubDataById(int id, int n, const std::string& field)
    {
        return textOf(getSubDataNodeById(id, n), field);
    }
    static pugi::xml_node getSubDataNodeById(int id, int n);
    static pugi::xml_node getSubDataNodeByIdAndCode(int id, int code);

    /// A product by its code, on whichever shelf it stands. No entry when there is no such product.
    static pugi::xml_node getDataNodeByCode(int code);
    static DataText getDataByCode(int code, const std::string& field) { return textOf(getDataNodeByCode(code), field); }
    static int getCateByCode(int code) { return numberOf(getDataNodeByCode(code), "category"); }
    /// The shelf that the product stands on.
    static int getIdByCode(int code) { return numberOf(getDataNodeByCode(code).parent().parent(), kLayout.key); }
    /// The product's position on its shelf; 0 as well when there is no such product.
    static int getStepByCode(int code);

    /// The contents of a pack.
    static DataText getPackDataByCode(int code, const std::string& field);
    static DataText getPackHeroDataByCode(int code, const std::string& field);
    static DataText getPackItemDataByCode(int code, const std::string& field, int n);
    static DataText getPackBonusDataByCode(int code, const std::string& field, int n);

    static DataText getMedalHeroDataById(int id, const std::string& field);
    /// The special hero or tron in the form that fits the player's level.
    static pugi::xml_node getSpecialHeroNodeByID(int id);
    static pugi::xml_node getSpecialTronNodeByID(int id);
    /// The flagship of the special hero whose first form has this picture.
    static DataText getSpecialHeroFlagshipByImage(int imageId);

private:
    template <class Find> static pugi::xml_node searchProducts(int code, Find find);

    pugi::xml_document mMedalHeroes;
    pugi::xml_document mSpecialHeroes;
    pugi::xml_document mSpecialTrons;
};
