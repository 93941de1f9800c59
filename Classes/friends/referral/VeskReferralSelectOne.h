#pragma once

#include "friends/AcquaintanceRow.h"

/// A friend who may be named as the referrer.
class VeskReferralSelectOne : public AcquaintanceRow
{
public:
    static VeskReferralSelectOne* createOne(Node* owner);
    void setData(const Acquaintance& who, const Callback<const Acquaintance&>& chosen);

    void bind(Binder& layout) override;

private:
    void onButtonClicked() { mChosen(who()); }

    Callback<const Acquaintance&> mChosen;
};
