#include "core/Yields.h"

#include "core/Store.h"

#include <algorithm>
#include <string>
#include <vector>

namespace
{
const std::string kResource = "info.resource.";

/// The names of a stock and of what a period adds to it.
struct Yield {
    const char* owned;
    const char* delta;
};

/// One point a period, up to their maximum. "left_time" is how much of the period has passed.
void growActionPoints(int64_t seconds)
{
    const JsonView points = store(kResource + "ap");
    const int64_t period = std::max(points("max_time").integer(), 0);
    const int64_t run = std::clamp<int64_t>(points("left_time").integer(), 0, period) + seconds;
    const int64_t owned = points("cur").integer(), most = points("max").integer();
    const int64_t grown = period > 0 ? run / period : seconds;
    if (owned < most)
        setStore(kResource + "ap.cur", Json::Int64{std::min(owned + grown, most)});
    setStore(kResource + "ap.left_time", Json::Int64{period > 0 ? run % period : 0});
}

/// The server's yield comes first: here it is added so many seconds after the period's end.
void growYields(const std::string& resource, const std::vector<Yield>& yields, int delay, int64_t seconds)
{
    const JsonView stock = store(kResource + resource);
    const int64_t period = stock("max_time").integer();
    if (period <= 0)
        return;
    const int64_t run = std::clamp<int64_t>(stock("left_time").integer(), 0, period + delay - 1) + seconds;
    const int64_t periods = std::max<int64_t>(run - delay, 0) / period;
    for (const Yield& yield : yields) {
        int64_t sum = 0;
        if (!__builtin_mul_overflow(stock(yield.delta).number(), periods, &sum) &&
            !__builtin_add_overflow(sum, stock(yield.owned).number(), &sum))
            setStore(kResource + resource + "." + yield.owned, Json::Int64{sum});
    }
    setStore(kResource + resource + ".left_time", Json::Int64{run - periods * period});
}
} // namespace

void growResources(int64_t seconds)
{
    growActionPoints(seconds);
    growYields("gold", {{"cur", "delta"}}, 1, seconds);
    growYields("mineral", {{"cur", "delta"}}, 1, seconds);
    growYields("element", {{"rare1", "delta1"}, {"rare2", "delta2"}, {"rare3", "delta3"}}, 5, seconds);
}
