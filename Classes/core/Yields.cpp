#include "core/Yields.h"

#include "core/Store.h"

#include <algorithm>
#include <string>

namespace
{
const std::string kResource = "info.resource.";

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

/// The server's yield comes first: here it is added a second after the period's end.
void growYield(const std::string& resource, int64_t seconds)
{
    const JsonView stock = store(kResource + resource);
    const int64_t period = stock("max_time").integer();
    if (period <= 0)
        return;
    const int64_t run = std::clamp<int64_t>(stock("left_time").integer(), 0, period) + seconds;
    const int64_t yields = std::max<int64_t>(run - 1, 0) / period;
    int64_t sum = 0;
    if (!__builtin_mul_overflow(stock("delta").number(), yields, &sum) &&
        !__builtin_add_overflow(sum, stock("cur").number(), &sum))
        setStore(kResource + resource + ".cur", Json::Int64{sum});
    setStore(kResource + resource + ".left_time", Json::Int64{run - yields * period});
}
} // namespace

void growResources(int64_t seconds)
{
    growActionPoints(seconds);
    growYield("gold", seconds);
    growYield("mineral", seconds);
}
