/*
 * Hosts a RequestList: bind() ties it to the layout, then fill() takes out mFBConnect and requests
 * the offers.
 */
#include "friends/requests/VeskFriendPopupGameRequest.h"

#include "engine/layouts/Layout.h"
#include "friends/VeskFriendPopupFBConnect.h"

void VeskFriendPopupGameRequest::bind(Binder& layout)
{
    mRequests->bindList(layout);
    BIND(layout, mFBConnect);
}

void VeskFriendPopupGameRequest::fill()
{
    VeskFriendPopupFBConnect::takeOut(mFBConnect);
    mRequests->requestFriendSuggest_A16036();
}
