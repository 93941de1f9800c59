/*
 * Gathers a picture as quads in window pixels, then draws it in as few calls as its order allows.
 * Between `begin` and `end`, each shape is placed, coloured and appended to a batch of neighbours
 * with the same page, blend and clip; large solid areas are noted as covers on the way. `end`
 * compares the result with the picture on show and may leave it out. Otherwise the batches are cut
 * by the covers, or quartered for software, and sent to SDL. The clip in force is part of each
 * batch, so changing it starts a new one only when something is drawn.
 */
#include "engine/drawing/Renderer.h"

#include "engine/drawing/DriverAtWork.h"
#include "engine/services/Log.h"

#include <SDL.h>
#include <SDL_image.h>

#include <cstring>
#include <tuple>

namespace
{
/// Pixels from which on a plain area is worth a call of its own: without a picture it takes a third of the time.
constexpr float kLargeArea = 200 * 200;
/// Below this many, a quad is drawn without a thought.
constexpr float kSmallArea = 64 * 64;

/// How premultiplied pictures are laid over what is there, and added to it.
SDL_BlendMode premultipliedMode(Blend blend)
{
    // The source is added as it is, since its opacity is already in its colours, and the ground
    // keeps the remaining share. Red at half opacity arrives as (128, 0, 0, 128) and leaves
    // 127/255 of what was there.
    static const SDL_BlendMode over =
        SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                   SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    static const SDL_BlendMode add =
        SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_ADD,
                                   SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_ADD);
    return blend == Blend::Additive ? add : over;
}

/// Each pixel of the page falls on one of the window's.
bool meetPixels(std::span<const Quad> quads, SDL_Texture* page)
{
    constexpr float kUnseen = 0.01f; // of a pixel
    int width = 0, height = 0;
    SDL_QueryTexture(page, nullptr, nullptr, &width, &height);
    // How far a corner lies from where the page's own pixel grid would put it. Unscaled, this is
    // the same for all corners: x = 100 at page pixel 36 gives 64. Scaled or turned, it differs
    // from corner to corner.
    const auto offset = [&](const Corner& corner) {
        return Point{corner.x - corner.u * static_cast<float>(width), corner.y - corner.v * static_cast<float>(height)};
    };
    return std::ranges::all_of(quads, [&](const Quad& quad) {
        // The first corner's offset, rounded, is what every corner of that quad must match; each
        // quad may have its own.
        const Point whole{std::round(offset(quad[0]).x), std::round(offset(quad[0]).y)};
        return std::ranges::all_of(quad, [&](const Corner& corner) {
            const Point off = offset(corner) - whole;
            return std::abs(off.x) < kUnseen && std::abs(off.y) < kUnseen;
        });
    });
}

/// Software multiplies a turned picture's area by its place on the page, in whole numbers that overflow: it would show
/// another part of the page, or nothing. So a large one is drawn in quarters, which share corners and leave no seams.
void addInQuarters(const Quad& quad, const PixelBox& seen, std::vector<Quad>& parts)
{
    // A turned picture of 800 by 600 has 480000 pixels, so it is split once into four of 120000,
    // which are small enough.
    constexpr float kLargest = 350 * 350; // even on a page of 4096 pixels
    constexpr float kEndless = 1e10f;     // by mistake: its parts would be, too
    const auto& [a, b, c, d] = quad;
    const float area = std::abs((b.x - a.x) * (d.y - a.y) - (b.y - a.y) * (d.x - a.x));
    // The negated comparison also catches an area that is not a number. Such a quad goes on whole,
    // as quartering it would never come to an end.
    if (area <= kLargest || !(area < kEndless) || isUpright(quad)) {
        parts.push_back(quad);
        return;
    }
    // Quarters outside the clip are dropped before they are split further, which bounds the work
    // for a huge picture that is mostly out of sight.
    if (PixelBox::around(quad).within(seen).area() == 0)
        return;
    const auto between = [](const Corner& one, const Corner& other) {
        return Corner{(one.x + other.x) / 2, (one.y + other.y) / 2, one.color, (one.u + other.u) / 2,
                      (one.v + other.v) / 2};
    };
    const Corner ab = between(a, b), bc = between(b, c), cd = between(c, d), da = between(d, a);
    const Corner middle = between(ab, cd);
    for (const Quad& quarter :
         {Quad{a, ab, middle, da}, Quad{ab, b, bc, middle}, Quad{middle, bc, c, cd}, Quad{da, middle, cd, d}})
        addInQuarters(quarter, seen, parts);
}
} // namespace

Renderer& renderer()
{
    static Renderer& instance = *new Renderer; // outlives whatever static holds a picture
    return instance;
}

// --- Opening ---

bool Renderer::open(SDL_Window* window, int width, int height)
{
    // Opening again starts from nothing, and a window made here earlier is gone before
    // `mOwnWindow` is set anew.
    close();
    const DriverAtWork driverAtWork;
    if (!window)
        window = mOwnWindow = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_HIDDEN);
    // In the order of their speed, with a graphics card and without.
    for (const char* driver : {"opengles2", "opengl", "software"})
        if (window && openOn(window, driver))
            return true;
    logLine("Nothing can be drawn: %s", SDL_GetError());
    close();
    return false;
}

bool Renderer::openOn(SDL_Window* window, const char* driver)
{
    // SDL reads these hints when it creates a renderer or a texture, so they have to be set first.
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, driver);
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    // Off screen there is no display to wait for, so only a given window is synchronised.
    mRenderer = SDL_CreateRenderer(window, -1, mOwnWindow ? 0 : SDL_RENDERER_PRESENTVSYNC);
    if (!mRenderer)
        return false;
    // Not asked whether it takes premultiplied pictures: over SDL 3 software does, but can't add them.
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(mRenderer, &info);
    mPremultiplied = !(info.flags & SDL_RENDERER_SOFTWARE);
    pages().any(); // opens them now, not in a frame
    return true;
}

void Renderer::close()
{
    // Pages are forgotten while the renderer still exists, because SDL frees a renderer's textures
    // along with it. The window goes last. With nothing open the null checks skip both, so this
    // may be called at any time, as `open` does.
    const DriverAtWork driverAtWork;
    textures().forgetPages();
    if (mRenderer)
        SDL_DestroyRenderer(mRenderer);
    if (mOwnWindow)
        SDL_DestroyWindow(mOwnWindow);
    mRenderer = nullptr;
    mOwnWindow = nullptr;
    mQuads.clear();
    mBatches.clear();
    mIsStale = true;
}

SDL_Texture* Renderer::makeTexture(int width, int height) const
{
    return SDL_CreateTexture(mRenderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
}

bool Renderer::fillTexture(SDL_Texture* texture, const SDL_Rect& area, const void* rgba)
{
    // Quads name only a page and places on it, so `change` couldn't see that the pixels there are
    // new. The next picture is therefore drawn in any case.
    mIsStale = true;
    const DriverAtWork driverAtWork; // what waits to be drawn with the texture is drawn now
    // The rows follow each other without gaps, four bytes to a pixel: an area 10 wide has a pitch
    // of 40.
    return SDL_UpdateTexture(texture, &area, rgba, area.w * 4) == 0;
}

void Renderer::mark(const Texture& texture, const EvenPart& part)
{
    // The texture's address is the key, so a mark stays until an empty part is given for the same
    // address.
    if (part.box.width > 0 && part.box.height > 0)
        mEvenParts[&texture] = part;
    else
        mEvenParts.erase(&texture);
}

void Renderer::destroyTexture(SDL_Texture* texture) const
{
    const DriverAtWork driverAtWork;
    SDL_DestroyTexture(texture);
}

// --- One picture ---

void Renderer::begin(Size pixels, float pixelScale)
{
    // The size has to be set and the old clips dropped before `useClip`, which makes the whole
    // picture visible from them. `mShownQuads` is kept, for `end` compares with it.
    mPixels = pixels;
    mPixelScale = pixelScale;
    mDrawCalls = 0;
    mQuads.clear();
    mBatches.clear();
    mCovers.clear();
    mClips.clear();
    mCommonBlend.reset();
    useClip();
}

void Renderer::end(bool isCalm)
{
    constexpr int kMostLeftOut = 2;
    if (!mOwnWindow) {
        const Change seen = change();
        // Pictures without any change count as left out, too: after two of them, a small change is
        // drawn at once. What is shown stays the measure meanwhile, so small movements add up
        // until they are much.
        if (seen == Change::None || (seen == Change::Little && isCalm && mLeftOut < kMostLeftOut)) {
            ++mLeftOut;
            return;
        }
    }
    draw();
    // Swapping keeps the memory of both lists in use. `mQuads` now holds an older picture, which
    // `begin` clears.
    mShownQuads.swap(mQuads);
    mShownBatches.swap(mBatches);
    mIsStale = false;
    mLeftOut = 0;
}

Renderer::Change Renderer::change() const
{
    constexpr float kLittle = 0.05f; // of the window
    // Past this line both pictures have equally many quads in the same batches, so they can be
    // compared one by one.
    if (mIsStale || mBatches != mShownBatches || mQuads.size() != mShownQuads.size())
        return Change::Much;
    const auto hasMoved = [](const Corner& a, const Corner& b) {
        return std::tie(a.x, a.y, a.u, a.v) != std::tie(b.x, b.y, b.u, b.v);
    };
    Change change = Change::None;
    float moved = 0;
    for (size_t i = 0; i < mQuads.size(); ++i) {
        const Quad &quad = mQuads[i], &shown = mShownQuads[i];
        if (std::memcmp(&quad, &shown, sizeof(Quad)) == 0)
            continue;
        // A quad that differs only in colour makes the change little and adds no area. One that
        // moved adds the whole box around it: in a window of 1000 by 800 the limit is 40000, so
        // two of 150 by 100 are little and three are much.
        change = Change::Little;
        if (!std::ranges::equal(quad, shown, std::not_fn(hasMoved)))
            moved += PixelBox::around(quad).area();
    }
    return moved > kLittle * mPixels.width * mPixels.height ? Change::Much : change;
}

void Renderer::draw()
{
    const DriverAtWork driverAtWork;
    if (!mOwnWindow) { // while its edge is being dragged, the window has another size than the game
        int width = 0, height = 0;
        SDL_GetRendererOutputSize(mRenderer, &width, &height);
        // Quads stay in the pixels given to `begin`: if those are 1000 wide and the output is
        // 1500, SDL stretches by 1.5.
        SDL_RenderSetScale(mRenderer, static_cast<float>(width) / mPixels.width,
                           static_cast<float>(height) / mPixels.height);
    }
    SDL_SetRenderDrawColor(mRenderer, 0, 0, 0, 255);
    SDL_RenderClear(mRenderer);
    for (size_t i = 0; i < mBatches.size(); ++i) {
        // A batch stores only where it begins; it ends where the next one does, and the last at
        // the end of all quads.
        const size_t end = i + 1 < mBatches.size() ? mBatches[i + 1].first : mQuads.size();
        mUncovered.clear();
        // The number is the quad's place in drawing order, counted as when covers are added, so
        // quads may not be moved within `mQuads` in between.
        for (size_t number = mBatches[i].first; number < end; ++number)
            if (mPremultiplied)
                mCovers.cut(number, mQuads[number], mUncovered);
            else
                addInQuarters(mQuads[number], mBatches[i].state.clip, mUncovered);
        // A batch may have nothing left, if all of it is covered or its only quad was clear and
        // taken out. `send` needs at least one quad.
        if (!mUncovered.empty())
            send(mBatches[i].state);
    }
    SDL_RenderSetClipRect(mRenderer, nullptr);
    SDL_RenderPresent(mRenderer);
}

bool Renderer::save(const std::string& path)
{
    if (!mRenderer)
        return false;
    const DriverAtWork driverAtWork;
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(mRenderer, &width, &height);
    // The surface has the size of the output and 24 bits a pixel, so the file holds no opacity. If
    // any step fails the later ones are skipped; freeing a null surface does nothing.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24);
    const bool saved =
        surface &&
        SDL_RenderReadPixels(mRenderer, nullptr, SDL_PIXELFORMAT_RGB24, surface->pixels, surface->pitch) == 0 &&
        IMG_SavePNG(surface, path.c_str()) == 0;
    SDL_FreeSurface(surface);
    if (!saved)
        logLine("The picture can't be written to %s: %s", path.c_str(), SDL_GetError());
    return saved;
}

bool Renderer::isReady(const Texture& texture)
{
    // A picture gets its place on a page only when it is first needed. If it still has none
    // afterwards, the caller draws nothing.
    if (!texture.page())
        textures().show(const_cast<Texture&>(texture));
    return texture.page();
}

void Renderer::use(SDL_Texture* page, bool shared, Blend blend)
{
    // To be called before the quads are added, since the new batch starts at the present end of
    // `mQuads`. Only neighbours are joined, which keeps the order of drawing: pages A, B, A make
    // three batches.
    const BatchState state{page, shared, mCommonBlend.value_or(blend), mSeen};
    if (mBatches.empty() || mBatches.back().state != state)
        mBatches.push_back({state, mQuads.size()});
}

void Renderer::send(const BatchState& state)
{
    const PixelBox& box = state.clip;
    const SDL_Rect clip{static_cast<int>(box.left), static_cast<int>(box.top),
                        std::max(0, static_cast<int>(box.right - box.left)),
                        std::max(0, static_cast<int>(box.bottom - box.top))};
    // A clip as large as the picture is passed as none.
    SDL_RenderSetClipRect(mRenderer, box == PixelBox{0, 0, mPixels.width, mPixels.height} ? nullptr : &clip);
    setBlend(state);
    if (state.page && !state.shared)
        chooseSmoothing(state.page);

    const int quads = static_cast<int>(mUncovered.size());
    // The indices only ever grow and are shared by all batches, as they don't depend on the quads'
    // content. Quad 2 gets 8, 9, 11, 9, 10, 11.
    for (int quad = static_cast<int>(mIndices.size()) / 6; quad < quads; ++quad)
        for (const int corner : {0, 1, 3, 1, 2, 3}) // by this diagonal, software knows an upright quad again
            mIndices.push_back(4 * quad + corner);
    const Corner& first = mUncovered.front().front();
    constexpr int kStep = sizeof(Corner);
    // SDL reads straight from the corners, stepping over a whole `Corner` each time. This holds
    // only while x and y, and u and v, lie next to each other and the colour is four bytes in the
    // order of `SDL_Color`.
    SDL_RenderGeometryRaw(mRenderer, state.page, &first.x, kStep, reinterpret_cast<const SDL_Color*>(&first.color),
                          kStep, &first.u, kStep, 4 * quads, mIndices.data(), 6 * quads, sizeof(int));
    ++mDrawCalls;
}

void Renderer::setBlend(const BatchState& state) const
{
    const SDL_BlendMode straight = state.blend == Blend::Additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND;
    const SDL_BlendMode mode = mPremultiplied ? premultipliedMode(state.blend) : straight;
    if (state.page)
        SDL_SetTextureBlendMode(state.page, mode);
    else
        SDL_SetRenderDrawBlendMode(mRenderer, mode);
}

void Renderer::chooseSmoothing(SDL_Texture* page) const
{
    const SDL_ScaleMode wanted = meetPixels(mUncovered, page) ? SDL_ScaleModeNearest : SDL_ScaleModeLinear;
    // Preset to what is wanted, so a failed query changes nothing.
    SDL_ScaleMode present = wanted;
    SDL_GetTextureScaleMode(page, &present);
    if (present == wanted)
        return;
    SDL_RenderFlush(mRenderer); // the change would also reach what waits in the library's queue
    SDL_SetTextureScaleMode(page, wanted);
}

// --- Covering ---

bool Renderer::mayCover() const
{
    // Looks at the latest quad and batch, so both must exist. The top byte of a colour is its
    // opacity, and the first corner speaks for all four: callers give the whole quad one colour.
    const Quad& quad = mQuads.back();
    // Software draws no part of a picture that is smaller than one of its points, so nothing is cut for it.
    return mPremultiplied && quad[0].color >> 24 == 255 && mBatches.back().state.blend == Blend::Normal &&
           isUpright(quad);
}

void Renderer::useEvenPart(const Texture& texture)
{
    const Corner &from = mQuads.back()[0], &to = mQuads.back()[2];
    if (std::abs((to.x - from.x) * (to.y - from.y)) < kSmallArea || !isUpright(mQuads.back()))
        return;
    const auto found = mEvenParts.find(&texture);
    // A quad that takes its colour from a single column or row of the page has no extent to
    // convert by, and would divide by zero below.
    if (found == mEvenParts.end() || from.u == to.u || from.v == to.v)
        return;
    // Finds where a point of the texture lands in the window, by its share of the way between two
    // opposite corners. If u runs from 0.2 to 0.4 over pixels 100 to 300, u = 0.25 lands at 150.
    // Mirrored pictures turn the box round, hence the minima and maxima below.
    const auto inPixels = [&](float x, float y) {
        const float u = (texture.pageOrigin().x + x) / texture.pageSize().width;
        const float v = (texture.pageOrigin().y + y) / texture.pageSize().height;
        return Point{std::lerp(from.x, to.x, (u - from.u) / (to.u - from.u)),
                     std::lerp(from.y, to.y, (v - from.v) / (to.v - from.v))};
    };
    const auto& [part, solid] = found->second;
    const Point a = inPixels(part.x, part.y), b = inPixels(part.x + part.width, part.y + part.height);
    constexpr float kAll = 0.999f; // but for rounding
    const PixelBox all = PixelBox::around(mQuads.back());
    const PixelBox even = all.within({std::min(a.x, b.x), std::min(a.y, b.y), std::max(a.x, b.x), std::max(a.y, b.y)});
    // A solid part hides only what the clip lets through. A clear part removes the quad only if it
    // fills practically all of it; the batch stays, even if it is now empty.
    if (solid && mayCover())
        mCovers.add(mQuads.size() - 1, even.within(mSeen));
    else if (!solid && even.area() >= kAll * all.area())
        mQuads.pop_back();
}

// --- Shapes ---

uint32_t Renderer::packed(const Shade& shade) const
{
    // Red goes into the lowest byte and opacity into the highest. For (1, 0.5, 0) at opacity 0.5
    // this gives 128, 64, 0, 128 when premultiplied, and 255, 128, 0, 128 when straight.
    const float alpha = std::clamp(shade.a, 0.0f, 1.0f), full = mPremultiplied ? alpha * 255 : 255;
    auto part = [](float value) { return static_cast<uint32_t>(std::clamp(value, 0.0f, 255.0f) + 0.5f); };
    return part(shade.r * full) | part(shade.g * full) << 8 | part(shade.b * full) << 16 | part(alpha * 255) << 24;
}

void Renderer::quad(const Texture& texture, const Rect& rect, const Rect& target, const Transform& world,
                    const Shade& shade, Blend blend)
{
    std::array<Point, 4> corners;
    // Visibility is tested before `isReady`, so a picture out of sight isn't put on a page for
    // nothing.
    if (shade.a <= 0 || !place(target, world, corners) || !isReady(texture))
        return;
    use(texture.page(), texture.isOnSharedPage(), blend);
    const Size page = texture.pageSize();
    const float u = (texture.pageOrigin().x + rect.x) / page.width, v = (texture.pageOrigin().y + rect.y) / page.height;
    addQuad(corners, packed(shade), {u, v, rect.width / page.width, rect.height / page.height});
    useEvenPart(texture);
}

void Renderer::fill(const Rect& target, const Transform& world, const Shade& shade, Blend blend)
{
    std::array<Point, 4> corners;
    if (shade.a <= 0 || !place(target, world, corners))
        return;
    // The cross product gives the true area of a turned or slanted shape, too; 200 by 200 pixels
    // is just enough for a call without a page.
    const Point right = corners[1] - corners[0], up = corners[3] - corners[0];
    if (std::abs(right.x * up.y - right.y * up.x) >= kLargeArea) {
        use(nullptr, false, blend);
        addQuad(corners, packed(shade), {});
        if (mayCover())
            mCovers.add(mQuads.size() - 1, PixelBox::around(mQuads.back()).within(mSeen));
        return;
    }
    // Staying on the shared page of the last batch lets a small area join it instead of starting
    // another. All four corners then take the same white point, so only the shade colours it.
    const bool whiteAtHand = !mBatches.empty() && mBatches.back().state.shared;
    SDL_Texture* page = whiteAtHand ? mBatches.back().state.page : pages().any();
    if (!page)
        return;
    use(page, true, blend);
    addQuad(corners, packed(shade), {Pages::kWhite / Pages::kSide, Pages::kWhite / Pages::kSide, 0, 0});
}

bool Renderer::place(const Rect& target, const Transform& world, std::array<Point, 4>& corners) const
{
    const float scale = mPixelScale;
    const Point origin = toPixels(world({target.x, target.y}));
    // The two edges are turned into pixels without the world's offset, with y negated because
    // pixels count downwards.
    const Point right{world.a * target.width * scale, -world.b * target.width * scale};
    const Point up{world.c * target.height * scale, -world.d * target.height * scale};
    // The leftmost point of the slanted shape: from an origin at 100 with edges of -30 and 20 it
    // is 70, and the shape reaches to 70 + 30 + 20 = 120.
    const float left = origin.x + std::min(right.x, 0.0f) + std::min(up.x, 0.0f);
    const float top = origin.y + std::min(right.y, 0.0f) + std::min(up.y, 0.0f);
    corners = {origin, origin + right, origin + right + up, origin + up};
    return left < mSeen.right && top < mSeen.bottom && left + std::abs(right.x) + std::abs(up.x) > mSeen.left &&
           top + std::abs(right.y) + std::abs(up.y) > mSeen.top;
}

void Renderer::addQuad(const std::array<Point, 4>& corners, uint32_t color, const Rect& uv)
{
    const float right = uv.x + uv.width, bottom = uv.y + uv.height;
    // The lower corners take the greater v, as a texture's y runs down. `useEvenPart` relies on
    // this order, in which corners 0 and 2 are opposite.
    mQuads.push_back({{{corners[0].x, corners[0].y, color, uv.x, bottom},
                       {corners[1].x, corners[1].y, color, right, bottom},
                       {corners[2].x, corners[2].y, color, right, uv.y},
                       {corners[3].x, corners[3].y, color, uv.x, uv.y}}});
}

void Renderer::grid(const Texture& texture, const Lines& x, const Lines& y, const Lines& u, const Lines& v,
                    const Transform& world, const Shade& shade, Blend blend)
{
    std::array<Point, 4> outline;
    if (shade.a <= 0 || !place({x[0], y[0], x[3] - x[0], y[3] - y[0]}, world, outline) || !isReady(texture))
        return;
    use(texture.page(), texture.isOnSharedPage(), blend);
    // Upright ones keep to whole pixels, which leaves thin frames sharp.
    const bool upright = world.b == 0 && world.c == 0;
    const uint32_t color = packed(shade);
    Corner corners[4][4];
    for (size_t row = 0; row < 4; ++row)
        for (size_t column = 0; column < 4; ++column) {
            Point at = toPixels(world({x[column], y[row]}));
            // Each of the sixteen corners is rounded once and shared by its neighbours, so
            // rounding opens no gaps between the quads.
            if (upright)
                at = {std::round(at.x), std::round(at.y)};
            corners[row][column] = {at.x, at.y, color, (texture.pageOrigin().x + u[column]) / texture.pageSize().width,
                                    (texture.pageOrigin().y + v[row]) / texture.pageSize().height};
        }
    for (size_t row = 0; row < 3; ++row)
        for (size_t column = 0; column < 3; ++column) {
            // A frame without a border on some side has strips of no size, which are left out.
            if (x[column] == x[column + 1] || y[row] == y[row + 1])
                continue;
            const Corner *lower = &corners[row][column], *upper = &corners[row + 1][column];
            mQuads.push_back({lower[0], lower[1], upper[1], upper[0]});
            useEvenPart(texture);
        }
}

void Renderer::triangles(const Texture& texture, std::span<const Vertex> vertices, const Transform& world,
                         const Shade& shade, Blend blend)
{
    if (vertices.size() < 3 || shade.a <= 0 || !isReady(texture))
        return;
    use(texture.page(), texture.isOnSharedPage(), blend);
    const auto corner = [&](const Vertex& vertex) {
        const Point at = toPixels(world(vertex.position));
        Shade own = shade;
        own.a *= vertex.alpha;
        return Corner{at.x, at.y, packed(own), (texture.pageOrigin().x + vertex.texture.x) / texture.pageSize().width,
                      (texture.pageOrigin().y + vertex.texture.y) / texture.pageSize().height};
    };
    // A triangle is stored as a quad whose last corner is doubled, so the second of its two
    // triangles is empty and it fits the common indices. Vertices left over after the last full
    // three are ignored: seven make two triangles.
    for (size_t i = 0; i + 2 < vertices.size(); i += 3) {
        const Corner last = corner(vertices[i + 2]);
        mQuads.push_back({corner(vertices[i]), corner(vertices[i + 1]), last, last});
    }
}

// --- Clipping ---

PixelBox Renderer::boxInPixels(const Rect& box) const
{
    // The box's upper edge becomes the smaller y in pixels, so high and low change places for top
    // and bottom.
    const Point low = toPixels({box.x, box.y}), high = toPixels({box.x + box.width, box.y + box.height});
    return {low.x, high.y, high.x, low.y};
}

void Renderer::pushClip(const Rect& worldBox)
{
    const PixelBox box = boxInPixels(worldBox);
    // Stored already cut to the clip in force, so a nested box can only shrink what is seen, and
    // popping needs just the entry below. Whole pixels lose nothing when `send` converts them to
    // integers.
    mClips.push_back(
        mSeen.within({std::round(box.left), std::round(box.top), std::round(box.right), std::round(box.bottom)}));
    useClip();
}

void Renderer::popClip()
{
    if (mClips.empty())
        return;
    mClips.pop_back();
    useClip();
}

void Renderer::useClip()
{
    mSeen = mClips.empty() ? PixelBox{0, 0, mPixels.width, mPixels.height} : mClips.back();
}

bool Renderer::isOutside(const Rect& worldBox) const
{
    const PixelBox box = boxInPixels(worldBox);
    // Boxes that only touch the visible area count as outside, as they share no pixel with it.
    return box.left >= mSeen.right || box.right <= mSeen.left || box.top >= mSeen.bottom || box.bottom <= mSeen.top;
}
