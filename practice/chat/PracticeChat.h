#pragma once

#include "practice/Server.h"

#include <json/json.h>

#include <deque>
#include <map>
#include <vector>

/// The practice galaxy's chat server, without a socket: ten rooms a race, each with a notice and its latest lines.
/// Whoever writes alone in a room gets an answer from one of the other empires.
class PracticeChat : public PracticeListener
{
public:
    using Send = std::function<void(int session, const std::string& text)>;
    PracticeChat(Send send, std::function<int64_t()> clock);

    void received(int session, const std::string& text) override;
    void closed(int session) override;

    /// One line as the client's presenters receive it.
    static std::string envelope(const std::string& name, const Json::Value& data);

private:
    struct Room {
        int race = 1, channel = 0;
        std::deque<Json::Value> history;
        int answers = 0; // given by the other empires so far
        std::string id() const { return "room" + std::to_string(race) + "-" + std::to_string(channel); }
    };
    struct Guest {
        std::string id, name, empireId;
        Room* room = nullptr;
    };

    void take(int session, const std::string& name, const Json::Value& data);
    void login(int session, const Json::Value& data);
    void join(int session, const std::string& roomId);
    void leave(int session);
    void chat(int session, const std::string& message);
    void refuse(int session, int code, const char* message);

    void beginHistory(Room& room);
    /// Keeps the line in the room's history, and gives it.
    Json::Value say(Room& room, const Guest& who, const std::string& message, int secondsAgo = 0);
    /// The reply to the one who acted, the notice to the others in the room.
    void tell(const Room& room, int actor, const std::string& what, const Json::Value& data);
    int guestsIn(const Room& room) const;
    static Guest voiceOf(const Room& room, int turn);
    static Json::Value whoAndWhere(const Guest& guest, const Room& room);

    Send mSend;
    std::function<int64_t()> mClock;
    std::vector<Room> mRooms;
    std::map<int, Guest> mGuests; // by session, from their sign-in on
};
