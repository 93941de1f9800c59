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
    void createRequestList();
    void FriendRequestBtnLCallback(const Acquaintance& who);
    void FriendRequestBtnRCallback(const Acquaintance& who);
    void dropSelectedRequestNode(const Acquaintance& who);

    Ref<ScrollView> mRequestScroll;
    Ref<Node> mRequestOneSample, mNoRequestGroup;
};
