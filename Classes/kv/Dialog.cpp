#include "kv/Dialog.h"

#include "core/Format.h"
#include "core/VeskCommon.h"
#include "data/Terms.h"
#include "engine/Layout.h"

namespace
{
constexpr Color kRed{255, 0, 0};
constexpr float kOkBlock = 5;
} // namespace

void setTitle(Button* button, const std::string& text)
{
    if (button)
        button->setTitles(text);
}

void setText(Label* label, const std::string& text)
{
    if (label)
        label->setText(text);
}

void Dialog::bind(Binder& layout)
{
    layout.member("mBackColor", mBackColor);
    layout.member("mClose", mClose);
    layout.member("mBodyText", mBodyText);
    layout.member("mAlarmText", mAlarmText);
    layout.member("mBodyTitle", mBodyTitle);
    layout.member("mMessageLabel", mMessageLabel);
    layout.member("mButton0", mButton0);
    layout.member("mButton1", mButton1);
    layout.member("mCostContainer", mCostContainer);
    layout.member("mCost", mCost);
    layout.members("mCostIcon%d", mCostIcon);
    layout.members("mCostNum%d", mCostNum);
    layout.members("mCostLabel%d", mCostLabel);
    layout.menu("onCloseClicked", this, &Dialog::onCloseClicked);
    layout.button("onButton0Clicked", this, &Dialog::onButton0Clicked);
    layout.button("onButton1Clicked", this, &Dialog::onButton1Clicked);
}

void Dialog::fill()
{
    if (mCost)
        mCost->setVisible(false);
    for (int slot = 0; slot < 3; ++slot) // the others stay as laid out
        showCostSlot(slot, false);
}

void Dialog::appeared()
{
    common().enableTouch();
}

// --- Answers ---

void Dialog::decide(int pressed, Button* button)
{
    if (isClosing())
        return;
    if (button)
        button->setEnabled(false);
    mPressed = pressed;
    close();
}

void Dialog::onCloseClicked(Object*)
{
    if (mClose)
        mClose->setEnabled(false);
    decide(kClose, nullptr);
}

void Dialog::onButton0Clicked(Object*, ControlEvent)
{
    decide(kOk, mButton0);
    scheduleOnce(&Dialog::enableOkAgain, kOkBlock);
}

void Dialog::onButton1Clicked(Object*, ControlEvent)
{
    decide(kSecond, mButton1);
}

void Dialog::enableOkAgain(float)
{
    if (mButton0)
        mButton0->setEnabled(true);
}

void Dialog::holdTargets()
{
    for (Answer& answer : mAnswers) {
        answer.plain = answer.plain.holding();
        answer.withValue = answer.withValue.holding();
    }
}

void Dialog::closed()
{
    const std::array<Answer, 4> answers = std::exchange(mAnswers, {});
    const Answer& answer = answers[mPressed];
    if (answer.plain)
        answer.plain();
    else if (answer.withValue)
        answer.withValue(this, callbackValue);
    else
        closedWithoutAnswer();
}

// --- Texts ---

void Dialog::setBodyText(const std::string& text)
{
    setText(mBodyText, text);
}
void Dialog::setBodyTitle(const std::string& text)
{
    setText(mBodyTitle, text);
}
void Dialog::setMessageLabel(const std::string& text)
{
    setText(mMessageLabel, text);
}
void Dialog::setCostText(const std::string& text)
{
    setText(mCost, text);
}
void Dialog::setButton0Text(const std::string& text)
{
    setTitle(mButton0, text);
}
void Dialog::setButton1Text(const std::string& text)
{
    setTitle(mButton1, text);
}

void Dialog::setAlarmText(const std::string& text)
{
    Label* label = mAlarmText ? mAlarmText : mMsgEtc;
    if (!label)
        return;
    label->setText(text);
    label->setColor(kRed);
    label->setVisible(true);
}

// --- Costs ---

void Dialog::showCostSlot(int slot, bool shown)
{
    for (Node* part : {static_cast<Node*>(mCostIcon[slot]), static_cast<Node*>(mCostNum[slot]),
                       static_cast<Node*>(mCostLabel[slot])})
        if (part)
            part->setVisible(shown);
}

void Dialog::setCost(int slot, const Cost& cost)
{
    if (slot < 0 || slot > 2)
        return;
    if (mCost)
        mCost->setVisible(true);
    showCostSlot(slot, true);
    if (mCostIcon[slot])
        mCostIcon[slot]->setImage(cost.icon);
    setText(mCostLabel[slot], cost.name);
    setText(mCostNum[slot], number_format(cost.price));
    if (mCostNum[slot] && cost.owned < cost.price)
        mCostNum[slot]->setColor(kRed);
}

void Dialog::setCost6(int64_t gold, int64_t mineral, int64_t crystal, int64_t element1, int64_t element2,
                      int64_t element3)
{
    struct Resource {
        const char* term;
        const char* icon;
        const char* missing;
        int64_t amount;
    };
    const Resource resources[kCostSlots] = {
        {"gold", "img/icon/i-r-gold-a.png", "img/icon/i-r-gold-d.png", gold},
        {"mineral", "img/icon/i-r-mineral-a.png", "img/icon/i-r-mineral-d.png", mineral},
        {"crystal", "img/icon/i-r-crystal-a.png", "img/icon/i-r-crystal-d.png", crystal},
        {"element1", "img/icon/i-r-met-1.png", "img/icon/i-r-met-1.png", element1},
        {"element2", "img/icon/i-r-met-2.png", "img/icon/i-r-met-2.png", element2},
        {"element3", "img/icon/i-r-met-3.png", "img/icon/i-r-met-3.png", element3},
    };
    if (mCost)
        mCost->setVisible(true);
    for (int slot = 0; slot < kCostSlots; ++slot) {
        const Resource& resource = resources[slot];
        showCostSlot(slot, resource.amount != 0);
        if (mCostIcon[slot])
            mCostIcon[slot]->setImage(resource.amount < 0 ? resource.missing : resource.icon);
        setText(mCostLabel[slot], term(resource.term));
        setText(mCostNum[slot], number_format(resource.amount));
    }
}
