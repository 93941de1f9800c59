/*
 * Runs a scene that consists of a fixed layout and one exchangeable page. init() reads the layout,
 * onEnter() shows the first page once and fills the scene at each entry, and showPage() replaces
 * the page, either directly or through requestPage() once the reply is there. Home, and back
 * unless a subclass changes it, first fetch the status and then return to the root scene.
 */
#include "bases/FeatureScene.h"

#include "bases/Tabs.h"
#include "core/Features.h"
#include "core/Requests.h"
#include "engine/layouts/Layout.h"
#include "kv/KvUICore.h"

namespace
{
constexpr int kHomeScreen = 1, kHomeGuide = 999;

/// Lies beneath all else, so it gets the back key when no page has used it.
class BackKey : public Page
{
    bool leave() override
    {
        touches().beforePress(this);
        sceneAs<FeatureScene>()->backKeyPressed();
        return true;
    }
};
} // namespace

FeatureScene::FeatureScene(std::string layout, int view, int tag) : mLayout(std::move(layout)), mView(view)
{
    setTag(tag);
}

bool FeatureScene::init()
{
    // Added before the layout, so that it lies beneath it.
    addChild(create<BackKey>());
    mLayoutRoot = readLayout(mLayout, this);
    if (mLayoutRoot)
        addChild(mLayoutRoot);
    placeBesideBack({mTabRow, mTitleNode}, mBack && mBack->isVisible());
    return true;
}

void FeatureScene::bind(Binder& layout)
{
    layout.member("mMain", mHome, Binder::Optional); // as some layouts call it
    BIND(layout, mVeskMainTop, mBodyNode, mTabRow, mTitleNode, mSubTitle, mBack, mHome);
    layout.button("onBackClicked", this, &FeatureScene::onBackClicked);
    layout.button("onMainClicked", this, &FeatureScene::onMainClicked);
}

void FeatureScene::onEnter()
{
    features::adoptTopBar(mVeskMainTop); // first: a war room that lies over the page brings its own
    features::tagForTutorial(mHome, kHomeScreen, kHomeGuide, -1); // some pages have a guide of their own for it
    Scene::onEnter();
    // True from the second entry on: a scene that comes back from beneath another keeps its page.
    if (!std::exchange(mEntered, true))
        showFirstPage();
    // After the first page, so that both can already rely on page() and the mode.
    fill();
    updateTab();
    if (!mLayoutRoot)
        return;
    if (mView)
        KvUICore::cook(mView, mLayoutRoot);
    mLayoutRoot->runTimeline("appear");
    // The name is checked so that no other timeline of the layout counts as the scene's appearing.
    mLayoutRoot->timelines()->setListener({this, [this](const std::string& name) {
                                               if (name == "appear")
                                                   appeared();
                                           }});
}

void FeatureScene::onExit()
{
    KvUICore::leave(mView, this);
    // Only on the way home. A scene that is merely covered by another needs its page when it
    // enters again.
    if (mLeavingToMain && mBodyNode)
        mBodyNode->removeAllChildren();
    Scene::onExit();
}

// --- Pages ---

void FeatureScene::setMode(int mode)
{
    // Showing the same mode again leaves the previous one as it was: after 2, 3 and 3 it is still
    // 2.
    if (mode != mMode)
        mPreviousMode = std::exchange(mMode, mode);
}

void FeatureScene::showPage(int mode)
{
    // The mode comes first, because updateTab() draws for it.
    setMode(mode);
    updateTab();
    KvUICore::adjust(mView);
    if (!mBodyNode)
        return;
    mBodyNode->removeAllChildren();
    // Made only after the old page has left the body. mPage is weak, so the page belongs to
    // mBodyNode; when makePage gives null, the body stays empty and page() is null.
    mPage = makePage(mode);
    if (mPage)
        mBodyNode->addChild(mPage);
}

void FeatureScene::requestPage(int mode, const std::string& request, const std::string& page,
                               const std::vector<Argument>& arguments)
{
    // The mode travels in the callback and isn't set before the reply, so the tabs go on matching
    // the page that is shown.
    ask(request, page, arguments, {this, [this, mode] { showPage(mode); }});
}

void FeatureScene::requestPage(int mode, Requester request)
{
    request({this, [this, mode] { showPage(mode); }}, {});
}

void FeatureScene::showBack(bool shown)
{
    setOffered(mBack, shown);
    placeBesideBack({mTabRow, mTitleNode}, shown);
}

void FeatureScene::showSubTitle(const std::string& title, std::initializer_list<Node*> tabs)
{
    setText(mSubTitle, title);
    // Title and tabs share one place, so exactly one of the two is shown, depending on whether the
    // title is empty.
    setShown(mSubTitle, !title.empty());
    setShown(mTabRow, title.empty());
    setShown(tabs, title.empty());
}

// --- Ways out ---

void FeatureScene::backKeyPressed()
{
    // A back button that is hidden or disabled doesn't count, and the key leads home instead.
    if (mBack && mBack->isVisible() && mBack->isEnabled())
        goBack();
    else
        goHome();
}

void FeatureScene::goHome()
{
    requestStatus({this, &FeatureScene::onRecvStatus});
}

void FeatureScene::onRecvStatus()
{
    // Set before the pop, since onExit() reads it to decide whether the page is dropped.
    mLeavingToMain = true;
    director().popToRoot();
}
