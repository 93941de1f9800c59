/*
 * Shows one league grade with its icons, name and number, a bar for the grade chart and an
 * animated check mark. setXmlNode stores the grade's entry and updateData puts it on screen, on
 * entering the scene or from showOwnGrade. The chart view takes its colour from the stored grade,
 * so the entry has to be set before it. A click opens the league's help at the reward tab for this
 * grade.
 */
#include "league/VeskLeagueGradeOne.h"

#include "data/Terms.h"
#include "engine/drawing/NinePatch.h"
#include "engine/layouts/Layout.h"
#include "kv/KvTween.h"
#include "kv/KvUICore.h"
#include "league/LeagueState.h"
#include "league/VeskLeagueHelpPopup.h"
#include "league/VeskLeagueScene.h"

namespace
{
constexpr int kPatchTag = 1;
constexpr float kGradesOfChart = 11;
constexpr float kDelayPerGrade = 0.1f, kBlinkSeconds = 0.3f;
constexpr float kOpenDelay = 0.3f, kOpenSeconds = 1, kFlipSeconds = 0.5f;
} // namespace

void VeskLeagueGradeOne::bind(Binder& layout)
{
    BIND(layout, mImg, mImgBG, mName, mNo, mDecoContainer, mCheckIconContainer, mCheckIcon, mCheckLabel,
         mCheckContainer, mGroupDiv, mGroupColorRef);
    // Hidden until showDivView or setCheck asks for them.
    setShown({mGroupDiv, mCheckIconContainer, mCheckIcon, mCheckLabel}, false);
    layout.button("onLeagueGradeButtonClicked", this, &VeskLeagueGradeOne::onLeagueGradeButtonClicked);
}

void VeskLeagueGradeOne::onEnter()
{
    Node::onEnter();
    updateData();
}

int VeskLeagueGradeOne::setXmlNode(const pugi::xml_node& entry)
{
    // Only stores the entry; the view changes when updateData next runs.
    mEntry = entry;
    return mGrade = numberOf(entry, "grade");
}

void VeskLeagueGradeOne::showOwnGrade()
{
    enableFocusIconView();
    setXmlNode(VeskLeagueScene::getLeagueXmlNode(LeagueState().grade));
    updateData();
}

void VeskLeagueGradeOne::showDivView()
{
    setShown(mGroupDiv, true);
}

void VeskLeagueGradeOne::setCheck(bool marked)
{
    // The grade's icon goes along with the check mark, so unmarking hides it too.
    setShown({mImg, mCheckIconContainer, mCheckContainer, mCheckIcon, mCheckLabel}, marked);
    if (marked)
        animateCheckd();
}

void VeskLeagueGradeOne::updateData()
{
    setShown(mDecoContainer, !mFocusIconView);
    // Without an entry the texts and icons stay as they are.
    if (!mEntry)
        return;
    setText(mName, mEntry.child_value("name"));
    setText(mNo, mEntry.child_value("grade"));
    setImage(mImg, Terms::getLeagueIconPath(mGrade));
    setImage(mImgBG, Terms::getLeagueIconVectorPath(mGrade));
    // Each grade waits 0.1 seconds longer than the one below it, so grade 5 begins after 0.5 and
    // the grades light up in turn.
    if (!mFocusIconView)
        KvTween::BlinkChildrenShowOnlyVisible(mDecoContainer, static_cast<float>(mGrade) * kDelayPerGrade,
                                              kBlinkSeconds);
}

/// The higher the grade, the fewer empires play in it.
void VeskLeagueGradeOne::enableGradeChartView(float left)
{
    auto* bar = mDecoContainer->childByTag<NinePatch>(kPatchTag);
    if (!bar)
        return;
    // Measured against the width of 11 grades: at a width of 100, a left of 275 gives 1 - 275 /
    // 1100 = 0.75 of the bar's height. Beyond 1100 the share is negative, and the limit below
    // makes it 0.
    const float share = 1 - left / (contentSize().width * kGradesOfChart);
    bar->setPreferredSize({bar->contentSize().width, std::max(share, 0.0f) * bar->contentSize().height});
    // The child tagged with the group's colour code lends its colour; without one, bar and
    // background keep theirs.
    if (const auto* sample = mGroupColorRef->childByTag<Sprite>(KvUICore::getLeagueGroupColorCode(mGrade))) {
        bar->setColor(sample->color());
        mImgBG->setColor(sample->color());
    }
}

void VeskLeagueGradeOne::animateCheckd()
{
    // The movement below repeats forever, so marking the grade again must not add a second one.
    if (std::exchange(mCheckAnimated, true))
        return;
    if (auto* line = mCheckContainer->childByTag<NinePatch>(kPatchTag)) {
        line->setScale(0, 1);
        KvTween::ScaleShowStartNotZeroScale(line, kOpenDelay, kOpenSeconds);
    }
    const Point home = mCheckContainer->position(), edge = home + Point{mCheckContainer->contentSize().width, 0};
    const auto flip = [](float width, Point place) {
        return act::ease(act::together({act::scaleTo(kFlipSeconds, width, 1), act::moveTo(kFlipSeconds, place)}),
                         act::Curve::ExponentialIn);
    };
    // Folds up while moving one width to the right, unfolds on the way back, then folds and
    // unfolds on the spot. Four flips of 0.5 seconds make a round of 2, which ends at home in full
    // width, so the next begins without a jump.
    mCheckContainer->run(act::forever(act::sequence({flip(0, edge), flip(1, home), flip(0, home), flip(1, home)})));
}

void VeskLeagueGradeOne::onLeagueGradeButtonClicked()
{
    VeskLeagueScene::showLeagueHelpPopup(this, VeskLeagueHelpPopup::kRewardTab, mGrade);
}
