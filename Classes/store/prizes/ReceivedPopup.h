#pragma once

#include "bases/ResultPopup.h"
#include "core/Requests.h"

/// The base of popups that announce a new hero or tron: sparks, a button that goes on with what the opener left, and
/// one that leads to the hero scene instead.
class ReceivedPopup : public ResultPopup
{
public:
    void bind(Binder& layout) override;

protected:
    /// The list that the hero scene opens on: its request and the scene's mode.
    struct Roster {
        Requester request;
        int mode;
    };

    ReceivedPopup(int tag, const Roster& roster) : ResultPopup(tag, 0), mRoster(roster) {}
    /// Its buttons stay as they are laid out.
    void fill() override { sparkle(); }
    void appeared() override {}

private:
    void onGoHeroButtonClicked();
    void requestRoster();
    void onRecvRoster();

    Roster mRoster;
};
