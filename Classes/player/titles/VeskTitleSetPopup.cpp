/*
 * Lays out one cell for each title group in a scrolling grid and shows the details of the cell
 * last tapped. `fill` builds the cells first and then selects the worn title, since selecting goes
 * through the cells to set their glow. `mSelected` carries the choice from there to the use
 * button, which sends it to the server; a success opens the result popup and tells the owner
 * through `onTitleWorn`.
 */
#include "player/titles/VeskTitleSetPopup.h"

#include "bases/Lists.h"
#include "core/LostAnswer.h"
#include "core/Popups.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr size_t kColumns = 5;
constexpr float kColumnGap = 5, kRowGap = 6;
// Indexed by column, so it needs exactly `kColumns` entries.
constexpr const char* kCellLayouts[kColumns] = {"ccb/VeskTitleIconLeft", "ccb/VeskTitleIconLeft",
                                                "ccb/VeskTitleIconMid", "ccb/VeskTitleIconRight",
                                                "ccb/VeskTitleIconRight"};
} // namespace

void VeskTitleSetPopup::bind(Binder& layout)
{
    BIND(layout, mNum, mScrollView, mIcon, mName, mNameDesc, mNext, mNextDesc, mChooseHint, mButtonUse);
    layout.button("onButtonUseClicked", this, &VeskTitleSetPopup::onButtonUseClicked);
    layout.button("onCloseClicked", this, &VeskTitleSetPopup::onCloseClicked);
}

void VeskTitleSetPopup::fill()
{
    playSound("sound_sichal");
    updateData();
    const int worn = store("info.user.title").integer();
    // Id 0 means that no title is worn, and then only the hint to choose one is shown.
    onTitleSelected({.id = worn, .owned = worn != 0});
}

void VeskTitleSetPopup::updateData()
{
    const JsonView owned = store("C18001.data.id_list");
    setText(mNum, format("%d/%d", owned.size(), countTitles()));
    mCells.clear();
    for (const CollectedTitle& title : titleCollection(owned)) {
        // Each filling reports the owned titles again, but just the highest of a group, as the
        // collection holds no others.
        if (title.owned)
            platformModule().acquireAchievement(title.id);
        // The column follows from the cells made so far: with 6 in place the next gets 6 % 5 = 1.
        // A cell whose layout fails to load is skipped and leaves no gap.
        if (VeskTitleIconOne* cell = createTitleIconOne(title, mCells.size() % kColumns))
            mCells.emplace_back(cell);
    }
    placeRows(mScrollView, rowsOf({mCells.begin(), mCells.end()}, kColumns, kColumnGap), {.gap = kRowGap});
}

VeskTitleIconOne* VeskTitleSetPopup::createTitleIconOne(const CollectedTitle& title, size_t column)
{
    auto* cell = readLayout<VeskTitleIconOne>(kCellLayouts[column]);
    if (cell) {
        cell->show(title);
        // The title is captured by value, because the collection it comes from is gone by the time
        // of a tap.
        cell->setChosenCallback({this, [this, title](int) { onTitleSelected(title); }});
    }
    return cell;
}

void VeskTitleSetPopup::onTitleSelected(const CollectedTitle& title)
{
    mSelected = title.id;
    // A worn title that is not the highest owned of its group has no cell of its own: its details
    // appear, yet no cell glows.
    for (VeskTitleIconOne* cell : mCells)
        cell->playGlowAni(title.id > 0 && cell->id == title.id);
    showDetails(title);
    setOffered(mButtonUse, title.owned);
}

void VeskTitleSetPopup::showDetails(const CollectedTitle& title)
{
    const bool any = title.id != 0;
    // Stays empty for a title that is not owned or is secret, which hides both labels about the
    // next one.
    const std::string next = title.owned && !title.secret ? Terms::getTitleByKey(title.id, "msg_next") : DataText();
    setShown(mChooseHint, !any);
    setShown(mIcon, any);
    setShown(mName, any && !title.isVeiled());
    setShown(mNameDesc, any);
    setShown(mNext, !next.empty());
    setShown(mNextDesc, !next.empty());
    if (!any)
        return;
    // An owned title tells what it stands for, another one how to earn it; a veiled one gets a
    // general hint in place of either.
    const std::string meaning = Terms::getTitleByKey(title.id, title.owned ? "msg_result" : "msg_condition");
    setImage(mIcon, title.image());
    setText(mName, Terms::getTitleName(title.id));
    setText(mNameDesc, title.isVeiled() ? term("msg_hidden_nick") : meaning);
    setText(mNextDesc, next);
}

void VeskTitleSetPopup::onButtonUseClicked()
{
    if (mSelected > 0)
        send_A18002();
}

void VeskTitleSetPopup::onCloseClicked()
{
    mSelected = 0;
    close();
}

void VeskTitleSetPopup::send_A18002()
{
    // Both lambdas keep the id that was sent, since another cell may be tapped before the answer
    // comes.
    const auto worn = [this, title = mSelected] {
        showTitleSetResultPopup(title);
        onTitleWorn();
    };
    // For a lost answer: the order counts as done if the stored title is the one that was sent.
    const auto isWorn = [title = mSelected] { return store("info.user.title").integer() == title; };
    order("A18002", "/_content/title_set.php", {{"tid", mSelected}},
          {.ifLost = tellIfDone(this, requestStatus, isWorn, worn), .done = {this, worn}});
}

void VeskTitleSetPopup::showTitleSetResultPopup(int title)
{
    if (auto* result = readLayout<Popup>("ccb/VeskTitleSetResultPopup")) {
        result->subject = title;
        popups().addModalPopup(result);
    }
}
