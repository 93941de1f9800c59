/*
 * Hosts a SuggestionList in a layout whose scroll and empty note bear the request names, which
 * bind() therefore passes on. The other samples and notes are hidden before the suggestions are
 * requested.
 */
#include "friends/requests/VeskFriendPopupGameAdd.h"

#include "bases/Fill.h"
#include "engine/layouts/Layout.h"
#include "friends/VeskFriendPopupFBConnect.h"

void VeskFriendPopupGameAdd::bind(Binder& layout)
{
    mSuggestions->bindList(layout, "mRequestScroll", "mNoRequestGroup");
    BIND(layout, mFBConnect);
    BIND_OPTIONAL(layout, mRequestOneSample, mRecommandOneSample, mNoRecommandGroup);
}

void VeskFriendPopupGameAdd::fill()
{
    VeskFriendPopupFBConnect::takeOut(mFBConnect);
    setShown({mRequestOneSample, mRecommandOneSample, mNoRecommandGroup}, false);
    mSuggestions->requestFriendSuggest_A16043();
}
