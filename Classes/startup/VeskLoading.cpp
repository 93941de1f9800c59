/*
 * Runs the start of the game from the splash to the title. Once the "loading_appear" timeline has
 * ended, the network check leads into the update stages or straight to finish(). A stage asks the
 * host for a version and may download a package; its outcomes meet in nextStage(), except that a
 * network error during a download stops the scene. mStage picks the package that these handlers
 * work on, so it may move on only when a stage is over. finish() puts the installed packages in
 * front of the shipped files before it loads any data, then opens the title.
 */
#include "startup/VeskLoading.h"

#include "bases/Fill.h"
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
#include "engine/services/Downloads.h"
#include "engine/services/Files.h"
#include "engine/services/Settings.h"
#include "startup/Package.h"
#include "startup/StartRecord.h"

#include <algorithm>

namespace
{
constexpr int kLargestJump = 4999; // that a patch may bridge
constexpr float kSplashSeconds = 2.5f, kStageCheckSeconds = 0.3f;
constexpr int kConnectSeconds = 5, kVersionSeconds = 8;
constexpr const char* kLayout = "ccb/VeskLoading";
constexpr const char* kEditionFolder = "android/";

/// Where the content that ships with the game lies, also when an earlier loading scene has put its folders in front.
std::vector<std::string> shippedRoots()
{
    // Package and edition folders are taken out of the current paths, so searchPackagesFirst() can
    // run again and again without stacking the same folders.
    std::vector<std::string> roots = files().searchPaths();
    std::erase_if(roots, [](const std::string& path) {
        auto isOf = [&](const Package& package) { return path == package.folder(); };
        return path.ends_with(kEditionFolder) || std::ranges::any_of(packages(), isOf);
    });
    return roots;
}

/// The patch wins over the expansion, and both over what was shipped.
void searchPackagesFirst(bool withEdition)
{
    std::vector<std::string> roots = shippedRoots(), paths;
    // Each folder goes in at the very front, so the package that comes last in the list is
    // searched first: expansion, then patch, ends up as patch, expansion, shipped.
    for (const Package& package : packages())
        if (startRecord().readsPackages() && package.isInstalled())
            roots.insert(roots.begin(), package.folder());
    // The edition's folder stands right before its own root: "a/" and "b/" become "a/android/",
    // "a/", "b/android/", "b/". A plain file in an earlier root therefore still wins over the
    // edition's file in a later one.
    for (const std::string& root : roots) {
        if (withEdition)
            paths.push_back(root + kEditionFolder);
        paths.push_back(root);
    }
    files().setSearchPaths(paths);
}
} // namespace

// --- The scene ---

Scene* VeskLoading::scene()
{
    return Scene::holding(create<VeskLoading>());
}

bool VeskLoading::init()
{
    searchPackagesFirst(false); // what an earlier patch brought already wins while this scene runs
    Node* layout = readLayout(kLayout, this);
    if (!dynamic_cast<VeskLoadingLayer*>(layout)) { // without it, no better package could ever be fetched
        files().setSearchPaths(shippedRoots());
        layout = readLayout(kLayout, this);
    }
    if (!dynamic_cast<VeskLoadingLayer*>(layout))
        return false;
    addChild(layout);
    return Layer::init();
}

// --- The layer ---

VeskLoadingLayer::VeskLoadingLayer()
{
    session().loadingFinished = false;
    setTouchEnabled(true);
    setKeysEnabled(true);
}

void VeskLoadingLayer::bind(Binder& layout)
{
    BIND(layout, mPatchMsg, mAlertMsg);
    // A layout may lack this node, so showSplash() checks for it before taking its size and place.
    BIND_OPTIONAL(layout, mPatchNode);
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

/// A start that has stopped can only be begun anew.
bool VeskLoadingLayer::backPressed()
{
    // Only a network error during a download sets mStopped; until then the key does nothing here.
    if (mStopped)
        endGame();
    return true;
}

void VeskLoadingLayer::showSplash()
{
    startRecord().waits();
    auto* splash = create<Sprite>("img/bg/bg_loding.png");
    // Without its picture there is nothing to show for 2.5 seconds, so the timeline starts at once
    // and removeSplash() is never scheduled.
    if (!splash->texture()) {
        runTimeline("loading_appear");
        return;
    }
    const Size window = windowSize();
    splash->setContentSize(mPatchNode ? mPatchNode->contentSize() : window);
    splash->setAnchor(mPatchNode ? mPatchNode->anchor() : Point{});
    splash->setPosition(mPatchNode ? mPatchNode->position() : Point{});
    // Widens a picture that is narrower than the window: 640 in a window of 960 is scaled by 1.5.
    // Without mPatchNode it already has the window's size and stays as it is. The test for 0
    // guards the division.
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
    startRecord().mustGoOn(); // a package's timeline may never end
    runTimeline("loading_appear");
}

void VeskLoadingLayer::timelineEnded(const std::string& name)
{
    // Both ways out of showSplash() lead here, so the loading goes on only if the layout reports
    // the end of this timeline.
    if (name == "loading_appear")
        checkNetwork();
}

void VeskLoadingLayer::checkNetwork()
{
    startRecord().waits();
    if (platformModule().isNetworkConnected())
        return startRecord().asksPatchHost() ? goPatchScreen() : finish();
    // The button runs the same check again, so the player stays at this dialog until there is a
    // connection.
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
    // Stages count from 0 but are shown from 1: the first of the two reads "[1/2]".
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
    const Package& package = packages()[mStage];
    // A host that gave no answer in the first stage isn't asked again in the second. Leftovers
    // that can't be removed also end the stage, before anything new is fetched.
    if (mIsHostSilent || (!package.isInstalled() && !package.remove())) // of an old one, or one that never became whole
        return nextStage();
    startRecord().beginDownload(); // the player may not wait until a silent host is given up
    download(package.address("_version.txt"), {this, &VeskLoadingLayer::onVersion}, kVersionSeconds);
}

void VeskLoadingLayer::onVersion(const HttpResponse& version)
{
    if (preCheckUpdate(version))
        return startDownload();
    // Closes what checkStage() began. When a download follows, it stays open until that has ended.
    startRecord().endDownload();
    nextStage();
}

void VeskLoadingLayer::nextStage()
{
    // After the last stage mStage equals kStages and no longer names a package, so nothing that
    // finish() calls may look one up with it.
    if (++mStage < kStages)
        goPatchScreen();
    else
        finish();
}

bool VeskLoadingLayer::preCheckUpdate(const HttpResponse& version)
{
    if (!version.succeeded) {
        // Status 0 stands for no answer at all and skips the later stage too. A host that answers
        // with an error is asked again there.
        mIsHostSilent = version.status == 0;
        showUnreachable(version.hostUnknown);
        return false;
    }
    const Package& package = packages()[mStage];
    mOffered = VeskAssetsManager::versionIn(version.body);
    // Text that holds no version counts as 0 and ends the stage without touching what is
    // installed.
    if (mOffered < 1)
        return false;
    // The shipped content is at least as new as the offer, so an installed package would only hide
    // it.
    if (mOffered <= Package::kBuiltInVersion) {
        package.remove();
        return false;
    }
    const bool isTooFar = mStage == kPatch && mOffered - Package::kBuiltInVersion > kLargestJump;
    // Any version other than the installed one is fetched, also a lower one: with 12 installed, an
    // offer of 11 is due as long as it is above the built-in version. For the patch, built-in plus
    // 4999 still passes and plus 5000 doesn't.
    return mOffered != package.installed() && !isTooFar && !package.isTriedEnough(mOffered);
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
    const Package& package = packages()[mStage];
    mShownPercent = 0;
    showMessage(filledInOrder(term("msg_update2"), {0}));
    package.noteTry(mOffered);
    // The try is already noted here. If the download may not begin or the old content can't be
    // removed, nothing was fetched, so the try is taken back and the stage skipped.
    if (!startRecord().beginDownload() || !package.remove()) {
        package.forgetLastTry();
        startRecord().endDownload();
        return nextStage();
    }
    // The old package is gone by now, so a failure from here on leaves the shipped content. The
    // downloader is kept in a member because onError() asks it for the bytes received.
    mDownloader = create<VeskAssetsManager>(package.address(".zip"), package.address("_version.txt"), package.folder(),
                                            package.versionKey());
    mDownloader->setDelegate(this, this);
    mDownloader->setConnectionTimeout(kConnectSeconds);
    mDownloader->setExpectedVersion(mOffered);
    // This starts the work, so the delegate, the timeout and the expected version have to be set
    // before it.
    mDownloader->update();
}

void VeskLoadingLayer::onProgress(int percent)
{
    // The number shown never creeps backwards: after 40, a 38 is dropped. A 0 passes and starts
    // the count anew.
    if (percent <= mShownPercent && percent > 0)
        return;
    mShownPercent = std::max(percent, 0);
    showMessage(percent < 100 ? filledInOrder(term("msg_update2"), {mShownPercent}) : term("msg_update3"));
}

void VeskLoadingLayer::onError(int code)
{
    constexpr int64_t kMegabyte = 1 << 20;
    const Package& package = packages()[mStage];
    // A package that failed to unpack keeps its try however small it was. Other errors give the
    // try back below 1048576 bytes.
    if (code != VeskAssetsManager::kUncompress && mDownloader->received() < kMegabyte)
        package.forgetLastTry(); // it has cost the player next to nothing
    // Neither the stage nor the download is closed here. Settings are written now because the game
    // can only be ended from this state, through backPressed().
    if (code == VeskAssetsManager::kNetwork) {
        settings().flush();
        setText(mPatchMsg, term("msg_network_error"));
        mStopped = true;
        return;
    }
    package.remove(); // the game starts without it
    startRecord().endDownload();
    nextStage();
}

void VeskLoadingLayer::onSuccess()
{
    // Once true this stays true, so a second stage that brings nothing can't hide that the first
    // one did.
    mInstalled |= packages()[mStage].markWhole();
    startRecord().endDownload();
    nextStage();
}

// --- The end ---

void VeskLoadingLayer::finish()
{
    startRecord().mustGoOn();
    // Must come before preloadResource(), or tables and layouts would be read from the old
    // folders.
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
    // The session's flag outlives this layer: a later loading scene reads everything again only if
    // it installed something.
    if (session().preloaded && !mInstalled)
        return false;
    session().preloaded = true;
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
    // The first call finds false and goes on; every later one finds true and returns, so a tap
    // can't replace the scene twice.
    if (std::exchange(mLeaving, true))
        return;
    constexpr const char* kTitle = "ccb/VeskTitle";
    Node* title = readLayout(kTitle, this);
    // The resolved path tells which folder the unreadable title came from. As long as
    // blamePackage() agrees, the search paths are built again before the next try, since the old
    // ones would lead to the same file. The loop ends with a title or when there is nothing left
    // to blame.
    while (!title && blamePackage(files().resolve(std::string(kTitle) + ".xml"))) {
        settings().flush();
        searchPackagesFirst(true);
        title = readLayout(kTitle, this);
    }
    if (title)
        director().replace(Scene::holding(title));
}

void VeskLoadingLayer::endGame()
{
    features::terminateGame();
}
