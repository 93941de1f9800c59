#pragma once

#include "engine/services/WebSocket.h"
#include "practice/chat/PracticeChat.h"

/// The practice galaxy's chat without a socket: it stands in for the other side of every WebSocket, and the chat's
/// time-out follows its clock. The harness has one; tests reach it as `chatServer()`.
class ScriptedChat : public WebSocket::StandIn
{
public:
    enum class Mood { Helpful, Unreachable, Silent };

    explicit ScriptedChat(const std::function<int64_t()>& clock);
    ~ScriptedChat() override;

    /// How the next connections fare.
    Mood mood = Mood::Helpful;
    /// No: requests are only written down.
    bool answers = true;

    // To the latest connection
    WebSocket* socket() const { return mSockets.empty() ? nullptr : mSockets.back().get(); }
    void say(const std::string& name, const Json::Value& data) { sendText(PracticeChat::envelope(name, data)); }
    void sendText(const std::string& text, bool binary = false);
    void hangUp();

    /// The address of each connection that was tried.
    std::vector<std::string> addresses;
    /// The names of what was asked since the last call: "req_login".
    std::vector<std::string> newRequests();
    /// The data of the latest request with this name; null when there was none.
    Json::Value last(const std::string& name) const;

private:
    void opened(WebSocket* client, const std::string& address) override;
    void sent(WebSocket* client, const std::string& text) override;
    void closed(WebSocket* client) override;
    int sessionOf(const WebSocket* client) const;

    PracticeChat mChat;
    std::function<int64_t()> mRealClock;
    std::vector<Weak<WebSocket>> mSockets; // by session, from 1
    std::vector<Json::Value> mAsked;
    size_t mTold = 0;
};

ScriptedChat& chatServer();
/// Replaces the one there is; none without a clock.
void standInForChat(const std::function<int64_t()>& clock);
