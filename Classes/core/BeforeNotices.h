#pragma once

/// A result, a question, a battle: what has to be seen to its end before the notices begin. Whatever stands on the
/// scene itself can be one.
class BeforeNotices
{
public:
    virtual bool holdsNotices() const { return true; }
    /// It sends one request after the other: a finished mission, too, is told at its end.
    virtual bool sendsRound() const { return false; }

protected:
    ~BeforeNotices() = default;
};
