/*
 * Stands in for the chat's server within the process. Sockets report here what they open, send and
 * close; their texts go to mChat, whose answers return to the socket with that session number.
 * standInForChat() has to set it up before chatServer() is called, which throws otherwise.
 */
#include "tests/support/ScriptedChat.h"

#include "actorkernel/Process.h"
#include "engine/services/ParseJson.h"

#include <ranges>

static std::optional<ScriptedChat> standIn;

ScriptedChat& chatServer()
{
    return standIn.value();
}

void standInForChat(const std::function<int64_t()>& clock)
{
    standIn.reset();
    if (clock)
        standIn.emplace(clock);
}

ScriptedChat::ScriptedChat(const std::function<int64_t()>& clock)
    : mChat(
          [this](int session, const std::string& text) {
              // Sessions count from 1. The sockets are held weakly, and an answer to one that is
              // gone is dropped.
              if (WebSocket* client = mSockets[session - 1])
                  client->answerMessage({text});
          },
          clock),
      mRealClock(std::exchange(pelmo::wall_clock(), clock))
{
    WebSocket::setStandIn(this);
}

ScriptedChat::~ScriptedChat()
{
    WebSocket::setStandIn(nullptr);
    pelmo::wall_clock() = mRealClock;
}

void ScriptedChat::opened(WebSocket* client, const std::string& address)
{
    addresses.push_back(address);
    mSockets.emplace_back(client);
    // In another mood the client gets no answer.
    if (mood == Mood::Helpful)
        client->answerOpen();
    else if (mood == Mood::Unreachable)
        client->answerFailure();
}

void ScriptedChat::sent(WebSocket* client, const std::string& text)
{
    // Noted even when answers is off; text that isn't JSON leaves a null entry.
    mAsked.push_back(parseJson(text).value_or(Json::Value())["data"]);
    if (answers)
        mChat.received(sessionOf(client), text);
}

void ScriptedChat::closed(WebSocket* client)
{
    mChat.closed(sessionOf(client));
}

int ScriptedChat::sessionOf(const WebSocket* client) const
{
    // The position plus one, the reverse of the lookup in the constructor.
    return static_cast<int>(std::ranges::find(mSockets, client, &Weak<WebSocket>::get) - mSockets.begin()) + 1;
}

void ScriptedChat::sendText(const std::string& text, bool binary)
{
    if (socket())
        socket()->answerMessage({text, binary});
}

void ScriptedChat::hangUp()
{
    if (!socket())
        return;
    socket()->answerClose();
    closed(socket());
}

std::vector<std::string> ScriptedChat::newRequests()
{
    std::vector<std::string> names;
    // mTold stays where it stopped, so each request is told once.
    for (; mTold < mAsked.size(); ++mTold)
        names.push_back(mAsked[mTold]["target_name"].asString());
    return names;
}

Json::Value ScriptedChat::last(const std::string& name) const
{
    for (const Json::Value& request : mAsked | std::views::reverse)
        if (request["target_name"] == name)
            return request["target_data"];
    return {};
}
