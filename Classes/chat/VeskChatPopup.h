#pragma once

#include "bases/Popup.h"
#include "chat/ChatBanList.h"
#include "chat/VeskChatOne.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/TextField.h"
#include "engine/time/SteadyClock.h"

#include <deque>
#include <memory>

namespace pelmo::kernel::event
{
class Event;
}

/// The chat window. The state store keeps the one there is, with its connection and lines: closing only takes it off
/// the scene. Its talk with the server stands in ChatConnection.cpp.
class VeskChatPopup : public Popup, public TextFieldDelegate
{
public:
    VeskChatPopup();
    ~VeskChatPopup() override;
    void bind(Binder& layout) override;
    /// Null until the top bar or a ticker has made it.
    static VeskChatPopup* current();

    // --- For a board that shows the latest lines without the window ---
    /// `update` is called after each join and each arriving line, and at once when a channel is joined already. Makes
    /// the window when there is none, and connects it.
    static void setTickerBoard(const Callback<>& update);
    static void clearTickerBoard();
    /// 0 is the newest; null beyond the oldest.
    VeskChatOne* getLastChat(int n) const;

    // --- The connection ---
    /// Does nothing while an attempt is under way.
    void chat_connect();
    /// Also ends an attempt to connect.
    void chat_disconnect();
    void chat_change_room(int channel);
    bool isJoined() const { return mJoined; }
    /// The chat server's time in seconds.
    double chatClock() const { return steadySeconds() + mClockAhead; }
    void refreshChattingServerTime();

    // --- Other empires ---
    void addChatBan(int64_t empireId) { mBans.addChatBan(empireId); }
    void removeChatBan(int64_t empireId) { mBans.removeChatBan(empireId); }
    bool isChatBanID(int64_t empireId) { return mBans.isChatBanID(empireId); }
    void onNameButtonClicked(int64_t empireId) { send_A01300(empireId); }

    void returned(TextField* field) override;

protected:
    void fill() override;
    void appeared() override;
    void closed() override { showControls(false); }

private:
    using Event = pelmo::kernel::event::Event;
    struct Actors;
    static constexpr int kClockStep = 10;

    // ChatConnection.cpp
    void initChat();
    void setTargetRoomNum();
    void watchConnecting(float dt);
    void stopWatching();
    void chat_login();
    void chat_join_room();
    void channelRefused();
    bool hasChannels() const;
    void chat_send(const std::string& text);
    void wasHeard();
    void on_res_connected(Event&);
    void on_connect_failed(Event&);
    void on_res_disconnected(Event&);
    void on_res_login(Event& event);
    void on_notify_logout(Event& event);
    void on_res_error(Event& event);
    void on_res_join_room(Event& event);
    void on_res_leave_room(Event&);
    void on_res_user_chat(Event& event);
    void on_notify_user_chat(Event& event);
    void addUserLine(unsigned long long empireId, const std::string& name, const std::string& text, int timestamp);

    void chat_add_msg(int64_t id, const std::string& name, const std::string& text, double timestamp);
    void addSystemLine(const std::string& text);
    void chat_error_msg(const std::string& text) { addSystemLine(text); }
    void chat_remove_all();
    float dropOldestLine();
    float stackLines();

    void signedOut();
    /// -1 between two channels.
    int joinedChannel() const { return mJoined ? mCurrentChannel : -1; }
    /// The message box and its button; another channel can be chosen whenever there are any.
    void setChatUIEnabled(bool enabled);
    void showControls(bool shown);
    void makeEditBox();
    void updateData();
    void updateTitle();
    void updateBanner();

    void onCloseClicked() { close(); }
    void onSendClicked();
    void enableButton(float dt);
    void onChannelClicked();
    void onBannerButtonClicked();
    void send_A01300(int64_t empireId);

    Ref<Button> mCloseButton2, mChannelButton, mSendButton, mBannerButton;
    Ref<Label> mTitle;
    Ref<ScrollView> mScroll;
    Ref<NinePatch> mEditBoxImg;
    Ref<TextField> mEditBox;
    Ref<Sprite> mBannerImage;
    Ref<Node> mBannerText;

    ChatBanList mBans;
    std::deque<Ref<VeskChatOne>> mLines; // oldest first
    Callback<> mTickerBoard;
    Callback<float> mWatch;   // runs each frame while it is connecting
    double mClockAhead = 0;   // of this device's steady clock
    std::string mUnheard;     // what was sent, until the server has answered
    double mUnheardSince = 0; // by the chat's clock

    std::unique_ptr<Actors> mActors;
    bool mConnected = false, mSignedIn = false, mJoined = false;
    int mCurrentChannel = -1, mTargetChannel = -1; // joined last; to be joined next
};
