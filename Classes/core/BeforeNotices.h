#pragma once

/// A result, a question, a battle: what has to be seen to its end before the notices begin. Whatever stands on the scene
/// itself can be one.
class BeforeNotices
{
public:
    virtual bool holdsNotices() const { return true; }

protected:
    ~BeforeNotices() = default;
};
