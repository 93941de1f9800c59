// The phone drives the game: one thread runs its frames, the activity's tells what becomes of it, and any may call.
//
// SDL has no activity of its own here. So it refuses to play sound until the app has set up SDL's Java classes, and
// nothing else may be asked of it that needs them.

#include "engine/drawing/Texture.h"
#include "engine/scene/Application.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/MainQueue.h"
#include "engine/services/Settings.h"
#include "engine/services/Trust.h"
#include "platform/jni/Jni.h"

#include <atomic>
#include <condition_variable>
#include <filesystem>
#include <future>
#include <mutex>
#include <thread>

using std::chrono::seconds;

namespace
{
/// A phone ends an app whose activity stands still for five seconds, and a frame may take longer.
constexpr seconds kPatience(1);

/// The activity's last wish. Whoever has the turn carries it out.
enum class Wish { Play, Rest, End };
std::atomic<Wish> wish = Wish::Play;
/// Runs the frames; none while there is no game.
std::atomic<std::thread::id> gameThread;
/// True once the game knows its folder; before, nothing that Java tells could be stored.
std::atomic<bool> hasHome = false;

/// The calls from Java that wait until somebody has the turn.
WorkQueue& calls()
{
    static WorkQueue& lasting = *new WorkQueue; // other threads may still call while the process ends
    return lasting;
}

bool frameComes()
{
    return gameThread.load() != std::thread::id() && wish == Wish::Play;
}

void catchUpSoon(const std::function<bool()>& isDone = [] { return false; });

/// One thread at a time is in the game: the one that runs a frame, or one that carries out what Java asks for.
class Turn
{
public:
    Turn()
    {
        std::unique_lock lock(mutex);
        released.wait(lock, [] { return !isTaken; });
        isTaken = isMine = true;
    }
    /// Gives up after a while, or as soon as somebody else has done what the turn was for.
    explicit Turn(const std::function<bool()>& isDone)
    {
        std::unique_lock lock(mutex);
        released.wait_for(lock, kPatience, [&] { return !isTaken || isDone(); });
        if (!isTaken)
            isTaken = isMine = true;
    }
    ~Turn()
    {
        if (!isMine)
            return;
        isMine = false;
        {
            const std::lock_guard lock(mutex);
            isTaken = false;
            released.notify_all();
        }
        if (!frameComes() && !calls().isEmpty())
            catchUpSoon(); // for who has given up meanwhile
    }

    static inline thread_local bool isMine = false;

private:
    static inline std::mutex mutex;
    static inline std::condition_variable released;
    static inline bool isTaken = false;
};

/// A game that ends by itself leaves its activity behind. The phone may destroy that one late, while the next game
/// plays or rests.
int activitiesLeft = 0;
std::mutex leftMutex;

/// Ends the game if it wants to end itself, or if its activity was destroyed.
void endIfDue()
{
    {
        const std::lock_guard lock(leftMutex);
        Wish end = Wish::End;
        const bool isDestroyed = wish.compare_exchange_strong(end, Wish::Rest);
        if (!engine().isRunning() || (!isDestroyed && !director().isEnding()))
            return;
        if (!isDestroyed) {
            ++activitiesLeft;
            jni::setEditionActivity(nullptr);
        }
    }
    calls().carryOut(); // a receipt may be among them
    engine().stop();
    gameThread = std::thread::id();
    calls().carryOut(); // who came later than this carries out its own
}

/// Does what Java has asked for and, but for the return from a pause, brings the game to where the activity wants it.
/// The caller has the turn, between two frames.
void catchUp()
{
    calls().carryOut();
    if (wish == Wish::Play)
        return;
    engine().pause();
    settings().flush(); // calls that came during the pause may have changed them
    endIfDue();
}

/// Catches up from any thread. When a frame takes longer than Java can wait, that frame's end or the next one does it.
void catchUpSoon(const std::function<bool()>& isDone)
{
    if (Turn::isMine || !hasHome)
        return;
    const Turn turn(isDone);
    if (Turn::isMine)
        catchUp();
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

void jni::tell(const std::function<void()>& work)
{
    if (Turn::isMine) // the game has called Java, which calls back at once
        return work();
    calls().add(work);
    if (!frameComes() || gameThread.load() == std::this_thread::get_id())
        catchUpSoon();
}

JavaValue jni::ask(const std::function<JavaValue()>& work)
{
    if (Turn::isMine)
        return work();
    const auto promise = std::make_shared<std::promise<JavaValue>>();
    std::future<JavaValue> answer = promise->get_future();
    const auto isThere = [&] { return answer.wait_for(seconds(0)) == std::future_status::ready; };
    calls().add([=] { promise->set_value(work()); });
    catchUpSoon(isThere);
    return isThere() ? answer.get() : JavaValue();
}

static void startGame(JNIEnv* env, Size pixels, jobjectArray assets, jstring home)
{
    std::vector<std::string> folders;
    for (jsize i = 0; assets && i < env->GetArrayLength(assets); ++i)
        folders.push_back(jni::fromJava(env, static_cast<jstring>(env->GetObjectArrayElement(assets, i))));
    files().setSearchPaths(folders);
    files().setWritablePath(jni::fromJava(env, home));
    hasHome = true;
    calls().carryOut(); // none of them meant this game
    setAuthorities(phoneAuthorities());
    jni::takeLanguage(env);
    if (!engine().start(phoneApplication(), {.pixels = pixels, .draws = false, .window = false}))
        gameThread = std::thread::id();
}

/// The surface is there, with its size in pixels. The folders hold what ships with the game, and what it may write.
/// A surface that was made anew has only lost its pictures. False when the game can't start: without a folder to write
/// into it would lose what was paid, and without its loading scene the screen would stay black.
ACTIVITY_NATIVE(jboolean, nativeInit)(JNIEnv* env, jclass, jint width, jint height, jobjectArray assets, jstring home)
{
    const Turn turn;
    if (jni::fromJava(env, home).empty()) {
        logLine("nativeInit needs the folder that the game may write into");
        return false;
    }
    const Size pixels{static_cast<float>(width), static_cast<float>(height)};
    gameThread = std::this_thread::get_id();
    if (engine().isRunning()) {
        engine().resize(pixels);
        textures().forgetPages();
        textures().reloadAll();
    } else {
        startGame(env, pixels, assets, home);
    }
    catchUp(); // the player may have left already, and then no frame comes
    return engine().isRunning();
}

/// One frame, a sixtieth of a second after the last at the earliest. False once the game has ended: the activity then
/// finishes.
ACTIVITY_NATIVE(jboolean, nativeRender)(JNIEnv*, jclass)
{
    engine().awaitFrame();
    const Turn turn;
    if (engine().isRunning())
        gameThread = std::this_thread::get_id();
    if (wish == Wish::Play)
        engine().resume();
    catchUp();
    engine().frame();
    catchUp();
    endIfDue();
    return engine().isRunning();
}

/// Phases: 0 began, 1 moved, 2 ended, 3 cancelled. In pixels from the upper left corner.
ACTIVITY_NATIVE(void, nativeTouch)(JNIEnv*, jclass, jint phase, jint finger, jfloat x, jfloat y)
{
    using enum Engine::TouchPhase;
    constexpr Engine::TouchPhase kPhases[] = {Began, Moved, Ended, Cancelled};
    if (phase >= 0 && phase < std::ssize(kPhases))
        jni::tell([=] { engine().touch(kPhases[phase], finger, x, y); });
}

ACTIVITY_NATIVE(void, nativeBackKey)(JNIEnv*, jclass)
{
    jni::tell([] { engine().backKey(); });
}

ACTIVITY_NATIVE(void, nativeOnPause)(JNIEnv*, jclass)
{
    wish = Wish::Rest;
    catchUpSoon();
}

/// The next frame wakes the game.
ACTIVITY_NATIVE(void, nativeOnResume)(JNIEnv*, jclass)
{
    wish = Wish::Play;
}

ACTIVITY_NATIVE(void, nativeOnDestroy)(JNIEnv*, jclass)
{
    {
        const std::lock_guard lock(leftMutex);
        if (activitiesLeft > 0) {
            --activitiesLeft;
            return;
        }
        Wish before = Wish::Rest; // one that is destroyed has paused before: else the next one plays already
        if (!wish.compare_exchange_strong(before, Wish::End))
            return;
    }
    jni::setEditionActivity(nullptr);
    catchUpSoon();
}
