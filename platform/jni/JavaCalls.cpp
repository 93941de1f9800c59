// From the game to Java: fills the door's table when the library is loaded.

#include "engine/services/Log.h"
#include "platform/TrackingKit.h"
#include "platform/jni/Jni.h"

namespace
{
constexpr jint kVersion = JNI_VERSION_1_6;

JavaVM* machine = nullptr;
/// Found while the library loads: later, a thread of ours wouldn't see the app's classes.
jclass activityClass = nullptr;
jobject editionActivity = nullptr;

/// The environment of the calling thread, with room for one call's references.
class Visit
{
public:
    Visit()
    {
        void* found = nullptr;
        if (machine->GetEnv(&found, kVersion) == JNI_EDETACHED)
            mAttached = machine->AttachCurrentThread(&found, nullptr) == JNI_OK;
        env = static_cast<JNIEnv*>(found);
        if (env && env->PushLocalFrame(32) != JNI_OK) {
            jni::hasThrown(env);
            env = nullptr;
        }
    }
    Visit(const Visit&) = delete;
    ~Visit()
    {
        if (env)
            env->PopLocalFrame(nullptr);
        if (mAttached)
            machine->DetachCurrentThread();
    }

    JNIEnv* env = nullptr;

private:
    bool mAttached = false;
};

std::string descriptorOf(const JavaSignature& method)
{
    const auto type = [](char kind) { return kind == 'S' ? "Ljava/lang/String;" : std::string(1, kind); };
    std::string descriptor = "(";
    for (const char kind : method.arguments)
        descriptor += type(kind);
    return descriptor + ")" + type(method.result);
}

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

JavaValue callActivityClass(const JavaSignature& method, const JavaArguments& arguments)
{
    const Visit visit;
    JNIEnv* env = visit.env;
    if (!env || !activityClass)
        return {};
    const std::string name(method.name);
    const jmethodID id = env->GetStaticMethodID(activityClass, name.c_str(), descriptorOf(method).c_str());
    if (jni::hasThrown(env)) // each edition has only its own methods
        return {};
    jobject answer = nullptr;
    if (method.result == 'V')
        env->CallStaticVoidMethodA(activityClass, id, valuesOf(env, arguments).data());
    else
        answer = env->CallStaticObjectMethodA(activityClass, id, valuesOf(env, arguments).data());
    if (!jni::hasThrown(env))
        return jni::fromJava(env, static_cast<jstring>(answer));
    logLine("The Java method %s has thrown", name.c_str());
    return {};
}

JavaValue callEditionActivity(const JavaSignature& method, const JavaArguments& arguments)
{
    const Visit visit;
    JNIEnv* env = visit.env;
    if (!env || !editionActivity)
        return {};
    const std::string name(method.name);
    const jmethodID id =
        env->GetMethodID(env->GetObjectClass(editionActivity), name.c_str(), descriptorOf(method).c_str());
    if (jni::hasThrown(env))
        return {};
    env->CallVoidMethodA(editionActivity, id, valuesOf(env, arguments).data());
    if (jni::hasThrown(env))
        logLine("The Java method %s has thrown", name.c_str());
    return {};
}
} // namespace

bool jni::hasThrown(JNIEnv* env)
{
    const bool thrown = env->ExceptionCheck();
    env->ExceptionClear();
    return thrown;
}

void jni::setEditionActivity(JNIEnv* env, jobject activity)
{
    if (editionActivity)
        env->DeleteGlobalRef(editionActivity);
    editionActivity = env->NewGlobalRef(activity);
}

extern "C" JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* loader, void*)
{
    machine = loader;
    java().virtualMachine = loader;
    tracking().setJavaVM(loader);

    const Visit visit;
    if (!visit.env)
        return JNI_ERR;
    const jclass found = visit.env->FindClass("kr/co/tolvane/Vesk");
    if (!jni::hasThrown(visit.env))
        activityClass = static_cast<jclass>(visit.env->NewGlobalRef(found));

    for (const JavaSignature& method : javaMethods())
        java().provide(method.name, std::bind_front(callActivityClass, method));
    for (const JavaSignature& method : editionMethods())
        java().provide(method.name, std::bind_front(callEditionActivity, method));
    return kVersion;
}
