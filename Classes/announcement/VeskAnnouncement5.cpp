#include "announcement/VeskAnnouncement5.h"

#include "announcement/VeskAnnouncementTitleOne.h"
#include "core/VeskCommon.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"

#include <climits>
#include <ranges>

namespace
{
constexpr float kMargin = 20, kGap = 8, kTitleX = 11;

/// Names the picture's file, and the setting that says where it came from.
std::string imageName(size_t row)
{
    return format("announce5_%zu.jpg", row);
}

std::string imagePath(size_t row)
{
    return files().writablePath() + imageName(row);
}

bool areImagesKept(const std::vector<BoardRow>& rows)
{
    for (size_t i = 0; i < rows.size(); ++i)
        if (!rows[i].imageUrl.empty() &&
            (settings().text(imageName(i)) != rows[i].imageUrl || !files().exists(imagePath(i))))
            return false;
    return true;
}
} // namespace

VeskAnnouncement5::VeskAnnouncement5() : Popup(kTag, 0) {}
VeskAnnouncement5::~VeskAnnouncement5() = default;

bool VeskAnnouncement5::setAnnounceData(const std::string& text)
{
    mAnnounced = readBoard(text);
    return !areImagesKept(mAnnounced);
}

void VeskAnnouncement5::bind(Binder& layout)
{
    layout.member("mTitleScroll", mTitleScroll);
    layout.member("mBodyScroll", mBodyScroll);
    layout.member("mScrollArrow", mScrollArrow);
    layout.member("mButton0", mButton0);
    layout.member("mLinkButton", mLinkButton);
    layout.member("mBodySample", mBodySample);
    layout.member("mHeadlineSample", mHeadlineSample);
    layout.button("onButton0Clicked", this, &VeskAnnouncement5::onButton0Clicked);
    layout.button("onLinkButtonClicked", this, &VeskAnnouncement5::onLinkButtonClicked);
}

void VeskAnnouncement5::fill()
{
    mButton0->setTouchPriority(INT_MIN);
    mLinkButton->setTouchPriority(INT_MIN);
    mLinkButton->removeFromParent();
    mBodySample->setVisible(false);
    mHeadlineSample->setVisible(false);
    mScrollArrow->setVisible(false);
    for (ScrollView* view : {mTitleScroll, mBodyScroll})
        view->setOnScroll({this, &VeskAnnouncement5::hideScrollArrow});
}

void VeskAnnouncement5::onExit()
{
    if (std::exchange(mFetching, false))
        common().hideLoadingBar();
    Popup::onExit();
}

void VeskAnnouncement5::closed()
{
    constexpr int kGreetings = 10;
    VeskSound::getInstance()->playEffect(format("sound_welcome%d", std::rand() % kGreetings + 1));
    mChain();
}

void VeskAnnouncement5::onLinkButtonClicked(Object*, ControlEvent)
{
    platformModule().openUrl(mRows[mSelected].linkUrl);
}

// --- Pictures, one after the other ---

void VeskAnnouncement5::appeared()
{
    if (mRows.empty() || !mTitles.empty())
        return;
    mHasImage.clear();
    mFetchesAll = !areImagesKept(mRows);
    mFetching = true;
    common().showLoadingBar();
    requestImage();
}

void VeskAnnouncement5::requestImage()
{
    while (mHasImage.size() < mRows.size()) {
        const std::string& address = mRows[mHasImage.size()].imageUrl;
        if (mFetchesAll && !address.empty()) {
            common().setLoadingBarPercent(100.0f * static_cast<float>(mHasImage.size()) /
                                          static_cast<float>(mRows.size()));
            return http().send({.address = address, .reply = {this, &VeskAnnouncement5::onRecvImage}});
        }
        mHasImage.push_back(!address.empty());
    }
    settings().flush();
    mFetching = false;
    common().hideLoadingBar();
    makeTitles();
    setCurrentContent(0);
}

void VeskAnnouncement5::onRecvImage(const HttpResponse& response)
{
    if (!mFetching)
        return;
    const size_t row = mHasImage.size();
    const bool kept = response.succeeded && !response.body.empty() && files().write(imagePath(row), response.body);
    if (kept) {
        settings().setText(imageName(row), mRows[row].imageUrl);
        textures().drop(imagePath(row));
    }
    mHasImage.push_back(kept);
    requestImage();
}

// --- Titles and page ---

void VeskAnnouncement5::makeTitles()
{
    float height = -kGap;
    for (size_t row = 0; row < mRows.size(); ++row) {
        auto* title = readLayout<VeskAnnouncementTitleOne>("ccb/VeskAnnouncementTitleOne", this);
        if (!title)
            return;
        title->setLabelText(mRows[row].title);
        title->onChoose = Callback<>(this, [this, row] { setCurrentContent(row); });
        mTitleScroll->addChild(title);
        mTitles.emplace_back(title);
        height += title->contentSize().height + kGap;
    }
    mTitleScroll->setContentSize({mTitleScroll->viewSize().width, height});
    for (Node* title : mTitles) {
        title->setPosition(kTitleX, height - title->contentSize().height);
        height = title->position().y - kGap;
    }
    mTitleScroll->setOffset(mTitleScroll->lowestOffset());
}

void VeskAnnouncement5::setCurrentContent(size_t row)
{
    mSelected = row;
    for (size_t i = 0; i < mTitles.size(); ++i)
        mTitles[i]->setChosen(i == row);

    // From the foot of the page to its head.
    mBodyScroll->removeAllChildren();
    const float height = addImage(row, addText(mRows[row], addLink(mRows[row], kMargin)) + kMargin);
    const Size view = mBodyScroll->viewSize();
    mBodyScroll->setContentSize({view.width, height});
    mBodyScroll->setOffset({0, view.height - height});
    mBodyScroll->setTouchEnabled(height >= view.height);
    mScrollArrow->setVisible(height > view.height);
}

float VeskAnnouncement5::addLink(const BoardRow& row, float y)
{
    if (!row.hasLink())
        return y;
    mLinkButton->setTitles(row.linkText);
    mLinkButton->setAnchor(0, 0);
    mLinkButton->setPosition((mBodyScroll->viewSize().width - mLinkButton->contentSize().width) / 2, y);
    mBodyScroll->addChild(mLinkButton);
    return y + mLinkButton->contentSize().height + kMargin;
}

float VeskAnnouncement5::addText(const BoardRow& row, float y)
{
    const std::vector<BoardPiece> pieces = boardPieces(row.body);
    for (const BoardPiece& piece : pieces | std::views::reverse) {
        auto* label = create<Label>();
        label->copyStyle(piece.isHeadline ? *mHeadlineSample : *mBodySample);
        label->setDimensions({mBodyScroll->viewSize().width - 2 * kMargin, 0});
        label->setText(piece.text);
        label->setAnchor(0, 0);
        label->setPosition(kMargin, y);
        mBodyScroll->addChild(label);
        y = std::trunc(y + label->contentSize().height) + kGap;
    }
    return y;
}

float VeskAnnouncement5::addImage(size_t row, float y)
{
    if (!mHasImage[row])
        return y;
    auto* picture = create<Sprite>(files().exists(imagePath(row)) ? imagePath(row) : "img/bg/announce_fail.jpg");
    if (picture->contentSize().width <= 0)
        return y;
    picture->setScale(mBodyScroll->viewSize().width / picture->contentSize().width);
    picture->setAnchor(0, 0);
    picture->setPosition(0, y);
    mBodyScroll->addChild(picture);
    return std::trunc(y + picture->boundingBox().height);
}
