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

// Pictures that are kept in the writable folder, each under a name. The settings remember under the same one which
// address it belongs to.

/// The name belongs to this address from now on. An empty file takes the place of what was kept under it, and stays if
/// nothing can be fetched.
void startOver(const std::string& name, const std::string& address);
/// False also when the file is gone.
bool isFrom(const std::string& name, const std::string& address);
/// Fetches the file. Tells whether there is one now.
void keep(const std::string& name, const std::string& address, const Callback<bool>& done);
bool isKept(const std::string& name);
std::string pathOf(const std::string& name);
} // namespace pictures
