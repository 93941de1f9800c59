#pragma once

#include "bases/ListCell.h"
#include "engine/drawing/Label.h"
#include "hero/HeroBadge.h"

/// A hero of the collection, or one who is yet to come.
class VeskHeroCollectionOne : public ListCell
{
public:
    void setHero(int specialId, bool collected);
    void bind(Binder& layout) override;

private:
    void fill() override;
    void onHeroButtonClicked();

    int mSpecialId = 0;
    bool mCollected = false;
    HeroBadge mBadge;
    Ref<Label> mName, mJob;
    Ref<Button> mHeroButton;
    Ref<Node> mComingImg, mComingSoon, mBeforeOverlay;
};
