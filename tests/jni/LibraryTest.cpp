/*
 * Loads the game's library into a real Java machine and drives it through its native methods, as a
 * phone's activity would. The test's own thread plays the surface's thread, which begins the game
 * and runs its frames; further threads, attached to the machine, play the activity and the kits.
 * On the Java side, static fields record the calls that arrive and hold the answer to give. The
 * machine and the game's singletons outlive a single test, so tests that put in native handlers
 * take them out again at their end.
 */
#include "Folders.h"
#include "core/Session.h"
#include "engine/scene/Application.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "engine/services/Log.h"
#include "engine/services/MainQueue.h"
#include "engine/services/Settings.h"
#include "engine/time/Scheduler.h"
#include "platform/PublisherKit.h"
#include "platform/jni/Jni.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <atomic>
#include <filesystem>
#include <fstream>
#include <thread>

/// A Java machine frees nothing at the end, and uses the fault signal for its own purposes.
extern "C" const char* __asan_default_options()
{
    return "detect_leaks=0:handle_segv=0";
}

// A phone's SDL serves these through Java classes of its own, and crashes without them.
extern "C" SDL_Locale* SDL_GetPreferredLocales()
{
    // The failure is recorded and the call still returns, so the test goes on and can report what
    // else goes wrong.
    ADD_FAILURE() << "SDL was asked for the language";
    return nullptr;
}
extern "C" SDL_RWops* SDL_RWFromFile(const char* file, const char*)
{
    ADD_FAILURE() << "SDL was to open " << file;
    return nullptr;
}
/// This much it refuses by itself.
extern "C" int SDL_InitSubSystem(Uint32)
{
    // SDL_SetError returns -1, the value by which SDL's functions report failure.
    return SDL_SetError("no activity");
}

namespace
{
using namespace std::string_literals;
using namespace std::chrono_literals;

constexpr const char* kText = "Ljava/lang/String;";
// The s suffix keeps the zero byte and the "!" behind it, which a plain C string would lose. The
// zero byte and the rocket are also where the form of UTF-8 used by JNI differs from the usual
// one.
const std::string kAllScripts = "Grüße 제국 帝国 Империя 🚀 \0!"s;

/// No two arguments of a call are alike, so that none can take another's place unnoticed.
JavaArguments samplesFor(const JavaSignature& method)
{
    JavaArguments samples;
    for (const char kind : method.arguments) {
        const int place = static_cast<int>(samples.size());
        // The place makes the values differ: texts end in 0, 1 and so on, and numbers count up
        // from -2,000,000,000, which just fits 32 bits and would show a lost sign or a narrower
        // type.
        samples.push_back(kind == 'S'   ? JavaValue(kAllScripts + std::to_string(place))
                          : kind == 'I' ? JavaValue(-2'000'000'000 + place)
                                        : JavaValue(4.99));
    }
    return samples;
}

// The form in which the Java side notes a call: the name, then the arguments in brackets with "|"
// between them. A text followed by a number ends in "0|-1999999999)".
std::string asHeard(const JavaSignature& method)
{
    std::string list;
    for (const JavaValue& value : samplesFor(method))
        list += (list.empty() ? "" : "|") + (value.kind() == 'D' ? "4.99" : value.text());
    return std::string(method.name) + "(" + list + ")";
}

/// Takes every touch and the back key.
struct Listener : Layer {
    // Answering true claims the touch, which is what lets its end arrive here as well.
    bool touchBegan(Touch* touch) override { return began = touch->location(), true; }
    void touchEnded(Touch*) override { ended = true; }
    bool backPressed() override { return back = true; }
    Point began;
    bool ended = false, back = false;
};

/// The library, loaded by a Java machine that checks each use of JNI.
class LibraryTest : public testing::Test
{
protected:
    void SetUp() override
    {
        // The options point into these strings, so the array has to live until the machine is
        // created. The language given here is the one that deviceLanguage() is expected to report
        // later.
        std::string words[] = {"-Djava.class.path=" JAVA_CLASSES, "-Xcheck:jni", "-Xint", "-XX:+UseSerialGC",
                               "-Duser.language=de"};
        std::vector<JavaVMOption> options;
        for (std::string& word : words)
            options.push_back({word.data()});
        JavaVMInitArgs arguments{JNI_VERSION_1_8, static_cast<jint>(options.size()), options.data(), false};
        JavaVM* machine = nullptr;
        // A process has one machine for good: tests that are run together share it.
        if (!env) {
            ASSERT_EQ(JNI_CreateJavaVM(&machine, reinterpret_cast<void**>(&env), &arguments), JNI_OK);
        }
        // This thread never returns to Java, which is when local references would be released, so
        // the ones made by the tests pile up and need room.
        ASSERT_EQ(env->EnsureLocalCapacity(1000), JNI_OK);
        // A local reference would be valid on this thread alone, but call() uses the class from
        // other threads too.
        activity = static_cast<jclass>(env->NewGlobalRef(env->FindClass("kr/co/tolvane/Vesk")));
        ASSERT_TRUE(activity);
        // Java itself loads the library, because native methods are looked up in the libraries of
        // the class loader that their class belongs to.
        call("load", "("s + kText + ")V", {{.l = jni::toJava(env, GAME_LIBRARY)}});
        setLogSink([this](const std::string& line) { log.push_back(line); });
    }
    void TearDown() override
    {
        // The sink writes into this fixture, so it has to go before the fixture does.
        setLogSink(nullptr);
        // Settings left behind would otherwise be found by the next test in this process, which
        // uses the same folder.
        std::filesystem::remove_all(home);
    }

    // --- The life cycle. This thread runs the frames ---
    bool init(int width = 2272, int height = 1280)
    {
        const jobjectArray assets = env->NewObjectArray(2, env->FindClass("java/lang/String"), nullptr);
        env->SetObjectArrayElement(assets, 0, jni::toJava(env, MADE_ASSETS_FOLDER));
        env->SetObjectArrayElement(assets, 1, jni::toJava(env, ASSETS_FOLDER));
        return call("nativeInit", "(II["s + kText + kText + ")Z",
                    {{.i = width}, {.i = height}, {.l = assets}, {.l = jni::toJava(env, home)}})
            .z;
    }
    bool render() { return call("nativeRender", "()Z").z; }
    /// Another thread of the phone's; `work` calls Java as the test does.
    std::thread thread(std::function<void()> work)
    {
        // The machine is fetched on the calling thread, because the new one has no JNIEnv to ask
        // until it is attached.
        JavaVM* machine = nullptr;
        env->GetJavaVM(&machine);
        return std::thread([machine, work = std::move(work)] {
            // env is thread-local, so this fills the new thread's own copy, and `work` can use
            // call() and the other helpers unchanged.
            machine->AttachCurrentThread(reinterpret_cast<void**>(&env), nullptr);
            work();
            // A thread has to be detached before it ends, and `work` can't use JNI after this.
            machine->DetachCurrentThread();
        });
    }
    // Waits for the thread to finish, so calls made this way keep their order although they come
    // from another thread.
    void onActivitysThread(const std::function<void()>& work) { thread(work).join(); }

    /// A static method, as Java calls it.
    jvalue call(const std::string& name, const std::string& descriptor, std::vector<jvalue> values = {},
                const char* className = nullptr)
    {
        const jclass owner = className ? env->FindClass(className) : activity;
        const jmethodID id = env->GetStaticMethodID(owner, name.c_str(), descriptor.c_str());
        jvalue result{};
        // The last character of the descriptor tells the kind of result; ";" ends the name of a
        // class, so it stands for an object. If the method wasn't found, nothing is called, and
        // the error that the lookup left pending is reported below.
        switch (id ? descriptor.back() : 0) {
        case 'V':
            env->CallStaticVoidMethodA(owner, id, values.data());
            break;
        case 'I':
            result.i = env->CallStaticIntMethodA(owner, id, values.data());
            break;
        case 'Z':
            result.z = env->CallStaticBooleanMethodA(owner, id, values.data());
            break;
        case ';':
            result.l = env->CallStaticObjectMethodA(owner, id, values.data());
            break;
        }
        if (env->ExceptionCheck()) {
            // Prints the exception and also clears it; with one pending, most further JNI calls
            // would be forbidden.
            env->ExceptionDescribe();
            ADD_FAILURE() << name << descriptor << " has thrown";
        }
        return result;
    }

    std::string textOf(jvalue value) { return jni::fromJava(env, static_cast<jstring>(value.l)); }
    void setText(const char* field, jobject text)
    {
        env->SetStaticObjectField(activity, env->GetStaticFieldID(activity, field, kText), text);
    }
    /// Since the last time.
    std::string heard()
    {
        // Fetched before the field is emptied. The reference keeps the old text alive, so it can
        // still be read afterwards.
        const jobject calls = env->GetStaticObjectField(activity, env->GetStaticFieldID(activity, "heard", kText));
        setText("heard", jni::toJava(env, ""));
        return textOf({.l = calls});
    }

    std::vector<std::string> log;
    // The process id keeps test processes that run side by side out of each other's folder.
    const std::string home = testing::TempDir() + "vesk-library-" + std::to_string(getpid());
    // A JNIEnv is valid on its own thread alone, hence one for each. Being static, it also tells a
    // later test on the same thread that the machine is already running.
    static inline thread_local JNIEnv* env = nullptr;
    jclass activity = nullptr;
};
} // namespace

TEST_F(LibraryTest, TextsCrossUnharmedAndBrokenOnesAreMarked)
{
    const jvalue ofJava = call("allScripts", "()"s + kText);
    EXPECT_EQ(textOf(ofJava), kAllScripts);
    const jmethodID equals = env->GetMethodID(env->GetObjectClass(ofJava.l), "equals", "(Ljava/lang/Object;)Z");
    // Compared by Java itself: reading back our own text would not reveal an error that both
    // directions share.
    EXPECT_TRUE(env->CallBooleanMethod(ofJava.l, equals, jni::toJava(env, kAllScripts)));
    EXPECT_FALSE(jni::hasThrown(env));

    // Half of a surrogate pair has no valid form in UTF-8, so the mark takes its place and the
    // letters around it stay.
    EXPECT_EQ(textOf(call("halfAPair", "()"s + kText)), "a\uFFFDb");
    EXPECT_EQ(jni::fromJava(env, nullptr), "");
    // A lone continuation byte, a byte that never occurs, a sequence cut short, an overlong form,
    // an encoded surrogate and a value beyond U+10FFFF. Each has to become a single mark, and the
    // cut sequence must not swallow the ">" behind it.
    for (const char* broken : {"\x80", "\xff", "\xe4\xb8", "\xc0\xaf", "\xed\xa0\x80", "\xf4\x90\x80\x80"})
        EXPECT_EQ(jni::fromJava(env, jni::toJava(env, "<"s + broken + ">")), "<\uFFFD>");
}

TEST_F(LibraryTest, EveryJavaMethodArrivesWithItsArgumentsAndAnswers)
{
    setText("answer", jni::toJava(env, kAllScripts));
    call("handOver", "()V", {}, "com/tencent/tmgp/edition/Vesk");
    for (const auto& table : {javaMethods(), editionMethods()}) {
        for (const JavaSignature& method : table) {
            // The answer is set for all methods alike, but it may come back just from those that
            // return a text.
            EXPECT_EQ(java().call(std::string(method.name), samplesFor(method)),
                      method.result == 'S' ? kAllScripts : "");
            EXPECT_EQ(heard(), asHeard(method));
        }
    }
    // A plain thread that the machine doesn't know, so the library has to attach it by itself.
    std::thread([] { java().call("showDiffLogin"); }).join();
    EXPECT_EQ(heard(), "showDiffLogin()");
}

TEST_F(LibraryTest, AMethodThatIsMissingThrowsOrAnswersNothingGivesTheNeutralValue)
{
    call("handOverOneWithoutMethods", "()V", {}, "com/tencent/tmgp/edition/Vesk");
    // Called twice on purpose: the log below must hold a single line about the missing method.
    java().call("showDiffLogin");
    java().call("showDiffLogin");
    EXPECT_EQ(log, std::vector{"The publisher edition's activity has no showDiffLogin()V"s});
    java().call("javaOpenUrl", {5});
    EXPECT_EQ(heard(), "");

    setText("answer", nullptr);
    EXPECT_EQ(java().askNumber("javaGetMarketType"), 0);
    // The number reaches the game as text, so a null answer and an exception have to end up as 0
    // by the same route.
    setText("answer", jni::toJava(env, "15"));
    EXPECT_EQ(java().askNumber("javaGetMarketType"), 15);

    const jfieldID throwing = env->GetStaticFieldID(activity, "throwing", "Z");
    env->SetStaticBooleanField(activity, throwing, true);
    EXPECT_EQ(java().askNumber("javaGetMarketType"), 0);
    // An exception left pending would make the next JNI call on this thread invalid.
    EXPECT_FALSE(env->ExceptionCheck());
    env->SetStaticBooleanField(activity, throwing, false);
    // Empties the record, since the static field would carry these calls into the next test.
    heard();
}

TEST_F(LibraryTest, TheActivityStartsDrivesAndEndsTheGame)
{
    // Both calls come before there is a game. They must neither end the one that begins below nor
    // change its first scene, which is compared after two frames.
    call("nativeModuleTerminate", "()V");
    call("nativeModuleGoTitle", "(I)V", {{.i = 2}});
    const auto initWith = [&](jobject assets, jobject folder) {
        return call("nativeInit", "(II["s + kText + kText + ")Z",
                    {{.i = 960}, {.i = 640}, {.l = assets}, {.l = folder}})
            .z;
    };
    EXPECT_FALSE(initWith(nullptr, nullptr)) << "nothing could be stored";
    EXPECT_FALSE(initWith(nullptr, jni::toJava(env, home))) << "the screen would stay black";
    ASSERT_TRUE(init());
    EXPECT_EQ(deviceLanguage(), "de");
    EXPECT_TRUE(heard().ends_with("javaAddShortcut()"));
    // The same call as for a launch, but with a game already running.
    EXPECT_TRUE(init());
    EXPECT_EQ(heard(), "") << "a new surface is no new launch";
    EXPECT_TRUE(render());
    const Scene* loading = runningScene();
    EXPECT_TRUE(render());
    EXPECT_EQ(runningScene(), loading) << "what came before the game is none of its business";

    const Ref<Listener> listener = create<Listener>();
    listener->setTouchEnabled(true);
    listener->setKeysEnabled(true);
    director().replace(Scene::holding(listener));
    EXPECT_TRUE(render());
    // Phase 0 begins the touch and 2 ends it; the 7 in between has to leave it undisturbed.
    for (const int phase : {0, 7, 2})
        call("nativeTouch", "(IIFF)V", {{.i = phase}, {.i = 1}, {.f = 200}, {.f = 80}});
    call("nativeBackKey", "()V");
    render();
    // The surface is 1280 high and the game's own space 640, so lengths are halved, and y counts
    // from the bottom: 200 / 2 = 100 and 640 - 80 / 2 = 600.
    EXPECT_EQ(listener->began, (Point{100, 600}));
    EXPECT_TRUE(listener->ended);
    EXPECT_TRUE(listener->back);

    // The game's own handlers are in the library.
    call("nativeModuleSetState", "(I)V", {{.i = 30}});
    EXPECT_EQ(call("nativeModuleGetState", "()I").i, 30);
    onActivitysThread([&] {
        EXPECT_EQ(textOf(call("nativePlayBGM", "()"s + kText)), "success");
        call("nativeModuleSetState", "(I)V", {{.i = 31}});
    });
    // No frame has run since the activity's thread set 31, so the state has to be there without
    // one.
    EXPECT_EQ(call("nativeModuleGetState", "()I").i, 31);

    call("nativeModuleTerminate", "()V");
    EXPECT_FALSE(render());
    // Ending the game writes the settings, so nothing depends on a later pause.
    EXPECT_TRUE(std::filesystem::exists(home + "/settings.json"));

    // The language changes while no game runs, so the next init has to ask for it again instead of
    // keeping "de".
    call("speak", "("s + kText + ")V", {{.l = jni::toJava(env, "ko")}});
    ASSERT_TRUE(init());
    EXPECT_EQ(deviceLanguage(), "ko");
    EXPECT_EQ(session().languageIndex, 1);
}

/// Whatever the game does when Java tells something, it is on the disk before the phone may end the process.
TEST_F(LibraryTest, NothingThatJavaTellsIsLost)
{
    // Stores a setting under the text it is told, so that the settings file shows which calls have
    // arrived. "slowly" stands for a handler that holds the game for 1.5 seconds.
    java().exportNative("nativeModuleSetFriendInfo", [](const JavaArguments& told) {
        if (told[0].text() == "slowly")
            std::this_thread::sleep_for(1500ms);
        settings().setText(told[0].text(), "told");
        return JavaValue();
    });
    const auto tell = [this](const char* what) {
        call("nativeModuleSetFriendInfo", "("s + kText + ")V", {{.l = jni::toJava(env, what)}});
    };
    // Each text told is different, so finding it anywhere in the file is proof enough.
    const auto isStored = [this](const std::string& what) {
        std::ifstream file(home + "/settings.json");
        return std::string(std::istreambuf_iterator<char>(file), {}).find(what) != std::string::npos;
    };
    // There is no game to take this yet, so it has to be kept until one has begun.
    onActivitysThread([&] { tell("before the game"); });
    ASSERT_TRUE(init());
    EXPECT_TRUE(render());
    onActivitysThread([&] { tell("between frames"); });

    // The player leaves during a frame that fetches something: the activity's thread must not stand still for long.
    const auto leave = [&] {
        const auto start = std::chrono::steady_clock::now();
        tell("during a frame");
        call("nativeOnPause", "()V");
        // The frame can't end before this thread does, as the next step shows. Waiting for the
        // game without a limit would block both for good, so the pause has to return early, with
        // the text not stored yet.
        EXPECT_LT(std::chrono::steady_clock::now() - start, 2s);
        EXPECT_FALSE(isStored("during a frame"));
    };
    // Queued for the next frame, which then stands still inside this join while the activity's
    // thread makes its calls.
    onMainThread([&] { onActivitysThread(leave); });
    // Runs the frame with the queued work. By its end the text and the pause that came during it
    // have to be carried out.
    EXPECT_TRUE(render());
    EXPECT_TRUE(engine().isPaused());
    for (const char* told : {"before the game", "between frames", "during a frame"})
        EXPECT_TRUE(isStored(told)) << told;

    onActivitysThread([&] {
        // No frames run during a pause, so the call itself has to bring the text to the disk
        // before it returns.
        tell("during the pause");
        EXPECT_TRUE(isStored("during the pause"));
        std::thread slow = thread([&] { tell("slowly"); });
        // Gives the slow call time to be inside its handler, so that the next one really meets it
        // there.
        std::this_thread::sleep_for(100ms);
        tell("beside a slow one");
        slow.join();
        EXPECT_TRUE(isStored("beside a slow one"));
        call("nativeOnDestroy", "()V");
        EXPECT_FALSE(engine().isRunning());
        // The game has ended and no later event would save this, so it has to be written at once.
        tell("after the game");
        EXPECT_TRUE(isStored("after the game"));
    });
    EXPECT_FALSE(render());
    java().exportNative("nativeModuleSetFriendInfo", nullptr);
}

/// The surface's thread begins the game and runs its frames, the activity's tells the rest, in any order.
TEST_F(LibraryTest, AGameRestsAndEndsWithItsOwnActivity)
{
    enum State { Plays, Rests, IsOver };
    // Each story lists calls in order. "init" and "render" run on this thread, and the others on
    // the activity's. In the third, Resume comes before Destroy: the Destroy belongs to the old
    // activity and must not end the game that the new one has taken over.
    const struct {
        const char* story;
        std::vector<std::string> calls;
        State state;
    } kOrders[] = {
        {"destroyed before there was a surface", {"Resume", "Pause", "Destroy", "Resume", "init", "render"}, Plays},
        {"left before there was a surface", {"Resume", "Pause", "init"}, Rests},
        {"opened again before the old one is destroyed",
         {"Resume", "init", "render", "Pause", "Resume", "Destroy", "init", "render"},
         Plays},
        {"quit and opened again, and a dialog pauses the new one when the old one is destroyed",
         {"Resume", "init", "quit", "render", "Pause", "Resume", "init", "render", "Pause", "Destroy"},
         Rests},
        {"quit and destroyed, then another one",
         {"Resume", "init", "quit", "render", "Pause", "Destroy", "Resume", "init", "render", "Pause", "Destroy"},
         IsOver},
        {"quit while it rests", {"Resume", "init", "Pause", "quit", "Resume", "render"}, IsOver},
        {"quit in a kit's dialog, and opened again before the old one is destroyed",
         {"Resume", "init", "render", "Pause", "quit", "Resume", "init", "render", "Destroy"},
         Plays},
    };
    for (const auto& [story, calls, state] : kOrders) {
        for (const std::string& name : calls) {
            if (name == "init")
                EXPECT_TRUE(init()) << story;
            else if (name == "render")
                render();
            else
                onActivitysThread([&] { call(name == "quit" ? "nativeModuleTerminate" : "nativeOn" + name, "()V"); });
        }
        // Whether a game runs is asked first, since resting or playing means nothing once it is
        // over.
        EXPECT_EQ(!engine().isRunning() ? IsOver : engine().isPaused() ? Rests : Plays, state) << story;
        // Ends whatever the story left, so that the next begins without a game. After stories that
        // ended with a Destroy, the repeated calls have to do no harm.
        onActivitysThread([&] {
            call("nativeOnPause", "()V");
            call("nativeOnDestroy", "()V");
        });
        EXPECT_FALSE(engine().isRunning()) << story;
    }
}

/// The activity, the surface and a kit call as they like.
TEST_F(LibraryTest, OneThreadAtATimeIsInTheGame)
{
    std::atomic<int> inside = 0, most = 0;
    // Counts how many threads are inside at the same moment. The short sleep keeps each visit open
    // long enough for an overlap to show up in `most`.
    const auto visit = [&] {
        most = std::max<int>(most, ++inside);
        std::this_thread::sleep_for(100us);
        --inside;
    };
    // Has no lock of its own: it relies on the very rule under test, that handlers run one at a
    // time.
    std::vector<int> told;
    java().exportNative("nativeModuleSetState", [&](const JavaArguments& state) {
        visit();
        told.push_back(state[0].integer());
        return JavaValue();
    });
    java().exportNative("nativeModuleGetState", [&](const JavaArguments&) { return visit(), JavaValue(30); });
    engine().onPaused = engine().onResumed = visit;
    ASSERT_TRUE(init());
    const Ref<Object> frames = create<Object>();
    // Adds a visit for each frame, so that frames are checked against the handlers as well.
    mainScheduler().everyFrame(Callback<float>(frames, [&](float) { visit(); }));

    constexpr int kCalls = 300;
    std::thread kit = thread([&] {
        for (int i = 0; i < kCalls; ++i) {
            call("nativeModuleSetState", "(I)V", {{.i = i}});
            std::this_thread::sleep_for(1ms);
        }
    });
    std::atomic<bool> isOver = false;
    // Hides the fixture's member of the same name within this test; call() still uses the member.
    std::thread activity = thread([&] {
        for (int i = 0; !isOver; ++i) {
            // One pause to two resumes, so that calls keep meeting both a resting and a running
            // game.
            call(i % 3 == 0 ? "nativeOnPause" : "nativeOnResume", "()V");
            EXPECT_EQ(call("nativeModuleGetState", "()I").i, 30);
            std::this_thread::sleep_for(3ms);
        }
        // Ends with a resume, whatever the loop did last, so that the final frame finds the game
        // running.
        call("nativeOnResume", "()V");
    });
    // Every tenth round, beginning with the first, brings a new surface of another height, 1280,
    // 1290, 1300 and 1310; the other 36 run a frame.
    for (int i = 0; i < 40; ++i)
        EXPECT_TRUE(i % 10 ? render() : init(2272, 1280 + i));
    // The activity goes on pausing and resuming until the kit has made all its calls, and stops
    // after that.
    kit.join();
    isOver = true;
    activity.join();
    EXPECT_TRUE(render());

    EXPECT_EQ(most, 1);
    // No call may be lost, and the sorted order shows that none has overtaken another.
    ASSERT_EQ(told.size(), kCalls);
    EXPECT_TRUE(std::ranges::is_sorted(told));
    // The handlers refer to variables of this test and must not outlive it.
    engine().onPaused = engine().onResumed = nullptr;
    java().exportNative("nativeModuleSetState", nullptr);
    java().exportNative("nativeModuleGetState", nullptr);
}

TEST_F(LibraryTest, EveryNativeMethodIsExportedAndBringsItsArguments)
{
    // Calls made before there is a game are kept for later, but here each has to arrive at once.
    ASSERT_TRUE(init());
    for (const JavaSignature& method : nativeMethods()) {
        SCOPED_TRACE(method.name);
        std::vector<JavaArguments> arrived;
        // Takes the place of the game's own handler until the end of the round. It refers to
        // `arrived`, so it has to be removed before that is gone.
        java().exportNative(method.name, [&](const JavaArguments& arguments) {
            arrived.push_back(arguments);
            return method.result == 'I' ? JavaValue(30) : JavaValue(kAllScripts);
        });
        // Built from the same samples that are passed: a text and a number without a result give
        // (Ljava/lang/String;I)V. If the library exported another form, Java would find no native
        // method to call.
        std::string descriptor = "(";
        std::vector<jvalue> values;
        for (const JavaValue& sample : samplesFor(method)) {
            const bool text = sample.kind() == 'S';
            descriptor += text ? kText : "I";
            values.push_back(text ? jvalue{.l = jni::toJava(env, sample.text())} : jvalue{.i = sample.integer()});
        }
        descriptor += ")" + (method.result == 'S' ? kText : std::string(1, method.result));

        const jvalue result = call(std::string(method.name), descriptor, values);
        EXPECT_EQ(arrived, std::vector<JavaArguments>{samplesFor(method)});
        // Applies to methods that return a number and passes for all others; the next check does
        // the same for texts.
        EXPECT_TRUE(method.result != 'I' || result.i == 30);
        EXPECT_TRUE(method.result != 'S' || textOf(result) == kAllScripts);
        java().exportNative(method.name, nullptr);
    }
}

TEST_F(LibraryTest, TheKitsTestActivityReachesTheKit)
{
    YSDKApi& kit = *YSDKApi::getInstance();
    kit.version = "1.2";
    kit.channel = "渠道";
    kit.registerChannel = "first";
    kit.installedPlatform = kit::kWeChat;
    // The first token's number, 5,000,000,000, doesn't fit 32 bits, so it would arrive changed if
    // it were narrowed anywhere on its way to Java.
    kit.lastLogin = {.ret = 0,
                     .flag = 7,
                     .platform = kit::kWeChat,
                     .msg = "好",
                     .openId = "me",
                     .pf = "pf",
                     .pfKey = "key",
                     .tokens = {{3, "one", 5'000'000'000}, {4, "two", 1}}};

    EXPECT_EQ(textOf(call("callAll", "()"s + kText, {}, "com/tencent/tmgp/veskysdk/PlatformTest")),
              "[1.2, 渠道, first, pf, key, false, true, 1.2, true, 2, 0, 7, 好, 2, me, pf, key, "
              "[3:one:5000000000, 4:two:1]]");
    // The calls are compared in order and with all their arguments, including the empty text that
    // has to keep its place in buyGoods.
    EXPECT_EQ(kit.calls, (std::deque<YSDKApi::Call>{{"switchUser", "1"},
                                                    {"login", "2"},
                                                    {"queryUserInfo", "1"},
                                                    {"recharge", "区", "60", "1", "ab", "more"},
                                                    {"buyGoods", "zone", "goods", "a", ""},
                                                    {"reportEvent", "event", "1", "a=一", "b=🚀"},
                                                    {"logout"}}));
    EXPECT_EQ(kit.payListener, kit::payListener());
}
