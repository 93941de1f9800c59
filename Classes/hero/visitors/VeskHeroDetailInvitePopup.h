#pragma once

#include "bases/Popup.h"
#include "hero/VeskHeroOneLarge.h"

/// A visitor on the large card, with the price: to hire, to send off, or to decide later. Its subject is the position
/// among the visitors.
class VeskHeroDetailInvitePopup : public Popup
{
public:
    VeskHeroDetailInvitePopup() : Popup(tags::VeskHeroDetailInvitePopup, 409) {}
    /// Opens it over the running scene; null when there is no such visitor.
    static VeskHeroDetailInvitePopup* show(int position, bool showsExperience = true);

    void setButton0KCallback(const Callback<>& hire) { mHire = hire; }
    void setButtonRefuseCallback(const Callback<>& refuse) { mRefuse = refuse; }
    void bind(Binder& layout) override;

private:
    void fill() override;
    void onButton0Clicked() { closeThen(mHire); }
    void onButton1Clicked() { close(); }
    void onButtonRefuseClicked() { closeThen(mRefuse); }

    Callback<> mHire, mRefuse;
    Ref<VeskHeroOneLarge> mVeskHeroOneLarge;
    Ref<Label> mHeroMent, mCostNum0;
    Ref<Node> mTooltipNode;
    Ref<Button> mButton0, mButton2;
};
