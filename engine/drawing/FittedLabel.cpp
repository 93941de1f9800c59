/*
 * Shrinks the font step by step until the text fits its room, starting over from the size that
 * setRoom remembered whenever the text changes.
 */
#include "engine/drawing/FittedLabel.h"

#include <cmath>

void FittedLabel::setRoom(float room)
{
    mRoom = room;
    mLargest = fontSize();
    fit();
}

void FittedLabel::keepWithin(float room)
{
    mIsCaption = true;
    setRoom(room);
}

void FittedLabel::setText(const std::string& text)
{
    const bool changes = text != this->text();
    Label::setText(text);
    if (changes)
        fit();
}

void FittedLabel::fit()
{
    constexpr float kSmallest = 9;
    if (mRoom <= 0 || (mIsCaption && dimensions().width > 0))
        return;
    // Begins at the largest size again, or a shorter text would stay small; from 20.5 the next
    // size tried is 20.
    if (fontSize() != mLargest)
        setFontSize(mLargest);
    const auto needed = [&] {
        return dimensions().width > 0 ? static_cast<float>(lines()) * fontSize() * kLineHeight : contentSize().width;
    };
    // Whole sizes only: each size has letters of its own.
    while (needed() > mRoom && fontSize() > kSmallest)
        setFontSize(std::ceil(fontSize()) - 1);
}
