/*
 * Declares a page with five fixed winner slots, which are refilled whenever another season is
 * chosen.
 */
#pragma once

#include "bases/Page.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "league/EmpireSigns.h"

#include <array>
#include <set>

/// The hall of fame: the best of one past season at a time, the newest first.
class VeskLeagueHOF : public Page
{
public:
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    struct Place {
        Ref<Node> winner;
        EmpireSigns signs;
        Ref<Label> name, record;
    };

    void scanSeasonData();
    void updateData();
    void updateButton();
    void slideIn(float from);
    void send_A06014();
    void showLeagueHOFDetailPopup();

    void onLeftButtonClicked();
    void onRightButtonClicked();
    void onDetailButtonClicked() { send_A06014(); }

    // Sorted and without duplicates, so neighbours can be found by bounds although several entries
    // share a season.
    std::set<int> mSeasons;
    // Stays -1 until a list with at least one season is scanned.
    int mCurrentSeason = -1;
    std::array<Place, 5> mPlaces;
    Ref<Label> mSeason;
    Ref<Button> mLeftButton, mRightButton;
    Ref<Node> mContentsInner;
};
