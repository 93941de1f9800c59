#pragma once

#include "bases/ResultPopup.h"
#include "core/News.h"
#include "core/RepeatBattle.h"
#include "core/VeskSound.h"

/// One of the three steps in which the chain of notices tells of a new title, its `subject`. A repeat battle taps
/// through them by itself.
class TitleGetPopup : public ResultPopup
{
protected:
    using NextStep = Node* (News::*)();
    TitleGetPopup(int tag, const char* sound, NextStep next) : ResultPopup(tag, 0), mSound(sound), mNextStep(next) {}

    void fill() override
    {
        ResultPopup::fill();
        playSound(mSound);
    }
    void appeared() override
    {
        ResultPopup::appeared();
        repeatBattle().setAutoWarTargetButton(mConfirmButton);
    }

private:
    void goOn() override { (news().*mNextStep)(); }

    const char* mSound;
    NextStep mNextStep;
};
