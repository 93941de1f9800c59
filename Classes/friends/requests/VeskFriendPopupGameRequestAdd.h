#pragma once

#include "engine/controls/TextField.h"
#include "friends/requests/RequestList.h"
#include "friends/requests/SuggestionList.h"

/// The tab of new friends: requests, suggestions, and the search for an empire by its number.
class VeskFriendPopupGameRequestAdd : public Layer, public TextFieldDelegate
{
public:
    void bind(Binder& layout) override;
    void onEnter() override;
    void returned(TextField*) override;

private:
    void requestsArrived();
    void onFindClicked();
    void send_A01300(int empireId);

    Ref<RequestList> mRequests = create<RequestList>();
    Ref<SuggestionList> mSuggestions = create<SuggestionList>();
    bool mFirstReply = true;
    Ref<TextField> mEditBox;
    Ref<Button> mFindButton;
};
