#pragma once

#include "bases/SendingPopup.h"

class VeskFriendPopupKakaoList;

/// One hero brings a gift to each friend who can get one. The notices of the whole round come at its end.
class VeskFriendPopupGiftProgressPopup : public SendingPopup
{
public:
    VeskFriendPopupGiftProgressPopup() : SendingPopup(tags::VeskFriendPopupGiftProgressPopup) {}

    // Set before it enters.
    Weak<VeskFriendPopupKakaoList> list;
    int heroId = -1;

private:
    Entries makeEntries() override;
    void send(int64_t friendId, const Order& steps) override;
    void received(int64_t, const Reply&) override {}
    std::string describe(int64_t friendId, const std::string& name) const override;
    void ended(State state) override;
};
