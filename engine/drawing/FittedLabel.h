#pragma once

#include "engine/drawing/Label.h"

/// A label that writes smaller while its text would be wider than its room; one that wraps, while it would be higher.
class FittedLabel : public Label
{
public:
    /// The font size that it has by now is its largest.
    void setRoom(float room);
    /// The room that its frame leaves, for as long as it is one line.
    void keepWithin(float room);
    void setText(const std::string& text) override;

private:
    void fit();

    bool mIsCaption = false;
    float mRoom = 0, mLargest = 0;
};
