/*
 * Stacks the paragraphs of the terms in a scroll view and remembers the agreement. Agreeing stores
 * the flag and closes the popup, and only then does `closed()` run the callback.
 */
#include "title/VeskTos.h"

#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Settings.h"

#include <climits>

namespace
{
constexpr float kDragFactor = 4; // the text is long

std::string paragraphKey(int number)
{
    return format("content_usage%d", number);
}
} // namespace

bool VeskTos::isAgreed()
{
    return settings().flag(kAgreed);
}

void VeskTos::bind(Binder& layout)
{
    BIND(layout, mBodyText, mButton0, mButtonCancel, mBodyScroll);
    layout.menu("onCloseClicked", this, &VeskTos::onCloseClicked);
    layout.button("onButton0Clicked", this, &VeskTos::onButton0Clicked);
    layout.button("onButtonCancelClicked", this, &VeskTos::onButtonCancelClicked);
}

void VeskTos::fill()
{
    // Stays hidden and only lends its style to the labels of `addParagraph`.
    mBodyText->setVisible(false);
    mBodyScroll->setBounces(false); // this view stays where the finger leaves it, and would stay beyond the text
    mBodyScroll->setClips(true);
    mBodyScroll->setDragFactor(kDragFactor);
    mBodyScroll->removeAllChildren();

    int paragraphs = 0;
    // The numbers start at 1 and the first missing one ends the count: with 1, 2 and 4 present,
    // only two are shown.
    while (Terms::isExistTerm(paragraphKey(paragraphs + 1)))
        ++paragraphs;
    float height = 0;
    // Heights grow upwards from 0, so the last paragraph goes in first and the unnumbered text
    // ends on top.
    for (int number = paragraphs; number > 0; --number)
        height = addParagraph(term(paragraphKey(number)), height);
    height = addParagraph(term("content_usage"), height);

    const Size view = mBodyScroll->viewSize();
    mBodyScroll->setContentSize({view.width, height});
    // Starts at the top of the text: a view of 400 and a text of 1000 give -600.
    mBodyScroll->setOffset({0, view.height - height});
    mButton0->setTouchPriority(INT_MIN);
}

float VeskTos::addParagraph(const std::string& text, float y)
{
    auto* label = create<Label>();
    label->copyStyle(*mBodyText);
    label->setDimensions({mBodyScroll->viewSize().width, 0});
    label->setAlign(AlignX::Left, AlignY::Top);
    label->setText(text.empty() ? " " : text);
    label->setAnchor(0, 0);
    label->setPosition(0, y);
    mBodyScroll->addChild(label);
    return std::trunc(y + label->contentSize().height);
}

void VeskTos::onButton0Clicked()
{
    mAgreed = true;
    settings().setFlag(kAgreed, true);
    settings().flush();
    close();
}

void VeskTos::onButtonCancelClicked()
{
    director().end();
}

void VeskTos::closed()
{
    if (mAgreed)
        mAgree();
}
