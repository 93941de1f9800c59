#pragma once

#include "bases/Page.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/Label.h"

/// The raids that are open to the player, fetched anew each time it enters.
class VeskNpcRaid : public Page
{
public:
    VeskNpcRaid() : Page(kView) {}

    void reloadPacket();
    /// To the war room, against the raid that this empire has found.
    void selectList(int raidId, int64_t targetId);

    void bind(Binder& layout) override;
    void onExit() override;

private:
    static constexpr int kView = 1601;

    void fill() override;
    bool leave() override;
    void createList();

    Ref<ScrollView> mScrollView;
    Ref<Label> mRaidMsg;
};
