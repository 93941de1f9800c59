/*
 * Fills a compact hero card from a JSON record and switches it between a basic, a stats and a tron
 * view. The record comes from the place noted by setSource or straight from the caller; once the
 * texts, talents and trons are set, the view is applied last, because it decides on a sign by
 * whether its text is empty. Cards are kept and move between lists, so entering the stage brings
 * the "new" tag, the view and the reserve toggle up to date again. Clicks go out through the
 * handlers that the current list has set.
 */
#include "hero/VeskHeroOneSmall.h"

#include "bases/Bars.h"
#include "bases/Fill.h"
#include "bases/TaggedParts.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"
#include "hero/HeroBadge.h"
#include "kv/KvTween.h"
#include "kv/KvUICore.h"
#include "kv/Popup2Full.h"

namespace
{
constexpr const char* kDontAskSetting = "inactivate_hero_ask_option";
// The order is that of mStats. The names also form the member names in bind: "Attack" binds
// mAttackIcon and mAttack.
constexpr const char* kStatNames[] = {"Leadership", "Attack", "Defence", "Politics"};
constexpr int kOverlayTag = 1;
constexpr float kRevealStep = 0.05f, kRevealSeconds = 0.3f;

void reveal(Node* group)
{
    // A card may have left its list in the middle of an earlier flicker.
    for (Node* line : group->children())
        line->setVisible(true);
    group->setVisible(true);
    KvTween::UpdateItemNode(group, kRevealStep, kRevealSeconds);
}
} // namespace

void confirmReserve(const Callback<>& confirmed)
{
    // A stored non-zero setting confirms at once. If no dialog comes up, `confirmed` isn't called.
    if (settings().number(kDontAskSetting) != 0)
        confirmed();
    else if (Popup2Full* dialog = commonPopup2({.body = term("popup_hero_reserve"), .onButton0 = confirmed}))
        dialog->setDontAsk(kDontAskSetting, term("check_hero_reserve"));
}

void VeskHeroOneSmall::bind(Binder& layout)
{
    BIND(layout, mHeroButton, mItemFrame, mItemFrameDeco, mImage, mLevel, mJob, mName, mRankFlag, mHeroGrade, mExpNode,
         mExpBar, mNewTag, mHeroSpecNode, mLeaderNode, mSpecialAbilityNode, mTronSpecNode, mTutorialTarget,
         mActivateButton, mActiveStatusIcon, mSpecOverlay, mSpecIcons);
    // onEnter and showOverlay use the child with this tag without a null check, so the layout has
    // to have it.
    needTagged(layout, mSpecOverlay, {kOverlayTag});
    for (size_t i = 0; i < mStats.size(); ++i) {
        layout.member(format("m%sIcon", kStatNames[i]), mStats[i].icon);
        layout.member(format("m%s", kStatNames[i]), mStats[i].value);
    }
    mStatus.bind(layout);
    mAbility.bind(layout, "mAbility");
    mSpecial.bind(layout, "mSpecial");
    mLeader.bind(layout, "mLeader");
    mSupport.bind(layout, "Sa", "SA");
    mBattle.bind(layout, "Ta", "TA");
    layout.button("onHeroButtonClicked", this, &VeskHeroOneSmall::onHeroButtonClicked);
    layout.button("onActivateButtonClicked", this, &VeskHeroOneSmall::onActivateButtonClicked);
}

void VeskHeroOneSmall::onEnter()
{
    CachedCard::onEnter();
    mSpecOverlay->childByTag(kOverlayTag)->setColor(KvUICore::getPrimaryColor());
    // A kept card may return with the overlay still up. Hidden here, it is revealed afresh by
    // updateViewMode if the view needs it.
    mSpecOverlay->setVisible(false);
    // The exchange stands first so that forcedRefresh is cleared even when needsRefresh alone
    // would have led to the update.
    if (std::exchange(forcedRefresh, false) || needsRefresh)
        updateData();
    updateNewTag();
    // Needed even without a refresh, since setViewMode merely stores the mode while the card is
    // off stage.
    updateViewMode();
    updateActivateButton();
    KvUICore::cook(kView, this);
}

void VeskHeroOneSmall::onExit()
{
    KvUICore::leave(kView, this);
    CachedCard::onExit();
}

// Loads nothing by itself. Call it before `updateData()` and setHandlers, which both read the
// record through storedRecord.
void VeskHeroOneSmall::setSource(DataType type, int index)
{
    mDataType = type;
    mIndex = index;
}

void VeskHeroOneSmall::setHandlers(const Handler& tapped, const Handler& toggled)
{
    mTapped = tapped;
    mToggled = toggled;
    updateActivateButton();
}

JsonView VeskHeroOneSmall::storedRecord() const
{
    // Only own heroes and commanders use mIndex. The fleet list may be a list or an object keyed
    // by slot, so index 2 reads either element 2 or "slot_2". The hero then lies under hero_info
    // or, without that key, is the entry itself.
    if (mDataType == kOwnHero)
        return heroAt(mIndex);
    if (mDataType == kGovernor)
        return store("C02110.planet_info.hero_info");
    const JsonView fleets = store("C05100.fleet_list");
    const JsonView fleet = fleets.isList() ? fleets.at(mIndex) : fleets.at(format("slot_%d", mIndex));
    return fleet.has("hero_info") ? fleet.at("hero_info") : fleet;
}

// --- The record ---

void VeskHeroOneSmall::updateData()
{
    updateData(storedRecord());
}

void VeskHeroOneSmall::updateData(const JsonView& hero)
{
    // Without an id the card keeps all that it showed before, mHeroID included.
    if (!hero("id").exists())
        return;
    mHeroID = hero("id").id();
    setPortrait(mImage, hero);
    mName->setText(heroName(hero));
    mJob->setText(Terms::getHeroJobName(hero("job").text()));
    setText(mLevel, hero("level.cur").text());
    mHeroGrade->setImage(heroGradeIcon(hero("grade").integer()));
    mStats[0].value->setText(number_format(hero("leadership").number()));
    // Leadership has taken slot 0 with a number format of its own, so att, def and gov go to slots
    // 1, 2 and 3.
    for (size_t i = 1; const char* field : {"att", "def", "gov"})
        mStats[i++].value->setText(hero(field).text());
    const HeroExperience experience(hero);
    setBar(mExpBar, experience.progress, experience.span);

    const HeroStatus status = heroStatus(hero);
    // This overrules setVisibleFrame, so a host that wants the frame otherwise has to call that
    // after the update.
    mItemFrameDeco->setVisible(isOnDuty(status));
    mRankFlag->setImage(dutyFlag(status));
    mStatus.show(status);

    showTalents(hero);
    showTrons(hero);
    showSpecialty(static_cast<Specialty>(hero("special").integer()));
    updateNewTag();
    updateViewMode();
}

void VeskHeroOneSmall::updateNewTag()
{
    // mNewHeroID is shared by all cards and can change while this one is off stage, which is why
    // onEnter calls this too.
    mNewTag->setVisible(mNewHeroID != 0 && mNewHeroID == mHeroID);
}

void VeskHeroOneSmall::Talent::bind(Binder& layout, const std::string& name)
{
    layout.member(name, text);
    layout.member(name + "Icon", icon);
    layout.member(name + "Icon2", icon2);
}

// An empty line hides both signs. updateViewMode may afterwards switch `icon` again, but it leaves
// `icon2` as set here.
void VeskHeroOneSmall::Talent::show(const std::string& image, const std::string& line) const
{
    text->setText(line);
    for (Sprite* sign : {icon, icon2}) {
        sign->setImage(image);
        sign->setVisible(!line.empty());
    }
}

void VeskHeroOneSmall::showTalents(const JsonView& hero)
{
    const int skill = hero("skill_id").integer(), leader = hero("leader_id").integer();
    mAbility.show(Terms::getAbilityTypeIconPath(hero("job").integer()), heroAbilityLine(hero, hero("effect").number()));
    // Id 0 means no skill: the empty line makes show hide the signs. The leader skill below works
    // alike and hides its whole node as well.
    mSpecial.show(Terms::getSkillTypeIconPath(skill), skill ? heroSkillLine(skill, hero("skill_level").integer()) : "");
    mLeader.show(Terms::getLeaderTypeIconPath(leader),
                 leader ? heroLeaderLine(leader, hero("leader_level").integer()) : "");
    mLeaderNode->setVisible(leader != 0);
}

void VeskHeroOneSmall::showSpecialty(Specialty specialty)
{
    // Parts that don't match are set back to white, or a reused card would keep the tint of its
    // previous hero.
    const auto tint = [specialty](Specialty line, std::initializer_list<Node*> nodes) {
        for (Node* node : nodes)
            node->setColor(line == specialty ? kSpecialtyColor : kWhite);
    };
    // Counts up from Leadership in step with mStats, so the four stats must follow one another in
    // Specialty in that same order.
    for (int line = static_cast<int>(Specialty::Leadership); const Stat& stat : mStats)
        tint(static_cast<Specialty>(line++), {stat.icon, stat.value});
    tint(Specialty::Ability, {mAbility.text, mAbility.icon, mAbility.icon2});
    tint(Specialty::Skill, {mSpecial.text, mSpecial.icon, mSpecial.icon2});
}

// --- Trons ---

void VeskHeroOneSmall::TronSlot::bind(Binder& layout, const std::string& kind, const std::string& capitals)
{
    // With kind "Sa" the first round binds mTronSaImg and mExterSaImg to copy 0, the second the
    // Img2 pair to copy 1.
    for (size_t copy = 0; const char* ending : {"Img", "Img2"}) {
        layout.member("mTron" + kind + ending, trons[copy]);
        layout.member("mExter" + kind + ending, exters[copy++]);
    }
    layout.member("m" + capitals + "Node", group);
    layout.member("m" + capitals + "Empty", emptyNote);
    lines.bind(layout, 0, "m" + capitals);
}

void VeskHeroOneSmall::TronSlot::showPictures(const std::string& tron, const std::string& exter) const
{
    for (Sprite* sprite : trons)
        sprite->setImage(tron);
    for (Sprite* sprite : exters)
        sprite->setImage(exter);
}

void VeskHeroOneSmall::TronSlot::clear(const char* emptyPicture) const
{
    showPictures(emptyPicture, Terms::getExterImageSmallPath(0, 0));
    group->setVisible(false);
    emptyNote->setVisible(true);
}

void VeskHeroOneSmall::TronSlot::show(const Tron& tron) const
{
    showPictures(Terms::getTronImageTinyPath(tron.grade, tron.type),
                 Terms::getExterImageSmallPath(tron.exter.grade, tron.exter.type));
    group->setVisible(true);
    emptyNote->setVisible(false);
    lines.show(tronLines(tron, tron.exter));
}

void VeskHeroOneSmall::showTrons(const JsonView& hero)
{
    // Both slots are emptied first, because the loop touches a slot only if it finds a tron for
    // it. Records whose assign isn't above 0 are passed over; of two trons of one kind the later
    // stays.
    mSupport.clear(kEmptySupportSlot);
    mBattle.clear(kEmptyBattleSlot);
    for (const JsonView record : hero("tron"))
        if (const Tron tron(record); tron.assign > 0)
            (tron.isSupport() ? mSupport : mBattle).show(tron);
}

// --- Views ---

void VeskHeroOneSmall::setViewMode(int mode)
{
    mViewMode = mode;
    if (isRunning())
        updateViewMode();
}

void VeskHeroOneSmall::updateViewMode()
{
    setShown({mExpNode, mName, mJob, mSpecIcons}, mViewMode == kBasic);
    setShown({mSupport.trons[0], mBattle.trons[0]}, mViewMode != kStats);
    setShown(mAbility.icon, mViewMode != kTrons);
    // The text test keeps the view from bringing back a sign that Talent::show has hidden for want
    // of a skill.
    setShown(mSpecial.icon, mViewMode != kTrons && !mSpecial.text->text().empty());
    // All three groups are hidden before the chosen ones are revealed, so going from stats to
    // trons leaves no stats behind.
    for (Node* figures : {mHeroSpecNode, mSpecialAbilityNode, mTronSpecNode})
        figures->setVisible(false);

    if (mViewMode == kBasic) {
        if (mSpecOverlay->isVisible())
            KvTween::HideOverlay(mSpecOverlay, kRevealStep, kRevealSeconds);
    } else if (mViewMode == kStats) {
        reveal(mHeroSpecNode);
        reveal(mSpecialAbilityNode);
        showOverlay();
    } else if (mViewMode == kTrons) {
        reveal(mTronSpecNode);
        showOverlay();
    }
}

void VeskHeroOneSmall::showOverlay()
{
    Node* shade = mSpecOverlay->childByTag(kOverlayTag);
    // Whatever still runs on the shade is stopped and its opacity restored, so a quick change of
    // views can't leave it half faded. Between stats and trons the overlay stays up and isn't
    // revealed again.
    shade->stopAllActions();
    shade->setOpacity(255);
    if (!mSpecOverlay->isVisible())
        reveal(mSpecOverlay);
}

// --- Buttons ---

void VeskHeroOneSmall::updateActivateButton()
{
    // Goes by the stored record, even if the card was filled from another one. The icon shows what
    // a press would do: a hero in reserve gets the activate picture, a ready one the inactivate
    // picture.
    const HeroStatus status = heroStatus(storedRecord());
    const bool offered = mToggled && (status == HeroStatus::Ready || status == HeroStatus::Reserve);
    setOffered(mActivateButton, offered);
    mActiveStatusIcon->setVisible(offered);
    if (offered)
        mActiveStatusIcon->setImage(status == HeroStatus::Reserve ? "img/icon/i-hero-activate.png"
                                                                  : "img/icon/i-hero-inactivate.png");
}

void VeskHeroOneSmall::onHeroButtonClicked()
{
    mTapped(mIndex);
}

void VeskHeroOneSmall::onActivateButtonClicked()
{
    // Bringing a hero back from the reserve happens at once; only the way into it passes through
    // the question.
    if (heroStatus(storedRecord()) == HeroStatus::Reserve)
        toggleHero();
    else
        confirmReserve({this, &VeskHeroOneSmall::toggleHero});
}
