#pragma once

#include "engine/drawing/Pages.h"
#include "engine/objects/Object.h"
#include "engine/scene/Geometry.h"

#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>

struct SDL_Surface;

/// A picture. Small ones share a page of video memory with others; its own points go from (0, 0), top left, to `size`.
class Texture : public Object
{
public:
    Texture();
    ~Texture() override;
    Size size() const { return mSize; }
    /// The name it was first asked for by.
    const std::string& path() const { return mPath; }

    /// The page it lies on, and where; null while nothing is drawn.
    SDL_Texture* page() const { return mPage; }
    Point pageOrigin() const { return mPageOrigin; }
    Size pageSize() const { return mPageSize; }
    bool isOnSharedPage() const { return static_cast<bool>(mPlace); }

private:
    friend class Textures;
    void leavePage();

    std::string mPath;
    std::string mBytes;    // kept for a picture without a file, which a new graphics device needs again
    bool mRaw = false;     // `mBytes` are pixels, not a file's content
    int64_t mFileTime = 0; // when its file was written
    Size mSize, mPageSize;
    Point mPageOrigin;
    SDL_Texture* mPage = nullptr;
    Pages::Place mPlace;
};

/// All loaded pictures, by path. A missing or broken file gives null and one log line.
class Textures
{
public:
    Texture* load(const std::string& path);
    /// A picture that came as a file's content; it takes the place of an earlier one of that key.
    Texture* fromBytes(const std::string& key, std::string_view bytes);
    /// Straight pixels, four bytes each, not premultiplied.
    Texture* fromPixels(const std::string& key, int width, int height, const void* rgba);
    void dropUnused();
    void drop(const std::string& path);
    /// Reads again every picture whose file has changed; nodes keep their textures.
    void reloadAll();
    void clear();

    /// A picture outside the cache, for glyphs: premultiplied pixels.
    Texture* loose(int width, int height, const void* rgba);
    /// Puts a picture into video memory, unless it is there.
    void show(Texture& texture);
    /// The graphics device is gone, and all that lay in its memory.
    void forgetPages();

private:
    friend class Texture;
    bool read(Texture& texture, const std::string& file);
    bool take(Texture& texture, SDL_Surface* surface);
    bool place(Texture& texture, int width, int height, const void* rgba);

    std::unordered_map<std::string, Ref<Texture>> mTextures; // by full path
    std::unordered_set<Texture*> mAlive;
};

Textures& textures();

/// A picture, or a cut-out of one.
struct Frame {
    Ref<Texture> texture;
    Rect rect; // in the texture's points, y down
    explicit operator bool() const { return texture; }
    /// Shows all of the picture.
    bool isWhole() const { return texture && rect == Rect{0, 0, texture->size().width, texture->size().height}; }
    static Frame whole(Texture* texture)
    {
        return texture ? Frame{texture, {0, 0, texture->size().width, texture->size().height}} : Frame{};
    }
};

/// The named cut-outs of sprite sheets.
class Frames
{
public:
    /// Reads a sheet's property list and its picture; cheap when it has been read before.
    bool load(const std::string& sheet, const std::string& image);
    /// Empty when no loaded sheet has it.
    Frame find(const std::string& name) const;
    /// Forgets the sheets of which no cut-out is held; `Textures::dropUnused` then lets go of their pictures.
    void dropUnused();
    void clear();

private:
    std::unordered_map<std::string, Frame> mFrames;
    std::unordered_map<std::string, Ref<Texture>> mSheets; // null for one that can't be read
};

Frames& frames();
