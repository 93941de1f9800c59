/*
 * Brings the game's content up to date before the title screen. After the splash and a network
 * check, each stage compares its installed version with the server's and, where needed, empties
 * its folder and downloads a package; the downloader's callbacks lead on to the next stage. After
 * the last one, finish sets the search paths, marks the folders as complete and loads the shared
 * data. The marker file and the version setting of a stage belong together: without the marker the
 * version doesn't count.
 */
#include "core/VeskLoading.h"

#include "core/Addresses.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/VeskCommon.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "data/GameData.h"
#include "data/Terms.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/Layout.h"
#include "engine/Log.h"
#include "engine/Settings.h"
#include "kv/Dialog.h"
#include "kv/Popup1Full.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <limits>

namespace
{
constexpr int kBuiltInVersion = 31570;
constexpr int kWholeVersion = 199999; // above it, content is only ever replaced whole
// Largest step that a patch may take: with 31570 built in, 36569 is accepted and 36570 is not.
constexpr int kLargestJump = 4999;
constexpr float kSplashSeconds = 2.5f, kStageCheckSeconds = 0.3f;
constexpr int kConnectSeconds = 5, kVersionSeconds = 15;
constexpr int kErrorTag = 11, kDialogTag = 22;
constexpr const char* kMarker = "success.txt";
// These three arrays share their index, the stage: the expansion comes first, then the patch.
constexpr const char* kFolders[] = {"extension_dir/", "patch_dir/"};
constexpr const char* kVersionKeys[] = {"current-version-code-0", "current-version-code-1"};
constexpr const char* kPackages[] = {"expansion", "patch"};

std::string stageAddress(int stage, const char* ending)
{
    // Stage 1 with ".zip" leads to "/patch_real/patch.zip" on the patch host.
    return addressOf(Server::PatchHost) + "/patch_real/" + kPackages[stage] + ending;
}

std::string builtIn()
{
    return std::to_string(kBuiltInVersion);
}
} // namespace

// --- The scene ---

Scene* VeskLoading::scene()
{
    return Scene::holding(create<VeskLoading>());
}

bool VeskLoading::init()
{
    // What an earlier patch brought already wins while this scene runs.
    const std::string& writable = files().writablePath();
    std::vector<std::string> paths = {writable + kFolders[1], writable + kFolders[0]};
    // Leaves out what an earlier finish has added, the writable folders and the "android/" ones,
    // so that the list doesn't grow with each loading.
    for (const std::string& path : files().searchPaths())
        if (!path.starts_with(writable) && std::find(paths.begin(), paths.end(), path) == paths.end() &&
            !path.ends_with("android/"))
            paths.push_back(path);
    files().setSearchPaths(paths);

    if (Node* layout = readLayout("ccb/VeskLoading", this))
        addChild(layout);
    return Layer::init();
}

// --- The layer ---

VeskLoadingLayer::VeskLoadingLayer()
{
    common().loadingFinished = false;
    for (int i = 0; i < kStages; ++i)
        mStageData[i] = {files().writablePath() + kFolders[i], kVersionKeys[i]};
    setTouchEnabled(true);
}

VeskLoadingLayer::~VeskLoadingLayer()
{
    // Another layer made since finish would have cleared the flag again.
    if (mFinished)
        common().loadingFinished = true;
}

void VeskLoadingLayer::bind(Binder& layout)
{
    layout.member("mGradeKor", mGradeKor);
    layout.member("mPatchNode", mPatchNode);
    layout.member("mPatchMsg", mPatchMsg);
    layout.member("mAlertMsg", mAlertMsg);
}

void VeskLoadingLayer::registerTouches()
{
    constexpr int kBeforeAll = std::numeric_limits<int>::min() + 2;
    touches().add(this, kBeforeAll, true);
}

void VeskLoadingLayer::onEnter()
{
    Layer::onEnter();
    showSplash();
}

void VeskLoadingLayer::showSplash()
{
    auto* splash = create<Sprite>("img/bg/bg_loding.png");
    // Without the picture the timeline starts at once, since checkNetwork waits for its end.
    if (!splash->texture()) {
        runTimeline("loading_appear");
        return;
    }
    const Size window = windowSize(), picture = splash->contentSize();
    splash->setAnchor(0.5f, 0.5f);
    splash->setPosition(window.width / 2, window.height / 2);
    // The larger ratio covers the whole window: 1024x768 in 1280x720 is scaled by 1.25 to 1280x960
    // and overlaps above and below.
    splash->setScale(std::max(window.width / picture.width, window.height / picture.height));
    if (mAlertMsg)
        mAlertMsg->setVisible(false);
    mSplash = splash;
    addChild(splash);
    scheduleOnce(&VeskLoadingLayer::removeSplash, kSplashSeconds);
}

void VeskLoadingLayer::removeSplash(float)
{
    if (mSplash)
        mSplash->removeFromParent();
    mSplash = nullptr;
    runTimeline("loading_appear");
}

void VeskLoadingLayer::timelineEnded(const std::string& name)
{
    if (name == "loading_appear")
        checkNetwork();
}

void VeskLoadingLayer::checkNetwork()
{
    // The dialog's button calls this method again, so loading goes on only once there is a
    // network. onError comes back here as well, with the stage unchanged.
    if (VeskPlatformModule::getInstance()->isNetworkConnected()) {
        goPatchScreen(true);
        return;
    }
    if (Popup1Full* dialog = commonPopup1(term("msg_internet_error"), term("msg_button_ok"), nullptr, kDialogTag))
        dialog->setButton0KCallback(this, &VeskLoadingLayer::checkNetwork);
}

void VeskLoadingLayer::touchEnded(Touch*)
{
    // Before the data is loaded a touch does nothing.
    if (!mSplash && mPreloaded)
        goTitle();
}

// --- Stages ---

void VeskLoadingLayer::showMessage(const std::string& text)
{
    setText(mPatchMsg, format("[%d/%d] %s", mStage + 1, static_cast<int>(kStages), text.c_str()));
}

void VeskLoadingLayer::goPatchScreen(bool schedulesCheck)
{
    showMessage(term("msg_update1"));
    for (Node* part : {static_cast<Node*>(mPatchNode), static_cast<Node*>(mPatchMsg)})
        if (part)
            part->setVisible(true);
    if (schedulesCheck)
        scheduleOnce(&VeskLoadingLayer::checkStage, kStageCheckSeconds);
}

void VeskLoadingLayer::checkStage(float)
{
    // False alone doesn't mean that the stage is done: with mStopped set, the dialog that ends the
    // game is open and no further stage may begin.
    if (preCheckUpdate())
        startDownload();
    else if (!mStopped)
        nextStage();
}

void VeskLoadingLayer::nextStage()
{
    // After the last stage mStage equals kStages and is no index into mStageData any more.
    if (++mStage < kStages)
        goPatchScreen(true);
    else
        finish();
}

void VeskLoadingLayer::emptyFolder(Stage& stage)
{
    // The marker goes with the folder, so a download that is broken off is noticed at the next
    // start.
    VeskAssetsManager::removeDirectoryAndFile(stage.folder);
    VeskAssetsManager::createDirectory(stage.folder);
    files().contentChanged();
    // An empty folder is no newer than what was shipped.
    settings().setText(stage.key, builtIn());
    settings().flush();
}

// Returns true when a package has to be downloaded, its folder then being empty. It returns false
// when the server gives no usable version, the step is too large or nothing newer is offered; the
// game then goes on with what it has.
bool VeskLoadingLayer::preCheckUpdate()
{
    Stage& stage = mStageData[mStage];
    if (!std::filesystem::exists(stage.folder))
        VeskAssetsManager::createDirectory(stage.folder);
    if (!files().exists(stage.folder + kMarker))
        settings().setText(stage.key, "0");
    // Read before the setting is raised below: a 0 here still tells that the folder holds no
    // complete package.
    const int installed = std::atoi(settings().text(stage.key, "0").c_str());
    if (kBuiltInVersion >= installed) {
        settings().setText(stage.key, builtIn());
        settings().flush();
    }

    // The reply is returned directly, so the game stands still here until it comes or the time is
    // up.
    const HttpResponse response = fetchNow(stageAddress(mStage, "_version.txt"), kConnectSeconds, kVersionSeconds);
    if (!response.succeeded) {
        if (!common().preloaded)
            Terms::getInstance()->init(); // the messages need their texts
        setText(mPatchMsg, term("msg_network_error"));
        // Only a host name that can't be resolved ends the game. After any other failure the next
        // stage follows with the content at hand.
        if (response.error.find("resolve host") != std::string::npos)
            if (Popup1Full* dialog = commonPopup1(errorText("900"), "", nullptr, kErrorTag)) {
                mStopped = true;
                dialog->setButton0KCallback(this, &VeskLoadingLayer::endGame);
            }
        return false;
    }
    // A body that doesn't begin with a number, such as an error page, gives 0 and is refused
    // below.
    const int offered = std::atoi(response.body.c_str());
    if (offered < 1)
        return false;
    if (mStage == kPatch) {
        // The offered version isn't compared here, so such a patch is fetched at each start.
        if (installed > kWholeVersion || kBuiltInVersion > kWholeVersion) {
            emptyFolder(stage);
            return true;
        }
        // An installed 0 is exempt from the first test, as its distance to any offer would be too
        // large; the second still measures from the built-in version.
        if ((offered - installed > kLargestJump && installed != 0) || offered - kBuiltInVersion > kLargestJump)
            return false;
    }
    // The shipped content is as new as the offer, so an older package must go: its folder comes
    // first in the search paths and would win.
    if (kBuiltInVersion >= offered) {
        emptyFolder(stage);
        return false;
    }
    if (installed >= offered)
        return false;
    emptyFolder(stage);
    return true;
}

void VeskLoadingLayer::startDownload()
{
    const Stage& stage = mStageData[mStage];
    mShownPercent = 0;
    showMessage(filledInOrder(term("msg_update2"), {0}));
    mDownloader = create<VeskAssetsManager>(stageAddress(mStage, ".zip"), stageAddress(mStage, "_version.txt"),
                                            stage.folder, stage.key);
    mDownloader->setDelegate(this, this);
    mDownloader->setConnectionTimeout(kConnectSeconds);
    mDownloader->update();
}

void VeskLoadingLayer::onProgress(int percent)
{
    // The shown figure doesn't fall back: after 40, a 38 is ignored. A 0 does pass and starts the
    // count again, and a negative value is shown as 0.
    if (percent <= mShownPercent && percent > 0)
        return;
    mShownPercent = std::max(percent, 0);
    showMessage(percent < 100 ? filledInOrder(term("msg_update2"), {mShownPercent}) : term("msg_update3"));
}

void VeskLoadingLayer::onError(int code)
{
    // The stage stays the same, so the dialog's button leads through the network check to another
    // try at this package.
    if (code == VeskAssetsManager::kNetwork) {
        setText(mPatchMsg, term("msg_network_error"));
        if (Popup1Full* dialog = commonPopup1(term("msg_network_error"), term("msg_button_ok"), nullptr, kErrorTag))
            dialog->setButton0KCallback(this, &VeskLoadingLayer::checkNetwork);
        return;
    }
    // The game starts without the package; the missing marker has it fetched again next time.
    if (code != VeskAssetsManager::kNoNewVersion) {
        mStageData[mStage].isSound = false;
        emptyFolder(mStageData[mStage]);
    }
    nextStage();
}

void VeskLoadingLayer::onSuccess()
{
    // Makes preloadResource load everything again, even if an earlier loading has done so.
    mInstalled = true;
    nextStage();
}

// --- The end ---

void VeskLoadingLayer::finish()
{
    const std::string& expansion = mStageData[kExpansion].folder;
    const std::string& patch = mStageData[kPatch].folder;
    std::vector<std::string> paths;
    // Earlier paths win: the patch before the expansion, both before the shipped content, and
    // within each the "android/" edition before the common one.
    for (const std::string& folder : {patch, expansion})
        for (const char* edition : {"android/", ""})
            paths.push_back(folder + edition);
    for (const std::string& path : files().searchPaths())
        if (!path.starts_with(files().writablePath())) {
            // A shipped "assets/" becomes "assets/android/" and "assets/". init has taken earlier
            // "android/" paths out, so none is doubled.
            paths.push_back(path + "android/");
            paths.push_back(path);
        }
    files().setSearchPaths(paths);
    // Written only after all stages: a game closed earlier leaves an emptied folder unmarked.
    // onError clears isSound for a package that failed.
    for (const Stage& stage : mStageData)
        if (stage.isSound)
            files().write(stage.folder + kMarker, "success");

    mFinished = true;
    common().loadingFinished = true;
    // Has to follow setSearchPaths, so that texts and data are read from the new folders.
    preloadResource();
    for (int i = 0; i < 10; ++i)
        settings().setText("inviteFriend" + std::to_string(i), "");
    settings().setNumber("inviteCount", 0);
    settings().flush();
    goTitle();
}

bool VeskLoadingLayer::preloadResource()
{
    // Data loaded by an earlier run is kept unless a package has arrived since; mPreloaded then
    // stays false.
    if (common().preloaded && !mInstalled)
        return false;
    common().preloaded = true;
    Terms::getInstance()->init();
    loadGameData();
    VeskSound::getInstance()->init();
    common().loadCommonPopup();
    common().loadCommonCCBData();
    features::startTutorialGuide();
    mPreloaded = true;
    settings().setText("candidateUid", "");
    settings().flush();
    return true;
}

void VeskLoadingLayer::goTitle()
{
    // Both finish and a touch lead here; only the first call replaces the scene.
    if (std::exchange(mLeaving, true))
        return;
    if (Scene* scene = Scene::holding(readLayout("ccb/VeskTitle", this)))
        director().replace(scene);
}

void VeskLoadingLayer::endGame()
{
    director().end();
}
