#pragma once

#include <pugixml.hpp>

#include <string>

/// Four megabytes, ten times the largest shipped file.
constexpr size_t kLargestXml = 4 << 20;

/// Says what is wrong with a text that is no XML, or that is larger or nested more deeply than any file of the game;
/// empty when it was read. Whoever reads the tree may call itself for each level. `place` gets the fault's.
std::string parseXml(pugi::xml_document& document, const std::string& text, ptrdiff_t* place = nullptr);

/// Reads a file in that way; false when it is missing or broken.
bool readXml(pugi::xml_document& document, const std::string& name);
