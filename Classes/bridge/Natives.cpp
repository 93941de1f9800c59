// The game's answers to calls of the Java layer. The door has checked the arguments against its table.

#include "bridge/LocalPush.h"
#include "bridge/Receipts.h"
#include "bridge/VeskModuleManager.h"
#include "core/AtStart.h"
#include "core/Dialogs.h"
#include "core/Popups.h"
#include "core/Store.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/scene/Application.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"
#include "engine/services/Sound.h"
#include "platform/JavaLayer.h"
#include "title/GameEntry.h"
#include "title/VeskTitle.h"

namespace
{
using Text = const std::string&;

/// Becomes the text or the int that a handler asks for.
struct AnyArgument {
    // Only a reference, so this must not outlive the call's arguments. native() creates it inside
    // the handler's call and doesn't keep it.
    const JavaValue& value;
    operator const std::string&() const { return value.text(); }
    operator int() const { return value.integer(); }
};

// Wraps a plain function for the Java layer. The parameter types are deduced from the function
// pointer, and the argument at each position is converted to the type the handler asks for there,
// so a handler can take only texts and ints. Lambdas need the leading + in the table below: it
// turns them into function pointers, without which the deduction fails.
template <class Result, class... Parameters> void native(const char* name, Result (*handler)(Parameters...))
{
    java().exportNative(name, [handler](const JavaArguments& arguments) {
        return [&]<size_t... Index>(std::index_sequence<Index...>)->JavaValue
        {
            // A void handler still has to answer with something, so it gives an empty JavaValue.
            if constexpr (std::is_void_v<Result>)
                return handler(AnyArgument{arguments.at(Index)}...), JavaValue();
            else
                return handler(AnyArgument{arguments.at(Index)}...);
        }
        (std::index_sequence_for<Parameters...>());
    });
}

// --- Sign-in ---

void setState(int state)
{
    moduleManager().mModuleState = state;
}

// The account id gets the provider's digit at its end: 123 becomes 1232. The names A and B are
// joined as A(B).
void setFacebookUser(Text id, Text name, Text secondName, Text token, Text code)
{
    moduleManager().setCode(code);
    moduleManager().setAccessToken(token);
    moduleManager().setFaceBookId(id + "2");
    moduleManager().setFaceBookUserName(name + "(" + secondName + ")");
}

void setGoogleUser(Text id, Text name, Text token)
{
    // The provider's digit alone would pass for an account, and a guest's empire would be linked to it.
    moduleManager().setGameCenterInfo(name, id.empty() ? "" : id + "5", id, token);
}

void setAmazonUser(Text id, Text name, Text token)
{
    moduleManager().setAmazonInfo(name, id, token);
}

// The id comes first here, but second for Amazon. With three texts the compiler wouldn't notice a
// swap.
void setQsdkUser(Text id, Text name, Text token)
{
    moduleManager().setQsdkInfo(id, name, token);
}

void setFriends(Text list)
{
    moduleManager().setFriendInfo(list, std::string());
}

// Leaving the automatic connection on could sign the player in again right after signing out.
void googleSignedOut()
{
    moduleManager().gameCenterLogout();
    moduleManager().setGameCenterAutoConnect(false);
    moduleManager().mGoogleSignedOut = true;
}

// --- Purchases ---

void showPurchaseError()
{
    // After the message the purchase is ended by the same function that answers
    // nativeSetButtonEnable.
    commonErrorPopup1("903");
    receipts::cameToNothing();
}

// --- Life cycle ---

void goTitle(int reason)
{
    // The stored login is dropped for any reason. Only reason 1 also clears the Qsdk account;
    // reason 2 keeps it and just leaves a trace, and other numbers go to the title without one.
    constexpr int kSignedOut = 1, kAccountSwitched = 2;
    VeskModuleManager& manager = moduleManager();
    storeTree().removeMember("login");
    if (reason == kSignedOut) {
        traceLine("reset setQsdkInfo");
        manager.at(SignInProvider::Qsdk) = {};
    } else if (reason == kAccountSwitched) {
        traceLine("switch account - goTitle");
    }
    // Left to the scheduler with no delay, so the change of scene doesn't happen inside the call
    // from Java.
    mainScheduler().once(Callback<float>(&manager, &VeskModuleManager::goTitle), 0);
}

void endGame()
{
    // First, while the store still holds the times that the notifications are worked out from.
    initPush();
    if (engine().isRunning()) // else the next game would end with its first frame
        director().end();
}

void videoEnded(int musicGoesOn)
{
    // The video is removed in either case; the argument only decides about the music, and 0 pauses
    // it.
    GameEntry::onRemoveVideo();
    if (!musicGoesOn)
        sound().pauseMusic();
}

const char* restartMusic()
{
    if (engine().isRunning()) // else the sound card would stay open for nobody
        VeskSound::getInstance()->playCurrentBgm();
    // The answer is the same whether or not any music was started.
    return "success";
}

void permissionDenied()
{
    // The popup in front is closed even when there is no title layer to change afterwards.
    popups().closeFront();
    if (VeskTitle* title = moduleManager().getTitleLayer())
        title->setSetButtonPermissionSetting(true);
}

// clang-format off
const AtStart kNatives([] {
    // The names are what the Java layer calls, so they can't change on this side alone. The
    // handler's own parameter list sets how many arguments are read and in which order.
    native("nativeModuleSetState",            setState);
    native("nativeModuleGetState",            +[] { return moduleManager().mModuleState; });
    native("nativeModuleRunFuncCallback",     +[] { moduleManager().runFuncCallback(); });
    native("nativeModuleRunFailFuncCallback", +[] { moduleManager().runFailFuncCallback(); });
    native("nativeModuleSetLocalUserInfo",    setFacebookUser);
    native("nativeModuleSetGoogleLoginInfo",  setGoogleUser);
    native("nativeModuleSetAmazonLoginInfo",  setAmazonUser);
    native("nativeModuleSetQsdkLoginInfo",    setQsdkUser);
    native("nativeModuleSetFriendInfo",       setFriends);
    native("nativeModuleSetToken",            +[](Text, Text) {});
    native("nativeGoogleLogout",              googleSignedOut);

    // The purchase handlers live elsewhere and are registered directly, so their signatures too
    // must keep to texts and ints.
    native("nativeRequestBuyItem",            receipts::fromGooglePlay);
    native("nativeRequestBuyItemAmazon",      receipts::fromAmazon);
    native("nativeRequestBuyItemTStore",      receipts::fromOneStore);
    native("nativeRequestBuyItemDmm",         receipts::fromDmm);
    native("nativeRequestBuyItemQsdk",        receipts::fromQsdk);
    native("nativeSetButtonEnable",           receipts::cameToNothing);
    native("nativeBackEnable",                receipts::storeHasClosed);
    native("nativeShowInAppError",            showPurchaseError);
    native("nativeShowTapjoyErrorPopup",      +[] { commonErrorPopup1("919"); });

    native("nativeModuleGoTitle",             goTitle);
    native("nativeModuleTerminate",           endGame);
    native("nativeInitPush",                  initPush);
    native("nativeOnRemoveVideo",             videoEnded);
    native("nativePlayBGM",                   restartMusic);
    native("nativeSetWebNoticeDateAndHide",   +[] { platformModule().setWebNoticeDateAndHide(); });
    // The lookup itself serves as the handler, and its result goes back as the answer.
    native("nativeGetTerm",                   term);
    native("nativePermissionDenied",          permissionDenied);
});
// clang-format on
} // namespace
