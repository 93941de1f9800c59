#pragma once

#include <string>

// The battle's sounds, by the keys of the sound table.
void playWarSound(const std::string& key);
/// False when there is no such sound.
bool preloadWarSound(const std::string& key);
void unloadWarSound(const std::string& key);
