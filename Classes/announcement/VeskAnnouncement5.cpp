/*
 * Shows the notices in a popup, with a list of titles beside the chosen one's page.
 * setAnnounceData parses the text into a static list, which a popup copies when it is constructed,
 * so a later text doesn't change a board that is open. appeared() makes the titles, starts the
 * pictures and chooses the first row; from then on a title's button or an arriving picture leads
 * to setCurrentContent.
 */
#include "announcement/VeskAnnouncement5.h"

#include "announcement/VeskAnnouncementTitleOne.h"
#include "bases/Lists.h"
#include "core/Chance.h"
#include "core/VeskSound.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

#include <climits>

namespace
{
constexpr const char* kPictureNames = "announce5_%d.jpg";
} // namespace

VeskAnnouncement5::VeskAnnouncement5()
    : Popup(tags::VeskAnnouncement5), mPictures(create<BoardPictures>(kPictureNames, true))
{
}
VeskAnnouncement5::~VeskAnnouncement5() = default;

bool VeskAnnouncement5::setAnnounceData(const std::string& text)
{
    mAnnounced = readBoard(text);
    // This object only compares addresses and fetches nothing, so it needs no `together`.
    return create<BoardPictures>(kPictureNames)->hasNews(mAnnounced);
}

void VeskAnnouncement5::bind(Binder& layout)
{
    // The page has no layout of its own; it finds its nodes in this popup's.
    mPage->bind(layout);
    BIND(layout, mTitleScroll, mButton0);
    layout.button("onButton0Clicked", this, &VeskAnnouncement5::onButton0Clicked);
}

void VeskAnnouncement5::fill()
{
    mButton0->setTouchPriority(INT_MIN);
    mPage->prepare();
    mTitleScroll->setOnScroll({mPage.get(), &BoardPage::hideScrollArrow});
}

void VeskAnnouncement5::onExit()
{
    mPictures->stop();
    Popup::onExit();
}

void VeskAnnouncement5::closed()
{
    constexpr int kGreetings = 10;
    playSound(format("sound_welcome%d", choice(kGreetings) + 1));
    mChain();
}

void VeskAnnouncement5::appeared()
{
    // Without rows there is no row 0 to choose, and titles that exist already would be made a
    // second time.
    if (mRows.empty() || !mTitles.empty())
        return;
    makeTitles();
    mPictures->fetch(mRows, {this, &VeskAnnouncement5::pictureArrived});
    setCurrentContent(0);
}

void VeskAnnouncement5::pictureArrived(size_t row)
{
    // Drawing the page again scrolls it back to its head, so this is done only for the chosen row
    // and only while the player is still there.
    if (row == mChosen && mPage->isAtTop())
        setCurrentContent(row);
}

void VeskAnnouncement5::makeTitles()
{
    for (size_t row = 0; row < mRows.size(); ++row) {
        auto* title = readLayout<VeskAnnouncementTitleOne>("ccb/VeskAnnouncementTitleOne", this);
        // The titles made so far are still placed below.
        if (!title)
            break;
        title->setLabelText(mRows[row].title);
        // The row is captured by value, because the loop goes on counting before a title is
        // touched.
        title->onChoose = Callback<>(this, [this, row] { setCurrentContent(row); });
        mTitles.emplace_back(title);
    }
    placeRows(mTitleScroll, {mTitles.begin(), mTitles.end()}, {.gap = 8, .x = 11});
}

void VeskAnnouncement5::setCurrentContent(size_t row)
{
    mChosen = row;
    for (size_t i = 0; i < mTitles.size(); ++i)
        mTitles[i]->setChosen(i == row);
    mPage->show(mRows[row], mPictures->pathOf(row));
}
