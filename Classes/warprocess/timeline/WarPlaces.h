#pragma once

/// Where things stand on the battle field, in points around its middle. Own fleets are on the left and below.
struct WarPlaces {
    static constexpr float POS_FRONT_X_GAP = 140;
    static constexpr float POS_FRONT_Y_GAP = 36;
    static constexpr float POS_SIDE_X_GAP = 132;
    static constexpr float POS_SIDE_Y_GAP = -60;
    static constexpr int POS_MOVE_STAGE_COUNT = 20;
    static constexpr float POS_DISTANCE_FAR_MAX = 120;
    static constexpr float POS_DISTANCE_X_DELTA = 0.2f * POS_FRONT_X_GAP; // one stage, passed in one round
    static constexpr float POS_DISTANCE_Y_DELTA = 0.2f * POS_FRONT_Y_GAP;
    static constexpr float POS_DISTANCE_DELTA_SEC = 0.5f;

    struct Offset {
        float x;
        float y;
    };
    /// A fleet's place from the middle of the field. A raid boss's fleets stand closer together.
    static Offset fleet(int position, int side, bool raidBoss);
};
