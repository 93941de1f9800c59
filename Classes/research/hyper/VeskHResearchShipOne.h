#pragma once

#include "research/hyper/HyperCard.h"

#include <array>

/// The card of a hyper ship: the ship table's values until it is developed, the server's from then on.
class VeskHResearchShipOne : public HyperCard
{
public:
    void bind(Binder& layout) override;

protected:
    bool isDeveloped() const override;
    std::string image() const override;
    std::vector<Figure> showValues() override;
    std::string preview(size_t figure, int gain) const override;
    std::string partIcon(int code) const override;

private:
    std::vector<Figure> mRows;
    Ref<Label> mEnergyVal, mSlotVal, mDestroyVal;
};
