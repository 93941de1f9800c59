#pragma once

#include "bases/Page.h"
#include "bases/Tabs.h"
#include "core/Openers.h"
#include "core/Requests.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/scene/Director.h"

#include <string>

/// A feature's scene over the hub, as the layout template "scene" lays it out: the top bar, back, tabs and home, and
/// one page in `mBodyNode`. The mode says which page that is; it changes only together with the page.
class FeatureScene : public Scene
{
public:
    /// `view` is the id its decorations are registered under; 0 when it has none.
    explicit FeatureScene(std::string layout, int view = 0, int tag = kNoTag);

    /// Takes its opener's wishes, before it enters.
    virtual void open(const SceneOpening& opening) { setMode(opening.mode); }

    int mode() const { return mMode; }
    int previousMode() const { return mPreviousMode; }
    Node* page() const { return mPage; }
    template <class T> T* pageAs() const { return dynamic_cast<T*>(page()); }

    /// Builds the mode's page anew, also when it is the one shown. The page that asks may go on running.
    void showPage(int mode);
    /// Asks the server first. The reply is kept under its id and the page follows; a refusal changes nothing.
    void requestPage(int mode, const std::string& request, const std::string& page,
                     const std::vector<Argument>& arguments = {});
    void requestPage(int mode, Requester request);
    /// Draws tabs, title and back button for the mode.
    virtual void updateTab() {}

    /// Fetches the empire's status and returns to the hub with it.
    virtual void goHome();
    /// The back button.
    virtual void goBack() { goHome(); }
    /// With no popup open, and no `Page` that wants it: back where that button shows, else home.
    virtual void backKeyPressed();
    void onMainClicked() { goHome(); }
    void onBackClicked() { goBack(); }

    /// Reads its layout, as the owner.
    bool init() override;
    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;

protected:
    /// The mode's page, not yet added; null leaves the body empty.
    virtual Node* makePage(int mode) { return nullptr; }
    /// The first time it enters; later it keeps the page it has.
    virtual void showFirstPage() { showPage(mMode); }
    /// Each time it enters, before the decorations are laid out.
    virtual void fill() {}
    virtual void appeared() {}
    /// Sets the mode alone and keeps the page: before the scene enters, or for something that opens over the page.
    void setMode(int mode);
    void showBack(bool shown);
    /// In place of the tabs; an empty one brings them back. Some layouts have `tabs` elsewhere than in `mTabRow`.
    void showSubTitle(const std::string& title, std::initializer_list<Node*> tabs = {});

    Ref<Node> mLayoutRoot, mBodyNode, mTabRow, mTitleNode;
    Ref<Button> mBack, mHome;
    Ref<Label> mSubTitle;

private:
    void onRecvStatus();

    std::string mLayout;
    int mView;
    int mMode = 0, mPreviousMode = 0;
    bool mEntered = false, mLeavingToMain = false;
    Ref<Node> mVeskMainTop;
    Weak<Node> mPage;
};

/// For a feature's `register.cpp`: `registerFeatureScene<VeskHeroScene>("VeskHeroScene")`.
template <class T> void registerFeatureScene(const std::string& name)
{
    registerFeatureScene(name, [](const SceneOpening& opening) -> Scene* {
        FeatureScene* scene = create<T>();
        if (scene)
            scene->open(opening);
        return scene;
    });
}
