#pragma once

#include "data/DataTable.h"

/// The devices a ship can carry. A device has only those values that it changes.
class DataDevice : public DataTable<DataDevice>
{
public:
    static constexpr TableLayout kLayout{"DataDevice", "vqdata_device.xml", "devicedata", "deviceinfo", "id"};

    /// Whether the device changes this value.
    static bool isVaildByStep(int n, const std::string& field) { return file().recordAt(n).child(field.c_str()); }
    /// Whether the value stands in the server's reply, and the file only says which one it is.
    static bool isReplaceValByStep(int n, const std::string& field)
    {
        return getDataByStep(n, field).starts_with("{{value");
    }
};
