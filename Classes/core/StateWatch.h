#pragma once

#include "core/StoredClock.h"

#include <functional>

/// Keeps a screen true while it stays open: what it was drawn from may be another after a sleep, at the end of a wait,
/// or when any reply has told more. A screen has one as a member.
class StateWatch
{
public:
    /// Runs `draw` when what `state` reads has changed. It runs again each second until `draw` has called `watch` anew,
    /// which may take a while: it may have to ask the server first.
    template <class State> void watch(const State& state, const Callback<>& draw)
    {
        begin([state, drawn = state()] { return state() != drawn; }, draw);
    }
    /// For what only the server can tell: asks it unasked while `isOld`, and `draw` follows the answer.
    void refetch(const std::function<bool()>& isOld, const StoredClock::Request& request, const Callback<>& draw)
    {
        mFetch = {draw.target(), [=] { request(draw, {}); }};
        begin(isOld, {draw.target(), [=] { request(draw, {.unasked = true}); }});
    }
    /// The same when what `state` reads has changed. Begun once, it goes on by itself; a redraw that began it anew
    /// would forget that nothing has been fetched yet.
    template <class State> void follow(const State& state, const StoredClock::Request& request, const Callback<>& draw)
    {
        const auto arrived = [=, this] {
            follow(state, request, draw);
            draw();
        };
        refetch([state, drawn = state()] { return state() != drawn; }, request, {draw.target(), arrived});
    }
    /// For a press: true when what `refetch` keeps new is old. The player then sees the new first, without delay.
    bool showsNewFirst() const;
    /// Not beneath a popup, nor while an answer is awaited that may change the screen itself.
    bool mayDraw() const;

private:
    void begin(const std::function<bool()>& isOther, const Callback<>& draw);

    std::function<bool()> mIsOther;
    Callback<> mDraw, mFetch;
    StoredClock mSeconds;
};
