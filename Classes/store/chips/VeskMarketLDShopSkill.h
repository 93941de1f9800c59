#pragma once

#include "bases/Fill.h"
#include "bases/Screen.h"
#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

#include <array>

class Reply;

/// Sells three skill chips at a time for shards and crystals. Its offer renews by itself, or sooner for crystals.
class VeskMarketLDShopSkill : public Screen
{
public:
    VeskMarketLDShopSkill() : Screen(2600) {}
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    struct Place {
        void bind(Binder& layout, int number);
        /// Item 0: sold out.
        void show(int item, int ownedShards) const;

        Ref<Node> node, soldOut;
        Ref<Sprite> image, shardIcon, crystalIcon;
        Ref<Label> name, shards, crystals;
        Ref<Button> button;
    };

    Node* content() const;
    void updateData();
    void showTime(int seconds);
    void showChip(int item);
    void onChipButtonClicked(Object* sender);
    void onRefreshButtonClicked();
    void send_A12860();
    void send_A12861();
    void send_A12862(int item);
    void onRecv_C12860();

    bool mIsFirstLoad = true;
    StoredClock mRenewal;
    std::array<Place, 3> mPlaces;
    Ref<Label> mTime, mOwnChipNum, mRefreshLabel, mRefreshValue;
    Ref<Button> mRefreshButton;
};
