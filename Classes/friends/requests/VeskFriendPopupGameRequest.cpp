#include "friends/requests/VeskFriendPopupGameRequest.h"

#include "core/InDoubt.h"
#include "engine/layouts/Layout.h"
#include "friends/VeskFriendPopupFBConnect.h"

void VeskFriendPopupGameRequest::bind(Binder& layout)
{
    mRequests->bindList(layout);
    BIND(layout, mFBConnect);
}

void VeskFriendPopupGameRequest::onEnter()
{
    Layer::onEnter();
    VeskFriendPopupFBConnect::takeOut(mFBConnect);
    fillScreen(this, [this] { mRequests->requestFriendSuggest_A16036(); });
}
