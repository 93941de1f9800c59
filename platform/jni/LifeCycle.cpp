// The activity drives the engine: all of these come on the one thread that runs the game.
//
// SDL has no activity of its own here. So it refuses to play sound until the app has set up SDL's Java classes, and
// nothing else may be asked of it that needs them.

#include "engine/drawing/Texture.h"
#include "engine/scene/Application.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/MainQueue.h"
#include "engine/services/Settings.h"
#include "engine/services/Trust.h"
#include "platform/jni/Jni.h"

#include <atomic>
#include <filesystem>
#include <mutex>
#include <thread>

namespace
{
std::atomic<std::thread::id> gameThread; // none while no game runs
std::atomic<int> gamesEnded = 0;
/// A paused game runs no frames that a call could wait for, so these calls and the frames take turns.
std::recursive_mutex turn;

std::unique_lock<std::recursive_mutex> takeTurn(const std::string& method)
{
    if (!jni::isGameThread())
        jni::logOnce(method + " came on another thread than the game's: it waits for the end of the frame");
    return std::unique_lock(turn);
}

void endGame()
{
    engine().stop();
    gameThread = std::thread::id();
    ++gamesEnded;
}

/// A phone keeps each authority in a file of its own, under names that only its own libraries look for.
std::string phoneAuthorities()
{
    std::string certificates;
    for (const char* folder : {"/apex/com.android.conscrypt/cacerts", "/system/etc/security/cacerts"}) {
        std::error_code error;
        for (const auto& file : std::filesystem::directory_iterator(folder, error))
            certificates += files().read(file.path()).value_or("") + "\n";
        if (!certificates.empty())
            break;
    }
    return certificates;
}
} // namespace

bool jni::isGameThread()
{
    const std::thread::id running = gameThread;
    return running == std::thread::id() || running == std::this_thread::get_id();
}

void jni::inGame(std::string_view exported, const std::function<void()>& work)
{
    if (isGameThread())
        return work();
    const std::string method(exported.substr(exported.rfind('_') + 1));
    logOnce(method + " came on another thread than the game's: it waits for the next frame, and has no answer");
    onMainThread([work, ended = gamesEnded.load()] {
        if (ended == gamesEnded) // it was meant for that game
            work();
    });
}

/// The surface is there, with its size in pixels. The folders hold what ships with the game, and what it may write.
/// A surface that was made anew has only lost its pictures.
ACTIVITY_NATIVE(jboolean, nativeInit)(JNIEnv* env, jclass, jint width, jint height, jobjectArray assets, jstring home)
{
    const Size pixels{static_cast<float>(width), static_cast<float>(height)};
    gameThread = std::this_thread::get_id();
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
    setAuthorities(phoneAuthorities());
    if (engine().start(phoneApplication(), {.pixels = pixels, .draws = false, .window = false}))
        return true;
    gameThread = std::thread::id();
    return false;
}

/// One frame. False once the game has ended: the activity then finishes.
ACTIVITY_NATIVE(jboolean, nativeRender)(JNIEnv*, jclass)
{
    const std::lock_guard taken(turn);
    if (engine().isRunning())
        gameThread = std::this_thread::get_id();
    engine().frame();
    if (engine().isRunning() && director().isEnding())
        endGame();
    return engine().isRunning();
}

/// Phases: 0 began, 1 moved, 2 ended, 3 cancelled. In pixels from the upper left corner.
ACTIVITY_NATIVE(void, nativeTouch)(JNIEnv*, jclass, jint phase, jint finger, jfloat x, jfloat y)
{
    using enum Engine::TouchPhase;
    constexpr Engine::TouchPhase kPhases[] = {Began, Moved, Ended, Cancelled};
    if (phase >= 0 && phase < std::ssize(kPhases))
        jni::inGame(__func__, [=] { engine().touch(kPhases[phase], finger, x, y); });
}

ACTIVITY_NATIVE(void, nativeBackKey)(JNIEnv*, jclass)
{
    jni::inGame(__func__, [] { engine().backKey(); });
}

ACTIVITY_NATIVE(void, nativeOnPause)(JNIEnv*, jclass)
{
    const auto taken = takeTurn("nativeOnPause");
    engine().pause();
}

ACTIVITY_NATIVE(void, nativeOnResume)(JNIEnv*, jclass)
{
    const auto taken = takeTurn("nativeOnResume");
    engine().resume();
}

ACTIVITY_NATIVE(void, nativeOnDestroy)(JNIEnv*, jclass)
{
    const auto taken = takeTurn("nativeOnDestroy");
    if (engine().isRunning())
        endGame();
}
