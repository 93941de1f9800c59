#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "startup/VeskAssetsManager.h"

#include <array>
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
    void onExit() override;
    void timelineEnded(const std::string& name) override;
    bool listensToTimelines() const override { return true; }
    void registerTouches() override;
    bool touchBegan(Touch*) override { return true; }
    void touchEnded(Touch* touch) override;

    void onError(int code) override;
    void onProgress(int percent) override;
    void onSuccess() override;

    /// Whether the current stage needs a download.
    bool preCheckUpdate();
    /// Texts, tables, sound and shared layouts; false when they were there already and nothing new was installed.
    bool preloadResource();

private:
    struct Stage {
        std::string folder;
        std::string key;
        bool isSound = true; // its folder holds what its key says
    };
    enum { kExpansion, kPatch, kStages };

    void showSplash();
    void removeSplash(float dt);
    void checkNetwork();
    void goPatchScreen();
    void checkStage(float dt);
    void showUnreachable(bool hostUnknown);
    void startDownload();
    void nextStage();
    void emptyFolder(Stage& stage);
    void finish();
    void showMessage(const std::string& text);
    void goTitle();
    void endGame();

    Ref<Sprite> mPatchNode, mAlertMsg, mSplash;
    Ref<Label> mPatchMsg;
    Ref<VeskAssetsManager> mDownloader;
    std::array<Stage, kStages> mStageData;
    int mStage = kExpansion;
    int mShownPercent = 0;
    bool mPreloaded = false, mInstalled = false, mLeaving = false;
};
