#pragma once

#include "bases/TabPopup.h"
#include "engine/drawing/Label.h"

class Reply;

/// The friends, the referral programme and the requests, in three tabs. Its `subject` is the tab it opens on.
class VeskFriendPopup : public TabPopup
{
public:
    enum Tab { kFriends = 1001, kReferral, kRequests };

    VeskFriendPopup() : TabPopup(tags::VeskFriendPopup, 1100) {}
    /// The one on the running scene, or null.
    static VeskFriendPopup* current();

    void setFirstEnterTab(int tab) { subject = tab; }
    /// By the stored list.
    void showFriendNum();
    /// After somebody has been added: fetches the list again.
    void recount();
    void selectTab(int tab);

    void bind(Binder& layout) override;

private:
    void fill() override;
    void appeared() override;
    Node* makeContents(int index) override;
    void tabPressed(int index) override;
    int firstTabOr(Tab usual) const { return subject >= kFriends && subject <= kRequests ? subject : usual; }
    void setFriendNum(int platformCount, int gameCount);
    void onRecvPacket(const Reply& reply);
    void popupAppearNext();
    void popupDetector(float dt);

    Ref<Label> mFriendNum;
};
