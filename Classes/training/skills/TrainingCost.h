#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

#include <cstdint>

/// Gold, and a number of one item.
struct TrainingPrice {
    int64_t gold = 0;
    int item = 0, count = 0;
};

/// The price of a training, as the template "training-cost" lays it out; a tap on the item tells what it is.
class TrainingCost : public Object
{
public:
    void bind(Binder& layout) override;
    /// True when that stored inventory has the items; whether the gold will do is the server's to say.
    bool show(const TrainingPrice& price, const std::string& inventory);

private:
    void onLDBtnClicked();

    int mItem = 0;
    Color mGoldColor, mItemColor;
    Ref<Label> mGold, mLD, mLDLabel;
    Ref<Node> mLDHave;
    Ref<Sprite> mLDIcon;
    Ref<Button> mLDBtn;
};
