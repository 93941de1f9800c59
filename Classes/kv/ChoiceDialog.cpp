/*
 * Adds a second button, a title, a warning and a price to Dialog. bind hides the price and centres
 * the question; the setters for the warning and the costs then reveal their part and move the
 * question back to its laid-out place. A press on the second button goes through decide, so its
 * callback runs under the same rules as the first button's.
 */
#include "kv/ChoiceDialog.h"

#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

namespace
{
// The slots that bind hides. setCost6 sets the visibility of all six itself.
constexpr int kCostLines = 3;

struct Resource {
    const char* term;
    const char* icon;
    const char* iconWhenSpent;
};
// In the order of setCost6's arguments, because a slot number is also the index here. The elements
// use one icon for both signs.
constexpr Resource kResources[CostRows::kMost] = {
    {"gold", "img/icon/i-r-gold-a.png", "img/icon/i-r-gold-d.png"},
    {"mineral", "img/icon/i-r-mineral-a.png", "img/icon/i-r-mineral-d.png"},
    {"crystal", "img/icon/i-r-crystal-a.png", "img/icon/i-r-crystal-d.png"},
    {"element1", "img/icon/i-r-met-1.png", "img/icon/i-r-met-1.png"},
    {"element2", "img/icon/i-r-met-2.png", "img/icon/i-r-met-2.png"},
    {"element3", "img/icon/i-r-met-3.png", "img/icon/i-r-met-3.png"},
};
} // namespace

void ChoiceDialog::bind(Binder& layout)
{
    Dialog::bind(layout);
    bindClose(layout);
    BIND_OPTIONAL(layout, mButton1, mBodyTitle, mTitleIcon, mMessageLabel, mAlarmText, mCostContainer, mCost,
                  mQuestion);
    mCosts.bind(layout);
    layout.button("onButton1Clicked", this, &ChoiceDialog::onButton1Clicked);

    // Once, not at each enter: back from another scene the dialog must still show its price.
    setShown(mCost, false);
    for (int slot = 0; slot < kCostLines; ++slot)
        mCosts.show(slot, false);
    if (mQuestion) {
        // The laid-out place must be saved before the question is moved, as makeRoomBelow has
        // nothing else to return to. In a room 200 high, a question 60 high is put at 70.
        mPlaceAbove = mQuestion->position();
        const float room = mQuestion->parent()->contentSize().height;
        mQuestion->setPosition(mPlaceAbove.x, (room - mQuestion->contentSize().height) / 2);
    }
}

void ChoiceDialog::makeRoomBelow()
{
    if (mQuestion)
        mQuestion->setPosition(mPlaceAbove);
}

void ChoiceDialog::appeared()
{
    waiting().enableTouch();
}

void ChoiceDialog::onButton1Clicked()
{
    decide(kSecond, mButton1);
}

void ChoiceDialog::setAlarmText(const std::string& text)
{
    setText(mAlarmText, text);
    setAlarmed(mAlarmText);
    setShown(mAlarmText, true);
    makeRoomBelow();
}

void ChoiceDialog::setTitleIcon(const std::string& image)
{
    if (mTitleIcon)
        mTitleIcon->setImage(image);
}

void ChoiceDialog::setCost(int slot, const Cost& cost)
{
    // Tested before anything is shown: a slot out of range or absent from the layout, or a cost
    // without an icon, leaves the price hidden and the question centred.
    if (slot < 0 || slot >= CostRows::kMost || !mCosts.amount(slot) || cost.icon.empty())
        return;
    setShown(mCost, true);
    makeRoomBelow();
    mCosts.set(slot, cost);
    if (const Node* picture = mCosts.icon(slot); picture && cost.name.empty()) // nothing stands above the amount
        mCosts.amount(slot)->setPosition(mCosts.amount(slot)->position().x, picture->position().y);
}

// Shows the price heading and moves the question even when all six amounts are 0.
void ChoiceDialog::setCost6(int64_t gold, int64_t mineral, int64_t crystal, int64_t element1, int64_t element2,
                            int64_t element3)
{
    setShown(mCost, true);
    makeRoomBelow();
    int slot = 0;
    for (const int64_t amount : {gold, mineral, crystal, element1, element2, element3}) {
        const Resource& resource = kResources[slot];
        // A negative amount takes the spent icon: gold at -50 uses the "-d" picture, gold at 50
        // the "-a" one. A slot with 0 is filled as well, and the next line hides it.
        mCosts.set(slot, {amount < 0 ? resource.iconWhenSpent : resource.icon, term(resource.term), amount, amount});
        mCosts.show(slot++, amount != 0);
    }
}
