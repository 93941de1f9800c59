#pragma once

#include "bases/Popup.h"
#include "bases/VeskDailyEvent.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "store/inventory/Item.h"

#include <array>

/// Asks before an owned item is used: once or all of it, with the materials it takes or the whole that its pieces make.
class VeskMarketMyItemPopup : public Popup
{
public:
    VeskMarketMyItemPopup() : Popup(tags::VeskMarketMyItemPopup, 2000) {}
    /// `reload`: the list fetches the inventory again.
    static void show(const Item& item, const Callback<>& reload);
    static const char* layoutOf(const Item& item);

    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    static constexpr int kRows = 3;

    int materialOf(int row) const;
    void showMaterials();
    void showExchange();
    template <bool all> void use();
    void onButtonConfirmClicked();
    void onButtonExtClicked();
    void onButtonCancelClicked() { close(); }
    template <int row> void onCostItemTipClicked();
    template <int row> void onExchangeItemTipClicked();

    Item mItem;
    Callback<> mReload;

    Ref<Label> mMsg, mMsgDesc;
    Ref<Sprite> mItemImg;
    Ref<Button> mButtonConfirm, mButtonExt;
    Ref<VeskDailyEvent> mDailyEvent;
    std::array<Ref<Node>, kRows> mCostItemNode;
    std::array<Ref<Sprite>, kRows> mCostIcon;
    std::array<Ref<Label>, kRows> mItemCost, mItemHave;
};
