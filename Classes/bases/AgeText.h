#pragma once

#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/StoredClock.h"
#include "engine/drawing/Label.h"

/// "5m ago" in a label, which stays true while the screen is open. A row has one as a member.
class AgeText
{
public:
    /// Since a time that the server has told.
    void show(Label* label, const JsonView& time)
    {
        const int64_t age = secondsSince(time), told = store(kServerTime).number();
        const auto write = [=](int) { label->setText(elpsed_time(age + store(kServerTime).number() - told)); };
        if (label)
            mClock.watch(kServerTime, {label, write});
    }

private:
    StoredClock mClock;
};
