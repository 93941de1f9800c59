#pragma once

/// Registers something before the game starts: `static const AtStart kFleets([] { ... });`
struct AtStart {
    explicit AtStart(void (*work)()) { work(); }
};
