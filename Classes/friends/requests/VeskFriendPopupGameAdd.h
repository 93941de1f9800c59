#pragma once

#include "friends/requests/SuggestionList.h"

/// The suggestions as a panel of their own. No screen opens it.
class VeskFriendPopupGameAdd : public Layer
{
public:
    void bind(Binder& layout) override;
    void onEnter() override;

private:
    Ref<SuggestionList> mSuggestions = create<SuggestionList>();
    Ref<Node> mFBConnect;
};
