/*
 * Shows one of two ranking lists and lets a player open the profile behind a name. Entering and
 * changing the view both end in updateData, which rebuilds tabs and rows from the stored replies.
 * The list of the own side is requested at its first choice; its answer is stored and the layer
 * redrawn. A name pressed in a row comes back as an empire id, and the profile popup follows once
 * that profile has been requested.
 */
#include "versus/VeskVSEventRanking.h"

#include "bases/Lists.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
#include "engine/layouts/Layout.h"
#include "versus/VersusEvent.h"
#include "versus/VeskVSEventRankingOne.h"

void VeskVSEventRanking::bind(Binder& layout)
{
    layout.members("mRankingTab%d", mRankingTab);
    BIND(layout, mRankingScroll, mNoRanking);
    layout.button("onRankingTabClicked", this, &VeskVSEventRanking::onRankingTabClicked);
}

void VeskVSEventRanking::onEnter()
{
    Layer::onEnter();
    updateData();
}

void VeskVSEventRanking::updateData()
{
    for (const View view : {kTotal, kOwnSide}) {
        // The tab in view can't be pressed again, and the own side's tab stays disabled while the
        // player's side is 0.
        mRankingTab[view]->setEnabled(view != mView && (view == kTotal || versus::figure("side") != 0));
        mRankingTab[view]->setHighlighted(view == mView);
    }
    std::vector<Node*> rows;
    for (const JsonView place : store(mView == kTotal ? "C02322.rank_list" : "C02322_side.rank_list")) {
        if (auto* row = readLayout<VeskVSEventRankingOne>("ccb/VeskVSEventRankingOne")) {
            row->setData(place);
            row->onNameChosen = {this, &VeskVSEventRanking::send_A01300};
            rows.push_back(row);
        }
    }
    placeRows(mRankingScroll, rows);
    mNoRanking->setVisible(rows.empty());
}

void VeskVSEventRanking::onRankingTabClicked(Object* sender)
{
    mView = sender == mRankingTab[kOwnSide].get() ? kOwnSide : kTotal;
    // Nothing is redrawn while the request runs; keepSideRanking does that. Later choices use the
    // stored list, as mHasSideRanking stays true for the life of this layer.
    if (mView == kOwnSide && !mHasSideRanking)
        versus::askRanking(versus::figure("side"), {this, &VeskVSEventRanking::keepSideRanking}, {.keep = false});
    else
        updateData();
}

void VeskVSEventRanking::send_A01300(int64_t empireId)
{
    requestProfile(empireId, {this, &VeskVSEventRanking::showProfile});
}

void VeskVSEventRanking::showProfile()
{
    sharedPopups().showUserInfoPopup(this);
}

void VeskVSEventRanking::keepSideRanking(const Reply& reply)
{
    // A path of its own leaves the list under "C02322" intact for the other tab.
    reply.keepAs("C02322_side");
    mHasSideRanking = true;
    updateData();
}
