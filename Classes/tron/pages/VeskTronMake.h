#pragma once

#include "hero/HeroPage.h"
#include "tron/TronForecast.h"
#include "tron/cards/VeskTronPartsOne.h"

#include <map>

class ScrollView;

/// The workbench: a core, an optor and a pivot are chosen from the stores, and become a new tron.
class VeskTronMake : public HeroPage
{
public:
    VeskTronMake();
    void bind(Binder& layout) override;

protected:
    void fill() override;
    bool leave() override;

private:
    static constexpr int kView = 503;

    struct Slot {
        Ref<Sprite> image;
        Ref<Label> name;
        Ref<Node> emptyLabel;
        void show(int partId) const;
    };

    template <TronPartKind kind> void onKindClicked() { showKind(kind, kind == mKind && !mAscending); }
    void showKind(TronPartKind kind, bool ascending);
    void updateSortIcon();
    void updateTronPartsListData();

    void onPartsSelected(VeskTronPartsOne* card);
    void moveOnFrom(TronPartKind kind);
    void updateReady();
    void updateForecast();

    void onMakeButtonClicked();
    void send_A16104();
    void showTronMakeResultPopup();

    TronPartKind mKind = kCore;
    bool mAscending = false;
    TronForecast::Parts mChosen{};
    std::map<int, Ref<VeskTronPartsOne>> mCards; // of the kind on show, by position in the inventory

    Ref<ScrollView> mScrollView;
    Ref<Label> mMsg, mLevels, mType, mGrades, mEffect;
    Ref<Button> mMakeButton;
    Ref<Node> mReadyEffectNode, mBackground;
    std::array<Ref<Node>, 4> mSpecNode;
    std::array<Slot, kTronPartKinds> mSlots;
    std::array<Ref<Button>, kTronPartKinds> mSort;
    std::array<Ref<Sprite>, kTronPartKinds> mSortIcon;
};
