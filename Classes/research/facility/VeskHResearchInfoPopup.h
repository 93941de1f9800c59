#pragma once

#include "bases/Popup.h"
#include "core/StateWatch.h"
#include "engine/controls/Button.h"
#include "research/PriceTag.h"

#include <pugixml.hpp>

#include <array>

/// Sets up a run of hyper research: how long, aimed at what, at which cost and for how much knowledge.
class VeskHResearchInfoPopup : public Popup
{
public:
    VeskHResearchInfoPopup();

    /// Told the output category and the run's id, after the popup has closed on the player's yes.
    Callback<int, int> start;

    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    pugi::xml_node runAt(int index) const;
    void updateData();
    void showCosts(const pugi::xml_node& run);
    void showYields();
    void onTabClicked(Object* sender);
    void onButtonResearchClicked();
    void onCloseClicked() { close(); }
    void confirmed() { start(mCategory, mRunId); }

    pugi::xml_document mRuns;
    int mTimeEntry = 0, mCategory = 0, mRunId = 0;
    StateWatch mEvent, mNextEvent;
    std::array<Ref<Button>, 3> mTimeTab;
    std::array<Ref<Button>, 4> mOutputTab;
    std::array<PriceTag, 5> mPrices;
    std::array<Ref<Label>, 3> mOutputNum;
    Ref<Node> mDailyEvent;
};
