/*
 * Runs the engine's services against real files, threads and a local server. The services are
 * global and outlive a test, so the fixture gives each test a fresh folder and gathers the log
 * lines, which many tests count to see that a fault is reported once and not again. The settings
 * tests store values, damage the files on disk and load again. The sound tests end with shutDown,
 * so that the next one can choose another driver.
 */
#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "engine/services/MainQueue.h"
#include "engine/services/ParseJson.h"
#include "engine/services/ParseXml.h"
#include "engine/services/Settings.h"
#include "engine/services/Sound.h"
#include "engine/services/Trust.h"
#include "tests/engine/SecureServer.h"

#include <SDL.h>

#include <csignal>
#include <filesystem>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <thread>

namespace
{
class ServicesTest : public testing::Test
{
protected:
    ServicesTest()
    {
        char folder[] = "/tmp/servicesXXXXXX";
        files().setWritablePath(mkdtemp(folder));
        setLogSink([this](const std::string& line) { log.push_back(line); });
    }
    ~ServicesTest() override
    {
        // The sink holds this, so it has to go before log does.
        setLogSink({});
        std::filesystem::remove_all(files().writablePath());
    }
    std::string settingsFile() const { return files().writablePath() + "settings.json"; }

    std::vector<std::string> log;
};

TEST_F(ServicesTest, SettingsOutliveTheRun)
{
    // The length is given because the zero byte would end the text early: 6 bytes up to the first
    // space, 6 for two syllables, a space and 2 of the cut one.
    const std::string odd("\"\\\n\0\x01 안녕 \xED\x95", 15); // the last character was cut in the middle
    const std::string address(600'000, ',');                 // servers send these
    settings().setText("text", odd);
    settings().setText("address", address);
    settings().setNumber("number", -7);
    settings().setFlag("flag", true);
    settings().setText("gone", "x");
    settings().remove("gone");
    settings().flush();
    // Not flushed, so load must replace it with what the file holds.
    settings().setText("text", "never stored");
    settings().load();

    EXPECT_EQ(settings().text("text"), odd);
    EXPECT_TRUE(settings().text("address") == address);
    EXPECT_EQ(settings().number("number"), -7);
    EXPECT_EQ(settings().text("number"), "-7");
    EXPECT_TRUE(settings().flag("flag"));
    EXPECT_EQ(settings().text("gone", "fallback"), "fallback");
    EXPECT_EQ(settings().number("text", 3), 3);
    EXPECT_TRUE(settings().flag("unset", true));
}

TEST_F(ServicesTest, ABrokenSettingsFileGivesALogLineAndEmptySettings)
{
    // A file cut short, one whose top is a list, an empty one, one of stray bytes and one nested
    // 5000 deep. The folder is fresh, so there is no good copy to fall back on.
    for (const std::string& content : {std::string("{\"a\": \"1\", \"b\""), std::string("[1, 2]"), std::string(),
                                       std::string("\xff\xfe\0{", 4), std::string(5000, '[')}) {
        log.clear();
        files().write(settingsFile(), content);
        settings().load();
        EXPECT_EQ(log.size(), 1u);
        EXPECT_EQ(settings().text("a", "none"), "none");
    }
    settings().setText("a", "2");
    settings().flush();
    settings().load();
    EXPECT_EQ(settings().text("a"), "2");
}

TEST_F(ServicesTest, DamagedSettingsAreSetAsideAndTheLastGoodOnesUsed)
{
    settings().setText("key_device_id", "171");
    settings().flush();
    // The last one is valid JSON, but it counts as damage as well.
    for (const std::string damage : {"{\"key_device_id\": \"171\"", "", "{}"}) {
        files().write(settingsFile(), damage);
        settings().load();
        // The first load has mended the file, so this one must find nothing to log: 3 lines for 3
        // damages.
        settings().load();
        EXPECT_EQ(settings().text("key_device_id"), "171");
    }
    EXPECT_EQ(log.size(), 3u);
    EXPECT_EQ(files().read(settingsFile() + ".damaged-1"), "{\"key_device_id\": \"171\"");
    EXPECT_EQ(files().read(settingsFile() + ".damaged-2"), "");
}

TEST_F(ServicesTest, DamagedSettingsStayWhereThereIsNoRoomForACopy)
{
    files().write(settingsFile(), "no settings");
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    // Files may grow to 4 bytes, too few for a copy of these 11. Only the soft limit drops, since
    // an ordinary process couldn't raise the hard one again.
    const rlimit full{4, usual.rlim_max};
    // Otherwise the first write beyond the limit would end the process instead of failing.
    std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    settings().load();
    setrlimit(RLIMIT_FSIZE, &usual);
    EXPECT_EQ(files().read(settingsFile()), "no settings");
}

TEST_F(ServicesTest, OneFlippedBitCostsNoSetting)
{
    settings().setText("key_device_id", "171");
    settings().setText("name", "Nova");
    settings().flush();
    const std::string sound = files().read(settingsFile()).value_or("");
    // i counts bits. Steps of 3 share no factor with 8, so each bit position gets its turn: 0, 3
    // and 6 in the first byte, 1, 4 and 7 in the second.
    for (size_t i = 0; i < sound.size() * 8; i += 3) {
        std::string damaged = sound;
        damaged[i / 8] = static_cast<char>(damaged[i / 8] ^ 1 << i % 8);
        files().write(settingsFile(), damaged);
        // Nothing is flushed in this loop, so each round also shows that the last load left the
        // good copy intact.
        settings().load();
        EXPECT_EQ(settings().text("key_device_id"), "171") << damaged;
        EXPECT_EQ(settings().text("name"), "Nova") << damaged;
    }
}

/// With both copies damaged, what can still be read is better than nothing; an earlier version wrote no checksum.
TEST_F(ServicesTest, SettingsWithoutARightChecksumAreStillRead)
{
    const std::string old = "{\"key_device_id\": \"171\"}", wrong = old + "\n// checksum 00000000\n";
    // In turn: no checksum beside a copy with a wrong one, both with a wrong one, and a wrong one
    // beside a copy that can't be parsed.
    for (const auto& [content, good] : {std::pair(old, wrong), {wrong, wrong}, {wrong, std::string("{")}}) {
        files().write(settingsFile(), content);
        files().write(settingsFile() + ".good", good);
        settings().load();
        EXPECT_EQ(settings().text("key_device_id"), "171") << content << good;
    }
    EXPECT_EQ(log.size(), 2u);
}

TEST_F(ServicesTest, AMissingFileIsMendedFromItsGoodCopy)
{
    settings().setText("key_device_id", "171");
    settings().flush();
    std::filesystem::remove(settingsFile());
    settings().load();
    EXPECT_EQ(settings().text("key_device_id"), "171");
    EXPECT_EQ(files().read(settingsFile()), files().read(settingsFile() + ".good"));
}

TEST_F(ServicesTest, AFewMegabytesOfJsonNeverUnfoldToGigabytes)
{
    const auto list = [](size_t values) {
        std::string text = "[0";
        for (size_t i = 1; i < values; ++i)
            text += ",0";
        return text + "]";
    };
    EXPECT_TRUE(parseJson(list(100'000)));
    std::string why;
    // Each value takes two characters, so this is only about 2 MB of text; it is the number of
    // values that counts.
    EXPECT_FALSE(parseJson(list(1'000'000), &why));
    EXPECT_EQ(why, "It holds too many values.");
}

TEST_F(ServicesTest, XmlBeyondAnythingOfTheGameIsRefused)
{
    const auto nested = [](size_t levels) {
        std::string text;
        for (size_t i = 0; i < levels; ++i)
            text += "<a>";
        for (size_t i = 0; i < levels; ++i)
            text += "</a>";
        return text;
    };
    // 64 levels are still read and 65 are not. The others fail by depth, by 5 MB of text or by a
    // missing end.
    const struct {
        std::string text;
        bool isRead;
    } cases[] = {{"<a/>", true},
                 {nested(64), true},
                 {nested(65), false},
                 {nested(100'000), false},
                 {"<a>" + std::string(5 << 20, 'x') + "</a>", false},
                 {"<a", false}};
    const std::string file = files().writablePath() + "a.xml";
    for (const auto& [text, isRead] : cases) {
        files().write(file, text);
        pugi::xml_document document;
        EXPECT_EQ(readXml(document, file), isRead) << text.substr(0, 100);
    }
}

TEST_F(ServicesTest, WorkFromOtherThreadsRunsInOrderAndItsOwnFollowsInTheNextFrame)
{
    std::string done;
    std::thread([&] {
        // Both a and b wait for the first drain. c is queued while that drain runs and must not
        // join it, or work that queues itself again would never let a frame end.
        onMainThread([&] {
            done += "a";
            onMainThread([&] { done += "c"; });
        });
        onMainThread([&] { done += "b"; });
    }).join();
    EXPECT_EQ(done, "");
    drainMainQueue();
    EXPECT_EQ(done, "ab");
    drainMainQueue();
    EXPECT_EQ(done, "abc");
}

/// A second of silence, or more where the rate is lower.
std::string waveFile(uint32_t rate = 8000, uint32_t channels = 1, uint32_t length = 8000)
{
    // WAV wants the lowest byte first, which is how a little-endian machine keeps the number in
    // memory.
    auto number = [](uint32_t value, int bytes) { return std::string(reinterpret_cast<const char*>(&value), bytes); };
    // 8-bit samples take one byte for each channel, with 0x80 as the silent middle. 36 bytes of
    // header follow the size field, so 8000 bytes of sound give 8036.
    return "RIFF" + number(36 + length, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(channels, 2) +
           number(rate, 4) + number(rate * channels, 4) + number(channels, 2) + number(8, 2) + "data" +
           number(length, 4) + std::string(length, '\x80');
}

TEST_F(ServicesTest, SoundsPlayAndGoOnAfterAShutDown)
{
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    const std::string path = files().writablePath() + "a.wav";
    files().write(path, waveFile());
    for (int round = 0; round < 2; ++round) {
        const int first = sound().playEffect(path, true);
        const int second = sound().playEffect(path);
        EXPECT_GT(first, 0);
        EXPECT_NE(first, second);
        sound().stopEffect(first);
        sound().stopEffect(first);
        sound().unloadEffect(path);
        sound().playMusic(path, true);
        EXPECT_TRUE(sound().isMusicPlaying());
        sound().pauseMusic();
        EXPECT_FALSE(sound().isMusicPlaying());
        sound().resumeMusic();
        EXPECT_TRUE(sound().isMusicPlaying());
        sound().stopMusic(true);
        EXPECT_FALSE(sound().isMusicPlaying());
        EXPECT_TRUE(log.empty());
        sound().shutDown();
    }
    // In the background the card stays closed, and music waits for the return.
    sound().playMusic(path, true);
    sound().rest();
    EXPECT_FALSE(sound().isMusicPlaying());
    EXPECT_EQ(sound().playEffect(path), 0);
    // Asked for at rest, music is only remembered; wake opens the card and starts it. Further down
    // it is paused before wake, which then has to leave it paused.
    sound().playMusic(path, true);
    EXPECT_FALSE(SDL_WasInit(SDL_INIT_AUDIO));
    sound().wake();
    EXPECT_TRUE(SDL_WasInit(SDL_INIT_AUDIO));
    EXPECT_TRUE(sound().isMusicPlaying());
    sound().rest();
    sound().playMusic(path, true);
    sound().pauseMusic();
    sound().wake();
    EXPECT_FALSE(sound().isMusicPlaying());
    sound().resumeMusic();
    EXPECT_TRUE(sound().isMusicPlaying());
    sound().shutDown();

    files().write(path, "no sound at all");
    EXPECT_EQ(sound().playEffect(path), 0);
    // The failure is remembered, so this try logs nothing; unloadEffect below makes room for the
    // new content. The 6 lines are 1 for this file, 1 for the missing one and 4 for the odd ones.
    EXPECT_EQ(sound().playEffect(path), 0);
    EXPECT_EQ(sound().playEffect("missing.wav"), 0);
    for (const std::string& odd : {waveFile(1), waveFile(96000), waveFile(8000, 3), waveFile(8000, 1, 31 * 8000)}) {
        files().write(path, odd);
        sound().unloadEffect(path);
        EXPECT_EQ(sound().playEffect(path), 0);
    }
    EXPECT_EQ(log.size(), 6u);
    sound().shutDown();
}

TEST_F(ServicesTest, WithoutASoundCardNothingFails)
{
    // SDL knows no driver of this name, so opening the card fails, which is logged once for all
    // the calls below.
    setenv("SDL_AUDIODRIVER", "none of these", 1);
    EXPECT_EQ(sound().playEffect("a.wav"), 0);
    sound().playMusic("b.ogg", true);
    EXPECT_EQ(sound().currentMusic(), "b.ogg");
    sound().rest();
    sound().wake();
    EXPECT_EQ(log.size(), 1u);
    sound().shutDown();
}

TEST_F(ServicesTest, HttpsBelievesTheAuthoritiesThatItWasGiven)
{
    // One visit for each of the three calls of isBelieved.
    const SecureServer server(files().writablePath(), 3);
    ASSERT_NE(server.address, "");
    const Ref<Object> asking = create<Object>();
    const auto isBelieved = [&] {
        bool succeeded = false;
        const auto answered = [&](const HttpResponse& response) { succeeded = response.succeeded; };
        http().send({.address = server.address, .reply = {asking.get(), answered}});
        // The reply runs on this thread, out of deliverOne, and writes to a local variable, so the
        // loop must not end before it has come.
        for (; http().waiting() > 0; usleep(1000))
            http().deliverOne();
        return succeeded;
    };
    EXPECT_FALSE(isBelieved());
    const std::string authorities = files().read(server.certificate).value_or("");
    setAuthorities(authorities);
    EXPECT_TRUE(isBelieved());

    const std::string home = files().writablePath();
    files().setWritablePath("/proc/"); // nothing can be kept there
    setAuthorities(authorities);
    EXPECT_TRUE(isBelieved());
    http().stop();
    // The fixture's destructor deletes the writable folder, so the path must not stay at /proc/.
    files().setWritablePath(home);
    setAuthorities("");
}
} // namespace
