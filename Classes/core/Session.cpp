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

int deviceLanguageIndex()
{
    const std::string language = deviceLanguage();
    return language == "de" ? 3 : language == "ru" ? 2 : language == "ko" ? 1 : language == "ja" ? 4 : 0;
}
} // namespace

Session& session()
{
    return shared<Session>();
}

Session::Session() : loginBase(addressOf(Server::Login)), languageIndex(deviceLanguageIndex())
{
    constexpr int kKoreanStore = 2;
    if (platformModule().getMarketType() == kKoreanStore)
        languageIndex = 1;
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
