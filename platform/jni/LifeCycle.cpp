// The activity drives the engine: all of these come on the one thread that runs the game.

#include "engine/drawing/Texture.h"
#include "engine/scene/Application.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Settings.h"
#include "platform/jni/Jni.h"

/// Two letters, as Java knows it.
static std::string languageOf(JNIEnv* env)
{
    const jclass kind = env->FindClass("java/util/Locale");
    const jobject locale =
        env->CallStaticObjectMethod(kind, env->GetStaticMethodID(kind, "getDefault", "()Ljava/util/Locale;"));
    if (jni::hasThrown(env) || !locale)
        return "en";
    const jobject language =
        env->CallObjectMethod(locale, env->GetMethodID(kind, "getLanguage", "()Ljava/lang/String;"));
    return jni::hasThrown(env) ? "en" : jni::fromJava(env, static_cast<jstring>(language));
}

/// The surface is there, with its size in pixels. The folders hold what ships with the game, and what it may write.
/// A surface that was made anew has only lost its pictures.
ACTIVITY_NATIVE(jboolean, nativeInit)(JNIEnv* env, jclass, jint width, jint height, jobjectArray assets, jstring home)
{
    const Size pixels{static_cast<float>(width), static_cast<float>(height)};
    if (engine().isRunning()) {
        engine().resize(pixels);
        textures().reloadAll();
        return true;
    }
    std::vector<std::string> folders;
    for (jsize i = 0; assets && i < env->GetArrayLength(assets); ++i)
        folders.push_back(jni::fromJava(env, static_cast<jstring>(env->GetObjectArrayElement(assets, i))));
    files().setSearchPaths(folders);
    files().setWritablePath(jni::fromJava(env, home));
    settings().load();
    setenv("LANGUAGE", languageOf(env).c_str(), 1);
    return engine().start(phoneApplication(), {.pixels = pixels, .draws = false, .window = false});
}

/// One frame. False once the game has ended: the activity then finishes.
ACTIVITY_NATIVE(jboolean, nativeRender)(JNIEnv*, jclass)
{
    engine().frame();
    if (engine().isRunning() && director().isEnding())
        engine().stop();
    return engine().isRunning();
}

/// Phases: 0 began, 1 moved, 2 ended, 3 cancelled. In pixels from the upper left corner.
ACTIVITY_NATIVE(void, nativeTouch)(JNIEnv*, jclass, jint phase, jint finger, jfloat x, jfloat y)
{
    using enum Engine::TouchPhase;
    constexpr Engine::TouchPhase kPhases[] = {Began, Moved, Ended, Cancelled};
    if (phase >= 0 && phase < std::ssize(kPhases))
        engine().touch(kPhases[phase], finger, x, y);
}

ACTIVITY_NATIVE(void, nativeBackKey)(JNIEnv*, jclass)
{
    engine().backKey();
}

ACTIVITY_NATIVE(void, nativeOnPause)(JNIEnv*, jclass)
{
    engine().pause();
}

ACTIVITY_NATIVE(void, nativeOnResume)(JNIEnv*, jclass)
{
    engine().resume();
}

ACTIVITY_NATIVE(void, nativeOnDestroy)(JNIEnv*, jclass)
{
    if (engine().isRunning())
        engine().stop();
}
