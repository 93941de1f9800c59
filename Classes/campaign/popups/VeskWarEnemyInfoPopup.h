#pragma once

#include "bases/Popup.h"
#include "bases/PowerBar.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

/// The enemies at a point of the campaign ("C17001") and their strength: attack or flee.
class VeskWarEnemyInfoPopup : public Popup
{
public:
    VeskWarEnemyInfoPopup() : Popup(tags::VeskWarEnemyInfoPopup, kView) {}

    /// Once it has closed.
    Callback<> onAttack;

    void bind(Binder& layout) override;
    void backKeyPressed() override;

private:
    static constexpr int kView = 1502;

    void fill() override;
    void appeared() override;
    void onButton0Clicked();
    void onButton1Clicked() { close(); }
    void attack();

    PowerBar mPower;
    Ref<Button> mButton0;
    Ref<Label> mFleetScaleContent, mEnemyName, mEnemyLevel, mEnemyMent;
    Ref<Sprite> mEnemyImage;
};
