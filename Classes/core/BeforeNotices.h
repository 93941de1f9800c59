#pragma once

/// A mix-in for a scene's children: while one is there, a result, a question or a battle, the popups that tell levels
/// and titles wait.
class BeforeNotices
{
public:
    virtual bool holdsNotices() const { return true; }
    /// True for one that sends a request after the other: a finished mission, too, is told at its end.
    virtual bool sendsRound() const { return false; }

protected:
    ~BeforeNotices() = default;
};
