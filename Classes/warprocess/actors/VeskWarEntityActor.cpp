/*
 * Plays an actor's effect, a list of sprite and particle pieces, by the war time. The pieces are
 * made ahead, with their start and end times and their actions, and wait off the stage. In each
 * frame a piece is started, placed or cleared as its times demand, and a cleared one does not come
 * back. The pieces hang in batch nodes or beside the actor's node, not under it, so the actor has
 * to remove them itself.
 */
#include "warprocess/actors/VeskWarEntityActor.h"

#include "warprocess/actors/VeskWarEntityAssetManager.h"
#include "warprocess/actors/VeskWarEntityCamera.h"
#include "warprocess/actors/VeskWarEntityManager.h"

namespace
{
using Kind = VeskShotEffectViewData::Kind;

constexpr float kFlattened = 0.62f; // height of a picture that lies on the field's plane
constexpr float kObliqueSkew = 37;
constexpr float kObliqueRotation = 25;

/// Actions and timers hold their node weakly, and the first weak reference to an object allocates.
void readyForStart(Node* piece)
{
    // Taken and dropped at once, so that this allocation falls into the preparation and not into
    // the frame in which the piece starts.
    const Weak<Node> first = piece;
}

float heightOf(const VeskShotEffectViewData& entry)
{
    return entry.isom == -1 ? 1 : kFlattened;
}

std::string frameName(const VeskShotEffectViewData& entry, int number)
{
    // Key "12" and number 3 give "w12_3.png"; numbers start at 1.
    return "w" + entry.key + "_" + std::to_string(number) + ".png";
}
} // namespace

VeskWarEntityCamera* VeskWarEntityActor::camera() const
{
    return manager() ? manager()->getActiveCamera() : nullptr;
}

void VeskWarEntityActor::enterWar()
{
    VeskWarEntityManager* war = VeskWarEntityManager::getInstance();
    // Hiding the node does not hide the pieces, since they are not its children.
    makeEntity()->setVisible(false); // what is seen of it are its pieces
    // Particles are later added to this node's parent, so without a container they do not show.
    if (Node* field = war->getNodeWarContainer())
        field->addChild(getEntity());
    war->addEntityActor(this);
}

void VeskWarEntityActor::cameraFollow(bool on)
{
    // Repeated calls with the same wish are dropped, so each adding is matched by one removal.
    // Without a camera the flag stays as it was, and a later call can still take effect.
    if (!camera() || on == mFollowed)
        return;
    mFollowed = on;
    if (on)
        camera()->addFollowTargetEntity(this);
    else
        camera()->removeFollowTargetEntity(this);
}

void VeskWarEntityActor::clearEntity()
{
    for (VeskShotEffectViewData& entry : mEffect.entries) {
        if (entry.sprite)
            entry.sprite->removeFromParent();
        if (entry.particle)
            entry.particle->removeFromParent();
    }
    mEffect = {};
}

void VeskWarEntityActor::makeEffectPieces(float end)
{
    for (VeskShotEffectViewData& entry : mEffect.entries) {
        // `timerate` is a share of the actor's life: born at 2 with the end at 6, a rate of 0.25
        // starts the piece at 3. The value -1 starts it at birth.
        entry.startTime = mBirth + (entry.timerate == -1 ? 0 : entry.timerate * (end - mBirth));
        if (entry.kind == Kind::Sprite) {
            cookEffectSprite(entry);
            // 8 frames of 0.05 s, looped twice, end 0.8 s after the start; a loop of -1 lasts
            // until the actor's end.
            entry.endTime = entry.loop == -1 ? end : entry.startTime + entry.frame * entry.per * entry.loop;
        } else if (entry.kind == Kind::Particle) {
            cookEffectParticle(entry);
            // A reference into the emitter's settings: an endless emitter (below 0) is itself
            // limited to the actor's life here.
            float& duration = entry.particle->settings().duration;
            if (duration < 0)
                duration = end - mBirth;
            // The emitter stays beyond the actor's end by its own duration: born at 2 with the end
            // at 6, an endless one gets 4 s and is cleared at 10.
            entry.endTime = end + duration;
        }
    }
}

void VeskWarEntityActor::makeVariantPieces(float end, int variant)
{
    // Must come before the pieces are made, or sprites would be created for nothing. A piece of
    // another variant would also never be cleared, and the actor would go through its list in
    // every frame to the end of the battle. Pieces with a negative `def` belong to all variants.
    std::erase_if(mEffect.entries, [&](const auto& entry) { return entry.def >= 0 && entry.def != variant; });
    makeEffectPieces(end);
}

void VeskWarEntityActor::cookEffectSprite(VeskShotEffectViewData& entry)
{
    VeskWarEntityAssetManager::getInstance()->getSpriteBatchNode(entry.batch); // its sheet has the frames
    entry.sprite = Sprite::ofFrame(frameName(entry, 1));
    entry.sprite->setAnchor(0.5f, 0.5f);
    if (entry.scale >= 0)
        entry.sprite->setScale(entry.scale);
    entry.sprite->setVisible(false);
    // The actions are only built here; they run once the piece starts.
    cookEffectActions(entry);
    readyForStart(entry.sprite);
}

void VeskWarEntityActor::cookEffectActions(VeskShotEffectViewData& entry)
{
    auto& [fade, growth, pictures] = entry.actions;
    // An endless loop counts as one pass: 10 frames of 0.1 s fade and grow within 1 s, even if the
    // pictures go on, while a loop of 3 stretches that to 3 s.
    const float length = entry.frame * entry.per * std::max(1, entry.loop);
    if (entry.alphato != -1)
        fade = cookActionEasing(entry.easing, act::fadeTo(length, entry.alphato));
    // The height ends flattened as it began, so a piece on the field's plane keeps its
    // proportions: a `scaleto` of 2 gives 2 by 1.24.
    if (entry.scaleto >= 0)
        growth = cookActionEasing(entry.easing, act::scaleTo(length, entry.scaleto, entry.scaleto * heightOf(entry)));
    // A single picture is already set by the sprite's making.
    if (entry.frame < 2)
        return;
    FrameAnimation animation{.secondsPerFrame = entry.per};
    animation.frames.reserve(entry.frame);
    for (int number = 1; number <= entry.frame; ++number)
        animation.frames.push_back(frameName(entry, number));
    Action* once = act::animate(std::move(animation));
    pictures = entry.loop == -1 ? act::forever(once) : act::repeat(once, entry.loop);
}

void VeskWarEntityActor::cookEffectParticle(VeskShotEffectViewData& entry)
{
    entry.particle = VeskWarEntityAssetManager::getInstance()->makeParticles("particle/p" + entry.key + ".plist");
    entry.particle->reserve();
    readyForStart(entry.particle);
}

void VeskWarEntityActor::cookEffectSpriteAnimation(VeskShotEffectViewData& entry)
{
    Sprite* sprite = entry.sprite;
    if (entry.alpha != -1)
        sprite->setOpacity(entry.alpha);
    // Replaces the even scale given at the making by one flattened for the field's plane. A piece
    // without a scale takes the actor's when it is placed.
    if (entry.scale >= 0)
        sprite->setScale(entry.scale, entry.scale * heightOf(entry));
    if (entry.isom != -1) {
        sprite->setSkewX(kObliqueSkew);
        sprite->setRotation(kObliqueRotation);
    }
    // The actions are moved out of the entry, so they can be run only once; `started` keeps the
    // piece from coming here again.
    for (Ref<Action>& action : entry.actions)
        sprite->run(std::exchange(action, nullptr));
}

void VeskWarEntityActor::setAndRunSpriteAnimation(VeskShotEffectViewData& entry)
{
    // Set even if a particle finds no parent below, so the start is not tried again in later
    // frames.
    entry.started = true;
    if (entry.kind == Kind::Sprite) {
        cookEffectSpriteAnimation(entry);
        VeskWarEntityAssetManager::getInstance()->getSpriteBatchNode(entry.batch)->addChild(entry.sprite);
        entry.sprite->setVisible(true);
        entry.shown = true;
    } else if (entry.kind == Kind::Particle && entry.particle && getEntity() && getEntity()->parent()) {
        getEntity()->parent()->addChild(entry.particle, ZORDER_EFFECT_PARTICLE);
        entry.shown = true;
    }
}

void VeskWarEntityActor::clearEffectAnimation(VeskShotEffectViewData& entry)
{
    entry.cleared = true;
    entry.shown = false;
    if (entry.kind == Kind::Sprite && entry.sprite)
        entry.sprite->removeFromParent();
    else if (entry.particle) {
        entry.particle->stop();
        entry.particle->removeFromParent();
    }
}

bool VeskWarEntityActor::playPiece(VeskShotEffectViewData& entry, float time, int variant)
{
    // Times count from `startTime` inclusive to `endTime` exclusive. For a piece from 3 to 3.8, a
    // frame at 2.9 gives false, one at 3.1 starts it and gives true, and one at 4 clears it.
    if (entry.cleared || time < entry.startTime || (entry.def >= 0 && entry.def != variant))
        return false;
    // The end is tested before the start, so a piece that was skipped whole is cleared without
    // ever being put on the stage.
    if (time >= entry.endTime) // also when one step of a fast replay passes all of it
        clearEffectAnimation(entry);
    else if (!entry.started)
        setAndRunSpriteAnimation(entry);
    return entry.shown;
}

void VeskWarEntityActor::placePieceOnPath(VeskShotEffectViewData& entry, Point offset) const
{
    // With a `posrate` the piece stays at a fixed share of the path: from (0, 0) to (100, 40), 0.5
    // puts it at (50, 20). With -1 it moves along with the actor.
    const Point onPath = entry.posrate == -1 ? mCurrent : mStart + (mTarget - mStart) * entry.posrate;
    placePiece(entry, onPath + offset + entry.offset());
    if (entry.kind == Kind::Particle) {
        // An emitter is turned by the direction in which it throws its particles, not by its node;
        // the actor's scale does not touch it either.
        if (entry.rotsync != 0)
            entry.particle->settings().angle.value = mHeading * entry.rotsync;
        return;
    }
    if (entry.rotsync != 0)
        entry.sprite->setRotation(mHeading * entry.rotsync);
    if (entry.scale == -1)
        entry.sprite->setScale(mScaleX, mScaleY);
}

void VeskWarEntityActor::playPiecesOnPath(float time, int variant)
{
    if (time < mBirth || mPiecesPlayed) // nearly all of a battle's actors, in any frame
        return;
    // Assumed until a piece is found that is not cleared yet; an actor without pieces is done in
    // its first frame.
    mPiecesPlayed = true;
    for (VeskShotEffectViewData& entry : mEffect.entries) {
        if (playPiece(entry, time, variant))
            placePieceOnPath(entry);
        mPiecesPlayed = mPiecesPlayed && entry.cleared;
    }
}

void VeskWarEntityActor::placePieceOn(VeskShotEffectViewData& entry, const VeskWarEntityActor& bearer)
{
    placePiece(entry, bearer.getPositionFollow() + entry.offset());
    // Set in each frame, so the sprite also comes back if its bearer does. Particles are left
    // showing.
    if (entry.sprite)
        entry.sprite->setVisible(bearer.isAlive());
}

float VeskWarEntityActor::headingOf(Point from, Point to)
{
    // Radians to degrees, from -180 to 180: a path from (0, 0) to (0, 10) gives 90. Two equal
    // points give 0.
    return std::atan2(to.y - from.y, to.x - from.x) * 57.29578f;
}

void VeskWarEntityActor::placePiece(VeskShotEffectViewData& entry, Point position)
{
    // Pass only a piece that shows, as its sprite or particle is used untested.
    if (entry.kind == Kind::Sprite)
        entry.sprite->setPosition(position);
    else if (entry.particle->settings().mode == Particles::Mode::Radius)
        entry.particle->setPosition(position);
    else
        entry.particle->settings().sourcePosition = position;
}

Action* VeskWarEntityActor::cookActionEasing(int code, Action* action)
{
    using enum act::Curve;
    // The tens choose the curve and the last digit its ends: 0 for both, 1 for the start, 2 for
    // the finish.
    static const std::map<int, act::Curve> kCurves = {
        {10, ExponentialInOut}, {11, ExponentialIn}, {12, ExponentialOut}, //
        {20, SineInOut},        {21, SineIn},        {22, SineOut},        //
        {40, ElasticInOut},     {41, ElasticIn},     {42, ElasticOut},     //
        {50, BackInOut},        {51, BackIn},        {52, BackOut},
    };
    constexpr std::array kPowers = {act::easeInOut, act::easeIn, act::easeOut}; // 30 to 32
    // Code 31 takes the second entry, `easeIn`, with a power of 3.
    if (code >= 30 && code <= 32)
        return kPowers[code - 30](action, 3);
    const auto curve = kCurves.find(code);
    // An unknown code leaves the action as it is, at an even pace.
    return curve == kCurves.end() ? action : act::ease(action, curve->second);
}
