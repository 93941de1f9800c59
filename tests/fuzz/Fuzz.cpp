// Hands mutated files, replies and messages to whatever reads them. By hand, since it goes on for as long as it's told:
//
//     tools/build debug fuzz && SECONDS=600 build/debug/fuzz --gtest_filter='*Layouts'
//
// A file that ends or stops the game is kept in the folder "found", with its log beside it. INPUT=found/Layouts-7.input
// tries only that again.

#include "tests/fuzz/Mutations.h"

#include "Folders.h"
#include "actorkernel/actor/Actor_Connecter.h"
#include "announcement/BoardFile.h"
#include "announcement/VeskAnnouncement5.h"
#include "announcement/VeskAnnouncementTitleOne.h"
#include "core/HttpGet.h"
#include "data/Terms.h"
#include "engine/drawing/BitmapLabel.h"
#include "engine/drawing/Decoder.h"
#include "engine/drawing/Fonts.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/Texture.h"
#include "engine/services/Files.h"
#include "engine/services/KeptFile.h"
#include "engine/services/ParseJson.h"
#include "engine/services/Settings.h"
#include "engine/services/Sound.h"
#include "practice/shared/WebPages.h"
#include "practice/world/Request.h"
#include "start/screens/WaysIn.h"
#include "startup/VeskAssetsManager.h"
#include "tests/support/Game.h"
#include "tests/support/ScriptedChat.h"

#include <csignal>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <regex>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{
using Texts = std::vector<std::string>;

/// Files of these kinds, up to a size.
Texts samples(const std::string& folder, const std::string& endings, size_t largest)
{
    // The endings are one text such as ".jpg.png", in which a file's extension is looked for. A
    // name without an extension has to be sorted out first, because an empty text is found in
    // every text.
    Texts found;
    for (const auto& file : fs::recursive_directory_iterator(folder))
        if (file.is_regular_file() && file.file_size() <= largest && file.path().has_extension() &&
            endings.find(file.path().extension()) != std::string::npos)
            found.push_back(contentOf(file.path()));
    return found;
}

/// What the pattern's first group matches, each once.
Texts matches(const std::string& text, const std::string& pattern)
{
    // The pattern needs a first group, since that is what is kept. The set removes repetitions and
    // puts the results in order.
    const std::regex wanted(pattern);
    std::set<std::string> found;
    for (std::sregex_iterator one(text.begin(), text.end(), wanted), end; one != end; ++one)
        found.insert((*one)[1]);
    return {found.begin(), found.end()};
}

/// The file that the trying process is at, so that the one that watches can keep it.
struct Trial {
    // The count is the number of inputs the process has finished, so the one it ends at isn't
    // included. The length is needed because the input may contain zero bytes and has no end mark.
    size_t count, length;
    // Room for 8 MB, which is 8,388,608 bytes. run() cuts longer inputs to this size before they
    // are tried, so that what is kept is what was tried.
    char input[8 << 20];
};

// Gives the tests a common loop: a test prepares the game and its seeds, then hands run() one
// function that makes an input and one that takes it. Whatever decides a trial should be part of
// the input text, since that text is all that INPUT brings back.
class Fuzz : public GameTest
{
protected:
    // The folder is made in the directory the program was started in. One that is there already is
    // left as it is.
    Fuzz() { fs::create_directories("found"); }

    std::string inFolder(const std::string& name) const { return files().writablePath() + name; }

    /// What the game has set aside.
    void removeDamaged() const
    {
        for (const auto& entry : fs::directory_iterator(files().writablePath()))
            if (entry.path().string().find("damaged") != std::string::npos)
                fs::remove(entry.path());
    }

    /// Starts from the hub, wherever the last way has led.
    void visit(const std::string& way)
    {
        enterHub();
        openByName(kHubWayIn);
        wait(1);
        openByName(way);
        settle();
    }

    /// Goes on until the time is over; each process of its own begins from the moment of the call.
    void run(const std::function<std::string(Chance&)>& make, const std::function<void(const std::string&)>& take,
             unsigned patience = 20)
    {
        // A kept input is tried once in this very process, without a fork, a time limit or a
        // memory limit, so that a debugger can follow it.
        if (const char* again = std::getenv("INPUT"))
            return take(contentOf(again));
        // A process is replaced after 300 inputs, so what they leave behind in memory can't pile
        // up over the whole run.
        constexpr size_t kTrialsEach = 300;
        // In kilobytes, as Linux counts ru_maxrss: 2 << 20 is 2,097,152, thus 2 GB.
        constexpr long kMostKilobytes = 2 << 20;
        const char* seconds = std::getenv("SECONDS");
        const char* seed = std::getenv("SEED");
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds ? std::atoi(seconds) : 10);
        // The memory is shared with the forked processes. What a child writes here is still
        // readable after it has crashed, which an ordinary allocation wouldn't allow.
        auto* trial = static_cast<Trial*>(
            mmap(nullptr, sizeof(Trial), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
        const std::string test = testing::UnitTest::GetInstance()->current_test_info()->name();
        size_t total = 0, found = 0;
        decoder().stop(); // a process's copy has none of its threads, and would wait for them
        // The round is the seed of its process and part of its file names. SEED=7 therefore begins
        // with the round whose files are called Layouts-7, and goes on with 8.
        for (unsigned round = seed ? std::atoi(seed) : 1; std::chrono::steady_clock::now() < end; ++round) {
            const std::string base = "found/" + test + "-" + std::to_string(round), told = base + ".log";
            const pid_t child = fork();
            if (child == 0) {
                const int file = ::open(told.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
                // Output and errors both go into the log, including those that a library or a
                // sanitizer writes on its own.
                dup2(file, 1);
                dup2(file, 2);
                Chance chance(round);
                for (trial->count = 0; trial->count < kTrialsEach && std::chrono::steady_clock::now() < end;
                     ++trial->count) {
                    // The input is copied into the shared memory before it is tried. In the other
                    // order a crash would leave the previous input there.
                    const std::string input = make(chance).substr(0, sizeof(trial->input));
                    trial->length = input.size();
                    std::copy(input.begin(), input.end(), trial->input);
                    // Each call replaces the alarm before it, so the patience counts for one
                    // input. If it runs out, the signal ends the process and the input is kept
                    // like that of a crash.
                    alarm(patience);
                    take(input);
                    // Emptied after each input, or the log would grow through all 300.
                    log.clear();
                    rusage usage{};
                    getrusage(RUSAGE_SELF, &usage);
                    // This is the highest use since the process began, not that of one input. The
                    // input that is kept is the one that went over the limit.
                    if (usage.ru_maxrss > kMostKilobytes) {
                        std::fprintf(stderr, "it takes %ld MB\n", usage.ru_maxrss >> 10);
                        // Leaves without destructors and exit handlers, which belong to the
                        // process that watches. Standard error isn't buffered, so the message is
                        // in the log already.
                        _exit(1);
                    }
                }
                _exit(0);
            }
            // One child runs at a time. Status 0 means that it got through its inputs or ran out
            // of time between two of them; a signal or an exit with 1 gives another number.
            int status = 0;
            waitpid(child, &status, 0);
            total += trial->count;
            if (status == 0) {
                // A log is worth keeping just for a round that has found something.
                fs::remove(told);
                continue;
            }
            ++found;
            std::ofstream(base + ".input", std::ios::binary)
                .write(trial->input, static_cast<std::streamsize>(trial->length));
            // Appended, so that the child's own output stays above it. The number is the raw one:
            // on Linux an alarm gives 14 and _exit(1) gives 256.
            std::ofstream(told, std::ios::app) << "\nended with status " << status << "\n";
        }
        rusage usage{};
        // Adds up the processor time of the children that were waited for. Findings are told in
        // this line and in the folder, not as a failed expectation.
        getrusage(RUSAGE_CHILDREN, &usage);
        std::printf("%s: %zu tried, %zu found, in %ld seconds of processor time\n", test.c_str(), total, found,
                    usage.ru_utime.tv_sec + usage.ru_stime.tv_sec);
        munmap(trial, sizeof(Trial));
    }

    // Gives a reference into the list, which must not be empty and has to outlive the use of the
    // result.
    static const std::string& any(const Texts& texts, Chance& chance) { return texts[below(texts.size(), chance)]; }
};

// The seeds are real pictures of at most 40,000 bytes, and the others serve as material when one
// is changed. Those that can still be read are also shown, so that drawing gets its share.
TEST_F(Fuzz, Pictures)
{
    draws = true;
    load();
    const Texts seeds = samples(MADE_ASSETS_FOLDER, ".jpg.png", 40'000);
    run([&](Chance& chance) { return mutated(any(seeds, chance), seeds, chance); },
        [](const std::string& input) {
            // A picture that is refused gives null, which is a proper end of a trial.
            if (const Ref<Texture> texture = textures().fromBytes("fuzz", input))
                textures().show(*texture);
            // Lets go of what is held under this name before the next input comes under the same
            // one.
            textures().drop("fuzz");
        });
}

/// Most of a font is outlines; what asks for memory stands at the beginning of its tables.
TEST_F(Fuzz, Fonts)
{
    draws = true;
    load();
    const Texts seeds = samples("/usr/share/fonts/truetype", ".ttf.otf", 60'000);
    const auto paths = files().searchPaths();
    int number = 0;
    run(
        [&](Chance& chance) {
            std::string font = any(seeds, chance);
            // A third of the fonts are changed anywhere. The others get one to four bytes changed
            // at the start of a table.
            if (below(3, chance) == 0)
                return mutated(font, seeds, chance);
            // Reads past the end give the last byte instead, because an offset in the file may
            // point anywhere.
            const auto byte = [&](size_t at) { return static_cast<uint8_t>(font[std::min(at, font.size() - 1)]); };
            for (size_t times = 1 + below(4, chance); times > 0; --times) {
                // A font begins with 12 bytes, the count of tables among them, and then has 16
                // bytes per table with its offset at 8 to 11. If the fourth table is drawn, its
                // entry is at 12 + 16 * 3 = 60; an offset of 300 there leads to a byte from 300 to
                // 355. The highest byte of the offset is left out, since these files stay far
                // below 16 MB.
                const size_t table = 12 + 16 * below(byte(5), chance),
                             start = (byte(table + 9) << 16) + (byte(table + 10) << 8) + byte(table + 11),
                             at = start + below(56, chance);
                if (at < font.size())
                    font[at] = "\0\1\x7f\x80\xff\x10"[below(6, chance)];
            }
            return font;
        },
        [&](const std::string& input) {
            const std::string folder =
                inFolder("over" + std::to_string(++number) + "/"); // a font's file is never let go
            files().write(folder + "fonts/regular.ttf", input);
            auto withFont = paths;
            // The folder goes to the front, so its regular.ttf is found before the game's own. The
            // list is built from the original paths each time and doesn't grow.
            withFont.insert(withFont.begin(), folder);
            files().setSearchPaths(withFont);
            fonts().clear();
            // Besides Latin letters and digits there are a Thai, a Hebrew, a Runic and a Cherokee
            // letter, so that the lookup also goes through distant parts of the font and meets
            // characters it may lack.
            for (const char32_t character : std::u32string(U"Ag%9\u0e01\u05d0\u16a0\u13a0"))
                for (const int size : {60, 200}) {
                    fonts().advance(::Fonts::Regular, character);
                    fonts().glyph({::Fonts::Regular, size, size == 60 ? 8 : 0}, character, 1);
                }
            fs::remove_all(folder);
        });
}

TEST_F(Fuzz, Sounds)
{
    load();
    sound().setSilent(false);
    // SDL reads this when it opens its audio, and then plays without a sound card.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    const Texts seeds = samples(MADE_ASSETS_FOLDER, ".wav", 60'000);
    const std::string path = inFolder("a.wav");
    run([&](Chance& chance) { return mutated(any(seeds, chance), seeds, chance); },
        [&](const std::string& input) {
            files().write(path, input);
            sound().playEffect(path);
            // The next input is written to the same path, so the effect must be let go or the old
            // sound could be played again.
            sound().unloadEffect(path);
            // About one input in eight goes on to the music. The choice hangs on the size and not
            // on chance, so a kept input takes the same way when it is tried again.
            if (input.size() % 8 != 0) // music waits for the card
                return;
            sound().playMusic(path, false);
            sound().stopMusic(true);
        });
}

// Has a practice world build a real package, changes it, and lets the assets manager fetch and
// unpack it from a file. A good end and an error are both accepted; what matters is that nothing
// lands outside the folder.
TEST_F(Fuzz, Packages)
{
    load();
    World::Settings offering = server.world().settings();
    offering.patchVersion = 31580;
    World host(offering);
    const Texts seeds{host.answer(readRequest("/patch_real/patch.zip"))};
    const std::string package = inFolder("offered.zip"), folder = inFolder("unpacked/");
    session().loadingFinished = false; // else nothing is told any more
    server.send("patch_version.txt", "31580");
    run([&](Chance& chance) { return mutated(seeds[0], seeds, chance); },
        [&](const std::string& input) {
            // Takes both kinds of ending as the signal to stop waiting.
            struct Told : Object, VeskAssetsManagerDelegateProtocol {
                void onError(int) override { isOver = true; }
                void onSuccess() override { isOver = true; }
                bool isOver = false;
            };
            files().write(package, input);
            const Ref<Told> told = create<Told>();
            const Ref<VeskAssetsManager> manager = new VeskAssetsManager(
                "file://" + package, std::string(ScriptedServer::kAddress) + "/patch_real/patch_version.txt", folder,
                "fuzz");
            // Set before each update, under the name that the manager was given, so that no trial
            // begins with what the last one has left there.
            settings().setText("fuzz", "1");
            manager->setDelegate(told, told);
            manager->update();
            // Frames have to go on, since the manager tells its result through them. After 2000 of
            // them, with at least a second of sleep in between, the trial ends even without one.
            for (int i = 0; i < 2000 && !told->isOver; ++i, usleep(500))
                frame();
            // Looks at what lies directly in the writable folder. Anything besides the settings'
            // files, the package and the unpacked folder was written in the wrong place, for
            // example by a name with "../" in it, and abort() makes that a finding.
            for (const auto& entry : fs::directory_iterator(files().writablePath()))
                if (std::string("settings.json.good offered.zip unpacked").find(entry.path().filename()) ==
                    std::string::npos)
                    std::abort();
            fs::remove_all(folder);
        });
}

/// Each in a scene for a moment, as whoever opens it would have it.
TEST_F(Fuzz, Layouts)
{
    draws = true;
    signIn();
    const Texts seeds = samples(ASSETS_FOLDER "/ccb", ".xml", 100'000);
    run([&](Chance& chance) { return mutatedXml(any(seeds, chance), seeds, chance); },
        [&](const std::string& input) {
            // Text that can't be read as a layout gives null. What can be read is drawn for a few
            // frames, which also lets its actions begin.
            if (const Ref<Node> node = readLayoutText(input, &session())) {
                runningScene()->addChild(node);
                frame(3);
                // One size in four gets a different kind of frame as well, chosen by the input
                // itself so that it can be repeated.
                if (input.size() % 4 == 0)
                    engine().frame(kFrame, true);
                node->removeFromParent();
            }
            frame();
        });
}

// Puts one changed table over the game's own and then opens a screen that may use it. The walk
// through the hub takes time, hence the patience of 60 seconds.
TEST_F(Fuzz, Tables)
{
    signIn();
    std::vector<std::pair<std::string, std::string>> tables;
    for (const auto& file : fs::directory_iterator(MADE_ASSETS_FOLDER "/data/ENG"))
        if (file.file_size() < 150'000)
            tables.emplace_back(file.path().filename(), contentOf(file.path()));
    const std::vector<std::string> ways = waysIn();
    Texts seeds;
    for (const auto& [name, text] : tables)
        seeds.push_back(text);
    run(
        [&](Chance& chance) {
            // An input has three parts: the file's name, a number that picks the screen, and the
            // changed table. Together they are enough to repeat the trial from the file alone.
            const size_t at = below(tables.size(), chance);
            return tables[at].first + "\n" + std::to_string(chance()) + "\n" +
                   mutatedXml(tables[at].second, seeds, chance);
        },
        [&](const std::string& input) {
            const size_t first = input.find('\n'), second = input.find('\n', first + 1);
            files().write(inFolder("over/data/ENG/" + input.substr(0, first)), input.substr(second + 1));
            auto paths = files().searchPaths();
            // The folder must stand in front to win over the real tables. The check keeps it from
            // being added again with each of a process's inputs.
            if (paths.front() != inFolder("over/"))
                paths.insert(paths.begin(), inFolder("over/"));
            files().setSearchPaths(paths);
            // The terms are kept in memory once read, so they have to be made anew for the changed
            // file to count.
            Terms::destroyInstance();
            Terms::getInstance()->init();
            // The number may be far larger than the list of ways; the remainder brings it into
            // range. stoul stops at the line break behind it.
            visit(ways[std::stoul(input.substr(first + 1)) % ways.size()]);
            // Without this the next input would meet two changed tables, and a finding couldn't be
            // traced to one of them.
            fs::remove_all(inFolder("over"));
        },
        60);
}

// Hands the same text to three readers: particles, the sheet of a sprite and a bitmap font. Two
// thirds of the inputs come from lists and a third from fonts, and a reader also gets what was
// meant for another.
TEST_F(Fuzz, Lists)
{
    draws = true;
    load();
    const Texts lists = samples(MADE_ASSETS_FOLDER, ".plist", 40'000),
                fonts = samples(MADE_ASSETS_FOLDER, ".fnt", 40'000);
    run(
        [&](Chance& chance) {
            return below(3, chance) ? mutatedXml(any(lists, chance), lists, chance)
                                    : mutated(any(fonts, chance), fonts, chance);
        },
        [&](const std::string& input) {
            files().write(inFolder("a.plist"), input);
            // The name stays the same while the content changes, so the files have to be told
            // before anyone reads it again.
            files().contentChanged();
            if (const Ref<Node> system = create<Particles>(inFolder("a.plist"))) {
                runningScene()->addChild(system);
                frame(10);
                system->removeFromParent();
            }
            runningScene()->addChild(
                readLayoutText("<layout><sprite frame='a.png' sheet='" + inFolder("a") + "'/></layout>"));
            runningScene()->addChild(create<BitmapLabel>("12,345 km", inFolder("a.plist")));
            frame(2);
            runningScene()->removeAllChildren();
        });
}

/// What was stored is read again, whatever a server, a store or a player has put into it.
TEST_F(Fuzz, Settings)
{
    launch();
    settings().flush();
    const Texts seeds{contentOf(inFolder("settings.json"))};
    run(
        [&](Chance& chance) {
            // Begins with fewer than 200 bytes of a real file, so most trials stay short.
            std::string text = mutated(seeds[0].substr(0, below(200, chance)), seeds, chance);
            if (below(4, chance) == 0) {
                const std::string piece = mutated("http://a/,[{", seeds, chance).substr(0, 20);
                // A quarter of the texts get a piece of up to 20 bytes repeated, from once up to
                // 262,144 times, until there are 2 million. Brackets in such a row nest deeply and
                // try a reader that calls itself.
                for (size_t times = 1 << below(19, chance); times > 0 && text.size() < 2'000'000; --times)
                    text += piece;
            }
            return text;
        },
        [](const std::string& input) {
            // One value of the game's own lies beside the foreign one. After writing and reading
            // both must be the same byte for byte, so a foreign text can neither spoil its
            // neighbour nor lose a part of itself.
            settings().setText("own", "mine");
            settings().setText("foreign", input);
            settings().flush();
            settings().load();
            if (settings().text("own") != "mine" || settings().text("foreign") != input)
                std::abort();
        });
}

/// Those of an older or newer game, or of another phone.
TEST_F(Fuzz, ForeignSettings)
{
    enterHub();
    const std::vector<std::string> ways = waysIn();
    Texts keys;
    for (const std::string& code : samples(SOURCE_FOLDER "/Classes", ".cpp", 100'000))
        for (const std::string& key :
             matches(code, R"re((?:settings\(\)\.\w+\(|constexpr const char[ *\w,="]*)"(\w+)")re"))
            keys.push_back(key);
    const Texts odd{"",
                    "-1",
                    "2147483647",
                    "-2147483648",
                    "99999999999999999999",
                    "1e9",
                    "[]",
                    "{}",
                    "[[]]",
                    "null",
                    "x",
                    R"([{"item":3002,"counter":99,"proof":5}])",
                    R"({"3002":5})",
                    R"({"3002":{"since":-9e300}})",
                    "1,2,3",
                    "\xff",
                    "%s%n",
                    "../../x"};
    settings().flush();
    // The settings as the game has just written them, from which each input starts. Their names
    // are drawn as well, so that values the game has surely stored are also replaced.
    const Json::Value sound = *parseJson(contentOf(inFolder("settings.json")));
    const Texts own = sound.getMemberNames();
    run(
        [&](Chance& chance) {
            Json::Value values = sound;
            // Changes one to twelve values. Two thirds of the names come from the source and the
            // rest from the file, and the odd values go in as texts even where they look like
            // numbers or JSON.
            for (size_t times = 1 + below(12, chance); times > 0; --times)
                values[any(below(3, chance) ? keys : own, chance)] = any(odd, chance);
            return std::to_string(below(ways.size(), chance)) + "\n" +
                   Json::writeString(Json::StreamWriterBuilder(), values);
        },
        [&](const std::string& input) {
            // Written as a kept file, so that its frame is right and the odd values themselves
            // reach the game.
            writeKeptFile(inFolder("settings.json"), input.substr(input.find('\n') + 1));
            settings().load();
            visit(ways[std::stoul(input)]);
        },
        60);
}

TEST_F(Fuzz, Replies)
{
    enterHub();
    const std::vector<std::string> ways = waysIn();
    Chance chance;
    // A third of the answers stay whole. Half are changed as JSON and remain readable, which gets
    // them past the parser; the last sixth are changed byte by byte. An answer that isn't JSON
    // gets the bytes treatment too.
    server.everyAnswer = [&](const PracticeRequest&, HttpResponse& response) {
        if (below(3, chance) == 0)
            return;
        if (const auto body = parseJson(response.body); body && below(4, chance))
            response.body = Json::writeString(Json::StreamWriterBuilder(), mutated(*body, chance));
        else
            response.body = mutated(response.body, {}, chance);
    };
    // The input is just a number. It seeds the chance behind the answers and the way, so the same
    // number brings the same decisions again.
    run([&](Chance& seeds) { return std::to_string(seeds()); },
        [&](const std::string& input) {
            chance.seed(static_cast<unsigned>(std::stoul(input)));
            visit(ways[below(ways.size(), chance)]);
        },
        60);
}

TEST_F(Fuzz, Boards)
{
    enterHub();
    const Texts seeds{contentOf(SOURCE_FOLDER "/practice/world/announcements.tsv"),
                      contentOf(SOURCE_FOLDER "/practice/world/versus.tsv")};
    // The line in front gives the board a title to begin with, however the rest is changed.
    run([&](Chance& chance) { return "title\t" + mutated(any(seeds, chance), seeds, chance); },
        [&](const std::string& input) {
            VeskAnnouncement5::setAnnounceData(input);
            popups().addModalPopup(readLayout<VeskAnnouncement5>("ccb/VeskAnnouncement5"));
            wait(1);
            // Chooses the titles one after another, so that the text behind each is read and not
            // just the list.
            for (auto* title : all<VeskAnnouncementTitleOne>())
                title->onChoose();
            back();
        });
}

TEST_F(Fuzz, Chat)
{
    enterHub();
    open("VeskChatPopup");
    const Texts seeds{
        R"({"data":{"receiver_path":"/sys/presenters/client_presenter","target_data":{"list":[{"id":1}]},"target_name":"a"}})"};
    Json::Value names = Json::arrayValue;
    std::vector<std::string> events;
    const std::string code = contentOf(SOURCE_FOLDER "/chatadapter/Vesk_Client_Listener_Presenter.cpp") +
                             contentOf(SOURCE_FOLDER "/practice/chat/PracticeChat.cpp");
    // Takes what stands between two quotation marks, then goes on behind the closing one. From
    // "a", "b" come a and b, and the comma between them is skipped.
    for (size_t at = code.find('"'); at != std::string::npos; at = code.find('"', at + 1)) {
        const size_t end = code.find('"', at + 1);
        if (end == std::string::npos)
            break;
        events.push_back(code.substr(at + 1, end - at - 1));
        at = end;
    }
    run(
        [&](Chance& chance) {
            // Builds up to eleven fields whose names and values come from the code, so that many
            // are names the client listens to. Two thirds of the messages arrive well formed and
            // the others are changed as text.
            Json::Value data;
            for (size_t fields = below(12, chance); fields > 0; --fields)
                data[any(events, chance)] = below(2, chance) ? Json::Value(any(events, chance)) : Json::Value(7);
            const std::string line = PracticeChat::envelope(any(events, chance), mutated(data, chance));
            return below(3, chance) ? line : mutated(line, seeds, chance);
        },
        [&](const std::string& input) {
            chatServer().sendText(input);
            // The client reads what has arrived during its frames, so without them the text would
            // merely wait.
            frame(2);
        });
}

/// Orders to the practice galaxy: from the names that its own code asks for, and the ids that its empire holds.
TEST_F(Fuzz, Requests)
{
    enterHub();
    // Requests and fields from the same source file, kept together because an order is more likely
    // to get far with fields that its own code reads.
    struct Page {
        Texts requests, fields;
    };
    std::vector<Page> pages;
    for (const std::string& code : samples(SOURCE_FOLDER "/practice", ".cpp", 100'000))
        if (const Texts requests = matches(code, R"re(\{"(A[0-9]{5})")re"); !requests.empty())
            pages.push_back({requests, matches(code, R"re((?:number|text|longNumber)\("(\w+)"\))re")});
    Texts ids;
    // Collects whole numbers of one to eight digits from the empire, so that many values name
    // something the player really has.
    changeEmpire([&](Empire& empire) { ids = matches(empire.tree().toStyledString(), R"(\b([1-9][0-9]{0,7})\b)"); });
    const Texts odd{"",   "0",  "-1",          "1",          "1",           "2",     "3",     "4",
                    "10", "99", "1000",        "2147483647", "-2147483648", "1,2,3", "1|2|3", "1:2,3:4",
                    ",",  "1,", "0,0,0,0,0,0", "-1,-1",      "%00",         "a'b",   "1.5",   "[1]"};
    const auto value = [&](Chance& chance) {
        std::string text = any(below(2, chance) ? ids : odd, chance);
        // One value in eight may become a list of up to eight parts, with separators of different
        // kinds between them.
        if (below(8, chance) == 0)
            for (size_t more = below(8, chance); more > 0; --more)
                text += ",:_|"[below(4, chance)] + any(ids, chance);
        return text;
    };
    run(
        [&](Chance& chance) {
            std::string input;
            const size_t own = below(pages.size(), chance);
            for (size_t orders = 1 + below(12, chance); orders > 0; --orders) {
                // Four of five orders stay with one page, so they can build on each other; the
                // fifth may come from anywhere.
                const Page& page = pages[below(5, chance) ? own : below(pages.size(), chance)];
                input += "/galaxy1/_content/x.php?eid=1001&rc=" + any(page.requests, chance);
                // A field is left out once in six times, which tries how an order copes without
                // it.
                for (const std::string& field : page.fields)
                    if (below(6, chance))
                        input += "&" + field + "=" + value(chance);
                input += "\n";
            }
            return input;
        },
        [&](const std::string& input) {
            std::istringstream lines(input);
            // The orders go straight to the galaxy, one per line, without the client or a
            // connection. They share its state, so a later one meets what an earlier one has done.
            for (std::string line; std::getline(lines, line);)
                server.world().answer(readRequest(line, ""));
        });
}

/// The practice galaxy's save, with a right checksum.
TEST_F(Fuzz, Saves)
{
    World::Settings settings = server.world().settings();
    settings.saveFile = inFolder("galaxy.json");
    // A passing world answers one request, which makes it write its save. That file is the sound
    // beginning for the changed ones.
    World(settings).answer(readRequest("/any.php?eid=1001&rc=A01200"));
    Json::Value saved = *parseJson(contentOf(settings.saveFile));
    Texts ids;
    for (const auto& [id, answer] : Answers::known())
        ids.push_back(id);
    run(
        [&](Chance& chance) {
            // The id takes exactly six characters, as in A01200, so the reader can cut it off
            // without a separator.
            return any(ids, chance) + Json::writeString(Json::StreamWriterBuilder(), mutated(saved, chance));
        },
        [&](const std::string& input) {
            // The copy beside the save has to go first, or the world could fall back on it and the
            // changed save would go untried.
            fs::remove(settings.saveFile + ".good");
            writeKeptFile(settings.saveFile, input.substr(6));
            World world(settings);
            const std::string reply = world.answer(readRequest("/any.php?eid=1001&rc=A01200"));
            // A second request of any kind then works with what was loaded, since damage may show
            // only where a value is used.
            world.answer(readRequest("/any.php?eid=1001&rc=" + input.substr(0, 6)));
            // However the save was changed, the first answer must still be JSON; otherwise the
            // input counts as found.
            if (!parseJson(reply))
                std::abort();
            removeDamaged();
        });
}
} // namespace
