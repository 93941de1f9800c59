#include "core/Addresses.h"

#include "engine/services/Settings.h"

namespace
{
std::string practiceBase;

struct Place {
    const char* setting;
    const char* onPractice;
    const char* shipped = ""; // what a new install asks
};

constexpr Place kPlaces[] = {
    {"login_server", "/veskglo_php"}, {"test_login_server", "/test/veskglo_php"},
    {"status_page", "/status?"},      {"patch_host", ""},
    {"announcement_storage", "/"},    {"community_page", "/community.html"},
};
} // namespace

std::string addressOf(Server server)
{
    const Place& place = kPlaces[static_cast<int>(server)];
    const std::string own = settings().text(place.setting);
    if (!own.empty())
        return own;
    return practiceBase.empty() ? place.shipped : practiceBase + place.onPractice;
}

/// A real chat listens on a port of its own on the server's host, the practice server's on the one port that it has.
/// Both speak plain WebSocket only.
std::string chatAddressOf(const std::string& address)
{
    const size_t scheme = address.find("://"), begin = scheme == std::string::npos ? 0 : scheme + 3;
    if ((address + "/").starts_with(practiceBase + "/"))
        return "ws://" + practiceBase.substr(begin);
    const bool bracketed = address[begin] == '['; // an IPv6 host has colons of its own
    const size_t end = address.find_first_of(":/", bracketed ? address.find(']', begin) : begin);
    return "ws://" + address.substr(begin, end - begin) + ":20001";
}

void setPracticeServer(const std::string& base)
{
    practiceBase = base;
}
