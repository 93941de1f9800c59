/*
 * Shows a hero's calling at its present level and at the next, with the gain between them, and
 * asks the price of that step. Both columns come from one loop over the same record.
 */
#include "training/skills/VeskHeroAbilityPopup.h"

#include "core/Features.h"
#include "data/DataTrain.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "tron/TronBonus.h"

namespace
{
constexpr int kScreen = 306, kConfirmGuide = 341;
} // namespace

VeskHeroAbilityPopup::VeskHeroAbilityPopup()
    : LevelUpPopup(tags::VeskHeroAbilityPopup, kView, "C16008.inventory", &VeskHeroManage::send_A16009)
{
}

void VeskHeroAbilityPopup::bind(Binder& layout)
{
    LevelUpPopup::bind(layout);
    layout.members("mLevel%d", mLevel);
    layout.members("mLevelDesc%d", mLevelDesc);
    BIND(layout, mGap);
}

void VeskHeroAbilityPopup::updateData()
{
    features::tagForTutorial(mButton0, kScreen, kConfirmGuide, -1);
    const JsonView job = hero().at("job");
    // Levels count from 1 while "num_train" counts from 0, hence the added one.
    const int64_t level = hero().at("num_train").number() + 1, value = hero().at("effect").number();
    const int delta = Terms::getHeroJobData(job.text(), hero().at("grade").integer(), "delta").number();
    // With "num_train" 2, "effect" 10 and a delta of 3, the columns show level 3 with 10 and level
    // 4 with 13. The second pass leaves the next level's words in mEffect, which the request
    // carries, so the order of the steps matters.
    for (int step = 0; step < 2; ++step) {
        mEffect = heroAbilityLine(hero(), value + step * delta);
        setText(mLevel[step], std::to_string(level + step) + " " + term("icon_lv"));
        setText(mLevelDesc[step], mEffect);
        if (wornBonus(hero()).job > 0)
            mLevelDesc[step]->setColor(kBonusColor);
    }
    setText(mGap, format("+ %d", delta));
    const auto spec = [&](const char* field) {
        return DataTrain::getTrainSpec(job.integer(), static_cast<int>(level), field).number();
    };
    showPrice({spec("cost"), spec("need_item"), spec("need_num")});
}
