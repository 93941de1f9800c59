// The way from Java to the game: each exported function hands its arguments to the door's entry of the same name.

#include "platform/jni/Jni.h"

namespace
{
// Converted while Java's call is still running: a jstring is a local reference, good on this
// thread and until the native method returns.
JavaValue valueOf(JNIEnv* env, jstring text)
{
    return jni::fromJava(env, text);
}

// Takes an environment that it doesn't need, so that callOf() can treat texts and numbers alike;
// the overload is chosen by the argument's type.
JavaValue valueOf(JNIEnv*, jint number)
{
    return static_cast<int>(number);
}

// Gets the door's name from the exported one by taking what follows the last underscore:
// Java_kr_co_tolvane_Vesk_nativeBackEnable gives nativeBackEnable. A native method's own name must
// therefore hold no underscore.
template <class... Arguments>
std::function<JavaValue()> callOf(std::string_view exported, [[maybe_unused]] JNIEnv* env, Arguments... arguments)
{
    // The closure owns the name and the converted values and holds neither the environment nor a
    // Java reference, so it may run later and on another thread.
    return [method = std::string(exported.substr(exported.rfind('_') + 1)),
            values = JavaArguments{valueOf(env, arguments)...}] { return java().callNative(method, values); };
}

// The first two arguments are the exported name and the environment. Java may go on before the
// work has run, so this suits calls whose result nobody needs.
template <class... Arguments> void pass(Arguments... arguments)
{
    jni::tell(callOf(arguments...));
}

// Holds the calling Java thread until there is an answer or the wait runs out, so it is for the
// methods that return something.
template <class... Arguments> JavaValue ask(Arguments... arguments)
{
    return jni::ask(callOf(arguments...));
}
} // namespace

using S = jstring;

// clang-format off
ACTIVITY_NATIVE(void, nativeModuleSetState)(JNIEnv* env, jclass, jint a) { pass(__func__, env, a); }
ACTIVITY_NATIVE(jint, nativeModuleGetState)(JNIEnv* env, jclass) { return ask(__func__, env).integer(); }
ACTIVITY_NATIVE(void, nativeModuleRunFuncCallback)(JNIEnv* env, jclass) { pass(__func__, env); }
ACTIVITY_NATIVE(void, nativeModuleRunFailFuncCallback)(JNIEnv* env, jclass) { pass(__func__, env); }
// Java binds these functions by name alone, so nothing notices when the parameters here differ
// from the Java declaration. Their order is also what the door's entry receives.
ACTIVITY_NATIVE(void, nativeModuleSetLocalUserInfo)(JNIEnv* env, jclass, S a, S b, S c, S d, S e)
    { pass(__func__, env, a, b, c, d, e); }
ACTIVITY_NATIVE(void, nativeModuleSetGoogleLoginInfo)(JNIEnv* env, jclass, S a, S b, S c)
    { pass(__func__, env, a, b, c); }
ACTIVITY_NATIVE(void, nativeModuleSetAmazonLoginInfo)(JNIEnv* env, jclass, S a, S b, S c)
    { pass(__func__, env, a, b, c); }
ACTIVITY_NATIVE(void, nativeModuleSetQsdkLoginInfo)(JNIEnv* env, jclass, S a, S b, S c)
    { pass(__func__, env, a, b, c); }
ACTIVITY_NATIVE(void, nativeModuleSetFriendInfo)(JNIEnv* env, jclass, S a) { pass(__func__, env, a); }
ACTIVITY_NATIVE(void, nativeModuleSetToken)(JNIEnv* env, jclass, S a, S b) { pass(__func__, env, a, b); }
ACTIVITY_NATIVE(void, nativeGoogleLogout)(JNIEnv* env, jclass) { pass(__func__, env); }
ACTIVITY_NATIVE(void, nativeRequestBuyItem)(JNIEnv* env, jclass, S a, S b, jint c, S d, S e)
    { pass(__func__, env, a, b, c, d, e); }
// The number comes first here, but third in nativeRequestBuyItem and second in
// nativeRequestBuyItemDmm.
ACTIVITY_NATIVE(void, nativeRequestBuyItemAmazon)(JNIEnv* env, jclass, jint a, S b, S c)
    { pass(__func__, env, a, b, c); }
ACTIVITY_NATIVE(void, nativeRequestBuyItemTStore)(JNIEnv* env, jclass, jint a, S b, S c)
    { pass(__func__, env, a, b, c); }
ACTIVITY_NATIVE(void, nativeRequestBuyItemDmm)(JNIEnv* env, jclass, S a, jint b) { pass(__func__, env, a, b); }
ACTIVITY_NATIVE(void, nativeRequestBuyItemQsdk)(JNIEnv* env, jclass, S a, S b, S c) { pass(__func__, env, a, b, c); }
ACTIVITY_NATIVE(void, nativeSetButtonEnable)(JNIEnv* env, jclass) { pass(__func__, env); }
ACTIVITY_NATIVE(void, nativeBackEnable)(JNIEnv* env, jclass) { pass(__func__, env); }
ACTIVITY_NATIVE(void, nativeShowInAppError)(JNIEnv* env, jclass) { pass(__func__, env); }
ACTIVITY_NATIVE(void, nativeShowTapjoyErrorPopup)(JNIEnv* env, jclass) { pass(__func__, env); }
ACTIVITY_NATIVE(void, nativeModuleGoTitle)(JNIEnv* env, jclass, jint a) { pass(__func__, env, a); }
ACTIVITY_NATIVE(void, nativeModuleTerminate)(JNIEnv* env, jclass) { pass(__func__, env); }
ACTIVITY_NATIVE(S, nativeInitPush)(JNIEnv* env, jclass) { return jni::toJava(env, ask(__func__, env).text()); }
ACTIVITY_NATIVE(void, nativeOnRemoveVideo)(JNIEnv* env, jclass, jint a) { pass(__func__, env, a); }
ACTIVITY_NATIVE(S, nativePlayBGM)(JNIEnv* env, jclass) { return jni::toJava(env, ask(__func__, env).text()); }
ACTIVITY_NATIVE(void, nativeSetWebNoticeDateAndHide)(JNIEnv* env, jclass) { pass(__func__, env); }
// Both conversions happen on Java's thread: the argument before the work is handed on, the answer
// after it has come back.
ACTIVITY_NATIVE(S, nativeGetTerm)(JNIEnv* env, jclass, S a) { return jni::toJava(env, ask(__func__, env, a).text()); }
ACTIVITY_NATIVE(void, nativePermissionDenied)(JNIEnv* env, jclass) { pass(__func__, env); }
// clang-format on
