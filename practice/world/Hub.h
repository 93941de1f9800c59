#pragma once

#include "practice/world/World.h"

/// The announcement board, its pictures and the community's page; false for any other request.
bool hubPage(const World::Settings& settings, const PracticeRequest& request, std::string& content);
