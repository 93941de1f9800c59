/*
 * Adds a picture gallery to the general help popup, using the same xml file that the base class is
 * given. Switching to the gallery's tab goes through arrangeOwnContents to turnTo, which draws the
 * page and remembers it in heroPage, so coming back to the tab shows the page last seen.
 */
#include "probe/VeskExploreEventHelpPopup.h"

#include "bases/Fill.h"
#include "data/DataFiles.h"
#include "data/DataText.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr const char* kFile = "vqdata_explorevent_help.xml";
constexpr int kGalleryTab = 1;
} // namespace

VeskExploreEventHelpPopup::VeskExploreEventHelpPopup()
    : HelpPopup(tags::VeskExploreEventHelpPopup, 0, kFile, kGalleryTab)
{
    loadXmlDoc(mGallery, kFile);
}

void VeskExploreEventHelpPopup::bind(Binder& layout)
{
    HelpPopup::bind(layout);
    BIND(layout, mHeroContents, mHeroImage);
}

void VeskExploreEventHelpPopup::arrangeOwnContents(int tab, int)
{
    setShown({mHeroContents, mPageNavi}, tab == kGalleryTab);
    if (tab == kGalleryTab)
        turnTo(tab, heroPage);
}

void VeskExploreEventHelpPopup::turnTo(int tab, int page)
{
    const pugi::xml_node gallery = childAt(mGallery.document_element(), "tab", tab);
    const pugi::xml_node content = childAt(gallery, "page", page);
    // A page outside the gallery changes nothing, heroPage included.
    if (!content)
        return;
    heroPage = page;
    setImageIfThere(mHeroImage, content.child_value("image"));
    const int pages = countChildren(gallery, "page");
    showPlace(tab, page, pages);
    setOffered(mLeftButton, page > 0);
    setOffered(mRightButton, page + 1 < pages);
}
