#include "startup/DeviceId.h"

#include "core/Session.h"
#include "engine/services/Settings.h"

#include <cstdint>
#include <random>
#include <utility>

namespace
{
/// The guest has an id of its own once the device's has gone to a provider's account.
constexpr const char *kDeviceId = "key_device_id", *kGuestId = "key_guest_id";
constexpr const char *kGivenAway = "key_guest_id_given_away", *kGooglesAccount = "google_guest_id";

/// Only one that this run has made is surely nobody's.
bool isNobodys = false;
bool isKept = false;
} // namespace

std::string newDeviceId()
{
    // With the 1 and a provider's digit after it, it still fits the signed 64 bits that the login server sends back.
    std::uniform_int_distribution<uint64_t> numbers(10'000'000'000'000'000, 89'999'999'999'999'999);
    std::random_device source;
    return std::to_string(numbers(source)) + "1";
}

void loadDeviceId()
{
    std::string& id = session().deviceId;
    id = settings().text(kGuestId, settings().text(kDeviceId));
    isNobodys = id.empty();
    if (isNobodys)
        settings().setText(kDeviceId, id = newDeviceId());
    isKept = settings().flush() || !isNobodys;
    takeFromGuest(settings().text(kGooglesAccount)); // earlier versions have left it to both
}

bool isDeviceIdKept()
{
    return isKept = isKept || settings().flush();
}

void giveDeviceIdToGuest()
{
    isNobodys = false;
}

void takeFromGuest(const std::string& account)
{
    if (account != session().deviceId)
        return;
    isNobodys = false;
    session().deviceId = newDeviceId();
    settings().setText(kGuestId, session().deviceId);
    isKept = settings().flush();
}

bool giveGuestsIdAway()
{
    const std::string& id = session().deviceId;
    if (settings().text(kGivenAway) == id)
        return false;
    settings().setText(kGivenAway, id);
    return settings().flush();
}

void takeGuestsIdBack()
{
    settings().remove(kGivenAway);
    settings().flush();
}

std::string idForNewAccount()
{
    if (!isNobodys)
        return newDeviceId();
    const std::string own = session().deviceId;
    takeFromGuest(own);
    return isKept ? own : newDeviceId(); // the next start would still take the device's for the guest's
}
