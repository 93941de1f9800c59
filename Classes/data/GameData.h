#pragma once

/// Reads all texts and tables in the language of the moment: once the game's files are up to date, and again when the
/// player chooses another language. What can't be read answers with its fallbacks.
void loadGameData();
