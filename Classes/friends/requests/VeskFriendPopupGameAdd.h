#pragma once

#include "bases/Screen.h"
#include "friends/requests/SuggestionList.h"

/// The suggestions as a panel of their own. No screen opens it.
class VeskFriendPopupGameAdd : public Screen
{
public:
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    Ref<SuggestionList> mSuggestions = create<SuggestionList>();
    Ref<Node> mFBConnect, mRequestOneSample, mRecommandOneSample, mNoRecommandGroup;
};
