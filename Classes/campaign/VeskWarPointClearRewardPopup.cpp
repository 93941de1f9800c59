/*
 * Fills a popup with a title, an optional description and up to three reward boxes. `show` sets
 * the kind and puts the popup up; the first `fill` then writes the defaults and empties the boxes.
 * The setters for words and rewards therefore have to come after it, or their work is lost.
 */
#include "campaign/VeskWarPointClearRewardPopup.h"

#include "core/Popups.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

VeskWarPointClearRewardPopup* VeskWarPointClearRewardPopup::show(Kind kind)
{
    auto* popup = readLayout<VeskWarPointClearRewardPopup>("ccb/VeskWarPointClearRewardPopup");
    if (popup) {
        // `fill` chooses the sound and the description by the kind, so it is set before the popup
        // is added.
        popup->popupKind = kind;
        popups().addModalPopup(popup);
    }
    return popup;
}

void VeskWarPointClearRewardPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    BIND(layout, mTitleNode, mTitleText, mDescNode, mDescText);
    // The layout counts from 1: box 0 is "mIcon1", "mName1" and "mNum1".
    mRewards.bind(layout, {.icon = "mIcon%d", .name = "mName%d", .amount = "mNum%d", .first = 1});
}

void VeskWarPointClearRewardPopup::fill()
{
    ResultPopup::fill();
    if (std::exchange(mEntered, true)) // back from under another scene, it keeps what its opener wrote
        return;
    playSound("sound_sichal");
    if (popupKind == kInspection || popupKind == kInspectionExtra)
        playSound("popup_inspection");
    setTitleText(term("title_get_item"));
    // For the other kinds it stays hidden until `setDescText` is called.
    setShown(mDescNode, popupKind == kInspection);
    mRewards.set({});
}

void VeskWarPointClearRewardPopup::setTitleText(const std::string& text)
{
    setShown(mTitleNode, true);
    setText(mTitleText, text);
}

void VeskWarPointClearRewardPopup::setDescText(const std::string& text)
{
    setShown(mDescNode, true);
    setText(mDescText, text);
}

void VeskWarPointClearRewardPopup::setRewardData(int index, const std::string& iconPath, const std::string& name,
                                                 const std::string& count)
{
    const auto box = static_cast<size_t>(index);
    for (Node* part :
         std::initializer_list<Node*>{mRewards.node(box), mRewards.icon(box), mRewards.name(box), mRewards.amount(box)})
        setShown(part, true);
    setImage(mRewards.icon(box), iconPath);
    setText(mRewards.name(box), name);
    setText(mRewards.amount(box), count);
    // Done after each box, as one more may now be showing.
    mRewards.centre();
}
