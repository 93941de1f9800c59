/*
 * Sets up the login address and the language when the session is first made, keeps the flag that
 * the title was entered outside the object, and leads to the update page, after which the director
 * ends.
 */
#include "core/Session.h"

#include "core/Addresses.h"
#include "core/Shared.h"
#include "core/VeskPlatformModule.h"
#include "engine/scene/Director.h"
#include "engine/services/Settings.h"

#include <chrono>

namespace
{
bool titleEntered = false;
} // namespace

Session& session()
{
    return shared<Session>();
}

Session::Session() : loginBase(addressOf(Server::Login))
{
    readLanguage();
}

void Session::readLanguage()
{
    constexpr int kKoreanStore = 2;
    const std::string language = deviceLanguage();
    const bool isKorean = language == "ko" || platformModule().getMarketType() == kKoreanStore;
    // The Korean store outweighs the device: a German one gets 1 there and 3 elsewhere. A language
    // without a place here gets 0.
    languageIndex = isKorean ? 1 : language == "ru" ? 2 : language == "de" ? 3 : language == "ja" ? 4 : 0;
}

bool Session::isInitialized()
{
    return titleEntered;
}

void Session::setInitialized(bool initialized)
{
    titleEntered = initialized;
}

int64_t Session::genUUID()
{
    using namespace std::chrono;
    const int64_t micros = duration_cast<microseconds>(system_clock::now().time_since_epoch()).count();
    return micros / 1'000'000 * 1'000'000 + micros % 1000 * 1000;
}

void Session::goUpdate()
{
    platformModule().moduleFunc("javaShowUpdatePage");
    director().end();
}
