#pragma once

#include "engine/objects/Callback.h"

#include <string>

class Texture;

/// Pictures from outside the game, fetched in the background: they hold up no frame and no request. What isn't a
/// picture, or doesn't lie at a web address, counts as not arrived. Nobody is kept alive for an answer.
namespace pictures
{
/// Tells the picture, or null.
void fetch(const std::string& address, const Callback<Texture*>& arrived);

/// Fetches it into the writable folder, and remembers under the same name where it came from. Tells whether it did.
void keep(const std::string& name, const std::string& address, const Callback<bool>& done);
bool isKept(const std::string& name, const std::string& address);
std::string pathOf(const std::string& name);
} // namespace pictures
