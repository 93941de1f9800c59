#pragma once

#include "engine/drawing/Sprite.h"

/// Shows a part of a sprite's picture: a pie, or a bar. It copies picture, cut-out and blend.
class Progress : public Node
{
public:
    enum class Kind { Radial, Bar };

    Progress();
    explicit Progress(Sprite* sprite, Kind kind = Kind::Radial);
    void setSprite(Sprite* sprite);
    Kind kind() const { return mKind; }
    void setKind(Kind kind) { mKind = kind; }
    /// 0..100, clamped only when drawn.
    float percent() const { return mPercent; }
    void setPercent(float percent) { mPercent = percent; }
    /// Where a pie has its centre, and where a bar starts.
    void setMidpoint(Point midpoint) { mMidpoint = midpoint; }
    /// Along which axes a bar grows: (1, 0) in width, (0, 1) in height.
    void setChangeRate(Point rate) { mChangeRate = rate; }
    void setReversed(bool reversed) { mReversed = reversed; }
    void setBlend(Blend blend) { mBlend = blend; }
    void draw(Renderer& renderer, const Transform& world, const Shade& shade) override;

private:
    void drawBar(Renderer& renderer, float part, const Transform& world, const Shade& shade) const;
    void drawPie(Renderer& renderer, float part, const Transform& world, const Shade& shade) const;

    Frame mFrame;
    Kind mKind = Kind::Radial;
    Blend mBlend = Blend::Normal;
    float mPercent = 0;
    Point mMidpoint{0.5f, 0.5f}, mChangeRate{1, 1};
    bool mReversed = false;
};
