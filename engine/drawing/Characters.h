#pragma once

/// Countries write some Chinese characters differently; these follow the order in a font collection.
enum class Characters { Japanese, Korean, Simplified, Traditional };

/// Texts that are written from now on have these shapes.
void setCharacters(Characters shapes);
