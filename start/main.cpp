/*
 * Runs the game on a desktop together with the practice server that it talks to, in one process.
 * The options decide which home is used, what the galaxy holds and whether a window or a single
 * picture comes of it. The home is claimed before anything is read from it or written to it, and
 * the galaxy and the server are ready before the engine starts. After that the game either runs in
 * its window from the title, or signs in at once and goes to the wished screen, where a picture
 * may be taken.
 */
#include "chat/VeskChatPopup.h"
#include "core/Addresses.h"
#include "core/Format.h"
#include "engine/drawing/Renderer.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "engine/services/Sound.h"
#include "platform/desktop/DesktopPhone.h"
#include "practice/Server.h"
#include "practice/chat/PracticeChat.h"
#include "practice/world/Request.h"
#include "start/Desktop.h"
#include "start/EmpirePresets.h"
#include "start/Home.h"
#include "start/screens/WaysIn.h"
#include "startup/StartRecord.h"
#include "startup/VeskApplication.h"
#include "startup/VeskAssetsManager.h"

#include <SDL_misc.h>

#include <csignal>
#include <cstdio>
#include <ctime>
#include <filesystem>
#include <optional>
#include <thread>

namespace
{
constexpr float kFrame = 1 / 60.0f;
constexpr int kHubFrames = 120; // until the hub stands still

constexpr const char* kUsage = R"(./play [options]
  --open NAME      goes straight to a screen, popup or layout, by its class or layout name or its file
  --as EMPIRE      goes to the hub, or where --open says, in the veteran's place: cadet (just founded), newcomer (as
                   poor, but past every level gate) or magnate (the widest names, the figures of a late game);
                   nothing of that galaxy is kept
  --shot FILE.png  draws off screen, writes the picture and ends
  --after SECONDS  of the game's time before that picture; 2 unless given
  --size WxH       of the window, in pixels; 1136x640 unless given
  --home FOLDER    keeps settings, downloads and the galaxy; --open, --as and --shot keep nothing unless it is given
  --patch VERSION  the practice server offers a package of this version, if it is above the game's own 31570
)";

// What the command line asks for; an empty text means that the option wasn't given.
struct Wishes {
    std::string open, shot, home, preset;
    float after = 2;
    Size pixels{1136, 640};
    int patch = 0;
};

// Reads options in pairs of name and value, and gives nothing if one can't be understood. A
// repeated option overrides the earlier one.
std::optional<Wishes> readWishes(int count, char** words)
{
    Wishes wishes;
    for (int i = 1; i < count; i += 2) {
        // The last word has no value, so a lone "--help" also ends in the usage text.
        if (i + 1 == count)
            return {};
        const std::string option = words[i];
        const char* value = words[i + 1];
        bool understood = true;
        if (option == "--open")
            wishes.open = value;
        else if (option == "--as")
            wishes.preset = value;
        else if (option == "--shot")
            wishes.shot = value;
        else if (option == "--home")
            wishes.home = value;
        else if (option == "--after")
            understood = std::sscanf(value, "%f", &wishes.after) == 1 && wishes.after >= 0;
        else if (option == "--patch")
            understood = std::sscanf(value, "%d", &wishes.patch) == 1;
        else if (option == "--size")
            understood = std::sscanf(value, "%fx%f", &wishes.pixels.width, &wishes.pixels.height) == 2 &&
                         wishes.pixels.width >= 1 && wishes.pixels.height >= 1;
        else
            understood = false;
        if (!understood)
            return {};
    }
    // Done after the loop, so that --as and --open may come in either order. From here on a preset
    // always has a screen to open, which main relies on.
    if (!wishes.preset.empty() && wishes.open.empty())
        wishes.open = kHubWayIn;
    return wishes;
}

/// The game's time runs as fast as it can, except while the server is at work.
void unseenFrame()
{
    // No game time passes at all during this work, while the wait further down only slows the
    // frames.
    while (VeskAssetsManager::isAnyAtWork())
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    // Requests and the joining of the chat need real time. Without the pause, many frames of game
    // time would be gone before an answer came.
    const VeskChatPopup* chat = VeskChatPopup::current();
    if (http().waiting() > 0 || (chat && !chat->isJoined()))
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    engine().frame(kFrame, false);
}

// Shows a layout file in a scene of its own. A file that can't be read counts as empty text; false
// when no node comes of it.
bool openFile(const std::string& path)
{
    Node* node = readLayoutText(files().read(path).value_or(""));
    if (node)
        director().push(Scene::holding(node));
    return node;
}

// Signs in without the title and opens the named screen on top of the hub. On failure it says why
// on stderr, and for an unknown name lists similar ones.
bool goStraightTo(const std::string& name, const std::string& server)
{
    skipLoading();
    if (!signInAtOnce(server, unseenFrame)) {
        std::fprintf(stderr, "The practice server lets nobody in.\n");
        return false;
    }
    // The hub goes first, so that the wished screen finds it beneath. 120 frames are two seconds
    // of game time.
    if (name != kHubWayIn && openByName(kHubWayIn))
        for (int i = 0; i < kHubFrames; ++i)
            unseenFrame();
    // A name ending in .xml is a path from the current folder; it is made absolute so that the
    // search paths don't matter.
    if (name.ends_with(".xml") ? openFile(std::filesystem::absolute(name)) : openByName(name))
        return true;
    std::fprintf(stderr, "There is no screen, popup or layout \"%s\". Near to it:\n", name.c_str());
    for (const std::string& near : namesLike(name))
        std::fprintf(stderr, "  %s\n", near.c_str());
    return false;
}

// Lets the wished time pass, then saves the last frame. With --after 2 that is about 119 unseen
// frames and one more; with 0 it is just the last one.
bool takePicture(const Wishes& wishes)
{
    for (float time = kFrame; time < wishes.after; time += kFrame)
        unseenFrame();
    engine().frame(kFrame);
    return renderer().save(wishes.shot);
}
} // namespace

int main(int count, char** words)
{
    const std::optional<Wishes> wishes = readWishes(count, words);
    if (!wishes) {
        std::fputs(kUsage, stderr);
        return 2;
    }
    // --as needs no mention here, because readWishes has already filled in open for it.
    const bool keepsNothing = wishes->home.empty() && !(wishes->open.empty() && wishes->shot.empty());
    // Stands outside the expression below because the folder is removed with this object: it has
    // to last until main returns.
    std::optional<PassingFolder> passing;
    const std::string home = keepsNothing           ? passing.emplace().path()
                             : wishes->home.empty() ? playersHome()
                                                    : std::filesystem::absolute(wishes->home).string();
    // Comes before setUpDesktop, which loads the settings and points writing at this home.
    if (const std::string hindrance = claimHome(home); !hindrance.empty()) {
        std::fprintf(stderr, "%s\n", hindrance.c_str());
        return 1;
    }
    setUpDesktop(home);
    if (wishes->shot.empty())
        reserveMemory();
    sound().setSilent(!wishes->shot.empty());
    if (wishes->shot.empty())
        desktopPhone().browser = [](const std::string& address) { SDL_OpenURL(address.c_str()); };

    World::Settings galaxy = practiceGalaxy();
    // Without --patch the wish is 0 and the game's own 31570 stays; 31571 would be offered as a
    // package.
    galaxy.patchVersion = std::max(galaxy.patchVersion, wishes->patch);
    // Only a start that goes straight to a screen signs in as the veteran; otherwise the player
    // begins without an empire.
    galaxy.hasVeteran = !wishes->open.empty();
    // A preset isn't saved even when --home is given, so it can't overwrite the galaxy kept there.
    if (!keepsNothing && wishes->preset.empty())
        galaxy.saveFile = files().writablePath() + "practice-galaxy.json";
    // Declared before the server, whose handler refers to it, so that it is destroyed after the
    // server.
    World world(galaxy);
    if (!wishes->preset.empty() && !takePreset(world, wishes->preset)) {
        std::fputs(kUsage, stderr);
        return 2;
    }
    setWorldOfWaysIn(&world);
    // The handler holds this by reference, and it is filled in once listen has settled the
    // address. Nothing may send requests before that.
    std::string host;
    PracticeServer server([&](const RawRequest& raw) {
        const PracticeRequest request = readRequest(raw.target, raw.body, host);
        std::string answer = world.answer(request);
        if (!request.id.empty()) // else it is a file
            traceLine("%s %s\n%s", raw.target.c_str(), raw.body.c_str(), replaceString(answer, host, "HOST").c_str());
        return answer;
    });
    if (!server.listen()) {
        std::fprintf(stderr, "The practice server finds no free port.\n");
        return 1;
    }
    host = server.address().substr(std::string_view("http://").size());
    setPracticeServer(server.address());
    desktopPhone().friendList = DesktopPhone::friendsWithPicturesAt(server.address());
    // The chat keeps pointers to the server and the world, both of which live until main returns.
    server.setListener(std::make_shared<PracticeChat>(std::bind_front(&PracticeServer::send, &server),
                                                      std::bind_front(&World::now, &world)));

    // A closed terminal ends the game as the window's cross does, unless nohup holds it.
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN)
        std::signal(SIGHUP, SIG_IGN);
    std::srand(static_cast<unsigned>(std::time(nullptr)));
    VeskApplication game;
    if (!engine().start(game, {.pixels = wishes->pixels,
                               .window = wishes->shot.empty(),
                               .title = "Vesk",
                               .iconFile = "img/window-icon.png"}))
        return 1;
    // When a session ends, the display may go first: then the library leaves the program in the middle of a frame.
    std::atexit([] {
        if (engine().isRunning())
            startRecord().left();
    });
    // Without a wished screen this is true at once, and the game starts as it does for a player.
    bool fine = wishes->open.empty() || goStraightTo(wishes->open, server.address());
    if (fine && wishes->shot.empty())
        return engine().runWindow();
    // A window whose wished screen didn't open gets here too; fine is then false, so no picture is
    // tried and the result is 1.
    fine = fine && takePicture(*wishes);
    engine().stop();
    return fine ? 0 : 1;
}
