/*
 * Shows one player of the group from a JSON entry and passes clicks to the page that owns the row.
 * After bind, setData has to come first: it stores the entry that the click handlers send back and
 * sets the base state of buttons and containers. setEndStatus, forbidAttack and addWinnerTrophy
 * then change that state, and a later setData would overwrite the attack button's title and
 * enabling again.
 */
#include "league/round/VeskLeaguePlayerOne.h"

#include "core/OwnEmpire.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "league/round/VeskLeagueGoing.h"

namespace
{
constexpr float kTrophyY = 15, kTrophyScale = 0.45f;
/// The pictures count 1 up, 2 stay, 3 down.
constexpr int kStayPicture = 2;
} // namespace

void VeskLeaguePlayerOne::bind(Binder& layout)
{
    mSigns.bind(layout, EmpireSigns::kBig);
    BIND(layout, mRank, mRankBM, mRankBM2, mRankBM3, mLabelRank3, mName, mLevel, mWinPoint, mAttackLeft, mMyPoint,
         mButtonRecord, mButtonAttack, mFrame, mBottomContainer, mMeContainer, mGetStarContainer, mEndContainer,
         mEndStatusLabel, mEndStatusBg);
    layout.button("onButtonRecordClicked", this, &VeskLeaguePlayerOne::onButtonRecordClicked);
    layout.button("onButtonAttackClicked", this, &VeskLeaguePlayerOne::onButtonAttackClicked);
}

void VeskLeaguePlayerOne::setData(const Json::Value& entry, int attacksAllowed)
{
    // The row keeps its own copy, because a click comes long after this call and still needs the
    // entry.
    mEntry = entry;
    const JsonView player(mEntry);
    mSigns.show(player);
    setText(mLevel, levelOf(player));
    setFittedText(mName, nameOf(player));
    for (Label* rank : {mRank.get(), mRankBM.get(), mRankBM2.get(), mRankBM3.get()})
        setText(rank, std::to_string(player("rank").integer()));
    setText(mAttackLeft, format("%d/%d", player("att").integer(), attacksAllowed));
    setText(mWinPoint, std::to_string(player("star").integer()));
    showStarsTaken(player("star2").integer());
    // This has to follow showStarsTaken, which enables the attack button while stars are left. For
    // the own row or after the rounds showRole disables it again and must have the last word.
    showRole(player("id").id() == ownEmpireId(), LeagueState().roundsAreOver());
}

void VeskLeaguePlayerOne::showStarsTaken(int stars)
{
    // Zero stars gives the title for a first attack, 1 up to kStars - 1 the one for another
    // attack. From kStars on there is nothing left to win, so the title says so and the button is
    // disabled.
    const bool more = stars < VeskLeagueStar::kStars;
    mMyPoint->setStarNum(stars);
    setTitle(mButtonAttack, term(stars <= 0 ? "button_league_attack"
                                 : more     ? "button_league_attack_re"
                                            : "button_league_attack_end"));
    setEnabled(mButtonAttack, more);
}

void VeskLeaguePlayerOne::showRole(bool own, bool roundsAreOver)
{
    setOffered(mButtonRecord, !own);
    setShown({mButtonAttack, mAttackLeft, mGetStarContainer}, !own);
    // Just one of the three containers is visible: the end container once the rounds are over,
    // whoever the player is, and before that the own or the other player's one.
    setShown(mBottomContainer, !own && !roundsAreOver);
    setShown(mMeContainer, own && !roundsAreOver);
    setShown(mEndContainer, roundsAreOver);
    if (own)
        mFrame->setColor({255, 255, 255});
    if (own || roundsAreOver)
        forbidAttack();
}

void VeskLeaguePlayerOne::forbidAttack()
{
    setEnabled(mButtonAttack, false);
}

void VeskLeaguePlayerOne::setEndStatus(LeagueMove move)
{
    setTitle(mButtonAttack, moveText(move));
    setText(mEndStatusLabel, moveText(move));
    // A move is also what gets added to the grade, so +1 gives picture 2 - 1 = 1, 0 gives 2 and -1
    // gives 3.
    setImage(mEndStatusBg, Terms::getLeagueEndStatusIconPath(kStayPicture - move));
}

void VeskLeaguePlayerOne::addWinnerTrophy(int grade)
{
    // A new sprite is added on each call, so one call for a row is enough.
    auto* trophy = create<Sprite>(Terms::getLeagueWinnerTrophyPath(grade));
    // The anchor is the middle of the lower edge, so kTrophyY is the height of the trophy's foot
    // and half the row's width centres it.
    trophy->setAnchor(0.5f, 0);
    trophy->setPosition(contentSize().width / 2, kTrophyY);
    trophy->setScale(kTrophyScale);
    addChild(trophy);
    setShown(mRankBM3, false);
    setShown(mLabelRank3, false);
}

void VeskLeaguePlayerOne::onButtonRecordClicked()
{
    if (owner)
        owner->onButtonRecordClicked(JsonView(mEntry)("id").id(), mEntry);
}

void VeskLeaguePlayerOne::onButtonAttackClicked()
{
    // The owner is a weak pointer: without a page the click does nothing.
    if (owner)
        owner->onButtonAttackClicked(mEntry);
}
