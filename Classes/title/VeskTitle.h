#pragma once

#include "core/BeforeNotices.h"
#include "engine/drawing/Sprite.h"
#include "title/TitleDeveloperPanel.h"
#include "title/TitleSignIn.h"

/// The title screen: artwork, version and the notice of a denied permission. `TitleSignIn` has the start buttons and
/// decides who plays, `GameLogin` logs in, and `GameEntry` leads into the game.
class VeskTitle : public Layer, public BeforeNotices
{
public:
    static constexpr int kTag = 306;

    /// Puts a new title in the place of all scenes: one whose button signs in to the same account again, or one that
    /// asks for it.
    static void replaceAllScenes(bool keepsAccount = false);

    VeskTitle();
    TitleSignIn& signIn() const { return *mSignIn; }
    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;
    bool touchBegan(Touch*) override;
    bool backPressed() override;
    void keyBackClicked();
    void setSetButtonPermissionSetting(bool offered);

private:
    void setTitle();
    void showVersion();
    void enableBackButton(float dt) { setKeysEnabled(true); }
    void terminateVesk();
    void onButtonPermissionSettingClicked();

    const Ref<TitleSignIn> mSignIn;
    const Ref<TitleDeveloperPanel> mDeveloperPanel;
    Ref<Button> mButtonPermissionSetting;
    Ref<Label> mCopyrightText;
    Ref<Node> mPermissionNode, mTitleContainer;
    Ref<Sprite> mTitleA, mTitleB, mTitleSub, mTitleLight;
};
