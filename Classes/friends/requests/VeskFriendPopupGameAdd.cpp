#include "friends/requests/VeskFriendPopupGameAdd.h"

#include "core/InDoubt.h"
#include "engine/layouts/Layout.h"
#include "friends/VeskFriendPopupFBConnect.h"

void VeskFriendPopupGameAdd::bind(Binder& layout)
{
    mSuggestions->bindList(layout, "mRequestScroll", "mNoRequestGroup");
    BIND(layout, mFBConnect);
}

void VeskFriendPopupGameAdd::onEnter()
{
    Layer::onEnter();
    VeskFriendPopupFBConnect::takeOut(mFBConnect);
    fillScreen(this, [this] { mSuggestions->requestFriendSuggest_A16043(); });
}
