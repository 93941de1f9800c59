#pragma once

#include "engine/objects/Callback.h"
#include "store/inventory/Item.h"

/// Breaks skill chips into shards, one or up to ten, after two questions. Its dialogs and its request keep it alive.
class ChipExtraction : public Object
{
public:
    /// `reload`: the list fetches the inventory again.
    ChipExtraction(int chipId, const Callback<>& reload) : mChip(chipId), mReload(reload) {}
    void offer();

private:
    int mostAtOnce() const;
    template <bool many> void showSkillLDPopup();
    template <bool many> void send_A12863();
    void showExtracted();

    Item mChip;
    Callback<> mReload;
};
