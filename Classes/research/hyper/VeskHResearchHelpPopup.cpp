#include "research/hyper/VeskHResearchHelpPopup.h"

#include "bases/Fill.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr int kHelpTabs = 3, kColumns = 4;
constexpr float kGap = 12, kRowPitch = 120, kColumnPitch = 107, kLeft = 4, kIconBelowRowTop = 108;
} // namespace

VeskHResearchHelpPopup::VeskHResearchHelpPopup()
    : HelpPopup(tags::VeskHResearchHelpPopup, 2910, "vqdata_hyper_help.xml", kHelpTabs)
{
    loadXmlDoc(mCatalogue, "vqdata_hyper_help_tech.xml");
}

void VeskHResearchHelpPopup::bind(Binder& layout)
{
    HelpPopup::bind(layout);
    layout.member("mCatalogContents", mCatalogContents);
    layout.member("mScrollView", mScrollView);
    layout.members("mCategoryLabel%d", mCategoryLabel);
    layout.member("mResearchIcon", mResearchIcon);
    layout.member("mResearchName", mResearchName);
    layout.member("mResearchDesc", mResearchDesc);
    layout.members("mSpecNode%d", mSpecNode);
    layout.members("mSpecIcon%d", mSpecIcon);
    layout.members("mSpecLabel%d", mSpecLabel);
    layout.members("mSpecNum%d", mSpecNum);
}

void VeskHResearchHelpPopup::fill()
{
    if (mScrollView && mIcons.empty())
        updateHResearchList();
}

void VeskHResearchHelpPopup::arrangeOwnContents(int tab, int)
{
    setShown(mCatalogContents, tab == kHelpTabs);
}

pugi::xml_node VeskHResearchHelpPopup::categoryAt(int category) const
{
    const bool fits = category < kCategories && mCategoryLabel[category];
    return fits ? childAt(mCatalogue.child("category_data"), "categorydata", category) : pugi::xml_node();
}

pugi::xml_node VeskHResearchHelpPopup::technologiesOf(int category) const
{
    return categoryAt(category).child("techdatas");
}

void VeskHResearchHelpPopup::updateHResearchList()
{
    // Laid out downwards from 0 first; then the height is known, and all moves up by it.
    mScrollView->removeAllChildren();
    float bottom = -kGap;
    for (int category = 0; categoryAt(category); ++category)
        bottom = placeCategory(category, bottom);
    const Size view = mScrollView->viewSize();
    const float height = std::max(kGap - bottom, view.height);
    for (Node* node : mScrollView->container()->children())
        node->setPosition(node->position() + Point{0, height});
    mScrollView->setContentSize({view.width, height});
    mScrollView->setOffset({0, view.height - height});

    for (int category = 0; categoryAt(category); ++category)
        if (const pugi::xml_node first = technologiesOf(category).child("techdata"))
            return onHResearchSelected(numberOf(first, "id"));
}

float VeskHResearchHelpPopup::placeCategory(int category, float top)
{
    Label* title = mCategoryLabel[category];
    title->setText(textOf(categoryAt(category), "c_name"));
    top -= title->contentSize().height;
    setY(title, top);
    mScrollView->addChild(title);
    top -= kGap;

    int index = 0;
    for (const pugi::xml_node tech : technologiesOf(category).children("techdata")) {
        auto* icon = readLayout<GlowIcon>("ccb/research/VeskHResearchIconOne");
        if (!icon)
            continue;
        if (index > 0 && index % kColumns == 0)
            top -= kRowPitch;
        icon->id = numberOf(tech, "id");
        icon->setIcon(Terms::getResearchIconPath(icon->id), false);
        icon->setChosenCallback({this, &VeskHResearchHelpPopup::onHResearchSelected});
        icon->setPosition(index++ % kColumns * kColumnPitch + kLeft, top - kIconBelowRowTop);
        mScrollView->addChild(icon);
        mIcons[icon->id] = icon;
    }
    return top - kRowPitch;
}

void VeskHResearchHelpPopup::onHResearchSelected(int id)
{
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
        setShown(mSpecNode[row], !tag.empty());
        if (tag.child("icon"))
            setImage(mSpecIcon[row], Terms::image(textOf(tag, "icon"), "img/icon/i-skill-0.png"));
        setText(mSpecLabel[row], textOf(tag, "tag"));
        setText(mSpecNum[row], textOf(tag, "value"));
    }
}
