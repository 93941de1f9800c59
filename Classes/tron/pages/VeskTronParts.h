#pragma once

#include "core/Dialogs.h"
#include "hero/HeroPage.h"

class Popup3Full;
class Reply;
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
    void showTronPartUpgradeConfirmPopup();
    void showTronPartDestroyConfirmPopup();

    template <Amount amount> void send_A16105()
    {
        sendPart("A16105", "/_content/tron_part_destroy.php", amount, "sound_tronparts_destroy");
    }
    template <Amount amount> void send_A16114()
    {
        sendPart("A16114", "/_content/tron_part_upgrade.php", amount, "sound_tronparts_upgrade");
    }
    void sendPart(const char* id, const char* endpoint, int amount, const char* sound);
    void send_A16103();
    void onRecvPacket(const Reply& reply);

    int mSelectedPartId = 0;
    Ref<ScrollView> mScrollView;
    Ref<Node> mMsg;
};
