/*
 * Plays the alarm for a discovered raid boss as a chain of steps, each started by the end of the
 * one before. The "caution" timeline leads to "boss_appear", that one to the story overlay, and
 * its last page to the raids scene. While the story runs, the overlay calls back into
 * showNextScenario, and sceneIndex remembers the next page.
 */
#include "raid/VeskNpcRaidDetect.h"

#include "bases/Fill.h"
#include "campaign/VeskNpcScene.h"
#include "campaign/VeskWarGuide.h"
#include "core/Popups.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskNpcRaidDetect::bind(Binder& layout)
{
    BIND(layout, mBossName, mBossImg, mBgOverlay);
}

void VeskNpcRaidDetect::onEnter()
{
    VeskModalLayer::onEnter();
    playSound("sound_raid_warning");
    if (raidBossId != -1) {
        setImage(mBossImg, Terms::getNPCBossLargeImgePath(raidBossId));
        setText(mBossName, Terms::getRaidInfoByKey(raidBossId, "name"));
    }
    runTimeline("caution");
    mBgOverlay->stopAllActions();
    // Each round takes 0.9 seconds: 0.6 to fade out and 0.3 to return to full opacity.
    mBgOverlay->run(act::forever(act::sequence({act::fadeTo(0.6f, 0), act::fadeTo(0.3f, 255)})));
}

void VeskNpcRaidDetect::onExit()
{
    VeskSound::getInstance()->nativePlayBGM("sound_bgm", true);
    VeskModalLayer::onExit();
}

void VeskNpcRaidDetect::timelineEnded(const std::string& name)
{
    if (name == "caution") {
        runTimeline("boss_appear");
    } else if (name == "boss_appear") {
        playSound("popup_alienfleetdetected");
        showScenario();
    }
}

void VeskNpcRaidDetect::showScenario()
{
    if (storyOverlay)
        return;
    storyOverlay = readLayout<VeskWarGuide>("ccb/VeskWarGuide");
    if (!storyOverlay)
        return leaveForRaids();
    storyOverlay->raidDetect = {this, &VeskNpcRaidDetect::showNextScenario};
    popups().addPopup(storyOverlay);
    showNextScenario();
}

void VeskNpcRaidDetect::showNextScenario()
{
    if (!storyOverlay)
        return;
    // With two pages, indices 0 and 1 are shown and the third call leaves; with none, the first
    // call leaves at once.
    if (sceneIndex >= Terms::getRaidSceneCount(raidBossId)) {
        // The member is cleared before the overlay goes, so a further call finds null and returns.
        std::exchange(storyOverlay, nullptr)->removeFromParent();
        return leaveForRaids();
    }
    const auto part = [this](const char* key) { return Terms::getRaidScene(raidBossId, key, sceneIndex); };
    const auto orNull = [](const DataText& text) { return text.empty() ? nullptr : text.c_str(); };
    // The texts are temporaries that live until this statement ends, so their pointers must not be
    // kept beyond the call.
    storyOverlay->setGuide(orNull(part("image")), orNull(part("name")), orNull(part("ment")));
    ++sceneIndex;
}

/// Opens the raids in place of the war room and of the campaign's scene beneath it.
void VeskNpcRaidDetect::leaveForRaids()
{
    pushFeatureSceneOverHub("VeskNpcScene", {.mode = VeskNpcScene::kRaids});
}
