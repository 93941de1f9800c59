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

    void onButtonOptionClicked();
    void onButtonResetClicked();
    void onButtonDropoutClicked();
    void onButtonTitleClicked() { request_A18001(); }
    void onButtonServerClicked();
    void onLinkButtonClicked(Object* sender) { mLinks.open(sender); }
    template <SignInProvider> void onSignInClicked();
    template <SignInProvider> void onSnsButtonClicked();

    Ref<Label> mEmpireName, mRaceTxt, mServerTxt, mPoint, mRanking, mAttack, mDefense, mTitleName, mTitleNum;
    Ref<Sprite> mRaceImage, mRaceEmblem;
    Ref<VeskTitleIconSmall> mTitleIcon;
    Ref<Button> mButtonServer, mButtonReset, mButtonFacebookLogin, mButtonGameCenterLogin, mButtonAchievement;
    Ref<Node> mSnsButtons;
    WebLinks mLinks{WebLinks::kFanPage, WebLinks::kWiki, WebLinks::kSupport};
};
