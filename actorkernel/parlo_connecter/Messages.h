/*
 * Declares the protocol's messages as classes over one untyped event. A row of the table gives a
 * class its type text, its wire name and a base from fields; a request's base packs the
 * constructor's values into the event's map, and a reply's base has getters that take them out. A
 * received event becomes typed through Event::as, which makes an empty message and hands it the
 * received map. Neither name nor fields are checked then, so a wrong class shows only when a
 * getter throws.
 */
#pragma once

#include "actorkernel/event/Event.h"
#include "actorkernel/uuid/Object_Id.h"

/// One row of a protocol's table: the class, its wire name, and the fields that it carries.
#define PELMO_MESSAGE(Class, CONSTANT, wire_name, Fields)                                                              \
    struct Class : Fields {                                                                                            \
        static constexpr const char* CONSTANT = wire_name;                                                             \
        template <class... Values>                                                                                     \
        explicit Class(Values... values) : Fields(::pelmo::kernel::event::Event(#Class, wire_name), values...)         \
        {                                                                                                              \
        }                                                                                                              \
    }

namespace pelmo::plugins::parlo_connecter::events
{

using kernel::event::Event;
using uuid::Object_Id;

/// The contents of messages. A request takes its values when it is made; a reply or notice is read through its getters,
/// which throw `boost::bad_any_cast` when the field is missing or of another kind.
namespace fields
{
// The event passed in must have fresh data, as the macro's does: the copy shares its map, and the
// assignment below replaces all that the map holds. Making a None from a received event would wipe
// that event's values.
struct None : Event {
    explicit None(const Event& kind, kernel::event::Map entries = {}) : Event(kind)
    {
        *get_data() = std::move(entries);
    }
};

// The parameter is a std::string so that a literal is converted before it goes into the map; a
// const char* in there would be left out of the JSON.
struct Login_Wish : None {
    Login_Wish(const Event& kind, std::string user_name) : None(kind, {{"user_name", user_name}}) {}
};

struct Room_Wish : None {
    Room_Wish(const Event& kind, std::string room_type, std::string room_name)
        : None(kind, {{"room_type", room_type}, {"room_name", room_name}})
    {
    }
};

struct Join_Wish : None {
    // The id travels as its text, since the JSON form has no kind for an Object_Id.
    Join_Wish(const Event& kind, const Object_Id& room_id) : None(kind, {{"room_id", room_id.get_text()}}) {}
};

struct Chat_Wish : None {
    Chat_Wish(const Event& kind, std::string message) : None(kind, {{"message", message}}) {}
};

struct History_Wish : None {
    History_Wish(const Event& kind, const Object_Id& room_id, int chat_count)
        : None(kind, {{"room_id", room_id.get_text()}, {"chat_count", chat_count}})
    {
    }
};

// The inherited constructor can take the event alone, which Event::as needs to make a message
// without values.
struct Acting_User : None {
    using None::None;
    std::string get_user_id() const { return get<std::string>("user_id"); }
    std::string get_user_name() const { return get<std::string>("user_name"); }
};

struct Login : Acting_User {
    using Acting_User::Acting_User;
    // The list is the one in the event's data, not a copy. An empty array gives an empty list,
    // while a JSON null counts as a missing field and throws.
    kernel::event::List_Ptr get_rooms() const { return get<kernel::event::List_Ptr>("rooms"); }
};

struct New_Room : None {
    using None::None;
    std::string get_room_id() const { return get<std::string>("room_id"); }
    std::string get_room_type() const { return get<std::string>("room_type"); }
    std::string get_room_name() const { return get<std::string>("room_name"); }
    // Needs a whole number within the range of int: 2.5 arrives as a double and 3000000000 as an
    // unsigned, and both throw.
    int get_room_max_user_count() const { return get<int>("room_max_user_count"); }
};

struct User_And_Room : Acting_User {
    using Acting_User::Acting_User;
    std::string get_room_id() const { return get<std::string>("room_id"); }
    std::string get_room_name() const { return get<std::string>("room_name"); }
};

struct Join : User_And_Room {
    using User_And_Room::User_And_Room;
    int get_users_count() const { return get<int>("users_count"); }
};

struct Chat : Acting_User {
    using Acting_User::Acting_User;
    std::string get_user_message() const { return get<std::string>("user_message"); }
};

struct Error : None {
    using None::None;
    int get_error_code() const { return get<int>("error_code"); }
    std::string get_error_message() const { return get<std::string>("error_message"); }
};
} // namespace fields

// clang-format off
PELMO_MESSAGE(Req_Login,         REQ_LOGIN,         "req_login",         fields::Login_Wish);
// Req_Logout() has the type text Req_Logout, the name req_logout and an empty map, which is
// written as null.
PELMO_MESSAGE(Req_Logout,        REQ_LOGOUT,        "req_logout",        fields::None);
PELMO_MESSAGE(Req_Add_Room,      REQ_ADD_ROOM,      "req_add_room",      fields::Room_Wish);
PELMO_MESSAGE(Req_Join_Room,     REQ_JOIN_ROOM,     "req_join_room",     fields::Join_Wish);
PELMO_MESSAGE(Req_Leave_Room,    REQ_LEAVE_ROOM,    "req_leave_room",    fields::None);
PELMO_MESSAGE(Req_User_Chat,     REQ_USER_CHAT,     "req_user_chat",     fields::Chat_Wish);
// For room r1 and a count of 3 the data is written as {"chat_count":3,"room_id":"r1"}.
PELMO_MESSAGE(Req_Chat_History,  REQ_CHAT_HISTORY,  "req_chat_history",  fields::History_Wish);

// Replies go to the one who asked, notices to the others.
PELMO_MESSAGE(Res_Login,         RES_LOGIN,         "res_login",         fields::Login);
PELMO_MESSAGE(Res_Logout,        RES_LOGOUT,        "res_logout",        fields::Acting_User);
PELMO_MESSAGE(Notify_Logout,     NOTIFY_LOGOUT,     "notify_logout",     fields::Acting_User);
// Reply and notice share their fields, so one function can put either into the room list.
PELMO_MESSAGE(Res_Add_Room,      RES_ADD_ROOM,      "res_add_room",      fields::New_Room);
PELMO_MESSAGE(Notify_Add_Room,   NOTIFY_ADD_ROOM,   "notify_add_room",   fields::New_Room);
PELMO_MESSAGE(Res_Join_Room,     RES_JOIN_ROOM,     "res_join_room",     fields::Join);
PELMO_MESSAGE(Notify_Join_Room,  NOTIFY_JOIN_ROOM,  "notify_join_room",  fields::Join);
PELMO_MESSAGE(Res_Leave_Room,    RES_LEAVE_ROOM,    "res_leave_room",    fields::User_And_Room);
PELMO_MESSAGE(Notify_Leave_Room, NOTIFY_LEAVE_ROOM, "notify_leave_room", fields::User_And_Room);
PELMO_MESSAGE(Res_User_Chat,     RES_USER_CHAT,     "res_user_chat",     fields::Chat);
PELMO_MESSAGE(Notify_User_Chat,  NOTIFY_USER_CHAT,  "notify_user_chat",  fields::Chat);
PELMO_MESSAGE(Res_Error,         RES_ERROR,         "res_error",         fields::Error);
// clang-format on

} // namespace pelmo::plugins::parlo_connecter::events
