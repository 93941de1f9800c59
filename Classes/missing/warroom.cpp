/*
 * Ends a battle with a plain popup that shows victory or defeat. The three functions for war
 * results all lead to showWarOutcome(), which stops the automatic war and opens that popup. Its
 * button closes it, and closing it leaves the battle's scene.
 */
#include "bases/Popup.h"
#include "core/AtStart.h"
#include "core/VeskCommon.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "missing/Missing.h"
#include "warprocess/WarNeighbours.h"
#include "warroom/WarRoomDoors.h"

namespace
{
/// Stands in for the result popups, so that every battle has a way out.
class WarOutcome : public Popup
{
public:
    WarOutcome() : Popup(kTag, 0) {}

    void bind(Binder& layout) override
    {
        layout.member("mVictory", mVictory);
        layout.member("mDefeat", mDefeat);
        layout.button("onLeaveClicked", this, &WarOutcome::onLeaveClicked);
    }

private:
    static constexpr int kTag = 160;

    void fill() override
    {
        // A result of 100 still counts as won, 101 as lost.
        const bool won = store("C07100.result.result").number() <= 100;
        // Both pictures are in the layout, so the one that doesn't apply is hidden.
        if (Node* other = won ? mDefeat : mVictory)
            other->setVisible(false);
    }
    void onLeaveClicked(Object*, ControlEvent) { close(); }
    // The scene is popped here and not in the button's handler, so that the popup has closed
    // first.
    void closed() override { director().pop(); }

    Ref<Node> mVictory, mDefeat;
};

// readLayout() below needs the class under this name.
const AtStart kOutcome([] { registerLayoutClass<WarOutcome>("WarOutcome"); });
} // namespace

void features::showWarOutcome()
{
    notThereYet();
    common().stopAutoWar();
    common().addModalPopup(readLayout<WarOutcome>("ccb/missing/WarOutcome"));
}

void features::setLeagueWarResult(Node*, const Json::Value&, bool)
{
    notThereYet();
}

bool openWarRoom(const WarOrder&)
{
    // False, since no war room has been opened.
    return notThereYet(), false;
}
void showWarResultPoint()
{
    features::showWarOutcome();
}
void showWarResultReward(int, int)
{
    features::showWarOutcome();
}
void showWarResultDamage()
{
    features::showWarOutcome();
}
