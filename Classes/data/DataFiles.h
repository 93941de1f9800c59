#pragma once

#include <pugixml.hpp>

#include <string>

/// Reads a data file of the player's language, or the common one where the language has none.
/// False when it is missing or broken; the document then holds at most what stands before the fault.
bool loadXmlDoc(pugi::xml_document& document, const std::string& fileName);

/// Reads the league's file of the chosen server.
bool loadLeagueServerXmlDoc(pugi::xml_document& document);

/// Whether a name leads to a file of the game, patched or shipped.
bool isVeskFileExist(const std::string& path);

/// Whether a name that a server or a data file gives may go into a path: it is one, and leads out of no folder.
bool staysInFolder(const std::string& name);
