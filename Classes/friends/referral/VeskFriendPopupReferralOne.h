#pragma once

#include "friends/AcquaintanceRow.h"

#include <array>

/// A referred player, with a mark for the first purchase and for each tenth level.
class VeskFriendPopupReferralOne : public AcquaintanceRow
{
public:
    static VeskFriendPopupReferralOne* createOne(Node* owner);
    void setData(const Acquaintance& who, bool hasPaid);

    void bind(Binder& layout) override;

private:
    std::array<Ref<Sprite>, 6> mChecked;
};
