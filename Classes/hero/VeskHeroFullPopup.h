#pragma once

#include "bases/Popup.h"

/// A hero's illustration over the whole screen, turned by a quarter for a phone held upright.
class VeskHeroFullPopup : public Popup
{
public:
    VeskHeroFullPopup() : Popup(tags::VeskHeroFullPopup) {}
    /// Opens it over the running scene.
    static VeskHeroFullPopup* show(const std::string& imagePath);

    void bind(Binder& layout) override;

private:
    void fill() override;
    void onCloseClicked() { close(); }

    std::string mFullImagePath;
    Ref<Node> mContents;
};
