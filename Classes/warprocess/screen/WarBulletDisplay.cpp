/*
 * Draws the reload row by a fleet and works out from the round how many pips are white. After
 * build the row stays hidden until an update past the reset round. setAdjustment changes the
 * period, while markFired and resetRound set what the next update counts with; before build,
 * update and hide do nothing.
 */
#include "warprocess/screen/WarBulletDisplay.h"

#include "engine/services/Log.h"
#include "warprocess/actors/VeskWarEntityAssetManager.h"

namespace
{
constexpr int kEffectSet = 101;
constexpr int kFaint = 50;
constexpr float kSmallestSigns = 0.8f; // of their size, on the screen
constexpr Point kAboveFleet{0, 135};
constexpr Color kLoaded{255, 255, 255}, kEmpty{148, 1, 5}, kChanged{0, 114, 188};

Sprite* cornerSprite(const std::string& frame, float x)
{
    Sprite* sprite = Sprite::ofFrame(frame);
    sprite->setAnchor(0, 0);
    sprite->setPosition(x, 0);
    return sprite;
}
} // namespace

void WarBulletDisplay::build(int weaponType, int reloadRounds, int startRound)
{
    mReloadRounds = mPeriod = reloadRounds;
    mStartRound = startRound;
    mResetRound = 0;

    SpriteBatch* batch = VeskWarEntityAssetManager::getInstance()->getSpriteBatchNode(kEffectSet);
    mDisplay = cornerSprite(format("bullet_type_%d.png", weaponType >= 1 && weaponType <= 4 ? weaponType : 1), 0);
    mDisplay->setVisible(false);
    batch->addChild(mDisplay);
    float x = mDisplay->contentSize().width;
    for (int i = 0; i < std::min(reloadRounds, kMostPips); ++i) {
        Sprite* pip = cornerSprite(format("bullet_common_%d.png", i % 2), x);
        pip->setOpacity(kFaint);
        mDisplay->addChild(pip, 0, i);
        mPips.emplace_back(pip);
        x += pip->contentSize().width;
    }
    Sprite* cap = cornerSprite("bullet_info_endcap.png", x);
    mDisplay->addChild(cap);
    mWidth = x + cap->contentSize().width;
}

void WarBulletDisplay::setAdjustment(int rounds)
{
    // Summed in 64 bits and clamped, so that a huge adjustment can't overflow and a negative one
    // can't take the period below 0.
    mPeriod = static_cast<int>(std::clamp<int64_t>(int64_t(mReloadRounds) + rounds, 0, INT32_MAX));
    for (size_t i = 0; rounds != 0 && i < mPips.size(); ++i)
        mPips[i]->setColor(i < 2 ? kEmpty : kChanged);
}

void WarBulletDisplay::update(int round, Point fleet)
{
    if (!mDisplay)
        return;
    mDisplay->setScale(mScale);
    mDisplay->setPosition(fleet + kAboveFleet + Point{left(), 0});
    if (round - mResetRound < 1) {
        light(0);
        return;
    }
    mDisplay->setVisible(true);
    mDisplay->setOpacity(round < mStartRound ? kFaint : 255);
    if (round < mStartRound)
        return;
    // With a period of 4 and a start in round 3, round 5 gives 2 and round 7 gives 0. A period of
    // 0 can't be divided by, so the rounds are then simply counted on.
    const int loaded = mPeriod == 0 ? round - mStartRound : (round - mStartRound) % mPeriod;
    if (loaded == 1)
        mFired = false;
    // At 0 the weapon shows as loaded until markFired, then as empty; the mark is dropped again at
    // 1.
    light(loaded == 0 && !mFired ? mReloadRounds : loaded);
}

void WarBulletDisplay::setZoom(float zoom)
{
    // At zoom 0.4 the scale is 0.8 / 0.4 = 2; from zoom 0.8 up it stays 1.
    mScale = std::max(1.0f, kSmallestSigns / zoom);
}

void WarBulletDisplay::light(int loaded)
{
    for (int i = 0; i < static_cast<int>(mPips.size()); ++i) {
        mPips[i]->setOpacity(255);
        // Pips past a shortened period keep the colour that setAdjustment gave them.
        if (i < mPeriod)
            mPips[i]->setColor(i < loaded ? kLoaded : kEmpty);
    }
}

void WarBulletDisplay::hide()
{
    if (mDisplay)
        mDisplay->setVisible(false);
}

void WarBulletDisplay::clear()
{
    if (mDisplay)
        mDisplay->removeFromParent();
    *this = {};
}
