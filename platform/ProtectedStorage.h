#pragma once

#include <string>

/// Stored settings that are secrets. They lie encrypted among the others; the key is made on this device, and kept in
/// a file that only its owner can read.
namespace protectedStorage
{
/// Empty when there is none, or it can't be decrypted. A value found in the clear is written back protected.
std::string read(const std::string& name);
/// Flushed at once. What can't be encrypted isn't stored.
void write(const std::string& name, const std::string& secret);
} // namespace protectedStorage
