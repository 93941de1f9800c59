/*
 * Runs the screen on which the player picks one of two races and founds an empire. Entering puts
 * both cards in their resting state and, where the server has a race preset, enlarges that card
 * after a short delay. Enlarging and cancelling move the cards, marks and background relative to
 * positions recorded on entry. Choosing opens the name popup, which calls requestCreateEmpire once
 * it has closed with a confirmed name; the reply starts a login into the new empire, or leads to
 * the title if it was lost. The popup, the request and the reply all depend on mSelectedRace.
 */
#include "title/VeskCreateEmpire.h"

#include "bases/TaggedParts.h"
#include "bridge/VeskModuleManager.h"
#include "core/HttpGet.h"
#include "core/Popups.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvTween.h"
#include "kv/KvUICore.h"
#include "platform/TrackingKit.h"
#include "title/GameLogin.h"
#include "title/NeededLayout.h"
#include "title/VeskCreateEmpirePopup.h"
#include "title/VeskTitle.h"

namespace
{
// Tags of the children of a card's node. kMark is the one part a card may lack, so it is looked up
// separately and checked for null.
enum CardPart { kViewButton = 1, kPicture, kDescription, kStrength1, kStrength2, kName, kFrame, kButtons, kMark = 100 };

// Indexed by race number minus one, in step with mCards: race 1 is entry 0 and race 2 is entry 1.
// The shifts are offsets from the resting positions, applied while a card is enlarged.
constexpr struct {
    const char *member, *text, *cohort;
    float fadeInSeconds;
    Point markShift, spaceShift;
} kRaces[] = {
    {"mRaceAxis", "race_axis", "federation", 1.0f, {-120, -80}, {20, 0}},
    {"mRaceAlliance", "race_alliance", "alliance", 1.5f, {120, -80}, {-20, 0}},
};
// Joined to a race's member and text: "mRaceAxis" with the third entry gives the member
// "mRaceAxisDesc1" and the text "race_axis_1". The order is that of Card::labels.
constexpr struct {
    const char *member, *text;
} kLabelEndings[] = {{"", ""}, {"Desc", "_desc"}, {"Desc1", "_1"}, {"Desc2", "_2"}};

constexpr float kLetterSeconds = 0.01f, kPresetDelay = 0.7f, kEnlargeSeconds = 0.5f, kReturnSeconds = 1;
// The grid's level has to lie between the other two, so that the tiles cover the card behind and
// leave the enlarged one clear.
constexpr int kCardBehind = 100, kGridLevel = 105, kCardInFront = 110;
constexpr int kRaceCohort = 1;
} // namespace

void VeskCreateEmpire::bind(Binder& layout)
{
    BIND(layout, mRaceBg, mBgSpace);
    for (int i = 0; i < 2; ++i) {
        layout.row(i, {{"mRace%d", mCards[i].node},
                       {"mButtonSelectRace%d", mCards[i].select},
                       {"mButtonSelectCancel%d", mCards[i].cancel}});
        for (size_t label = 0; label < std::size(kLabelEndings); ++label)
            layout.member(std::string(kRaces[i].member) + kLabelEndings[label].member, mCards[i].labels[label]);
        // The parts are asked for here because the later code uses what childByTag returns without
        // checking it for null.
        needTagged(layout, mCards[i].node, {kPicture, kStrength1, kStrength2, kFrame, kButtons});
        needTagged<Label>(layout, mCards[i].node, {kDescription, kName});
        needTagged<Button>(layout, mCards[i].node, {kViewButton});
    }
    layout.button("onButtonViewRace0Clicked", this, &VeskCreateEmpire::onButtonViewRace0Clicked);
    layout.button("onButtonViewRace1Clicked", this, &VeskCreateEmpire::onButtonViewRace1Clicked);
    layout.button("onButtonSelectRace0Clicked", this, &VeskCreateEmpire::onButtonSelectRace0Clicked);
    layout.button("onButtonSelectRace1Clicked", this, &VeskCreateEmpire::onButtonSelectRace1Clicked);
    layout.button("onButtonSelectCancelClicked", this, &VeskCreateEmpire::onButtonSelectCancelClicked);
}

void VeskCreateEmpire::onEnter()
{
    Layer::onEnter();
    // Recorded before anything moves; later shifts start from this value and not from the current
    // position, so repeated enlarging does not add up.
    mBgSpaceOrigin = mBgSpace->position();
    // Has to come before WriteText below, which types out the text the label has at that moment.
    updateLabelData();
    for (int i = 0; i < 2; ++i) {
        Card& card = mCards[i];
        // Kept as an offset from the middle, as moveCard expects: in a layer 800 wide, a card at x
        // 250 gets -150, and cancelling brings it back to 400 - 150 = 250.
        card.origin = card.node->position() - Point{contentSize().width / 2, contentSize().height / 2};
        card.mark = card.node->childByTag<Sprite>(kMark);
        card.markOrigin = card.mark ? card.mark->position() : Point{};
        card.select->setEnabled(true);
        updateRaceCard(card.node, false);

        // Each picture starts invisible and fades in, the second half a second slower than the
        // first.
        card.node->childByTag(kPicture)->setOpacity(0);
        KvTween::Opacity(card.node->childByTag(kPicture), 255, 0, kRaces[i].fadeInSeconds);
        KvTween::WriteText(card.node->childByTag<Label>(kName), 0, kLetterSeconds, false);
    }

    mPresetRace = Terms::getSettingServerInfo("race", session().serverId).number();
    // Any other number means that the server prescribes no race, and both cards stay as they are
    // until the player picks one.
    if (mPresetRace == kAxis || mPresetRace == kAlliance) {
        // Touches are off for as long as the timer runs, so that the player cannot enlarge a card
        // just before selectRace enlarges the preset one.
        waiting().disableTouchForAWhile(kPresetDelay);
        scheduleOnce(&VeskCreateEmpire::selectRace, kPresetDelay);
    }
}

void VeskCreateEmpire::onExit()
{
    for (Card& card : mCards)
        card.select->setEnabled(false);
    Layer::onExit();
}

/// The typewriter writes what a label holds, and may have been stopped half way.
void VeskCreateEmpire::updateLabelData()
{
    for (int i = 0; i < 2; ++i)
        for (size_t label = 0; label < std::size(kLabelEndings); ++label)
            mCards[i].labels[label]->setText(term(std::string(kRaces[i].text) + kLabelEndings[label].text));
}

// --- Looking at the cards ---

void VeskCreateEmpire::selectRace(float)
{
    waiting().enableTouch();
    enlarge(mPresetRace);
}

// Brings one card to the middle and sends the other to its own edge. For race 2, card 1 goes to
// the middle, while card 0 gets share 0 and so the left edge; for race 1, card 1 gets share 1 and
// the right edge. It can be called again for the other race without cancelling first, since each
// target is worked out from the recorded origins.
void VeskCreateEmpire::enlarge(int race)
{
    mSelectedRace = race;
    // Restores the full texts before updateRaceCard starts the typewriter again; a description
    // stopped half way would otherwise be typed only up to that point.
    updateLabelData();
    for (int i = 0; i < 2; ++i) {
        Card& card = mCards[i];
        const bool enlarged = i == race - 1;
        updateRaceCard(card.node, enlarged);
        if (enlarged)
            moveCard(card.node, 0.5f, {}, kEnlargeSeconds);
        else
            moveCard(card.node, static_cast<float>(i), {0, card.origin.y}, kEnlargeSeconds);
        // Both marks move, whichever race is enlarged. A card without a mark passes null, which
        // updatePosition ignores.
        updatePosition(card.mark, card.markOrigin + kRaces[i].markShift, kEnlargeSeconds);
    }
    updateBg(true, race);
    updatePosition(mBgSpace, mBgSpaceOrigin + kRaces[race - 1].spaceShift, kEnlargeSeconds);
}

void VeskCreateEmpire::onButtonSelectCancelClicked()
{
    mSelectedRace = kNoRace;
    for (Card& card : mCards) {
        updateRaceCard(card.node, false);
        moveCard(card.node, 0.5f, card.origin, kReturnSeconds);
        updatePosition(card.mark, card.markOrigin, kReturnSeconds);
    }
    // With kNoRace the levels and the colour stay as they were, so the tiles fade out over the
    // same card they covered.
    updateBg(false, kNoRace);
    updatePosition(mBgSpace, mBgSpaceOrigin, kReturnSeconds);
}

/// To a place beside the middle or an edge, which it keeps when the window changes.
void VeskCreateEmpire::moveCard(Node* card, float share, Point beside, float duration)
{
    // The share is also stored as the card's horizontal anchor, so that later layout agrees with
    // the place the move ends at. In a layer of 800 by 480, share 1 with {0, 10} beside it ends at
    // (800, 250).
    card->hanging().corner.x = share;
    updatePosition(card, Point{contentSize().width * share, contentSize().height / 2} + beside, duration);
}

void VeskCreateEmpire::updatePosition(Node* node, Point point, float duration)
{
    if (!node)
        return;
    // Ends a move still under way, which would otherwise pull the node towards its old target. Any
    // other action on the node stops too.
    node->stopAllActions();
    node->run(act::ease(act::moveTo(duration, point), act::Curve::SineInOut));
}

// Sets a card to its resting or its enlarged look. Running effects are stopped first, since a fade
// left from an earlier enlargement could bring a strength back after it was made transparent.
void VeskCreateEmpire::updateRaceCard(Node* card, bool enlarged)
{
    for (const int part : {kDescription, kStrength1, kStrength2})
        card->childByTag(part)->stopAllActions();
    for (const int part : {kStrength1, kStrength2})
        card->childByTag(part)->setOpacity(0);
    for (const int part : {kDescription, kFrame, kButtons})
        card->childByTag(part)->setVisible(enlarged);
    // The view button works only on a card that is not enlarged, so a card cannot be enlarged
    // twice in a row by its own button.
    card->childByTag<Button>(kViewButton)->setEnabled(!enlarged);
    if (!enlarged)
        return;
    KvTween::WriteText(card->childByTag<Label>(kDescription), 0, kLetterSeconds, false);
    // The strengths follow the description one after the other, after 1.5 and 1.7 seconds, each
    // fading in over one second.
    KvTween::Opacity(card->childByTag(kStrength1), 255, 1.5f, 1);
    KvTween::Opacity(card->childByTag(kStrength2), 255, 1.7f, 1);
}

/// Tiles that fall over all but the enlarged card.
void VeskCreateEmpire::updateBg(bool show, int race)
{
    // The tiles are made on first use and kept; later calls only recolour and fade them.
    if (!mGridBatch) {
        mGridBatch = KvUIComp::fillWithTiles(mRaceBg, "overlay", "dark_cp-deco-grid-light.png");
        mGridBatch->dress([](Node* tile) { tile->setOpacity(0); });
    }
    if (race != kNoRace) {
        for (int i = 0; i < 2; ++i)
            mCards[i].node->setZ(i == race - 1 ? kCardInFront : kCardBehind);
        mRaceBg->setZ(kGridLevel);
        mGridBatch->setColor(KvUICore::getRaceColor(race));
    }
    mGridBatch->dress([show](Node* tile) {
        tile->stopAllActions();
        // A random delay for each tile makes the grid appear and vanish in scattered pieces
        // instead of as one sheet.
        const float delay = KvTween::random() * 0.5f;
        if (show) {
            tile->setOpacity(0);
            // Higher tiles end up fainter: one at y 0 reaches 255, one at y 500 only 205.
            KvTween::Opacity(tile, static_cast<int>(255 - 0.1f * tile->position().y), delay, 0.8f);
        } else {
            KvTween::Opacity(tile, 0, delay, 1);
        }
    });
}

bool VeskCreateEmpire::backPressed()
{
    keyBackClicked();
    return true;
}

// Goes back one step at a time: an open popup first, then the enlarged card, and only then the
// screen itself.
void VeskCreateEmpire::keyBackClicked()
{
    if (popups().closeFront())
        return;
    if (mSelectedRace != kNoRace)
        onButtonSelectCancelClicked();
    else
        VeskTitle::replaceAllScenes();
}

// --- Founding the empire ---

void VeskCreateEmpire::choose(int race)
{
    mSelectedRace = race;
    showCreatePopup();
}

void VeskCreateEmpire::showCreatePopup()
{
    auto* popup = readNeededLayout<VeskCreateEmpirePopup>("ccb/VeskCreateEmpirePopup", this, {"onButtonClicked"});
    if (!popup)
        return;
    // The race and the creator are set before the popup is shown, because its confirmation page
    // displays the race and its end reports to the creator.
    popup->mRace = mSelectedRace;
    popup->mCreator = this;
    popups().addModalPopup(popup);
}

void VeskCreateEmpire::requestCreateEmpire(const std::string& name)
{
    // The wrapped name goes as it is: no name that the rules allow gives a "+" in Base64.
    const std::string address = serverAddress(session().gameBase, "/_content/create_empire.php",
                                              {{"uuid", moduleManager().getUID()}, {"race_id", mSelectedRace}}) +
                                "&empire_name=" + base64_encode(escapeQuery(name));
    HttpGet::getInstance()->send("A01100", address, this, &VeskCreateEmpire::onRecvPacket);
}

void VeskCreateEmpire::onRecvPacket(const Reply& reply)
{
    if (reply.isLost())
        return VeskTitle::replaceAllScenes(true); // whether there is an empire now, its login finds out
    // Any other answer founds nothing here: the store is untouched and the player stays on this
    // screen.
    if (!reply.is("C01100"))
        return;
    // The new empire's id goes into the store before the login below begins.
    storeTree()["login"]["empire_id"] = static_cast<Json::Int64>(reply("empire_id").id());
    setStore("info.user.tutorial", 0);
    tracking().setUserCohortVariable(kRaceCohort, kRaces[mSelectedRace == kAxis ? 0 : 1].cohort);

    auto* entry = create<GameEntry>();
    // mEntry holds a reference to the entry beyond the end of this method, while the login goes
    // on.
    mEntry = entry;
    create<GameLogin>(entry)->begin();
}
