#include "engine/drawing/Renderer.h"

#include "engine/drawing/DriverAtWork.h"
#include "engine/services/Log.h"

#include <SDL.h>
#include <SDL_image.h>

namespace
{
/// How premultiplied pictures are laid over what is there, and added to it.
SDL_BlendMode premultipliedMode(Blend blend)
{
    static const SDL_BlendMode over =
        SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                   SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    static const SDL_BlendMode add =
        SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_ADD,
                                   SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_ADD);
    return blend == Blend::Additive ? add : over;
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
    close();
    const DriverAtWork driverAtWork;
    if (!window) {
        window = mOwnWindow = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_HIDDEN | SDL_WINDOW_OPENGL);
        if (!window) // no OpenGL at all
            window = mOwnWindow = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_HIDDEN);
    }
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
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, driver);
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    mRenderer = SDL_CreateRenderer(window, -1, mOwnWindow ? 0 : SDL_RENDERER_PRESENTVSYNC);
    if (!mRenderer)
        return false;
    SDL_Texture* probe = makeTexture(4, 4);
    mPremultiplied = probe && SDL_SetTextureBlendMode(probe, premultipliedMode(Blend::Normal)) == 0;
    if (probe)
        SDL_DestroyTexture(probe);
    return true;
}

void Renderer::close()
{
    const DriverAtWork driverAtWork;
    textures().forgetPages();
    if (mRenderer)
        SDL_DestroyRenderer(mRenderer);
    if (mOwnWindow)
        SDL_DestroyWindow(mOwnWindow);
    mRenderer = nullptr;
    mOwnWindow = nullptr;
    mPage = nullptr;
    mCorners.clear();
    mIndices.clear();
}

SDL_Texture* Renderer::makeTexture(int width, int height) const
{
    return SDL_CreateTexture(mRenderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
}

bool Renderer::fillTexture(SDL_Texture* texture, const SDL_Rect& area, const void* rgba) const
{
    const DriverAtWork driverAtWork; // what waits to be drawn with the texture is drawn now
    return SDL_UpdateTexture(texture, &area, rgba, area.w * 4) == 0;
}

void Renderer::markSolid(SDL_Texture* texture)
{
    SDL_SetTextureUserData(texture, texture);
}

void Renderer::destroyTexture(SDL_Texture* texture) const
{
    const DriverAtWork driverAtWork;
    SDL_DestroyTexture(texture);
}

// --- One picture ---

void Renderer::begin(Size pixels, float pixelScale)
{
    mPixels = pixels;
    mPixelScale = pixelScale;
    mDrawCalls = mQuads = 0;
    mClips.clear();
    mCommonBlend.reset();
    useClip();
    SDL_SetRenderDrawColor(mRenderer, 0, 0, 0, 255);
    SDL_RenderClear(mRenderer);
}

void Renderer::end()
{
    const DriverAtWork driverAtWork;
    flush();
    mPage = nullptr;
    SDL_RenderPresent(mRenderer);
}

bool Renderer::save(const std::string& path)
{
    if (!mRenderer)
        return false;
    const DriverAtWork driverAtWork;
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(mRenderer, &width, &height);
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
    if (!texture.page())
        textures().show(const_cast<Texture&>(texture));
    return texture.page();
}

void Renderer::use(SDL_Texture* page, bool shared, Blend blend)
{
    blend = mCommonBlend.value_or(blend);
    if (page == mPage && blend == mBlend)
        return;
    flush();
    mPage = page;
    mHasWhite = shared;
    mBlend = blend;
}

bool Renderer::covers() const
{
    return mBlend == Blend::Normal && SDL_GetTextureUserData(mPage) &&
           std::ranges::all_of(mCorners, [](const Corner& corner) { return corner.color >> 24 == 255; });
}

void Renderer::flush()
{
    if (mIndices.empty())
        return;
    if (covers())
        SDL_SetTextureBlendMode(mPage, SDL_BLENDMODE_NONE);
    else if (mPremultiplied)
        SDL_SetTextureBlendMode(mPage, premultipliedMode(mBlend));
    else
        SDL_SetTextureBlendMode(mPage, mBlend == Blend::Additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
    const Corner& first = mCorners.front();
    constexpr int kStep = sizeof(Corner);
    SDL_RenderGeometryRaw(mRenderer, mPage, &first.x, kStep, reinterpret_cast<const SDL_Color*>(&first.color), kStep,
                          &first.u, kStep, static_cast<int>(mCorners.size()), mIndices.data(),
                          static_cast<int>(mIndices.size()), sizeof(int));
    mCorners.clear();
    mIndices.clear();
    ++mDrawCalls;
}

// --- Shapes ---

uint32_t Renderer::packed(const Shade& shade) const
{
    const float alpha = std::clamp(shade.a, 0.0f, 1.0f), full = mPremultiplied ? alpha * 255 : 255;
    auto part = [](float value) { return static_cast<uint32_t>(std::clamp(value, 0.0f, 255.0f) + 0.5f); };
    return part(shade.r * full) | part(shade.g * full) << 8 | part(shade.b * full) << 16 | part(alpha * 255) << 24;
}

void Renderer::addIndices(int first, int second, int third, int fourth)
{
    const int indices[] = {first, first + second, first + third, first, first + third, first + fourth};
    mIndices.insert(mIndices.end(), std::begin(indices), std::end(indices));
    ++mQuads;
}

void Renderer::quad(const Texture& texture, const Rect& rect, const Rect& target, const Transform& world,
                    const Shade& shade, Blend blend)
{
    std::array<Point, 4> corners;
    if (shade.a <= 0 || !place(target, world, corners) || !isReady(texture))
        return;
    use(texture.page(), texture.isOnSharedPage(), blend);
    const Size page = texture.pageSize();
    const float u = (texture.pageOrigin().x + rect.x) / page.width, v = (texture.pageOrigin().y + rect.y) / page.height;
    addQuad(corners, packed(shade), {u, v, rect.width / page.width, rect.height / page.height});
}

void Renderer::fill(const Rect& target, const Transform& world, const Shade& shade, Blend blend)
{
    std::array<Point, 4> corners;
    if (shade.a <= 0 || !place(target, world, corners))
        return;
    SDL_Texture* page = mPage && mHasWhite ? mPage : pages().any();
    if (!page)
        return;
    use(page, true, blend);
    addQuad(corners, packed(shade), {Pages::kWhite / Pages::kSide, Pages::kWhite / Pages::kSide, 0, 0});
}

bool Renderer::place(const Rect& target, const Transform& world, std::array<Point, 4>& corners) const
{
    const float scale = mPixelScale;
    const Point origin = toPixels(world({target.x, target.y}));
    const Point right{world.a * target.width * scale, -world.b * target.width * scale};
    const Point up{world.c * target.height * scale, -world.d * target.height * scale};
    const float left = origin.x + std::min(right.x, 0.0f) + std::min(up.x, 0.0f);
    const float top = origin.y + std::min(right.y, 0.0f) + std::min(up.y, 0.0f);
    corners = {origin, origin + right, origin + right + up, origin + up};
    return left < mSeen.right && top < mSeen.bottom && left + std::abs(right.x) + std::abs(up.x) > mSeen.left &&
           top + std::abs(right.y) + std::abs(up.y) > mSeen.top;
}

void Renderer::addQuad(const std::array<Point, 4>& corners, uint32_t color, const Rect& uv)
{
    const int first = static_cast<int>(mCorners.size());
    const float right = uv.x + uv.width, bottom = uv.y + uv.height;
    const Corner added[] = {{corners[0].x, corners[0].y, color, uv.x, bottom},
                            {corners[1].x, corners[1].y, color, right, bottom},
                            {corners[2].x, corners[2].y, color, right, uv.y},
                            {corners[3].x, corners[3].y, color, uv.x, uv.y}};
    mCorners.insert(mCorners.end(), std::begin(added), std::end(added));
    addIndices(first, 1, 2, 3);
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
    const int first = static_cast<int>(mCorners.size());
    for (size_t row = 0; row < 4; ++row)
        for (size_t column = 0; column < 4; ++column) {
            Point at = toPixels(world({x[column], y[row]}));
            if (upright)
                at = {std::round(at.x), std::round(at.y)};
            mCorners.push_back({at.x, at.y, color, (texture.pageOrigin().x + u[column]) / texture.pageSize().width,
                                (texture.pageOrigin().y + v[row]) / texture.pageSize().height});
        }
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            if (x[static_cast<size_t>(column)] != x[static_cast<size_t>(column) + 1] &&
                y[static_cast<size_t>(row)] != y[static_cast<size_t>(row) + 1])
                addIndices(first + row * 4 + column, 1, 5, 4);
}

void Renderer::triangles(const Texture& texture, std::span<const Vertex> vertices, const Transform& world,
                         const Shade& shade, Blend blend)
{
    if (vertices.size() < 3 || shade.a <= 0 || !isReady(texture))
        return;
    use(texture.page(), texture.isOnSharedPage(), blend);
    int index = static_cast<int>(mCorners.size());
    for (const Vertex& vertex : vertices) {
        const Point at = toPixels(world(vertex.position));
        Shade own = shade;
        own.a *= vertex.alpha;
        mCorners.push_back({at.x, at.y, packed(own),
                            (texture.pageOrigin().x + vertex.texture.x) / texture.pageSize().width,
                            (texture.pageOrigin().y + vertex.texture.y) / texture.pageSize().height});
        mIndices.push_back(index++);
    }
}

// --- Clipping ---

Renderer::Box Renderer::boxInPixels(const Rect& box) const
{
    const Point low = toPixels({box.x, box.y}), high = toPixels({box.x + box.width, box.y + box.height});
    return {low.x, high.y, high.x, low.y};
}

void Renderer::pushClip(const Rect& worldBox)
{
    flush();
    const Box box = boxInPixels(worldBox);
    mClips.push_back({std::max(mSeen.left, std::round(box.left)), std::max(mSeen.top, std::round(box.top)),
                      std::min(mSeen.right, std::round(box.right)), std::min(mSeen.bottom, std::round(box.bottom))});
    useClip();
}

void Renderer::popClip()
{
    if (mClips.empty())
        return;
    flush();
    mClips.pop_back();
    useClip();
}

void Renderer::useClip()
{
    mSeen = mClips.empty() ? Box{0, 0, mPixels.width, mPixels.height} : mClips.back();
    const SDL_Rect area{static_cast<int>(mSeen.left), static_cast<int>(mSeen.top),
                        std::max(0, static_cast<int>(mSeen.right - mSeen.left)),
                        std::max(0, static_cast<int>(mSeen.bottom - mSeen.top))};
    SDL_RenderSetClipRect(mRenderer, mClips.empty() ? nullptr : &area);
}

bool Renderer::isOutside(const Rect& worldBox) const
{
    const Box box = boxInPixels(worldBox);
    return box.left >= mSeen.right || box.right <= mSeen.left || box.top >= mSeen.bottom || box.bottom <= mSeen.top;
}
