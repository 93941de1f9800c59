/*
 * Turns a press on a button, the close item or a key into one recorded answer. decide stores it
 * and closes the popup, and closed then runs the callback that belongs to it.
 */
#include "kv/Dialog.h"

#include "engine/controls/Touches.h"
#include "engine/layouts/Layout.h"

void Dialog::bind(Binder& layout)
{
    BIND_OPTIONAL(layout, mBackColor, mBodyText, mButton0);
    layout.button("onButton0Clicked", this, &Dialog::onButton0Clicked);
}

void Dialog::bindClose(Binder& layout)
{
    BIND_OPTIONAL(layout, mClose);
    layout.menu("onCloseClicked", this, &Dialog::onCloseClicked);
}

void Dialog::decide(Pressed pressed, Button* button)
{
    // A second press while the dialog is closing must not replace the first answer.
    if (isClosing())
        return;
    setEnabled(button, false);
    mPressed = pressed;
    close();
}

void Dialog::onCloseClicked()
{
    // Disabled here, since decide takes a Button and this is a MenuItem.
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

void Dialog::closed()
{
    // The answers are moved out before the call, so they cannot run twice, and a callback that
    // sets new ones does not overwrite itself. If nothing was pressed, kClose is the answer.
    std::exchange(mAnswers, {})[mPressed]();
}
