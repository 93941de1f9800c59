#pragma once

#include "engine/objects/Callback.h"

#include <string>

/// Notices by name, told at once and to everyone who listens; listeners may come and go meanwhile.
class Notices
{
public:
    void listen(const std::string& name, const Callback<Object*>& callback);
    void ignore(const std::string& name, const Object* target);
    void post(const std::string& name, Object* object);
};

Notices& notices();

inline constexpr const char* kNodeEntered = "node_enter";
inline constexpr const char* kNodeLeft = "node_exit";
