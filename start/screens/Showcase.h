#pragma once

#include "bases/Screen.h"
#include "engine/drawing/Sprite.h"
#include "engine/layouts/Layout.h"
#include "kvext/KvCCElementLabelNumberHandler.h"
#include "kvext/KvCCElementLabelTextHandler.h"
#include "kvext/KvProgressCircleElement.h"

// The UI framework's sample book, for those who write screens: every decoration, tween and effect in a tab container.

/// Opens it on a tab.
void openShowcase(int tab);
/// Pushes the page of the decoration with this mark, without its sign.
void pushShowcaseScreen(int mark);

/// Only decorates itself, under a view id of its own.
class ShowcaseScreen : public Screen
{
public:
    ShowcaseScreen();
};

class ShowcaseFrames : public ShowcaseScreen
{
public:
    void bind(Binder& layout) override;

private:
    void onPageClicked(Object* sender);
};

class ShowcaseControls : public ShowcaseScreen
{
public:
    void bind(Binder& layout) override;
    void onEnter() override;

protected:
    void fill() override;

private:
    std::array<Ref<Label>, 2> mValues;
    std::array<Ref<NinePatch>, 2> mGauges;
    Ref<Sprite> mGuide;
    Ref<Node> mPie, mColumn, mCircle, mSegments;
    Ref<Label> mTyped, mCounted;
    Ref<KvCCElementLabelTextHandler> mTypist = create<KvCCElementLabelTextHandler>();
    Ref<KvCCElementLabelNumberHandler> mCounter = create<KvCCElementLabelNumberHandler>();
    std::unique_ptr<KvProgressCircleElement> mCircleElement;
};

/// One tile a preset, each played when the page is shown.
class ShowcaseTweens : public ShowcaseScreen
{
public:
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    std::vector<Ref<Node>> mTiles;
};

class ShowcaseSpace : public ShowcaseScreen
{
public:
    void bind(Binder& layout) override;
    void onExit() override;

protected:
    void fill() override;

private:
    void onSpeedClicked(Object* sender);
    void onSidewaysClicked();

    Ref<Node> mSky;
    bool mSideways = false;
};
