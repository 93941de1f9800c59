#pragma once

#include "hero/VeskHeroOneLarge.h"
#include "hero/guests/GuestPage.h"

/// A single visitor on the large card, to be hired, and the ways to invite another.
class VeskHeroNew : public GuestPage
{
public:
    void bind(Binder& layout) override;

private:
    void fill() override;
    bool showVisitors() override;
    void enableButtons(bool enabled) override;
    void onHeroList() override;
    void onReturnFromShop();
    void onHired() override;
    void showChatReward() override;
    void showHeroRecruitExtraPopup();

    void onButtonHeroHireClicked();
    void onButtonInviteClicked();
    void onButtonRecruitClicked();

    int64_t mVisitorId = -1, mPrice = 0;
    bool mHired = false;
    Ref<VeskHeroOneLarge> mVeskHeroOneLarge;
    Ref<Button> mButtonHeroHire, mButtonInvite, mButtonRecruit;
};
