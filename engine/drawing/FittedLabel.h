#pragma once

#include "engine/drawing/Label.h"

/// A label that writes smaller while its text would be wider than its room; one that wraps, while it would be higher.
class FittedLabel : public Label
{
public:
    /// The font size that it has by now is its largest.
    void setRoom(float room);
    void setText(const std::string& text) override;

private:
    void fit();

    float mRoom = 0, mLargest = 0;
};
