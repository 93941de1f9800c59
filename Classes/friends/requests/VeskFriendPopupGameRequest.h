#pragma once

#include "bases/Screen.h"
#include "friends/requests/RequestList.h"

/// The requests for friendship as a panel of their own. No screen opens it.
class VeskFriendPopupGameRequest : public Screen
{
public:
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    Ref<RequestList> mRequests = create<RequestList>();
    Ref<Node> mFBConnect;
};
