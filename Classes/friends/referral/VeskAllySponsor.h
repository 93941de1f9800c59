#pragma once

#include "bases/Screen.h"
#include "friends/referral/VeskAllySponsorOne.h"

#include <array>

/// How many players this one has sponsored, and which of the seven rewards that has brought. No screen opens it.
class VeskAllySponsor : public Screen
{
public:
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    void updateStaticData();
    void send_A12930();
    void updateData();
    void showRewardPopup(int step);

    Ref<Label> mMyName, mMySponsorNum, mMySponsorNumOver10;
    std::array<Ref<VeskAllySponsorOne>, 7> mSponsors;
};
