#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

#include <array>

/// The yield of a chat with the visitors ("C16007"): hero points, an item, or both.
class VeskHeroRecruitPointPopup : public Popup
{
public:
    VeskHeroRecruitPointPopup() : Popup(tags::VeskHeroRecruitPointPopup) {}
    /// `then` follows when it has closed, or at once when it can't open.
    static void show(const Callback<>& then);
    void bind(Binder& layout) override;
    bool holdsNotices() const override { return true; }

private:
    void fill() override;
    void appeared() override;
    void closed() override { mConfirm(); }
    void onConfirmButtonClicked() { close(); }

    Callback<> mConfirm;
    // One gain stands in the first row, two in the other two.
    std::array<Ref<Node>, 3> mItemNode;
    std::array<Ref<Sprite>, 3> mIcon;
    std::array<Ref<Label>, 3> mName, mNum;
    Ref<Label> mTitleText;
    Ref<Button> mConfirmButton;
};
