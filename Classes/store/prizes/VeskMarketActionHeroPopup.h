#pragma once

#include "hero/cards/VeskHeroOneSmall.h"
#include "store/prizes/ReceivedPopup.h"

/// Announces a hero who has just joined.
class VeskMarketActionHeroPopup : public ReceivedPopup
{
public:
    VeskMarketActionHeroPopup() : ReceivedPopup(18, {"16000", "/_content/hero_info.php", 0}) {}
    void setHeroData(const JsonView& hero);
    void bind(Binder& layout) override;

private:
    Ref<VeskHeroOneSmall> mVeskHeroOneSmall;
};
