/*
 * Fills the card of one star system from its data entry. setSystem only stores the record and the
 * callback; labels, overlays and gauges are set when the card enters the stage, so the data has to
 * be given before that. While the system is counting, a clock rewrites the second line, and a tap
 * hands the system's id to the callback.
 */
#include "system/own/VeskSystemOne.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/controls/Touches.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr Color kLockedColor{200, 54, 54}, kReadyColor{255, 255, 255}, kActiveColor{255, 221, 0},
    kIdleColor{160, 160, 160};
} // namespace

void VeskSystemOne::bind(Binder& layout)
{
    BIND(layout, mBeforeOverlay, mReadyOverlay, mContentsNode, mUpgrade, mImage, mDesc0, mDesc1, mName, mLevel,
         mLevelLabel);
    mModules.bind(layout);
    layout.button("onSystemButtonClicked", this, &VeskSystemOne::onSystemButtonClicked);
}

void VeskSystemOne::setSystem(const pugi::xml_node& data, const Callback<int>& chosen)
{
    mSystem = SystemRecord::of(data);
    mChosen = chosen;
}

void VeskSystemOne::onEnter()
{
    Node::onEnter();
    updateData();
}

void VeskSystemOne::updateData()
{
    // A locked system counts as not built, so the overlay for unbuilt ones is shown with it too.
    const bool locked = mSystem.isLocked(), built = !locked && mSystem.isBuilt();
    setShown(mContentsNode, !locked);
    setShown(mBeforeOverlay, !built);
    setShown(mReadyOverlay, built && mSystem.status == SystemRecord::kReady);
    setText(mDesc1, "");
    if (locked) {
        setImage(mImage, systemIcon(0));
        showState(term("system_level_limit"), kLockedColor);
        setText(mDesc1, levelText(numberOf(mSystem.data, "limit_lv")));
        // A locked card stops here: name, level, gauges and clock are not touched.
        return;
    }

    setText(mName, textOf(mSystem.data, "name"));
    setImageIfThere(mImage, systemIcon(mSystem.id));
    setText(mLevel, std::to_string(mSystem.level));
    setShown(mLevel, built);
    setShown(mLevelLabel, built);
    if (!built)
        showState(term("system_not_built"), kIdleColor);
    else if (mSystem.status == SystemRecord::kReady)
        showState(term("system_ready_use"), kReadyColor);
    else if (mSystem.status == SystemRecord::kActive)
        showState(term("system_activating"), kActiveColor);
    else if (mSystem.status == SystemRecord::kCooling)
        showState(term("system_cool"), kIdleColor);
    else
        showState("", kIdleColor);
    // The clock's callback writes into mDesc1, which was emptied above, so a system that isn't
    // counting shows no time.
    if (mSystem.isCounting())
        mClock.watch(mSystem.timePath(), {this, &VeskSystemOne::refreshRemainTime});

    mModules.show(mSystem, ModuleGauges::kOnCard);
    // The upgrade mark needs both: all modules in place and a further level to go to.
    setShown(mUpgrade, mSystem.hasAllModules() && mSystem.nextEntry());
}

void VeskSystemOne::showState(const std::string& text, Color color)
{
    mDesc0->setText(text);
    mDesc0->setColor(color);
}

void VeskSystemOne::refreshRemainTime(int seconds)
{
    setText(mDesc1, waitText(seconds));
}

/// Its button is silent, since a locked one makes no sound.
void VeskSystemOne::onSystemButtonClicked()
{
    if (mSystem.isLocked())
        return;
    touches().beforePress(this);
    mChosen(mSystem.id);
}
