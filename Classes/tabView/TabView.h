#pragma once

#include "core/Reply.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "engine/scene/Layer.h"

#include <array>
#include <string>
#include <vector>

/// The container of the large scenes: up to four tabs, each with a page of its own and pages pushed on top of it, a
/// home button and a back button. One is the active one, which any code can reach.
class TabView : public Layer
{
public:
    TabView();
    bool init() override;
    void bind(Binder& layout) override;

    static TabView* active() { return getActiveTabView(); }
    static TabView* getActiveTabView();
    static void setActiveTabView(TabView* view);

    void addTab(const std::string& title, Layer* root);
    /// Shows a page on top of the current tab's; a title, unless empty, takes the place of the tab buttons.
    void setNewChild(const std::string& title, Node* page);
    /// For a page whose subject has another name now.
    void renamePage(const Node* page, const std::string& title);
    /// Closes all pushed pages of a tab; -1 is the current one, and shows its root again.
    void goTabMain(int tab = -1);
    Node* getCurHome() const { return getTabNode(mCurrent); }
    Node* getCurNode() const;
    Node* getTabNode(int tab) const;
    Node* getTabChildNode(int tab, int index) const;
    Button* getTabButton(int index) const;
    int currentTab() const { return mCurrent; }
    void showMenu(bool shown);
    void showTab(bool shown);
    void showBack(bool shown);
    void setBackTitle(const std::string& text);
    void addChildContentsNode(Node* node);
    /// Back leaves the scene at once: it was opened on a pushed page from elsewhere.
    void setLeavesScene(bool leaves) { mLeavesScene = leaves; }

    void onTab1Clicked() { selectTab(0); }
    void onTab2Clicked();
    void onTab3Clicked() { selectTab(2); }
    void onTab4Clicked() { selectTab(3); }
    void onHomeClicked() { send_A01200(); }
    void onBackClicked();

    void send_A01200();
    /// Leaves everything and returns to the main scene.
    void goGameMain();

    void onEnter() override;
    void onExit() override;
    bool backPressed() override;

    /// Scenes and their pages reach these directly, as when a fleet gets another name.
    Ref<Label> mTabSubTitle;
    Ref<Button> mBack;

private:
    struct Page {
        std::string title;
        Ref<Node> node;
    };
    struct Tab {
        std::string title;
        Ref<Layer> root;
        std::vector<Page> pages;
    };
    static constexpr int kTabs = 4;
    static constexpr size_t kPages = 10;

    Tab* current() { return mCurrent < static_cast<int>(mTabs.size()) ? &mTabs[mCurrent] : nullptr; }
    void selectTab(int tab);
    void updateTabButtons();
    void updateBack();
    void showTabTitles();
    void showRootAtEnter();
    void showSubTitle(bool shown);
    void showCurrentPage();
    void closeTopPage(Tab& tab);

    std::array<Ref<Button>, kTabs> mTab;
    Ref<Button> mHome;
    Ref<Node> mTabGroup, mTabSubGroup, mContentsContainer;
    Ref<NinePatch> mBg;
    std::vector<Tab> mTabs;
    int mCurrent = 0;
    bool mLeavesScene = false;
};
