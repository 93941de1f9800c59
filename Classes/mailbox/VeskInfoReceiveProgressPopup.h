#pragma once

#include "bases/SendingPopup.h"

#include <set>

/// Opens all gifts and raid calls of other players one after the other, and shows what they brought together.
class VeskInfoReceiveProgressPopup : public SendingPopup
{
public:
    VeskInfoReceiveProgressPopup() : SendingPopup(tags::VeskInfoReceiveProgressPopup) {}

    /// The stored list holds gifts that are gone.
    Callback<> onGiftsTaken;

private:
    Entries makeEntries() override;
    void send(int64_t id, const Order& steps) override;
    void received(int64_t id, const Reply& reply) override;
    std::string describe(int64_t id, const std::string& name) const override;
    void ended(State state) override;
    void tellGone();

    std::set<int64_t> mRaidCalls; // they bring nothing
    Json::Value mResults = Json::arrayValue;
    bool mAnyTaken = false;
};
