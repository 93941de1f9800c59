#pragma once

#include "engine/objects/Object.h"

class Reply;

/// The wait for a purchase whose crystals are still on their way. Reached as `recharges()`.
class Recharges : public Object
{
public:
    void waitQsdkRecharge(int code, int tries);
    void send_A12820();
    int rechargeCreditBefore = 0, rechargeCode = 0, rechargeBuy = 0, rechargeTries = 0;

private:
    bool countRechargeTry();
    void rechargeStep(float dt);
};

Recharges& recharges();
