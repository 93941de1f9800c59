/*
 * Builds the catalogue of technologies that stands beside the help pages, and shows the details of
 * the chosen one. The first fill walks the categories, lays out a heading and rows of icons for
 * each, and selects the first technology. From then on a chosen icon comes back as an id, which
 * moves the glow and is looked up again in the catalogue document.
 */
#include "research/hyper/VeskHResearchHelpPopup.h"

#include "bases/Fill.h"
#include "bases/Lists.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr int kHelpTabs = 3, kColumns = 4;
constexpr float kGap = 12, kLeft = 4;
constexpr Size kCell{107, 108}; // whatever an icon measures
} // namespace

VeskHResearchHelpPopup::VeskHResearchHelpPopup()
    : HelpPopup(tags::VeskHResearchHelpPopup, 2910, "vqdata_hyper_help.xml", kHelpTabs)
{
    loadXmlDoc(mCatalogue, "vqdata_hyper_help_tech.xml");
}

void VeskHResearchHelpPopup::bind(Binder& layout)
{
    HelpPopup::bind(layout);
    BIND(layout, mCatalogContents, mScrollView);
    layout.members("mCategoryLabel%d", mCategoryLabel);
    BIND(layout, mResearchIcon, mResearchName, mResearchDesc);
    layout.members("mSpecNode%d", mSpecNode);
    layout.members("mSpecIcon%d", mSpecIcon);
    layout.members("mSpecLabel%d", mSpecLabel);
    layout.members("mSpecNum%d", mSpecNum);
}

void VeskHResearchHelpPopup::fill()
{
    // Icons in the map show that the list exists; building it again would add them a second time.
    if (mIcons.empty())
        updateHResearchList();
}

void VeskHResearchHelpPopup::arrangeOwnContents(int tab, int)
{
    // The catalogue's tab number equals the count of help tabs, as it comes right after them.
    setShown(mCatalogContents, tab == kHelpTabs);
}

pugi::xml_node VeskHResearchHelpPopup::categoryAt(int category) const
{
    // The bound is tested first, as it guards the array. An empty node ends the callers' loops,
    // whether the labels or the data run out first.
    const bool fits = category < kCategories && mCategoryLabel[category];
    return fits ? childAt(mCatalogue.child("category_data"), "categorydata", category) : pugi::xml_node();
}

pugi::xml_node VeskHResearchHelpPopup::technologiesOf(int category) const
{
    return categoryAt(category).child("techdatas");
}

void VeskHResearchHelpPopup::updateHResearchList()
{
    std::vector<Node*> rows;
    for (int category = 0; categoryAt(category); ++category) {
        mCategoryLabel[category]->setText(textOf(categoryAt(category), "c_name"));
        rows.push_back(mCategoryLabel[category]);
        for (Node* icons : rowsOf(iconsOf(category), kColumns, 0)) {
            icons->setPosition(kLeft, 0);
            rows.push_back(icons);
        }
    }
    placeRows(mScrollView, rows, {.gap = kGap, .above = kGap, .below = 2 * kGap, .x = {}});

    // Selects the first technology there is, passing over empty categories, so that the details
    // aren't blank on opening.
    for (int category = 0; categoryAt(category); ++category)
        if (const pugi::xml_node first = technologiesOf(category).child("techdata"))
            return onHResearchSelected(numberOf(first, "id"));
}

std::vector<Node*> VeskHResearchHelpPopup::iconsOf(int category)
{
    std::vector<Node*> icons;
    for (const pugi::xml_node tech : technologiesOf(category).children("techdata")) {
        auto* icon = readLayout<GlowIcon>("ccb/research/VeskHResearchIconOne");
        if (!icon)
            continue;
        icon->id = numberOf(tech, "id");
        icon->setIcon(Terms::getResearchIconPath(icon->id), false);
        icon->setChosenCallback({this, &VeskHResearchHelpPopup::onHResearchSelected});
        icon->setContentSize(kCell);
        // Ids must be unique across the categories, as the map keeps one icon for each.
        mIcons[icon->id] = icon;
        icons.push_back(icon);
    }
    return icons;
}

void VeskHResearchHelpPopup::onHResearchSelected(int id)
{
    // An id of 0 or less puts out every glow and leaves the details as they are.
    for (const auto& [iconId, icon] : mIcons)
        icon->playGlowAni(iconId == id && id > 0);
    for (int category = 0; id > 0 && categoryAt(category); ++category)
        if (const pugi::xml_node tech = childByKey(technologiesOf(category), "techdata", "id", id))
            return showDetail(tech);
}

void VeskHResearchHelpPopup::showDetail(const pugi::xml_node& tech)
{
    setText(mResearchName, textOf(tech, "name"));
    setText(mResearchDesc, textOf(tech, "desc"));
    setImage(mResearchIcon, Terms::getResearchIconPath(numberOf(tech, "id")));
    for (int row = 0; row < kSpecRows; ++row) {
        const pugi::xml_node tag = childAt(tech.child("tagdatas"), "tagdata", row);
        // Past the last tag the node is empty and its row is hidden: with two tags, rows 2 and 3
        // go.
        setShown(mSpecNode[row], !tag.empty());
        if (tag.child("icon"))
            setImage(mSpecIcon[row], Terms::image(textOf(tag, "icon"), "img/icon/i-skill-0.png"));
        setText(mSpecLabel[row], textOf(tag, "tag"));
        setText(mSpecNum[row], textOf(tag, "value"));
    }
}
