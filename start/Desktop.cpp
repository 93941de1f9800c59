#include "start/Desktop.h"

#include "Folders.h"
#include "bridge/VeskModuleManager.h"
#include "core/Addresses.h"
#include "core/Requests.h"
#include "core/Session.h"
#include "engine/services/Files.h"
#include "engine/services/Settings.h"
#include "kv/KvUICore.h"
#include "platform/desktop/DesktopPhone.h"
#include "startup/VeskLoading.h"
#include "title/VeskTitle.h"

#include <malloc.h>

#include <array>
#include <filesystem>
#include <memory>
#include <stdexcept>

namespace
{
constexpr int kVeteransServer = 1, kProtocolVersion = 31400;

constexpr int kMegabyte = 1 << 20;

/// A picture passes through buffers of some megabytes. The next one takes the same, whichever thread decodes it,
/// instead of fresh ones from the system, which cost more than decoding it.
void keepFreedMemory()
{
    mallopt(M_ARENA_MAX, 1);
    mallopt(M_MMAP_THRESHOLD, 32 * kMegabyte);
    mallopt(M_TRIM_THRESHOLD, 192 * kMegabyte);
}
} // namespace

void reserveMemory()
{
    constexpr size_t kBlock = 16 * kMegabyte, kPage = 4096;
    std::array<std::unique_ptr<volatile char[]>, 9> blocks; // what a long visit comes to hold, drawn by software
    for (auto& block : blocks) {
        block.reset(new volatile char[kBlock]);
        for (size_t at = 0; at < kBlock; at += kPage)
            block[at] = 0; // the system gives each page when it is first written
    }
}

void setUpDesktop(const std::string& home)
{
    keepFreedMemory();
    files().setWritablePath(home);
    files().setSearchPaths({SOURCE_FOLDER "/assets/files", MADE_ASSETS_FOLDER, ASSETS_FOLDER});
    settings().load();
    desktopPhone().install();
    desktopPhone().isGoogleTrySilent = [] {
        const VeskTitle* title = moduleManager().getTitleLayer();
        return title && title->signIn().isTryingGoogleSilently();
    };
}

World::Settings practiceGalaxy()
{
    return {.dataFolder = MADE_ASSETS_FOLDER "/data/ENG", .startFolder = SOURCE_FOLDER "/practice"};
}

PassingFolder::PassingFolder()
{
    std::error_code error;
    const std::filesystem::path wished = std::filesystem::temp_directory_path(error);
    mPath = (error ? "/tmp" : wished) / "vesk-XXXXXX";
    if (!mkdtemp(mPath.data()))
        throw std::runtime_error("No folder can be made: " + mPath);
}

PassingFolder::~PassingFolder()
{
    std::error_code error;
    std::filesystem::remove_all(mPath, error);
}

void skipLoading()
{
    create<VeskLoadingLayer>()->preloadResource();
    session().loadingFinished = true;
    director().replace(create<Scene>());
}

bool signInAtOnce(const std::string& server, const std::function<void()>& frame)
{
    frame(); // the waiting indicator needs a scene, and a title that is being left forgets who has signed in
    HttpGet::getInstance()->forgetOwed(); // a dialog about what it has lost would hold up the question below
    Session& state = session();
    Session::setInitialized(true);
    state.loginBase = state.gameBase = server + "/veskglo_php";
    state.chatAddress = chatAddressOf(server);
    state.protocolVersion = kProtocolVersion;
    state.serverId = kVeteransServer;
    state.serverName = "Meridian";
    storeTree()["login"]["key"] = "practice";
    storeTree()["login"]["empire_id"] = whole(World::kVeteran);

    bool accepted = false;
    const ReplyHandler arrived(&state, [&](const Reply& reply) {
        accepted = reply.is("C01200");
        reply.keep();
    });
    requestStatus(arrived);
    while (http().waiting() > 0)
        frame();
    KvUICore::resetPrimaryColor();
    return accepted;
}
