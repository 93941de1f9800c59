/*
 * Defines the game's chat messages as typed views of generic events. The structs in fields say how
 * contents are written or read, and the table at the end joins each struct to a message class, its
 * constant and its event name. A receiver registers by the constant, views the event with as<>()
 * and calls the getters, which parse at that moment; a malformed field therefore shows only when
 * it is read.
 */
#pragma once

#include "actorkernel/parlo_connecter/Messages.h"
#include "actorkernel/parlo_connecter/models/Room.h"
#include "chatadapter/Chat_Dto.h"
#include "chatadapter/Country_Code.h"

namespace vesk::parlo::connecter::events
{

namespace generic = pelmo::plugins::parlo_connecter::events;
using generic::Event;
using pelmo::plugins::parlo_connecter::models::Room;
using Room_List = boost::shared_ptr<std::vector<Room>>;
using Chat_List = boost::shared_ptr<std::vector<models::Chat_Dto>>;

/// The contents of the game's messages, beyond the generic ones. Getters throw `std::bad_cast` for a malformed field; a
/// list is read whole or not at all.
namespace fields
{
// The one set of fields here that is written, not read; its constructor fills them all.
struct Identity : generic::fields::None {
    Identity(const Event& kind, std::string uuid, std::string user_name, unsigned long long empire_id,
             std::string access_token, const models::Country_Code& country_code, std::string version);
};

struct Race_Rooms : generic::fields::Acting_User {
    static constexpr const char *ROOM_TYPE_EMPIRE1 = "empire1", *ROOM_TYPE_EMPIRE2 = "empire2";

    using Acting_User::Acting_User;
    // The reference doesn't keep the list alive, so use it only while the event's data lives.
    const pelmo::kernel::event::List& get_rooms_data() const { return *get<pelmo::kernel::event::List_Ptr>("rooms"); }
    static Room create_room(const boost::any& element) { return Room::read(element); }
    Room_List get_rooms() const;
    Room_List get_empire1_rooms() const { return get_rooms_of_type(ROOM_TYPE_EMPIRE1); }
    Room_List get_empire2_rooms() const { return get_rooms_of_type(ROOM_TYPE_EMPIRE2); }

private:
    // Compares the type exactly: a room that is neither "empire1" nor "empire2" appears in
    // get_rooms alone.
    Room_List get_rooms_of_type(const std::string& type) const;
};

struct Welcome : generic::fields::Join {
    using Join::Join;
    std::string get_notice() const { return get<std::string>("notice"); }
    Chat_List get_last_chats() const;
    /// The one lenient getter: 0 when the server tells no time.
    int get_current_timestamp() const;
};

// Its lines have the same form as the last chats of Welcome, but lie under "chats".
struct History : generic::fields::None {
    using None::None;
    Chat_List get_chats() const;
};

struct Empire_Chat : generic::fields::Chat {
    using Chat::Chat;
    // Parsed from text at each call, so it can throw even though the event itself arrived intact.
    unsigned long long get_empire_id() const;
    int get_timestamp() const { return get<int>("timestamp"); }
};
} // namespace fields

// clang-format off
PELMO_MESSAGE(Vesk_Req_Login,        REQ_LOGIN,        "req_login",        fields::Identity);
PELMO_MESSAGE(Vesk_Res_Login,        RES_LOGIN,        "res_login",        fields::Race_Rooms);
PELMO_MESSAGE(Vesk_Res_Join_Room,    RES_JOIN_ROOM,    "res_join_room",    fields::Welcome);
PELMO_MESSAGE(Vesk_Res_Chat_History, RES_CHAT_HISTORY, "res_chat_history", fields::History);
// The reply and the notice below share one set of fields, so both are read alike and differ in
// event name only.
PELMO_MESSAGE(Vesk_Res_User_Chat,    RES_USER_CHAT,    "res_user_chat",    fields::Empire_Chat);
PELMO_MESSAGE(Vesk_Notify_User_Chat, NOTIFY_USER_CHAT, "notify_user_chat", fields::Empire_Chat);
PELMO_MESSAGE(Vesk_Res_Error,        RES_ERROR,        "res_error",        generic::fields::Error);
// clang-format on

} // namespace vesk::parlo::connecter::events
