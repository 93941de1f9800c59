#pragma once

#include "core/News.h"
#include "engine/time/Action.h"
#include "player/titles/TitleGetPopup.h"

/// The fanfare for a new title. It has nothing to read, so it goes on by itself.
class VeskTitleGetNoticePopup : public TitleGetPopup
{
public:
    VeskTitleGetNoticePopup()
        : TitleGetPopup(tags::VeskTitleGetNoticePopup, "popup_newtitle", &News::showTitleGetContentPopup)
    {
    }

private:
    void appeared() override
    {
        constexpr float kFanfare = 1.2f;
        TitleGetPopup::appeared();
        run(act::sequence({act::wait(kFanfare), act::call(this, &VeskTitleGetNoticePopup::close)}));
    }
};
