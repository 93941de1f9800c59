#include "friends/requests/VeskFriendPopupGameAdd.h"

#include "engine/layouts/Layout.h"
#include "friends/VeskFriendPopupFBConnect.h"

void VeskFriendPopupGameAdd::bind(Binder& layout)
{
    mSuggestions->bindList(layout, "mRequestScroll", "mNoRequestGroup");
    BIND(layout, mFBConnect);
}

void VeskFriendPopupGameAdd::fill()
{
    VeskFriendPopupFBConnect::takeOut(mFBConnect);
    mSuggestions->requestFriendSuggest_A16043();
}
