/*
 * Fits the hooks of GuestPage to three cards and five buttons. Each item button has its mode fixed
 * as a template argument, which offerInvitation receives as a plain number.
 */
#pragma once

#include "hero/guests/GuestPage.h"
#include "hero/guests/VeskHeroOneSummary.h"

#include <array>

/// Up to three visitors side by side, and five ways to invite more.
class VeskHeroNew3Hero : public GuestPage
{
public:
    void bind(Binder& layout) override;

private:
    void fill() override;
    bool showVisitors() override;
    void enableButtons(bool enabled) override;
    void onHeroList() override;
    void onHired() override;
    void showChatReward() override;
    void entranceEnded(float) { requestHeroRecruitInfo(); }

    template <int mode> void onItemButtonClicked() { offerInvitation(mode); }
    void offerInvitation(int mode);
    void onPointsButtonClicked();
    void showVisitor(int position);

    std::array<Ref<VeskHeroOneSummary>, 3> mHeroSummary;
    // Slots 0 to 3 belong to the invitation items, slot 4 to the hero points; mAmount runs
    // parallel.
    std::array<Ref<Button>, 5> mButton;
    std::array<Ref<Label>, 5> mAmount;
    Ref<Label> mName4;
};
