#pragma once

#include "bases/Fill.h"
#include "data/Terms.h"
#include "engine/drawing/Sprite.h"
#include "engine/layouts/Layout.h"
#include "racewar/WarStatus.h"

/// Names, emblems and colours of both races: the player's on side 1, the other on side 2.
class RaceSides
{
public:
    /// The race of a side, from 0.
    static int raceOf(size_t side) { return side == 0 ? racewar::ownRace() : racewar::otherRace(); }

    static void tint(Node* node, size_t side)
    {
        if (node)
            node->setColor(racewar::raceColor(raceOf(side)));
    }

    void bind(Binder& layout)
    {
        layout.members("mRaceName%d", mNames, 1);
        layout.members("mRaceIcon%d", mIcons, 1);
    }

    void show() const
    {
        for (size_t side = 0; side < mNames.size(); ++side) {
            setText(mNames[side], racewar::raceName(raceOf(side)));
            tint(mNames[side], side);
            setImage(mIcons[side], Terms::getRaceIconBigPath(raceOf(side)));
        }
    }

private:
    std::array<Ref<Label>, 2> mNames;
    std::array<Ref<Sprite>, 2> mIcons;
};

/// The ring that swells and fades where the races fight.
inline void pulseAlertRing(Node* ring)
{
    ring->stopAllActions();
    ring->run(act::forever(act::sequence({act::fadeIn(0), act::scaleTo(0, 0), act::easeIn(act::scaleTo(2, 1), 0.3f),
                                          act::fadeOut(1.5f), act::wait(0.5f)})));
}
