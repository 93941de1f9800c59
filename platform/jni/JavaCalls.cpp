// The way from the game to Java: fills the door's table when the library is loaded.

#include "engine/services/Log.h"
#include "platform/TrackingKit.h"
#include "platform/jni/Jni.h"

#include <SDL_log.h>

#include <cstdlib>
#include <mutex>
#include <set>

namespace
{
constexpr jint kVersion = JNI_VERSION_1_6;
#ifdef __ANDROID__ // whose header differs from all others
using Attached = JNIEnv**;
#else
using Attached = void**;
#endif

// Set first thing in JNI_OnLoad; a Visit made before that would go through a null pointer.
JavaVM* machine = nullptr;
/// Found while the library loads: later, a thread of ours wouldn't see the app's classes.
jclass activityClass = nullptr;
/// Java may hand over another one while the game calls it.
std::mutex activityMutex;
// A global reference, null until an activity is handed over. Read and replaced under
// activityMutex.
jobject editionActivity = nullptr;

/// The environment of the calling thread, with room for one call's references.
class Visit
{
public:
    // A thread that Java already knows is used as it is. An unknown one is attached for the length
    // of the visit, so a visit within another leaves the detaching to the outer one.
    Visit()
    {
        void* found = nullptr;
        if (machine->GetEnv(&found, kVersion) == JNI_EDETACHED)
            mAttached = machine->AttachCurrentThread(reinterpret_cast<Attached>(&found), nullptr) == JNI_OK;
        env = static_cast<JNIEnv*>(found);
        // A failed push leaves an exception pending, which has to go before other JNI calls. The
        // null environment then tells the caller to give up and the destructor that there is no
        // frame to pop.
        if (env && env->PushLocalFrame(32) != JNI_OK) {
            jni::hasThrown(env);
            env = nullptr;
        }
    }
    // A copy would pop the frame and detach the thread a second time.
    Visit(const Visit&) = delete;
    ~Visit()
    {
        if (env)
            env->PopLocalFrame(nullptr);
        if (mAttached)
            machine->DetachCurrentThread();
    }

    // Null when the thread couldn't be attached or had no room; to be checked before use.
    JNIEnv* env = nullptr;

private:
    bool mAttached = false;
};

// All letters but S are already JNI's own. Arguments "SI" with the result V give
// (Ljava/lang/String;I)V.
std::string descriptorOf(const JavaSignature& method)
{
    const auto type = [](char kind) { return kind == 'S' ? "Ljava/lang/String;" : std::string(1, kind); };
    std::string descriptor = "(";
    for (const char kind : method.arguments)
        descriptor += type(kind);
    return descriptor + ")" + type(method.result);
}

/// An edition may lack some; a misspelt one would else fail unseen.
void tellMissing(const char* where, const JavaSignature& method)
{
    jni::logOnce(format("%s has no %s%s", where, std::string(method.name).c_str(), descriptorOf(method).c_str()));
}

// Follows the kinds of the values, not the method's signature, and the calls that take this array
// check neither. Number and kinds of the arguments must therefore match the descriptor. The texts
// are local references, which the visit's frame lets go.
std::vector<jvalue> valuesOf(JNIEnv* env, const JavaArguments& arguments)
{
    std::vector<jvalue> values;
    for (const JavaValue& argument : arguments) {
        jvalue& value = values.emplace_back();
        if (argument.kind() == 'S')
            value.l = jni::toJava(env, argument.text());
        else if (argument.kind() == 'D')
            value.d = argument.real();
        else
            value.i = argument.integer();
    }
    return values;
}

/// An exception goes to the phone's log, and the game goes on.
bool hasFailed(JNIEnv* env, const std::string& method)
{
    if (!env->ExceptionCheck())
        return false;
    logLine("The Java method %s has thrown", method.c_str());
    // Needs the exception still pending, so it comes before the clearing.
    env->ExceptionDescribe();
    env->ExceptionClear();
    return true;
}

JavaValue callActivityClass(const JavaSignature& method, const JavaArguments& arguments)
{
    const Visit visit;
    JNIEnv* env = visit.env;
    if (!env)
        return {};
    const std::string name(method.name);
    // A missing method makes Java throw besides returning null, so the check below clears the
    // exception before anything else is called.
    const jmethodID id =
        activityClass ? env->GetStaticMethodID(activityClass, name.c_str(), descriptorOf(method).c_str()) : nullptr;
    if (jni::hasThrown(env) || !id)
        return tellMissing("The app's activity class", method), JavaValue();
    jobject answer = nullptr;
    // Any result but V is fetched as an object and read as a text, so a method in this table can
    // return nothing else.
    if (method.result == 'V')
        env->CallStaticVoidMethodA(activityClass, id, valuesOf(env, arguments).data());
    else
        answer = env->CallStaticObjectMethodA(activityClass, id, valuesOf(env, arguments).data());
    // The failure is checked first, since an exception must not be pending during the conversion.
    // After a V method the null answer becomes an empty text. The conversion is done before the
    // visit drops its references.
    return hasFailed(env, name) ? JavaValue() : jni::fromJava(env, static_cast<jstring>(answer));
}

JavaValue callEditionActivity(const JavaSignature& method, const JavaArguments& arguments)
{
    const Visit visit;
    JNIEnv* env = visit.env;
    if (!env)
        return {};
    // The local reference keeps the activity alive if another thread replaces the global one. The
    // lock is let go before Java runs, because Java may call setEditionActivity() from there and
    // would wait for itself.
    std::unique_lock lock(activityMutex);
    const jobject activity = env->NewLocalRef(editionActivity);
    lock.unlock();
    const std::string name(method.name);
    const jmethodID id =
        activity ? env->GetMethodID(env->GetObjectClass(activity), name.c_str(), descriptorOf(method).c_str())
                 : nullptr;
    if (jni::hasThrown(env) || !id)
        return tellMissing("The publisher edition's activity", method), JavaValue();
    // The result is ignored, so the methods in this table have to return V.
    env->CallVoidMethodA(activity, id, valuesOf(env, arguments).data());
    hasFailed(env, name);
    return {};
}
} // namespace

bool jni::hasThrown(JNIEnv* env)
{
    const bool thrown = env->ExceptionCheck();
    env->ExceptionClear();
    return thrown;
}

void jni::logOnce(const std::string& line)
{
    static std::mutex mutex;
    static std::set<std::string> told;
    const std::lock_guard lock(mutex);
    // The set grows with each different line and lasts as long as the process, so lines should not
    // contain values that keep changing.
    if (told.insert(line).second)
        logLine("%s", line.c_str());
}

void jni::takeLanguage(JNIEnv* env)
{
    const jclass kind = env->FindClass("java/util/Locale");
    const jmethodID getDefault = env->GetStaticMethodID(kind, "getDefault", "()Ljava/util/Locale;");
    const jmethodID getLanguage = env->GetMethodID(kind, "getLanguage", "()Ljava/lang/String;");
    const jobject locale = env->CallStaticObjectMethod(kind, getDefault);
    const jobject language = hasThrown(env) ? nullptr : env->CallObjectMethod(locale, getLanguage);
    // If Java throws, the name is empty, and it still replaces an earlier value of LANGUAGE.
    const std::string name = hasThrown(env) ? "" : fromJava(env, static_cast<jstring>(language));
    setenv("LANGUAGE", name.c_str(), 1); // where the engine looks
}

void jni::setEditionActivity(jobject activity)
{
    const Visit visit;
    if (!visit.env)
        return;
    const std::lock_guard lock(activityMutex);
    if (editionActivity)
        visit.env->DeleteGlobalRef(editionActivity);
    // The argument is a local reference that ends with Java's call, so a global one is needed to
    // keep it. For null this gives null, and later calls are reported as missing.
    editionActivity = visit.env->NewGlobalRef(activity);
}

extern "C" JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* loader, void*)
{
    machine = loader;
    java().virtualMachine = loader;
    setLogSink([](const std::string& line) { SDL_Log("%s", line.c_str()); }); // a phone's log is no error output
    tracking().setJavaVM(loader);

    const Visit visit;
    if (!visit.env)
        return JNI_ERR;
    const jclass found = visit.env->FindClass("kr/co/tolvane/Vesk");
    // Without the class the library still loads; each call then reports its method as missing and
    // returns an empty value.
    if (!jni::hasThrown(visit.env))
        activityClass = static_cast<jclass>(visit.env->NewGlobalRef(found));

    // Each handler carries its own copy of the signature and looks the method up anew at each
    // call.
    for (const JavaSignature& method : javaMethods())
        java().provide(method.name, std::bind_front(callActivityClass, method));
    for (const JavaSignature& method : editionMethods())
        java().provide(method.name, std::bind_front(callEditionActivity, method));
    return kVersion;
}
