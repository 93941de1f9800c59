#include "startup/VeskApplication.h"

#include "core/Features.h"
#include "core/HttpGet.h"
#include "core/News.h"
#include "core/Offers.h"
#include "core/Openers.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Recharges.h"
#include "core/RepeatBattle.h"
#include "core/Session.h"
#include "core/Shared.h"
#include "core/Stage.h"
#include "core/Store.h"
#include "core/StoredClock.h"
#include "core/Tags.h"
#include "core/VeskModalLayer.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Director.h"
#include "engine/services/Sound.h"
#include "engine/time/Timelines.h"
#include "kv/ChoiceDialog.h"
#include "platform/JavaLayer.h"
#include "startup/DeviceId.h"
#include "startup/StartRecord.h"
#include "startup/VeskLoading.h"

#include <cstdlib>

namespace
{
/// Results, level-ups and the account popups: a refresh beneath them would open more.
constexpr int kBlockingPopups[] = {tags::VeskActionPopup, tags::VeskActionHeroPopup, tags::VeskLevelupColonyPopup,
                                   tags::VeskHeroLevelup, tags::AccountLinkPopup};

bool mayRefreshStatus()
{
    const Scene* scene = runningScene();
    if (!scene || ownEmpireId() == 0 || offers().inShop)
        return false;
    if (scene->tag() >= tags::kFirstBattle && scene->tag() <= tags::kLastBattle)
        return false;
    for (const int tag : kBlockingPopups)
        if (popups().hasPopup(tag))
            return false;
    return true;
}

/// Takes who was away for long to the hub: prices, lists and questions are of then, and whatever one opens from the hub
/// is of now. What is under way ends first, and what it has brought is seen.
class WayToHub : public Object
{
public:
    void begin()
    {
        mainScheduler().everyFrame({this, &WayToHub::go});
        auto* question = popups().get<ChoiceDialog>();
        if (isPlayedOn() || isBusy() || (question && question->isClosing()))
            return;
        if (question)
            question->removeFromParent();
        popups().closePopup(tags::VeskConquerRewardSelectPopup); // it holds notices back; the next visit asks it again
    }

private:
    /// A battle goes on, and so does what comes before the sign-in: neither has a top bar. An order may wait for what
    /// the shop sells.
    static bool isPlayedOn() { return !stage().mainTop || repeatBattle().autoWarOn || offers().isPurchaseAwaited(); }
    /// The shop is left first, and an account linked.
    static bool isBusy() { return offers().inShop || popups().hasPopup(tags::AccountLinkPopup); }

    void go(float)
    {
        if (!isPlayedOn()) {
            if (isBusy() || !news().areTold())
                return;
            returnToHub();
            HttpGet::getInstance()->playerIsBack();
        }
        mainScheduler().cancel({this, &WayToHub::go});
    }
};

/// Every real press sounds the same and keeps a second tap from following at once.
void pressed(Object*)
{
    playSound("sound_touch");
    waiting().disableTouchForAWhile();
}
} // namespace

void VeskApplication::fitWindow(Size pixels)
{
    const float ratio = pixels.height > 0 ? pixels.width / pixels.height : 0;
    const bool wide = ratio > 1.6388888f;
    director().setDesign({wide ? 1136.0f : 960.0f, 640},
                         ratio > 1.82f ? FitPolicy::FixedHeight : FitPolicy::FixedWidth);
}

/// The bar's texts were fitted to the room that they had before.
void VeskApplication::resized(Size pixels)
{
    fitWindow(pixels);
    features::refreshTopBar();
}

bool VeskApplication::launched()
{
    fitWindow(director().pixels());
    VeskModalLayer::watchTouches();
    touches().setBeforePress(pressed);
    setTimelineSounds([](const std::string& key) { playSound(key); });

    startRecord().begin();
    session().preloaded = false;       // another start may read other packages
    session().readLanguage();          // and the phone speak another language
    storeTree().removeMember("login"); // that of an earlier game in this process
    recharges().forget();              // and what it waited for
    loadDeviceId();
    session().serverType = 1;

    Scene* loading = VeskLoading::scene();
    if (!loading) // what ships with the game isn't there, or is damaged
        return false;
    director().run(loading);
    platformModule().moduleFunc("javaAddShortcut");
    return true;
}

void VeskApplication::background()
{
    mLeft = steadySeconds();
    sound().rest();
    startRecord().left();
}

void VeskApplication::foreground()
{
    constexpr int kLongAway = 3600; // seconds
    startRecord().cameBack();
    textures().reloadAll();
    StoredClock::catchUp();
    if (steadySeconds() - mLeft >= kLongAway)
        shared<WayToHub>().begin();
    else if (mayRefreshStatus())
        HttpGet::getInstance()->playerIsBack();
    sound().wake();
}

void VeskApplication::ended()
{
    startRecord().left();
    features::disconnectChat();
    HttpGet::getInstance()->forgetOwed();
    sound().shutDown();
}

WrapperClass* WrapperClass::getShared()
{
    static Ref<WrapperClass> instance = new WrapperClass;
    return instance;
}

void WrapperClass::playVideo(const std::string& file, bool skippable)
{
    sound().pauseMusic();
    java().call("javaPlayVideo", {file}); // its end comes back as nativeOnRemoveVideo
}
