#pragma once

#include "engine/objects/Object.h"

class Label;

/// The daily counters of one edition; in this one they never block. Reached as `dailyLimits()`.
class DailyLimits : public Object
{
public:
    void updateChinaLimitInfo(int index, Label* label);
    bool isEnableChinaLimit(int index, Label* label, int amount);
    int getChinaLimitLeft(int index, Label* label);
    int decreaseChinaLimitLeft(int index, Label* label, int amount);
};

DailyLimits& dailyLimits();
