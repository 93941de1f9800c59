#pragma once

#include "bases/Popup.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

/// Asks whether all upgrades of a hyper technology shall be taken back, and tells what that costs and returns.
class VeskHResearchResetPopup : public Popup
{
public:
    VeskHResearchResetPopup() : Popup(tags::VeskHResearchResetPopup) {}

    void setBodyTitle(const std::string& text);
    void setCost(int64_t crystals);
    void setRetrieval(int itemId, int64_t amount);
    /// `from` is the level of the next upgrade: one more than are done.
    void setFromTo(int from, int to);
    /// Runs after it has closed.
    void setButton0KCallback(const Callback<>& confirm) { mConfirm = confirm; }

    void bind(Binder& layout) override;

private:
    void onButton0Clicked() { closeThen(mConfirm); }
    void onButton1Clicked() { close(); }

    Callback<> mConfirm;
    Ref<Label> mBodyTitle, mFrom, mTo, mRetrievalNum, mCostNum;
    Ref<Sprite> mRetrievalIcon;
};
