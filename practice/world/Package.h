#pragma once

#include <map>
#include <string>

/// A zip file with these files in it, as the patch host hands them out.
std::string makePackage(const std::map<std::string, std::string>& files);
