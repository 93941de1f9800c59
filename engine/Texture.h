#pragma once

#include "engine/Geometry.h"
#include "engine/Object.h"

#include <string>
#include <string_view>
#include <unordered_map>

struct SDL_Surface;
struct SDL_Texture;

/// A picture in video memory. Small ones share a page with others; its own points go from (0, 0), top left, to `size`.
class Texture : public Object {
public:
    ~Texture() override;
    Size size() const { return mSize; }
    const std::string& path() const { return mPath; }

    /// The page it lies on, and where.
    SDL_Texture* page() const { return mPage; }
    Point pageOrigin() const { return mPageOrigin; }
    Size pageSize() const { return mPageSize; }

private:
    friend class Textures;
    std::string mPath;
    Size mSize, mPageSize;
    Point mPageOrigin;
    SDL_Texture* mPage = nullptr;
    int mPageIndex = -1; // -1: a page of its own
};

/// All loaded pictures, by path. A missing or broken file gives null and one log line.
class Textures {
public:
    Texture* load(const std::string& path);
    Texture* fromBytes(const std::string& key, std::string_view bytes);
    /// Straight pixels, four bytes each, not premultiplied.
    Texture* fromPixels(const std::string& key, int width, int height, const void* rgba);
    void dropUnused();
    void drop(const std::string& path);
    /// Reads every picture again from its file; nodes keep their textures.
    void reloadAll();
    void clear();

private:
    Texture* add(const std::string& key, SDL_Surface* surface);
    bool place(Texture* texture, SDL_Surface* surface);
    std::unordered_map<std::string, Ref<Texture>> mTextures;
};

Textures& textures();

/// A picture, or a cut-out of one.
struct Frame {
    Ref<Texture> texture;
    Rect rect; // in the texture's points, y down
    explicit operator bool() const { return texture; }
};

/// The named cut-outs of sprite sheets.
class Frames {
public:
    /// Reads a sheet's property list and its picture; cheap when it has been read before.
    bool load(const std::string& sheet, const std::string& image);
    /// Empty when no loaded sheet has it.
    Frame find(const std::string& name) const;
    void clear();

private:
    std::unordered_map<std::string, Frame> mFrames;
    std::unordered_map<std::string, bool> mSheets;
};

Frames& frames();
