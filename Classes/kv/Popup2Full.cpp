/*
 * Fills the optional parts of a two-button dialog, so one class serves layouts that have only some
 * of them. Setters fill in the price, countdown, check box or material rows after bind has found
 * the parts and hidden the extras. Price and countdown then refresh themselves through clocks held
 * by the dialog, while the check box writes straight to the settings.
 */
#include "kv/Popup2Full.h"

#include "core/Calendar.h"
#include "core/Format.h"
#include "core/Requests.h"
#include "core/Store.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"

#include <limits>

namespace
{
/// Every skill needs it besides its own material.
constexpr int kCommonMaterial = 200;

// The first entry with the id counts; an item that is not in the inventory counts as 0.
int ownedItems(int id)
{
    for (const JsonView item : store("C14000.inventory"))
        if (item.at("id").integer() == id)
            return item.at("number").integer();
    return 0;
}
} // namespace

void Popup2Full::bind(Binder& layout)
{
    ChoiceDialog::bind(layout);
    BIND_OPTIONAL(layout, mButtonMiddle, mMsgEtc, mTimeNum, mTimeLabel);
    layout.members("mImg%d", mImg, 0, Binder::Optional);
    layout.members("mName%d", mName, 0, Binder::Optional);
    layout.members("mNum%d", mNum, 0, Binder::Optional);
    layout.members("mOwn%d", mOwn, 0, Binder::Optional);
    layout.members("mOwnLabel%d", mOwnLabel, 0, Binder::Optional);
    BIND_OPTIONAL(layout, mDontAskNode, mDontAsk, mCheckedIcon, mDontAskText, mDailyEvent);
    layout.button("onButtonMiddleClicked", this, &Popup2Full::onButtonMiddleClicked);
    layout.button("onDontAskClicked", this, &Popup2Full::onDontAskClicked);

    // A layout without an alarm text of its own uses the line that also carries the countdown.
    if (!mAlarmText)
        mAlarmText = mMsgEtc;
    setShown(mDontAskNode, false);
    setDailyEventVisible(false);
}

void Popup2Full::backKeyPressed()
{
    pressByKey(mBackKeyOnlyCloses ? kClose : kSecond);
}

void Popup2Full::onButton0Clicked()
{
    // When showsNewFirst returns true, this press decides nothing and the player has to press
    // again.
    if (!mNextEvent.showsNewFirst())
        ChoiceDialog::onButton0Clicked();
}

void Popup2Full::onButtonMiddleClicked()
{
    decide(kThird, mButtonMiddle);
}

void Popup2Full::setCostAndHaveData(const std::string& caption, const std::string& icon, int64_t owned)
{
    setCostText(caption);
    // The stock is passed as the price too, because this line tells what the player has. An empty
    // stock is therefore marked separately below.
    setCost(0, {.icon = icon, .price = owned, .owned = owned});
    if (owned <= 0)
        setAlarmed(mCosts.amount(0));
}

void Popup2Full::followPrice(const std::function<int64_t()>& crystals)
{
    // The function is captured by copy, as the clock calls it long after this method has returned.
    // It is asked again at each showing, so the price is not frozen at its first value.
    const auto show = [this, crystals] { setCost(0, crystalCost(crystals())); };
    mPriceClock.watch(kServerTime, {this, [show](int) { show(); }});
    mNextEvent.refetch(isNextEventUnknown, requestStatus, {this, show}); // it may be a cheap one
}

// --- Countdown ---

void Popup2Full::setLeftTime(int seconds)
{
    // One step more than there are seconds: 00:00:00 stands for a second before the line goes.
    if (!mLeftTime)
        mLeftTime = create<Countdown>();
    // The cap comes before the addition, so the largest int does not overflow. 5 seconds start at
    // 6 steps: step 6 shows five seconds, step 1 shows zero, and step 0 empties the line.
    mLeftTime->start(std::min(seconds, std::numeric_limits<int>::max() - 1) + 1, {this, &Popup2Full::showLeftTime});
}

void Popup2Full::showLeftTime(int steps)
{
    setText(mMsgEtc, steps > 0 ? term("time_booster") + " : " + time_format(steps - 1) : "");
    setShown(mMsgEtc, true);
    makeRoomBelow();
}

// --- "Don't ask again" ---

void Popup2Full::setDontAsk(const std::string& key, const std::string& text)
{
    // onDontAskClicked writes under this key, so it has to be set before the box can be used.
    mDontAskKey = key;
    setText(mDontAskText, text);
    setShown(mDontAskNode, true);
    makeRoomBelow();
    setShown(mCheckedIcon, settings().number(key) != 0);
}

void Popup2Full::onDontAskClicked()
{
    // Any stored number but 0 counts as checked, and a click turns it into 0. The choice is stored
    // at once, whatever button is pressed afterwards.
    const int checked = settings().number(mDontAskKey) == 0 ? 1 : 0;
    settings().setNumber(mDontAskKey, checked);
    setShown(mCheckedIcon, checked != 0);
}

// --- Daily event ---

void Popup2Full::setDailyEventTag(int code)
{
    if (!mDailyEvent)
        return;
    mDailyEvent->setTag(code);
    mDailyEvent->offer(true);
}

void Popup2Full::setDailyEventVisible(bool visible)
{
    setShown(mDailyEvent, visible);
}

// --- Material rows ---

bool Popup2Full::showMaterials(const Material& first, const Material& second)
{
    // Both rows need their picture in the layout; otherwise nothing is changed and the caller
    // learns it from the result.
    if (!mImg[0] || !mImg[1])
        return false;
    int row = 0;
    for (const Material& material : {first, second}) {
        mImg[row]->setImage(Terms::getInstance()->getMyItemMediumImagePath(material.id));
        setText(mName[row], DataItem::getInstance()->getNameById(material.id));
        setText(mNum[row], material.amount);
        setText(mOwn[row], "/ " + std::to_string(material.owned));
        setText(mOwnLabel[row], term("possession"));
        ++row;
    }
    // The rows take the place of the title.
    setBodyTitle("");
    setShown(mBodyTitle, false);
    return true;
}

void Popup2Full::setSkillLD(int itemId, int count)
{
    // A count of 3 shows "X3" in both rows, each beside its own stock.
    const std::string amount = "X" + std::to_string(count);
    showMaterials({itemId, amount, ownedItems(itemId)}, {kCommonMaterial, amount, ownedItems(kCommonMaterial)});
}

void Popup2Full::setTronPart(int partId, int owned, int otherId, int otherOwned)
{
    const int need = static_cast<int>(setting("tron_part_upgrade"));
    if (!showMaterials({partId, "X" + std::to_string(need), owned}, {otherId, "X1", otherOwned}))
        return;
    // Too few parts mark the first row's amount and lock the first button.
    if (need > owned) {
        setAlarmed(mNum[0]);
        setButton0Enabled(false);
    }
    // The middle button needs twice the amount: for a need of 5, owning 9 gives 4 and locks it,
    // while 10 gives 5 and opens it.
    setEnabled(mButtonMiddle, owned / 2 >= need);
}
