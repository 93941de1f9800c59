#pragma once

#include "bases/ListCell.h"
#include "engine/controls/Button.h"
#include "hero/HeroBadge.h"
#include "hero/cards/HeroEntrance.h"

/// One of the three visitors who stand side by side.
class VeskHeroOneSummary : public ListCell
{
public:
    VeskHeroOneSummary() : ListCell(402) {}
    /// `tapped` is told the position among the visitors.
    void setVisitor(int position, const Callback<int>& tapped);
    void setEnabled(bool enabled) { mHeroButton->setEnabled(enabled); }
    void animateHeroIntro() const;
    void skipAnimateHeroIntro() const { mEntrance.skip(); }
    void bind(Binder& layout) override;

private:
    void onHeroButtonClicked() { mTapped(mPosition); }

    int mPosition = -1, mGrade = -1;
    Callback<int> mTapped;
    HeroBadge mBadge;
    HeroEntrance mEntrance;
    Ref<Button> mHeroButton;
    Ref<Label> mName, mJob;
    Ref<Sprite> mAbilityIcon;
};
