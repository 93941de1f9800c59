#pragma once

#include <cstdint>

class Label;
class NinePatch;
class Sprite;

/// Shows a fleet's five stats: as numbers with bars that grow, or as markers that slide along their parents.
class KvCCElementHandlerFleetSpec
{
public:
    /// The figures that fill a gauge: attack, accuracy, durability, range, fire rate.
    static constexpr int64_t mATTD = 5000, mACCD = 300, mDURD = 15000, mRAND = 120, mRATD = 12;

    explicit KvCCElementHandlerFleetSpec(int energy = 1) : mEnergy(energy) {}
    void setEnergy(int energy) { mEnergy = energy; }

    /// `inverted`: lower is better.
    void setSpecValueWithGauge(bool, int value, int64_t max, Label* label, NinePatch* bar, bool inverted) const;
    void setSpecGuideWithGuide(bool, int value, int64_t max, Sprite* marker, bool inverted) const;

    /// `count` is how many ships the value is summed over.
    void setATTSpecValueWithGauge(bool, int value, Label* label, NinePatch* bar, int count) const;
    void setACCSpecValueWithGauge(bool, int value, Label* label, NinePatch* bar) const;
    void setHPSpecValueWithGauge(bool, int value, Label* label, NinePatch* bar, int count) const;
    void setRangeSpecValueWithGauge(bool, int value, Label* label, NinePatch* bar) const;
    void setRateSpecValueWithGauge(bool, int value, Label* label, NinePatch* bar) const;

    void setATTSpecGuideWithGuide(bool, int value, Sprite* marker) const;
    void setACCSpecGuideWithGuide(bool, int value, Sprite* marker) const;
    void setHPSpecGuideWithGuide(bool, int value, Sprite* marker) const;
    void setRangeSpecGuideWithGuide(bool, int value, Sprite* marker) const;
    void setRateSpecGuideWithGuide(bool, int value, Sprite* marker) const;

private:
    int mEnergy;
    float mDuration = 0.5f;
};
