#pragma once

#include "player/titles/TitleGetPopup.h"

/// The crystals that came with a new title.
class VeskTitleGetRewardPopup : public TitleGetPopup
{
public:
    VeskTitleGetRewardPopup() : TitleGetPopup(119, "sound_sichal", &VeskCommon::showTitleGetNoticePopup) {}
    void bind(Binder& layout) override;

private:
    void fill() override;

    Ref<Label> mRewardNum;
};
