#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "engine/services/Http.h"
#include "startup/VeskAssetsManager.h"

#include <string>

/// Holds the loading scene's layout.
class VeskLoading : public Layer
{
public:
    static Scene* scene();
    bool init() override;
};

/// The first thing a player sees: the splash, then two update stages, each with its package of content. Then texts and
/// tables are read and the title follows.
class VeskLoadingLayer : public Layer, public VeskAssetsManagerDelegateProtocol
{
public:
    VeskLoadingLayer();
    void bind(Binder& layout) override;

    void onEnter() override;
    /// Ends the game once the loading has stopped at a network error.
    bool backPressed() override;
    void timelineEnded(const std::string& name) override;
    void registerTouches() override;
    bool touchBegan(Touch*) override { return true; }
    void touchEnded(Touch* touch) override;

    void onError(int code) override;
    void onProgress(int percent) override;
    void onSuccess() override;

    /// Whether the current stage needs a download, now that the patch host has told its version.
    bool preCheckUpdate(const HttpResponse& version);
    /// Texts, tables, sound and shared layouts; false when they were there already and nothing new was installed.
    bool preloadResource();

private:
    enum { kExpansion, kPatch, kStages };

    void showSplash();
    void removeSplash(float dt);
    void checkNetwork();
    void goPatchScreen();
    void checkStage(float dt);
    void onVersion(const HttpResponse& version);
    void showUnreachable(bool hostUnknown);
    void startDownload();
    void nextStage();
    void finish();
    void showMessage(const std::string& text);
    void goTitle();
    void endGame();

    Ref<Sprite> mPatchNode, mAlertMsg, mSplash;
    Ref<Label> mPatchMsg;
    Ref<VeskAssetsManager> mDownloader;
    int mStage = kExpansion;
    int mOffered = 0; // by the patch host, for this stage
    int mShownPercent = 0;
    bool mPreloaded = false, mInstalled = false, mIsHostSilent = false, mStopped = false, mLeaving = false;
};
