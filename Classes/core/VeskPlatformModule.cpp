/*
 * Turns the game's requests to the phone into named calls on the Java layer and hands back the
 * answers. The one instance keeps the market, channel and race once they are learned, and the
 * channel depends on the market. The web notice also uses the settings, where the day it was put
 * away is stored, so that it stays closed for the rest of that day.
 */
#include "core/VeskPlatformModule.h"

#include "core/OwnEmpire.h"
#include "core/Session.h"
#include "core/Store.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "engine/time/SteadyClock.h"
#include "platform/JavaLayer.h"

#include <algorithm>
#include <cctype>

namespace
{
constexpr const char* kWebNoticeDate = "key_web_notice_date";

/// "market" of "Market://details"; empty for a path.
std::string schemeOf(const std::string& link)
{
    std::string scheme;
    // The character functions need values in the range of unsigned char; a plain char may be
    // negative for letters outside ASCII.
    for (const unsigned char letter : link) {
        if (letter == ':')
            return scheme;
        // A character that no scheme can hold ends the search: "pages/a:b" stops at the slash,
        // before its colon is seen.
        if (!std::isalnum(letter) && letter != '+' && letter != '-' && letter != '.')
            break;
        scheme += static_cast<char>(std::tolower(letter));
    }
    return "";
}
} // namespace

VeskPlatformModule* VeskPlatformModule::getInstance()
{
    static VeskPlatformModule instance;
    return &instance;
}

void VeskPlatformModule::moduleFunc(const std::string& method)
{
    java().call(method);
}

bool VeskPlatformModule::isNetworkConnected()
{
    return java().askNumber("javaIsNetworkConnected") != 0;
}

std::string VeskPlatformModule::getDeviceInfo()
{
    return java().call("javaGetLoginInfo");
}

void VeskPlatformModule::openUrl(const std::string& url)
{
    constexpr std::string_view kUnsafe[] = {"", "file", "content", "data", "intent", "javascript", "vbscript"};
    // schemeOf returns small letters, so "FILE:" is caught by "file".
    if (std::ranges::count(kUnsafe, schemeOf(url)) > 0)
        logLine("A link that stays closed: %s", url.c_str());
    else
        java().call("javaOpenUrl", {url});
}

// --- Edition and player ---

int VeskPlatformModule::getMarketType()
{
    // 0 stands for not known yet, so an answer of 0 is not kept and the next call asks again.
    if (mMarKetType == 0) {
        mMarKetType = java().askNumber("javaGetMarketType");
        traceLine("getMarketType mMarKetType=%d", mMarKetType);
    }
    return mMarKetType;
}

int VeskPlatformModule::getQsdkChannelType()
{
    // Here -1 is the mark for not asked, because 0 is a real result: it is what the other editions
    // store.
    if (mQsdkChannelType == -1) {
        mQsdkChannelType = getMarketType() == kMarketQsdk ? java().askNumber("javaGetQsdkChannelType") : 0;
        traceLine("getQsdkChannelType mQsdkChannelType=%d", mQsdkChannelType);
    }
    return mQsdkChannelType;
}

bool VeskPlatformModule::hasOwnExitDialog()
{
    return getMarketType() == kMarketQsdk && java().askNumber("javaQsdkIsShowExitDialog") == 1;
}

int VeskPlatformModule::getRaceType()
{
    // The race is read anew while info.user has content; after that the last one stays, or 0 if
    // there was none.
    if (!store("info.user").empty())
        mRaceType = ownRace();
    return mRaceType;
}

int VeskPlatformModule::getToday() const
{
    return localTime().tm_yday;
}

// --- Pages of the Java layer ---

void VeskPlatformModule::showWebNotice(const std::string& url, bool force)
{
    // The default of -1 equals no day of the year, so a notice that was never put away is shown.
    // With 41 stored, day 41 returns here and day 42 does not.
    if (!force && settings().number(kWebNoticeDate, -1) == getToday())
        return;
    mWebNoticeShown = true;
    mWebNoticeUrl = url;
    java().call("javaShowWebNotice", {url});
}

void VeskPlatformModule::hideWebNotice()
{
    mWebNoticeShown = false;
    java().call("javaHideWebNotice");
}

void VeskPlatformModule::setWebNoticeDateAndHide()
{
    settings().setNumber(kWebNoticeDate, getToday());
    hideWebNotice();
}

void VeskPlatformModule::showOfferwall(const std::string& text)
{
    java().call("javaShowOfferwall", {session().serverType, text});
}

void VeskPlatformModule::showPartnerNotice(const std::string& text, int number)
{
    java().call("javaShowPartnerNotice", {session().serverType, number, text});
}

// --- Analytics ---

void VeskPlatformModule::analyticPurchase(int priceCents, int itemCode)
{
    // Cents become dollars: 499 is sent as 4.99. Dividing by 100.0 keeps the fraction that integer
    // division would drop.
    java().call("javaSingularRevenue",
                {"USD", priceCents / 100.0, itemCode, session().serverId, static_cast<int>(ownEmpireId()), ownLevel()});
}

void VeskPlatformModule::analyticEvent(const std::string& name, const std::string& label, int value)
{
    java().call("javaSingularEvent",
                {name, label, value, session().serverId, static_cast<int>(ownEmpireId()), ownLevel()});
}

void VeskPlatformModule::analyticLevelAchieved(int level)
{
    if (level == 15 || level == 20 || level == 25 || level == 30)
        analyticEvent(format("level_up_%d", level), "", 0);
}

void VeskPlatformModule::analyticTutorialCompletion()
{
    analyticEvent("tutorial_complete", "", 0);
}
