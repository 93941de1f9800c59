#pragma once

#include "bases/ListLoader.h"
#include "bases/Popup.h"
#include "core/SharedPopups.h"
#include "engine/controls/ScrollView.h"
#include "hero/VeskHeroOneSmall.h"
#include "hero/roster/HeroSortMenu.h"

#include <array>
#include <map>
#include <vector>

/// Lets the player pick one of the stored heroes ("C16000") for a job elsewhere in the game.
///
///     VeskHeroSelect* popup = sharedPopups().heroSelectPopup(this, kSortByGovern);
///     popup->purpose = VeskHeroSelect::kGovernor;
///     popup->setCurHeroID(governor);
///     popup->setSelectHeroCallback(this, &Planet::assignGovernor); // takes the hero's id, or nothing
class VeskHeroSelect : public Popup
{
public:
    enum Purpose { kFleet, kGovernor, kGift, kHyperResearch, kExpedition, kTransfer };

    VeskHeroSelect();

    /// The cards come a frame after the popup, so the opener has time to say what it wants.
    int purpose = kGovernor;
    void setSortKey(int key) { mSort->setKey(key); }
    /// The hero who holds the job now; 0 for nobody. Said once: the list then takes the room that is left.
    void setCurHeroID(int id);
    /// Up to three heroes, in the slots 0 to 2, who are taken already.
    void setUnableHeroID(int slot, int id);
    bool isSelectableHeroID(int id, HeroStatus status) const;

    /// Runs after the popup has gone, which stays readable meanwhile.
    void setSelectHeroCallback(const Callback<int>& picked) { mPickedId = keepingClosedPopup(picked); }
    template <class T, class C> void setSelectHeroCallback(T* target, void (C::*method)(int))
    {
        setSelectHeroCallback({target, method});
    }
    template <class T, class C> void setSelectHeroCallback(T* target, void (C::*method)())
    {
        setSelectHeroCallback({target, [target, method](int) { (target->*method)(); }});
    }
    /// -1 until a hero was picked.
    int selectedHeroId() const { return mSelectedHeroId; }

    void bind(Binder& layout) override;
    void onExit() override;

private:
    static constexpr int kView = 407;

    void fill() override;
    std::vector<int> selectableHeroes() const;
    void loadHeroes(float dt);
    void loadOneHero(int place);
    void arrangeCards();
    void sorted();
    void setViewMode(int mode);
    template <int mode> void onModeClicked() { setViewMode(mode); }
    void onSelectHero(int index);
    void onCloseClicked() { removeFromParent(); }

    int mViewMode = VeskHeroOneSmall::kBasic;
    int mCurHeroId = 0, mSelectedHeroId = -1;
    std::array<int, 3> mUnableHeroIds{};
    Callback<int> mPickedId;
    std::vector<int> mListIndexes;
    std::map<int, Ref<VeskHeroOneSmall>> mHeroCards;
    Ref<ListLoader> mLoader;
    Ref<HeroSortMenu> mSort;

    Ref<ScrollView> mScrollView;
    Ref<VeskHeroOneSmall> mCurHero;
    Ref<Node> mMountMark, mMsgEmpty;
    std::array<Ref<Button>, VeskHeroOneSmall::kViewModes> mMode;
};
