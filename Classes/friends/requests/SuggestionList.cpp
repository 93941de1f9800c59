/*
 * Fetches the friend list, shows platform friends and game suggestions in one set of paged rows,
 * and asks an empire for friendship once the player confirms. An asked empire keeps its row and
 * only has its right button switched off, while the ifLost callback fetches everything anew. The
 * caller names the layout's members in bindList(), which must run before the request.
 */
#include "friends/requests/SuggestionList.h"

#include "bases/Fill.h"
#include "core/Dialogs.h"
#include "engine/layouts/Layout.h"
#include "friends/VeskFriendPopupOne.h"
#include "friends/Wording.h"

void SuggestionList::bindList(Binder& layout, const char* scroll, const char* emptyNote)
{
    layout.member(scroll, mScroll);
    layout.member(emptyNote, mEmptyNote);
    setShown(mEmptyNote, false);
}

void SuggestionList::requestFriendSuggest_A16043()
{
    send_A16043(false, {this, &SuggestionList::createAddList});
}

void SuggestionList::createAddList()
{
    // Assigning starts the list over, so a reload doesn't double it. With two friends and three
    // suggestions, indices 0 and 1 are friends, 2 to 4 suggestions.
    mSuggested = offersOfType(store("C16043.friend_list"), kPlatformFriend);
    for (Acquaintance& who : offersOfType(store("C16043.suggest_list"), kGameFriend))
        mSuggested.push_back(std::move(who));
    setShown(mEmptyNote, mSuggested.empty());
    mRows->show(mScroll, static_cast<int>(mSuggested.size()), [this](int index) { return makeRow(mSuggested[index]); });
}

AcquaintanceRow* SuggestionList::makeRow(const Acquaintance& who)
{
    VeskFriendPopupOne* row = VeskFriendPopupOne::createOne(VeskFriendPopupOne::kSuggestion, mScroll);
    if (row) {
        row->setBtnCallback({}, {this, &SuggestionList::FriendRecommandBtnCallback});
        row->setData(who);
    }
    return row;
}

void SuggestionList::FriendRecommandBtnCallback(const Acquaintance& who)
{
    commonPopup2({.body = termWithName("msg_friend_request", who.shownName),
                  .onButton0 = {this, [this, who] { friendAddAddRequest(who); }}});
}

void SuggestionList::friendAddAddRequest(const Acquaintance& who)
{
    send_A16033(who, kAskFriendship,
                {.ifLost = {this, &SuggestionList::requestFriendSuggest_A16043},
                 .done = {this, [this, id = who.id] { dropSelectedAddNode(id); }}});
}

void SuggestionList::dropSelectedAddNode(int64_t id)
{
    // When there is no row for the id, the cast yields null and nothing is left to switch off.
    if (auto* row = dynamic_cast<VeskFriendPopupOne*>(mRows->rowOf(id)))
        row->setButton(VeskFriendPopupOne::kRight, false);
}
