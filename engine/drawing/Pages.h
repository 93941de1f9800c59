#pragma once

#include "engine/scene/Geometry.h"

#include <vector>

struct SDL_Texture;

/// The large textures that small pictures and all glyphs share, so that many are drawn in one go.
///
/// Each page is cut into shelves of one height; pictures stand side by side on them.
class Pages
{
public:
    static constexpr int kSide = 2048;
    /// Larger pictures get a texture of their own.
    static constexpr int kLargest = 512;

    struct Place {
        int page = -1;
        int x = 0, y = 0, width = 0, height = 0;
        explicit operator bool() const { return page >= 0; }
    };

    /// None when no further page can be had.
    Place take(int width, int height);
    /// Whole pages go once they are empty.
    void give(const Place& place);
    SDL_Texture* texture(int page) const { return mPages[static_cast<size_t>(page)].texture; }
    /// A page for plain areas.
    SDL_Texture* any();
    /// The textures went together with the graphics device.
    void forget() { mPages.clear(); }

    /// In the middle of a white spot that every page has, so that plain areas need no texture of their own.
    static constexpr float kWhite = 2;

private:
    struct Span {
        int x, width;
    };
    struct Shelf {
        int y, height;
        std::vector<Span> free;
    };
    struct Page {
        SDL_Texture* texture = nullptr;
        std::vector<Shelf> shelves;
        int top = 0, pictures = 0;
    };

    bool open(Page& page);
    static bool fits(Page& page, int width, int height, int tallest, Place& place);

    std::vector<Page> mPages;
};

Pages& pages();
