#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "friends/Acquaintance.h"
#include "hero/HeroBadge.h"

#include <optional>

class VeskFriendPopupKakaoList;

/// The player picks the hero who brings a gift to one friend, or to all of them.
class VeskFriendPopupGiftPopup : public Popup
{
public:
    /// The id of the hero who was picked last, in the store.
    static constexpr const char* kRememberedHero = "gift_hero";

    VeskFriendPopupGiftPopup() : Popup(tags::VeskFriendPopupGiftPopup) {}

    // Set before it enters.
    Weak<VeskFriendPopupKakaoList> list;
    std::optional<Acquaintance> receiver; ///< none: all friends

    void bind(Binder& layout) override;

private:
    using Self = VeskFriendPopupGiftPopup;

    void fill() override;
    void appeared() override { heroInfoUpdate(); }
    void onButtonHeroAssignClicked();
    void onButtonConfirmClicked();
    void onButtonCancelClicked() { close(); }
    void showHeroSelect();
    void heroPicked(int heroId);
    void heroInfoUpdate();
    void sendToAll();
    void showResult();
    void nextStep();

    HeroBadge mHero;
    Ref<Label> mMsgTitle, mMsgDesc, mHeroLevel, mHeroExp;
    Ref<Button> mButtonHeroAssign, mButtonConfirm;
};
