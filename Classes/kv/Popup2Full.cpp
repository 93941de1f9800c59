#include "kv/Popup2Full.h"

#include "core/Format.h"
#include "core/Store.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/Layout.h"
#include "engine/Settings.h"

namespace
{
constexpr Color kRed{255, 0, 0};
/// Every skill needs it besides its own material.
constexpr int kCommonMaterial = 200;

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
    Dialog::bind(layout);
    layout.member("mButtonMiddle", mButtonMiddle);
    layout.member("mMsgEtc", mMsgEtc);
    layout.member("mTimeNum", mTimeNum);
    layout.member("mTimeLabel", mTimeLabel);
    layout.members("mImg%d", mImg);
    layout.members("mName%d", mName);
    layout.members("mNum%d", mNum);
    layout.members("mOwn%d", mOwn);
    layout.members("mOwnLabel%d", mOwnLabel);
    layout.member("mDontAskNode", mDontAskNode);
    layout.member("mDontAsk", mDontAsk);
    layout.member("mCheckedIcon", mCheckedIcon);
    layout.member("mDontAskText", mDontAskText);
    layout.member("mDailyEvent", mDailyEvent);
    layout.button("onButtonMiddleClicked", this, &Popup2Full::onButtonMiddleClicked);
    layout.button("onDontAskClicked", this, &Popup2Full::onDontAskClicked);
}

void Popup2Full::fill()
{
    Dialog::fill();
    if (mDontAskNode)
        mDontAskNode->setVisible(false);
}

void Popup2Full::onEnter()
{
    Dialog::onEnter();
    setDailyEventVisible(false);
}

void Popup2Full::setButton0Enabled(bool enabled)
{
    if (mButton0)
        mButton0->setEnabled(enabled);
}

void Popup2Full::setButton1Enabled(bool enabled)
{
    if (mButton1)
        mButton1->setEnabled(enabled);
}

void Popup2Full::onButtonMiddleClicked(Object*, ControlEvent)
{
    decide(kThird, mButtonMiddle);
}

void Popup2Full::setCostAndHaveData(const std::string& caption, const std::string& icon, int64_t owned)
{
    setCostText(caption);
    for (Node* part : {static_cast<Node*>(mCost), static_cast<Node*>(mCostIcon[0]), static_cast<Node*>(mCostNum[0])})
        if (part)
            part->setVisible(true);
    if (mCostIcon[0])
        mCostIcon[0]->setImage(icon);
    setText(mCostNum[0], number_format(owned));
    if (mCostNum[0] && owned <= 0)
        mCostNum[0]->setColor(kRed);
}

// --- Countdown ---

void Popup2Full::setLeftTime(int seconds)
{
    mLeftTime = seconds;
    schedule(&Popup2Full::refreshLeftTime, 1);
    refreshLeftTime(0);
}

void Popup2Full::refreshLeftTime(float)
{
    if (!mMsgEtc)
        return;
    if (mLeftTime < 0) {
        mMsgEtc->setText("");
        return;
    }
    mMsgEtc->setVisible(true);
    mMsgEtc->setText(term("time_booster") + " : " + time_format(mLeftTime));
    --mLeftTime;
}

// --- "Don't ask again" ---

void Popup2Full::setDontAsk(const std::string& key, const std::string& text)
{
    mDontAskKey = key;
    setText(mDontAskText, text);
    if (mDontAskNode)
        mDontAskNode->setVisible(true);
    if (mCheckedIcon)
        mCheckedIcon->setVisible(settings().number(key) != 0);
}

void Popup2Full::onDontAskClicked(Object*, ControlEvent)
{
    const int checked = settings().number(mDontAskKey) == 0 ? 1 : 0;
    settings().setNumber(mDontAskKey, checked);
    settings().flush();
    if (mCheckedIcon)
        mCheckedIcon->setVisible(checked != 0);
}

// --- Daily event ---

void Popup2Full::setDailyEventTag(int code)
{
    if (!mDailyEvent)
        return;
    mDailyEvent->setTag(code);
    mDailyEvent->setVisible(mDailyEvent->updateData());
}

void Popup2Full::setDailyEventVisible(bool visible)
{
    if (mDailyEvent)
        mDailyEvent->setVisible(visible);
}

// --- Material rows ---

bool Popup2Full::showMaterials(const Material& first, const Material& second)
{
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
    setBodyTitle("");
    if (mBodyTitle)
        mBodyTitle->setVisible(false);
    return true;
}

void Popup2Full::setSkillLD(int itemId, int count)
{
    const std::string amount = "X" + std::to_string(count);
    showMaterials({itemId, amount, ownedItems(itemId)}, {kCommonMaterial, amount, ownedItems(kCommonMaterial)});
}

void Popup2Full::setTronPart(int partId, int owned, int otherId, int otherOwned)
{
    const int need = static_cast<int>(setting("tron_part_upgrade"));
    if (!showMaterials({partId, "X" + std::to_string(need), owned}, {otherId, "X1", otherOwned}))
        return;
    if (need > owned) {
        if (mNum[0])
            mNum[0]->setColor(kRed);
        setButton0Enabled(false);
    }
    if (mButtonMiddle)
        mButtonMiddle->setEnabled(owned >= 2 * need);
}
