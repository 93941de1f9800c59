#pragma once

#include "core/VeskDailyEvent.h"
#include "kv/Dialog.h"

/// The two-button dialog: a question with its costs, a countdown, material rows, a "don't ask again" box.
class Popup2Full : public Dialog
{
public:
    static constexpr int kTag = 23;
    Popup2Full() : Dialog(kTag, 2201) {}
    void backKeyPressed() override { onButton1Clicked(nullptr, ControlEvent::None); }

    void setTimeNum(const std::string& text) { setText(mTimeNum, text); }
    void setTimeLabel(const std::string& text) { setText(mTimeLabel, text); }
    void setButtonMiddleText(const std::string& text) { setTitle(mButtonMiddle, text); }
    void setButton0Enabled(bool enabled);
    void setButton1Enabled(bool enabled);
    template <class T, class C> void setButtonMiddleCallback(T* target, void (C::*method)())
    {
        answer(kThird).set(Callback<>(target, method));
    }
    template <class T, class C> void setButtonMiddleCallback(T* target, void (C::*method)(Node*, int))
    {
        answer(kThird).set(Callback<Node*, int>(target, method));
    }

    /// How many of an item the player owns, in the first cost line.
    void setCostAndHaveData(const std::string& caption, const std::string& icon, int64_t owned);
    void setLeftTime(int seconds);
    /// A box that remembers its answer under a stored setting.
    void setDontAsk(const std::string& key, const std::string& text);
    void setDailyEventTag(int code);
    void setDailyEventVisible(bool visible);
    /// Two rows: a skill's material, and the one that every skill needs.
    void setSkillLD(int itemId, int count);
    void setTronPart(int partId, int owned, int otherId, int otherOwned);

    void bind(Binder& layout) override;
    void onEnter() override;

protected:
    void fill() override;

private:
    struct Material {
        int id;
        std::string amount;
        int owned;
    };
    void onButtonMiddleClicked(Object* sender, ControlEvent event);
    void onDontAskClicked(Object* sender, ControlEvent event);
    void refreshLeftTime(float dt);
    bool showMaterials(const Material& first, const Material& second);

    Ref<Button> mButtonMiddle, mDontAsk;
    Ref<Label> mTimeNum, mTimeLabel, mDontAskText;
    std::array<Ref<Sprite>, 2> mImg;
    std::array<Ref<Label>, 2> mName, mNum, mOwn, mOwnLabel;
    Ref<Node> mDontAskNode;
    Ref<Sprite> mCheckedIcon;
    Ref<VeskDailyEvent> mDailyEvent;
    std::string mDontAskKey;
    int mLeftTime = 0;
};
