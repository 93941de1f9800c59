#include "core/Addresses.h"

#include "engine/services/Settings.h"

namespace
{
std::string practiceBase = "http://127.0.0.1:9";

struct Place {
    const char* setting;
    const char* onPractice;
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
    return own.empty() ? practiceBase + place.onPractice : own;
}

void setPracticeServer(const std::string& base)
{
    practiceBase = base;
}
