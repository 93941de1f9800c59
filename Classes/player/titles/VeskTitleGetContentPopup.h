/*
 * The middle one of a title's three notices: the fanfare leads here, and the step given to the
 * base leads on to the reward.
 */
#pragma once

#include "core/News.h"
#include "player/titles/TitleGetPopup.h"

/// A new title's picture, name and meaning.
class VeskTitleGetContentPopup : public TitleGetPopup
{
public:
    VeskTitleGetContentPopup()
        : TitleGetPopup(tags::VeskTitleGetContentPopup, "sound_sichal", &News::showTitleGetRewardPopup)
    {
    }
    void bind(Binder& layout) override;

private:
    void fill() override;
    void appeared() override;

    Ref<Sprite> mIcon;
    Ref<Label> mTitleText, mDescText;
};
