/*
 * Builds the strip of servers from the login reply's list, preselects one and hands the confirmed
 * choice to the `GameEntry`. The rows are made first, then an index comes from the stored setting
 * or by chance, and `selectServer` turns it into a row that can be chosen. A tap on a row scrolls
 * to it and selects it. The confirm button merely closes the popup; the way on is taken in
 * `closed()`.
 */
#include "title/VeskTitleServerPopup.h"

#include "bases/Lists.h"
#include "core/Chance.h"
#include "core/Store.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"
#include "title/GameEntry.h"
#include "title/NeededLayout.h"
#include "title/VeskTitleServerPopupOne.h"

namespace
{
constexpr int kClosedStatus = 2;
constexpr int kMostServers = 200; // of those that the login server names
constexpr float kGap = 12, kCentringSeconds = 0.15f;
} // namespace

void VeskTitleServerPopup::bind(Binder& layout)
{
    BIND(layout, mDesc, mTime, mDummyList, mButtonConfirm, mScroll);
    layout.button("onButtonConfirmClicked", this, &VeskTitleServerPopup::onButtonConfirmClicked);
    layout.button("onButtonCloseClicked", this, &VeskTitleServerPopup::onButtonCloseClicked);
}

void VeskTitleServerPopup::fill()
{
    mTime->setVisible(false);
    mDummyList->removeAllChildren();
    createList();

    const int recent = settings().number(kRecentServer, -1), rows = static_cast<int>(mRows.size());
    int index = recent == -1 ? recommendedServer() : recent;
    if (!rowOf(index) && (index < 0 || index >= rows))
        index = rows - 1;
    setCenterPos(selectServer(index));

    // Reads `mSelectedIndex` and not `index`, because `selectServer` may have settled on another
    // row. The text shows only if the stored server itself was taken.
    const JsonView server = JsonView(mServerListValue).at(mSelectedIndex);
    const std::string name = Terms::getSettingServerInfo("name", server.at("id").integer());
    mDesc->setText(format("(%s : %s)", term("msg_recent_server").c_str(), name.c_str()));
    mDesc->setVisible(mSelectedIndex == recent && !server.empty());
}

/// Newcomers are spread over the recommended servers by chance.
int VeskTitleServerPopup::recommendedServer() const
{
    std::vector<int> recommended;
    const int count = std::min(JsonView(mServerListValue).size(), Terms::getSettingServerInfoNum());
    for (int index = 0; index < count; ++index)
        if (Terms::getSettingServerInfoByIndex("rec", index).number() == 1)
            recommended.push_back(index);
    // The result may be a closed server or one without a row; `selectServer` then settles on
    // another.
    return recommended.empty() ? 0 : recommended[choice(recommended.size())];
}

void VeskTitleServerPopup::createList()
{
    mRows.clear();
    const JsonView list(mServerListValue);
    for (int index = 0; index < std::min(list.size(), kMostServers); ++index) {
        const JsonView server = list.at(index);
        // A server where the player has an empire gets a row even if its language isn't a valid
        // one.
        if (server.at("empire_id").id() > 0 || Terms::isValidServerLang(server.at("id").integer()))
            addRow(server, index);
    }

    // Sorted as a copy, because `mRows` has to stay in the list's order for the fallback in
    // `selectServer`. Equal orders keep the list's order.
    std::vector<VeskTitleServerPopupOne*> shown = mRows;
    std::ranges::stable_sort(shown, {}, &VeskTitleServerPopupOne::mOrder);
    placeStrip(mScroll, {shown.begin(), shown.end()}, {.gap = kGap, .centred = shown.size() <= 2, .keepsPlace = true});
}

void VeskTitleServerPopup::addRow(const JsonView& server, int index)
{
    auto* row = readNeededLayout<VeskTitleServerPopupOne>("ccb/VeskTitleServerPopupOne", this);
    if (!row)
        return;
    const DataText order = Terms::getSettingServerInfoByIndex("order", index);
    row->mOwner = this;
    row->mListIndex = index;
    row->mOrder = order.empty() ? index : order.number();
    row->showServer(server.at("id").integer());
    if (server.at("status").number() == kClosedStatus) {
        row->button()->setEnabled(false);
        row->setOpacity(110);
    }
    mScroll->addChild(row);
    mRows.push_back(row);
}

VeskTitleServerPopupOne* VeskTitleServerPopup::rowOf(int index) const
{
    const auto row = std::ranges::find(mRows, index, &VeskTitleServerPopupOne::mListIndex);
    return row == mRows.end() ? nullptr : *row;
}

int VeskTitleServerPopup::selectServer(int index)
{
    // Each enabled row replaces the one before until the wanted index is met, so without a match
    // the last one stays. With enabled rows 0, 1 and 3, asking for 1 gives 1 and asking for 2
    // gives 3. If none is enabled, the index is 0 and confirming is disabled.
    VeskTitleServerPopupOne* chosen = nullptr;
    for (VeskTitleServerPopupOne* row : mRows)
        if (row->button()->isEnabled() && (!chosen || chosen->mListIndex != index))
            chosen = row;
    for (VeskTitleServerPopupOne* row : mRows)
        row->button()->setHighlighted(row == chosen);
    mButtonConfirm->setEnabled(chosen != nullptr);
    mSelectedIndex = chosen ? chosen->mListIndex : 0;
    return mSelectedIndex;
}

void VeskTitleServerPopup::setCenterPos(int index)
{
    const Node* row = rowOf(index == -1 ? 0 : index);
    if (!row)
        return;
    // With a parent 600 wide and a row 100 wide at x 300, the offset becomes 250 - 300 = -50.
    const float free = mScroll->parent()->contentSize().width - row->contentSize().width;
    mScroll->setOffset({free / 2 - std::trunc(row->position().x), 0}, kCentringSeconds);
}

void VeskTitleServerPopup::onButtonConfirmClicked()
{
    if (mSelectedIndex < 0 || isClosing())
        return;
    mConfirmed = true;
    close();
}

void VeskTitleServerPopup::closed()
{
    if (mConfirmed)
        nextStep();
    else if (mEntry)
        mEntry->setFacebookLoginLayout(false, false);
}

void VeskTitleServerPopup::nextStep()
{
    // Stores the place in the list and not the server's id, as `fill` reads it back.
    settings().setNumber(kRecentServer, mSelectedIndex);
    settings().flush();
    if (mEntry)
        mEntry->selectServer(mServerListValue, mSelectedIndex);
}
