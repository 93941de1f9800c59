/*
 * Counts stored seconds down and tells the watchers of each path. All watchers of one path share
 * one Tick, so the value falls by one a second however many there are. The first to watch creates
 * and schedules it, and the last to stop cancels it.
 */
#include "bases/StoredClock.h"

#include "core/Store.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "engine/services/Log.h"
#include "engine/time/Scheduler.h"

#include <algorithm>
#include <map>
#include <vector>

/// The one timer of a path. It lives as long as somebody watches.
class StoredClock::Tick : public Object
{
public:
    static std::map<std::string, Ref<Tick>>& all()
    {
        static auto* ticks = new std::map<std::string, Ref<Tick>>; // outlasts every watcher
        return *ticks;
    }

    void step(float)
    {
        if (const int left = store(path).integer(); left > 0)
            setStore(path, left - 1);
        // A callback may stop this or another watcher, so the loop runs over a copy and checks
        // that each is still registered before touching it.
        for (StoredClock* watcher : std::vector(watchers))
            if (std::ranges::count(watchers, watcher))
                Callback<int>(watcher->mTell)(store(path).integer());
    }

    std::string path;
    std::vector<StoredClock*> watchers;
};

void StoredClock::watch(const std::string& path, const Callback<int>& tell)
{
    mTell = tell;
    // Watching the same path again just replaces the callback; registering twice would tell it
    // twice.
    if (path != mPath) {
        stop();
        mPath = path;
        Ref<Tick>& tick = Tick::all()[path];
        if (!tick) {
            tick = create<Tick>();
            tick->path = path;
            mainScheduler().schedule(Callback<float>(tick.get(), &Tick::step), 1);
        }
        tick->watchers.push_back(this);
    }
    tell(store(path).integer());
}

void StoredClock::stop()
{
    const auto tick = Tick::all().find(std::exchange(mPath, {}));
    if (tick == Tick::all().end())
        return;
    std::erase(tick->second->watchers, this);
    if (tick->second->watchers.empty()) {
        mainScheduler().cancelAll(tick->second);
        Tick::all().erase(tick);
    }
}

int64_t hurryPrice(int64_t seconds, const std::string& minutesSetting)
{
    const int minutes = setting(minutesSetting);
    if (minutes == 0)
        logLine("undefined %s", minutesSetting.c_str());
    // Each begun block of minutes costs one, and a full block already starts the next: with a
    // setting of 10, 599 seconds cost 1 and 600 cost 2. A setting of 0 counts as 1, which avoids
    // dividing by zero.
    return seconds <= 0 ? 0 : seconds / 60 / std::max(minutes, 1) + 1;
}

// Returns the value from before the step. From 1 the calls return 1, 0 and -1, and the last of
// them starts the count again at kPollSeconds.
int tickUntilPoll(const std::string& path)
{
    const int left = store(path).integer();
    putStore(path, left < 0 ? kPollSeconds : left - 1);
    return left;
}
