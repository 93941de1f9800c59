#pragma once

#include "bases/VeskDailyEvent.h"
#include "core/Countdown.h"
#include "core/StateWatch.h"
#include "kv/ChoiceDialog.h"

/// The two-button dialog: a question with its costs, a countdown, material rows, a "don't ask again" box.
class Popup2Full : public ChoiceDialog
{
public:
    Popup2Full() : ChoiceDialog(tags::Popup2Full, 2201) {}
    /// Cancels, never confirms.
    void backKeyPressed() override;

    void setTimeNum(const std::string& text) { setText(mTimeNum, text); }
    void setTimeLabel(const std::string& text) { setText(mTimeLabel, text); }
    void setButtonMiddleText(const std::string& text) { setTitle(mButtonMiddle, text); }
    void setButtonMiddleCallback(const Callback<>& callback) { setAnswer(kThird, callback); }

    /// How many of an item the player owns, in the first cost line.
    void setCostAndHaveData(const std::string& caption, const std::string& icon, int64_t owned);
    /// Shows it anew each second, and asks for the next day's event when one ends.
    void followPrice(const std::function<int64_t()>& crystals);
    void setLeftTime(int seconds);
    /// A box that remembers its answer under a stored setting.
    void setDontAsk(const std::string& key, const std::string& text);
    void setDailyEventTag(int code);
    void setDailyEventVisible(bool visible);
    /// Two rows: a skill's material, and the one that every skill needs.
    void setSkillLD(int itemId, int count);
    void setTronPart(int partId, int owned, int otherId, int otherOwned);

    void bind(Binder& layout) override;
    void onButton0Clicked() override;

private:
    struct Material {
        int id;
        std::string amount;
        int owned;
    };
    void onButtonMiddleClicked();
    void onDontAskClicked();
    void showLeftTime(int steps);
    bool showMaterials(const Material& first, const Material& second);

    Ref<Button> mButtonMiddle, mDontAsk;
    Ref<Label> mMsgEtc, mTimeNum, mTimeLabel, mDontAskText;
    std::array<Ref<Sprite>, 2> mImg;
    std::array<Ref<Label>, 2> mName, mNum, mOwn, mOwnLabel;
    Ref<Node> mDontAskNode;
    Ref<Sprite> mCheckedIcon;
    Ref<VeskDailyEvent> mDailyEvent;
    std::string mDontAskKey;
    Ref<Countdown> mLeftTime;
    StoredClock mPriceClock;
    StateWatch mNextEvent;
};
