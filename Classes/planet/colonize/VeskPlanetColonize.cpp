/*
 * Draws the stored list of new planets in two slots, one for the planet under colonization and one
 * for the found planet, with a single clock for the time that is left. A survey's reply brings a
 * new list itself, while giving up a planet has it fetched. Both end in redraw(), which goes
 * through the scene, because the scene decides whether this panel is visible, and then reaches the
 * popup above it. The panel finds its scene in onEnter(), so redrawing has to wait for that.
 */
#include "planet/colonize/VeskPlanetColonize.h"

#include "bases/Bars.h"
#include "bases/Fill.h"
#include "core/DailyLimits.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/VeskSound.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "planet/PlanetRecord.h"
#include "planet/VeskPlanetScene.h"
#include "planet/colonize/VeskColonizePopup.h"
#include "platform/TrackingKit.h"

namespace
{
constexpr int kPollLevel = 10;
constexpr int kSurveyLimit = 0; // among the daily limits
constexpr int kSurveyEvent = 3;
} // namespace

// Most names are built from the prefix: "mCPlanet" gives "mCPlanetNode" and "mCPlanetSizeContent".
// The picture's name doesn't follow that pattern and is passed whole.
void VeskPlanetColonize::Slot::bind(Binder& layout, const std::string& prefix, const std::string& pictureName)
{
    layout.member(prefix + "Node", node);
    layout.member(pictureName, picture);
    layout.member(prefix + "GradeContent", grade);
    layout.member(prefix + "SizeContent", size);
    layout.member(prefix + "EnvContent0", bonus);
    layout.member(prefix + "EnvContentIcon", bonusIcon);
}

void VeskPlanetColonize::Slot::show(const JsonView& record)
{
    const PlanetRecord planet = PlanetRecord::of(record);
    // An empty record hides the whole side; the fields are still overwritten, so nothing of the
    // former planet remains in them.
    setShown(node, record.exists());
    setImage(picture, planet.picture());
    setImage(grade, planet.gradeIcon());
    setText(size, planet.sizeText());
    setText(bonus, planet.bonusText());
    setImage(bonusIcon, planet.bonusIcon());
}

void VeskPlanetColonize::bind(Binder& layout)
{
    mColonizing.bind(layout, "mCPlanet", "mPlanetLeft");
    mFound.bind(layout, "mFPlanet", "mPlanetRight");
    BIND(layout, mCPlanetNodeEmpty, mCPlanetColonizingBar, mCPlanetColonizingRate, mFPlanetTimeContent,
         mNextPlanetTimeNode, mNextPlanetTimeContent, mColonizeMini, mPlanetRefresh, mCrystalValue, mChinaLimit);
    BIND_OPTIONAL(layout, mColonize, mGiveUp, mPlanetColonizingNo, mPlanetNewNo);
    layout.button("onColonizeClicked", this, &VeskPlanetColonize::showColonizePopup);
    layout.button("onColonizeMiniClicked", this, &VeskPlanetColonize::showColonizePopup);
    layout.button("onGiveUpClicked", this, &VeskPlanetColonize::onGiveUpClicked);
    layout.button("onPlanetRefresh", this, &VeskPlanetColonize::onPlanetRefresh);
    layout.button("onExpeditionButtonClicked", this, &VeskPlanetColonize::onExpeditionButtonClicked);
}

void VeskPlanetColonize::onEnter()
{
    Layer::onEnter();
    scene = dynamic_cast<VeskPlanetScene*>(runningScene());
    setText(mCrystalValue, number_format(getPlanetCrystal()));
    dailyLimits().updateChinaLimitInfo(kSurveyLimit, mChinaLimit);
}

void VeskPlanetColonize::tagForTutorial()
{
    constexpr int kScreen = 120, kRefreshGuide = 130, kColonizeGuide = 131;
    features::tagForTutorial(mPlanetRefresh, kScreen, kRefreshGuide, -1);
    features::tagForTutorial(mColonizeMini, kScreen, kColonizeGuide, -1);
}

// The price label and the question before a survey both read the price here, so they show the same
// number.
int VeskPlanetColonize::getPlanetCrystal()
{
    pugi::xml_document prices;
    loadXmlDoc(prices, "vqaction_refresh.xml");
    return numberOf(prices.child("refreshdata").child("cost"), "crystal");
}

bool VeskPlanetColonize::updateColonizeData()
{
    JsonView found, colonizing;
    std::string clock = "C02100.planet_list.0.left_time"; // until the next survey, else until the found one is lost
    for (int index = 0; const JsonView planet : newPlanets()) {
        // The index counts every planet, whatever its kind, because the path needs the place in
        // the whole list. A found planet behind one under colonization gets
        // "C02100.unplanet_list.1.left_time". Without a found planet the clock keeps the path set
        // above.
        const std::string own = format("C02100.unplanet_list.%d.left_time", index++);
        if (planet("cur").number() == 0) {
            found = planet;
            clock = own;
        } else if (planet("cur").number() > 0) {
            colonizing = planet;
        }
    }
    mFound.show(found);
    setShown({mNextPlanetTimeNode, mPlanetNewNo}, !found.exists());
    setShown(mColonizeMini, found.exists());
    setEnabled(mPlanetRefresh, true);
    // The button is visible with any found planet, but can't be pressed while another is being
    // colonized.
    setEnabled(mColonizeMini, found.exists() && !colonizing.exists());

    mColonizing.show(colonizing);
    setShown({mCPlanetNodeEmpty, mPlanetColonizingNo}, !colonizing.exists());
    setShown({mColonize, mGiveUp}, colonizing.exists());
    setText(mCPlanetColonizingRate, format("%d%%", colonizing("cur").integer()));
    setBar(mCPlanetColonizingBar, colonizing("cur").integer(), 100);

    const auto request = [this](const ReplyHandler& next, const Question& question) {
        // The conditions run from left to right, so the list is requested only on this tab and
        // from level 10 on. At level 9 the result is false and nothing is sent.
        return scene->currentTab == VeskPlanetScene::kNew && // the other tabs fetch the list when they lead here
               ownLevel() >= kPollLevel && requestPlanetList(next, question);
    };
    // The scene hides this panel while it is empty, but the next planet shows it again.
    mClock.watch(clock, {this, &VeskPlanetColonize::showLeftTime}, request, {scene.get(), [this] { redraw(); }});
    // The scene keeps the panel visible on a true result, whatever the player's level.
    return found.exists() || colonizing.exists();
}

void VeskPlanetColonize::showLeftTime(int seconds)
{
    // Both labels get the same time, since there is one clock; whether it counts for the found
    // planet or for the next survey was settled in updateColonizeData().
    setText(mFPlanetTimeContent, waitText(seconds));
    setText(mNextPlanetTimeContent, waitText(seconds));
}

// --- Buttons ---

void VeskPlanetColonize::onPlanetRefresh()
{
    constexpr int kDialogScreen = 121, kConfirmGuide = 140;
    // The daily limit is checked before the question, so that nobody is asked to pay for a survey
    // that the limit forbids.
    if (!dailyLimits().isEnableChinaLimit(kSurveyLimit, mChinaLimit, 1)) {
        commonErrorPopup1("920");
        return;
    }
    commonPopup2({.body = term("desc_planet_refresh"),
                  .title = term("msg_planet_refresh"),
                  .costText = term("cost_planet_refresh"),
                  .costs = {crystalCost(getPlanetCrystal())},
                  .dailyEvent = kSurveyEvent,
                  .guide = {kDialogScreen, kConfirmGuide},
                  .onButton0 = {this, &VeskPlanetColonize::sendColonize_A02200}});
}

void VeskPlanetColonize::onExpeditionButtonClicked()
{
    scene->onTabExpeditionClicked();
}

void VeskPlanetColonize::onGiveUpClicked()
{
    // The planet may have left the stored list since the button was drawn.
    if (!planetUnderColonization().exists())
        return;
    commonPopup2({.body = term("msg_planet_abandon"),
                  .sixResources = true,
                  .costText = term("planet_abandon_recovery"),
                  .costs = gainsOf(planetUnderColonization()("abandon"), "cost_gold", "cost_mineral"),
                  .onButton0 = {this, &VeskPlanetColonize::send_A03500}});
}

void VeskPlanetColonize::showColonizePopup()
{
    // Two buttons and the return from the shop lead here, and only one such popup may be open.
    if (popups().hasPopup(tags::VeskColonizePopup))
        return;
    if (auto* popup = readLayout<VeskColonizePopup>("ccb/VeskColonizePopup", this)) {
        popup->owner = this;
        // After the shop this method runs again and builds a new popup from the list as it is
        // then.
        popup->afterShop = {this, &VeskPlanetColonize::showColonizePopup};
        popups().addModalPopup(popup);
    }
}

// --- Server ---

void VeskPlanetColonize::sendPlanetList_A02100()
{
    requestPlanetList({this, &VeskPlanetColonize::redraw});
}

void VeskPlanetColonize::sendColonize_A02200()
{
    // After the shop the player returns to onPlanetRefresh(), so the daily limit is checked and
    // the question asked once more.
    order("A02200", "/_content/planet_explore_list.php", {},
          {.ifLost = {this, &VeskPlanetColonize::sendPlanetList_A02100},
           .done = {this, &VeskPlanetColonize::onRecv_C02200},
           .afterShop = {this, &VeskPlanetColonize::onPlanetRefresh}});
}

void VeskPlanetColonize::send_A03500()
{
    // Looked up again after the question, because the list can change while the dialog is open. If
    // the planet is gone, no order is sent.
    const JsonView planet = planetUnderColonization();
    if (!planet.exists())
        return;
    // The same fetch serves a reply and a lost answer: the fresh list shows whether the planet was
    // given up, so the two cases need no telling apart.
    const Callback<> fetch{this, &VeskPlanetColonize::sendPlanetList_A02100};
    order("A03500", "/_content/planet_abandon.php", {{"p_id", planet("id").integer()}},
          {.ifLost = fetch, .done = fetch});
}

/// The scene shows this panel only while it has something to show.
void VeskPlanetColonize::redraw()
{
    // Calling this panel's own updateColonizeData() would leave its visibility and the scene's
    // message as they were. The popup comes second and closes itself if its planet has left the
    // list.
    scene->updateColonizeData();
    if (auto* popup = popups().get<VeskColonizePopup>())
        popup->checkPlanet();
}

void VeskPlanetColonize::onRecv_C02200(const Reply& reply)
{
    playSound("popup_newplanet");
    tracking().trackEvent("crystal", "discover", 1, 10);
    // The reply is stored as the planet list, and this has to happen before redraw(), which reads
    // the list from the store.
    reply.keepAs("C02100");
    redraw();
    // The survey counts against the day's limit once its reply has come, and the label is updated
    // after the count.
    dailyLimits().decreaseChinaLimitLeft(kSurveyLimit, mChinaLimit, 1);
    dailyLimits().updateChinaLimitInfo(kSurveyLimit, mChinaLimit);
}
