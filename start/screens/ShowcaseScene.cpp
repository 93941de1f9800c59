// The smallest feature there can be: a scene, its page and a popup with tabs. A sample to copy from.

#include "bases/FeatureScene.h"
#include "bases/TabPopup.h"
#include "core/HttpGet.h"
#include "core/Popups.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "start/screens/WaysIn.h"

namespace
{
// The order counts: updateTab hands the mode to chooseTab as an index into its two buttons, so 0
// is mTab and 1 is mTab2. The detail page is 2 and has no button of its own; put a new tab's mode
// before it.
enum Mode { kAtOnce, kOnReply, kDetail };

class ShowcaseScene : public FeatureScene
{
public:
    ShowcaseScene() : FeatureScene("ccb/showcase/ShowcaseScene", kView) {}

    void bind(Binder& layout) override
    {
        // The base binds its own part of the layout, so an override has to call it as well.
        FeatureScene::bind(layout);
        BIND(layout, mTab, mTab2);
        layout.button("onTabClicked", this, &ShowcaseScene::onTabClicked);
        layout.button("onTab2Clicked", this, &ShowcaseScene::onTab2Clicked);
    }

private:
    static constexpr int kView = 9100;

    // The mode is ignored, since all three pages share one layout; the page asks its scene for the
    // mode when it fills itself.
    Node* makePage(int) override { return readLayout("ccb/showcase/ShowcasePage"); }
    void updateTab() override
    {
        chooseTab({mTab, mTab2}, mode());
        // Both calls run for each mode, so leaving the detail page also takes away the back button
        // and empties the subtitle.
        showBack(mode() == kDetail);
        showSubTitle(mode() == kDetail ? "One page deeper" : "");
    }
    void goBack() override { showPage(previousMode()); }
    void onTabClicked() { showPage(kAtOnce); }
    // The first tab shows its page directly; this one hands the mode over together with the
    // request.
    void onTab2Clicked() { requestPage(kOnReply, "A16000", gameAddress("/_content/hero_info.php")); }

    Ref<Button> mTab, mTab2;
};

class ShowcasePage : public Page
{
public:
    void bind(Binder& layout) override
    {
        BIND_OPTIONAL(layout, mName);
        layout.button("onDeeperClicked", this, &ShowcasePage::onDeeperClicked);
        layout.button("onPopupClicked", this, &ShowcasePage::onPopupClicked);
    }

private:
    void fill() override
    {
        // The page looks its scene up by type and leaves the label alone if it stands in another
        // one. On the detail page the text is "Page 2".
        if (auto* scene = sceneAs<ShowcaseScene>())
            setText(mName, format("Page %d", scene->mode()));
    }
    void onDeeperClicked()
    {
        if (auto* scene = sceneAs<ShowcaseScene>())
            scene->showPage(kDetail);
    }
    void onPopupClicked() { popups().addModalPopup(readLayout<Popup>("ccb/showcase/ShowcaseTabPopup")); }

    Ref<Label> mName;
};

class ShowcaseTabPopup : public TabPopup
{
public:
    ShowcaseTabPopup() : TabPopup(kView) {}

    void bind(Binder& layout) override
    {
        TabPopup::bind(layout);
        // Both tabs share one handler name, so it is the index that tells them apart.
        bindTab(layout, 0, "mTab0", "onTabClicked");
        bindTab(layout, 1, "mTab1", "onTabClicked");
    }

private:
    static constexpr int kView = 9101;

    // A negative tab() becomes 0, which opens the first tab; a tab already chosen, such as 1,
    // stays when the popup is filled again.
    void fill() override { showTab(std::max(tab(), 0)); }
    Node* makeContents(int tab) override
    {
        // The layout is written in place rather than read from a file, with the number of the tab
        // put into its label: tab 1 reads "Contents 1".
        return readLayoutText(format("<layout><label text=\"'Contents %d'\" at='416,200'/></layout>", tab));
    }
};

const AtStart kShowcaseScene([] {
    registerFeatureScene<ShowcaseScene>("ShowcaseScene");
    registerLayoutClass<ShowcasePage>("ShowcasePage");
    registerLayoutClass<ShowcaseTabPopup>("ShowcaseTabPopup");

    registerLayoutOwner<ShowcaseScene>("ccb/showcase/ShowcaseScene");
    registerWayIn("ShowcaseScene", [] { pushFeatureScene("ShowcaseScene"); });
});
} // namespace
