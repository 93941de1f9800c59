#pragma once

#include "engine/drawing/Renderer.h"

#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <unordered_map>
#include <vector>

struct SDL_Surface;

/// The pixels of a picture as they go into video memory, four bytes each; none when it is broken.
struct Pixels {
    std::shared_ptr<SDL_Surface> surface;
    Renderer::EvenPart even;
};

/// Facts that a picture's file tells without being decoded.
struct PictureFile {
    Size size;            // empty for what is no picture, or a larger one than any screen needs
    bool isWhole = false; // it ends as its kind ends
};
PictureFile lookAtPicture(const std::string& file, std::string_view bytes = {});

/// Decodes pictures from files on threads of its own, while the game makes its nodes or waits for a reply.
class Decoder
{
public:
    void start(const Texture& texture, const std::string& file);
    bool isExpected(const Texture& texture) const { return mExpected.contains(&texture); }
    /// Decodes here and now what nobody has begun yet.
    Pixels take(const Texture& texture);
    /// Forgets one that was not begun yet.
    void drop(const Texture& texture) { mExpected.erase(&texture); }
    void dropAll() { mExpected.clear(); }
    void stop();

    /// At once, from a file or its bytes; nothing when it isn't of the size that was `seen`.
    static Pixels decode(const std::string& file, std::string_view bytes, Size seen, bool premultiplied);
    static Pixels copy(Size size, const void* rgba, bool premultiplied);

private:
    struct Order;
    void run();

    std::unordered_map<const Texture*, std::shared_ptr<Order>> mExpected; // of the main thread
    std::vector<std::thread> mThreads;
    std::mutex mMutex; // for all below, and the orders
    std::condition_variable mChanged, mFinished;
    std::deque<std::weak_ptr<Order>> mOrders;
    bool mStopping = false;
};

Decoder& decoder();
