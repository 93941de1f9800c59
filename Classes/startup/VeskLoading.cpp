#include "startup/VeskLoading.h"

#include "bases/Fill.h"
#include "core/Addresses.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/KeptCards.h"
#include "core/Popups.h"
#include "core/Session.h"
#include "core/Tags.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "data/GameData.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "engine/time/Scheduler.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>

namespace
{
constexpr int kBuiltInVersion = 31570;
constexpr int kWholeVersion = 199999; // above it, content is only ever replaced whole
constexpr int kLargestJump = 4999;
constexpr float kSplashSeconds = 2.5f, kStageCheckSeconds = 0.3f;
constexpr int kConnectSeconds = 5, kVersionSeconds = 15;
constexpr const char* kLayout = "ccb/VeskLoading";
constexpr const char* kMarker = "success.txt";
constexpr const char* kEditionFolder = "android/";
constexpr const char* kFolders[] = {"extension_dir/", "patch_dir/"};
constexpr const char* kVersionKeys[] = {"current-version-code-0", "current-version-code-1"};
constexpr const char* kPackages[] = {"expansion", "patch"};
/// Set while the game runs on content from packages that hasn't led to the title yet.
constexpr const char* kOnTrial = "packages_on_trial";

std::string stageAddress(int stage, const char* ending)
{
    return addressOf(Server::PatchHost) + "/patch_real/" + kPackages[stage] + ending;
}

std::string builtIn()
{
    return std::to_string(kBuiltInVersion);
}

/// Where the content that ships with the game lies, also when an earlier loading scene has put its folders in front.
std::vector<std::string> shippedRoots()
{
    std::vector<std::string> roots = files().searchPaths();
    std::erase_if(roots, [](const std::string& path) {
        auto isStage = [&](const char* folder) { return path == files().writablePath() + folder; };
        return path.ends_with(kEditionFolder) || std::ranges::any_of(kFolders, isStage);
    });
    return roots;
}

bool isWhole(const std::string& folder)
{
    return files().exists(folder + kMarker);
}

/// The patch wins over the expansion, and both over what was shipped. A folder without its marker may be half unpacked.
void searchPackagesFirst(bool withEdition)
{
    std::vector<std::string> roots = shippedRoots(), paths;
    for (const char* folder : kFolders)
        if (isWhole(files().writablePath() + folder))
            roots.insert(roots.begin(), files().writablePath() + folder);
    for (const std::string& root : roots) {
        if (withEdition)
            paths.push_back(root + kEditionFolder);
        paths.push_back(root);
    }
    files().setSearchPaths(paths);
}

void setOnTrial(bool onTrial)
{
    settings().setFlag(kOnTrial, onTrial);
    settings().flush();
}

/// From now on only what was shipped counts; the next start fetches the packages anew.
void distrustPackages()
{
    std::error_code error;
    for (const char* folder : kFolders)
        std::filesystem::remove(files().writablePath() + folder + kMarker, error);
    files().contentChanged();
}
} // namespace

// --- The scene ---

Scene* VeskLoading::scene()
{
    return Scene::holding(create<VeskLoading>());
}

bool VeskLoading::init()
{
    if (settings().flag(kOnTrial)) // the last start crashed or hung
        distrustPackages();
    setOnTrial(true);
    searchPackagesFirst(false); // what an earlier patch brought already wins while this scene runs
    Node* layout = readLayout(kLayout, this);
    if (!dynamic_cast<VeskLoadingLayer*>(layout)) { // without it, no better package could ever be fetched
        files().setSearchPaths(shippedRoots());
        layout = readLayout(kLayout, this);
    }
    if (layout)
        addChild(layout);
    return Layer::init();
}

// --- The layer ---

VeskLoadingLayer::VeskLoadingLayer()
{
    session().loadingFinished = false;
    for (int i = 0; i < kStages; ++i)
        mStageData[i] = {files().writablePath() + kFolders[i], kVersionKeys[i]};
    setTouchEnabled(true);
}

void VeskLoadingLayer::bind(Binder& layout)
{
    BIND(layout, mPatchNode, mPatchMsg, mAlertMsg);
}

void VeskLoadingLayer::registerTouches()
{
    touches().add(this, kBeforeAllTouches, true);
}

void VeskLoadingLayer::onEnter()
{
    Layer::onEnter();
    showSplash();
}

void VeskLoadingLayer::onExit()
{
    Layer::onExit();
    if (mSplash) // the player ended the game in good order before anything could go wrong
        setOnTrial(false);
}

void VeskLoadingLayer::showSplash()
{
    auto* splash = create<Sprite>("img/bg/bg_loding.png");
    if (!splash->texture()) {
        runTimeline("loading_appear");
        return;
    }
    const Size window = windowSize();
    splash->setContentSize(mPatchNode ? mPatchNode->contentSize() : window);
    splash->setAnchor(mPatchNode ? mPatchNode->anchor() : Point{});
    splash->setPosition(mPatchNode ? mPatchNode->position() : Point{});
    if (const float width = splash->contentSize().width; width > 0 && window.width > width)
        splash->setScale(window.width / width);
    setShown(mAlertMsg, false);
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
    setOnTrial(false); // from here on the start may take long, and the player may end it
    if (VeskPlatformModule::getInstance()->isNetworkConnected()) {
        goPatchScreen();
        return;
    }
    commonPopup1({.body = term("msg_internet_error"),
                  .button0 = term("msg_button_ok"),
                  .onButton0 = {this, &VeskLoadingLayer::checkNetwork}});
}

void VeskLoadingLayer::touchEnded(Touch*)
{
    if (!mSplash && mPreloaded)
        goTitle();
}

// --- Stages ---

void VeskLoadingLayer::showMessage(const std::string& text)
{
    setText(mPatchMsg, format("[%d/%d] %s", mStage + 1, static_cast<int>(kStages), text.c_str()));
}

void VeskLoadingLayer::goPatchScreen()
{
    showMessage(term("msg_update1"));
    setShown(mPatchNode, true);
    setShown(mPatchMsg, true);
    scheduleOnce(&VeskLoadingLayer::checkStage, kStageCheckSeconds);
}

void VeskLoadingLayer::checkStage(float)
{
    if (preCheckUpdate())
        startDownload();
    else
        nextStage();
}

void VeskLoadingLayer::nextStage()
{
    if (++mStage < kStages)
        goPatchScreen();
    else
        finish();
}

void VeskLoadingLayer::emptyFolder(Stage& stage)
{
    std::remove((stage.folder + kMarker).c_str()); // first: no part of the package may count as whole
    VeskAssetsManager::removeDirectoryAndFile(stage.folder);
    VeskAssetsManager::createDirectory(stage.folder);
    files().contentChanged();
    // An empty folder is no newer than what was shipped.
    settings().setText(stage.key, builtIn());
    settings().flush();
}

bool VeskLoadingLayer::preCheckUpdate()
{
    Stage& stage = mStageData[mStage];
    if (!isWhole(stage.folder)) {
        emptyFolder(stage); // or it would get its marker at the end, should the host be down
        settings().setText(stage.key, "0");
    }
    const int installed = std::atoi(settings().text(stage.key, "0").c_str());
    if (kBuiltInVersion >= installed) {
        settings().setText(stage.key, builtIn());
        settings().flush();
    }

    const HttpResponse response = fetchNow(stageAddress(mStage, "_version.txt"), kConnectSeconds, kVersionSeconds);
    if (!response.succeeded) {
        showUnreachable(response.hostUnknown);
        return false;
    }
    const int offered = VeskAssetsManager::versionIn(response.body);
    if (offered < 1)
        return false;
    if (mStage == kPatch && (installed > kWholeVersion || kBuiltInVersion > kWholeVersion)) {
        emptyFolder(stage);
        return true;
    }
    // No later version could replace one that is far too high.
    if ((offered - installed > kLargestJump && installed != 0) || offered - kBuiltInVersion > kLargestJump)
        return false;
    if (kBuiltInVersion >= offered) {
        emptyFolder(stage);
        return false;
    }
    if (installed >= offered)
        return false;
    emptyFolder(stage);
    return true;
}

void VeskLoadingLayer::showUnreachable(bool hostUnknown)
{
    if (!session().preloaded)
        Terms::getInstance()->init(); // the dialog needs its texts
    setText(mPatchMsg, term("msg_network_error"));
    if (hostUnknown && !popups().hasPopup(tags::kError))
        commonErrorPopup1("900", {this, &VeskLoadingLayer::endGame});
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
    if (percent <= mShownPercent && percent > 0)
        return;
    mShownPercent = std::max(percent, 0);
    showMessage(percent < 100 ? filledInOrder(term("msg_update2"), {mShownPercent}) : term("msg_update3"));
}

void VeskLoadingLayer::onError(int code)
{
    if (code == VeskAssetsManager::kNetwork) {
        setText(mPatchMsg, term("msg_network_error"));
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
    mInstalled = true;
    nextStage();
}

// --- The end ---

void VeskLoadingLayer::finish()
{
    for (const Stage& stage : mStageData)
        if (stage.isSound)
            files().write(stage.folder + kMarker, "success");
    setOnTrial(true);
    searchPackagesFirst(true);

    session().loadingFinished = true;
    preloadResource();
    for (int i = 0; i < 10; ++i)
        settings().setText("inviteFriend" + std::to_string(i), "");
    settings().setNumber("inviteCount", 0);
    settings().flush();
    goTitle();
}

bool VeskLoadingLayer::preloadResource()
{
    if (session().preloaded && !mInstalled)
        return false;
    session().preloaded = true;
    Terms::getInstance()->init();
    loadGameData();
    VeskSound::getInstance()->init();
    waiting().loadCommonPopup();
    keptCards().loadCommonCCBData();
    features::forgetBattleEffects();
    features::startTutorialGuide();
    mPreloaded = true;
    settings().setText("candidateUid", "");
    settings().flush();
    return true;
}

void VeskLoadingLayer::goTitle()
{
    constexpr float kFirstFrames = 0.2f;
    if (std::exchange(mLeaving, true))
        return;
    Node* title = readLayout("ccb/VeskTitle", this);
    if (!title) {
        distrustPackages();
        searchPackagesFirst(true);
        title = readLayout("ccb/VeskTitle", this);
    }
    if (title)
        director().replace(Scene::holding(title));
    mainScheduler().once(Callback<float>(&session(), [](float) { setOnTrial(false); }), kFirstFrames);
}

void VeskLoadingLayer::endGame()
{
    features::terminateGame();
}
