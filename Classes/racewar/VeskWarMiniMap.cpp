/*
 * Shows the three regions of the race war, the balance of points and the time left, all read from
 * stored figures. Entering runs updateData, which redraws everything and then sets two watches:
 * one leads back to updateData itself, the other to showTime. A region's code and the war's phase
 * together decide which marks, names and countdown are visible.
 */
#include "racewar/VeskWarMiniMap.h"

#include "core/Format.h"
#include "core/Store.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"
#include "racewar/WarStatus.h"

using namespace racewar;

void VeskWarMiniMap::bind(Binder& layout)
{
    layout.members("mAreaImage%d", mAreaImage, 1);
    layout.members("mAreaPoint%d", mAreaPoint, 1);
    layout.members("mAreaRing%d", mAreaRing, 1);
    layout.members("mAreaName%d", mAreaName, 1);
    BIND(layout, mLeftTimeNode, mLeftTime, mLeftTimeNode2, mLeftTime2, mBalanceBar, mWarButton, mConflictZoneText);
    layout.button("onWarButtonClicked", this, &VeskWarMiniMap::onWarButtonClicked);
}

void VeskWarMiniMap::onEnter()
{
    Node::onEnter();
    updateData();
}

void VeskWarMiniMap::onWarButtonClicked()
{
    mOnWarButton();
}

void VeskWarMiniMap::updateData()
{
    updateGauge();
    for (int i = 0; i < kRegions; ++i) {
        // Regions count from 1 in the store and the texts, but from 0 in the arrays.
        const int code = regionCode(i + 1);
        // The children of an area's image are tagged by look, from 1 to kAtWar. Only the one that
        // equals the code stays visible, and a look that the layout lacks is skipped.
        for (int look = 1; look <= kAtWar; ++look)
            if (Node* node = mAreaImage[i]->childByTag(look))
                node->setVisible(look == code);
        setZoneStatus(i, code);
        mAreaPoint[i]->setVisible(code == kAtWar);
        mAreaName[i]->setVisible(code == kAtWar);
        mAreaName[i]->setText(term(phase() == kRest ? "main_war_ready" : "map_element" + std::to_string(i + 1)));
    }
    mConflictZoneText->setText(term("main_warroom"));
    mClock.watch(kClock, {this, &VeskWarMiniMap::showTime});
    mWar.watch(figures, {this, &VeskWarMiniMap::updateData});
}

/// Shows the share of race 1, whatever the player's race is.
void VeskWarMiniMap::updateGauge()
{
    // The floor of 1 keeps the division defined when neither race has points: 0 and 0 fill half
    // the bar, 300 and 100 three quarters.
    const double first = std::max(store("info.rws.point_0").real(), 1.0);
    const double second = std::max(store("info.rws.point_1").real(), 1.0);
    const Size whole = mBalanceBar->parent()->contentSize();
    mBalanceBar->setPreferredSize({static_cast<float>(whole.width * first / (first + second)), whole.height});
}

void VeskWarMiniMap::setZoneStatus(int index, int code)
{
    Sprite* ring = mAreaRing.at(index);
    const bool pulses = code == kAtWar && phase() != kRest;
    // updateData comes here again and again, so the old endless action must stop before a new one
    // starts on the same ring.
    ring->stopAllActions();
    ring->setVisible(pulses);
    if (pulses)
        ring->run(act::forever(act::sequence({act::fadeIn(0), act::scaleTo(0, 0), act::easeIn(act::scaleTo(1, 1), 0.3f),
                                              act::fadeOut(0.5f), act::wait(0.5f)})));
}

void VeskWarMiniMap::showTime(int left)
{
    if (left < 0)
        return;
    // War and double points each have their own node and label; in any other phase both nodes are
    // hidden.
    mLeftTimeNode->setVisible(phase() == kWar);
    mLeftTimeNode2->setVisible(phase() == kDoublePoints);
    if (phase() == kWar)
        mLeftTime->setText(time_format(left));
    else if (phase() == kDoublePoints)
        mLeftTime2->setText(term("war_x2_time") + "\n" + time_format(left));
}
