/*
 * Declares a popup, also usable as a tab, that lists recent rounds in a fixed set of rows and
 * keeps their ages up to date by a clock.
 */
#pragma once

#include "core/StoredClock.h"
#include "racewar/WarStatus.h"
#include "racewar/popups/PopupOrTab.h"

/// The last five rounds, the newest first.
class VeskWarRecentResultPopup : public PopupOrTab
{
public:
    VeskWarRecentResultPopup() : PopupOrTab(tags::VeskWarRecentResultPopup, kView) {}

    void bind(Binder& layout) override;

private:
    static constexpr int kView = 1507;
    // Sized by kRecentRounds, so all columns have the same length and fill() can index them by
    // mRows.size().
    template <class T> using Column = std::array<Ref<T>, racewar::kRecentRounds>;

    void fill() override;
    void showAges(int);

    StoredClock mClock;
    Column<Node> mRows;
    Column<Label> mRound, mTime, mPlace, mWinner, mFirstPoints, mSecondPoints;
    Ref<Node> mNoRounds;
};
