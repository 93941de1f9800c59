#pragma once

class Reply;

/// The wait for a purchase whose crystals are still on their way. Reached as `recharges()`.
class Recharges
{
public:
    void waitQsdkRecharge(int code, int tries);
    void send_A12820();
    int rechargeCreditBefore = 0, rechargeCode = 0, rechargeBuy = 0, rechargeTries = 0;

private:
    bool countRechargeTry();
    void rechargeStep(float dt);
    void onRecv_C12820(const Reply& reply);
};

Recharges& recharges();
