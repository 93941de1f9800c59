/*
 * Adds a hero card to ReceivedPopup and gives it the hero list request, with mode 0 for the scene
 * that follows.
 */
#pragma once

#include "core/Requests.h"
#include "hero/VeskHeroOneSmall.h"
#include "store/prizes/ReceivedPopup.h"

/// Announces a hero who has just joined.
class VeskMarketActionHeroPopup : public ReceivedPopup
{
public:
    VeskMarketActionHeroPopup() : ReceivedPopup(tags::VeskMarketActionHeroPopup, {requestHeroList, 0}) {}
    void setHeroData(const JsonView& hero);
    void bind(Binder& layout) override;

private:
    Ref<VeskHeroOneSmall> mVeskHeroOneSmall;
};
