#pragma once

#include <functional>

/// Hands work from any thread to the main one; it runs at its place in the next frame.
void onMainThread(std::function<void()> work);
/// Called by the frame loop.
void drainMainQueue();
