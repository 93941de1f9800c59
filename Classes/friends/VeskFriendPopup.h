#pragma once

#include "bases/TabPopup.h"
#include "engine/drawing/Label.h"

/// The friends, the referral programme and the requests, in three tabs. Its `subject` is the tab it opens on.
class VeskFriendPopup : public TabPopup
{
public:
    enum Tab { kFriends = 1001, kReferral, kRequests };

    VeskFriendPopup() : TabPopup(tags::VeskFriendPopup, 1100) {}
    /// The one on the running scene, or null.
    static VeskFriendPopup* current();

    void setFirstEnterTab(int tab) { subject = tab; }
    /// Shows how many friends the stored list has, or nothing before there is one.
    void showFriendNum();
    void selectTab(int tab);

    void bind(Binder& layout) override;

private:
    void fill() override;
    void appeared() override;
    Node* makeContents(int index) override;
    void tabPressed(int index) override;
    void selectFirstTab(Tab usual);
    void setFriendNum(int platformCount, int gameCount);
    void popupAppearNext();
    void popupDetector(float dt);

    Ref<Node> mTabContainer;
    Ref<Label> mFriendNum;
};
