/*
 * Times a piece of work beside a floor, a barer way to the same end. The `__wrap_` functions stand
 * between their callers and SDL: `driverRests` makes them drop clears and triangles, and a set
 * `recording` makes them copy the triangles before passing them on. `replay` hands such a copy
 * straight to SDL, so what a frame costs beyond it is the game's own share. The switches are plain
 * globals, so recordings must not nest and drawing has to stay on one thread.
 */
#include "bench/Floor.h"

#include "engine/drawing/Decoder.h"

#include <SDL.h>

#include <ctime>

namespace
{
/// The triangles of one call to the graphics library.
struct Call {
    SDL_Rect clip;
    SDL_Texture* texture;
    SDL_BlendMode blend;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
};

using Recording = std::vector<Call>;
Recording* recording = nullptr;
bool driverRests = false;

Recording record(const std::function<void()>& frame)
{
    Recording picture;
    recording = &picture;
    frame();
    recording = nullptr;
    return picture;
}

void replay(const Recording& picture)
{
    SDL_Renderer* target = renderer().handle();
    SDL_RenderClear(target);
    for (const Call& call : picture) {
        // SDL reports an empty rectangle while clipping is off. Passing null turns it off again,
        // so the clip of the call before doesn't linger.
        SDL_RenderSetClipRect(target, SDL_RectEmpty(&call.clip) ? nullptr : &call.clip);
        if (call.texture)
            SDL_SetTextureBlendMode(call.texture, call.blend);
        else
            SDL_SetRenderDrawBlendMode(target, call.blend);
        SDL_RenderGeometry(target, call.texture, call.vertices.data(), static_cast<int>(call.vertices.size()),
                           call.indices.data(), static_cast<int>(call.indices.size()));
    }
    SDL_RenderPresent(target);
}

double milliseconds(clockid_t clock)
{
    timespec now{};
    clock_gettime(clock, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}
double waited = 0; // for pictures that other threads decode
} // namespace

extern "C" decltype(SDL_RenderGeometryRaw) __real_SDL_RenderGeometryRaw;
extern "C" decltype(SDL_RenderClear) __real_SDL_RenderClear;

extern "C" int __wrap_SDL_RenderClear(SDL_Renderer* target)
{
    return driverRests ? 0 : __real_SDL_RenderClear(target);
}

extern "C" int __wrap_SDL_RenderGeometryRaw(SDL_Renderer* target, SDL_Texture* texture, const float* xy, int xyStep,
                                            const SDL_Color* colors, int colorStep, const float* uv, int uvStep,
                                            int vertices, const void* indices, int count, int indexSize)
{
    if (driverRests)
        return 0;
    if (recording) {
        // Keeps the bare texture pointer without owning it, so the texture must outlive the last
        // replay. Vertices and indices are copied, as the caller's arrays are only lent for this
        // call.
        Call& call = recording->emplace_back(Call{.texture = texture});
        SDL_RenderGetClipRect(target, &call.clip);
        if (texture)
            SDL_GetTextureBlendMode(texture, &call.blend);
        else
            SDL_GetRenderDrawBlendMode(target, &call.blend);
        call.indices.assign(static_cast<const int*>(indices), static_cast<const int*>(indices) + count);
        for (int i = 0; i < vertices; ++i) {
            // The steps count bytes but the pointers count floats or colours of 4 bytes, hence the
            // division: with a step of 20, vertex 2 starts 40 bytes on, at float 10.
            const float *at = xy + i * xyStep / 4, *from = uv + i * uvStep / 4;
            call.vertices.push_back({{at[0], at[1]}, colors[i * colorStep / 4], {from[0], from[1]}});
        }
    }
    return __real_SDL_RenderGeometryRaw(target, texture, xy, xyStep, colors, colorStep, uv, uvStep, vertices, indices,
                                        count, indexSize);
}

// Decoder::take
extern "C" Pixels __real__ZN7Decoder4takeERK7Texture(Decoder* decoder, const Texture& texture);
extern "C" Pixels __wrap__ZN7Decoder4takeERK7Texture(Decoder* decoder, const Texture& texture)
{
    // Wall time less this thread's processor time grows only while the thread isn't running. A
    // take of 10 ms with 3 ms of work adds 7 to `waited`.
    const auto idle = [] { return milliseconds(CLOCK_MONOTONIC) - milliseconds(CLOCK_THREAD_CPUTIME_ID); };
    const double before = idle();
    Pixels pixels = __real__ZN7Decoder4takeERK7Texture(decoder, texture);
    waited += idle() - before;
    return pixels;
}

double processorTime()
{
    return milliseconds(CLOCK_PROCESS_CPUTIME_ID);
}

double gameTime()
{
    return milliseconds(CLOCK_THREAD_CPUTIME_ID) + waited;
}

void finishDrawing()
{
    uint32_t pixel = 0;
    const SDL_Rect corner{0, 0, 1, 1};
    SDL_RenderReadPixels(renderer().handle(), &corner, SDL_PIXELFORMAT_RGBA32, &pixel, 4);
}

double timeWithoutDriver(const std::function<void()>& work)
{
    // Only clears and triangles are held back; other SDL calls still run and count.
    driverRests = true;
    const double start = gameTime();
    work();
    driverRests = false;
    return gameTime() - start;
}

void besideItsFloor(benchmark::State& state, const std::function<void()>& work, const std::function<void()>& floor)
{
    work(); // fills the caches
    floor();
    double ours = 0, least = 0;
    for (auto _ : state) {
        const double start = processorTime();
        work();
        const double middle = processorTime();
        floor();
        ours += middle - start;
        least += processorTime() - middle;
    }
    reportBesideFloor(state, ours, least);
}

void reportBesideFloor(benchmark::State& state, double ours, double least)
{
    state.counters["ms"] = {ours, benchmark::Counter::kAvgIterations};
    state.counters["floor_ms"] = {least, benchmark::Counter::kAvgIterations};
    // A ratio of sums needs no division by the rounds: 100 rounds of 300 ms against 200 ms give ms
    // 3, floor_ms 2 and ratio 1.5.
    state.counters["ratio"] = ours / least;
}

PictureTimes timePicture(const std::function<void()>& frame)
{
    const Recording picture = record(frame);
    // Finishes what the recorded frame left to draw, which would otherwise be charged to `ours`.
    // That frame also fills the caches for the timed one.
    finishDrawing();
    const double start = processorTime();
    frame();
    finishDrawing();
    const double middle = processorTime();
    replay(picture);
    finishDrawing();
    return {middle - start, processorTime() - middle};
}

void besideBareDrawing(benchmark::State& state, const std::function<void()>& frame)
{
    const Recording picture = record(frame);
    state.counters["quads"] = renderer().quads();
    state.counters["calls"] = renderer().drawCalls();
    besideItsFloor(
        state, [&] { frame(), finishDrawing(); }, [&] { replay(picture), finishDrawing(); });
}
