/*
 * Plays the server of a chat for its clients. `received` splits text into lines of JSON, `take`
 * sends each request to its handler, and replies leave through `mSend`, wrapped by `envelope`. A
 * session must log in before anything else and join a room before it can chat. `mGuests` holds who
 * is signed in, and each guest points to a room in `mRooms`, which keeps the recent lines. A guest
 * who talks alone in a room gets an answer from a made-up regular.
 */
#include "practice/chat/PracticeChat.h"

#include "engine/services/ParseJson.h"
#include "practice/shared/Rivals.h"

#include <sstream>

namespace
{
constexpr int kChannels = 10, kRoomSize = 100, kVoices = 4;
// The text limit counts bytes, not characters: a Cyrillic letter takes two in UTF-8, a Chinese one
// three. It holds for user names too.
constexpr size_t kHistoryLines = 15, kLongestText = 255;
/// A client drops a longer message.
constexpr size_t kLongestEnvelope = 8192;
// `kSignedOff` answers a failed login and requests before one, `kNoSuchRoom` also a chat outside
// of rooms, and `kNoAnswer` unknown requests and messages of a bad length.
constexpr int kNoAnswer = 1, kSignedOff = 2, kNoSuchRoom = 6;

constexpr const char* kNotice = "Welcome to the practice galaxy. Be civil: everyone here flies under your flag.";

/// The talk of a channel before the player comes, in its language; those without talk like the first.
const std::map<int, std::vector<const char*>> kTalk = {
    {0,
     {"Anyone else short of minerals after the last refit?", "Always. Put your best governor on the mining world.",
      "Lost two fleets to a raider this morning. Armour does nothing against those fighters, so bring beams next time "
      "and keep the motherships in the second row.",
      "Noted. Who is flying in the league this round?",
      "Signed up. Go easy on my flagship, it has just been painted."}},
    {4, {"¡Buenas, comandantes!", "¿Alguien para la incursión de esta noche?"}},
    {5, {"各位指挥官好！", "今晚有人一起出击吗？"}},
    {6, {"사령관님들 안녕하세요!", "오늘 밤 레이드 가실 분?"}},
    {7, {"Moin, Kommandanten!", "Wer fliegt heute Abend mit?"}},
    {8, {"Привет, командиры!", "Кто сегодня вечером в рейд?"}},
};
constexpr const char* kAnswers[] = {"Good to hear from you.", "Copy that.", "Same here. Clear skies out there!",
                                    "I'll pass that on to my admirals.", "Ha! Tell that to the pirates."};

// Null for a missing key or for anything but an object, since indexing a string or number would
// throw. The reference is good only as long as `object` lives.
const Json::Value& member(const Json::Value& object, const char* key)
{
    return object.isObject() ? object[key] : Json::Value::nullSingleton();
}

// Empty for a missing member and also for one that is not a string, so an "empire_id" sent as a
// number counts as absent.
std::string textOf(const Json::Value& object, const char* key)
{
    return member(object, key).isString() ? object[key].asString() : "";
}

// Channels count from 0, their names from 1.
std::string roomName(int channel)
{
    return "Channel " + std::to_string(channel + 1);
}

/// "res_join_room" is of the class "Res_Join_Room".
std::string typeOf(std::string name)
{
    for (size_t i = 0; i < name.size(); ++i)
        if (i == 0 || name[i - 1] == '_')
            name[i] = static_cast<char>(std::toupper(name[i]));
    return name;
}
} // namespace

// Makes 20 rooms, those of race 1 first; `login` lists them in this order. Guests keep pointers to
// them, so adding or removing rooms later could leave those dangling.
PracticeChat::PracticeChat(Send send, std::function<int64_t()> clock) : mSend(std::move(send)), mClock(std::move(clock))
{
    for (const int race : {1, 2})
        for (int channel = 0; channel < kChannels; ++channel)
            mRooms.push_back({.race = race, .channel = channel});
}

std::string PracticeChat::envelope(const std::string& name, const Json::Value& data)
{
    Json::Value line;
    line["type"] = "Proxy_Event";
    line["name"] = "proxy_event";
    line["data"]["sender_path"] = "/sys/presenters/server_presenter";
    line["data"]["receiver_path"] = "/sys/presenters/client_presenter";
    line["data"]["target_type"] = typeOf(name);
    line["data"]["target_name"] = name;
    line["data"]["target_data"] = data;
    Json::StreamWriterBuilder compact;
    // Without indentation the JSON stays on one line, which leaves the line break at the end as
    // the sole mark between messages.
    compact["indentation"] = "";
    // Keeps letters as UTF-8 instead of longer escapes, which matters for the size that `join`
    // measures.
    compact["emitUTF8"] = true;
    return Json::writeString(compact, line) + "\n";
}

// --- Requests ---

void PracticeChat::received(int session, const std::string& text)
{
    // No rest is kept between calls, so `text` must hold whole lines.
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        // A copy, because `member` refers into a parsed value that is gone after this statement. A
        // line that cannot be parsed ends up with an empty name, which `take` refuses.
        const Json::Value request = member(parseJson(line).value_or(Json::Value()), "data");
        take(session, textOf(request, "target_name"), member(request, "target_data"));
    }
}

// Login is tested first, as it is the one request open to a stranger. The test for a guest must
// precede the rest: their handlers use `mGuests[session]`, which would create a guest that never
// signed in.
void PracticeChat::take(int session, const std::string& name, const Json::Value& data)
{
    if (name == "req_login")
        login(session, data);
    else if (!mGuests.contains(session))
        refuse(session, kSignedOff, "not signed in");
    else if (name == "req_join_room")
        join(session, textOf(data, "room_id"));
    else if (name == "req_leave_room")
        leave(session);
    else if (name == "req_user_chat")
        chat(session, textOf(data, "message"));
    else
        refuse(session, kNoAnswer, "unknown request");
}

// Leaves the room first, while the guest still exists, so that the others there are told. Does
// nothing for a session that is not signed in.
void PracticeChat::closed(int session)
{
    if (mGuests.contains(session))
        leave(session);
    mGuests.erase(session);
}

void PracticeChat::login(int session, const Json::Value& data)
{
    // A second login replaces the first. Even if it is refused below, the session is signed out.
    closed(session);
    const std::string name = textOf(data, "user_name");
    // `atoi` gives 0 for empty text or text without a leading number, and that is refused.
    const int empireId = std::atoi(textOf(data, "empire_id").c_str());
    if (empireId <= 0 || name.size() > kLongestText)
        return refuse(session, kSignedOff, "no such empire");
    const Guest& guest = mGuests[session] = {"user" + std::to_string(session), name, std::to_string(empireId)};

    Json::Value reply;
    reply["user_id"] = guest.id;
    reply["user_name"] = guest.name;
    for (const Room& room : mRooms) {
        Json::Value& entry = reply["rooms"].append(Json::objectValue);
        entry["id"] = room.id();
        entry["type"] = "empire" + std::to_string(room.race);
        entry["name"] = roomName(room.channel);
        entry["user_count"] = guestsIn(room);
        entry["max_user_count"] = kRoomSize;
    }
    mSend(session, envelope("res_login", reply));
}

void PracticeChat::join(int session, const std::string& roomId)
{
    // Looked up before leaving, so a wrong id costs the guest nothing: they stay where they are.
    const auto room = std::ranges::find(mRooms, roomId, &Room::id);
    if (room == mRooms.end())
        return refuse(session, kNoSuchRoom, "no such room");
    leave(session);
    // The first visitor starts the talk; later ones find what has been said since.
    if (room->history.empty())
        beginHistory(*room);

    Guest& guest = mGuests[session];
    Json::Value reply = whoAndWhere(guest, *room);
    // One more than counted, because the newcomer's room is not set yet. With two guests there it
    // says 3.
    reply["users_count"] = guestsIn(*room) + 1;
    // Told before `guest.room` is set, so only those already there hear it. Actor 0 matches none
    // of them as long as no session has the number 0.
    tell(*room, 0, "join_room", reply);
    guest.room = &*room;

    // Notice and history are added after the others were told, so they go to the newcomer alone.
    reply["notice"] = kNotice;
    reply["current_timestamp"] = static_cast<int>(mClock());
    for (const Json::Value& line : room->history)
        reply["last_chats"].append(line);
    // Drops the oldest lines until the message fits. The size is measured on the finished
    // envelope, and the loop also ends when no line is left.
    while (envelope("res_join_room", reply).size() > kLongestEnvelope && !reply["last_chats"].empty())
        reply["last_chats"].removeIndex(0, nullptr);
    mSend(session, envelope("res_join_room", reply));
}

void PracticeChat::leave(int session)
{
    Guest& guest = mGuests[session];
    if (!guest.room)
        return;
    // Must come before the room is cleared, or the one who leaves would get no "res_leave_room".
    tell(*guest.room, session, "leave_room", whoAndWhere(guest, *guest.room));
    guest.room = nullptr;
}

void PracticeChat::chat(int session, const std::string& message)
{
    const Guest& guest = mGuests[session];
    if (!guest.room)
        return refuse(session, kNoSuchRoom, "in no room");
    if (message.empty() || message.size() > kLongestText)
        return refuse(session, kNoAnswer, "no message, or too long a one");
    Room& room = *guest.room;
    tell(room, session, "user_chat", say(room, guest, message));
    // Anyone else in the room can answer, so the regulars keep quiet.
    if (guestsIn(room) > 1)
        return;
    // Counts per room. Five answers and four voices go round separately: turn 5 is the first
    // answer again, but from the second voice.
    const int turn = room.answers++;
    tell(room, 0, "user_chat", say(room, voiceOf(room, turn), kAnswers[turn % std::size(kAnswers)]));
}

void PracticeChat::refuse(int session, int code, const char* message)
{
    Json::Value error;
    error["error_code"] = code;
    error["error_message"] = message;
    mSend(session, envelope("res_error", error));
}

// --- Rooms ---

void PracticeChat::beginHistory(Room& room)
{
    constexpr int kSecondsApart = 170;
    // Channels without talk of their own, such as 1 or 9, borrow that of channel 0.
    const auto& talk = kTalk.at(kTalk.contains(room.channel) ? room.channel : 0);
    const int count = static_cast<int>(talk.size());
    // Oldest first, 170 seconds apart: of five lines the first is 850 seconds old, the last 170.
    for (int turn = 0; turn < count; ++turn)
        say(room, voiceOf(room, turn), talk[turn], (count - turn) * kSecondsApart);
}

// Adds the line to the room's history and returns it for sending; it tells nobody by itself.
Json::Value PracticeChat::say(Room& room, const Guest& who, const std::string& message, int secondsAgo)
{
    Json::Value line;
    line["user_id"] = who.id;
    line["user_name"] = who.name;
    line["user_empire_id"] = who.empireId;
    line["user_message"] = message;
    line["timestamp"] = static_cast<int>(mClock() - secondsAgo);
    room.history.push_back(line);
    // One line is added at a time, so dropping one is enough to keep to the limit.
    if (room.history.size() > kHistoryLines)
        room.history.pop_front();
    return line;
}

// Goes to each guest in the room. The one who acted gets the reply, "res_user_chat" for instance,
// and the others "notify_user_chat" with the same data.
void PracticeChat::tell(const Room& room, int actor, const std::string& what, const Json::Value& data)
{
    for (const auto& [session, guest] : mGuests)
        if (guest.room == &room)
            mSend(session, envelope((session == actor ? "res_" : "notify_") + what, data));
}

// Counted afresh from `mGuests`, so there is no tally to keep in step. The regulars are not in it
// and do not count.
int PracticeChat::guestsIn(const Room& room) const
{
    return static_cast<int>(std::ranges::count_if(mGuests, [&](const auto& at) { return at.second.room == &room; }));
}

/// Each channel has its regulars.
PracticeChat::Guest PracticeChat::voiceOf(const Room& room, int turn)
{
    // From 40 in channel 0 down to 4 in channel 9; an eleventh channel would reach 0.
    const int level = 40 - 4 * room.channel;
    const Rival rival = rivalsNear(level, kVoices, room.race).at(turn % kVoices);
    const std::string id = std::to_string(rival.id);
    return {"rival" + id, rival.name + "@(Lv" + std::to_string(rival.level) + ")", id};
}

Json::Value PracticeChat::whoAndWhere(const Guest& guest, const Room& room)
{
    Json::Value data;
    data["user_id"] = guest.id;
    data["user_name"] = guest.name;
    data["room_id"] = room.id();
    data["room_name"] = roomName(room.channel);
    return data;
}
