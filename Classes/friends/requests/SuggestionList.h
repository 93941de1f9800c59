#pragma once

#include "friends/PagedRows.h"

/// Empires that the player might ask for friendship: platform friends who play, then the server's suggestions.
class SuggestionList : public Object
{
public:
    void bindList(Binder& layout, const char* scroll, const char* emptyNote);
    void requestFriendSuggest_A16043();

private:
    void onRecvPacket(const Reply& reply);
    void createAddList();
    AcquaintanceRow* makeRow(const Acquaintance& who);
    void FriendRecommandBtnCallback(const Acquaintance& who);
    void friendAddAddRequest();
    void dropSelectedAddNode();

    std::vector<Acquaintance> mSuggested;
    Acquaintance mSelected;
    Ref<PagedRows> mScroll;
    Ref<Node> mEmptyNote;
};
