/*
 * Ties a list of links to numbered pictures and buttons by position: link i uses picture i and
 * button i. A surplus on either side is ignored, and a link's address is looked up only when its
 * button is tapped.
 */
#include "player/info/WebLinks.h"

#include "bases/Fill.h"
#include "core/VeskPlatformModule.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void WebLinks::bind(Binder& layout)
{
    layout.members("mLinkImg%d", mLinkImg);
    layout.members("mLinkButton%d", mLinkButton);
}

void WebLinks::showIcons()
{
    for (size_t i = 0; i < std::min(mLinks.size(), mLinkImg.size()); ++i)
        setImageIfThere(mLinkImg[i], term(mLinks[i].icon));
}

void WebLinks::open(const Object* button) const
{
    for (size_t i = 0; i < std::min(mLinks.size(), mLinkButton.size()); ++i)
        if (mLinkButton[i].get() == button)
            platformModule().openUrl(term(mLinks[i].address));
}
