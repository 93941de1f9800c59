#pragma once

#include "engine/drawing/SpriteBatch.h"

#include <array>

/// One streak of light; places are relative to the centre of the screen.
struct KvScreenEffectLine {
    Sprite* sprite = nullptr; // the batch owns it
    Point start;
    float angle = 0; // radians
    float travelSpeed = 0, ownSpeed = 0;
    float opacity = 0, elapsed = 0;
};

/// A flight through space: streaks shoot outward from the centre of the screen. One serves all screens in turn.
class KvScreenEffectSpace : public Object
{
public:
    ~KvScreenEffectSpace() override;
    /// Also ends the streak mode.
    static KvScreenEffectSpace* getInstance();

    void setRootNode(Node* node);
    void removeRootNode();
    void playEffect();
    void stopEffect();
    /// The streaks take the new speed on gradually.
    void adjustSpeed(float target) { mTargetSpeed = target; }
    float currentSpeed() const { return mSpeed; }

    virtual void update(float dt);
    virtual void cookEffect();
    virtual void resetLine(KvScreenEffectLine& line);
    static float calRadian(float x1, float y1, float x2, float y2) { return std::atan2(y2 - y1, x2 - x1); }

    /// 1: all streaks fly to the left.
    int streakMode = 0;

private:
    void advance(KvScreenEffectLine& line, float dt);

    float mSpeed = 10, mTargetSpeed = 10;
    Ref<Scheduler> mScheduler;
    Ref<SpriteBatch> mBatch;
    std::array<KvScreenEffectLine, 60> mLines;
};
