#pragma once

#include "core/GrowingPause.h"
#include "core/Server.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

/// The server's time in the state store: the only figure that rises.
inline constexpr const char* kServerTime = "info.time";

/// Until a time of the server's; below 0 once it is over.
int64_t secondsUntil(int64_t time);

/// Watches seconds in the state store run down; a screen has one as a member. From its first watcher on a figure falls
/// by one a second for good: under other scenes, in frames that last and while the device sleeps; what a reply stores
/// goes on from there. At 0 or below it rests, and a missing one stays missing.
class StoredClock
{
public:
    /// One of the requests that ask a question.
    using Request = std::function<void(const ReplyHandler& next, const Question& question)>;

    /// What becomes of an answer that brings no new wait: it came too early, so the clock asks again, ever more rarely;
    /// or there is none to come.
    enum Asks { kUntilNextWait, kOnce };

    explicit StoredClock(Asks asks = kUntilNextWait) : mAsks(asks) {}
    StoredClock(const StoredClock&) = delete;
    ~StoredClock() { stop(); }

    /// Tells the stored seconds: at once, then each second until it is stopped, whatever a reply has stored meanwhile.
    /// `request` leaves unasked once the wait is over, while the screen that `next` belongs to shows and no popup is
    /// open. `next` has to lead to `watch` again: until then the answer counts as lost and is asked for again.
    void watch(const std::string& path, const Callback<int>& tell, const Request& request = {},
               const ReplyHandler& next = {});
    void stop();

    /// Subtracts the seconds that have passed. Called before a reply is stored, whose figures are current already.
    static void catchUp();

private:
    class Ticker;

    void secondPassed();
    void ask();

    static constexpr int kNever = -1;

    const Asks mAsks;
    std::string mPath;
    Callback<int> mTell;
    Request mRequest;
    ReplyHandler mNext;
    const std::shared_ptr<bool> mIsAnswered = std::make_shared<bool>(); // the answer may outlast this clock
    int mPatience = 1; // seconds until it asks, or kNever: the server's clock may be behind
    GrowingPause mPause;
};

/// The crystals that end a stored wait at once. The setting says how many minutes one of them buys.
int64_t hurryPrice(const std::string& wait, const std::string& minutesSetting);
