#pragma once

#include "training/TrainingPopup.h"
#include "training/skills/TrainingCost.h"

/// Raises an ability, a skill or a unique skill by one level, for gold and an item. The manage screen sends the
/// request.
class LevelUpPopup : public TrainingPopup
{
public:
    /// The next level in words; empty when there is none.
    const std::string& getEffectStr() const { return mEffect; }
    void bind(Binder& layout) override;

protected:
    /// Levels that trons have a share in.
    static constexpr Color kBonusColor{255, 194, 53};

    /// `inventory` is where the info reply has left the player's items.
    LevelUpPopup(int tag, int view, const char* inventory, void (VeskHeroManage::*request)(const std::string& effect));
    /// Confirming takes the items, and a level that is left to reach.
    void showPrice(const TrainingPrice& price, bool hasRoom = true);

    std::string mEffect;
    Ref<Button> mButton0;

private:
    void onButton0Clicked();

    const char* mInventory;
    void (VeskHeroManage::*mRequest)(const std::string& effect);
    Ref<TrainingCost> mCost = create<TrainingCost>();
};
