#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"

/// The root of the store's layout. While it is on stage the game knows that the player is in the shop.
class VeskMarket : public Layer
{
public:
    void showBonusImg(bool visible);

    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;

private:
    Ref<Sprite> mBonusImg;
};
