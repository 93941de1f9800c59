#pragma once

#include "engine/Geometry.h"
#include "engine/Texture.h"

#include <string>
#include <vector>

struct SDL_Renderer;
struct SDL_Window;

/// Collects quads and triangles of one page and blend, and hands them to the graphics card together.
class Renderer {
public:
    /// Without a window: off screen where there is no display. Tests that look at no picture open nothing.
    bool open(SDL_Window* window, int width, int height);
    void close();
    bool isOpen() const { return mRenderer; }
    SDL_Renderer* handle() const { return mRenderer; }

    void begin(Size pixels, float pixelScale);
    void end();
    /// The picture just drawn, as a PNG file.
    bool save(const std::string& path);

    struct Vertex {
        Point position; // in the node's points
        Point texture;  // in the texture's points, y down
        float alpha = 1;
    };

    /// `rect` of the texture over (0, 0) … `size` of the node.
    void quad(const Texture& texture, const Rect& rect, const Rect& target, const Transform& world, const Shade& shade, Blend blend);
    void triangles(const Texture& texture, const std::vector<Vertex>& vertices, const Transform& world, const Shade& shade, Blend blend);
    void fill(const Rect& target, const Transform& world, const Shade& shade, Blend blend = Blend::Normal);

    /// Draws only inside the box (window points) until it is popped; boxes within boxes intersect.
    void pushClip(const Rect& worldBox);
    void popClip();
    /// Nothing of the box (window points) would be seen.
    bool isOutside(const Rect& worldBox) const;
    int drawCalls() const { return mDrawCalls; }
    int quads() const { return mQuads; }

private:
    void use(SDL_Texture* page, Blend blend);
    void flush();

    SDL_Renderer* mRenderer = nullptr;
    SDL_Texture* mPage = nullptr;
    Blend mBlend = Blend::Normal;
    std::vector<float> mPositions, mCoordinates;
    std::vector<uint32_t> mColors;
    std::vector<int> mIndices;
    std::vector<Rect> mClips;
    Size mPixels;
    float mPixelScale = 1;
    int mDrawCalls = 0, mQuads = 0;
};

Renderer& renderer();
