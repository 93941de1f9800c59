/*
 * Keeps up to four tabs, each a root page with a stack of pushed pages, and shows the top page of
 * the current tab. Tabs have to be added before the view enters the stage, because onEnter gives
 * the buttons their titles and hides the spare ones. Pushing, going back and changing the tab
 * alter the state first and then rely on showCurrentPage, which parks the other pages out of sight
 * instead of removing them. The way home goes through a server request, whose reply takes all
 * pages apart and returns to the root scene.
 */
#include "tabView/TabView.h"

#include "bases/Tabs.h"
#include "core/Features.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/Tags.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/scene/ResizeRules.h"
#include "engine/services/Log.h"
#include "kv/KvUICore.h"

namespace
{
constexpr int kView = 102;

Weak<TabView>& activeView()
{
    // Weak, so that being the active view doesn't keep the view of a departed scene alive.
    static Weak<TabView> view;
    return view;
}

/// Far outside the window, where no card plays its entrance.
void park(Node* page)
{
    page->setVisible(false);
    page->setPosition(4086, -4098);
}
} // namespace

TabView::TabView()
{
    // Active from its construction on, so pages made before it enters the stage can already find
    // it.
    setActiveTabView(this);
}

bool TabView::init()
{
    setKeysEnabled(true);
    return Layer::init();
}

TabView* TabView::getActiveTabView()
{
    return activeView();
}

void TabView::setActiveTabView(TabView* view)
{
    activeView() = view;
}

void TabView::bind(Binder& layout)
{
    layout.members("mTab%d", mTab, 1);
    BIND(layout, mHome, mBack, mTabGroup, mTabSubGroup, mTabSubTitle, mContentsContainer, mBg);
    layout.button("onTab1Clicked", this, &TabView::onTab1Clicked);
    layout.button("onTab2Clicked", this, &TabView::onTab2Clicked);
    layout.button("onTab3Clicked", this, &TabView::onTab3Clicked);
    layout.button("onTab4Clicked", this, &TabView::onTab4Clicked);
    layout.button("onHomeClicked", this, &TabView::onHomeClicked);
    layout.button("onBackClicked", this, &TabView::onBackClicked);
}

// --- Pages ---

void TabView::addTab(const std::string& title, Layer* root)
{
    // A null root is dropped, so the tabs added after it get a lower index; a fifth tab is dropped
    // as well.
    if (root && mTabs.size() < kTabs)
        mTabs.push_back({title, root, {}});
}

Node* TabView::getTabNode(int tab) const
{
    return tab >= 0 && tab < static_cast<int>(mTabs.size()) ? mTabs[tab].root.get() : nullptr;
}

Node* TabView::getTabChildNode(int tab, int index) const
{
    // getTabNode turns down a bad tab first, so mTabs[tab] is in range by the time its pages are
    // counted.
    if (!getTabNode(tab) || index < 0 || index >= static_cast<int>(mTabs[tab].pages.size()))
        return nullptr;
    return mTabs[tab].pages[index].node;
}

Node* TabView::getCurNode() const
{
    Node* home = getCurHome();
    // A null home means that the current tab doesn't exist; mTabs[mCurrent] is read only after
    // that check.
    return !home || mTabs[mCurrent].pages.empty() ? home : mTabs[mCurrent].pages.back().node.get();
}

Button* TabView::getTabButton(int index) const
{
    return index >= 0 && index < kTabs ? mTab[index].get() : nullptr;
}

void TabView::renamePage(const Node* page, const std::string& title)
{
    Tab* tab = current();
    if (!tab)
        return;
    for (Page& one : tab->pages)
        if (one.node == page)
            one.title = title;
    if (!tab->pages.empty())
        setText(mTabSubTitle, tab->pages.back().title);
}

void TabView::setNewChild(const std::string& title, Node* page)
{
    Tab* tab = current();
    if (!tab || !page)
        return;
    // The eleventh page is refused before anything on screen changes, so the heading still fits
    // the page that stays.
    if (tab->pages.size() == kPages) {
        logLine("too many pages on tab %d", mCurrent);
        return;
    }
    // An untitled page leaves the tab buttons, or the heading of the page below it, as they are.
    if (!title.empty()) {
        showSubTitle(true);
        setText(mTabSubTitle, title);
    }
    tab->pages.push_back({title, page});
    showBack(true);
    showCurrentPage();
    KvUICore::adjust(kView);
}

/// One page at a time is visible and takes touches: the top one of the current tab.
void TabView::showCurrentPage()
{
    Node* shown = getCurNode();
    for (const Tab& tab : mTabs) {
        if (tab.root != shown)
            park(tab.root);
        for (const Page& page : tab.pages)
            if (page.node != shown)
                park(page.node);
    }
    if (!shown)
        return;
    shown->setVisible(true);
    shown->setPosition(0, 0);
    // A page joins the container when it is first shown and stays there while parked, so it is
    // added only once.
    if (shown->parent() != mContentsContainer.get())
        addChildContentsNode(shown);
}

void TabView::closeTopPage(Tab& tab)
{
    // This reference keeps the page alive after pop_back has dropped the one in the stack.
    const Ref<Node> page = tab.pages.back().node;
    tab.pages.pop_back();
    page->setVisible(false);
    page->removeAllChildren();
    page->removeFromParent();
}

void TabView::goTabMain(int index)
{
    const int tab = index == -1 ? mCurrent : index;
    if (!getTabNode(tab))
        return;
    showTab(true);
    showBack(false);
    setText(mTabSubTitle, "");
    while (!mTabs[tab].pages.empty())
        closeTopPage(mTabs[tab]);
    // With an explicit index a parked root stays parked; it comes up when its tab is selected,
    // because selectTab goes on for a root that isn't visible.
    if (index == -1) {
        showCurrentPage();
        KvUICore::adjust(kView);
    }
}

// --- Tabs and buttons ---

void TabView::onTab2Clicked()
{
    if (!popups().showServerErrorPopup())
        selectTab(1);
}

void TabView::selectTab(int tab)
{
    if (!getTabNode(tab))
        return;
    mCurrent = tab;
    updateTabButtons();
    // A visible root is already the page on screen. An invisible one was parked, either for
    // another tab or under a pushed page, so the display has to be brought up to date.
    if (getCurHome()->isVisible())
        return;
    showCurrentPage();
    if (mTabs.size() > 1) { // a shortage changes the tab from inside a page that has a title
        std::string title;
        // The topmost title that isn't empty wins: pages titled A, B and nothing, from the bottom
        // up, give B.
        for (const Page& page : current()->pages)
            title = page.title.empty() ? title : page.title;
        setText(mTabSubTitle, title);
        showSubTitle(!title.empty());
    }
    updateBack();
    KvUICore::adjust(kView);
}

void TabView::showSubTitle(bool shown)
{
    setShown(mTabSubGroup, shown);
    showTab(!shown);
}

void TabView::updateTabButtons()
{
    for (int i = 0; i < kTabs; ++i)
        mTab[i]->setEnabled(i != mCurrent);
}

void TabView::showMenu(bool shown)
{
    setShown(mHome->parent(), shown);
}

void TabView::showTab(bool shown)
{
    setShown(mTabGroup, shown);
}

void TabView::showBack(bool shown)
{
    // The button's parent is hidden rather than the button itself, and the tab groups are then
    // placed to suit.
    setShown(mBack ? mBack->parent() : nullptr, shown);
    placeBesideBack({mTabGroup, mTabSubGroup}, shown);
}

/// It shows on a tab's own page, too, where the scene lies over another than the hub: home would leave both.
void TabView::updateBack()
{
    constexpr int kHubAndThis = 2;
    showBack(getCurNode() != getCurHome() || mLeavesScene || director().stackSize() > kHubAndThis);
}

void TabView::setBackTitle(const std::string& text)
{
    setTitle(mBack, text);
}

void TabView::addChildContentsNode(Node* node)
{
    refit(*node, windowSize()); // the window may have changed since the tabs were made
    mContentsContainer->addChild(node);
}

void TabView::onBackClicked()
{
    // A page that may be waiting for a reply isn't closed under it.
    if (waiting().hasWaiting())
        return;
    Tab* tab = current();
    // mLeavesScene wins over the stack: with three pushed pages a single press still leaves the
    // scene.
    if (mLeavesScene || !tab || tab->pages.empty()) {
        director().pop();
    } else {
        closeTopPage(*tab);
        if (tab->pages.empty())
            showSubTitle(false);
        else
            setText(mTabSubTitle, tab->pages.back().title);
        updateBack();
        showCurrentPage();
    }
    KvUICore::adjust(kView);
}

bool TabView::backPressed()
{
    // Each branch returns true, even where nothing happens. The order matters: a pending reply
    // swallows the key, then popups get their turn, and only with none of them open does it act on
    // the pages.
    if (waiting().hasWaiting())
        return true;
    const int scene = runningScene() ? runningScene()->tag() : Node::kNoTag;
    // In the fleet scene these two popups stay open: the key is swallowed before closeFront could
    // reach them.
    if (scene == tags::kFleets &&
        (popups().hasPopup(tags::VeskFleetSelect) || popups().hasPopup(tags::VeskFormationSelect)))
        return true;
    if (popups().closeFront())
        return true;
    if (scene == tags::kMailbox)
        send_A01200(); // the reply leads home
    else
        onBackClicked();
    return true;
}

// --- Stage ---

void TabView::onEnter()
{
    Layer::onEnter();
    setActiveTabView(this); // the one of a scene that covered this has gone with it
    features::tagForTutorial(mHome, 1, 999, -1);
    setTitle(mHome, term("navi_menu"));
    setTitle(mBack, term("navi_back"));
    updateBack();
    showRootAtEnter();
    showTabTitles();
    updateTabButtons();
    KvUICore::cook(kView, this);
}

void TabView::showRootAtEnter()
{
    Node* home = getCurHome();
    for (const Tab& tab : mTabs)
        if (tab.root != home)
            tab.root->setVisible(false);
    // A root parked under a page that was pushed beforehand is invisible and stays out; one with a
    // parent is already in a container.
    if (home && home->isVisible() && !home->parent())
        addChildContentsNode(home);
}

void TabView::showTabTitles()
{
    // Buttons without a tab are hidden here and not shown again, so a tab added later would have
    // none.
    for (size_t i = 0; i < kTabs; ++i) {
        if (i < mTabs.size())
            setTitle(mTab[i], mTabs[i].title);
        else
            setShown(mTab[i], false);
    }
    if (mTabs.size() != 1)
        return;
    showSubTitle(true);
    setText(mTabSubTitle, mTabs[0].title);
    // The only tab, which shows after a page was closed, is a plain heading.
    KvUICore::loadSkin("basic", 1);
    // updateTabButtons disables the button of the current tab, which is this one; the same frame
    // in all four states keeps its background from changing with that.
    for (const int state : {Control::Normal, Control::Highlighted, Control::Disabled, Control::Selected})
        mTab[0]->setBackground(NinePatch::ofFrame("cp-frame-body-n.png"), state);
}

void TabView::onExit()
{
    KvUICore::leave(kView, this);
    Layer::onExit();
}

// --- Home ---

void TabView::send_A01200()
{
    requestStatus({this, &TabView::goGameMain});
}

void TabView::goGameMain()
{
    // The list is emptied before the pages go, so whatever runs during their removal finds no
    // half-removed tab through this view. The exchanged copy holds them until the loop ends.
    for (Tab& tab : std::exchange(mTabs, {})) {
        for (const Page& page : tab.pages)
            page.node->removeFromParent();
        tab.root->removeFromParent();
        tab.root->cleanUp();
    }
    director().popToRoot();
}
