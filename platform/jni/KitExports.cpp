// The publisher edition: its activity hands itself over, and the kit's test activity reaches the kit through us.

#include "engine/services/Log.h"
#include "platform/PublisherKit.h"
#include "platform/jni/Jni.h"

#include <algorithm>

// Java looks these functions up by package, class and method name, so the prefix has to match the
// Java side to the letter.
#define KIT_TEST_NATIVE(Result, name)                                                                                  \
    extern "C" JNIEXPORT Result JNICALL Java_com_tencent_tmgp_veskysdk_PlatformTest_##name

using jni::fromJava;
using jni::toJava;

namespace
{
// The pointer isn't checked, so getInstance() has to give an object whenever one of the natives
// below runs.
YSDKApi& theKit()
{
    return *YSDKApi::getInstance();
}

/// The first `length` bytes, as far as there are any.
std::string bytesOf(JNIEnv* env, jbyteArray array, jint length)
{
    // The length comes from Java and may not fit the array: 10 with an array of 4 bytes gives 4,
    // -1 gives none, and a null array gives none whatever the length.
    std::string bytes(array ? std::clamp<jint>(length, 0, env->GetArrayLength(array)) : 0, '\0');
    if (!bytes.empty())
        env->GetByteArrayRegion(array, 0, static_cast<jsize>(bytes.size()), reinterpret_cast<jbyte*>(bytes.data()));
    return bytes;
}

/// An object of the kit's Java side. Fields and methods that it lacks are skipped; a null object lacks them all.
struct JavaObject {
    // Neither is owned. The environment belongs to the calling thread, and the object is a local
    // reference that ends with its frame or with the native call, so a JavaObject must not be kept
    // longer.
    JNIEnv* env;
    jobject object;

    // The C++ type of the value chooses the overload and with it the type the field must have. An
    // int given for a long field finds no such field and is skipped.
    void set(const char* name, int value) const
    {
        if (const jfieldID id = field(name, "I"))
            env->SetIntField(object, id, value);
    }
    void set(const char* name, int64_t value) const
    {
        if (const jfieldID id = field(name, "J"))
            env->SetLongField(object, id, value);
    }
    void set(const char* name, const std::string& value) const
    {
        if (const jfieldID id = field(name, "Ljava/lang/String;"))
            env->SetObjectField(object, id, toJava(env, value));
    }
    // A missing field gives a null object, on which all further calls do nothing, so chains need
    // no checks in between.
    JavaObject get(const char* name, const char* type) const
    {
        const jfieldID id = field(name, type);
        return {env, id ? env->GetObjectField(object, id) : nullptr};
    }
    JavaObject ask(const char* name, const char* descriptor = "()Ljava/lang/Object;") const
    {
        const jmethodID id = method(name, descriptor);
        const jobject answer = id ? env->CallObjectMethod(object, id) : nullptr;
        // After an exception the answer means nothing, so it is replaced by null and a chain ends
        // quietly.
        return {env, jni::hasThrown(env) ? nullptr : answer};
    }
    // False also when the method is missing or throws. The arguments pass through C varargs
    // unchecked, so they must be JNI types that fit the descriptor.
    template <class... Arguments> bool holds(const char* name, const char* descriptor, Arguments... arguments) const
    {
        const jmethodID id = method(name, descriptor);
        const bool answer = id && env->CallBooleanMethod(object, id, arguments...);
        return !jni::hasThrown(env) && answer;
    }
    std::string text() const
    {
        return fromJava(env, static_cast<jstring>(ask("toString", "()Ljava/lang/String;").object));
    }

    // JNI doesn't allow asking null for its class, hence the check. A field that isn't there makes
    // Java throw, and that has to be cleared before the next JNI call.
    jfieldID field(const char* name, const char* type) const
    {
        const jfieldID id = object ? env->GetFieldID(env->GetObjectClass(object), name, type) : nullptr;
        return jni::hasThrown(env) ? nullptr : id;
    }
    jmethodID method(const char* name, const char* descriptor) const
    {
        const jmethodID id = object ? env->GetMethodID(env->GetObjectClass(object), name, descriptor) : nullptr;
        return jni::hasThrown(env) ? nullptr : id;
    }
};

/// The references made by `work` are let go after it, so that a loop never runs out of them.
template <class Work> void withOwnReferences(JNIEnv* env, Work work)
{
    // Without a frame the work is left out altogether, so a caller that loops must not count on it
    // having run. No reference made inside may be used after the frame is popped.
    if (env->PushLocalFrame(32) != JNI_OK)
        return;
    work();
    env->PopLocalFrame(nullptr);
}

void appendToken(const JavaObject& list, const kit::Token& token)
{
    JNIEnv* env = list.env;
    // Works here because Java has called us, so the lookup goes through the loader of the calling
    // class, which knows the app's classes.
    const jclass kind = env->FindClass("com/tencent/ysdk/module/user/UserToken");
    const jmethodID constructor = jni::hasThrown(env) ? nullptr : env->GetMethodID(kind, "<init>", "()V");
    if (jni::hasThrown(env) || !constructor)
        return;
    const JavaObject made{env, env->NewObject(kind, constructor)};
    if (jni::hasThrown(env))
        return;
    made.set("type", token.type);
    made.set("value", token.value);
    made.set("expiration", token.expiration);
    // Generic types are gone at run time, so the method takes a plain Object. If the list is null,
    // the token is dropped.
    list.holds("add", "(Ljava/lang/Object;)Z", made.object);
}

YSDKApi::Pairs pairsOf(const JavaObject& map)
{
    YSDKApi::Pairs pairs;
    // Made outside the loop's frames, since the iterator has to outlast each round. A null map
    // gives a null iterator, and the first round ends the loop with no pairs.
    const JavaObject entries = map.ask("entrySet", "()Ljava/util/Set;").ask("iterator", "()Ljava/util/Iterator;");
    for (bool more = true; more;) {
        more = false; // when memory is short the next line does nothing
        // Each round makes references for the entry, its class, key, value and texts, and a large
        // map would pile them up. With two entries the work runs three times: twice for a pair and
        // once to find that there is no next.
        withOwnReferences(map.env, [&] {
            const JavaObject entry =
                entries.holds("hasNext", "()Z") ? entries.ask("next") : JavaObject{map.env, nullptr};
            more = entry.object != nullptr;
            // A null key or value becomes an empty text.
            if (more)
                pairs.emplace_back(entry.ask("getKey").text(), entry.ask("getValue").text());
        });
    }
    return pairs;
}
} // namespace

extern "C" JNIEXPORT void JNICALL Java_com_tencent_tmgp_edition_Vesk_setYsdkActivity(JNIEnv*, jclass, jobject activity)
{
    traceLine("Java_com_tencent_tmgp_edition_Vesk_setYsdkActivity call %s", "");
    jni::setEditionActivity(activity);
}

// clang-format off
KIT_TEST_NATIVE(jstring, getVersion)(JNIEnv* env, jclass)           { return toJava(env, theKit().getVersion()); }
KIT_TEST_NATIVE(jstring, getChannelId)(JNIEnv* env, jclass)         { return toJava(env, theKit().getChannelId()); }
KIT_TEST_NATIVE(jstring, getRegisterChannelId)(JNIEnv* env, jclass) { return toJava(env, theKit().getRegisterChannelId()); }
KIT_TEST_NATIVE(jstring, getPf)(JNIEnv* env, jclass)                { return toJava(env, theKit().getPf()); }
KIT_TEST_NATIVE(jstring, getPfKey)(JNIEnv* env, jclass)             { return toJava(env, theKit().getPfKey()); }
KIT_TEST_NATIVE(void, login)(JNIEnv*, jclass, jint platform)        { theKit().login(platform); }
KIT_TEST_NATIVE(void, logout)(JNIEnv*, jclass)                      { theKit().logout(); }
KIT_TEST_NATIVE(jboolean, switchUser)(JNIEnv*, jclass, jboolean flag) { return theKit().switchUser(flag); }
// Does nothing, but has to exist: Java throws when it calls a native method that has no
// counterpart.
KIT_TEST_NATIVE(void, testNativeCrash)(JNIEnv*, jclass)             {}
// clang-format on

KIT_TEST_NATIVE(jboolean, isPlatformInstalled)(JNIEnv*, jclass, jint platform)
{
    return theKit().isPlatformInstalled(platform);
}

KIT_TEST_NATIVE(jstring, getPlatformAppVersion)(JNIEnv* env, jclass, jint platform)
{
    return toJava(env, theKit().getPlatformAppVersion(platform));
}

KIT_TEST_NATIVE(void, queryUserInfo)(JNIEnv*, jclass, jint platform)
{
    traceLine("queryUserInfo platform:%d", platform);
    theKit().queryUserInfo(platform);
}

// Fills the object that Java passes in and returns the kit's result beside it. The fields are
// written whatever that result is.
KIT_TEST_NATIVE(jint, getLoginRecord)(JNIEnv* env, jclass, jobject target)
{
    kit::LoginResult login;
    const int result = theKit().getLoginRecord(login);
    const JavaObject record{env, target};
    record.set("ret", login.ret);
    record.set("flag", login.flag);
    record.set("msg", login.msg);
    record.set("platform", login.platform);
    record.set("open_id", login.openId);
    record.set("pf", login.pf);
    record.set("pf_key", login.pfKey);
    // The vector must already be there, as none is made: if the field is null, the tokens are left
    // out. New tokens go behind those it already holds.
    const JavaObject tokens = record.get("token", "Ljava/util/Vector;");
    for (const kit::Token& token : login.tokens)
        withOwnReferences(env, [&] { appendToken(tokens, token); });
    return result;
}

// All arguments are turned into C++ values first, so the kit gets no Java references. The native
// returns nothing; the kit is given the listener instead.
KIT_TEST_NATIVE(void, recharge)
(JNIEnv* env, jclass, jstring zone, jstring amount, jboolean canChange, jbyteArray picture, jint length, jstring extras)
{
    theKit().recharge(fromJava(env, zone), fromJava(env, amount), canChange, bytesOf(env, picture, length),
                      fromJava(env, extras), kit::payListener());
}

KIT_TEST_NATIVE(void, buyGoods)
(JNIEnv* env, jclass, jstring zone, jstring goods, jbyteArray picture, jint length, jstring extras)
{
    theKit().buyGoods(fromJava(env, zone), fromJava(env, goods), bytesOf(env, picture, length), fromJava(env, extras),
                      kit::payListener());
}

// The map is read completely before the kit is called, its keys and values through toString(), so
// values other than texts arrive as text too.
KIT_TEST_NATIVE(void, reportEvent)(JNIEnv* env, jclass, jstring name, jobject parameters, jboolean realTime)
{
    theKit().reportEvent(fromJava(env, name), pairsOf({env, parameters}), realTime);
}
