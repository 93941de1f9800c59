#pragma once

#include "bases/Page.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/Label.h"

/// The race war's honour shop: what the medals of the front can bring.
class VeskMarketMedalShop : public Page
{
public:
    void updataMedal();
    void bind(Binder& layout) override;

protected:
    void fill() override;
    bool leave() override;

private:
    Ref<Label> mMedalDesc;
    Ref<ScrollView> mScroll;
};
