/*
 * Plays the lights around a hero card as timed actions that run side by side. The card is bound
 * first; prepare then hides the picture and the rays, and animate starts everything at once, with
 * the waits inside the sequences setting the order. Where no entrance is wanted, skip puts the
 * lights out instead.
 */
#include "hero/cards/HeroEntrance.h"

#include "bases/Fill.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"
#include "hero/cards/CardParts.h"
#include "kv/KvTween.h"

using namespace act;

namespace
{
constexpr int kFlashGrade = 3, kRayGrade = 4;

// Old actions are stopped first, or the rest of an earlier entrance would go on changing the same
// node.
void restart(Node* node, int opacity, Action* action)
{
    node->stopAllActions();
    node->setOpacity(opacity);
    node->setVisible(true);
    node->run(action);
}
} // namespace

void HeroEntrance::bind(Binder& layout)
{
    BIND(layout, mImage, mHeroGrade, mLight1, mLight2);
    BIND_OPTIONAL(layout, mLight3Container);
}

void HeroEntrance::prepare() const
{
    mImage->setVisible(false);
    setShown(mLight3Container, false);
}

void HeroEntrance::skip() const
{
    mLight1->setOpacity(0);
    mLight2->setOpacity(0);
    setShown(mLight3Container, false);
}

void HeroEntrance::animate(int grade) const
{
    // The picture turns black at once, fades in as a silhouette within 0.2 s and has its colours
    // after 0.8 s.
    restart(mImage, 0, sequence({tintBy(0, -255, -255, -255), fadeTo(0.2f, 255), tintTo(0.6f, kWhite)}));
    restart(mLight2, 255, fadeTo(1.5f, 0));
    mHeroGrade->setScale(0, 1);
    restart(mHeroGrade, 255, sequence({wait(0.7f), easeOut(scaleTo(0.3f, 1), 3.4f)}));
    // The flash comes on at 0.75 s, holds until 1.05 s and is gone at 1.35 s.
    if (grade >= kFlashGrade)
        restart(mLight1, 0, sequence({wait(0.75f), fadeTo(0, 255), wait(0.3f), fadeTo(0.3f, 0)}));
    else
        mLight1->setVisible(false);
    // Grade 4 gets the pale rays, grade 5 and above the golden ones.
    if (grade >= kRayGrade)
        turnRays(grade > kRayGrade);
}

void HeroEntrance::turnRays(bool golden) const
{
    if (!mLight3Container)
        return;
    mLight3Container->setVisible(true);
    const auto& rays = mLight3Container->children();
    for (float turn = 0; Node * ray : rays) {
        const float step = golden ? 50 : static_cast<float>(360 / rays.size());
        const float angle = step * turn++ + (golden ? step : 2 * step) * KvTween::random();
        ray->setRotation(angle);
        // tintBy is relative, so each ray starts from white; otherwise a second entrance would
        // darken it further. Golden ends at 255, 214, 52.
        ray->setColor(kWhite);
        Action* drift = easeOut(rotateTo(2 + KvTween::random(), angle + 5 + 5 * KvTween::random()), 1.4f);
        restart(ray, 0,
                sequence({golden ? tintBy(0.01f, 0, -41, -203) : tintBy(0.01f, -50, -20, -114), wait(1),
                          fadeTo(0.2f, 255), together({drift, fadeTo(2, 0)})}));
    }
}
