/*
 * Flies streaks of light outward from the middle of the window. Attaching to a root builds the
 * batch if there is none yet and leaves the effect stopped, so playing has to be started after
 * that. From then on each frame eases the shared speed, moves the streaks on and restarts those
 * that have left the window.
 */
#include "kv/KvScreenEffectSpace.h"

#include "engine/scene/Director.h"
#include "kv/KvTween.h"

namespace
{
constexpr const char* kLinePicture = "img/deco/deco-space-line.png";
constexpr float kDegrees = 57.29578f;

Point middleOfWindow()
{
    return {windowSize().width / 2, windowSize().height / 2};
}

// From -reach up to just below reach: a random 0.75 with reach 10 gives 5.
float aroundZero(float reach)
{
    return reach * (2 * KvTween::random() - 1);
}
} // namespace

KvScreenEffectSpace::~KvScreenEffectSpace()
{
    if (mBatch)
        mBatch->removeFromParent();
}

KvScreenEffectSpace* KvScreenEffectSpace::getInstance()
{
    static const auto* instance = new Ref<KvScreenEffectSpace>(create<KvScreenEffectSpace>());
    (*instance)->streakMode = 0;
    return *instance;
}

void KvScreenEffectSpace::setRootNode(Node* node)
{
    removeRootNode();
    cookEffect();
    if (node)
        node->addChild(mBatch);
}

void KvScreenEffectSpace::removeRootNode()
{
    stopEffect();
    if (mBatch)
        mBatch->removeFromParent();
}

void KvScreenEffectSpace::playEffect()
{
    if (!mBatch)
        return;
    if (!mScheduler)
        mScheduler = create<Scheduler>();
    mainScheduler().everyFrame({mScheduler.get(), &Scheduler::tick});
    mScheduler->everyFrame({this, &KvScreenEffectSpace::update});
}

void KvScreenEffectSpace::stopEffect()
{
    if (!mScheduler)
        return;
    mainScheduler().cancelAll(mScheduler);
    mScheduler->cancelAll(this);
}

void KvScreenEffectSpace::cookEffect()
{
    if (mBatch)
        return;
    // The reference held here keeps the batch, and with it the sprites that the lines point to,
    // alive while it has no parent.
    mBatch = create<SpriteBatch>(kLinePicture);
    for (KvScreenEffectLine& line : mLines) {
        line.sprite = create<Sprite>(kLinePicture);
        resetLine(line);
        mBatch->addChild(line.sprite);
    }
}

void KvScreenEffectSpace::resetLine(KvScreenEffectLine& line)
{
    line.elapsed = line.opacity = line.ownSpeed = 0;
    line.travelSpeed = 50 + aroundZero(10);
    line.start = {aroundZero(middleOfWindow().x), aroundZero(middleOfWindow().y)};
    // The far point is twice the start, so the angle is that of the start as seen from the centre:
    // (30, 30) gives 45 degrees, in radians.
    line.angle = calRadian(line.start.x, line.start.y, 2 * line.start.x, 2 * line.start.y);
    line.sprite->setAnchor(0, 0);
    line.sprite->setPosition(line.start);
    if (streakMode != 1)
        line.sprite->setRotation(-kDegrees * line.angle);
    line.sprite->setScale(0, 1);
    line.sprite->setOpacity(0);
}

void KvScreenEffectSpace::update(float dt)
{
    if (!mBatch)
        return;
    const Point middle = middleOfWindow();
    mBatch->setPosition(middle);
    // Closes a hundredth of the gap at each call, whatever `dt` is: from 10 towards 110 the first
    // step gives 11.
    mSpeed += (mTargetSpeed - mSpeed) * 0.01f;
    for (KvScreenEffectLine& line : mLines) {
        const Point at = line.sprite->position();
        if (std::abs(at.x) > middle.x || std::abs(at.y) > middle.y)
            resetLine(line);
        else
            advance(line, dt);
    }
}

void KvScreenEffectSpace::advance(KvScreenEffectLine& line, float dt)
{
    line.ownSpeed += (mSpeed - line.ownSpeed) * 0.5f;
    line.opacity += (255 - line.opacity) * 0.7f;
    line.elapsed += dt;
    line.travelSpeed += (dt * line.ownSpeed) * (dt * line.ownSpeed);

    const Point way = streakMode == 1 ? Point{-20, 0} : Point{std::cos(line.angle), std::sin(line.angle)};
    const Point to = line.start + way * (line.elapsed * line.travelSpeed);
    // The streak is stretched by the length of this frame's step, 50 units giving a scale of 0.5,
    // so the old position has to be read before the new one is set.
    line.sprite->setScale((to - line.sprite->position()).length() * 0.01f, 1);
    line.sprite->setPosition(to);
    line.sprite->setOpacity(static_cast<int>(line.opacity));
}
