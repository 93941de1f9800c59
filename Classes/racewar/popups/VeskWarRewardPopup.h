#pragma once

#include "bases/Popup.h"
#include "core/StoredClock.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

/// How the last war ended, and what the player has been given for it ("C07020").
class VeskWarRewardPopup : public Popup
{
public:
    VeskWarRewardPopup() : Popup(tags::VeskWarRewardPopup) {}

    void bind(Binder& layout) override;
    bool holdsNotices() const override { return true; }

private:
    void fill() override;
    void showMessage(int);
    void onWarRewardClicked() { close(); }
    void onCloseClicked() { close(); }

    StoredClock mClock;
    Ref<Label> mTtitle, mMsg, mMyPointContent, mMyRankingContent, mMyGradeContent;
    std::array<Ref<Label>, 3> mNum;
    Ref<Sprite> mNPCPic;
};
