#include "engine/drawing/Decoder.h"

#include <SDL.h>
#include <SDL_image.h>

#include <cstdio>
#include <cstring>
#include <span>

namespace
{
using Source = std::unique_ptr<SDL_RWops, int (*)(SDL_RWops*)>;

/// Files are opened here: on a phone SDL looks for one that is missing through an activity of its own.
Source open(const std::string& path, std::string_view bytes)
{
    if (!bytes.empty())
        return {SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), SDL_RWclose};
    std::FILE* file = std::fopen(path.c_str(), "rb");
    return {file ? SDL_RWFromFP(file, SDL_TRUE) : nullptr, SDL_RWclose};
}

/// Larger ones than any screen needs count as broken, wherever they come from.
bool isFit(Size size)
{
    constexpr float kLongestSide = 4096, kMostPixels = 4 << 20;
    return size.width >= 1 && size.height >= 1 && std::max(size.width, size.height) <= kLongestSide &&
           size.width * size.height <= kMostPixels;
}

/// Reads from marker to marker, as the decoder does: bytes between them, and repeated 0xff, mean nothing to it. Empty
/// for a file that changes its size on the way, or that would have to be decoded again and again.
Size jpegSize(std::string_view bytes)
{
    constexpr size_t kMostScans = 100;
    const auto number = [&](size_t at) {
        return static_cast<uint8_t>(bytes[at]) << 8 | static_cast<uint8_t>(bytes[at + 1]);
    };
    Size size;
    bool hasFrame = false;
    size_t scans = 0;
    for (size_t at = 2; (at = bytes.find_first_not_of('\xff', bytes.find('\xff', at))) < bytes.size();) {
        const auto kind = static_cast<uint8_t>(bytes[at++]);
        if (kind <= 1 || (kind >= 0xd0 && kind <= 0xd7)) // these have no length
            continue;
        if (kind == 0xd9 || at + 7 > bytes.size())
            break;
        const bool isFrame = kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc;
        if (kind == 0xd8 || number(at) < 2 || (isFrame && std::exchange(hasFrame, true)) ||
            (kind == 0xda && ++scans > kMostScans))
            return {};
        if (isFrame)
            size = {static_cast<float>(number(at + 5)), static_cast<float>(number(at + 3))};
        at += static_cast<size_t>(number(at));
    }
    return size;
}

uint32_t pngNumber(const uint8_t* at)
{
    return static_cast<uint32_t>(at[0]) << 24 | static_cast<uint32_t>(at[1]) << 16 | static_cast<uint32_t>(at[2]) << 8 |
           at[3];
}

/// Goes from part to part to the last one. The decoder would go on behind the file's end for as long as a part says it
/// is, and unpacks each text, however many there are.
bool isWholePng(SDL_RWops* source, int64_t length)
{
    constexpr int64_t kSignature = 8, kAroundPart = 12;
    constexpr int kMostBesidePixels = 50;
    int besidePixels = 0;
    uint8_t head[8];
    for (int64_t at = kSignature; at + kAroundPart <= length; at += kAroundPart + pngNumber(head)) {
        const auto is = [&head](const char* name) { return std::memcmp(head + 4, name, 4) == 0; };
        if (SDL_RWseek(source, at, RW_SEEK_SET) < 0 || SDL_RWread(source, head, 1, sizeof head) != sizeof head)
            return false;
        if (is("IEND"))
            return true;
        if (!is("IDAT") && ++besidePixels > kMostBesidePixels)
            return false;
    }
    return false;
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

Pixels finish(SDL_Surface* decoded, bool premultiplied)
{
    const std::shared_ptr<SDL_Surface> surface(decoded, SDL_FreeSurface);
    if (!surface || surface->w <= 0 || surface->h <= 0 || surface->pitch != surface->w * 4)
        return {};
    if (premultiplied)
        premultiply({static_cast<uint8_t*>(surface->pixels), static_cast<size_t>(surface->pitch) * surface->h});
    return {surface, evenMiddle(surface->w, surface->h, static_cast<const uint32_t*>(surface->pixels))};
}
} // namespace

PictureFile lookAtPicture(const std::string& file, std::string_view bytes)
{
    constexpr int64_t kLargestFile = 16 << 20;
    const Source source = open(file, bytes);
    const int64_t length = source ? SDL_RWsize(source.get()) : 0;
    uint8_t head[24] = {};
    const auto read = [&](int64_t from, void* to, size_t count) {
        return SDL_RWseek(source.get(), from, RW_SEEK_SET) >= 0 && SDL_RWread(source.get(), to, 1, count) == count;
    };
    if (length < 24 || length > kLargestFile || !read(0, head, sizeof(head)))
        return {};
    Size size;
    if (std::memcmp(head, "\x89PNG\r\n\x1a\n", 8) == 0 && std::memcmp(head + 12, "IHDR", 4) == 0) {
        size = {static_cast<float>(pngNumber(head + 16)), static_cast<float>(pngNumber(head + 20))};
        return isFit(size) && isWholePng(source.get(), length) ? PictureFile{size, true} : PictureFile{};
    }
    if (head[0] == 0xff && head[1] == 0xd8) {
        std::string content(bytes.empty() ? static_cast<size_t>(length) : 0, '\0');
        if (bytes.empty() && !read(0, content.data(), content.size()))
            return {};
        size = jpegSize(bytes.empty() ? content : bytes);
    }
    if (!isFit(size))
        return {};
    return {size, read(length - 2, head, 2) && head[0] == 0xff && head[1] == 0xd9};
}

// --- Now ---

Pixels Decoder::decode(const std::string& file, std::string_view bytes, Size seen, bool premultiplied)
{
    const Source source = open(file, bytes);
    SDL_Surface* surface = source ? IMG_Load_RW(source.get(), 0) : nullptr;
    if (surface && Size(static_cast<float>(surface->w), static_cast<float>(surface->h)) != seen)
        SDL_FreeSurface(std::exchange(surface, nullptr));
    // Fresh memory is the dearest part of loading: pixels that were decoded in the right form stay where they are.
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32) {
        SDL_Surface* converted = SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0);
        SDL_FreeSurface(std::exchange(surface, converted));
    }
    return finish(surface, premultiplied);
}

Pixels Decoder::copy(Size size, const void* rgba, bool premultiplied)
{
    const int width = static_cast<int>(size.width), height = static_cast<int>(size.height);
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    if (surface)
        std::memcpy(surface->pixels, rgba, static_cast<size_t>(width) * static_cast<size_t>(height) * 4);
    return finish(surface, premultiplied);
}

// --- Beside the main thread ---

struct Decoder::Order {
    const std::string file;
    const Size seen;
    const bool premultiplied;
    enum { Waiting, AtWork, Done } state = Waiting;
    Pixels pixels;
};

Decoder& decoder()
{
    static Decoder& instance = *new Decoder; // a thread may still be at work when the process ends without a stop
    return instance;
}

void Decoder::start(const Texture& texture, const std::string& file)
{
    const auto order = std::make_shared<Order>(
        Order{.file = file, .seen = texture.size(), .premultiplied = renderer().isPremultiplied()});
    if (mThreads.empty()) {
        IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG); // otherwise each thread would do it
        const unsigned cores = std::thread::hardware_concurrency(), wanted = std::clamp(cores, 2u, 5u) - 1;
        while (mThreads.size() < wanted)
            mThreads.emplace_back(&Decoder::run, this);
    }
    {
        const std::lock_guard lock(mMutex);
        mOrders.push_back(order);
    }
    mChanged.notify_one();
    mExpected[&texture] = order;
}

Pixels Decoder::take(const Texture& texture)
{
    const auto found = mExpected.extract(&texture);
    if (!found)
        return {};
    const std::shared_ptr<Order>& order = found.mapped();
    std::unique_lock lock(mMutex);
    if (order->state == Order::Waiting) {
        order->state = Order::AtWork;
        lock.unlock();
        return decode(order->file, {}, order->seen, order->premultiplied);
    }
    mFinished.wait(lock, [&] { return order->state == Order::Done; });
    return std::move(order->pixels);
}

void Decoder::run()
{
    std::unique_lock lock(mMutex);
    while (true) {
        mChanged.wait(lock, [this] { return mStopping || !mOrders.empty(); });
        if (mStopping)
            return SDL_TLSCleanup(); // SDL itself tidies up after its own threads only
        const std::shared_ptr<Order> order = mOrders.front().lock();
        mOrders.pop_front();
        if (!order || order->state != Order::Waiting)
            continue;
        order->state = Order::AtWork;
        lock.unlock();
        Pixels pixels = decode(order->file, {}, order->seen, order->premultiplied);
        lock.lock();
        order->pixels = std::move(pixels);
        order->state = Order::Done;
        mFinished.notify_all();
    }
}

void Decoder::stop()
{
    {
        const std::lock_guard lock(mMutex);
        mStopping = true;
    }
    mChanged.notify_all();
    for (std::thread& thread : mThreads)
        thread.join();
    mThreads.clear();
    mOrders.clear();
    mStopping = false;
}
