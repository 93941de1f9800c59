#pragma once

#include "engine/controls/Button.h"
#include "hero/HeroPopup.h"

#include <array>

/// The training menu. It stays open beneath the training that was chosen; a touch beside it closes it.
class VeskHeroManagePopup : public TrainingMenu
{
public:
    VeskHeroManagePopup();

    void updateButton() override;
    void setAllButtonEnable(bool enabled) override;

    void bind(Binder& layout) override;
    void registerTouches() override;
    bool touchBegan(Touch* touch) override;

private:
    void fill() override;
    template <VeskHeroManage::TrainKind kind> void onButtonClicked();
    void onCloseClicked() { close(); }

    Ref<Node> mPopupBox;
    Ref<Button> mClose;
    std::array<Ref<Button>, 5> mButtons; // by kind of training, as are the marks
    std::array<Ref<Node>, 5> mMax;
};
