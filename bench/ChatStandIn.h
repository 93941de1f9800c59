#pragma once

#include "engine/services/WebSocket.h"
#include "practice/chat/PracticeChat.h"

#include <ctime>

/// The practice galaxy's chat without a socket, for one client at a time. It writes nothing down that could grow.
class ChatStandIn : public WebSocket::StandIn
{
public:
    ChatStandIn() { WebSocket::setStandIn(this); }
    ~ChatStandIn() override { WebSocket::setStandIn(nullptr); }

private:
    static constexpr int kSession = 1;

    void opened(WebSocket* client, const std::string&) override
    {
        mChat.closed(kSession);
        mClient = client;
        client->answerOpen();
    }
    void sent(WebSocket*, const std::string& text) override { mChat.received(kSession, text); }
    void closed(WebSocket* client) override
    {
        if (client == mClient)
            mChat.closed(kSession);
    }
    void answer(const std::string& text)
    {
        if (mClient)
            mClient->answerMessage({text});
    }

    Weak<WebSocket> mClient;
    PracticeChat mChat{[this](int, const std::string& text) { answer(text); }, [] { return std::time(nullptr); }};
};
