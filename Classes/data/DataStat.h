#pragma once

#include "data/DataTable.h"

/// The programs that train a hero's attack, defence and governance.
class DataStat : public DataTable<DataStat>
{
public:
    static constexpr TableLayout kLayout{
        "DataStat", "vqdata_herotrain_stat.xml", "herotrain_stat_datas", "herotrain_stat_data", "train_type",
        "[unknown]"};

    static pugi::xml_node getStatNode(int trainNum, int trainType);
    /// The entry of a program that stands for exactly these gains, in any kind of training.
    static pugi::xml_node getStatNode(int trainNum, int deltaAtt, int deltaDef, int deltaGov);
};
