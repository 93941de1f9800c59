/*
 * Shows the probe's board for the current stage and keeps it in step with the store. updateData
 * copies the stored position into currentStage and currentSquareId, and the drawing methods work
 * from these two and from the stage table. updatePoints rebuilds the squares, after which the
 * ship, the scroll position, the reward and the go button are set. A turn changes the same two
 * members and the flags mInTurn, mStalled and backKeyEnabled, which decide what the button and the
 * back key allow.
 */
#include "probe/VeskExploreEventPopup.h"

#include "core/Format.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/Tooltips.h"
#include "data/DataFiles.h"
#include "data/DataItem.h"
#include "data/DataText.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hub/HubNeeds.h"
#include "kv/KvLCG.h"
#include "kv/KvUICore.h"
#include "probe/ProbeRecord.h"
#include "probe/ProbeRules.h"
#include "probe/VeskExploreEventHelpPopup.h"

namespace
{
constexpr int kEventRuns = 11, kEventEnded = 12;
constexpr int kShipZ = 99999;
} // namespace

// Any popup but this board allows the back key, and so does null, for which the cast gives null.
bool features::exploreEventAllowsBackKey(Node* popup)
{
    const auto* board = dynamic_cast<VeskExploreEventPopup*>(popup);
    return !board || board->backKeyEnabled;
}

VeskExploreEventPopup::VeskExploreEventPopup() : Popup(tags::VeskExploreEventPopup)
{
    loadXmlDoc(mStages, "vqdata_explorevent.xml");
}

void VeskExploreEventPopup::bind(Binder& layout)
{
    BIND(layout, mScrollView, mTitle, mTime, mStageName, mRewardLabel, mRewardNum, mRewardIcon, mExploreShip, mGoButton,
         mGoItemIcon, mGoValue, mDiceNode, mDiceLabel, mFreeLabel, mLeftNum, mRightNum, mLeftImg, mRightImg,
         mStageCompleteNode);
    layout.button("onCloseButtonClicked", this, &VeskExploreEventPopup::close);
    layout.button("onGoButtonClicked", this, &VeskExploreEventPopup::onGoButtonClicked);
    layout.button("onHelpButtonClicked", this, &VeskExploreEventPopup::onHelpButtonClicked);
    layout.button("onItemBtnClicked", this, &VeskExploreEventPopup::onItemBtnClicked);
}

void VeskExploreEventPopup::fill()
{
    // Just the first call builds the board. A rebuild later would replace the squares and move the
    // ship in the middle of a flight.
    if (!std::exchange(firstLoad, false)) // uncovered again: a turn may be under way
        return updateEventTime();
    hideChoice();
    updateData();
    resumeIfPending();
    // The help is due for a probe on the first square of the first stage. It is noted here and
    // opened in appeared, which clears the flag so that it opens once.
    mHelpDue = currentStage == 1 && currentSquareId == 1;
}

void VeskExploreEventPopup::appeared()
{
    if (std::exchange(mHelpDue, false))
        showHelp();
}

void VeskExploreEventPopup::onExit()
{
    tooltips().removeTooltip();
    mClock.stop();
    Popup::onExit();
}

// The order matters: stage and square come first because everything below reads them, setMark and
// the scrolling need the new squares, and updateGoButton needs the fuel price that updatePoints
// reads from the stage.
void VeskExploreEventPopup::updateData()
{
    const ProbePosition now;
    currentStage = now.stage;
    currentSquareId = now.square;
    updateEventTime();
    updatePoints();
    setMark();
    moveAreaToScreen();
    updateStageReward();
    updateGoButton();
}

void VeskExploreEventPopup::updateEventTime()
{
    const int status = store("dropevent.status").integer();
    // The countdown is stopped before the status is looked at, so it does not write over the text
    // of an event that has ended.
    mClock.stop();
    setText(mTitle, term(status == kEventEnded ? "end_explorevent" : "title_explorevent"));
    if (status == kEventRuns)
        mClock.watch("dropevent.left", {this, &VeskExploreEventPopup::showTimeLeft});
    else if (status == kEventEnded)
        setText(mTime, term("msgend_explorevent"));
    // A change of status leads back into this method, which then picks the title and the time text
    // anew.
    mEvent.watch([] { return store("dropevent.status").integer(); }, {this, &VeskExploreEventPopup::updateEventTime});
}

void VeskExploreEventPopup::showTimeLeft(int seconds)
{
    setText(mTime, countdownText(seconds));
}

pugi::xml_node VeskExploreEventPopup::stageData() const
{
    return childByKey(mStages.document_element(), "stage_data", "stage", currentStage);
}

pugi::xml_node VeskExploreEventPopup::areaWith(int id) const
{
    return childByKey(stageData().child("area_datas"), "area_data", "id", id);
}

bool VeskExploreEventPopup::isLastStage() const
{
    const pugi::xml_node stage = stageData();
    // A stage that is not in the table does not count as the last one.
    return stage && !stage.next_sibling("stage_data");
}

// True on the final square of the final stage, where no further roll is possible.
bool VeskExploreEventPopup::allEnded() const
{
    return isLastStage() && !squares.empty() && squares.back()->id() == currentSquareId;
}

void VeskExploreEventPopup::updatePoints()
{
    constexpr int kVariants = 5, kEndMargin = 150;
    mScrollView->removeAllChildren();
    squares.clear();
    const pugi::xml_node stage = stageData();
    if (!stage)
        return;
    setText(mStageName, term("explorevent_stage" + std::to_string(currentStage)));
    needItemId = numberOf(stage, "need_item");
    needItemNum = numberOf(stage, "need_item_num");

    // Seeded with the player's EID, so a rebuilt board gives the same player the same looks.
    KvLCG looks(static_cast<uint64_t>(KvUICore::getPlayerEID()), kVariants);
    int lastColumn = 0;
    for (const pugi::xml_node area : stage.child("area_datas").children("area_data")) {
        auto* square = readLayout<VeskExploreEventPoint>("ccb/VeskExploreEventPoint", this);
        if (!square)
            continue;
        square->setXmlData(area, squareCount(), static_cast<int>(looks.rand()));
        square->setBoard(mScrollView, {this, &VeskExploreEventPopup::onPointButtonClicked});
        mScrollView->addChild(square);
        // Squares come in the table's order, and each is linked from the one before it, so that
        // order is the path.
        if (!squares.empty())
            squares.back()->linkTo(*square);
        squares.emplace_back(square);
        lastColumn = std::max(lastColumn, square->column());
    }
    addColumnBackgrounds();
    // Ends the board a little beyond its last column: for column 8 the width is 1510, while that
    // column's squares stand at 1430.
    mScrollView->setContentSize(
        {static_cast<float>(lastColumn * probe::kColumnWidth + kEndMargin), mScrollView->contentSize().height});
}

void VeskExploreEventPopup::addColumnBackgrounds()
{
    int columns = 0;
    for (size_t i = 0; i < squares.size(); ++i) {
        // Neighbours on the path that share a column share one background: columns 0, 0, 1, 2, 2
        // give three.
        if (i > 0 && squares[i]->column() == squares[i - 1]->column())
            continue;
        if (Node* background = readLayout("ccb/VeskExploreEventPointBg")) {
            background->setPosition(probe::columnX(columns++), probe::kMiddleY);
            mScrollView->addChild(background, 0);
        }
    }
}

// An id that is not on the board gives 0, the start, so callers can use the result as an index as
// long as there are squares.
int VeskExploreEventPopup::getIndexByAreaID(int id) const
{
    for (int index = 0; index < squareCount(); ++index)
        if (squares[index]->id() == id)
            return index;
    return 0;
}

void VeskExploreEventPopup::setMark()
{
    if (squares.empty())
        return;
    // updatePoints empties the scroll view, so the ship may have to be put back in. One that is
    // already there is just moved.
    if (mExploreShip->parent() != mScrollView->container())
        mScrollView->addChild(mExploreShip, kShipZ);
    mExploreShip->setVisible(true);
    mExploreShip->setPosition(squares[getIndexByAreaID(currentSquareId)]->position());
    // Compares ids, not indexes, and so relies on ids that grow along the path.
    for (VeskExploreEventPoint* square : squares)
        square->setPassed(square->id() < currentSquareId);
}

/// Scrolls forward, never back, until three columns ahead of the probe are seen. True when it scrolls.
bool VeskExploreEventPopup::moveAreaToScreen()
{
    constexpr float kColumnsAhead = 3, kMargin = 20, kSeconds = 0.5f;
    if (squares.empty())
        return false;
    const Node* square = squares[getIndexByAreaID(currentSquareId)];
    // For a probe at x 750 with squares 170 wide, the right edge is 1280. In a view 960 wide the
    // target is then 320, and an offset already at -320 or further along is left as it is.
    const float right = square->position().x + kColumnsAhead * square->contentSize().width + kMargin;
    const int target =
        static_cast<int>(std::min(right, mScrollView->contentSize().width) - mScrollView->viewSize().width);
    if (target <= 0 || static_cast<int>(-mScrollView->offset().x) >= target)
        return false;
    mScrollView->setOffset({static_cast<float>(-target), 0}, kSeconds);
    return true;
}

void VeskExploreEventPopup::updateStageReward()
{
    const bool last = isLastStage();
    setText(mRewardLabel, term(last ? "explore_end_reward" : "explore_complete_reward"));
    setText(mRewardNum, last ? term("explore_end_hero") : std::to_string(numberOf(stageData(), "complete_crystal")));
    setImage(mRewardIcon, last ? "img/asset/explorevent_end_hero.png" : "img/icon/i-r-crystal.png");
}

void VeskExploreEventPopup::updateGoButton()
{
    for (const JsonView item : store(kProbeItems)) {
        if (item("id").integer() == needItemId) {
            ownedItemNum = item("number").number();
            break;
        }
    }
    setImage(mGoItemIcon, DataItem::getItemPath(needItemId));
    setText(mGoValue, std::to_string(ownedItemNum) + "/" + std::to_string(needItemNum));
    // A roll needs enough fuel, a board with squares and a probe that is not at the very end.
    const bool canRoll = ownedItemNum >= needItemNum && !allEnded() && !squares.empty();
    // A stalled turn enables the button even without fuel, as that press fetches the board instead
    // of rolling.
    setEnabled(mGoButton, !mInTurn && (canRoll || mStalled));
    setShown(mStageCompleteNode, allEnded() && !mInTurn);
}

void VeskExploreEventPopup::onItemBtnClicked()
{
    tooltips().addTooltip(mGoItemIcon, 0, term("tname_fuel"), term("tdesc_fuel"));
}

void VeskExploreEventPopup::showHelp()
{
    popups().addModalPopup(readLayout<VeskExploreEventHelpPopup>("ccb/VeskExploreEventHelpPopup", this));
}
