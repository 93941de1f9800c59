#pragma once

#include "kv/Dialog.h"

/// The base of the dialogs with more than one button: a title, a warning, and what the choice costs.
class ChoiceDialog : public Dialog
{
public:
    void setBodyTitle(const std::string& text) { setText(mBodyTitle, text); }
    void setMessageLabel(const std::string& text) { setText(mMessageLabel, text); }
    /// In red.
    void setAlarmText(const std::string& text);
    void setTitleIcon(const std::string& image);

    void setButton1Text(const std::string& text) { setTitle(mButton1, text); }
    void setButton0Enabled(bool enabled) { setEnabled(mButton0, enabled); }
    void setButton1Enabled(bool enabled) { setEnabled(mButton1, enabled); }
    void setButton1Callback(const Callback<>& callback) { setAnswer(kSecond, callback); }

    void setCostText(const std::string& text) { setText(mCost, text); }
    /// A cost line: slot 0, 1 or 2, in the form for six resources up to 5. The price turns red when the player owns
    /// less; an empty cost leaves its slot free.
    void setCost(int slot, const Cost& cost);
    /// Amounts of 0 stay hidden.
    void setCost6(int64_t gold, int64_t mineral, int64_t crystal, int64_t element1, int64_t element2, int64_t element3);

    void bind(Binder& layout) override;
    void onButton1Clicked();

protected:
    using Dialog::Dialog;
    void appeared() override;
    /// The question stands in the middle until something is shown below it.
    void makeRoomBelow();

    Ref<Label> mBodyTitle, mAlarmText, mCost;
    CostRows mCosts;

private:
    Ref<Label> mMessageLabel;
    Ref<Sprite> mTitleIcon;
    Ref<Button> mButton1;
    Ref<Node> mCostContainer, mQuestion;
    Point mPlaceAbove; ///< the question's, as laid out
};
