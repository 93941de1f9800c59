#pragma once

#include "bases/Page.h"
#include "engine/drawing/Label.h"
#include "player/VeskTitleIconSmall.h"
#include "player/info/WebLinks.h"
#include "title/LoginRequests.h"

/// The empire's record and title, and the ways to the options, the accounts, the titles and the reset.
class VeskInfoMyInfo : public Page
{
public:
    VeskInfoMyInfo() : Page(1300) {}

    void updateData();
    /// Signs out of the provider, for another account to sign in at the title.
    void changeRusAccount();
    void bind(Binder& layout) override;

    /// The account links open whenever the record has arrived.
    bool wantsAccountLink = false;

private:
    void fill() override;
    void updateAccountButtons();
    void updateTitle();
    void requestInfo();
    void request_A18001();
    void showTitleSetPopup();

    void onButtonOptionClicked(Object*, ControlEvent);
    void onButtonResetClicked(Object*, ControlEvent);
    void onButtonDropoutClicked(Object*, ControlEvent);
    void onButtonTitleClicked(Object*, ControlEvent) { request_A18001(); }
    void onButtonServerClicked(Object*, ControlEvent);
    void onLinkButtonClicked(Object* sender, ControlEvent) { mLinks.open(sender); }
    template <SignInProvider> void onSignInClicked(Object*, ControlEvent);
    template <SignInProvider> void onSnsButtonClicked(Object*, ControlEvent);

    Ref<Label> mEmpireName, mRaceTxt, mServerTxt, mPoint, mRanking, mAttack, mDefense, mTitleName, mTitleNum;
    Ref<Sprite> mRaceImage, mRaceEmblem;
    Ref<VeskTitleIconSmall> mTitleIcon;
    Ref<Button> mButtonServer, mButtonReset, mButtonFacebookLogin, mButtonGameCenterLogin;
    Ref<Node> mSnsButtons;
    WebLinks mLinks{WebLinks::kFanPage, WebLinks::kWiki, WebLinks::kSupport};
};
