/*
 * Presents one newly arrived hero in a layout and with a sound chosen by grade. The popup is made
 * by of, given its callbacks and put on the scene by the caller; it stays hidden until appeared
 * has filled it. A tap on the hero leaves by the next callback, the skip button or back key by the
 * other.
 */
#include "hero/recruit/VeskHeroRecruitLargePopup.h"

#include "core/Session.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"

namespace
{
constexpr int kSpecialGrade = 5;

/// How the layout and the fanfare for a hero end.
struct Entrance {
    const char *layout, *sound;
};

// Grade 6 and above gives "6", grade 5 gives "5m" for a master hero and "5" otherwise. Lower
// grades use the layout without a suffix and the sound "sound_newhero_4". The Mirel version
// changes the layout of the highest grades, not their sound.
Entrance entranceOf(const JsonView& hero)
{
    const int grade = hero("grade").integer();
    if (grade > kSpecialGrade)
        return {Session::IsVersionMirel() ? "6_JAP" : "6", "6"};
    if (grade == kSpecialGrade)
        return isMasterHero(hero) ? Entrance{"5m", "5m"} : Entrance{"5", "5"};
    return {"", "4"};
}
} // namespace

VeskHeroRecruitLargePopup* VeskHeroRecruitLargePopup::of(int position)
{
    auto* popup = readLayout<VeskHeroRecruitLargePopup>(
        format("ccb/hero/VeskHeroRecruitLargePopup%s", entranceOf(visitorAt(position)).layout));
    // Set before the popup is shown, since appeared and updateData find the hero by it.
    if (popup)
        popup->subject = position;
    return popup;
}

void VeskHeroRecruitLargePopup::setCallbacks(const Callback<>& next, const Callback<>& skip)
{
    mNext = next;
    mSkip = skip;
}

void VeskHeroRecruitLargePopup::bind(Binder& layout)
{
    BIND(layout, mImage, mHeroGrade, mJob, mName, mSpecialIcon, mSkill, mHeroMent);
    BIND_OPTIONAL(layout, mFaceImage, mNameImage);
    layout.button("onHeroButtonClicked", this, &VeskHeroRecruitLargePopup::onHeroButtonClicked);
    layout.button("onSkipButtonClicked", this, &VeskHeroRecruitLargePopup::onSkipButtonClicked);
}

void VeskHeroRecruitLargePopup::appeared()
{
    // fill has hidden the popup. It becomes visible last, so the unfilled layout isn't seen before
    // the timeline starts.
    updateData();
    runTimeline("show");
    playSound(format("sound_newhero_%s", entranceOf(visitorAt(subject)).sound));
    setVisible(true);
}

void VeskHeroRecruitLargePopup::updateData()
{
    const JsonView hero = visitorAt(subject);
    const int image = hero("image").integer(), skill = hero("skill_id").integer(), grade = hero("grade").integer();
    if (Session::IsVersionMirel()) {
        // The image helpers also return the text for the name. Grades above 5 take the full image,
        // the others the large one.
        mName->setText(grade > kSpecialGrade ? Terms::setHeroImageFullWithoutBack(mImage, image, skill)
                                             : Terms::setHeroImageLargeWithoutBack(mImage, image, skill));
        Terms::setHeroImageFaceWithoutBack(mFaceImage, image, skill);
        Terms::setHeroImageNameWithoutBack(mNameImage, image, skill);
    } else {
        Terms::setHeroImageLargeWithoutBack(mImage, image, skill);
        mName->setText(heroName(hero));
    }
    mJob->setText(Terms::getHeroJobName(hero("job").text()));
    mHeroGrade->setImage(heroGradeIcon(grade));
    mSkill->setText(heroSkillLine(skill, hero("skill_level").integer()));
    mSpecialIcon->setImage(Terms::getSkillTypeIconPath(skill));
    // A hero without a saying leaves the layout's own text in place.
    if (const std::string saying = heroSaying(hero); !saying.empty())
        mHeroMent->setText(saying);
}

void VeskHeroRecruitLargePopup::backKeyPressed()
{
    // Back counts as skip, so it ends the whole series of reveals, not just this hero.
    press(this, "onSkipButtonClicked");
}

void VeskHeroRecruitLargePopup::leave(const Callback<>& then)
{
    // The callback waits for the closing, while the popup vanishes from view at once.
    closeThen(then);
    setVisible(false);
}
