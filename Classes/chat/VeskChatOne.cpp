/*
 * Shows one chat message and sizes itself to it. setData works in a fixed order: it fills the
 * labels, shrinks the name, picks the colours, measures the line and then sets its time. Later
 * refreshTimeData alone keeps the age current, by the clock of the owning window, so setOwner has
 * to come before setData or no time would show.
 */
#include "chat/VeskChatOne.h"

#include "bases/Fill.h"
#include "chat/ChatRules.h"
#include "chat/VeskChatPopup.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr int kBackgroundTag = 1;
constexpr float kPadding = 20, kSmallestName = 12;
constexpr Color kOfficialColor{255, 199, 5}, kSystemColor{146, 233, 28};

/// A name that broke into two lines would run into the level below it.
void shrinkToOneLine(Label* label)
{
    // From size 14 it tries 13 and 12 and then stops, even if the name still takes two lines.
    while (label->lines() > 1 && label->fontSize() > kSmallestName)
        label->setFontSize(label->fontSize() - 1);
}
} // namespace

void VeskChatOne::bind(Binder& layout)
{
    BIND(layout, mName, mLevel, mTime, mChat, mNameButton, mInfoIcon);
    layout.button("onNameButtonClicked", this, &VeskChatOne::onNameButtonClicked);
}

void VeskChatOne::setOwner(VeskChatPopup* owner)
{
    mOwner = owner;
}

void VeskChatOne::setData(int64_t id, const std::string& name, const std::string& text, double timestamp)
{
    mId = id;
    mTimestamp = timestamp;
    // An id too large for int would be changed by the cast and might match an admin's.
    const bool isAdmin = std::in_range<int>(id) && Terms::isChatAdmin(static_cast<int>(id), name);
    // "Ace@(Lv27)" splits into "Ace" and "(Lv27)"; without an @ the whole name stays and the level
    // is empty.
    const size_t at = name.find('@');
    mName->setText(isAdmin ? term("admin") : name.substr(0, at));
    mLevel->setText(isAdmin || at == std::string::npos ? "" : name.substr(at + 1));
    mChat->setText(text);
    shrinkToOneLine(mName);
    showKind(isAdmin);
    layOut();
    updateOddBg();
    refreshTimeData();
}

void VeskChatOne::showKind(bool isAdmin)
{
    const bool isPlayer = !isAdmin && mId > 0;
    mNameButton->setEnabled(isPlayer);
    mNameButton->setVisible(isPlayer);
    mInfoIcon->setVisible(isPlayer);
    if (isPlayer)
        return;
    const Color color = isAdmin || mId == kChatNoticeId ? kOfficialColor : kSystemColor;
    mName->setColor(color);
    mChat->setColor(color);
}

/// The line is as high as its message; name, level and time hang from its top.
void VeskChatOne::layOut()
{
    // Even an empty message gets the height of one line of text.
    const float height = std::max(mChat->contentSize().height, mChat->fontSize() * Label::kLineHeight) + kPadding;
    const float middle = height / 2;
    setContentSize({contentSize().width, height});
    const Size nameBox{mName->contentSize().width, height};
    mName->setDimensions(nameBox);
    mLevel->setDimensions(nameBox);
    mTime->setDimensions({mTime->contentSize().width, height});

    setY(mNameButton, 1.5f * middle - 10);
    setY(mName, middle - (mLevel->text().empty() ? 10 : 4));
    setY(mLevel, middle - 25);
    setY(mInfoIcon, height - 5);
    setY(mChat, middle);
    setY(mTime, middle - 16);
    if (Node* background = childByTag(kBackgroundTag)) {
        background->setContentSize({background->contentSize().width, height});
        setY(background, middle);
    }
}

/// Every other line goes without its background.
void VeskChatOne::updateOddBg()
{
    // Shared by all lines and switched by each setData, so a second call for the same line would
    // break the alternation.
    static bool lastWasBare = false;
    lastWasBare = !lastWasBare;
    setShown(childByTag(kBackgroundTag), !lastWasBare);
}

void VeskChatOne::refreshTimeData()
{
    const bool hasTime = mTimestamp > 0 && mOwner;
    mTime->setText(hasTime ? elpsed_time(static_cast<int64_t>(mOwner->chatClock() - mTimestamp)) : "");
}

void VeskChatOne::onNameButtonClicked()
{
    if (mOwner && mOwner->parent() && mId > 0)
        mOwner->onNameButtonClicked(mId);
}
