/*
 * Leafs through past seasons and shows five winners of the chosen one. The stored list
 * "C06013.hof_list" holds entries of several seasons; scanSeasonData gathers their numbers and
 * starts at the highest. The arrows move mCurrentSeason to a neighbour in that set and redraw from
 * the same list, without a request. The detail button does ask the server, and its reply opens a
 * popup for the season.
 */
#include "league/fame/VeskLeagueHOF.h"

#include "bases/Popup.h"
#include "core/Format.h"
#include "core/Popups.h"
#include "core/Server.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvTween.h"
#include "league/LeagueState.h"

namespace
{
/// Whom each place shows: the ranking (1 points, 2 wins, 3 five stars) and the rank in it.
constexpr struct {
    // The order is that of mPlaces and of the numbers in the layout. Both arrays need the same
    // length, because updateData uses one index for the two.
    int type, rank;
} kPlaces[] = {{1, 1}, {1, 2}, {1, 3}, {2, 1}, {3, 1}};

constexpr float kSlide = 150, kSlideDelay = 0.05f, kSlideSeconds = 0.3f;
} // namespace

void VeskLeagueHOF::bind(Binder& layout)
{
    for (int i = 0; Place & place : mPlaces) {
        const std::string number = std::to_string(i++);
        layout.member("mWinner" + number, place.winner);
        layout.member("mName" + number, place.name);
        layout.member("mRecord" + number, place.record);
        place.signs.bind(layout, EmpireSigns::kNano, number);
    }
    BIND(layout, mSeason, mLeftButton, mRightButton, mContentsInner);
    layout.button("onLeftButtonClicked", this, &VeskLeagueHOF::onLeftButtonClicked);
    layout.button("onRightButtonClicked", this, &VeskLeagueHOF::onRightButtonClicked);
    layout.button("onDetailButtonClicked", this, &VeskLeagueHOF::onDetailButtonClicked);
}

void VeskLeagueHOF::fill()
{
    scanSeasonData();
    updateData();
}

void VeskLeagueHOF::scanSeasonData()
{
    mSeasons.clear();
    for (const JsonView entry : store("C06013.hof_list"))
        mSeasons.insert(entry("league_id").integer());
    // The set is sorted, so its last element is the newest season. An empty list leaves the season
    // as it was.
    if (!mSeasons.empty())
        mCurrentSeason = *mSeasons.rbegin();
}

void VeskLeagueHOF::updateData()
{
    setText(mSeason, seasonText(mCurrentSeason));
    for (size_t i = 0; i < mPlaces.size(); ++i) {
        const Place& place = mPlaces[i];
        const auto [type, rank] = kPlaces[i];
        // Hidden first, so that a place without an entry in this season does not keep the winner
        // of the one shown before.
        setShown(place.winner, false);
        for (const JsonView entry : store("C06013.hof_list")) {
            if (entry("league_id").integer() != mCurrentSeason || entry("type").number() != type ||
                entry("rank").number() != rank)
                continue;
            setShown(place.winner, true);
            place.signs.show(entry);
            setFittedText(place.name, nameOf(entry));
            setText(place.record,
                    replaceString(term(format("label_honor_%d", type)), "{{num}}", entry("data1").number()));
        }
    }
    updateButton();
}

void VeskLeagueHOF::updateButton()
{
    // With seasons 3, 5 and 6 and 5 chosen, both arrows work; at 3 the lower bound is the
    // beginning, so the left one is disabled. Gaps between the numbers don't matter.
    setEnabled(mLeftButton, mSeasons.lower_bound(mCurrentSeason) != mSeasons.begin());
    setEnabled(mRightButton, mSeasons.upper_bound(mCurrentSeason) != mSeasons.end());
}

void VeskLeagueHOF::slideIn(float from)
{
    const float y = mContentsInner->position().y;
    // A click during a slide would otherwise start from a half-moved position; x goes back to 0
    // before the new move.
    mContentsInner->stopAllActions();
    mContentsInner->setPosition(0, y);
    KvTween::MoveInFrom(mContentsInner, {from, y}, kSlideDelay, kSlideSeconds);
}

void VeskLeagueHOF::onLeftButtonClicked()
{
    slideIn(-kSlide);
    if (const auto current = mSeasons.lower_bound(mCurrentSeason); current != mSeasons.begin())
        mCurrentSeason = *std::prev(current);
    updateData();
}

void VeskLeagueHOF::onRightButtonClicked()
{
    slideIn(kSlide);
    if (const auto next = mSeasons.upper_bound(mCurrentSeason); next != mSeasons.end())
        mCurrentSeason = *next;
    updateData();
}

void VeskLeagueHOF::send_A06014()
{
    ask("A06014", "/_content/league_hof_info2.php", {{"sid", mCurrentSeason}},
        {this, &VeskLeagueHOF::showLeagueHOFDetailPopup});
}

void VeskLeagueHOF::showLeagueHOFDetailPopup()
{
    if (auto* popup = readLayout<Popup>("ccb/VeskLeagueHOFDetailPopup", this)) {
        // The popup takes its title from subject, so it must be set before the popup is added.
        popup->subject = mCurrentSeason;
        popups().addModalPopup(popup);
    }
}
