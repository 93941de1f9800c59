#pragma once

#include "engine/drawing/Sprite.h"

#include <array>

/// One icon of a grid to choose from, as the layout template "glow-icon" lays it out: it glows while it is chosen.
class GlowIcon : public Node
{
public:
    /// The thing that it stands for: a technology, a star system, a title.
    int id = 0;

    /// One that isn't lit is drawn faint.
    void setIcon(const std::string& image, bool lit = true);
    /// Told the id at each tap; the owner decides who glows.
    void setChosenCallback(const Callback<int>& chosen) { mChosen = chosen; }
    void playGlowAni(bool on);
    bool isGlowing() const { return mGlowing; }

    void bind(Binder& layout) override;
    void onEnter() override;

private:
    void onButtonClicked() { mChosen(id); }

    Ref<Sprite> mIcon;
    std::array<Ref<Sprite>, 3> mGlowImage;
    Callback<int> mChosen;
    bool mGlowing = false;
};
