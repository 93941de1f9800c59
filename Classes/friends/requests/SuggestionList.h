#pragma once

#include "friends/PagedRows.h"

/// Empires that the player might ask for friendship: platform friends who play, then the server's suggestions.
class SuggestionList : public Object
{
public:
    void bindList(Binder& layout, const char* scroll, const char* emptyNote);
    void requestFriendSuggest_A16043();

private:
    void createAddList();
    AcquaintanceRow* makeRow(const Acquaintance& who);
    void FriendRecommandBtnCallback(const Acquaintance& who);
    void friendAddAddRequest(const Acquaintance& who);
    void dropSelectedAddNode(int64_t id);

    std::vector<Acquaintance> mSuggested;
    Ref<ScrollView> mScroll;
    Ref<PagedRows> mRows = create<PagedRows>();
    Ref<Node> mEmptyNote;
};
