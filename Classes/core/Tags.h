#pragma once

#include <limits>

/// The tags that the core knows children of the running scene by. From 10 to 163 a child is an open popup.
namespace tags
{
constexpr int kFirstPopup = 10, kLastPopup = 163;
constexpr int kError = 11, kOffer = 12, kServerError = 13, kRepeatBattle = 14, kWaiting = 16;
constexpr int kTutorialSpeech = 776, kTutorialArrow = 777, kStory = 19998;
} // namespace tags

/// The priority of whoever has to see a touch before any button or list does.
constexpr int kBeforeAllTouches = std::numeric_limits<int>::min() + 2;
