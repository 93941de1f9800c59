/*
 * Runs the visible side of the chat window, which outlives each showing in stage().chatPopup.
 * Three flags, mConnected, mSignedIn and mJoined, say how far the connection has come, and fill
 * takes the next step from there. Incoming messages pass through chat_add_msg, which skips blocked
 * senders, builds a line, drops the oldest of a full list, restacks the rest and adjusts the
 * scroll position. Outgoing ones are cut by onSendClicked and handed to chat_send, after which the
 * send button rests for three seconds.
 */
#include "chat/VeskChatPopup.h"

#include "bases/InputField.h"
#include "chat/ChatRules.h"
#include "chat/VeskChatChannelPopup.h"
#include "chat/VeskChatUserInfoPopup.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/Session.h"
#include "core/SharedPopups.h"
#include "core/Stage.h"
#include "core/VeskPlatformModule.h"
#include "data/Terms.h"
#include "engine/controls/Touches.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

namespace
{
constexpr size_t kMostLines = 50;
constexpr int kMessageCharacters = 120;
constexpr float kSendPause = 3, kEditTextSize = 20;

/// By language index; each text is the path of a picture.
constexpr const char* kWordlessBanner = "img/chat/banner.png";
constexpr const char* kBanners[] = {"banner_chat",     "banner_chat_kor", "banner_chat_rus", "banner_chat_deu",
                                    "banner_chat_jap", "banner_chat_spa", "banner_chat_chn", "banner_chat_twn"};
} // namespace

void VeskChatPopup::bind(Binder& layout)
{
    BIND(layout, mCloseButton2, mChannelButton, mSendButton, mTitle, mScroll, mEditBoxImg, mBannerButton, mBannerImage,
         mBannerText);
    layout.button("onCloseClicked", this, &VeskChatPopup::onCloseClicked);
    layout.button("onSendClicked", this, &VeskChatPopup::onSendClicked);
    layout.button("onChannelClicked", this, &VeskChatPopup::onChannelClicked);
    layout.button("onBannerButtonClicked", this, &VeskChatPopup::onBannerButtonClicked);
}

VeskChatPopup* VeskChatPopup::current()
{
    return dynamic_cast<VeskChatPopup*>(stage().chatPopup.get());
}

void VeskChatPopup::setTickerBoard(const Callback<>& update)
{
    if (!stage().chatPopup)
        stage().chatPopup = readLayout("ccb/VeskChatPopup");
    VeskChatPopup* window = current();
    if (!window)
        return;
    // Stored before connecting, so the board is already known when the join comes through.
    window->mTickerBoard = update;
    if (window->mJoined)
        update();
    else if (!window->mConnected)
        window->chat_connect();
}

void VeskChatPopup::clearTickerBoard()
{
    if (VeskChatPopup* window = current())
        window->mTickerBoard = {};
}

// --- Showing and closing ---

/// Goes on from wherever the connection stands.
void VeskChatPopup::fill()
{
    // Comes before setChatUIEnabled, because it enables the message box even when no channel is
    // joined.
    showControls(true);
    updateTitle();
    setChatUIEnabled(mJoined);
    if (mJoined)
        return;
    if (mSignedIn)
        chat_join_room();
    else if (mConnected)
        chat_login();
    else
        chat_connect();
}

void VeskChatPopup::appeared()
{
    // The window can be shown many times, but the box is made once; closing only hides it.
    if (!mEditBox)
        makeEditBox();
}

void VeskChatPopup::makeEditBox()
{
    mEditBox = replaceWithField(mEditBoxImg, kMessageCharacters);
    mEditBox->setName("mEditBox");
    mEditBox->setFont("", kEditTextSize);
    mEditBox->setPlaceholder(term("holder_chat"));
    mEditBox->setMode(TextField::Mode::NoSuggestions);
    mEditBox->setReturnKey(TextField::ReturnKey::Send);
    mEditBox->setDelegate(this);
    mEditBox->setEnabled(mJoined);
}

void VeskChatPopup::showControls(bool shown)
{
    for (Button* button : {mBannerButton.get(), mCloseButton2.get(), mSendButton.get()}) {
        setOffered(button, shown);
    }
    if (mEditBox) {
        mEditBox->setEnabled(shown);
        mEditBox->setVisible(shown);
    }
}

void VeskChatPopup::setChatUIEnabled(bool enabled)
{
    if (mEditBox)
        mEditBox->setEnabled(enabled);
    setEnabled(mSendButton, enabled);
    setEnabled(mChannelButton, hasChannels());
}

void VeskChatPopup::signedOut()
{
    // mConnected stays untouched: while it is set, the next fill signs in again without
    // reconnecting.
    mSignedIn = mJoined = false;
    setChatUIEnabled(false);
    // The weekend event's popup has the same tag.
    if (popups().get<VeskChatUserInfoPopup>())
        popups().closePopup(tags::VeskChatUserInfoPopup);
    popups().closePopup(tags::VeskChatChannelPopup);
    if (isRunning())
        press(this, "mCloseButton2");
}

void VeskChatPopup::updateData()
{
    updateBanner();
    updateTitle();
    setTitle(mChannelButton, channelName(mCurrentChannel));
}

void VeskChatPopup::updateTitle()
{
    setText(mTitle, term(ownRace() == 1 ? "title_chat_race1" : "title_chat_race2"));
}

void VeskChatPopup::updateBanner()
{
    const size_t language = session().languageIndex;
    // An index beyond the table falls back to the first banner.
    const std::string picture = term(kBanners[language < std::size(kBanners) ? language : 0]);
    setImageIfThere(mBannerImage, picture);
    setShown(mBannerText, picture == kWordlessBanner); // a language's own banner says it itself
}

// --- Lines, the newest on top ---

void VeskChatPopup::chat_add_msg(int64_t id, const std::string& name, const std::string& text, double timestamp)
{
    if (isChatBanID(id))
        return logLine("%s is chat banned.", std::to_string(id).c_str());
    auto* line = readLayout<VeskChatOne>("ccb/VeskChatOne", this);
    if (!line)
        return;
    line->setOwner(this);
    // Also sets the line's height, which stackLines needs below.
    line->setData(id, name, text, timestamp);

    constexpr float kRounding = 0.5f;
    const float viewHeight = mScroll->viewSize().height, offset = mScroll->offset().y;
    // Measured before the new line changes the content height. With a view of 400 and content of
    // 1000, the top is at offset -600 and 1000 <= 1000.5 holds; at -200 the reader is among older
    // lines and 1000 <= 600.5 fails.
    const bool showsNewest = mLines.empty() || mScroll->contentSize().height <= viewHeight - offset + kRounding;
    const float dropped = mLines.size() >= kMostLines ? dropOldestLine() : 0;
    mLines.emplace_back(line);
    mScroll->addChild(line);
    const float height = stackLines();
    // If the dropped line was 40 high, a reader's offset of -200 becomes -160, and it never goes
    // above 0. With nothing dropped, the older lines keep their places and the offset needs no
    // change.
    if (showsNewest)
        mScroll->setOffset({0, viewHeight - height});
    else if (dropped > 0) // all lines have sunk by that much, and the reader's view follows them
        mScroll->setOffset({0, std::min(offset + dropped, 0.0f)});
}

void VeskChatPopup::addSystemLine(const std::string& text)
{
    chat_add_msg(kChatSystemId, term("chat_system"), text, 0);
}

/// Gives its height.
float VeskChatPopup::dropOldestLine()
{
    // This reference keeps the line alive after it has left both the list and the scene, so its
    // height can still be read.
    const Ref<VeskChatOne> oldest = mLines.front();
    mLines.pop_front();
    oldest->removeFromParent();
    return oldest->contentSize().height;
}

/// Gives the height of them all.
float VeskChatPopup::stackLines()
{
    float y = 0;
    // The y axis points up, so the oldest line lies at 0 and the newest ends on top.
    for (VeskChatOne* line : mLines) {
        line->setPosition(0, y);
        y += line->contentSize().height;
    }
    mScroll->setContentSize({mScroll->contentSize().width, y});
    return y;
}

void VeskChatPopup::chat_remove_all()
{
    // With mLines empty, the next message scrolls to the top wherever the view stood.
    mScroll->removeAllChildren();
    mLines.clear();
}

VeskChatOne* VeskChatPopup::getLastChat(int n) const
{
    return n >= 0 && n < std::ssize(mLines) ? mLines.rbegin()[n].get() : nullptr;
}

void VeskChatPopup::refreshChattingServerTime()
{
    for (VeskChatOne* line : mLines)
        line->refreshTimeData();
}

// --- Sending: the box keeps its text until the server has echoed it ---

void VeskChatPopup::onSendClicked()
{
    if (!mEditBox || mEditBox->text().empty())
        return;
    touches().beforePress(this); // the button is silent, for an empty box
    if (const std::string text = cutChatMessage(mEditBox->text()); text != mUnheard)
        chat_send(text); // else it is still on its way, and would appear twice
    // Holds back the return key as well, since returned() asks whether the button is enabled.
    mSendButton->setEnabled(false);
    mainScheduler().once(Callback<float>(this, &VeskChatPopup::enableButton), kSendPause); // also while it is closed
}

void VeskChatPopup::returned(TextField* field)
{
    if (field == mEditBox && mSendButton->isEnabled())
        onSendClicked();
}

void VeskChatPopup::enableButton(float)
{
    // The channel may have been left during the pause.
    mSendButton->setEnabled(mJoined);
}

// --- The other buttons ---

void VeskChatPopup::onChannelClicked()
{
    if (auto* picker = readLayout<VeskChatChannelPopup>("ccb/VeskChatChannelPopup", this)) {
        picker->setOwner(this, joinedChannel());
        popups().addModalPopup(picker);
    }
}

void VeskChatPopup::onBannerButtonClicked()
{
    platformModule().openUrl(term("url_banner_chat"));
}

void VeskChatPopup::send_A01300(int64_t empireId)
{
    // The popup reads the profile from the store as it fills, so it opens in the callback; with
    // this window as its owner it can also block the empire.
    requestProfile(empireId, {this, [this] { sharedPopups().showUserInfoPopup(this); }});
}
