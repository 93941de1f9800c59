/*
 * Counts the stored waits down and asks the server anew when one is over. A single Ticker, called
 * each second, subtracts the time passed from the registered paths, then tells the clocks that
 * watch. Each StoredClock only reads its figure, passes it on and decides when to send its
 * request. The answer leads back into watch, which sets how long to hold off before the next one.
 */
#include "core/StoredClock.h"

#include "core/Calendar.h"
#include "core/InFront.h"
#include "core/Store.h"
#include "core/Yields.h"
#include "data/Terms.h"
#include "engine/services/Arrivals.h"
#include "engine/services/Log.h"
#include "engine/time/Scheduler.h"
#include "engine/time/SteadyClock.h"

#include <algorithm>
#include <set>
#include <vector>

/// The one timer of all figures.
class StoredClock::Ticker : public Object
{
public:
    static Ticker& only()
    {
        static Ref<Ticker>& instance = *new Ref<Ticker>(begun()); // outlasts every watcher
        return *instance;
    }

    int64_t run()
    {
        // A reply's figures were true when it came, perhaps just before the device fell asleep.
        const int64_t passed = mPassed.take(repliesReadUpTo());
        // Whole seconds only; catchUp may have taken them just before this tick.
        if (passed == 0)
            return 0;
        setStore(kServerTime, Json::Int64{store(kServerTime).number() + passed});
        // A path is subtracted from once, however many clocks watch it. With 5 left and 8 passed
        // it ends at 0; figures at 0 or below and missing ones are skipped.
        for (const std::string& path : paths)
            if (const int64_t left = store(path).number(); left > 0)
                setStore(path, Json::Int64{std::max<int64_t>(left - passed, 0)});
        if (int& left = calendar().dailyEventLeft; left > 0) {
            left = static_cast<int>(std::max<int64_t>(left - passed, 0));
            if (left == 0)
                calendar().dailyEventCode = Calendar::kEventOver; // and with it what was cheaper
        }
        growResources(passed);
        return passed;
    }

    void next(float)
    {
        run();
        // A watcher may stop, begin or destroy others while it is told, so the loop walks a copy
        // and calls only those still registered.
        for (StoredClock* watcher : std::vector(watchers))
            if (std::ranges::count(watchers, watcher))
                watcher->secondPassed();
    }

    /// These come with any reply, perhaps long before the first screen that shows them opens.
    std::set<std::string> paths{"info.rws.time",   "info.user.hero_left_time",
                                "league.duration", "dropevent.left",
                                "vsevent.left",    "vsevent.f_left"};
    // Not owned: a clock takes itself out in stop, which its destructor calls too.
    std::vector<StoredClock*> watchers;

private:
    static Ticker* begun()
    {
        auto* ticker = new Ticker;
        mainScheduler().schedule(Callback<float>(ticker, &Ticker::next), 1);
        return ticker;
    }

    PassedSeconds mPassed;
};

void StoredClock::watch(const std::string& path, const Callback<int>& tell, const Request& request,
                        const ReplyHandler& next)
{
    mTell = tell;
    mRequest = request;
    mNext = next;
    // Set only when watch is reached through an answer. Should the new wait be running,
    // secondPassed resets both patience and pause.
    if (std::exchange(*mIsAnswered, false))
        mPatience = mAsks == kOnce ? kNever : static_cast<int>(mPause.after(false));
    if (path != mPath) {
        stop();
        mPath = path;
        // The server's time must not be among the falling figures; run raises it apart from them.
        if (path != kServerTime)
            Ticker::only().paths.insert(path);
        Ticker::only().watchers.push_back(this);
    }
    tell(store(path).integer());
}

void StoredClock::stop()
{
    if (!std::exchange(mPath, {}).empty())
        std::erase(Ticker::only().watchers, this);
}

void StoredClock::catchUp()
{
    Ticker& ticker = Ticker::only();
    // A single second needs no extra call, as next tells the watchers at its usual time even when
    // run finds nothing more to subtract.
    if (ticker.run() > 1) // who watches hears of it in the next frame
        mainScheduler().schedule(Callback<float>(&ticker, &Ticker::next), 1, kForever, 0);
}

void StoredClock::secondPassed()
{
    // The first tick at 0 uses up the patience of 1, the second asks. Patience then stays 0, so it
    // asks each second until watch sees an answer; kNever fits no branch.
    const int left = store(mPath).integer();
    if (left > 0) {
        mPatience = 1;
        mPause = {};
    } else if (mPatience > 0) {
        --mPatience;
    } else if (mPatience == 0) {
        ask();
    }
    mTell(left);
}

void StoredClock::ask()
{
    auto* screen = dynamic_cast<Node*>(mNext.target());
    if (!mRequest || !screen || !isInFront(screen))
        return;
    // Holds copies and no pointer to this clock, which may be gone by then. The flag is set before
    // next runs, because watch reads it there.
    const auto answered = [screen, next = mNext, isAnswered = mIsAnswered](const Reply& reply) {
        if (!screen->isRunning()) // the player may have left it by then
            return;
        *isAnswered = true;
        next(reply);
    };
    mRequest({screen, answered}, {.unasked = true});
}

int64_t secondsUntil(int64_t time)
{
    return time - store(kServerTime).number();
}

int64_t hurryPrice(const std::string& wait, const std::string& minutesSetting)
{
    const int64_t seconds = store(wait).number() - 1; // the one that is shown has begun, and costs nothing any more
    const int minutes = setting(minutesSetting);
    if (minutes == 0)
        logLine("undefined %s", minutesSetting.c_str());
    // With 600 stored and 5 minutes to a crystal, 599 / 60 = 9, 9 / 5 = 1, plus 1 makes 2. A
    // setting of 0 counts as 1.
    return seconds <= 0 ? 0 : seconds / 60 / std::max(minutes, 1) + 1;
}
