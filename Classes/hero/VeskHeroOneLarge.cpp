/*
 * Draws the large card of a hero, from the own list, from the visitors or from a record handed in.
 * All ways end in showHero, which reads the figures and ids into members first and then fills the
 * parts; the tips, the tron links and the entrance later work from those members, so they need a
 * hero to have been shown. Trons and the unique skill are optional parts of the layout. Own values
 * and tron bonus are kept apart: the main texts show the total, the small ones beside them the
 * bonus alone.
 */
#include "hero/VeskHeroOneLarge.h"

#include "bases/Bars.h"
#include "bases/Fill.h"
#include "core/Format.h"
#include "core/Popups.h"
#include "core/Tooltips.h"
#include "core/Waiting.h"
#include "data/DataLeader.h"
#include "data/DataSkill.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/time/Action.h"
#include "hero/HeroNeeds.h"
#include "kv/KvUICore.h"
#include "kv/KvUIProgressBar.h"
#include "tron/TronRecord.h"

namespace
{
constexpr int kLinkMarkTag = 10, kFaint = 50, kMostTrainings = 20;
constexpr Color kGrey{200, 200, 200};

/// In the order of the specialties.
constexpr struct {
    // The base of three layout names: bind also looks for it with "Icon" and "Plus" added, as in
    // mAttack, mAttackIcon and mAttackPlus.
    const char* member;
    // A pointer to member, so that the loop in updateTronPlus can read a different field for each
    // row.
    int64_t TronBonus::*figure;
} kLines[] = {
    {"mLeadership", &TronBonus::leadership}, {"mAttack", &TronBonus::attack}, {"mDefence", &TronBonus::defence},
    {"mPolitics", &TronBonus::govern},       {"mAbility", &TronBonus::job},   {"mSpecial", &TronBonus::skill},
};
// For the first four specialties, which count from 1; the others have tips of their own.
constexpr const char* kStatTexts[] = {"hero_command", "hero_attack", "hero_defense", "hero_govern"};

// The first step is relative and counts on a white node: 255, 255, 255 turns to 255, 214, 52
// within a second. After two seconds' wait the tint goes back to white outright, so the rounds
// don't drift. It runs until resetHL stops it.
void animateHL(Node* node)
{
    node->run(act::forever(act::sequence({act::tintBy(1, 0, -41, -203), act::wait(2), act::tintTo(1, kWhite)})));
}

// A status without a line of its own gives an empty text, by which showDuty also hides the flag.
// The place in "assign" is stored URL-encoded and is decoded for display.
std::string dutyLine(const JsonView& hero)
{
    const auto at = [&](const char* post) { return term(post) + " - " + Terms::getURLDecode(hero("assign").text()); };
    switch (heroStatus(hero)) {
    case HeroStatus::Ready:
        return term("hero_nojob");
    case HeroStatus::Planet:
        return at("hero_planet");
    case HeroStatus::Fleet:
        return at("hero_fleet");
    case HeroStatus::Research:
        return term("hresearch_hero");
    case HeroStatus::Expedition:
        return term("hero_expedition");
    default:
        return "";
    }
}

/// Where the texts have no tip of their own, the table's description serves.
void explain(Object* button, const std::string& title, const std::string& tip, const std::string& description)
{
    tooltips().addTooltip2(static_cast<Node*>(button), 0, title, Terms::hasTerm(tip) ? term(tip) : description);
}
} // namespace

template <Specialty stat> void VeskHeroOneLarge::onStatTipClicked(Object* sender)
{
    // The same key serves twice: Attack is 2, takes entry 1, "hero_attack", as the title and
    // "tip_hero_attack" as the text. A specialty beyond Govern would run past the table.
    const std::string key = kStatTexts[static_cast<size_t>(stat) - 1];
    tooltips().addTooltip(static_cast<Node*>(sender), 0, term(key), term("tip_" + key));
}

// The button that the tutorial points to. A single support tron is enough for the support slot,
// and so is having no trons at all; the battle slot is chosen only if there are trons and none of
// them is for support.
Button* VeskHeroOneLarge::fittingTronButton() const
{
    for (const JsonView tron : storedTrons())
        if (Tron(tron).isSupport())
            return mSupport.button;
    return storedTrons().empty() ? mSupport.button : mBattle.button;
}

template <int slotKind> void VeskHeroOneLarge::onTronButtonClicked()
{
    // A tap is ignored while a popup is open, so that no second choice starts on top of it.
    if (!popups().hasPopup())
        features::chooseTron(this, slotKind);
}

template <int slotKind> void VeskHeroOneLarge::onTronLinkClicked()
{
    // An id of 0 marks a slot with no tron to open; TronSlot::show disables the link by the same
    // test.
    const Tron& tron = slotKind == kSupportSlot ? mFigures.support : mFigures.battle;
    if (!popups().hasPopup() && tron.id > 0)
        features::openTron(this, static_cast<int>(tron.id));
}

void VeskHeroOneLarge::bind(Binder& layout)
{
    BIND(layout, mImage, mName, mJob, mLevel, mExpBar, mExp, mExpPlus, mDeploy, mHeroGrade, mRankFlag, mSpecContainer,
         mSpecContainer2, mAbilityTrainProgress);
    // These may be missing from a layout. They have to be bound before the tron slots, because
    // whether mTronContainer was found decides if the slots' members are required.
    BIND_OPTIONAL(layout, mTronContainer, mLeaderNode, mLeaderIcon, mLeaderCur);
    for (size_t i = 0; i < mLines.size(); ++i) {
        const std::string name = kLines[i].member;
        layout.member(name, mLines[i].value);
        layout.member(name + "Icon", mLines[i].icon);
        layout.member(name + "Plus", mLines[i].plus);
    }
    const Binder::Need ofTrons = mTronContainer ? Binder::Required : Binder::Optional;
    mSupport.bind(layout, "Sa", ofTrons);
    mBattle.bind(layout, "Ta", ofTrons);
    mStatus.bind(layout);
    mEntrance.bind(layout);

    using Card = VeskHeroOneLarge;
    layout.button("onLeadershipTipButtonClicked", this, &Card::onStatTipClicked<Specialty::Leadership>);
    layout.button("onAttackTipButtonClicked", this, &Card::onStatTipClicked<Specialty::Attack>);
    layout.button("onDefenseTipButtonClicked", this, &Card::onStatTipClicked<Specialty::Defence>);
    layout.button("onPoliticsTipButtonClicked", this, &Card::onStatTipClicked<Specialty::Govern>);
    layout.button("onSkillTipButtonClicked", this, &Card::onSkillTipButtonClicked);
    layout.button("onAbilityTipButtonClicked", this, &Card::onAbilityTipButtonClicked);
    layout.button("onLeaderSkillTipButtonClicked", this, &Card::onLeaderSkillTipButtonClicked);
    layout.button("onTronSaButtonClicked", this, &Card::onTronButtonClicked<kSupportSlot>);
    layout.button("onTronTaButtonClicked", this, &Card::onTronButtonClicked<kBattleSlot>);
    layout.button("onTronSaLinkClicked", this, &Card::onTronLinkClicked<kSupportSlot>);
    layout.button("onTronTaLinkClicked", this, &Card::onTronLinkClicked<kBattleSlot>);
}

void VeskHeroOneLarge::onEnter()
{
    // The card is registered with KvUICore before it is filled, because showHero asks KvUICore for
    // the training bar. onExit undoes the steps in reverse order.
    Layer::onEnter();
    KvUICore::cook(kView, this);
    updateData();
}

void VeskHeroOneLarge::onExit()
{
    KvUICore::leave(kView, this);
    Layer::onExit();
}

// --- The record ---

void VeskHeroOneLarge::updateData()
{
    // The same index means a place among the visitors or in the own list, depending on isVisitor.
    // Without a record the card keeps what it last showed.
    const JsonView hero = isVisitor ? visitorAt(heroIndex) : heroAt(heroIndex);
    if (hero.exists())
        showHero(hero);
}

// For a record that the caller holds. The own values are retaken here, which the version without a
// record leaves to its caller, as VeskHeroManage does.
void VeskHeroOneLarge::updateData(const JsonView& hero)
{
    retakeOwnValues();
    showHero(hero);
}

void VeskHeroOneLarge::showHero(const JsonView& hero)
{
    // Has to come first: the stats, the slots and the bonus texts below are all taken from
    // mFigures.
    mFigures.read(hero);
    mHeroID = hero("id").id();
    mGrade = hero("grade").integer();
    mJobID = hero("job").integer();
    mSkillID = hero("skill_id").integer();
    mLeaderID = hero("leader_id").integer();

    Terms::setHeroImageLarge(mImage, hero("image").integer(), mSkillID);
    mName->setText(heroName(hero));
    mJob->setText(Terms::getHeroJobName(hero("job").text()));
    mLevel->setText(hero("level.cur").text());
    mHeroGrade->setImage(heroGradeIcon(mGrade));
    showStats(hero);
    showExperience(hero);
    showDuty(hero);
    showSpecialty(static_cast<Specialty>(hero("special").integer()));
    if (mTronContainer) {
        mSupport.show(mFigures.support, kEmptySupportSlot);
        mBattle.show(mFigures.battle, kEmptyBattleSlot);
        updateTronPlus();
    }
    // The lookup may give nothing, and the bar is then left alone.
    if (auto* trainings = KvUICore::getUI<KvUIProgressBar>(kView, mAbilityTrainProgress))
        trainings->setProgressValue(static_cast<float>(hero("num_train").integer()), kMostTrainings, 0.3f);
}

void VeskHeroOneLarge::showStats(const JsonView& hero)
{
    // The own values with the trons' bonus already added; ability and skill texts are worked out
    // from these totals too.
    const TronBonus total = mFigures.total();
    line(Specialty::Leadership).value->setText(number_format(total.leadership));
    line(Specialty::Attack).value->setText(std::to_string(total.attack));
    line(Specialty::Defence).value->setText(std::to_string(total.defence));
    line(Specialty::Govern).value->setText(std::to_string(total.govern));
    line(Specialty::Ability).value->setText(heroAbilityLine(hero, total.job));
    line(Specialty::Ability).icon->setImage(Terms::getAbilityTypeIconPath(mJobID));
    line(Specialty::Skill).value->setText(heroSkillLine(mSkillID, static_cast<int>(total.skill)));
    line(Specialty::Skill).icon->setImage(Terms::getSkillTypeIconPath(mSkillID));

    // Without a unique skill the node is hidden, and the icon and text of an earlier hero can stay
    // in it unseen.
    setShown(mLeaderNode, mLeaderID != 0);
    if (mLeaderID == 0)
        return;
    setImage(mLeaderIcon, Terms::getLeaderTypeIconPath(mLeaderID));
    setText(mLeaderCur, heroLeaderLine(mLeaderID, hero("leader_level").integer()));
}

void VeskHeroOneLarge::showExperience(const JsonView& hero)
{
    if (!showsExperience) // otherwise it is as the layout has it
        setShown({mExp, mExpPlus, mExpBar->parent()}, false);
    const HeroExperience experience(hero);
    // Progress and span count within the current level, as HeroExperience works them out: 30 of
    // 120 reads "30/120". Both are filled in even when the parts are hidden.
    setBar(mExpBar, experience.progress, experience.span);
    mExp->setText(std::to_string(experience.progress) + "/" + std::to_string(experience.span));
}

void VeskHeroOneLarge::showDuty(const JsonView& hero)
{
    const HeroStatus status = heroStatus(hero);
    mDeploy->setText(dutyLine(hero));
    mDeploy->setColor(isOnDuty(status) ? kWhite : kGrey);
    mRankFlag->setImage(dutyFlag(status));
    // Reads the text just set, so it must follow setText.
    mRankFlag->setVisible(!mDeploy->text().empty());
    mStatus.show(status);
}

void VeskHeroOneLarge::showSpecialty(Specialty specialty)
{
    // The card is filled again and again, so the highlight of the hero before is cleared on all
    // lines first; otherwise two could blink at once.
    for (const Line& each : mLines) {
        resetHL(each.icon);
        resetHL(each.value);
    }
    // A record without a known specialty, such as 0, gets no highlight, and line() is never asked
    // for a row that doesn't exist.
    if (specialty < Specialty::Leadership || specialty > Specialty::Skill)
        return;
    animateHL(line(specialty).value);
    // The ability's icon keeps its own colours; only its value blinks.
    if (specialty != Specialty::Ability)
        animateHL(line(specialty).icon);
}

// --- Trons ---

void VeskHeroOneLarge::updateTronPlus()
{
    // mLines and kLines run in step, so both need the same length and order. An attack bonus of 12
    // reads "(+12)".
    for (size_t i = 0; i < mLines.size(); ++i)
        mLines[i].plus->setText("(+" + number_format(mFigures.bonus.*kLines[i].figure) + ")");
    mExpPlus->setText("(+" + number_format(mFigures.bonus.experience) + "%)");
}

// Builds the member names from the kind: "Sa" gives mTronSaImg, mExterSaImg and so on.
void VeskHeroOneLarge::TronSlot::bind(Binder& layout, const std::string& kind, Binder::Need need)
{
    layout.member("mTron" + kind + "Img", image, need);
    layout.member("mExter" + kind + "Img", exter, need);
    layout.member("mTron" + kind + "Button", button, need);
    layout.member("mTron" + kind + "Link", link, need);
    layout.member("mTron" + kind + "Name", name, need);
    layout.member("mTron" + kind + "Special", special, need);
}

// An empty slot shows the given picture and no name.
void VeskHeroOneLarge::TronSlot::show(const Tron& tron, const char* emptyPicture) const
{
    image->setImage(tron.exists ? Terms::getTronImageSmallPath(tron.grade, tron.type) : emptyPicture);
    name->setText(tron.exists ? tron.title() : "");
    exter->setImage(Terms::getExterImageSmallPath(tron.exter.grade, tron.exter.type));
    special->setVisible(tron.exter.hasSpecial());
    if (tron.exter.hasSpecial())
        special->setText(Terms::getTronOptionName(tron.exter.special) + " +" + std::to_string(tron.exter.value2));
    link->setEnabled(tron.id > 0);
    // The mark is an unnamed sibling of the link, found by its tag and possibly absent; it fades
    // to 50 of 255 when there is nothing to open.
    if (Node* mark = link->parent()->childByTag(kLinkMarkTag))
        mark->setOpacity(tron.id > 0 ? 255 : kFaint);
}

// --- Tips ---

void VeskHeroOneLarge::onSkillTipButtonClicked(Object* sender)
{
    if (mSkillID == 0)
        return;
    // The level includes the trons' bonus, so the tip describes the same strength as the card.
    const auto effect = [this, level = static_cast<int>(mFigures.total().skill)](const char* part) {
        return DataSkill::getSkillSpec(mSkillID, level, part);
    };
    explain(sender, DataSkill::getSkillNameById(mSkillID), format("tip_heroskill_%d", mSkillID),
            effect("desc1") + " " + effect("desc2"));
}

// If the texts have no tip for this job, the line already on the card serves as the description.
void VeskHeroOneLarge::onAbilityTipButtonClicked(Object* sender)
{
    if (mJobID != 0)
        explain(sender, Terms::getHeroJobName(std::to_string(mJobID)), format("tip_heroabil_%d", mJobID),
                line(Specialty::Ability).value->text());
}

void VeskHeroOneLarge::onLeaderSkillTipButtonClicked(Object* sender)
{
    if (mLeaderID != 0)
        explain(sender, DataLeader::getLeaderNameById(mLeaderID), format("tip_herounique_%d", mLeaderID),
                DataLeader::getLeaderEffectById(mLeaderID));
}

// --- A visitor's entrance ---

void VeskHeroOneLarge::animateHeroIntro(const Callback<>& goOn)
{
    // Kept in a member, because it is needed only after this method has returned. The wait below
    // is timed by HeroEntrance, and mGrade must already be that of the hero shown.
    mAfterIntro = goOn;
    waiting().disableTouchForAWhile(HeroEntrance::kSeconds);
    scheduleOnce(&VeskHeroOneLarge::requestHeroRecruitInfo, HeroEntrance::kGoesOnAfter);
    mEntrance.prepare();
    mEntrance.animate(mGrade);

    const float distance = windowSize().width;
    for (const Node* group : {mSpecContainer, mSpecContainer2}) {
        // Both groups start from the same delay, so they come in side by side. The rows follow
        // each other by 0.1 seconds: below grade 3 the third one sets out after 1.5 seconds and
        // arrives at 1.8.
        float delay = mGrade < 3 ? 1.3f : 2.3f;
        for (Node* row : group->children()) {
            // Such a row isn't at its resting place, and taking its present position for that
            // would leave it displaced for good.
            if (row->hasActions()) // still on its way in
                continue;
            const Point rest = row->position();
            row->setPosition(rest.x + distance, rest.y);
            row->run(act::sequence({act::wait(delay), act::easeOut(act::moveTo(0.3f, rest), 3.4f)}));
            delay += 0.1f;
        }
    }
}

// Accepts null. The actions must stop before the colour is set, or the endless tint would change
// it again; any other action on the node ends with them.
void resetHL(Node* node)
{
    if (!node)
        return;
    node->stopAllActions();
    node->setColor({255, 255, 255});
}
