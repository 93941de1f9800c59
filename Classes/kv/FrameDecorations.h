#pragma once

#include "kv/KvUIComp.h"
#include "kv/Tiles.h"

// The decorations that dress panels and popups.

/// Dashes of random lengths along the upper, left and lower edge, which blink in one after the other.
class KvUICompFrame : public KvUIComp
{
protected:
    void onSetNode() override;
    void onIntro() override;

private:
    Weak<SpriteBatch> mTop, mLeft, mBottom;
};

/// A dashed line that steps down to the lower edge, the mark's x before the right end.
class KvUICompFrameBottom : public KvUIComp
{
protected:
    void onSetNode() override;
    void onIntro() override;

private:
    Weak<SpriteBatch> mPieces;
};

/// A popup on a grid (1) whose tiles fade in at random.
class KvUICompFrameResultPopup : public KvUIComp
{
protected:
    void onSetNode() override;
    void onIntro() override;
    /// The nine-patches 10 and 11.
    void fadeBordersIn();

private:
    Weak<Tiles> mGrid;
};

/// The same with panels (2, 3) that open while boxes of light (in 4, or its own) flash around the first.
class KvUICompFramePopup : public KvUICompFrameResultPopup
{
protected:
    void onSetNode() override;
    void onIntro() override;

private:
    Weak<Node> mHighlights;
};

/// The same with panels (2, 3) that slide in from the left.
class KvUICompFramePopup2 : public KvUICompFrameResultPopup
{
protected:
    void onIntro() override;
    /// How far from its place a panel starts.
    virtual Point startOffset(Size panel) const { return {-panel.width, 0}; }
};

/// The same with panels that rise from below.
class KvUICompCardTopPopup : public KvUICompFramePopup2
{
protected:
    Point startOffset(Size panel) const override { return {0, -(panel.height + 50)}; }
};

/// A list's backing in the race's colour (1.1) with two panels (1.2, 3) and pieces that blink in (in 4).
class KvUICompFrameBottomList : public KvUIComp
{
protected:
    void onSetNode() override;
    void onIntro() override;
};

/// A message box (2, 3) over dark tiles (1): with the commander (4) on the main screen, elsewhere with part 5.
class KvUICompMessagePopup : public KvUIComp
{
public:
    void adjust() override;

protected:
    void onSetNode() override;
    void onIntro() override;

private:
    Weak<Tiles> mTiles;
    float mBoxY = 0;
};
