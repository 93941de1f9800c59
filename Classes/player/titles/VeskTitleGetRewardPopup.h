#pragma once

#include "core/News.h"
#include "player/titles/TitleGetPopup.h"

/// The crystals that came with a new title.
class VeskTitleGetRewardPopup : public TitleGetPopup
{
public:
    VeskTitleGetRewardPopup()
        : TitleGetPopup(tags::VeskTitleGetRewardPopup, "sound_sichal", &News::showTitleGetNoticePopup)
    {
    }
    void bind(Binder& layout) override;

private:
    void fill() override;

    Ref<Label> mRewardNum;
};
