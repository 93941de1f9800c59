#pragma once

#include <string>

class Label;
class Sprite;
struct Offer;

// Pieces that several of the store's screens draw alike.

/// The three pictures of a package. One that it doesn't name is hidden; one without a file stays as it was.
void showPackagePictures(const Offer& offer, Sprite* ground, Sprite* ornament, Sprite* banner);
/// Lays the line over a price that is anchored at its lower left corner.
void strikeOut(Sprite* line, const Label* price);
/// How wide a price's text is taken to be.
float lineWidthOf(const Label* price, float shareOfFontSize);