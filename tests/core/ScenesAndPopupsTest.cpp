/*
 * Checks how popups close, what they may still do afterwards, and how a feature's scene moves
 * between pages, modes and other scenes. The popup tests collect names in the screen's heard list,
 * so that both the order of the steps and a missing step can be seen. The scene tests start on
 * ShowcaseScene and read the page's name to learn its mode. Answers are scripted before the tap
 * that asks for them, because a refused request has to leave the page as it was.
 */
#include "bases/FeatureScene.h"
#include "bases/ResultPopup.h"
#include "core/Dialogs.h"
#include "hub/VeskMainTop.h"
#include "kv/KvUICore.h"
#include "tests/core/CoreTest.h"

namespace
{
// kView is the number the gauge screens are created with and later looked up by in KvUICore.
constexpr int kPopupTag = 64, kView = 9000;
constexpr Point kCorner{4, 4};

/// Does what a test says once it has closed.
class Chooser : public Popup
{
public:
    Chooser() : Popup(kPopupTag, 0) {}
    using Popup::afterNotices;
    // Does nothing by default, because calling an empty std::function would throw.
    std::function<void()> whenClosed = [] {};

private:
    void closed() override { whenClosed(); }
};

class ClosedPopupTest : public CoreTest
{
protected:
    // popup is declared last, but its initialiser has run before this body does.
    ClosedPopupTest() { popups().addModalPopup(popup); }
    /// A step of the popup's own, which is lost if the popup has died.
    Callback<> step(const std::string& name)
    {
        // The name is copied, since the step may run long after the caller's string has gone.
        return {popup, [this, name] { screen->heard.push_back(name); }};
    }

    // Held weakly, so that the tests don't keep it alive and can see when it dies.
    Weak<Chooser> popup = create<Chooser>();
};

class FeatureSceneTest : public GameTest
{
protected:
    FeatureSceneTest() { open("ShowcaseScene"); }
    // Null when the running scene is of another kind, so ask for the mode only while a feature's
    // scene is on top.
    static FeatureScene* scene() { return dynamic_cast<FeatureScene*>(runningScene()); }
    void pressBack()
    {
        back();
        settle();
    }
};

using PopupShapesTest = CoreTest;
} // namespace

// --- Popups that go on after they have closed ---

TEST_F(ClosedPopupTest, TheFirstChoiceIsActedOnOnceThePopupHasGone)
{
    // Writes "too early" if the popup is still among the open ones when closed() is called.
    popup->whenClosed = [this] { screen->heard.push_back(popups().hasPopup() ? "too early" : "closed"); };
    popup->closeThen(screen.get(), &Witness::first);
    // The popup is already closing when this second choice comes, and it must be dropped: "second"
    // is never heard.
    popup->closeThen(screen.get(), &Witness::second);
    settle();
    EXPECT_EQ(heard(), (Heard{"closed", "first"}));
    EXPECT_FALSE(popup);
}

TEST_F(ClosedPopupTest, LivesThroughADialogAndALevelUpUntilItsLastStep)
{
    // A level gained is a notice waiting to be shown, and afterNotices has to let it go first.
    storeTree()["info"]["level_up"]["cur"] = 7;
    // The dialog's button leads back into the popup that has already closed. Its steps are lost if
    // it dies, so hearing "last" proves that it lived through the dialog and the level-up; the
    // final check proves that it was let go afterwards.
    popup->whenClosed = [this] {
        commonPopup1({.body = "Done", .onButton0 = {popup, [this] { popup->afterNotices(step("last")); }}});
    };
    popup->close();
    settle();
    tap("Popup1Full/mButton0");
    EXPECT_TRUE(shown("VeskLevelupColonyPopup"));
    EXPECT_EQ(heard(), Heard{});
    touch(kCorner);
    EXPECT_EQ(heard(), Heard{"last"});
    EXPECT_FALSE(popup);
}

TEST_F(PopupShapesTest, ATapAnywhereRunsTheCallbackAndThenComeTheNotices)
{
    struct Shown : ResultPopup {
        Shown() : ResultPopup(kPopupTag, 0) {}
    };
    // Has to come before the layout is read, which names this class. The cast below relies on it
    // too.
    registerLayoutClass<Shown>("Shown");
    storeTree()["info"]["level_up"]["cur"] = 7;
    auto* popup = static_cast<Shown*>(readLayoutText("<layout class='Shown' extends='result'/>"));
    popup->setButton0KCallback(screen.get(), &Witness::first);
    popups().addModalPopup(popup);
    settle();
    touch(kCorner);
    EXPECT_EQ(heard(), Heard{"first"});
    EXPECT_TRUE(shown("VeskLevelupColonyPopup"));
}

TEST_F(PopupShapesTest, ATagLikeTheWaitingIndicatorsKeepsNoTouchesBeneathAPopup)
{
    Button* cell = addButton(screen, "cell", {100, 100});
    // The popup must keep touches from the button beneath, although the button bears the waiting
    // indicator's tag. The touch hits the very spot where the button was placed.
    cell->setTag(16);
    popups().addModalPopup(create<Chooser>());
    settle();
    touch({100, 100});
    EXPECT_EQ(heard(), Heard{});
}

TEST_F(PopupShapesTest, AScreenKeepsItsGaugeWhenCoveredAndWhenAnotherOfItsKindGoes)
{
    registerLayoutClass("Gauge", [] { return create<Screen>(kView); });
    const auto add = [this] {
        Node* node = readLayoutText("<layout class='Gauge'><sprite tag='1' image='img/icon/i-gift.png'/>"
                                    "<mark tag='-700'/></layout>");
        screen->addChild(node);
        return node;
    };
    Node *kept = add(), *other = add();
    // Both screens share the number kView, so the node is what tells their gauges apart. Each
    // gauge is to die with its own screen only.
    const Weak<KvUIComp> gauge = KvUICore::getUI(kView, kept), otherGauge = KvUICore::getUI(kView, other);
    // Counted before the screen is covered: a gauge built a second time would show as additional
    // children.
    const size_t parts = kept->children().size();
    other->removeFromParent();
    visitAnotherScene();
    ASSERT_TRUE(gauge);
    EXPECT_EQ(KvUICore::getUI(kView, kept), gauge.get());
    EXPECT_EQ(kept->children().size(), parts);
    EXPECT_FALSE(otherGauge);
}

// --- A feature's scene ---

TEST_F(FeatureSceneTest, ARefusedRequestChangesNeitherPageNorMode)
{
    server.refuse("A16000", "903");
    tap("mTab2");
    pressBack();
    EXPECT_EQ(text("ShowcasePage/mName"), "Page 0");
    EXPECT_EQ(scene()->mode(), 0);

    // The answer to A16000 is kept under C16000, where the step is read below.
    server.reply("A16000", json(R"({"step": 9})"));
    tap("mTab2");
    EXPECT_EQ(text("ShowcasePage/mName"), "Page 1");
    EXPECT_EQ(store("C16000.step").number(), 9);
    // The tab of the page that is shown is the one that can't be pressed.
    EXPECT_TRUE(find<Button>("mTab")->isEnabled());
    EXPECT_FALSE(find<Button>("mTab2")->isEnabled());
}

TEST_F(FeatureSceneTest, TheBackKeyClosesAPopupThenGoesBackThenHome)
{
    EXPECT_TRUE(stage().mainTop->isRunning());
    tap("onDeeperClicked");
    EXPECT_TRUE(shown("mBack"));
    EXPECT_TRUE(shown("mSubTitle"));
    EXPECT_FALSE(shown("mTab"));
    tap("onPopupClicked");
    tap("ShowcaseTabPopup/mTab1");
    EXPECT_TRUE(says("Contents 1"));
    EXPECT_FALSE(says("Contents 0"));
    pressBack();
    EXPECT_EQ(text("ShowcasePage/mName"), "Page 2");
    pressBack();
    EXPECT_EQ(text("ShowcasePage/mName"), "Page 0");

    // Throws away the requests so far, so that the first one after the back key is A01200.
    server.newRequests();
    pressBack();
    EXPECT_EQ(server.newRequests().at(0), "A01200");
    EXPECT_EQ(runningScene(), stage().mainScene.get());
}

TEST_F(FeatureSceneTest, TheGuideFindsTheWayHomeByEitherName)
{
    // Nothing adds this layout to the scene's children, so the Ref is what holds it.
    const Ref<Node> layout = readLayoutText(R"(<layout><button name="mMain"/></layout>)", scene());
    // Covers the scene and uncovers it again; the guide's tag is expected on the button after that
    // return.
    director().push(create<Scene>());
    frame();
    director().pop();
    frame();
    EXPECT_EQ(findNamed(layout, "mMain")->guideTag(), 999);
}

TEST_F(FeatureSceneTest, OpensOnAModeOverAnotherInItsPlaceOrOverTheHub)
{
    const struct {
        bool (*open)(const std::string&, const SceneOpening&);
        // scenes is the height of the stack afterwards. It is 2 at first, the hub and
        // ShowcaseScene; a push makes 3, a replacement leaves 3, and a push over the hub drops
        // what lay above it and ends at 2. Each case starts from what the one before has left, so
        // their order matters.
        int mode, scenes;
    } cases[] = {{pushFeatureScene, 1, 3}, {replaceWithFeatureScene, 2, 3}, {pushFeatureSceneOverHub, 1, 2}};
    for (const auto& one : cases) {
        one.open("ShowcaseScene", {.mode = one.mode});
        settle();
        EXPECT_EQ(text("ShowcasePage/mName"), "Page " + std::to_string(one.mode));
        EXPECT_EQ(director().stackSize(), one.scenes);
    }
}
