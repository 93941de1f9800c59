#pragma once

#include <benchmark/benchmark.h>

#include <functional>

/// Milliseconds of all threads of this process: without a graphics card the driver draws on threads of its own.
double processorTime();
/// Milliseconds that the game's own thread has worked, or waited for a picture.
double gameTime();
/// Waits until the picture is really there, by reading a pixel.
void finishDrawing();
/// The game's milliseconds for `work`, none of whose triangles reach the graphics library.
double timeWithoutDriver(const std::function<void()>& work);

/// Runs the work and its floor in turns, so that a busy machine slows both alike, and reports both and their ratio.
void besideItsFloor(benchmark::State& state, const std::function<void()>& work, const std::function<void()>& floor);
/// The same report from the milliseconds of all rounds.
void reportBesideFloor(benchmark::State& state, double ours, double least);

/// The milliseconds of a picture and of its floor, as below, once.
struct PictureTimes {
    double ours = 0, floor = 0;
};
PictureTimes timePicture(const std::function<void()>& frame);

/// Measures `frame`, which draws one picture. Its floor hands the same calls to the graphics library ready-made.
/// Also reports the quads and draw calls.
void besideBareDrawing(benchmark::State& state, const std::function<void()>& frame);
