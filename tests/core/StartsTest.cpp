/*
 * Starts the game again and again while a patch host offers broken, deadly, oversized or missing
 * packages, and checks that the player gets to play all the same. Each start runs in a copy of the
 * process and ends in a letter: begin loads the settings and launches, goOn plays as far as the
 * case asks, and a copy that dies counts as F. Settings and files on disk carry over from one
 * start to the next, so that the start record can set packages aside after failures. The table
 * kPatchHosts holds most cases; the tests after it use the start record directly or leave the game
 * midway.
 */
#include "core/Tags.h"
#include "data/Terms.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "practice/Server.h"
#include "practice/world/Package.h"
#include "start/screens/WaysIn.h"
#include "startup/Package.h"
#include "startup/StartRecord.h"
#include "startup/VeskAssetsManager.h"
#include "tests/support/Fork.h"
#include "tests/support/Game.h"

#include <atomic>
#include <thread>
#include <unistd.h>

namespace
{
/// Where the log tells of these, the game dies.
constexpr const char *kDeadlyPicture = "deadly.png", *kDeadlyTable = "vqterm.xml is broken";
// Takes the place of a layout's closing tag and adds a sprite whose picture, once the log names
// it, ends the process. The picture's name must stay the same as kDeadlyPicture.
const std::string kDeadlyEnd = R"(<sprite image="deadly.png"/></layout>)";

/// The game's starts, each a process of its own, while the patch host goes on offering the same.
class StartsTest : public GameTest
{
public:
    StartsTest() : host([this](const RawRequest& request) { return hand(request.target); })
    {
        const std::string guest = "12345678901234561";
        // The host hands out packages and counts them in members declared after it. Listening
        // begins only here, when all of them exist.
        EXPECT_TRUE(host.listen());
        settings().setText("patch_host", host.address());
        // The same guest is known to the settings and to the server's world, so signing in leads
        // to the hub and not to a newcomer's first steps.
        settings().setText("key_device_id", guest);
        settings().setFlag("key_tos_agree", true);
        settings().setNumber("key_recent_server", 0);
        server.world().accounts().welcome(guest);
        // With this version there is nothing to fetch; offer raises it for one stage, and only
        // that stage's package is then asked for.
        for (const std::string stage : {"expansion", "patch"})
            server.send(stage + "_version.txt", "31570");
    }

    void offer(const std::string& stage, const std::string& package)
    {
        server.send(stage + "_version.txt", "31580");
        packages[stage] = package;
    }
    /// A patch with this one file.
    void offerFile(const std::string& name, const std::string& content)
    {
        // The package also needs an entry for each folder. For data/ENG/vqterm.xml the loop adds
        // "data/" and "data/ENG/", and the map's order puts them ahead of the file.
        std::map<std::string, std::string> files{{name, content}};
        for (size_t end = name.find('/'); end != std::string::npos; end = name.find('/', end + 1))
            files[name.substr(0, end + 1)];
        offer("patch", makePackage(files));
    }
    void offerFileToNewcomer(const std::string& name, const std::string& content)
    {
        // Also tells signsIn and fights to take the newcomer's way.
        isNewcomer = true;
        settings().remove("key_recent_server"); // on the recommended server the guest has no empire
        offerFile(name, content);
    }
    /// A patch with a shipped layout in which something has changed.
    void offerLayout(const std::string& layout, const std::string& from, const std::string& to)
    {
        std::string text = files().read("ccb/" + layout + ".xml").value();
        // Changes the last place where from occurs, such as the outermost closing tag. It has to
        // occur, or replace throws.
        offerFile("ccb/" + layout + ".xml", text.replace(text.rfind(from), from.size(), to));
    }

    void begin()
    {
        // Set before launch, so that lines logged while the first layouts and tables are read are
        // seen too. _exit ends the process at once, without destructors or exit handlers, much as
        // a crash would. Call begin only in a copy, or the test itself would die.
        setLogSink([](const std::string& line) {
            for (const char* deadly : {kDeadlyPicture, kDeadlyTable})
                if (line.find(deadly) != std::string::npos)
                    _exit(1);
        });
        // Reads what is on disk in place of what the copy has inherited from the test.
        settings().load();
        launch();
    }
    /// P: the game could be played. S: it said that the network fails. F: it died, or left the player stuck.
    char start(bool toBattle)
    {
        // The copy loads its settings from disk, so those set by the test have to be there first.
        settings().flush();
        // A copy that dies on the way returns no letter, which the length below reveals.
        const std::string end = inACopy([&] {
            begin();
            const char end = goOn(toBattle);
            engine().stop(); // the player leaves
            return std::string(1, end);
        });
        return end.size() == 1 ? end[0] : 'F';
    }

    /// To the hub, or to a newcomer's first steps.
    bool signsIn()
    {
        if (!waitUntil([this] { return shown("mButtonGuestSelect"); }, 10))
            return false;
        tap("mButtonGuestSelect");
        tap("Popup2Full/mButton1");
        tap("mButtonConfirm"); // the server
        // A newcomer has no hub yet. Choosing a race is as far as this goes, and fights checks
        // that the popup for the name came up.
        if (isNewcomer) {
            tap("onButtonViewRace1Clicked");
            tap("mButtonSelectRace1");
            return true;
        }
        // The scene alone is not enough: in the case NoHub it comes up from a layout without any
        // buttons, and the player would be stuck.
        return waitUntil([this] { return runningScene()->tag() == tags::kHub && shown("mButtonPlanetlist"); });
    }

    // Lives in the test's process and so outlasts the single starts, unlike what a copy changes in
    // its own memory.
    PracticeServer host;
    // By stage, "expansion" or "patch". A stage that was never offered gives an empty body.
    std::map<std::string, std::string> packages;
    // Atomic, because the host answers while the test's own thread waits for the copy to end.
    std::atomic<int> fetched = 0;
    bool diesWhileUnpacking = false, isNewcomer = false;

private:
    std::string hand(const std::string& target)
    {
        // Versions are asked of the other server, so whatever arrives here is a request for a
        // package.
        ++fetched;
        return packages[target.ends_with("patch.zip") ? "patch" : "expansion"];
    }

    bool hasStopped()
    {
        // Holds the game's frames until the work on the packages is done, so that what is checked
        // next doesn't depend on how fast the machine is.
        while (VeskAssetsManager::isAnyAtWork())
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        // Only the beginning of the progress message is compared. This is the moment between the
        // end of the unpacking and the frame in which the game would learn of it.
        if (diesWhileUnpacking && http().waiting() == 0 && says(term("msg_update2").substr(0, 9)))
            _exit(1); // all is unpacked, but the game hasn't heard of it
        return says(term("msg_network_error"));
    }

    char goOn(bool toBattle)
    {
        // Either the title comes up or the game says that the network fails; which of the two it
        // was is asked again below.
        if (!waitUntil([this] { return find("VeskTitle") || hasStopped(); }))
            return 'F';
        if (hasStopped())
            return 'S';
        if (toBattle && !fights())
            return 'F';
        // Recorded only after the battle was reached. A start that gets stuck before this counts
        // as failed and speaks against the packages.
        startRecord().plays();
        // This file is only in the package of KilledWhileUnpacking, whose starts are killed before
        // the game hears that it is complete. If it can be read, such a package is in use.
        return files().exists("half.txt") ? 'F' : 'P';
    }

    bool fights()
    {
        if (!signsIn())
            return false;
        // Without an empire there is no battle to open, so the popup that asks for a name is the
        // goal.
        if (isNewcomer)
            return shown("VeskCreateEmpirePopup");
        wait(4);
        openByName("VeskWarProcess");
        return waitUntil(
            [] { return runningScene()->tag() >= tags::kFirstBattle && runningScene()->tag() <= tags::kLastBattle; },
            5);
    }
};

/// The patch host's offer, how far the player goes, how his starts end, and how many packages they fetch.
struct PatchHost {
    const char* name;
    std::function<void(StartsTest&)> offer;
    bool toBattle;
    // One letter for each start, so its length is also the number of starts. "FFPP" with one
    // package fetched means that two starts fail with it, the third goes well without it, and the
    // fourth neither fails nor fetches it again.
    std::string starts;
    int fetched;
};

// clang-format off
const PatchHost kPatchHosts[] = {
    {"DeadlyTable", [](StartsTest& test) { test.offerFile("data/ENG/vqterm.xml", "<term"); }, true, "FFPP", 1},
    {"DeadlyTitle", [](StartsTest& test) { test.offerLayout("VeskTitle", "</layout>", kDeadlyEnd); }, true, "FFPP", 1},
    {"DeadlyHub", [](StartsTest& test) { test.offerLayout("VeskGameMain3", "</layout>", kDeadlyEnd); }, true, "FFPP", 1},
    {"NoHub", [](StartsTest& test) { test.offerFile("ccb/VeskGameMain3.xml", "<layout class='VeskGameMain'/>"); }, true, "FFPP", 1},
    {"DeadlyBattle", [](StartsTest& test) { test.offerLayout("VeskWarProcess2", "</layout>", kDeadlyEnd); }, true, "FFPP", 1},
    {"NoWayToSignIn", [](StartsTest& test) { test.offerFile("ccb/VeskTitleSignInPopup.xml", "<layout"); }, true, "FFPP", 1},
    {"DeadWayToSignIn", [](StartsTest& test) { test.offerLayout("templates/sign-in-row", "SelectClicked", "Selected"); }, true, "FFPP", 1},
    {"HiddenWayToSignIn", [](StartsTest& test) { test.offerLayout("templates/sign-in-row", "fill=\"parent\"", "fill=\"parent\" visible=\"no\""); }, true, "FFPP", 1},
    {"DisabledWayToSignIn", [](StartsTest& test) { test.offerLayout("templates/sign-in-row", "fill=\"parent\"", "fill=\"parent\" enabled=\"no\""); }, true, "FFPP", 1},
    {"FarWayToSignIn", [](StartsTest& test) { test.offerLayout("VeskTitleSignInPopup", "520x412", "5200x4120"); }, true, "FFPP", 1},
    {"NoWordToGuests", [](StartsTest& test) { test.offerFile("ccb/VeskInfoGuestAlertPopup.xml", "<layout"); }, true, "FFPP", 1},
    {"NoGalaxyToChoose", [](StartsTest& test) { test.offerFile("ccb/VeskTitleServerPopupOne.xml", "<layout"); }, true, "FFPP", 1},
    {"NoRaceToChoose", [](StartsTest& test) { test.offerFileToNewcomer("ccb/VeskCreateEmpire.xml", "<layout"); }, true, "FFPP", 1},
    {"NoNameToGive", [](StartsTest& test) { test.offerFileToNewcomer("ccb/VeskCreateEmpirePopup.xml", "<layout"); }, true, "FFPP", 1},
    {"EndlessLoading", [](StartsTest& test) { test.offerLayout("VeskLoading", "time=\"0.2\"", "time=\"999\""); }, false, "PFFPP", 1},
    {"BrokenTitle", [](StartsTest& test) { test.offerFile("ccb/VeskTitle.xml", "<layout"); }, false, "PP", 1},
    {"NoArchive", [](StartsTest& test) { test.offer("patch", "no archive"); }, false, "PPPPP", 3},
    {"NoPatch", [](StartsTest& test) {
        // The small expansion is fetched once and stays. The empty patch is asked for at each of
        // the five starts, unlike the one in NoArchive, which is given up after three.
        test.offer("expansion", makePackage({{"a.txt", "x"}}));
        test.offer("patch", "");
    }, false, "PPPPP", 1 + 5},
    {"DeadlyExpansionAndNoPatch", [](StartsTest& test) {
        // Here the expansion is what kills the first two starts. It is fetched once, and the patch
        // at seven of the eight starts.
        test.offer("expansion", makePackage({{"data/", ""}, {"data/ENG/", ""}, {"data/ENG/vqterm.xml", "<term"}}));
        test.offer("patch", "");
    }, false, "FFPPPPPP", 1 + 7},
    {"BusyHost", [](StartsTest& test) {
        // A start that fails over the network is followed by one that plays without asking, hence
        // the alternation. The busy host hands out nothing, so nothing is counted.
        test.offerFile("a.txt", "x");
        test.host.setMood(PracticeServer::Mood::Busy);
    }, false, "SPSPS", 0},
    {"ForbiddenPatch", [](StartsTest& test) {
        // A refusal is an answer and no network failure, so the player gets in at the first start.
        test.offerFile("a.txt", "x");
        test.host.setMood(PracticeServer::Mood::Strict);
    }, false, "PP", 0},
    {"KilledWhileTheHostIsSilent", [](StartsTest& test) {
        test.offerFile("a.txt", "x");
        // Played before the counting of letters begins, so this P is missing from the expected
        // starts, while its download is the one counted.
        EXPECT_EQ(test.start(false), 'P');
        // The game dies as soon as it asks for the version. The start after such a death doesn't
        // ask and plays, and the next one asks again.
        test.server.script("patch_version.txt", [](const PracticeRequest&, HttpResponse&) { _exit(1); });
    }, false, "FPFP", 1},
    {"KilledWhileUnpacking", [](StartsTest& test) {
        // Each F fetches the package and dies, and each P after it leaves the host alone. After
        // three downloads the game gives up, so the last two starts both play.
        test.diesWhileUnpacking = true;
        test.offer("patch", makePackage({{"half.txt", "x"}, {"success.txt", "success"}}));
    }, false, "FPFPFPP", 3},
    {"TooLarge", [](StartsTest& test) {
        // The package of 2 MB exceeds the limit of 1 MB, and it is given up after three tries.
        settings().setNumber("largest_package_mb", 1);
        test.offer("patch", std::string(2 << 20, 'x'));
    }, false, "PPPPP", 3},
    {"FullDisk", [](StartsTest& test) {
        // 1 << 30 MB is about a million gigabytes, more than the disk has free, so the download
        // isn't even begun.
        settings().setNumber("kept_free_mb", 1 << 30);
        test.offerFile("a.txt", "x");
    }, false, "PPPPP", 0},
    {"TwoAnswers", [](StartsTest& test) {
        test.offerFile("a.txt", "x");
        // The first answer is 31580 and the second the largest 32-bit int, and so on in turn. The
        // script runs in the copy, so each start begins with the first again. Answers that
        // disagree must not lead to a download.
        test.server.script("patch_version.txt", [asked = 0](const PracticeRequest&, HttpResponse& response) mutable {
            response.body = asked++ % 2 ? "2147483647" : "31580";
            response.succeeded = true;
        });
    }, false, "PP", 0},
};
// clang-format on
} // namespace

class Starts : public StartsTest, public testing::WithParamInterface<PatchHost>
{
};

TEST_P(Starts, LeadIntoAGameWhateverThePatchHostOffers)
{
    GetParam().offer(*this);
    std::string starts;
    // Runs as many starts as letters are expected and compares them at the end, so a failure shows
    // the whole sequence.
    while (starts.size() < GetParam().starts.size())
        starts += start(GetParam().toBattle);
    EXPECT_EQ(starts, GetParam().starts);
    EXPECT_EQ(fetched, GetParam().fetched);
}

// The name becomes part of the test's name, so it has to be unique and made of letters and digits.
INSTANTIATE_TEST_SUITE_P(PatchHost, Starts, testing::ValuesIn(kPatchHosts),
                         [](const auto& info) { return std::string(info.param.name); });

TEST_F(StartsTest, WhatFailsWithoutPackagesTooGetsThemBack)
{
    std::string reads;
    for (int i = 0; i < 6; ++i) {
        // No plays() follows, so each start counts as failed. After two failures with packages
        // come two starts without them; when those fail too, the packages weren't the cause and
        // are read again.
        startRecord().begin();
        reads += startRecord().readsPackages() ? 'y' : 'n';
    }
    EXPECT_EQ(reads, "yynnyy");
}

/// It may never end.
TEST_F(StartsTest, WhoLeavesDuringADownloadPlaysNextTimeWithWhatThereIs)
{
    startRecord().begin();
    EXPECT_TRUE(startRecord().beginDownload());
    // Leaving is not a failure, so the packages are still read, but the next start spares the
    // player the download that kept him.
    startRecord().left();
    startRecord().begin();
    EXPECT_TRUE(startRecord().readsPackages());
    EXPECT_FALSE(startRecord().asksPatchHost());
}

TEST_F(StartsTest, ACrashAfterThePlayerHasComeBackCountsToo)
{
    for (int i = 0; i < 2; ++i) {
        startRecord().begin();
        startRecord().plays();
        startRecord().left();
        // Takes back what left() has said: from here on an end without another left() is a crash.
        // Two of these in a row set the packages aside.
        startRecord().cameBack();
    }
    startRecord().begin();
    EXPECT_FALSE(startRecord().readsPackages());
}

TEST_F(StartsTest, APackageIsToBlameOnlyIfTheFirstStartWithoutItGoesWell)
{
    // The leading colons are needed, since the fixture has a member of the same name.
    const Package& patch = ::packages()[1];
    // The version and the marker file are what make the patch count as installed here, without any
    // unpacking.
    settings().setNumber(patch.versionKey(), 31580);
    files().write(patch.folder() + Package::kMarker, "");
    // Starts three and four are the ones without packages. In the first round the third fails and
    // only the fourth goes well, so the patch is kept; in the second round the third goes well,
    // and the patch goes. The kept round has to come first, as the other needs the patch still
    // installed.
    for (const auto& [starts, isKept] : {std::pair(4, true), {3, false}}) {
        for (int i = 0; i < starts; ++i)
            startRecord().begin();
        startRecord().plays();
        startRecord().left();
        EXPECT_EQ(patch.isInstalled(), isKept);
    }
}

TEST_F(StartsTest, TheExpansionsBrokenTitleDoesNotCostThePatch)
{
    offer("expansion", makePackage({{"ccb/", ""}, {"ccb/VeskTitle.xml", "<layout"}}));
    offerFile("a.txt", "x");
    EXPECT_EQ(start(false), 'P');
    // The title the expansion broke is got over within one start, and the file from the patch must
    // still be readable at the next.
    EXPECT_EQ(inACopy([this] { return begin(), files().read("a.txt").value_or("(none)"); }), "x");
}

TEST_F(StartsTest, WhoLeavesWhileTheGameWaitsKeepsHisPackages)
{
    offerFile("a.txt", "x");
    EXPECT_EQ(start(false), 'P');
    // Six starts that never reach plays(), far more than the two failures that would set packages
    // aside. Pausing has to count as leaving, for the copy ends right after it.
    for (const float seconds : {1, 1, 1, 6, 6, 6}) // during the splash, and at the title
        inACopy([&] {
            begin();
            wait(seconds);
            engine().pause();
            return ""; // and the phone needs the game's memory
        });
    for (int i = 0; i < 3; ++i) // during a sign-in without an answer
        inACopy([&] {
            begin();
            // The sign-in gets no answer, and the player gives up while it is still awaited.
            server.hang("A01030");
            waitUntil([this] { return find("VeskTitle"); });
            tapAt({9, 9}); // who touches the title wants to play
            waitUntil([this] { return shown("mButtonGuestSelect"); }, 10);
            tap("mButtonGuestSelect");
            tap("Popup2Full/mButton1");
            engine().pause();
            return "";
        });
    // Twice, as two failures in a row are what it takes to lose the packages.
    for (int i = 0; i < 2; ++i) // a glance at the hub
        EXPECT_EQ(inACopy([&] {
                      begin();
                      const bool isThere = signsIn();
                      engine().pause();
                      return isThere ? "hub" : "no hub";
                  }),
                  "hub");
    EXPECT_EQ(inACopy([this] { return begin(), files().read("a.txt").value_or("(none)"); }), "x");
}
