#pragma once

#include <string>

/// Where the game's servers are. An address is a stored setting, else the practice server's if there is one, else
/// the shipped one.
enum class Server { Login, TestLogin, StatusPage, PatchHost, Announcements, Community };

std::string addressOf(Server server);
/// The chat of the game server at this address.
std::string chatAddressOf(const std::string& address);
/// "http://127.0.0.1:PORT/SECRET"
void setPracticeServer(const std::string& base);
