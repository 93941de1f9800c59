/*
 * Declares the popup that creates a stat programme and then offers to keep or drop it. The
 * handlers change the selection or send the order, updateData() draws through showTabs() and
 * showOutcomes(), and three numbers carry the state between them.
 */
#pragma once

#include "engine/controls/Button.h"
#include "training/stats/StatPopup.h"

/// Draws up a stat programme of a type, whose outcome is rolled by the odds shown; then the player keeps or drops it.
class VeskHeroStatProgramPopup : public StatPopup
{
public:
    VeskHeroStatProgramPopup();

    void setClosedCallback(const Callback<>& callback) { mClosedCallback = callback; }
    void bind(Binder& layout) override;

private:
    static constexpr int kView = 404;

    struct Tab {
        Ref<Button> button;
        Ref<Node> label, arrow, recommended;
    };
    struct Outcome {
        Ref<Node> highlight;
        Ref<Label> percent, effect;
    };

    void refresh() override;
    void closed() override { mClosedCallback(); }
    void updateData() override;
    void showTabs(bool choosing);
    void showOutcomes(const pugi::xml_node& entry);

    template <int type> void onProgramTabClicked();
    void onApplyButtonClicked();
    void onCancelButtonClicked();
    void send_A16016();
    void programCreated();

    // Types run from 1 to 3, and a recommended type of 0 marks no tab. mNeedItem is written by
    // updateData() and read once the programme is created.
    int mSelectedType = 0, mRecommendedType = 0, mNeedItem = 0;
    Callback<> mClosedCallback;

    Ref<Button> mApplyButton, mCancelButton;
    Ref<Label> mTitle, mLD;
    Ref<Sprite> mLDIcon;
    Ref<Node> mApplyArrow, mCostNode, mCostLabel;
    std::array<Tab, StatProgram::kStats> mTabs;
    std::array<Outcome, 3> mOutcomes;
};
