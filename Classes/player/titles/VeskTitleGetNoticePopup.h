#pragma once

#include "core/News.h"
#include "player/titles/TitleGetPopup.h"

/// The fanfare for a new title.
class VeskTitleGetNoticePopup : public TitleGetPopup
{
public:
    VeskTitleGetNoticePopup()
        : TitleGetPopup(tags::VeskTitleGetNoticePopup, "popup_newtitle", &News::showTitleGetContentPopup)
    {
    }
};
