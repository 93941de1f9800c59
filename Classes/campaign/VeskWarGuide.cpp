/*
 * Draws one scene of a story and passes taps on to whoever tells it. `processSceneNode` first
 * shows or hides the parts by the scene's type, then fills in what the scene brings along. A tap
 * changes nothing here directly: it runs a callback or the next step in `explore()`. Once a second
 * the layer also lifts itself above its neighbours on the running scene.
 */
#include "campaign/VeskWarGuide.h"

#include "bases/Fill.h"
#include "campaign/VeskExplore.h"
#include "core/OwnEmpire.h"
#include "core/Tags.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"

namespace
{
const char* textOrNull(const pugi::xml_node& element)
{
    // A missing element gives null, which `setGuide` skips, while an empty one gives "" and is
    // written. `child_value` alone returns "" for both.
    return element ? element.child_value() : nullptr;
}
} // namespace

void VeskWarGuide::bind(Binder& layout)
{
    BIND(layout, mGuideMent, mGuideMentBack, mHeroImage, mHeroRightImage, mHeroName, mHeroNameBack);
    BIND_OPTIONAL(layout, mBG);
}

void VeskWarGuide::onEnter()
{
    Layer::onEnter();
    setTouchEnabled(true);
    schedule(&VeskWarGuide::reorderZOrder, 1);
}

void VeskWarGuide::setGuide(const char* imageKey, const char* name, const char* text)
{
    if (imageKey)
        setImage(mHeroImage, Terms::getNPCMessageImagePath(ownRace(), imageKey));
    if (name)
        setText(mHeroName, name);
    if (text)
        setText(mGuideMent, text);
}

void VeskWarGuide::processSceneNode(const pugi::xml_node& scene)
{
    const int type = numberOf(scene, "type");
    setSceneType(type);
    setImageIfThere(mBG, scene.child_value("bg"));
    if (type == kLeftSpeaker || type == kRightSpeaker)
        setImageIfThere(type == kLeftSpeaker ? mHeroImage : mHeroRightImage, scene.child_value("image"));
    setGuide(nullptr, textOrNull(scene.child("name")), textOrNull(scene.child("ment")));
}

void VeskWarGuide::setSceneType(int type)
{
    // Narration (11) shows the background and the words without a name; a picture (10) shows the
    // background alone. A type that is not listed hides all these parts.
    const bool spoken = type == kLeftSpeaker || type == kRightSpeaker || type == kUnseenSpeaker;
    const bool worded = spoken || type == kNarration;
    setShown(mBG, worded || type == kPicture);
    setShown(mGuideMent, worded);
    setShown(mGuideMentBack, worded);
    setShown(mHeroName, spoken);
    setShown(mHeroNameBack, spoken);
    setShown(mHeroImage, type == kLeftSpeaker);
    setShown(mHeroRightImage, type == kRightSpeaker);
}

void VeskWarGuide::reorderZOrder(float)
{
    if (!isVisible() || !runningScene())
        return;
    // Starts from its own height, so it never sinks. At 5, with others at 5 and 9, it goes to 6
    // and then to 10. A node at the highest int is passed over, as one more would overflow.
    int top = z();
    for (const Ref<Node>& other : runningScene()->children())
        if (other.get() != this && other->tag() != tags::kError && other->tag() != tags::kOffer && other->z() >= top &&
            other->z() < std::numeric_limits<int>::max())
            top = other->z() + 1;
    setZ(top);
}

void VeskWarGuide::registerTouches()
{
    touches().add(this, kBeforeAllTouches - 1, true);
}

// The back key comes here with a null touch, so the touch must not be read.
bool VeskWarGuide::touchBegan(Touch*)
{
    if (zoneMode)
        explore().advanceZoneSceneStep();
    else if (raidDetect)
        raidDetect();
    else if (breakMode)
        explore().advanceBreakScenario();
    else if (mTouchCallback)
        mTouchCallback();
    else
        explore().advanceSceneStep();
    return true;
}
