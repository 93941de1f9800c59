#pragma once

#include "bases/Popup.h"
#include "core/Server.h"
#include "engine/controls/Button.h"

/// A popup that has one thing done on the open planet. It closes when the server has agreed, tells the result, and has
/// the planet fetched anew.
class PlanetActionPopup : public Popup
{
public:
    Callback<> refresh;
    /// Draws the planet from its stored record.
    Callback<> redraw;

protected:
    using Popup::Popup;

    /// The button rests for a while, against a double tap. The reply is kept under its id; should it get lost, `isDone`
    /// looks whether it was done, once the planet was fetched anew.
    void act(const std::string& request, const std::string& page, const std::vector<Argument>& arguments,
             const std::function<bool()>& isDone);
    virtual void showResult() = 0;
    void onCloseClicked() { close(); }

    Ref<Button> mActionButton;
};
