/*
 * Loads pictures, brings their pixels into video memory and keeps the named cut-outs of sheets.
 * Each way into the cache goes through read(), which either leaves a file to the decoder or
 * decodes at once and hands the pixels to take() and place(). What has no page yet gets one in
 * show(), from the decoder, the file or the kept bytes. Frames hold counted references to
 * textures, so Frames::dropUnused() has to run before Textures::dropUnused() if the pictures of
 * unused sheets are to go as well.
 */
#include "engine/drawing/Texture.h"

#include "engine/drawing/Decoder.h"
#include "engine/drawing/Fonts.h"
#include "engine/drawing/Renderer.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/PropertyList.h"

#include <SDL.h>

#include <filesystem>

namespace
{
// A file whose time can't be read gives 0, so one that vanishes counts as changed once and then as
// unchanged.
int64_t timeOf(const std::string& file)
{
    std::error_code error;
    const auto time = std::filesystem::last_write_time(file, error);
    return error ? 0 : static_cast<int64_t>(time.time_since_epoch().count());
}

/// The picture with its outermost pixels repeated once all around, so that smoothing never shows a neighbour. Valid
/// until the next call: fresh memory takes longer than the copy.
const uint32_t* framed(int width, int height, const uint32_t* pixels)
{
    static std::vector<uint32_t> result;
    const int row = width + 2;
    // The buffer only grows. A picture of 4 by 3 needs 6 * 5 = 30 pixels.
    result.resize(std::max(result.size(), static_cast<size_t>(row * (height + 2))));
    for (int y = 0; y < height + 2; ++y) {
        // With a height of 3, y runs from 0 to 4 and the rows taken are 0, 0, 1, 2, 2.
        const uint32_t* from = pixels + static_cast<ptrdiff_t>(std::clamp(y - 1, 0, height - 1)) * width;
        uint32_t* to = result.data() + static_cast<ptrdiff_t>(y) * row;
        to[0] = from[0];
        std::copy(from, from + width, to + 1);
        to[width + 1] = from[width - 1];
    }
    return result.data();
}
} // namespace

// --- One picture ---

Texture::Texture()
{
    // mAlive also knows the textures outside the cache, so that forgetPages() reaches every one
    // that still has a page.
    textures().mAlive.insert(this);
}

Texture::~Texture()
{
    leavePage();
    decoder().drop(*this);
    renderer().mark(*this, {});
    textures().mAlive.erase(this);
}

void Texture::leavePage()
{
    // With a place, mPage is a shared page on which other pictures lie, so only the place is given
    // back. Without one the page belongs to this texture alone and is destroyed.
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
    // The key is the resolved path, so two names for the same file share one texture; its mPath
    // stays the name that came first.
    if (const auto known = mTextures.find(file); known != mTextures.end())
        return known->second;
    Texture* texture = create<Texture>();
    texture->mPath = path;
    // A failed picture isn't cached, so the next call tries the file again.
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
    // Only the entry is replaced: whoever holds the earlier texture goes on showing that one.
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
    // For raw pixels read() takes the size from here, as there is no file header to look at.
    texture->mSize = {static_cast<float>(width), static_cast<float>(height)};
    texture->mRaw = true;
    read(*texture, {});
    mTextures[files().resolve(key)] = texture;
    return texture;
}

Texture* Textures::loose(int width, int height, const void* rgba)
{
    // mPath stays empty, so show() passes this texture by and can't bring it back once its page is
    // forgotten.
    Texture* texture = create<Texture>();
    texture->mSize = {static_cast<float>(width), static_cast<float>(height)};
    if (renderer().isOpen())
        place(*texture, width, height, rgba);
    return texture;
}

bool Textures::read(Texture& texture, const std::string& file)
{
    const bool isOpen = renderer().isOpen(), isFile = texture.mBytes.empty();
    texture.mFileTime = isFile ? timeOf(file) : 0;
    const PictureFile found = texture.mRaw ? PictureFile{texture.mSize} : lookAtPicture(file, texture.mBytes);
    if (found.size == Size())
        return false;
    // Leaving the old page matters when a changed file is read again: show() returns at once while
    // mPage is set and would never collect the new pixels.
    if (isFile && (!isOpen || found.isWhole)) {
        texture.leavePage();
        texture.mSize = found.size;
        if (isOpen) // nothing more is needed while nothing is drawn
            decoder().start(texture, file);
        return true;
    }
    const Pixels pixels = texture.mRaw
                              ? Decoder::copy(texture.mSize, texture.mBytes.data(), renderer().isPremultiplied())
                              : Decoder::decode(file, texture.mBytes, found.size, renderer().isPremultiplied());
    renderer().mark(texture, pixels.even);
    return take(texture, pixels.surface.get());
}

bool Textures::take(Texture& texture, SDL_Surface* surface)
{
    if (!surface)
        return false;
    texture.mSize = {static_cast<float>(surface->w), static_cast<float>(surface->h)};
    // Without an open renderer the size is all that is kept; show() does the rest later.
    return !renderer().isOpen() || place(texture, surface->w, surface->h, surface->pixels);
}

bool Textures::place(Texture& texture, int width, int height, const void* rgba)
{
    texture.leavePage();
    const auto* pixels = static_cast<const uint32_t*>(rgba);
    // The two extra pixels each way are for the border of framed(): a picture of 30 by 20 takes 32
    // by 22. One that is too large, or gets no place, falls through to a texture of its own
    // without a border.
    if (width <= Pages::kLargest && height <= Pages::kLargest)
        texture.mPlace = pages().take(width + 2, height + 2);
    if (const Pages::Place& spot = texture.mPlace) {
        const SDL_Rect area{spot.x, spot.y, spot.width, spot.height};
        texture.mPage = pages().texture(spot.page);
        // The picture begins one pixel inside its place: at x 100 the border lies there and the
        // picture starts at 101.
        texture.mPageOrigin = {spot.x + 1.0f, spot.y + 1.0f};
        texture.mPageSize = {Pages::kSide, Pages::kSide};
        return renderer().fillTexture(texture.mPage, area, framed(width, height, pixels));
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
    const Size size = texture.mSize;
    // A picture that the decoder already has isn't read again. read() may itself hand the file to
    // the decoder, which is why the question is asked a second time below.
    bool isThere = decoder().isExpected(texture) || read(texture, files().resolve(texture.mPath));
    if (decoder().isExpected(texture)) {
        const Pixels pixels = decoder().take(texture);
        renderer().mark(texture, pixels.even);
        isThere = take(texture, pixels.surface.get());
    }
    // Only one attempt for a file that is broken or has gone in the meantime: it simply isn't drawn any more.
    if (!isThere) {
        logLine("Picture %s can't be loaded", texture.mPath.c_str());
        texture.mPath.clear();
    }
    texture.mSize = size; // the cut-outs that nodes show were made for it
}

void Textures::dropUnused()
{
    // A single reference is the cache's own, so nobody else holds the picture.
    std::erase_if(mTextures, [](const auto& entry) { return entry.second->references() == 1; });
    fonts().dropUnused();
}

void Textures::drop(const std::string& path)
{
    mTextures.erase(files().resolve(path));
}

void Textures::reloadAll()
{
    // read() notes the new time before it can fail, so a broken file is logged once and not tried
    // again here until it changes.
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
    // The pages are gone already, so the pointers are only cleared and nothing is given back or
    // destroyed. Path and bytes stay, and show() loads from them again.
    for (Texture* texture : mAlive) {
        texture->mPage = nullptr;
        texture->mPlace = {};
    }
    pages().forget();
    decoder().dropAll(); // another device may want other pixels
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
    // The line break keeps the two names apart: "ab" with "c" differs from "a" with "bc".
    const std::string key = sheet + "\n" + image;
    if (const auto known = mSheets.find(key); known != mSheets.end())
        return known->second;
    // The null stays if anything below fails, so a bad sheet gives false from then on without
    // being read again, until clear().
    mSheets[key] = nullptr;
    const Json::Value list = readPropertyList(sheet);
    const Ref<Texture> texture = list.isObject() ? textures().load(image) : nullptr;
    if (!texture || !list["frames"].isObject())
        return false;
    const Json::Value& found = list["frames"];
    for (const std::string& name : found.getMemberNames()) {
        const Json::Value& place = found[name];
        // Names are shared by all sheets: a later sheet replaces a cut-out of the same name.
        mFrames[name] = {
            texture,
            {listNumber(place, "x"), listNumber(place, "y"), listNumber(place, "width"), listNumber(place, "height")}};
    }
    mSheets[key] = texture;
    return true;
}

Frame Frames::find(const std::string& name) const
{
    const auto found = mFrames.find(name);
    return found == mFrames.end() ? Frame{} : found->second;
}

void Frames::dropUnused()
{
    // A texture with one sheet and five cut-outs has 6 references here and one in the cache. With
    // 7 in all it can go; an eighth means that someone still shows it.
    std::unordered_map<const Texture*, int> ours; // references: of sheets and their cut-outs
    for (const auto& [key, texture] : mSheets)
        ++ours[texture];
    for (const auto& [name, frame] : mFrames)
        ++ours[frame.texture];
    const int cached = 1;
    std::erase_if(ours,
                  [&](const auto& held) { return !held.first || held.first->references() > held.second + cached; });
    // What is left in `ours` are the textures to let go; their pointers are only compared from
    // here on.
    std::erase_if(mFrames, [&](const auto& entry) { return ours.contains(entry.second.texture); });
    std::erase_if(mSheets, [&](const auto& entry) { return ours.contains(entry.second); });
}

void Frames::clear()
{
    mFrames.clear();
    mSheets.clear();
}
