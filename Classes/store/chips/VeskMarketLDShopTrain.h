#pragma once

#include "bases/Screen.h"
#include "engine/controls/Button.h"

#include <array>

class Reply;

/// Changes ten training chips into master chips, or one master chip back into training chips.
class VeskMarketLDShopTrain : public Screen
{
public:
    VeskMarketLDShopTrain() : Screen(2601) {}
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    enum Option { kToMaster = 1, kToTraining };

    void updateData();
    void showExchanged(Option option, int received);
    template <Option option> void onExchangeClicked() { askToExchange(option); }
    void askToExchange(Option option);
    void send_A12864(Option option);
    void send_A12860();
    void onRecv_C12860();

    bool mIsFirstLoad = true;
    std::array<Ref<Button>, 2> mExchange;
    std::array<Ref<Label>, 2> mOwnVal;
};
