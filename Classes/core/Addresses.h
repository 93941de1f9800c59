#pragma once

#include <string>

/// Where the game's servers are. Each address is a stored setting; what is not set lies on the practice server.
enum class Server { Login, TestLogin, StatusPage, PatchHost, Announcements, Community };

std::string addressOf(Server server);
/// The chat of the game server at this address.
std::string chatAddressOf(const std::string& address);
/// "http://127.0.0.1:PORT/SECRET"
void setPracticeServer(const std::string& base);
