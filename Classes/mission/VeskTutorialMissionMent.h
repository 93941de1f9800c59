#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"

#include <pugixml.hpp>

class KvUIComp;
class VeskModalLayer;

/// The tutorial guide's speech bubble: covers the screen, and turns a page at each touch. A popup that is added to it,
/// or that it keeps above itself, gets the touches for as long as it is open.
class VeskTutorialMissionMent : public Layer
{
public:
    /// The events that the delegator is told.
    static constexpr int kShown = 101, kGone = 102;

    VeskTutorialMissionMent();

    void setGuideMentNode(const pugi::xml_node& scene);
    void setEventDelegator(KvUIComp* decoration);
    KvUIComp* getEventDelegator() const;
    /// Moves itself above the popups, except those that the player must see first.
    void reorderZOrder(float dt = 0);
    /// Before it goes: the popups on it stay on the scene.
    void handOverPopups();

    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;
    void setParent(Node* parent) override;
    using Layer::addChild;
    void addChild(Node* child, int z, int tag) override;
    /// The back key comes as a call without a touch.
    bool touchBegan(Touch* touch) override;

private:
    void onUpdate(float dt);
    /// Leaves what the arrow points at in sight.
    void arrange();
    std::vector<Ref<VeskModalLayer>> popups() const;
    bool liesBeneathPopup() const;

    Weak<KvUIComp> mDelegator;
    Ref<Label> mMessageLabel, mGuideMent, mHeroName;
    Ref<Node> mGuideNode, mBehindSpeaker, mBehindSpeech;
    std::string mArrangement;
    Ref<NinePatch> mMessageFrame;
    Ref<Sprite> mSpeaker;
};
