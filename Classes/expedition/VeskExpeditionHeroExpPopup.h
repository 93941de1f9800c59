#pragma once

#include "bases/ResultPopup.h"
#include "expedition/ExpeditionRules.h"
#include "hero/HeroBadge.h"

/// The experience that each hero has won on the expedition; the notices follow it.
class VeskExpeditionHeroExpPopup : public ResultPopup
{
public:
    VeskExpeditionHeroExpPopup() : ResultPopup(tags::VeskExpeditionHeroExpPopup) {}

    void bind(Binder& layout) override;

private:
    struct Row {
        void show(const JsonView& result) const;

        float place = 0;
        Ref<Node> node, booster, heldBar, gainBar;
        Ref<Label> gain;
        HeroBadge badge;
    };

    void fill() override;

    std::array<Row, expedition::kMostHeroes> mRows;
};
