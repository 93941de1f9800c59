#pragma once

#include "engine/drawing/Occlusion.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Geometry.h"

#include <array>
#include <optional>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

struct SDL_Rect;
struct SDL_Renderer;
struct SDL_Window;

/// Collects the quads and triangles of a picture. At its end it leaves out what is covered, and hands those of one page
/// and blend to the graphics card together.
class Renderer
{
public:
    /// Without a window: off screen. Tests that look at no picture open nothing.
    bool open(SDL_Window* window, int width, int height);
    void close();
    bool isOpen() const { return mRenderer; }
    SDL_Renderer* handle() const { return mRenderer; }
    /// Pictures and colours carry their opacity already. Only the software renderer wants them straight.
    bool isPremultiplied() const { return mPremultiplied; }
    SDL_Texture* makeTexture(int width, int height) const;
    bool fillTexture(SDL_Texture* texture, const SDL_Rect& area, const void* rgba);
    /// A part of a picture that has one opacity all over, in its points. Solid, it hides what lies below unless it is
    /// faded; clear, it needn't be drawn.
    struct EvenPart {
        Rect box;
        bool solid = false;
    };
    /// An empty one takes the mark back.
    void mark(const Texture& texture, const EvenPart& part);
    void destroyTexture(SDL_Texture* texture) const;

    void begin(Size pixels, float pixelScale);
    /// A window that shows the same already is left alone. While nobody touches it (`isCalm`), it is drawn every third
    /// time if something only fades or blinks, or if little moves. Off screen all is drawn.
    void end(bool isCalm = false);
    /// The next picture is drawn in any case: the window has lost its own, or the player looks closely.
    void drawAnew() { mIsStale = true; }
    /// The picture just drawn, as a PNG file.
    bool save(const std::string& path);
    /// Pixels per point of the window.
    float pixelScale() const { return mPixelScale; }

    struct Vertex {
        Point position; // in the node's points
        Point texture;  // in the texture's points, y down
        float alpha = 1;
    };

    /// `rect` of the texture over `target` in the node's points; a negative width or height of `rect` mirrors it.
    void quad(const Texture& texture, const Rect& rect, const Rect& target, const Transform& world, const Shade& shade,
              Blend blend);
    /// Three by three quads that share their corners: no seams at any scale. `x` and `y` in the node's points, `u` and
    /// `v` in the texture's; `y` and `v` go the same way, from the lower edge up.
    using Lines = std::array<float, 4>;
    void grid(const Texture& texture, const Lines& x, const Lines& y, const Lines& u, const Lines& v,
              const Transform& world, const Shade& shade, Blend blend);
    void triangles(const Texture& texture, std::span<const Vertex> vertices, const Transform& world, const Shade& shade,
                   Blend blend);
    void fill(const Rect& target, const Transform& world, const Shade& shade, Blend blend = Blend::Normal);

    /// All that is drawn until the next call blends like this, whatever it asks for itself; none ends it.
    void setCommonBlend(std::optional<Blend> blend) { mCommonBlend = blend; }
    std::optional<Blend> commonBlend() const { return mCommonBlend; }

    /// Draws only inside the box (window points) until it is popped; boxes within boxes intersect.
    void pushClip(const Rect& worldBox);
    void popClip();
    /// Nothing of the box (window points) would be seen.
    bool isOutside(const Rect& worldBox) const;
    /// For the latest picture: none when it wasn't drawn.
    int drawCalls() const { return mDrawCalls; }
    /// In the latest picture that was drawn.
    int quads() const { return static_cast<int>(mShownQuads.size()); }

private:
    /// Everything that quads must have in common to be drawn together.
    struct BatchState {
        SDL_Texture* page = nullptr; // none: a large plain area
        bool shared = false;         // the page holds many pictures, and a white spot for plain areas
        Blend blend = Blend::Normal;
        PixelBox clip;
        bool operator==(const BatchState&) const = default;
    };
    struct Batch {
        BatchState state;
        size_t first = 0; // of its quads
        bool operator==(const Batch&) const = default;
    };
    enum class Change { None, Little, Much };

    bool openOn(SDL_Window* window, const char* driver);
    static bool isReady(const Texture& texture);
    void use(SDL_Texture* page, bool shared, Blend blend);
    void useClip();
    /// How the picture differs from the one that is shown.
    Change change() const;
    void draw();
    /// Draws `mUncovered`.
    void send(const BatchState& state);
    void setBlend(const BatchState& state) const;
    /// A large picture whose pixels fall on the window's is drawn in half the time without smoothing.
    void chooseSmoothing(SDL_Texture* page) const;
    uint32_t packed(const Shade& shade) const;
    Point toPixels(Point worldPoint) const
    {
        return {worldPoint.x * mPixelScale, mPixels.height - worldPoint.y * mPixelScale};
    }
    PixelBox boxInPixels(const Rect& worldBox) const;
    /// The corners in pixels, counter-clockwise from the lower left; false when nothing of them would be seen.
    bool place(const Rect& target, const Transform& world, std::array<Point, 4>& corners) const;
    void addQuad(const std::array<Point, 4>& corners, uint32_t color, const Rect& uv);
    /// The latest quad is upright, not faded and laid over the others.
    bool mayCover() const;
    /// Drops the latest quad when it is large and clear; where it is solid, it covers.
    void useEvenPart(const Texture& texture);

    SDL_Renderer* mRenderer = nullptr;
    SDL_Window* mOwnWindow = nullptr;
    bool mPremultiplied = true;
    std::optional<Blend> mCommonBlend;
    std::vector<Quad> mQuads, mUncovered, mShownQuads;
    std::vector<Batch> mBatches, mShownBatches;
    bool mIsStale = true;      // what is shown may differ from what was drawn last
    int mLeftOut = 0;          // pictures since then
    std::vector<int> mIndices; // the same two triangles for each quad
    Occlusion mCovers;
    std::unordered_map<const Texture*, EvenPart> mEvenParts;
    std::vector<PixelBox> mClips;
    PixelBox mSeen;
    Size mPixels;
    float mPixelScale = 1;
    int mDrawCalls = 0;
};

Renderer& renderer();
