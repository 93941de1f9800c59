#pragma once

#include "engine/controls/Button.h"
#include "engine/scene/Layer.h"
#include "hero/HeroBadge.h"

#include <array>

/// One fleet of the stored league formation with its hero, in short or in detail.
class VeskLeagueFormationOne : public Layer
{
public:
    static constexpr int kFleets = 5;
    using Slots = std::array<Ref<VeskLeagueFormationOne>, kFleets>;
    enum Direction { kAwayFromPlayer = 1, kTowardsPlayer = 2 };

    void updateData(int slot, int race, Direction direction);
    void showSummary();
    void showDetail();
    void hideDetailButton();
    /// Where only fleets are shown, an empty slot leaves no trace.
    void hideEmptyNode();

    /// Told its slot when the player taps it.
    Callback<int> onChosen;

    void bind(Binder& layout) override;

private:
    /// Pictures that the summary and the detail both show.
    struct Picture {
        HeroBadge hero;
        Ref<Sprite> ship;
        Ref<Label> name, number;

        void bind(Binder& layout, const std::string& ending);
        void show(const JsonView& fleet, const std::string& shipImage) const;
    };

    void showHeroDetail(const JsonView& fleet);
    void onDetailButtonClicked() { onChosen(mSlot); }

    int mSlot = -1;
    bool mValid = false;
    Picture mSummary, mDetail;
    Ref<Node> mEmptyNode, mSummaryNode, mBasicNode, mDetailNode, mArrow;
    Ref<Button> mDetailButton;
    Ref<Label> mSkillNameDetail, mSkillLevelDetail, mJobDetail;
};

JsonView leagueFleet(int slot);
/// The first fleet that names the formation and its cells; missing when there is none.
JsonView leadingLeagueFleet();
