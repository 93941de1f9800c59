#pragma once

#include "core/Dialogs.h"
#include "hero/HeroPage.h"

class Popup3Full;
class ScrollView;
class VeskTronPartsOne;

/// The tron parts in the stores: each can be improved or destroyed, singly or all at once.
class VeskTronParts : public HeroPage
{
public:
    VeskTronParts() : HeroPage(0) {}
    void bind(Binder& layout) override;

protected:
    void fill() override { updateTronPartsListData(); }

private:
    enum Amount { kOne, kAll };

    void updateTronPartsListData();
    void onPartsSelected(VeskTronPartsOne* card);
    void showTronPartUpgradeConfirmPopup(int part);
    void showTronPartDestroyConfirmPopup(int part);

    void send_A16105(int part, Amount amount);
    void send_A16114(int part, Amount amount);
    void send_A16103();

    Ref<ScrollView> mScrollView;
    Ref<Node> mMsg;
};
