#pragma once

#include "bases/Page.h"
#include "engine/controls/Button.h"
#include "store/exchange/ExchangeStrip.h"

#include <array>

/// An exchange shop with two tabs in a feature's scene. It asks what is left each time it enters.
class ExchangePage : public Page
{
public:
    void bind(Binder& layout) override;

protected:
    explicit ExchangePage(const ExchangeRules& rules);

    void fill() override { mStrip->requestInfo(); }
    bool leave() override;
    /// After each info reply and each change of tab.
    virtual void updateData();

    Ref<ExchangeStrip> mStrip;

private:
    template <int tab> void onTabClicked();

    int mTab = 1;
    std::array<Ref<Button>, 2> mTabs;
};
