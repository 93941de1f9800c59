/*
 * Shows the stored messages and gifts as rows and keeps both in step. A change is made in the
 * stored list first, and createList() then builds all rows anew from it, so a row holds nothing
 * that must be saved. A press on a row comes back here with the id of its entry. For a message it
 * opens the reader, whose buttons lead on to the link or to the deletion.
 */
#include "mailbox/VeskInfoReceive.h"

#include "bases/Lists.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/Popups.h"
#include "core/StoreWriting.h"
#include "core/VeskPlatformModule.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "mailbox/VeskInfoReceiveOne.h"
#include "mailbox/VeskInfoReceiveProgressPopup.h"
#include "mailbox/VeskReadMessagePopup.h"

namespace
{
constexpr int kFewestForReceiveAll = 2;
constexpr int kTutorialScreen = 640, kFirstGiftGuide = 641;

// Sorts the stored list itself, so that whoever walks it later meets the same order. Equal times
// keep their order: 5, 9, 5 becomes 9, the first 5, the second 5.
void sortGiftsNewestFirst()
{
    Json::Value* list = storedList(kGiftList);
    if (!list)
        return;
    // Copies, because clear() below destroys the entries in the store.
    std::vector<Json::Value> gifts(list->begin(), list->end());
    std::ranges::stable_sort(gifts, std::greater(),
                             [](const Json::Value& gift) { return JsonView(gift)("time").number(); });
    list->clear();
    for (Json::Value& gift : gifts)
        list->append(std::move(gift));
}

VeskInfoReceiveOne* createListOne(VeskInfoReceive* inbox, std::vector<Node*>& rows)
{
    auto* row = readLayout<VeskInfoReceiveOne>("ccb/VeskInfoReceiveOne");
    if (row) {
        row->setOwner(inbox);
        rows.push_back(row);
    }
    return row;
}

void showGiftsFromPlayers(Button* receiveAll, int count)
{
    setTitle(receiveAll, filled(term("msg_present_all"), {{"{{num}}", count}}));
    // A single gift is still counted in the title, but the button stays disabled.
    setEnabled(receiveAll, count >= kFewestForReceiveAll);
}
} // namespace

void VeskInfoReceive::bind(Binder& layout)
{
    BIND(layout, mScroll, mNoMail, mButtonReceiveAll);
    layout.button("onReceiveAllClicked", this, &VeskInfoReceive::onReceiveAllClicked);
}

void VeskInfoReceive::fill()
{
    placeRows(mScroll, {});
    showGiftsFromPlayers(mButtonReceiveAll, 0);
    send_A11400();
}

// --- The list ---

void VeskInfoReceive::fetchGifts(const Callback<>& shown)
{
    const auto arrived = [this, shown] {
        // Sorting must come before the rows are built, and `shown` last, when they are in place.
        sortGiftsNewestFirst();
        createList();
        shown();
    };
    ask("A11400", "/_content/giftbox_list.php", {}, {this, arrived});
}

void VeskInfoReceive::createList()
{
    std::vector<Node*> rows;
    for (const JsonView message : store(kMessageList))
        if (VeskInfoReceiveOne* row = createListOne(this, rows))
            row->setDataMessage(message);
    // The index of the first gift's row: after two messages it is 2. A row whose layout can't be
    // read isn't in the vector and doesn't shift it.
    const size_t messages = rows.size();
    int fromPlayers = 0;
    for (const JsonView gift : store(kGiftList)) {
        // Raid calls aren't in this number, though the popup behind the button opens them too.
        fromPlayers += gift("type").integer() == kGiftFromPlayer;
        if (VeskInfoReceiveOne* row = createListOne(this, rows))
            row->setData(gift);
    }
    placeRows(mScroll, rows);
    if (messages < rows.size())
        features::tagForTutorial(findNamed(rows[messages], "mButtonReceive"), kTutorialScreen, kFirstGiftGuide, 1);
    setShown(mNoMail, rows.empty());
    showGiftsFromPlayers(mButtonReceiveAll, fromPlayers);
}

void VeskInfoReceive::remove(const char* list, int64_t id)
{
    eraseFromStoredList(list, "id", id);
    createList();
}

void VeskInfoReceive::showReceiveProgressPopup()
{
    if (auto* popup = readLayout<VeskInfoReceiveProgressPopup>("ccb/VeskInfoReceiveProgressPopup")) {
        const auto refresh = [this] {
            createList(); // what was opened goes at once
            send_A11400();
        };
        popup->onGiftsTaken = {this, refresh};
        popups().addModalPopup(popup);
    }
}

// --- Messages ---

void VeskInfoReceive::onReadMessageClicked(int64_t id)
{
    auto* reader = readLayout<VeskReadMessagePopup>("ccb/VeskReadMessagePopup");
    if (!reader)
        return;
    reader->setMessage(id);
    // setMessage() fills the link, so it is read only afterwards. The callback keeps a copy and
    // doesn't need the popup when it runs.
    reader->setButton1Callback({this, [this, link = reader->link()] { onReadMessageLink(link); }});
    reader->setButton2Callback({this, [this, id] { onReadMessageDelete(id); }});
    popups().addModalPopup(reader);
}

void VeskInfoReceive::onReadMessageLink(const std::string& link)
{
    if (!link.empty())
        platformModule().openUrl(link);
}

void VeskInfoReceive::send_A11420(int64_t message)
{
    // The message leaves the stored list only when the deletion is done; no new list is asked for
    // then.
    order("A11420", "/_content/opmsg_delete.php", {{"mid", message}},
          {.ifLost = {this, &VeskInfoReceive::send_A11400},
           .done = {this, [this, message] { refreshMessageList(message); }}});
}
