#include "core/VeskCommon.h"

#include "bases/Countdown.h"
#include "bases/Popup.h"
#include "core/Addresses.h"
#include "core/Features.h"
#include "core/VeskPlatformModule.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Director.h"
#include "engine/services/Settings.h"

#include <pugixml.hpp>

#include <chrono>

namespace
{
Ref<VeskCommon> instance;
bool titleEntered = false;

int deviceLanguageIndex()
{
    const std::string language = deviceLanguage();
    return language == "de" ? 3 : language == "ru" ? 2 : language == "ko" ? 1 : language == "ja" ? 4 : 0;
}

bool listHolds(const std::string& path, int code)
{
    const JsonView list = store(path);
    if (!list.isList())
        return false;
    for (const JsonView entry : list)
        if (entry.integer() == code)
            return true;
    return false;
}
} // namespace

VeskCommon* VeskCommon::getInstance()
{
    if (!instance)
        instance = new VeskCommon;
    return instance;
}

void VeskCommon::destroyInstance()
{
    instance = nullptr;
}

VeskCommon::VeskCommon()
    : loginBase(addressOf(Server::Login)),
      languageIndex(deviceLanguageIndex()), mHeroes{"C16000", "hero_list", "ccb/hero/VeskHeroOneSmall", {}, {}},
      mTrons{"C16100", "tron_list", "ccb/hero/VeskTronOneNew", {}, {}}
{
    constexpr int kKoreanStore = 2;
    if (VeskPlatformModule::getInstance()->getMarketType() == kKoreanStore)
        languageIndex = 1;
}

VeskCommon::~VeskCommon() = default;

bool VeskCommon::isInitialized()
{
    return titleEntered;
}

void VeskCommon::setInitialized(bool initialized)
{
    titleEntered = initialized;
}

int64_t VeskCommon::genUUID()
{
    using namespace std::chrono;
    const int64_t micros = duration_cast<microseconds>(system_clock::now().time_since_epoch()).count();
    return micros / 1'000'000 * 1'000'000 + micros % 1000 * 1000;
}

void VeskCommon::goUpdate()
{
    VeskPlatformModule::getInstance()->moduleFunc("javaShowUpdatePage");
    director().end();
}

void VeskCommon::afterChangeScene()
{
    textures().dropUnused();
}

void VeskCommon::scheduleChatTime(float interval)
{
    mainScheduler().schedule(Callback<float>(this, &VeskCommon::refreshChatTime), interval);
}

void VeskCommon::refreshChatTime(float)
{
    if (chatPopup)
        features::refreshChatServerTime();
}

// --- Callbacks that screens leave for later ---

void VeskCommon::setPostProcessCallback(const Callback<>& callback)
{
    mPostProcess = dynamic_cast<Popup*>(callback.target()) ? callback.holding() : callback;
}

void VeskCommon::afterNotices(const Callback<>& step)
{
    setPostProcessCallback(step);
    showLevelupColonyPopup();
}

void VeskCommon::runPostProcessCallback()
{
    const Callback<> callback = std::exchange(mPostProcess, {});
    callback();
    features::startPendingTutorial();
}

// --- Checks that follow the server's clock ---

bool VeskCommon::checkDailyMissionRefresh()
{
    const int hour = static_cast<int>(store("info.time").number() / 3600);
    const bool first = dailyMissionHour == 0;
    if (!first && dailyMissionHour >= hour)
        return false;
    dailyMissionHour = hour;
    return !first;
}

bool VeskCommon::checkPackageBannerRefresh()
{
    const int slot = static_cast<int>(store("info.time").number() / 300);
    if (packageBannerSlot != 0 && packageBannerSlot >= slot)
        return false;
    packageBannerSlot = slot;
    return true;
}

bool VeskCommon::checkTutorialMissionComplete()
{
    const JsonView mission = store("info.tutorial_mission");
    const int status = mission.at("status").integer();
    const bool exists = !mission.empty() && mission.at("id").id() > 0;
    tutorialCompletePending = exists && status == 2;
    if (exists && status != 1) {
        features::hideTutorialArrow();
        features::hideTutorialSpeech();
    }
    return tutorialCompletePending;
}

void VeskCommon::setExpeditionEndTime()
{
    if (store("ntf.planet").number() != 1)
        return;
    const int64_t end = store("info.time").number() + store("C02201.exped_info.left_time").number();
    settings().setNumber("key_expedition_end_time", static_cast<int>(end));
    settings().flush();
}

int VeskCommon::getExpeditionEndTime() const
{
    return settings().number("key_expedition_end_time");
}

bool VeskCommon::isCrystalPackBought(int code) const
{
    return listHolds("info.user.crystal_pack", code);
}

bool VeskCommon::isStarterPackBought(int code) const
{
    return listHolds("info.user.starter", code);
}

bool VeskCommon::isValidLevelPackage(const pugi::xml_node& package) const
{
    const int level = store("info.level.cur").integer();
    return package.child("min_lv").text().as_int() <= level && level <= package.child("max_lv").text().as_int();
}
