#pragma once

#include "engine/objects/Callback.h"

#include <cstdint>
#include <string>

/// Watches seconds in the state store run down; a screen has one as a member. However many watch a path, its value
/// falls by one a second, also while the watcher's scene is covered. At 0 or below it rests, and a missing one stays
/// missing.
class StoredClock
{
public:
    StoredClock() = default;
    StoredClock(const StoredClock&) = delete;
    ~StoredClock() { stop(); }

    /// Tells the stored seconds: at once, then each second until it is stopped, whatever a reply has stored meanwhile.
    void watch(const std::string& path, const Callback<int>& tell);
    void stop();

private:
    class Tick;

    std::string mPath;
    Callback<int> mTell;
};

/// The crystals that end a wait at once. The setting says how many minutes one of them buys.
int64_t hurryPrice(int64_t seconds, const std::string& minutesSetting);

/// For a wait at whose end the server is asked, and then again at this pace until it tells a new one.
constexpr int kPollSeconds = 15;
/// One tick of such a wait: the seconds to show, after which the stored ones are one less. Below 0 it is time to ask,
/// and the store has `kPollSeconds`.
int tickUntilPoll(const std::string& path);
