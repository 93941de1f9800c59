#pragma once

#include "bases/Popup.h"
#include "core/Server.h"
#include "engine/controls/Button.h"

/// Fetches the open planet anew. An answer that comes once another is open is dropped: that one's orders go by the
/// store.
void fetchOpenPlanet(const Callback<>& next);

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

    /// The button rests for a while, against a double tap. The reply is kept under its id.
    void act(const std::string& request, const std::string& page, const std::vector<Argument>& arguments);
    virtual void showResult() = 0;
    /// The answer was lost, and the planet's new record tells whether it was done.
    virtual bool isDone() { return false; }
    void onCloseClicked() { close(); }

    Ref<Button> mActionButton;
};
