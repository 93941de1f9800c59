#pragma once

#include "friends/requests/RequestList.h"

/// The requests for friendship as a panel of their own. No screen opens it.
class VeskFriendPopupGameRequest : public Layer
{
public:
    void bind(Binder& layout) override;
    void onEnter() override;

private:
    Ref<RequestList> mRequests = create<RequestList>();
    Ref<Node> mFBConnect;
};
