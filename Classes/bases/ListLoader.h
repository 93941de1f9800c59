#pragma once

#include "engine/objects/Callback.h"

/// Fills a long list one card a frame behind the loading bar. The bar goes when the list is complete, when it is
/// stopped, or with the owner that holds it.
class ListLoader : public Object
{
public:
    ~ListLoader() override { stop(); }

    /// Calls `place` with each position from 0, then `complete`. `atOnce`: in one go and without the bar, for cached
    /// cards.
    void start(int count, const Callback<int>& place, const Callback<>& complete, bool atOnce = false);
    void stop();

private:
    void step(float dt);

    int mNext = 0, mCount = 0;
    bool mShowsBar = false;
    Callback<int> mPlace;
    Callback<> mComplete;
};
