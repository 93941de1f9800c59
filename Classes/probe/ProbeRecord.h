#pragma once

#include "core/StoreWriting.h"

/// The probe's place: the stored "C02304".
struct ProbePosition {
    int stage = store("C02304.step3").integer(), square = store("C02304.step4").integer();
    /// In a storm, how far it drives the probe; on a reward's square 0 once the reward is taken.
    int pending = store("C02304.step5").integer();
};
inline constexpr const char* kProbeItems = "C02304.inventory";

/// The two moves that a roll offers: the stored "C02305".
struct ProbeRoll {
    int first = store("C02305.step").integer(), second = store("C02305.step2").integer();
};

/// The price of a move, by the answer to it.
struct ProbeFuel {
    explicit ProbeFuel(const JsonView& reply) : item(reply("step4").integer()), count(reply("step5").integer()) {}
    int item, count;
};

/// The end of a move: the stored "C02306".
struct ProbeArrival {
    int stage = store("C02306.step").integer(), square = store("C02306.step2").integer();
    int squareType = store("C02306.step3").integer();
    /// The reward's id, how far a storm drives the probe, or the crystals for the stage.
    int value = store("C02306.step6").integer();

    void keep() const
    {
        putStore("C02306.step", stage);
        putStore("C02306.step2", square);
        putStore("C02306.step3", squareType);
        putStore("C02306.step6", value);
    }
};

/// The reward behind a hidden card, by its id in the table: the stored "C02308".
inline int hiddenReward()
{
    return store("C02308.step").integer();
}
