/*
 * Builds the scrollable page of one notice. show() empties the scroll view and lets addLink,
 * addText and addPicture stack their parts upwards from the bottom. Each takes the y where its
 * part begins and returns the y for the next, so the last result is the height of the content.
 * prepare() comes before the first show(), since it hides the two sample labels whose style the
 * real ones copy.
 */
#include "announcement/BoardPage.h"

#include "core/VeskPlatformModule.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Files.h"

#include <cmath>
#include <ranges>

namespace
{
constexpr float kMargin = 20, kGap = 8;
} // namespace

void BoardPage::bind(Binder& layout)
{
    BIND(layout, mBodyScroll, mScrollArrow, mLinkButton, mBodySample, mHeadlineSample);
    layout.button("onLinkButtonClicked", this, &BoardPage::onLinkButtonClicked);
}

void BoardPage::prepare()
{
    // Elsewhere in the layout the button would stay visible for notices without a link. Its Ref
    // keeps it for addLink, which puts it into the scroll view when needed.
    if (!mLinkButton->isInside(mBodyScroll))
        mLinkButton->removeFromParent();
    mBodySample->setVisible(false);
    mHeadlineSample->setVisible(false);
    mScrollArrow->setVisible(false);
    mBodyScroll->setOnScroll({this, &BoardPage::hideScrollArrow});
}

void BoardPage::show(const BoardRow& row, const std::string& picture)
{
    mLink = row.linkUrl;
    // The parts are placed from the foot of the page to its head.
    mBodyScroll->removeAllChildren();
    // The innermost call runs first: the link begins at 20, the text above it, and the picture a
    // further margin higher.
    const float height = addPicture(picture, addText(row, addLink(row, kMargin)) + kMargin);
    const Size view = mBodyScroll->viewSize();
    mBodyScroll->setContentSize({view.width, height});
    // Shows the head of the page first. A view of 400 with 1000 of content gets the offset -600;
    // with only 300 of content it gets 100, which pushes the page up to the top edge.
    mBodyScroll->setOffset({0, view.height - height});
    mBodyScroll->setTouchEnabled(height >= view.height);
    mScrollArrow->setVisible(height > view.height);
}

float BoardPage::addLink(const BoardRow& row, float y)
{
    if (!row.hasLink())
        return y;
    mLinkButton->setTitles(row.linkText);
    mLinkButton->setAnchor(0, 0);
    mLinkButton->setPosition((mBodyScroll->viewSize().width - mLinkButton->contentSize().width) / 2, y);
    mBodyScroll->addChild(mLinkButton);
    return y + mLinkButton->contentSize().height + kMargin;
}

float BoardPage::addText(const BoardRow& row, float y)
{
    const std::vector<BoardPiece> pieces = boardPieces(row.body);
    // y grows upwards, so the last paragraph is placed first.
    for (const BoardPiece& piece : pieces | std::views::reverse) {
        auto* label = create<Label>();
        label->copyStyle(piece.isHeadline ? *mHeadlineSample : *mBodySample);
        // The height of 0 leaves it to the wrapped text, whose height is read below for the next
        // y.
        label->setDimensions({mBodyScroll->viewSize().width - 2 * kMargin, 0});
        label->setText(piece.text);
        label->setAnchor(0, 0);
        label->setPosition(kMargin, y);
        mBodyScroll->addChild(label);
        // Keeps the labels on whole positions: from y 20, a label 33.6 high leads to 53 + 8 = 61.
        y = std::trunc(y + label->contentSize().height) + kGap;
    }
    return y;
}

float BoardPage::addPicture(const std::string& path, float y)
{
    if (path.empty())
        return y;
    auto* picture = create<Sprite>(files().exists(path) ? path : "img/bg/announce_fail.jpg");
    // The scale below divides by this width.
    if (picture->contentSize().width <= 0)
        return y;
    picture->setScale(mBodyScroll->viewSize().width / picture->contentSize().width);
    picture->setAnchor(0, 0);
    picture->setPosition(0, y);
    mBodyScroll->addChild(picture);
    // The bounding box includes the scale just set; the content size doesn't.
    return std::trunc(y + picture->boundingBox().height);
}

void BoardPage::onLinkButtonClicked()
{
    platformModule().openUrl(mLink);
}
