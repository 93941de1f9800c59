#pragma once

#include "bases/CostRows.h"
#include "bases/Popup.h"
#include "bases/ResearchGate.h"
#include "engine/controls/Button.h"
#include "system/SystemRecord.h"

/// The question before a star system is built or upgraded: both levels side by side, the costs, the research it needs.
class VeskSystemUpgradeInfoPopup : public Popup
{
public:
    VeskSystemUpgradeInfoPopup() : Popup(tags::VeskSystemUpgradeInfoPopup) {}

    /// `confirmed` runs after it has closed.
    static void show(const SystemRecord& system, const Callback<>& confirmed);
    void bind(Binder& layout) override;

private:
    /// One level with its two effect lines.
    struct Side {
        void show(const pugi::xml_node& entry) const;

        Ref<Label> level, effect, effect2;
    };

    void fill() override;
    void fillCosts(const pugi::xml_node& entry);
    void onUpgradeButtonClicked() { closeThen(mConfirmed); }

    SystemRecord mSystem;
    Callback<> mConfirmed;

    Side mNow, mNext;
    Ref<Label> mTitle;
    Ref<Button> mUpgradeButton;
    CostRows mCosts;
    std::array<Ref<Node>, 5> mItemNode;
    ResearchGate mGate;
};
