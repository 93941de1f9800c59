/*
 * Runs the loading at the start of the game against a patch host that listens on a real socket:
 * asking for versions, downloading, unpacking, and choosing between shipped and installed files. A
 * test sets what the host offers, starts the loading, lets frames pass until it ends or stops, and
 * then looks at the stored version, the readable content and the folders on disk. Files and
 * settings last from one load to the next within a test, so loading again acts as a restart of the
 * game.
 */
#include "core/Tags.h"
#include "data/Terms.h"
#include "engine/services/Files.h"
#include "engine/services/Settings.h"
#include "platform/desktop/DesktopPhone.h"
#include "practice/Server.h"
#include "practice/world/Package.h"
#include "startup/VeskLoading.h"
#include "tests/support/Game.h"

#include <filesystem>
#include <thread>

namespace
{
// The version of the content that ships with the app. A host that offers just this has nothing to
// install.
const std::string kBuiltIn = "31570";

/// The patch host is a real server on a real socket.
class LoadingTest : public GameTest
{
protected:
    LoadingTest() : host([](const RawRequest&) { return ""; })
    {
        EXPECT_TRUE(host.listen());
        http().setStandIn(nullptr);
        settings().setText("patch_host", host.address());
        // Both stages start with nothing new, so a test only has to offer the stage it is about.
        offer("expansion", kBuiltIn, "");
        offer("patch", kBuiltIn, "");
    }

    // A later offer for the same stage replaces the earlier one. The package is served whatever
    // the version says; whether it is fetched is up to the loading.
    void offer(const std::string& stage, const std::string& version, const std::string& package)
    {
        host.serve("/patch_real/" + stage + "_version.txt", version);
        host.serve("/patch_real/" + stage + ".zip", package);
    }

    /// As at the start, or at a later restart.
    void begin()
    {
        if (runningScene()) {
            wait(0.5f); // the title has stood for a moment
            director().replace(VeskLoading::scene());
        }
        launch();
        frame();
    }

    /// The game's time runs ahead until a download begins, which takes real time.
    bool runUntil(const std::function<bool()>& holds)
    {
        // The limit lets a test fail instead of hanging when the condition never comes true.
        for (int i = 0; i < 10000 && !holds(); ++i) {
            frame();
            // Frames cost hardly any real time, but the socket and the unpacking do. Without these
            // short sleeps all 10000 frames could be used up before the data is there. Only the
            // start of the download text is compared, so what follows it may change.
            if (http().waiting() > 0 || says("/2] " + term("msg_update2").substr(0, 9)) || says(term("msg_update3")))
                std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
        // Asked once more, so that a condition met in the very last frame still counts.
        return holds();
    }

    void loadToTheEnd()
    {
        begin();
        // A failed ASSERT leaves only this helper, and the test itself goes on. For a restart the
        // flag has to be false again after begin(), or the load would count as finished before it
        // ran.
        ASSERT_TRUE(runUntil([] { return session().loadingFinished; }));
    }

    // Stage 0 is the expansion, stage 1 the patch.
    static std::string version(int stage) { return settings().text("current-version-code-" + std::to_string(stage)); }
    // Reads as the game does, through the search paths, while isThere() looks only at the writable
    // folder. A file can thus be on disk and still be "(none)" here.
    static std::string content(const std::string& name) { return files().read(name).value_or("(none)"); }
    static bool isThere(const std::string& path) { return std::filesystem::exists(files().writablePath() + path); }

    PracticeServer host;
};
} // namespace

TEST_F(LoadingTest, BothPackagesAreFetchedUnpackedAndWinOverWhatWasShipped)
{
    // The three names show the order of search. The patch wins a.txt although its version number
    // is the lower one, its android folder wins c.txt over the patch's own top level, and b.txt is
    // found in the expansion because nothing else has it.
    offer("expansion", "31600",
          makePackage({{"a.txt", "expansion"}, {"b.txt", std::string(30000, 'b')}, {"c.txt", "expansion"}}));
    offer("patch", "31580",
          makePackage({{"a.txt", "patch"}, {"android/", ""}, {"android/c.txt", "edition"}, {"c.txt", "patch"}}));
    loadToTheEnd();
    EXPECT_EQ(content("a.txt") + " " + content("c.txt"), "patch edition");
    EXPECT_EQ(content("b.txt"), std::string(30000, 'b'));
    EXPECT_EQ(version(0) + " " + version(1), "31600 31580");
    // The marker tells a folder that was unpacked completely. The downloaded archive must be gone
    // by then.
    EXPECT_TRUE(isThere("extension_dir/success.txt"));
    EXPECT_TRUE(isThere("patch_dir/success.txt"));
    EXPECT_FALSE(isThere("patch_dir/package.part"));
    EXPECT_TRUE(Terms::hasTerm("button_cancel"));
    frame(2);
    EXPECT_TRUE(find("VeskTitle"));
}

TEST_F(LoadingTest, ARestartKeepsTheShippedContentAndReadsWhatItInstalled)
{
    loadToTheEnd();
    const std::string deviceId = session().deviceId;
    EXPECT_TRUE(deviceId.ends_with('1'));
    EXPECT_TRUE(deviceId == settings().text("key_device_id"));

    // Folders are listed as entries before the files in them, since a file whose folder was not
    // listed makes a package fail.
    offer("patch", "31580",
          makePackage({{"data/", ""}, {"data/ENG/", ""}, {"data/ENG/vqterm.xml", "<term><gold>Aurum</gold></term>"}}));
    loadToTheEnd();
    EXPECT_EQ(term("gold"), "Aurum");
    // A restart with nothing new must leave the search paths as they are. If each load added its
    // folders again, the list would grow every time.
    const std::vector<std::string> paths = files().searchPaths();
    loadToTheEnd();
    EXPECT_EQ(files().searchPaths(), paths);
    EXPECT_TRUE(isThere("patch_dir/success.txt"));
    EXPECT_TRUE(files().exists("ccb/VeskTitle.xml"));
}

TEST_F(LoadingTest, VersionsDecideWhatBecomesOfAnInstalledPatch)
{
    // The package always holds "new" and the folder "old", so the content tells whether the patch
    // was kept, replaced or removed. An answer that isn't wholly a number counts as no offer, and
    // then the installed patch stays unless the shipped content is newer, as with 31560 against
    // 31570. From 31575 to 36600 is a step of 5025 and is refused, while going down from 36569 to
    // 31582 is accepted.
    const struct {
        const char *installed, *offered;
        bool hasMarker;
        const char *content, *stored;
    } cases[] = {
        {"31580", "31580", true, "old", "31580"},     {"31580", "31581", true, "new", "31581"},
        {"31580", "31580", false, "new", "31580"},    // it was never whole
        {"31575", "36600", true, "old", "31575"},     // too large a jump for a patch
        {"36569", "31582", true, "new", "31582"},     // a mistake is taken back
        {"31580", "31570", true, "(none)", "31570"},  // what was shipped is as new
        {"31560", "<html>", true, "(none)", "31570"}, // the app was updated since
        {"31580", "<html>", true, "old", "31580"},    {"31580", "31581 and more than a number", true, "old", "31580"},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(std::string(one.installed) + " offered " + one.offered);
        const std::string folder = files().writablePath() + "patch_dir/";
        // Each case builds its folder by hand, so nothing that the case before has installed can
        // show through.
        std::filesystem::remove_all(folder);
        files().write(folder + "a.txt", "old");
        if (one.hasMarker)
            files().write(folder + "success.txt", "success");
        settings().setText("current-version-code-1", one.installed);
        offer("patch", one.offered, makePackage({{"a.txt", "new"}}));
        loadToTheEnd();
        EXPECT_EQ(content("a.txt"), one.content);
        EXPECT_EQ(version(1), one.stored);
    }
}

TEST_F(LoadingTest, ABrokenOrHostilePackageLeavesNothingBehindAndTheNextOneIsTaken)
{
    const std::string outside = files().writablePath() + "escaped.txt";
    // The good file sorts before the bad one and is unpacked first. There is then something to
    // clean up when the bad entry is met.
    const auto with = [](const std::string& name) { return makePackage({{"!first.txt", "x"}, {name, "x"}}); };
    std::string damaged = makePackage({{"!first.txt", "some words that will not survive"}});
    // Changes one bit shortly after the first entry's name, in its packed data. The archive still
    // looks whole and fails only when the content is checked.
    damaged[damaged.find("!first.txt") + 14] ^= 4;
    std::string miscounted = with("a.txt"); // as three entries
    // The end record of a zip archive takes the last 22 bytes, and these two are the low bytes of
    // its entry counts. The archive now claims three entries and has two.
    miscounted[miscounted.size() - 14] = miscounted[miscounted.size() - 12] = 3;
    // Besides damaged archives there are names that lead out of the folder, one that would
    // overwrite the archive being read, one that is too long, and one whose folder was never
    // listed. The last package packs small but holds 1,200,000 bytes, over the limit of one
    // megabyte set below, though either file alone would fit.
    const std::string packages[] = {
        "no archive",
        with("a.txt").substr(0, 100),
        damaged,
        miscounted,
        with("../escaped.txt"),
        with("a/../../escaped.txt"),
        with(outside),
        with("./package.part"),
        with(std::string(600, 'n')),
        with("no folder/a.txt"),
        makePackage({{"a.txt", std::string(600'000, 0)}, {"b.txt", std::string(600'000, 0)}}),
    };
    settings().setNumber("largest_unpacked_mb", 1);
    int offered = 31580;
    for (const std::string& package : packages) {
        SCOPED_TRACE(&package - packages);
        // Every package needs a version of its own, or the loading could have no reason to fetch
        // it.
        offer("patch", std::to_string(++offered), package);
        loadToTheEnd();
        // The folder itself may stay, but neither the first file nor the archive may be left in
        // it.
        EXPECT_TRUE(std::filesystem::is_empty(files().writablePath() + "patch_dir"));
        EXPECT_FALSE(std::filesystem::exists(outside));
        EXPECT_EQ(version(1), kBuiltIn);
    }
    // The log names the entry at fault, or an empty name when the trouble lies with the archive
    // itself.
    EXPECT_TRUE(logged("can't be unpacked: \"\""));
    EXPECT_TRUE(logged("can't be unpacked: \"no folder/a.txt\""));
    offer("patch", std::to_string(++offered), with("a.txt"));
    loadToTheEnd();
    EXPECT_EQ(content("a.txt"), "x");
}

/// None of its files is too large, but the game would need gigabytes for all of them.
TEST_F(LoadingTest, APackageThatWouldFillThePhonesMemoryIsNotTaken)
{
    // The picture's length is given because its text contains zero bytes, and a plain literal
    // would end at the first one.
    const std::string table(4 << 20, ' '),
        picture("\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\7\xd0\0\0\7\xd0\10\6\0\0\0\0\0\0\0\0\0\0\0IEND\0\0\0\0", 45);
    int offered = 31580;
    // The last value is the largest number of such files that is still taken: 8 tables of 4 MiB
    // make 32 MiB. One more refuses the whole package, and the version falls back to the shipped
    // one because the patch before it is gone too.
    for (const auto& [content, ending, most] : {std::tuple(table, ".xml", 8), {picture, ".png", 67}}) {
        std::map<std::string, std::string> package;
        for (int i = 0; i < most; ++i)
            package[std::to_string(i) + ending] = content;
        offer("patch", std::to_string(++offered), makePackage(package));
        loadToTheEnd();
        EXPECT_EQ(version(1), std::to_string(offered));
        package["one more" + std::string(ending)] = content;
        offer("patch", std::to_string(++offered), makePackage(package));
        loadToTheEnd();
        EXPECT_EQ(version(1), kBuiltIn);
    }
}

TEST_F(LoadingTest, WhatIsHalfUnpackedIsNeverReadEvenWhileTheHostIsDown)
{
    const std::string folder = files().writablePath() + "patch_dir/";
    // There is no marker beside this file, so the folder counts as unfinished. The busy host can't
    // replace it, and the file must stay out of reach both in the first frame and after the
    // loading has ended.
    files().write(folder + "a.txt", "half");
    host.setMood(PracticeServer::Mood::Busy);
    begin();
    EXPECT_EQ(content("a.txt"), "(none)");
    ASSERT_TRUE(runUntil([] { return session().loadingFinished; }));
    EXPECT_EQ(content("a.txt"), "(none)");
}

TEST_F(LoadingTest, APatchThatBreaksTheLoadingScreenCanBeReplaced)
{
    int offered = 31580;
    // Every round starts with the layout of the round before installed. The loading must still run
    // to its end on a layout it can't use, or no later patch could ever repair it.
    for (const char* layout : {"<layout class=", "<layout/>", "mended"}) {
        offer("patch", std::to_string(++offered), makePackage({{"ccb/", ""}, {"ccb/VeskLoading.xml", layout}}));
        loadToTheEnd();
        EXPECT_EQ(content("ccb/VeskLoading.xml"), layout);
    }
}

TEST_F(LoadingTest, ADownloadThatOnlyDripsEndsLikeOneThatBreaksOff)
{
    // Only the question for the version is answered here. The download itself still goes to the
    // host, which sends it in drips.
    http().setStandIn([](const HttpRequest& request) { http().answer(request, {.succeeded = true, .body = "31580"}); });
    settings().setNumber("slow_download_seconds", 1);
    host.setMood(PracticeServer::Mood::Dripping, 100);
    begin();
    EXPECT_TRUE(runUntil([this] { return says(term("msg_network_error")); }));
}

TEST_F(LoadingTest, OnlyFoldersInsideTheWritableOneAreEverRemoved)
{
    const std::string home = files().writablePath();
    const PassingFolder elsewhere;
    files().write(elsewhere.path() + "/kept.txt", "x");
    files().write(home + "stage/a.txt", "x");
    // Removing the stage folder must take away the link and not follow it, or the file in the
    // other folder would be lost.
    std::filesystem::create_directory_symlink(elsewhere.path(), home + "stage/link");
    // The path needs its closing slash, so "stage" is refused where "stage/" is accepted. The
    // writable folder itself is refused as well, even when it is reached by way of "..".
    for (const std::string& path : {std::string(), home, home + "stage", home + "stage/../", elsewhere.path() + "/"})
        EXPECT_FALSE(VeskAssetsManager::removeDirectoryAndFile(path)) << path;
    EXPECT_TRUE(VeskAssetsManager::removeDirectoryAndFile(home + "stage/"));
    EXPECT_FALSE(isThere("stage"));
    EXPECT_TRUE(std::filesystem::exists(elsewhere.path() + "/kept.txt"));
}

TEST_F(LoadingTest, OfflineItAsksAgainAndAHostThatIsDownIsPassedOver)
{
    desktopPhone().online = false;
    begin();
    // Still offline, so the same question has to come again. The second press finds a network but
    // a busy host, and the loading goes on without it.
    tap("mButton0");
    EXPECT_EQ(text("mBodyText"), term("msg_internet_error"));
    desktopPhone().online = true;
    host.setMood(PracticeServer::Mood::Busy);
    tap("mButton0");
    EXPECT_TRUE(runUntil([] { return session().loadingFinished; }));
}

TEST_F(LoadingTest, ASilentHostHoldsUpNoFrameAndIsAskedOnce)
{
    std::vector<HttpRequest> asked;
    // The request is only kept, never answered, so frames have to run on for ten seconds with the
    // first stage still on show.
    http().setStandIn([&](const HttpRequest& request) { asked.push_back(request); });
    begin();
    wait(10);
    EXPECT_TRUE(says("[1/2] " + term("msg_update1")));
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_FALSE(session().loadingFinished);
    http().answer(asked[0], {.error = "No answer"});
    EXPECT_TRUE(waitUntil([] { return session().loadingFinished; }, 1));
    // The host has failed for the first stage, so the second doesn't ask it at all.
    EXPECT_EQ(asked.size(), 1u);
}

TEST_F(LoadingTest, AHostWhoseNameIsUnknownOffersToEndTheGame)
{
    http().setStandIn([](const HttpRequest& request) { http().answer(request, {.hostUnknown = true}); });
    begin();
    // A busy host is passed over, but an unknown name stops the loading with an error whose button
    // ends the game.
    ASSERT_TRUE(waitUntil([] { return popups().hasPopup(tags::kError); }));
    EXPECT_EQ(text("mBodyText"), errorText(900));
    press(runningScene(), "mButton0");
    EXPECT_TRUE(waitUntil([] { return director().isEnding(); }, 1));
}

TEST_F(LoadingTest, ADownloadThatBreaksOffStopsTheLoading)
{
    http().setStandIn([](const HttpRequest& request) { http().answer(request, {.succeeded = true, .body = "31580"}); });
    offer("expansion", "31580", makePackage({{"a.txt", "x"}}));
    host.setMood(PracticeServer::Mood::Breaking);
    begin();
    EXPECT_TRUE(runUntil([this] { return says(term("msg_network_error")); }));
    // Time to show that the loading really stands still and does not go on with the shipped
    // content. Without a marker and a new version, the next start has to fetch the package again.
    wait(2);
    EXPECT_FALSE(session().loadingFinished);
    EXPECT_FALSE(isThere("extension_dir/success.txt"));
    EXPECT_EQ(version(0), kBuiltIn);
    back();
    EXPECT_TRUE(director().isEnding());
}

TEST_F(LoadingTest, TheDesignSizeFollowsTheWindowsShape)
{
    launch();
    // The design size keeps the window's proportions, so 1136 * 1080 / 1920 gives 639. A squarer
    // window gets fewer points across and more down.
    const std::pair<Size, Size> cases[] = {
        {{1920, 1080}, {1136, 639}}, {{2160, 1080}, {1280, 640}}, {{2048, 1536}, {960, 720}}};
    for (const auto& [window, points] : cases) {
        director().setPixels(window);
        VeskApplication::fitWindow(window);
        EXPECT_NEAR(windowSize().width, points.width, 0.5);
        EXPECT_NEAR(windowSize().height, points.height, 0.5);
    }
}
