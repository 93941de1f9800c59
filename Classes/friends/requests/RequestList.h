#pragma once

#include "engine/controls/ScrollView.h"
#include "friends/Acquaintance.h"

/// The empires that ask for the player's friendship, each with its answer: the half of a tab, or a whole panel.
class RequestList : public Object
{
public:
    void bindList(Binder& layout);
    /// `arrived` runs once the list shows.
    void requestFriendSuggest_A16036(const Callback<>& arrived = {});

private:
    void onRecvPacket(const Reply& reply);
    void createRequestList();
    void FriendRequestBtnLCallback(const Acquaintance& who) { answer(who, kAcceptFriendship); }
    void FriendRequestBtnRCallback(const Acquaintance& who) { answer(who, kRejectFriendship); }
    void answer(const Acquaintance& who, FriendshipMode mode);
    void announceFriendship();
    void dropSelectedRequestNode();

    Acquaintance mSelected;
    FriendshipMode mMode = kRejectFriendship;
    Callback<> mArrived;
    Ref<ScrollView> mRequestScroll;
    Ref<Node> mNoRequestGroup;
};
