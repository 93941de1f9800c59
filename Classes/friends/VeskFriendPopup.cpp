/*
 * Runs the friends popup from its opening to the choice of a tab. A guest gets a tab at once; for
 * others appeared() asks the provider for friends, and popupDetector() opens the first tab after
 * the answer or when patience runs out. Tabs have ids from 1001 on but indexes from 0, and
 * selectTab() converts between them.
 */
#include "friends/VeskFriendPopup.h"

#include "bases/TaggedParts.h"
#include "bridge/VeskModuleManager.h"
#include "core/Popups.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "friends/Acquaintance.h"

namespace
{
constexpr int kMostPlatformFriends = 30, kMostGameFriends = 20;
constexpr int kTabButton = 1; // in each tab
constexpr float kProviderPatience = 10, kProviderPause = 3;
constexpr const char* kTabLayouts[] = {"ccb/VeskFriendPopupKakaoList", "ccb/VeskFriendPopupReferral",
                                       "ccb/VeskFriendPopupGameRequestAdd"};

// Count 3, limit 30 and the terms "Friends" and "p" give "Friends (3/30p)".
std::string countText(const char* kind, int count, int limit)
{
    return format("%s (%d/%d%s)", term(kind).c_str(), count, limit, term("num_friend").c_str());
}
} // namespace

VeskFriendPopup* VeskFriendPopup::current()
{
    return popups().get<VeskFriendPopup>();
}

void VeskFriendPopup::bind(Binder& layout)
{
    TabPopup::bind(layout);
    BIND(layout, mTabContainer, mFriendNum);
    mTabs.resize(std::size(kTabLayouts));
    // Each tab is found by its id as a tag, and its button by a tag inside that tab.
    for (size_t tab = 0; tab < mTabs.size(); ++tab)
        mTabs[tab] = needTagged<Button>(layout, needTagged(layout, mTabContainer, {kFriends + static_cast<int>(tab)}),
                                        {kTabButton});
    layout.button("onBtnTabClicked", this, &VeskFriendPopup::onTabClicked);
}

void VeskFriendPopup::fill()
{
    setShown(mFriendNum, true);
    if (tab() < 0)
        showFriendNum();
}

void VeskFriendPopup::setFriendNum(int platformCount, int gameCount)
{
    setText(mFriendNum, countText("friend_facebook", platformCount, kMostPlatformFriends) + ", " +
                            countText("friend_game", gameCount, kMostGameFriends));
}

void VeskFriendPopup::showFriendNum()
{
    const JsonView friends = store("C16031.friend_list");
    if (!friends.exists())
        return setText(mFriendNum, "");
    // A type without entries counts as 0, so a stored but empty list shows zeros, while a missing
    // one shows no text.
    std::map<int64_t, int> count;
    for (const JsonView entry : friends)
        ++count[entry.at("type").number()];
    setFriendNum(count[kPlatformFriend], count[kGameFriend]);
}

void VeskFriendPopup::appeared()
{
    if (tab() >= 0) // back from under another scene
        return;
    if (moduleManager().isGuestState())
        return selectFirstTab(kFriends);
    waiting().showWaiting();
    // Limits the wait to 10 seconds, in case the provider doesn't answer.
    scheduleOnce(&VeskFriendPopup::popupDetector, kProviderPatience);
    moduleManager().moduleFunc(kFacebookGetFriendInfo, this, &VeskFriendPopup::popupAppearNext);
}

void VeskFriendPopup::popupAppearNext()
{
    // The tab opens 3 seconds after the answer, not at once.
    scheduleOnce(&VeskFriendPopup::popupDetector, kProviderPause);
}

void VeskFriendPopup::popupDetector(float)
{
    if (tab() >= 0) // another answer has let touches through, and the player has chosen
        return;
    // Keeps a late answer from scheduling the detector again after the tab has opened.
    moduleManager().dropCallbacksOf(this);
    waiting().hideWaiting(); // first: the tab shows it again for its own request
    selectFirstTab(moduleManager().mFriendList.empty() ? kRequests : kFriends);
}

void VeskFriendPopup::selectFirstTab(Tab usual)
{
    // A subject outside 1001 to 1003 gives way to the usual tab.
    selectTab(subject >= kFriends && subject <= kRequests ? subject : usual);
}

void VeskFriendPopup::tabPressed(int index)
{
    // The first tab opens without the server error check; the others stay shut while that check
    // reports a popup.
    if (index == 0 || !popups().showServerErrorPopup())
        selectTab(kFriends + index);
}

void VeskFriendPopup::selectTab(int id)
{
    // Choosing the tab that is already open does nothing.
    if (id - kFriends != tab())
        showTab(id - kFriends);
}

Node* VeskFriendPopup::makeContents(int index)
{
    return index >= 0 && index < std::ssize(kTabLayouts) ? readLayout(kTabLayouts[index], this) : nullptr;
}
