#pragma once

#include "core/StoredClock.h"
#include "engine/drawing/Sprite.h"
#include "research/facility/HyperPanel.h"
#include "research/facility/KnowledgeGauge.h"

#include <array>

struct HyperFamily;

/// The finished hyper facility: its hero, its runs, the knowledge they bring, and the ways to spend that.
class VeskHResearch : public HyperPanel
{
public:
    VeskHResearch();

    /// Draws the stored state of the facility.
    void updateData();
    /// `mode` is the output category: 0 for a bit of everything, or one kind of knowledge.
    void send_A04304(int mode, int runId);

    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    void showStep(int step);
    void showHero();
    void refreshTime(int seconds);
    void showKnowledgeEffect(const std::function<int64_t(int kind)>& gain);

    void onResearchButtonClicked();
    void onCompleteButtonClicked();
    void onGetButtonClicked();
    void onHeroButtonClicked();
    template <int Family> void onTechnologyClicked();

    void showHResearchInfoPopup();
    void showHeroSelect();
    void showTechnologyPopup(const HyperFamily& family);

    void send_A04301();
    void collected(float) { send_A04301(); }
    void send_A04312();
    void send_A16004(int heroId);

    StoredClock mClock;
    std::array<Ref<KnowledgeGauge>, 3> mKnowledge;
    Ref<Button> mResearchButton, mGetButton, mCompleteButton;
    Ref<Node> mHResearchCoreNode, mCompleteButtonNode, mHeroNeeded, mHeroLabel;
    Ref<Sprite> mHeroImage;
    Ref<Label> mHeroEffect, mResearchProgressing, mResearchLeftTime, mCrystalValue, mChinaLimit;
};
