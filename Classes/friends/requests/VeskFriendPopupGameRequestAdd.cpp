/*
 * Loads two lists one after the other and looks up an empire by its number. fill() asks for the
 * friendship requests, and their first answer sets off the suggestions. The find button and the
 * field's return key both end in onFindClicked(), which checks the number, rests the button and
 * schedules the profile request.
 */
#include "friends/requests/VeskFriendPopupGameRequestAdd.h"

#include "bases/Fill.h"
#include "bases/InputField.h"
#include "bases/RestButton.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
#include "data/Terms.h"
#include "engine/controls/Touches.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Scheduler.h"

#include <charconv>
#include <optional>

namespace
{
constexpr float kSearchDelay = 0.01f, kSearchRest = 3;

/// Only digits, and no more than 32 bits hold.
std::optional<int> empireNumber(const std::string& text)
{
    int number = 0;
    // The digit check is needed because from_chars would take a minus sign and read "12a" as 12.
    // Empty text passes that check but fails in from_chars, as does overflow: "2147483647" is
    // accepted, "2147483648" is not.
    if (text.find_first_not_of("0123456789") != std::string::npos ||
        std::from_chars(text.data(), text.data() + text.size(), number).ec != std::errc())
        return std::nullopt;
    return number;
}
} // namespace

void VeskFriendPopupGameRequestAdd::bind(Binder& layout)
{
    mRequests->bindList(layout);
    mSuggestions->bindList(layout, "mAddScroll", "mNoAddGroup");
    BIND(layout, mEditBoxImg, mFindButton);
    BIND_OPTIONAL(layout, mAddOneSample);
    layout.button("onFindClicked", this, &Self::onFindClicked);
}

void VeskFriendPopupGameRequestAdd::fill()
{
    setShown(mAddOneSample, false);
    createFindEditbox();
    mRequests->requestFriendSuggest_A16036({this, &Self::requestsArrived});
}

void VeskFriendPopupGameRequestAdd::createFindEditbox()
{
    constexpr int kMostDigits = 12;
    // The image is replaced by the field only once, so a repeated fill() keeps the field and its
    // text.
    if (mEditBox)
        return;
    mEditBox = replaceWithField(mEditBoxImg, kMostDigits);
    mEditBox->setName("mEditBox");
    mEditBox->setFont("", 20);
    mEditBox->setPlaceholder(term("tip_nation_number"));
    mEditBox->setMode(TextField::Mode::Digits);
    mEditBox->setReturnKey(TextField::ReturnKey::Send);
    mEditBox->setDelegate(this);
}

void VeskFriendPopupGameRequestAdd::requestsArrived()
{
    // std::exchange reads the flag and clears it in one step, so a repeated fill() reloads the
    // requests alone.
    if (std::exchange(mFirstReply, false))
        mSuggestions->requestFriendSuggest_A16043();
}

void VeskFriendPopupGameRequestAdd::returned(TextField*)
{
    // Return counts as a click only while the button is enabled, so the key obeys the same lock.
    if (mFindButton->isEnabled())
        press(this, "onFindClicked");
}

void VeskFriendPopupGameRequestAdd::onFindClicked()
{
    const std::optional<int> number = mEditBox ? empireNumber(mEditBox->text()) : std::nullopt;
    // Leaves before the button is put to rest, so a mistyped number can be corrected and tried
    // again at once.
    if (!number)
        return;
    touches().beforePress(this);
    restButton(mFindButton, kSearchRest);
    // The number is copied now, so typing during the delay doesn't change the search.
    const Callback<float> search(this, [this, id = *number](float) { send_A01300(id); });
    mainScheduler().once(search, kSearchDelay);
}

void VeskFriendPopupGameRequestAdd::send_A01300(int empireId)
{
    mEditBox->stopEditing();
    requestProfile(empireId, {this, [this] { sharedPopups().showUserInfoPopup(this); }});
}
