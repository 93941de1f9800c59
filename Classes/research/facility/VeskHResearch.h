#pragma once

#include "bases/StoredClock.h"
#include "engine/drawing/Sprite.h"
#include "research/facility/HyperPanel.h"
#include "research/facility/KnowledgeGauge.h"

#include <array>

/// The finished hyper facility: its hero, its runs, the knowledge they bring, and the ways to spend that.
class VeskHResearch : public HyperPanel
{
public:
    VeskHResearch();

    /// From the stored state of the facility.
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
    void showKnowledgeEffect();

    void onResearchButtonClicked();
    void onCompleteButtonClicked();
    void onGetButtonClicked() { send("A04306", "hyper_research_finish"); }
    void onHeroButtonClicked();
    template <int Family> void onTechnologyClicked();

    void showHResearchInfoPopup();
    void showHeroSelect();
    void showTechnologyPopup();

    void send(const std::string& id, const std::string& script);
    void send_A04301();
    void send_A04301(float) { send_A04301(); }
    void send_A04312() { send("A04312", "hyper_research_finish2"); }
    void send_A16004(int heroId);
    void onRecvPacket(const Reply& reply);

    int mPendingFamily = -1;
    int64_t mFinishPrice = 0;
    StoredClock mClock;
    std::array<Ref<KnowledgeGauge>, 3> mKnowledge;
    Ref<Button> mResearchButton, mGetButton, mCompleteButton;
    Ref<Node> mHResearchCoreNode, mCompleteButtonNode, mHeroNeeded, mHeroLabel;
    Ref<Sprite> mHeroImage;
    Ref<Label> mHeroEffect, mResearchProgressing, mResearchLeftTime, mCrystalValue, mChinaLimit;
};
