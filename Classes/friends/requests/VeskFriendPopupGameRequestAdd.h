/*
 * Declares a tab that owns two independent lists and a search field, and acts as the field's
 * delegate so that returned() can start the search.
 */
#pragma once

#include "bases/Screen.h"
#include "engine/controls/TextField.h"
#include "friends/requests/RequestList.h"
#include "friends/requests/SuggestionList.h"

/// The tab of new friends: requests, suggestions, and the search for an empire by its number.
class VeskFriendPopupGameRequestAdd : public Screen, public TextFieldDelegate
{
public:
    void bind(Binder& layout) override;
    void returned(TextField*) override;

protected:
    void fill() override;

private:
    using Self = VeskFriendPopupGameRequestAdd;

    void createFindEditbox();
    void requestsArrived();
    void onFindClicked();
    void send_A01300(int empireId);

    Ref<RequestList> mRequests = create<RequestList>();
    Ref<SuggestionList> mSuggestions = create<SuggestionList>();
    // Cleared by the first requestsArrived(), after which the suggestions aren't requested from
    // there again.
    bool mFirstReply = true;
    Ref<Node> mAddOneSample;
    Ref<NinePatch> mEditBoxImg;
    // Null until createFindEditbox() has run, which onFindClicked() allows for.
    Ref<TextField> mEditBox;
    Ref<Button> mFindButton;
};
