#pragma once

#include "bases/Popup.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

/// Reveals a hero who has followed an invitation, the grander the higher the grade. Its subject is the position among
/// the visitors.
class VeskHeroRecruitLargePopup : public Popup
{
public:
    VeskHeroRecruitLargePopup() : Popup(tags::VeskHeroRecruitLargePopup) {}
    /// Makes the popup in the layout that suits this visitor; it isn't on the scene yet.
    static VeskHeroRecruitLargePopup* of(int position);
    /// One of the two runs once the popup has gone.
    void setCallbacks(const Callback<>& next, const Callback<>& skip);

    void backKeyPressed() override;
    void bind(Binder& layout) override;
    bool holdsNotices() const override { return true; }

private:
    void fill() override { setVisible(false); }
    void appeared() override;
    void updateData();
    void leave(const Callback<>& then);
    void onHeroButtonClicked() { leave(mNext); }
    void onSkipButtonClicked() { leave(mSkip); }

    Callback<> mNext, mSkip;
    Ref<Sprite> mImage, mFaceImage, mNameImage, mHeroGrade, mSpecialIcon;
    Ref<Label> mJob, mName, mSkill, mHeroMent;
};
