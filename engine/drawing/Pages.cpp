/*
 * Packs pictures into shared square textures. take looks through the pages in use, first for a
 * shelf of nearly the right height, then for any that is high enough, and opens an empty page
 * last; fits searches one page and books the room. give returns a span, joins it with its free
 * neighbours and releases a page with its last picture. A Place has to come back as take returned
 * it, since give finds the shelf by its y.
 */
#include "engine/drawing/Pages.h"

#include "engine/drawing/Renderer.h"

#include <SDL.h>

#include <algorithm>
#include <ranges>

/// As many pages as most screens need. These are opened at once and stay: a page that has to be made holds up its
/// frame.
static constexpr size_t kLasting = 2;

// The shelf with the white spot never passes, as its span is narrower than the page; so it is
// neither split nor joined, and the spot survives.
static bool isFree(const auto& shelf)
{
    return shelf.free.size() == 1 && shelf.free[0].width == Pages::kSide;
}

Pages& pages()
{
    static Pages& instance = *new Pages; // outlives whatever static holds a picture
    return instance;
}

Pages::Place Pages::take(int width, int height)
{
    // A shelf much higher than the picture would waste most of its room, so that is the last choice.
    Place place;
    // A picture 40 high accepts shelves up to 52 in the first round, on every page in use, before
    // the second allows any height.
    for (const int tallest : {height + height / 4 + 2, kSide})
        for (size_t i = 0; i < mPages.size(); ++i) {
            place.page = static_cast<int>(i);
            if (mPages[i].pictures > 0 && fits(mPages[i], width, height, tallest, place))
                return place;
        }

    // Slots of released pages are used again. They stay in the vector so that the page numbers in
    // other places remain right.
    auto empty = std::ranges::find(mPages, 0, &Page::pictures);
    if (empty == mPages.end())
        empty = mPages.emplace(mPages.end());
    place.page = static_cast<int>(empty - mPages.begin());
    if (!open(*empty) || !fits(*empty, width, height, kSide, place))
        return {};
    return place;
}

bool Pages::fits(Page& page, int width, int height, int tallest, Place& place)
{
    auto use = [&](Shelf& shelf, Span& span) {
        place = {place.page, span.x, shelf.y, width, height};
        // A span that is used up stays with width 0, and give melts it into whatever comes back
        // beside it.
        span.x += width;
        span.width -= width;
        ++page.pictures;
        return true;
    };
    Shelf* best = nullptr;
    Span* bestSpan = nullptr;
    for (Shelf& shelf : page.shelves) {
        // Looks for the lowest shelf that is high enough. A free one may exceed the limit, because
        // it is split below.
        if (shelf.height < height || (shelf.height > tallest && !isFree(shelf)) ||
            (best && best->height <= shelf.height))
            continue;
        for (Span& span : shelf.free)
            if (span.width >= width) {
                best = &shelf;
                bestSpan = &span;
                break;
            }
    }
    if (best && isFree(*best) && best->height > height) { // the rest stays a shelf of its own
        const auto place = page.shelves.begin() + (best - page.shelves.data());
        const Shelf rest{best->y + height, best->height - height, {{0, kSide}}};
        best->height = height;
        // The insertion may move all shelves, so both pointers are taken anew. A free shelf of 100
        // that gets a picture 30 high becomes one of 30 and one of 70.
        best = &*(page.shelves.insert(place + 1, rest) - 1);
        bestSpan = &best->free.front();
    }
    if (best)
        return use(*best, *bestSpan);
    if (page.top + height > kSide || width > kSide)
        return false;
    page.shelves.push_back({page.top, height, {{0, kSide}}});
    page.top += height;
    return use(page.shelves.back(), page.shelves.back().free.front());
}

void Pages::give(const Place& place)
{
    if (place.page < 0 || place.page >= static_cast<int>(mPages.size()))
        return;
    Page& page = mPages[static_cast<size_t>(place.page)];
    if (!page.texture)
        return;
    if (--page.pictures == 0) {
        // Its shelves are out of date from here on; take passes over pages without pictures until
        // open has reset them.
        if (static_cast<size_t>(place.page) < kLasting) // cleared when it is needed again
            return;
        renderer().destroyTexture(page.texture);
        page = {};
        return;
    }
    const auto shelf =
        std::find_if(page.shelves.begin(), page.shelves.end(), [&](const Shelf& s) { return s.y == place.y; });
    if (shelf == page.shelves.end())
        return;
    std::vector<Span>& free = shelf->free;
    auto next = std::find_if(free.begin(), free.end(), [&](const Span& span) { return span.x > place.x; });
    next = free.insert(next, {place.x, place.width});
    // The span behind is joined before the one in front, while next is still valid. Free spans 0
    // to 100 and 150 to 2048 become one when 100 to 150 returns.
    if (next + 1 != free.end() && next->x + next->width == (next + 1)->x) {
        next->width += (next + 1)->width;
        free.erase(next + 1);
    }
    if (next != free.begin() && (next - 1)->x + (next - 1)->width == next->x) {
        (next - 1)->width += next->width;
        free.erase(next);
    }
    if (!isFree(*shelf))
        return;
    // Free neighbours become one shelf, or in time there would be many low ones and no room for a high picture.
    auto first = shelf;
    if (first != page.shelves.begin() && isFree(*(first - 1)))
        --first;
    while (first + 1 != page.shelves.end() && isFree(*(first + 1))) {
        first->height += (first + 1)->height;
        page.shelves.erase(first + 1);
    }
    // The lowest shelf goes back to the unused room below top, where a new one may have any
    // height.
    if (first + 1 == page.shelves.end()) {
        page.top = first->y;
        page.shelves.pop_back();
    }
}

bool Pages::open(Page& page)
{
    // Keeps a texture that is already there but drops shelves, top and count. Old pixels outside
    // the spot remain.
    page = {.texture = page.texture ? page.texture : renderer().makeTexture(kSide, kSide)};
    if (!page.texture)
        return false;
    constexpr int kSpot = 2 * static_cast<int>(kWhite);
    const std::vector<uint32_t> white(kSpot * kSpot, 0xffffffff);
    const SDL_Rect corner{0, 0, kSpot, kSpot};
    renderer().fillTexture(page.texture, corner, white.data());
    page.shelves.push_back({0, kSpot, {{kSpot, kSide - kSpot}}});
    page.top = kSpot;
    return true;
}

SDL_Texture* Pages::any()
{
    for (const Page& page : mPages)
        if (page.texture)
            return page.texture;
    // Pages opened here hold no picture yet, so take opens them again and keeps their textures.
    mPages.resize(std::max(mPages.size(), kLasting));
    std::ranges::for_each(mPages | std::views::take(kLasting), [this](Page& page) { open(page); });
    return mPages.front().texture;
}
