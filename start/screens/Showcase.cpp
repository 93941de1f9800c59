/*
 * Shows the interface building blocks on one screen with four tabs: frames, controls, tweens and a
 * space effect. Opening it reads the main layout, adds the tabs to the tab view that is then
 * active, selects one and pushes the scene. The tab screens are created through their layouts, by
 * the class names registered at the end; they bind their parts first and fill them with fixed
 * sample values. The tweens come from a table with one entry for each tile.
 */
#include "start/screens/Showcase.h"

#include "bases/Fill.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"
#include "kv/KvScreenEffectSpace.h"
#include "kv/KvTween.h"
#include "kv/KvUICore.h"
#include "kv/KvUIProgressBar.h"
#include "kvext/KvCCElementHandlerFleetSpec.h"
#include "kvext/KvProgressBarElement.h"
#include "start/screens/WaysIn.h"
#include "tabView/TabView.h"

namespace
{
/// The parts of a tile, by tag.
enum Actor { Coin = 1, Boxes, Figures };
// The caption's tag follows the three parts, whose tags are 1 to 3, so the numbers must stay
// apart.
constexpr int kCaption = 4;
constexpr Point kTileMiddle{75, 62}, kTileLeft{20, 62};

// clang-format off
constexpr struct {
    // The row order is the tile order, and the name becomes the caption. The actor says which part
    // of the tile is shown and handed to play, so it has to suit the tween: those that work on
    // children take Boxes, those that write text take Figures. The lambdas capture nothing, which
    // lets them convert to plain function pointers.
    const char* name;
    Actor actor;
    void (*play)(Node*);
} kPresets[] = {
    {"BlinkShow",                    Coin,    [](Node* n) { KvTween::BlinkShow(n, 0.5f, 1); }},
    {"BlinkForever",                 Coin,    [](Node* n) { KvTween::BlinkForever(n, 0, 0.6f, 60); }},
    {"MoveFrom",                     Coin,    [](Node* n) { KvTween::MoveFrom(n, kTileLeft, 0.5f, 1); }},
    {"MoveInFrom",                   Coin,    [](Node* n) { KvTween::MoveInFrom(n, kTileLeft, 0.5f, 1); }},
    {"MoveTo",                       Coin,    [](Node* n) { KvTween::MoveTo(n, {120, 62}, 0.5f, 1); }},
    {"ScaleShowAndMove",             Coin,    [](Node* n) { KvTween::ScaleShowAndMove(n, kTileLeft, 0.5f, 1); }},
    {"ScaleShow",                    Coin,    [](Node* n) { KvTween::ScaleShow(n, 0.5f, 1); }},
    {"ScaleShowStartNotZeroScale",   Coin,    [](Node* n) { n->setScale(2); KvTween::ScaleShowStartNotZeroScale(n, 0.5f, 1); }},
    {"ScaleShowEaseOut",             Coin,    [](Node* n) { KvTween::ScaleShowEaseOut(n, 0.5f, 1); }},
    {"ScaleOpenShowVertical",        Coin,    [](Node* n) { KvTween::ScaleOpenShowVertical(n, 0.5f, 1, false, true); }},
    {"Opacity",                      Coin,    [](Node* n) { KvTween::Opacity(n, 80, 0.5f, 1); }},
    {"OpacityForever",               Coin,    [](Node* n) { KvTween::OpacityForever(n, 255, 60, 0.5f, 0.5f); }},
    {"RotateForever",                Coin,    [](Node* n) { KvTween::RotateForever(n, 0, 1); }},
    {"ZoomTo",                       Coin,    [](Node* n) { KvTween::ZoomTo(n, 1.5f, 0.5f, 1); }},
    {"ZoomAndFadeTo",                Coin,    [](Node* n) { KvTween::ZoomAndFadeTo(n, 1.5f, 80, 0.5f, 1); }},
    {"ProgressVertical",             Coin,    [](Node* n) { KvTween::ProgressVertical(n, 0.5f, 2); }},
    {"BlinkChildrenShow",            Boxes,   [](Node* n) { KvTween::BlinkChildrenShow(n, 0.4f, 0.5f); }},
    {"BlinkChildrenShowOnlyVisible", Boxes,   [](Node* n) { KvTween::BlinkChildrenShowOnlyVisible(n, 0.5f, 1); }},
    {"BlinkMoveChildrenShow",        Boxes,   [](Node* n) { KvTween::BlinkMoveChildrenShow(n, 0.4f, 0.5f, {0, 20}, 0.5f); }},
    {"BlinkScaleChildrenShow",       Boxes,   [](Node* n) { KvTween::BlinkScaleChildrenShow(n, 0.4f, 0.5f, 0.5f); }},
    {"BlinkChildrenShowHide",        Boxes,   [](Node* n) { KvTween::BlinkChildrenShowHide(n, 0.4f, 0.5f); }},
    {"ShowChildren",                 Boxes,   [](Node* n) { KvTween::ShowChildren(n, 0.5f, 0.4f); }},
    {"ShowChildrenHL",               Boxes,   [](Node* n) { KvTween::ShowChildrenHL(n, 0.5f, 1, 0.5f); }},
    {"UpdateItemNode",               Boxes,   [](Node* n) { KvTween::UpdateItemNode(n, 0, 1); }},
    {"HideOverlay",                  Boxes,   [](Node* n) { KvTween::HideOverlay(n, 0, 2); }},
    {"ShowPopupFrame",               Boxes,   [](Node* n) { KvTween::ShowPopupFrame(n, kTileLeft, kTileMiddle, 0.3f, 0.3f, 0.5f, 10); }},
    {"WriteText",                    Figures, [](Node* n) { KvTween::WriteText(n, 0, 0.15f); }},
    {"WriteTextEndHide",             Figures, [](Node* n) { KvTween::WriteTextEndHide(n, 0, 0.15f); }},
    {"CountNumber",                  Figures, [](Node* n) { KvTween::CountNumber(n, 0, 0, 0.15f); }},
};
// clang-format on
} // namespace

// Opens the showcase with the tab of this index, from 0 for Frames to 3 for Space.
void openShowcase(int tab)
{
    Node* root = readLayout("ccb/showcase/Showcase");
    // Reading the main layout comes first, because it brings the tab view that active() returns
    // here.
    TabView* tabs = TabView::active();
    for (const std::string name : {"Frames", "Controls", "Tweens", "Space"})
        tabs->addTab(name, readLayout<Layer>("ccb/showcase/Showcase" + name));
    // Runs the button's handler as a tap would, but without a sender. The tabs must have been
    // added by now, or the index would find no button.
    tabs->getTabButton(tab)->handler()(nullptr, ControlEvent::None);
    director().push(Scene::holding(root));
}

// Puts the layout of this mark into the active tab view, so the showcase has to be open. Mark 203
// reads ccb/showcase/ShowcaseMark203 and is titled Mark -203.
void pushShowcaseScreen(int mark)
{
    TabView::active()->setNewChild(format("Mark -%d", mark), readLayout(format("ccb/showcase/ShowcaseMark%d", mark)));
}

ShowcaseScreen::ShowcaseScreen()
    : Screen([] {
          // The counter is shared by the showcase screens and never goes back: the first gets
          // 90000, the next 90001. Two of them open at once therefore have different numbers.
          static int nextView = 90000;
          return nextView++;
      }())
{
}

// --- Frames ---

void ShowcaseFrames::bind(Binder& layout)
{
    layout.button("onPageClicked", this, &ShowcaseFrames::onPageClicked);
}

void ShowcaseFrames::onPageClicked(Object* sender)
{
    // The button's tag in the layout is the mark's number, so a new page needs a tag and a layout,
    // but no code. The sender has to be a node, as the cast isn't checked.
    pushShowcaseScreen(static_cast<Node*>(sender)->tag());
}

// --- Controls ---

void ShowcaseControls::bind(Binder& layout)
{
    // The pattern binds numbered nodes to an array; value and gauge of the same index belong
    // together in fill().
    layout.members("mValue%d", mValues);
    layout.members("mGauge%d", mGauges);
    BIND(layout, mGuide, mPie, mColumn, mCircle, mSegments, mTyped, mCounted);
}

void ShowcaseControls::fill()
{
    const KvCCElementHandlerFleetSpec fleet(1);
    fleet.setATTSpecValueWithGauge(true, 3200, mValues[0], mGauges[0], 1);
    fleet.setHPSpecValueWithGauge(true, 6400, mValues[1], mGauges[1], 1);
    fleet.setATTSpecGuideWithGuide(true, 4200, mGuide);

    KvProgressBarElement segments;
    segments.setElementTarget(mSegments);
    segments.setValueAndMaxValue(65, 100, 1);
    // Unlike the segments' element, which lives only during this call, the circle's is kept in a
    // member.
    mCircleElement = KvProgressCircleElement::newElement(mCircle);
    mCircleElement->setProgressValue(5, 6, 1);

    // Both animations need their target first, as the start call names no label.
    mTypist->setTarget(mTyped);
    mTypist->animateTypewrite();
    mCounter->setTarget(mCounted.get());
    mCounter->animateCountNumber(12480, 0.1f);
}

// The two progress bars are looked up by view and holder after the base class has entered, not in
// fill(). A holder without a bar is passed over, and the others are set to 70 of 100.
void ShowcaseControls::onEnter()
{
    ShowcaseScreen::onEnter();
    for (const Node* holder : {mPie, mColumn})
        if (auto* gauge = KvUICore::getUI<KvUIProgressBar>(view(), holder))
            gauge->setProgressValue(70, 100, 1);
}

// --- Tweens ---

void ShowcaseTweens::bind(Binder& layout)
{
    layout.members("mTile%d", mTiles);
}

void ShowcaseTweens::fill()
{
    // Stops at the shorter of the two: with 29 presets, a layout of 24 tiles leaves the last five
    // out, and one of 32 leaves three tiles as they are.
    for (size_t i = 0; i < std::min(mTiles.size(), std::size(kPresets)); ++i) {
        const auto& preset = kPresets[i];
        // The three parts lie in the same tile, so the two that the preset doesn't use are hidden.
        for (const Actor actor : {Coin, Boxes, Figures})
            setShown(mTiles[i]->childByTag(actor), actor == preset.actor);
        setText(mTiles[i]->childByTag<Label>(kCaption), preset.name);
        // A tile that lacks the part keeps its caption and plays nothing.
        if (Node* actor = mTiles[i]->childByTag(preset.actor))
            preset.play(actor);
    }
}

// --- Space ---

void ShowcaseSpace::bind(Binder& layout)
{
    BIND(layout, mSky);
    layout.button("onSpeedClicked", this, &ShowcaseSpace::onSpeedClicked);
    layout.button("onSidewaysClicked", this, &ShowcaseSpace::onSidewaysClicked);
}

void ShowcaseSpace::fill()
{
    // The effect is a single shared object, not owned by this screen. It gets its root node before
    // it starts to play.
    KvScreenEffectSpace* effect = KvScreenEffectSpace::getInstance();
    effect->setRootNode(mSky);
    effect->adjustSpeed(200);
    effect->playEffect();
}

void ShowcaseSpace::onExit()
{
    // The shared effect outlives the screen, so it has to let go of the sky before the base class
    // leaves.
    KvScreenEffectSpace::getInstance()->removeRootNode();
    ShowcaseScreen::onExit();
}

void ShowcaseSpace::onSpeedClicked(Object* sender)
{
    KvScreenEffectSpace* effect = KvScreenEffectSpace::getInstance();
    // The button's tag is the speed. The mode is set before it, so the new speed is applied in the
    // chosen direction mode.
    effect->streakMode = mSideways;
    effect->adjustSpeed(static_cast<Node*>(sender)->tag());
}

void ShowcaseSpace::onSidewaysClicked()
{
    mSideways = !mSideways;
    // Only the mode changes here; the speed is left as the last speed button set it.
    KvScreenEffectSpace::getInstance()->streakMode = mSideways;
}

static const AtStart kShowcase([] {
    // The layouts name these classes as text, so the strings have to match the names used there.
    registerLayoutClass<ShowcaseScreen>("ShowcaseScreen");
    registerLayoutClass<ShowcaseFrames>("ShowcaseFrames");
    registerLayoutClass<ShowcaseControls>("ShowcaseControls");
    registerLayoutClass<ShowcaseTweens>("ShowcaseTweens");
    registerLayoutClass<ShowcaseSpace>("ShowcaseSpace");

    int tab = 0;
    // tab++ runs as each lambda is made, which gives the four names 0 to 3. Their order must
    // therefore be that of the tabs in openShowcase().
    for (const char* name : {"ShowcaseFrames", "ShowcaseControls", "ShowcaseTweens", "ShowcaseSpace"})
        registerWayIn(name, [tab = tab++] { openShowcase(tab); });
    for (const char* name : {"Showcase", "TabView"})
        registerWayIn(name, [] { openShowcase(0); });
    for (const int mark : {203, 204, 206, 207, 208, 1401}) {
        registerWayIn("ShowcaseMark" + std::to_string(mark), [mark] {
            // The showcase is opened first, on its Frames tab, because the mark's page goes into
            // the active tab view.
            openShowcase(0);
            pushShowcaseScreen(mark);
        });
    }
});
