// The player's orders to an expedition: take heroes and gear, start, return early, hand over its results.
#include "expedition/VeskExpeditionPrepare.h"

#include "bases/Fill.h"
#include "core/Calendar.h"
#include "core/LostAnswer.h"
#include "core/News.h"
#include "core/OwnEmpire.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "expedition/ExpeditionRecord.h"
#include "expedition/VeskExpeditionHeroExpPopup.h"
#include "expedition/VeskExpeditionRewardPopup.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroSelect.h"
#include "planet/VeskPlanetScene.h"

#include <algorithm>

using Result = VeskExpeditionRewardPopup;

// --- Heroes and gear ---

void VeskExpeditionPrepare::onHeroButtonClicked(Object* sender)
{
    // The three hero buttons share this handler, so the seat is found by comparing button
    // pointers. The iterator stays usable in the later callback because mSeats is a fixed array
    // inside the page.
    const auto seat = std::ranges::find(mSeats, sender, [](const Seat& any) { return any.button.get(); });
    if (seat == mSeats.end())
        return;
    // The flag is set once the list has arrived, so a request without an answer leaves it false
    // and the next tap asks again. Later taps open the popup at once.
    const auto loaded = [this, seat] {
        heroListLoaded = true;
        showHeroSelectPopup(*seat);
    };
    if (heroListLoaded)
        showHeroSelectPopup(*seat);
    else
        requestHeroList({this, loaded});
}

void VeskExpeditionPrepare::showHeroSelectPopup(Seat& seat)
{
    VeskHeroSelect* popup = sharedPopups().heroSelectPopup(this, kSortByPost);
    if (!popup)
        return;
    popup->setCurHeroID(seat.heroId);
    // Heroes in all seats are barred, this seat's own included, so one hero cannot be picked
    // twice. Empty seats hold 0 and are skipped.
    for (int i = 0; i < expedition::kMostHeroes; ++i)
        if (mSeats[i].heroId > 0)
            popup->setUnableHeroID(i, mSeats[i].heroId);
    popup->purpose = VeskHeroSelect::kExpedition;
    // The seat is captured by reference and must be an element of mSeats, not a copy. All seats
    // are redrawn after a pick because the number of heroes also decides whether the third seat
    // opens and the go button works.
    popup->setSelectHeroCallback({this, [this, &seat](int heroId) {
                                      seat.heroId = heroId;
                                      updateHeroes();
                                  }});
}

void VeskExpeditionPrepare::onItemButtonClicked(Object* sender)
{
    for (GearRow& gear : mGear)
        if (gear.button.get() == sender)
            gear.used = !gear.used;
    // The check marks and the forecasts both depend on the flag just flipped, so both are redrawn.
    updateItem();
    updateForecasts();
}

// --- Questions ---

void VeskExpeditionPrepare::onGoButtonClicked()
{
    commonPopup2({.body = term("msg_expedition_confirm"), .onButton0 = {this, &VeskExpeditionPrepare::send_A02202}});
}

void VeskExpeditionPrepare::onReturnButtonClicked()
{
    // The price is handed over as the function returnPrice, not as a number, because it depends on
    // the time left and that goes on falling while the question is open.
    commonPopup2({.body = term("msg_expedition_return"),
                  .costText = term("cost"),
                  .crystals = returnPrice,
                  .onButton0 = {this, &VeskExpeditionPrepare::send_A02204}});
}

/// A planet that the heroes bring replaces the one that was found before, so the player may look at that first.
void VeskExpeditionPrepare::onEndButtonClicked()
{
    // The first button finishes the expedition and starts the results, the second leaves for the
    // found planet without finishing, and the third has no order attached.
    commonPopup3({.body = term("msg_expedition_planet"),
                  .button0 = term("button_expedition_replace"),
                  .button1 = term("button_go_newplanet"),
                  .button2 = term("button_close"),
                  .onButton0 = {this, &VeskExpeditionPrepare::send_A02203},
                  .onButton1 = {this, &VeskExpeditionPrepare::send_A02100}});
}

// --- Server ---

void VeskExpeditionPrepare::send_A02201()
{
    // The end time is set from the fresh state before the page is popped, so the scene below comes
    // back with the calendar up to date.
    const auto arrived = [this] {
        calendar().setExpeditionEndTime();
        director().pop();
    };
    requestExpedition({this, arrived});
}

void VeskExpeditionPrepare::send_A02202()
{
    // Seats holding 12, 0 and 7 give "12,7", which is sent as "[12,7]" in base64.
    std::string heroes;
    for (const Seat& seat : mSeats)
        if (seat.heroId > 0)
            heroes += (heroes.empty() ? "" : ",") + std::to_string(seat.heroId);
    // Without a hero nothing is sent, whatever the state of the button.
    if (heroes.empty())
        return;
    // Gear that is used is sent as its item id and unused gear as 0: kTime gives 572, kExperience
    // 573, kReward 574.
    const auto item = [this](int gear) { return mGear[gear].used ? kFirstGearItem + gear : 0; };
    // The item for the third seat is not chosen by the player: item 571 goes along exactly when
    // all three seats are taken.
    const std::string body = "eid=" + std::to_string(ownEmpireId()) + "&h_list=" + base64_encode("[" + heroes + "]") +
                             format("&exped_id=%d&item_h=%d&item_t=%d&item_e=%d&item_r=%d", areaId,
                                    getAssignedHeroNum() == expedition::kMostHeroes ? kThirdSeatItem : 0, item(kTime),
                                    item(kExperience), item(kReward));
    // With a lost answer it is unknown whether the start took effect, so the state is fetched
    // instead of starting again. Both ways end in onRecvState.
    order("A02202", "/_content/exped_start.php", {},
          {.ifLost = {this, &VeskExpeditionPrepare::fetchState},
           .done = {this, &VeskExpeditionPrepare::onRecvState},
           .body = body});
}

void VeskExpeditionPrepare::send_A02204()
{
    order("A02204", "/_content/exped_return.php", {},
          {.ifLost = {this, &VeskExpeditionPrepare::fetchState}, .done = {this, &VeskExpeditionPrepare::onRecvState}});
}

/// Also the answer to a start and to an early return.
void VeskExpeditionPrepare::onRecvState(const Reply& reply)
{
    // The reply has to be stored first, since updateData reads the expedition back from the store
    // through current().
    reply.keepAs("C02201");
    calendar().setExpeditionEndTime();
    updateData();
}

void VeskExpeditionPrepare::fetchState()
{
    requestExpedition({this, &VeskExpeditionPrepare::onRecvState});
}

void VeskExpeditionPrepare::send_A02203()
{
    // The end panel goes and its button is disabled before the results open, so the finish cannot
    // be ordered a second time from here.
    const auto arrived = [this] {
        setShown(mEndNode, false);
        setEnabled(mEndButton, false);
        showExpeditionHeroExpPopup();
    };
    // After a lost answer the freshly stored status decides: an expedition no longer under way
    // means that the finish did reach the server.
    const auto isOver = [] { return !expedition::isUnderWay(expedition::current()("status").integer()); };
    const auto tell = [this] {
        calendar().setExpeditionEndTime();
        tellUnseen({this, [] { director().pop(); }});
    };
    order("A02203", "/_content/exped_finish.php", {},
          {.ifLost = tellIfDone(this, requestExpedition, isOver, tell, {}, {this, &VeskExpeditionPrepare::send_A02201}),
           .done = {this, arrived}});
}

/// To the planet that was found, on the planets' scene below.
void VeskExpeditionPrepare::send_A02100()
{
    // The tab is chosen before the pop, so the planets' scene shows the new planet when it
    // returns. The reference is weak and is tested because that scene may be gone.
    const auto arrived = [this] {
        if (returnScene)
            returnScene->currentTab = VeskPlanetScene::kNew;
        director().pop();
    };
    requestPlanetList({this, arrived});
}

// --- The results: experience, the notices, a resource, an item, news ---

void VeskExpeditionPrepare::showExpeditionHeroExpPopup()
{
    // First link of a chain in which each step is given the next as its callback: experience,
    // notices, resource, item, news, then the request that leaves the page. The follow-up is
    // registered before the popup opens, so closing the popup finds it in place.
    playSound("sound_heroexp");
    news().afterNotices({this, &VeskExpeditionPrepare::showExpeditionRewardPopup});
    popups().addModalPopup(readLayout<VeskExpeditionHeroExpPopup>("ccb/VeskExpeditionHeroExpPopup"));
}

void VeskExpeditionPrepare::showExpeditionRewardPopup()
{
    Result::show(Result::kResource, {this, &VeskExpeditionPrepare::showExpeditionItemPopup});
}

void VeskExpeditionPrepare::showExpeditionItemPopup()
{
    Result::show(Result::kItem, {this, &VeskExpeditionPrepare::showExpeditionPlanetInfoPopup});
}

void VeskExpeditionPrepare::showExpeditionPlanetInfoPopup()
{
    // The result is read from the store at this moment. News 0 opens no popup and goes straight to
    // send_A02201; 1 leads to the planets, while 2 and 3, the charted areas, refresh the state and
    // leave.
    switch (ExpeditionResult().news) {
    case ExpeditionResult::kNoNews:
        return send_A02201();
    case ExpeditionResult::kPlanetFound:
        return Result::show(Result::kNews, {this, &VeskExpeditionPrepare::send_A02100});
    case ExpeditionResult::kFirstAreaCharted:
    case ExpeditionResult::kSecondAreaCharted:
        return Result::show(Result::kNews, {this, &VeskExpeditionPrepare::send_A02201});
    default:
        return Result::show(Result::kNews, {});
    }
}
