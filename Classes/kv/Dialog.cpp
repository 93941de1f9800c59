#include "kv/Dialog.h"

#include "engine/controls/Touches.h"
#include "engine/layouts/Layout.h"

void Dialog::bind(Binder& layout)
{
    layout.member("mBackColor", mBackColor);
    layout.member("mBodyText", mBodyText);
    layout.member("mButton0", mButton0);
    layout.button("onButton0Clicked", this, &Dialog::onButton0Clicked);
}

void Dialog::bindClose(Binder& layout)
{
    layout.member("mClose", mClose);
    layout.menu("onCloseClicked", this, &Dialog::onCloseClicked);
}

void Dialog::decide(Pressed pressed, Button* button)
{
    if (isClosing())
        return;
    setEnabled(button, false);
    mPressed = pressed;
    close();
}

void Dialog::onCloseClicked()
{
    if (mClose)
        mClose->setEnabled(false);
    decide(kClose, nullptr);
}

void Dialog::onButton0Clicked()
{
    decide(kOk, mButton0);
}

void Dialog::pressByKey(Pressed pressed)
{
    touches().beforePress(this);
    decide(pressed, nullptr);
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
