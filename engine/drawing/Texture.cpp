#include "engine/drawing/Texture.h"

#include "engine/drawing/Fonts.h"
#include "engine/drawing/Renderer.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/PropertyList.h"

#include <SDL.h>
#include <SDL_image.h>

#include <cstdio>
#include <cstring>
#include <filesystem>
#include <span>

namespace
{
using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

int64_t timeOf(const std::string& file)
{
    std::error_code error;
    const auto time = std::filesystem::last_write_time(file, error);
    return error ? 0 : static_cast<int64_t>(time.time_since_epoch().count());
}

/// Opened here: on a phone SDL looks for a file that is missing through an activity of its own.
SDL_RWops* openFile(const std::string& path)
{
    std::FILE* file = std::fopen(path.c_str(), "rb");
    return file ? SDL_RWFromFP(file, SDL_TRUE) : nullptr;
}

/// Of a PNG or JPEG, from its first bytes: a few of them can ask for gigabytes of pixels. Empty for any other file.
Size sizeFromHeader(SDL_RWops* source)
{
    uint8_t head[24] = {};
    const auto read = [&](int64_t from, size_t count) {
        return SDL_RWseek(source, from, RW_SEEK_SET) == from && SDL_RWread(source, head, 1, count) == count;
    };
    const auto number = [&](int at) { return head[at] << 8 | head[at + 1]; };
    if (read(0, 24) && std::memcmp(head, "\x89PNG\r\n\x1a\n", 8) == 0 && std::memcmp(head + 12, "IHDR", 4) == 0)
        return {number(16) * 65536.0f + number(18), number(20) * 65536.0f + number(22)};
    if (head[0] != 0xff || head[1] != 0xd8)
        return {};
    for (int64_t part = 2; read(part, 9) && head[0] == 0xff; part += 2 + number(2)) {
        const int kind = head[1];
        if (kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc) // the frame's header
            return {static_cast<float>(number(7)), static_cast<float>(number(5))};
        if (kind < 0xc0 || (kind >= 0xd0 && kind <= 0xd9)) // these have no length
            return {};
    }
    return {};
}

/// Larger ones than any screen needs count as broken, wherever they come from.
bool isFit(Size size)
{
    constexpr float kLongestSide = 4096, kMostPixels = 4 << 20;
    return size.width >= 1 && size.height >= 1 && std::max(size.width, size.height) <= kLongestSide &&
           size.width * size.height <= kMostPixels;
}

void premultiply(std::span<uint8_t> pixels)
{
    for (size_t i = 0; i < pixels.size(); i += 4) {
        const int alpha = pixels[i + 3];
        if (alpha == 255)
            continue;
        for (size_t part = i; part < i + 3; ++part)
            pixels[part] = static_cast<uint8_t>((pixels[part] * alpha + 127) / 255);
    }
}

/// A box around the picture's middle that is solid or clear all over, even when it is smoothed; may be empty.
Renderer::EvenPart evenMiddle(int width, int height, const uint32_t* pixels)
{
    int left = width / 2, top = height / 2, right = left + 1, bottom = top + 1;
    const uint32_t alpha = pixels[top * width + left] >> 24;
    if (alpha != 0 && alpha != 255)
        return {};
    const auto isEven = [&](int x0, int y0, int x1, int y1) {
        if (x0 < 0 || y0 < 0 || x1 > width || y1 > height)
            return false;
        for (int y = y0; y < y1; ++y)
            if (!std::all_of(pixels + y * width + x0, pixels + y * width + x1,
                             [alpha](uint32_t pixel) { return pixel >> 24 == alpha; }))
                return false;
        return true;
    };
    if (isEven(0, 0, width, height))
        return {{0, 0, static_cast<float>(width), static_cast<float>(height)}, alpha != 0};
    for (bool grows = true; std::exchange(grows, false);) {
        if (isEven(left - 1, top, left, bottom))
            --left, grows = true;
        if (isEven(right, top, right + 1, bottom))
            ++right, grows = true;
        if (isEven(left, top - 1, right, top))
            --top, grows = true;
        if (isEven(left, bottom, right, bottom + 1))
            ++bottom, grows = true;
    }
    return {{left + 1.0f, top + 1.0f, right - left - 2.0f, bottom - top - 2.0f}, alpha != 0};
}

/// The picture with its outermost pixels repeated once all around, so that smoothing never shows a neighbour.
std::vector<uint32_t> framed(int width, int height, const uint32_t* pixels)
{
    const int row = width + 2;
    std::vector<uint32_t> result(static_cast<size_t>(row * (height + 2)));
    for (int y = 0; y < height + 2; ++y) {
        const uint32_t* from = pixels + static_cast<ptrdiff_t>(std::clamp(y - 1, 0, height - 1)) * width;
        uint32_t* to = result.data() + static_cast<ptrdiff_t>(y) * row;
        to[0] = from[0];
        std::copy(from, from + width, to + 1);
        to[width + 1] = from[width - 1];
    }
    return result;
}
} // namespace

// --- One picture ---

Texture::Texture()
{
    textures().mAlive.insert(this);
}

Texture::~Texture()
{
    leavePage();
    renderer().mark(*this, {});
    textures().mAlive.erase(this);
}

void Texture::leavePage()
{
    if (mPlace)
        pages().give(mPlace);
    else if (mPage)
        renderer().destroyTexture(mPage);
    mPlace = {};
    mPage = nullptr;
}

// --- All pictures ---

Textures& textures()
{
    static Textures& instance = [&]() -> Textures& {
        files().addCache([] { textures().clear(); });
        return *new Textures; // outlives whatever static holds a picture
    }();
    return instance;
}

Texture* Textures::load(const std::string& path)
{
    if (path.empty())
        return nullptr;
    const std::string file = files().resolve(path);
    if (const auto known = mTextures.find(file); known != mTextures.end())
        return known->second;
    Texture* texture = create<Texture>();
    texture->mPath = path;
    if (!read(*texture, file)) {
        logLine("Picture %s can't be loaded", path.c_str());
        return nullptr;
    }
    mTextures[file] = texture;
    return texture;
}

Texture* Textures::fromBytes(const std::string& key, std::string_view bytes)
{
    Texture* texture = create<Texture>();
    texture->mPath = key;
    texture->mBytes = bytes;
    if (!read(*texture, {})) {
        logLine("The bytes of %s are no picture", key.c_str());
        return nullptr;
    }
    mTextures[files().resolve(key)] = texture;
    return texture;
}

Texture* Textures::fromPixels(const std::string& key, int width, int height, const void* rgba)
{
    if (width <= 0 || height <= 0 || !rgba)
        return nullptr;
    Texture* texture = create<Texture>();
    texture->mPath = key;
    texture->mBytes.assign(static_cast<const char*>(rgba),
                           static_cast<size_t>(width) * static_cast<size_t>(height) * 4);
    texture->mSize = {static_cast<float>(width), static_cast<float>(height)};
    texture->mRaw = true;
    read(*texture, {});
    mTextures[files().resolve(key)] = texture;
    return texture;
}

Texture* Textures::loose(int width, int height, const void* rgba)
{
    Texture* texture = create<Texture>();
    texture->mSize = {static_cast<float>(width), static_cast<float>(height)};
    if (renderer().isOpen())
        place(*texture, width, height, rgba);
    return texture;
}

bool Textures::read(Texture& texture, const std::string& file)
{
    texture.mFileTime = file.empty() ? 0 : timeOf(file);
    if (texture.mRaw) {
        const int width = static_cast<int>(texture.mSize.width), height = static_cast<int>(texture.mSize.height);
        const Surface raw(SDL_CreateRGBSurfaceWithFormatFrom(texture.mBytes.data(), width, height, 32, width * 4,
                                                             SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
        return raw && take(texture, raw.get());
    }
    const std::unique_ptr<SDL_RWops, int (*)(SDL_RWops*)> source(
        texture.mBytes.empty() ? openFile(file)
                               : SDL_RWFromConstMem(texture.mBytes.data(), static_cast<int>(texture.mBytes.size())),
        SDL_RWclose);
    const Size size = source ? sizeFromHeader(source.get()) : Size();
    if (!isFit(size))
        return false;
    if (!renderer().isOpen() && texture.mBytes.empty()) { // nothing more is needed while nothing is drawn
        texture.mSize = size;
        return true;
    }
    SDL_RWseek(source.get(), 0, RW_SEEK_SET);
    const Surface surface(IMG_Load_RW(source.get(), 0), SDL_FreeSurface);
    return surface && take(texture, surface.get());
}

bool Textures::take(Texture& texture, SDL_Surface* surface)
{
    if (surface->w <= 0 || surface->h <= 0)
        return false;
    texture.mSize = {static_cast<float>(surface->w), static_cast<float>(surface->h)};
    if (!renderer().isOpen())
        return true;
    // Fresh memory is the dearest part of loading: pixels that were decoded in the right form stay where they are.
    const bool usable = surface->format->format == SDL_PIXELFORMAT_RGBA32 && !texture.mRaw;
    const Surface converted(usable ? nullptr : SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0),
                            SDL_FreeSurface);
    const SDL_Surface* plain = usable ? surface : converted.get();
    if (!plain || plain->pitch != plain->w * 4)
        return false;
    if (renderer().isPremultiplied())
        premultiply({static_cast<uint8_t*>(plain->pixels), static_cast<size_t>(plain->pitch) * plain->h});
    const bool placed = place(texture, plain->w, plain->h, plain->pixels);
    renderer().mark(texture, evenMiddle(plain->w, plain->h, static_cast<const uint32_t*>(plain->pixels)));
    return placed;
}

bool Textures::place(Texture& texture, int width, int height, const void* rgba)
{
    texture.leavePage();
    const auto* pixels = static_cast<const uint32_t*>(rgba);
    if (width <= Pages::kLargest && height <= Pages::kLargest)
        texture.mPlace = pages().take(width + 2, height + 2);
    if (const Pages::Place& spot = texture.mPlace) {
        const std::vector<uint32_t> content = framed(width, height, pixels);
        const SDL_Rect area{spot.x, spot.y, spot.width, spot.height};
        texture.mPage = pages().texture(spot.page);
        texture.mPageOrigin = {spot.x + 1.0f, spot.y + 1.0f};
        texture.mPageSize = {Pages::kSide, Pages::kSide};
        return renderer().fillTexture(texture.mPage, area, content.data());
    }
    texture.mPage = renderer().makeTexture(width, height);
    texture.mPageOrigin = {};
    texture.mPageSize = {static_cast<float>(width), static_cast<float>(height)};
    return texture.mPage && renderer().fillTexture(texture.mPage, {0, 0, width, height}, pixels);
}

void Textures::show(Texture& texture)
{
    if (texture.mPage || texture.mPath.empty())
        return;
    // Only one attempt for a file that has gone in the meantime: it simply isn't drawn any more.
    const Size size = texture.mSize;
    if (!read(texture, texture.mBytes.empty() ? files().resolve(texture.mPath) : "")) {
        logLine("Picture %s can't be loaded again", texture.mPath.c_str());
        texture.mPath.clear();
    }
    texture.mSize = size; // the cut-outs that nodes show were made for it
}

void Textures::dropUnused()
{
    std::erase_if(mTextures, [](const auto& entry) { return entry.second->references() == 1; });
    fonts().dropUnused();
}

void Textures::drop(const std::string& path)
{
    mTextures.erase(files().resolve(path));
}

void Textures::reloadAll()
{
    for (auto& [file, texture] : mTextures)
        if (texture->mBytes.empty() && texture->mFileTime != timeOf(file) && !read(*texture, file))
            logLine("Picture %s can't be loaded again", texture->mPath.c_str());
}

void Textures::clear()
{
    mTextures.clear();
}

void Textures::forgetPages()
{
    for (Texture* texture : mAlive) {
        texture->mPage = nullptr;
        texture->mPlace = {};
    }
    pages().forget();
    fonts().forgetPictures();
}

// --- Sheets ---

Frames& frames()
{
    static Frames& instance = [&]() -> Frames& {
        files().addCache([] { frames().clear(); });
        return *new Frames;
    }();
    return instance;
}

bool Frames::load(const std::string& sheet, const std::string& image)
{
    const std::string key = sheet + "\n" + image;
    if (const auto known = mSheets.find(key); known != mSheets.end())
        return known->second;
    bool& loaded = mSheets[key] = false;
    const Json::Value list = readPropertyList(sheet);
    const Ref<Texture> texture = list.isObject() ? textures().load(image) : nullptr;
    if (!texture || !list["frames"].isObject())
        return false;
    const Json::Value& found = list["frames"];
    for (const std::string& name : found.getMemberNames()) {
        const Json::Value& place = found[name];
        mFrames[name] = {
            texture,
            {listNumber(place, "x"), listNumber(place, "y"), listNumber(place, "width"), listNumber(place, "height")}};
    }
    return loaded = true;
}

Frame Frames::find(const std::string& name) const
{
    const auto found = mFrames.find(name);
    return found == mFrames.end() ? Frame{} : found->second;
}

void Frames::clear()
{
    mFrames.clear();
    mSheets.clear();
}
