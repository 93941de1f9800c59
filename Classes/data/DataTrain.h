#pragma once

#include "data/DataTable.h"

/// The price of training a hero's abilities, by job and level.
class DataTrain : public DataTable<DataTrain>
{
public:
    static constexpr TableLayout kLayout{
        "DataTrain", "vqdata_herotrain.xml", "veskdata_herodatas", "herotraindatas", "job", "[unknown]"};

    static DataText getTrainSpec(int jobId, int level, const std::string& field);
};
