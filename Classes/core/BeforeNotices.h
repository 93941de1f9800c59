#pragma once

/// A result, a question, a battle: what has to be seen to its end before the notices begin. Whatever stands on the scene
/// itself can be one.
class BeforeNotices
{
public:
    virtual bool holdsNotices() const { return true; }
    /// Also the popup of a finished mission, which otherwise opens over whatever there is.
    virtual bool holdsMissions() const { return false; }

protected:
    ~BeforeNotices() = default;
};
