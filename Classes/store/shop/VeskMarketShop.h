#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

#include <array>

/// The item shop: eight categories to choose from. It also opens the list that the store's opening code names.
class VeskMarketShop : public Layer
{
public:
    void setOpeningCode(int code, bool firstCrystal);
    void doClicked(int cell);
    void setSaleIcon();

    void bind(Binder& layout) override;
    void onEnter() override;

private:
    static constexpr int kCells = 8;

    void goLimitShop();
    void goMarketShopDetail(float dt);
    void onBackButtonClicked(Object* sender);

    int mOpeningCode = 0;
    bool mFirstCrystal = false;
    std::array<Ref<Label>, kCells> mName;
    std::array<Ref<Sprite>, kCells> mSaleIcon;
    std::array<Ref<Button>, kCells> mBackButton;
};
