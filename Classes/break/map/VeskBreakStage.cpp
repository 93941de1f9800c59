/*
 * Shows one stage of the map and plays its two animations, new stars and the lifting cover. Both
 * are driven by timelineEnded(): the end of a star timeline starts the next star, and the end of
 * "open" makes the stage playable.
 */
#include "break/map/VeskBreakStage.h"

#include "bases/Fill.h"
#include "break/BreakRules.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskBreakStage::bind(Binder& layout)
{
    BIND(layout, mStageButton, mCloseNode, mLink, mName, mImage);
    layout.members("mStar%d", mStar);
    layout.button("onStageButtonClicked", this, &VeskBreakStage::onStageButtonClicked);
}

void VeskBreakStage::setStageXmlNode(const pugi::xml_node& record)
{
    setImageIfThere(mImage, record.child_value("image1"));
    setText(mName, term(format("br_stagename_%d", numberOf(record, "stage_id"))));
}

void VeskBreakStage::setStarNum(int stars)
{
    mStars = stars;
    for (int index = 0; Node * star : mStar)
        setShown(star, index++ < stars);
}

void VeskBreakStage::setOpen(bool open)
{
    mOpen = open;
    setShown(mCloseNode, !open);
    setEnabled(mStageButton, open);
}

void VeskBreakStage::setLinkVisible(bool visible)
{
    setShown(mLink, visible);
}

// When the stars are already lit this only logs, and onStarsShown isn't called.
void VeskBreakStage::reserveStarNum(int stars)
{
    if (mStars >= stars)
        return logLine("reserveStar=%d mStarNum=%d", stars, mStars);
    mReservedStars = stars;
    showNextStar();
}

// The count goes up before the timeline starts, so the first star plays "star0". From 0 to 2
// stars, star0 and star1 play, and the third call tells onStarsShown.
void VeskBreakStage::showNextStar()
{
    if (mStars < std::min(mReservedStars, breaks::kFullStars)) {
        setStarNum(mStars + 1);
        return runTimeline(format("star%d", mStars - 1));
    }
    setStarNum(mReservedStars); // further ones have no timeline
    onStarsShown();
}

void VeskBreakStage::timelineEnded(const std::string& name)
{
    if (name.starts_with("star")) {
        showNextStar();
    } else if (name == "open") {
        setOpen(true);
        onOpened();
    }
}
