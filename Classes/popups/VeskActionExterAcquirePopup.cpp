/*
 * Opens the popup for a received exter and writes its picture, names and values. The opener
 * returns it without any of these; the caller then adds them with setActionData and setExter,
 * which write into the nodes that bind has found.
 */
#include "popups/VeskActionExterAcquirePopup.h"

#include "core/Format.h"
#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

VeskActionExterAcquirePopup* SharedPopups::showActionExterAcquirePopup()
{
    auto* popup = readLayout<VeskActionExterAcquirePopup>("ccb/VeskActionExterAcquirePopup");
    popups().addModalPopup(popup);
    return popup;
}

void VeskActionExterAcquirePopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    bindDetails(layout);
    BIND(layout, mItem1Img, mItem1Name);
    layout.members("mSpecNode%d", mSpecNode);
    layout.members("mSpecName%d", mSpecName);
    layout.members("mSpec%d", mSpec);
}

// Stands in place of ResultPopup::fill and doesn't call it, so a change made there has no effect
// here.
void VeskActionExterAcquirePopup::fill()
{
    ::setTitle(mConfirmButton, term("button_confirm"));
    sparkle();
}

void VeskActionExterAcquirePopup::setActionData(const std::string& name, const std::string& desc,
                                                const std::string& title)
{
    setText(mName, name);
    setText(mDesc, desc);
    setText(mTitle, title);
}

void VeskActionExterAcquirePopup::setExter(int, int type, int grade, int value, int special, int value2)
{
    constexpr int kPercentOption = 13;
    mItem1Img->setTexture(textures().load(Terms::getInstance()->getExterImageLargePath(grade, type)));
    shrinkToBox(mItem1Img);
    setText(mItem1Name, term("exter"));

    // The percent sign depends on the type of the first option: a value of 5 reads "+5%" for type
    // 13 and "+5" for the others. The second value gets none.
    const std::string values[] = {"+" + number_format(value) + (type == kPercentOption ? "%" : ""),
                                  "+" + number_format(value2)};
    const std::string names[] = {Terms::getTronOptionName(type),
                                 special ? std::string(Terms::getExterSpecialName(special)) : ""};
    // The first line is shown in any case, the second when special isn't 0. Both get their texts
    // either way, the second name being empty without a special option.
    for (int line = 0; line < 2; ++line) {
        mSpecNode[line]->setVisible(line == 0 || special != 0);
        setText(mSpecName[line], names[line]);
        mSpec[line]->setText(values[line]);
    }
}
