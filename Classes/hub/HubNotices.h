#pragma once

#include "core/StateWatch.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "hub/HubNotice.h"

class ScrollView;

/// Shows the hub's notices: badges on the menus, and the event strip. Features register most of them; the others do
/// more than come and go. When the hub's own are on stands in NoticeRules.
class HubNotices
{
public:
    explicit HubNotices(Node& hub);
    void bind(Binder& layout);
    void updateNotify();

private:
    /// The parts of a notice in the layouts.
    struct Notice {
        Ref<Node> node;
        Ref<Button> button;
        void set(bool on) const;
        void setInStrip(bool on) const;
    };
    struct RegisteredNotice : HubNotice, Notice {
        Ref<Sprite> mark;
    };

    void updateTopNotify();
    void updateVSEventNotify(float right);
    void updateMissionNotify();
    void updateNotifyTutorialMission();
    void updateBeginnerHint();
    void updateLeagueNotify();

    Node& mHub;
    std::vector<RegisteredNotice> mNotices;
    Notice mMission, mTelegram, mTutorialMission, mMainChar, mVSEvent;
    Ref<Sprite> mNotifyMissionComplete, mNotifyMissionNotice, mNotifyVSEventNotice;
    Ref<Sprite> mNotifyTutorialMissionIcon, mNotifyTutorialMissionComplete;
    Ref<Node> mNotifyVSEventFeverNode, mLeagueNode, mLeagueNotifyNode;
    Ref<Button> mLeague;
    Ref<Label> mLeagueInfo;
    Ref<ScrollView> mScrollViewTop;
    StoredClock mVersusClock{StoredClock::kOnce};
    StateWatch mDay, mSigns;
};

/// For a notice's mark, which is hidden while it is off.
void setBlinking(Node* mark, bool on);
