#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <pugixml.hpp>

#include <array>

/// Help in tabs and pages, as the layout template "help" lays it out. Its data file holds `tab`s of `page`s, each with
/// an `image` and paragraphs of `text`. Tabs beyond those are the derived popup's own.
class HelpPopup : public Popup
{
public:
    /// The first `helpTabs` tabs come from the file.
    HelpPopup(int tag, int view, const std::string& file, int helpTabs);

    void arrangeContents(int tab, int page);
    /// A page that isn't there changes nothing.
    void arrangeHelpContents(int tab, int page);

    void bind(Binder& layout) override;
    void onCloseClicked() { close(); }

protected:
    static std::string paragraphsOf(const pugi::xml_node& page);
    /// Told of every tab that is chosen: shows the own one, hides the others.
    virtual void arrangeOwnContents(int tab, int page) {}
    /// An arrow was pressed.
    virtual void turnTo(int tab, int page) { arrangeHelpContents(tab, page); }
    /// The arrows and the counter; pages count from 0.
    void showPlace(int tab, int page, int pages);

    Ref<Button> mLeftButton, mRightButton;
    Ref<Node> mPageNavi;

private:
    template <int Tab> void onTabClicked() { arrangeContents(Tab, 0); }
    template <int Step> void onArrowClicked() { turnTo(mTabIndex, mPageIndex + Step); }

    pugi::xml_document mHelp;
    int mHelpTabs;
    int mTabIndex = 0, mPageIndex = 0;
    std::array<Ref<Button>, 4> mTab;
    Ref<Node> mHelpContents;
    Ref<Sprite> mHelpImage;
    Ref<Label> mHelpText, mPageText;
};
