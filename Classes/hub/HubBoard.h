#pragma once

#include "engine/drawing/Sprite.h"

#include <string>

class Binder;
struct HttpResponse;

/// The hub's announcement board, downloaded once: its sign blinks while there is news, and opens it.
class HubBoard
{
public:
    explicit HubBoard(Node& hub) : mHub(hub) {}
    void bind(Binder& layout);

    void onNotifyAnnouncementClicked();
    /// Only lights the sign, unless a press has asked for the board.
    void loadAndShowAnnouncement();

private:
    void requestAnnounce5();
    void announcementArrived(const HttpResponse& response);
    void showAnnouncement5();

    static inline bool mbIsFirstAnnouncement = true;

    Node& mHub;
    Ref<Sprite> mNotifyAnnouncementNotice;
    std::string mAnnounceText;
    bool mbAnnounceLoaded = false, mbAnnounceAsked = false, mbAnnounceOpenWanted = false, mbNewAnnouncement = false;
};
