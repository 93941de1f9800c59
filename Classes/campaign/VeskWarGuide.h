#pragma once

#include "core/Popups.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"

namespace pugi
{
class xml_node;
}

/// A story's speaker and words over the whole window; it takes every touch, and each goes one scene on. Layouts
/// "VeskWarGuide", "VeskBreakWarGuide" and "VeskWarGuideAlt".
class VeskWarGuide : public Layer, public HearsBackKey
{
public:
    enum SceneType { kLeftSpeaker = 0, kRightSpeaker = 1, kUnseenSpeaker = 2, kPicture = 10, kNarration = 11 };

    /// A null leaves its part as it is.
    void setGuide(const char* imageKey, const char* name, const char* text);
    /// A scene of "vqdata_scenario.xml"; what it lacks stays as it is.
    void processSceneNode(const pugi::xml_node& scene);
    void setSceneType(int type);
    /// Above all that is on the scene, except errors and offers.
    void reorderZOrder(float dt);

    // A tap goes to the first of these that is set, else to the story of the campaign's point.
    bool zoneMode = false;
    Callback<> raidDetect;
    bool breakMode = false;
    void setTouchCallback(const Callback<>& callback) { mTouchCallback = callback; }
    template <class T, class C> void setTouchCallback(T* target, void (C::*method)())
    {
        setTouchCallback({target, method});
    }

    void bind(Binder& layout) override;
    void onEnter() override;
    void registerTouches() override;
    bool touchBegan(Touch* touch) override;
    void backKeyPressed() override { touchBegan(nullptr); }

private:
    Callback<> mTouchCallback;
    Ref<Sprite> mBG, mHeroImage, mHeroRightImage;
    Ref<Label> mGuideMent, mHeroName;
    Ref<NinePatch> mGuideMentBack, mHeroNameBack;
};
