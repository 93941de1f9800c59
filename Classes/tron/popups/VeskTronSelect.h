#pragma once

#include "bases/ListLoader.h"
#include "bases/Popup.h"
#include "tron/cards/VeskTronOne.h"

#include <array>
#include <map>

class ScrollView;

/// The trons that fit one of a hero's slots. It stays open while the player tries one after the other.
class VeskTronSelect : public Popup
{
public:
    VeskTronSelect();

    /// A `TronSlot`, and the hero's position in the stored list or -1.
    void setSlot(int slotKind, int heroIndex);
    /// Told the id of each tron that is tapped.
    void setSelectTronCallback(const Callback<int64_t>& callback) { mSelect = callback; }
    /// After its close button; any other way out is a cancel.
    void setExitTronCallback(const Callback<>& callback) { mExit = callback; }
    void setCancelTronCallback(const Callback<>& callback) { mCancel = callback; }
    /// Frames one card, or with 0 none.
    void markSelectedID(int64_t id);

    void bind(Binder& layout) override;
    void onExit() override;

protected:
    void fill() override;
    void closed() override { (mClosedByButton ? mExit : mCancel)(); }

private:
    static constexpr int kView = 502;
    static constexpr int kSortButtons = 3;

    int firstSort() const;
    int guideScreen() const;
    std::vector<int> shownTrons() const;
    void updateSortIcon();
    void loadOneTron(int position);
    void finishLoading();
    void placeCards();
    void onSelectTron(VeskTronOne* card);
    template <int button> void onSortClicked();
    void onCloseButtonClicked();

    int mSlotKind = 0, mSortMode = 0;
    int64_t mHeroId = -1;
    bool mClosedByButton = false;
    std::vector<int> mLoading;
    std::map<int, Ref<VeskTronOne>> mCards; // by position in the stored list
    Ref<ListLoader> mLoader = create<ListLoader>();
    Callback<int64_t> mSelect;
    Callback<> mExit, mCancel;

    Ref<ScrollView> mScrollView;
    Ref<Label> mMsg;
    Ref<Button> mCloseButton;
    std::array<Ref<Button>, kSortButtons> mSort;
    std::array<Ref<Node>, kSortButtons> mArrows;
    std::array<Ref<Label>, kSortButtons> mSortLabels;
};
