/*
 * Applies the server's messages to the client's models: who is signed in, which rooms exist and
 * who is in the user's room. set_component stores the models and hooks the handlers to message
 * names; a handler views the event as a message class and changes the models from its fields. A
 * missing field throws from its getter and ends the handler there, so the order of reads and
 * changes decides what a malformed message leaves behind.
 */
#include "actorkernel/parlo_connecter/presenters/Client_Listener_Presenter.h"

#include "actorkernel/Process.h"

namespace pelmo::plugins::parlo_connecter::presenters
{

using namespace events;
using namespace models;

void Client_Listener_Presenter::set_component(boost::shared_ptr<Auth> auth, boost::shared_ptr<Rooms> rooms,
                                              boost::shared_ptr<Room_Users> room_users,
                                              boost::shared_ptr<Request_Presenter> client_presenter)
{
    mAuth = std::move(auth);
    mRooms = std::move(rooms);
    mRoomUsers = std::move(room_users);
    mClientPresenter = std::move(client_presenter);

    using Self = Client_Listener_Presenter;
    // A second call would add each handler again, and one join notice would then count two users.
    add_event_listener(Res_Login::RES_LOGIN, this, &Self::on_res_login);
    add_event_listener(Res_Logout::RES_LOGOUT, this, &Self::on_res_logout);
    add_event_listener(Res_Add_Room::RES_ADD_ROOM, this, &Self::on_res_add_room);
    add_event_listener(Notify_Add_Room::NOTIFY_ADD_ROOM, this, &Self::on_notify_add_room);
    // A call through the member pointer is virtual, so a dialect's override is the one that runs.
    add_event_listener(Res_Join_Room::RES_JOIN_ROOM, this, &Self::on_res_join_room);
    add_event_listener(Notify_Join_Room::NOTIFY_JOIN_ROOM, this, &Self::on_notify_join_room);
    add_event_listener(Res_Leave_Room::RES_LEAVE_ROOM, this, &Self::on_res_leave_room);
    add_event_listener(Notify_Leave_Room::NOTIFY_LEAVE_ROOM, this, &Self::on_notify_leave_room);
}

// --- Signing in and out ---

void Client_Listener_Presenter::on_res_login(Event& event)
{
    const auto reply = event.as<Res_Login>();
    // Id and name are read before the user is replaced, so a reply without them changes nothing.
    trace("login completed. user id: " + reply.get_user_id() + ", name:" + reply.get_user_name());
    mAuth->user = boost::make_shared<User>(boost::make_shared<Object_Id>(reply.get_user_id()), reply.get_user_name());
    replace_rooms(event, *mRooms);
    trace("rooms count: " + std::to_string(mRooms->get_rooms()->size()));
}

void Client_Listener_Presenter::replace_rooms(const Event& login, Rooms& rooms)
{
    // Read before clearing, so a reply without a list keeps the old rooms. A malformed element
    // stops the loop with those before it already added. Numbering goes on after a clear: rooms 1
    // to 3 are followed by 4.
    const auto offered = login.as<Res_Login>().get_rooms();
    rooms.clear();
    for (const boost::any& element : *offered)
        rooms.add_room(Room::read(element));
}

void Client_Listener_Presenter::on_res_logout(Event& event)
{
    // The models are reset before the name is read, so a reply without it loses only the trace.
    mAuth->user = boost::make_shared<Null_User>();
    mRooms->clear();
    trace("logout completed. user name is " + event.as<Res_Logout>().get_user_name());
}

// --- New rooms ---

void Client_Listener_Presenter::on_res_add_room(Event& event)
{
    const auto reply = event.as<Res_Add_Room>();
    const Object_Id id = add_room(reply);
    trace("add room id is " + id.get_text() + room_type_caption() + reply.get_room_type());
    // The room must be listed by now, or the join reply would find none to count the user in.
    mClientPresenter->join_room(id);
}

void Client_Listener_Presenter::on_notify_add_room(Event& event)
{
    trace("notify add room id is " + add_room(event.as<Notify_Add_Room>()).get_text());
}

Object_Id Client_Listener_Presenter::add_room(const fields::New_Room& news)
{
    const Object_Id id(news.get_room_id());
    // Starts at 0 because the join reply adds the user: a new room for 5 then has 1 of 5.
    mRooms->add_room(id, news.get_room_type(), news.get_room_name(), 0, news.get_room_max_user_count());
    return id;
}

// --- Coming and going ---

void Client_Listener_Presenter::on_res_join_room(Event& event)
{
    const auto reply = event.as<Res_Join_Room>();
    trace("res join room. user name: " + reply.get_user_name());
    enter_room(reply);
}

void Client_Listener_Presenter::enter_room(const fields::Join& reply)
{
    const auto room_id = boost::make_shared<Object_Id>(reply.get_room_id());
    mRoomUsers->add_room_user(*mAuth->user->get_id(), reply.get_user_name());
    mAuth->user->join_room(room_id);
    increase_user_count(*room_id);
}

void Client_Listener_Presenter::on_notify_join_room(Event& event)
{
    const auto notice = event.as<Notify_Join_Room>();
    trace("notify join room. user name: " + notice.get_user_name());
    const Object_Id room_id(notice.get_room_id());
    if (is_own_room(room_id))
        mRoomUsers->add_room_user(Object_Id(notice.get_user_id()), notice.get_user_name());
    increase_user_count(room_id);
}

void Client_Listener_Presenter::on_res_leave_room(Event& event)
{
    const auto reply = event.as<Res_Leave_Room>();
    trace("res leave room. user name: " + reply.get_user_name());
    // Leaving comes before the room id is read, so a reply without one still takes the user out
    // but lowers no count.
    mRoomUsers->clear();
    mAuth->user->leave_room();
    decrease_user_count(Object_Id(reply.get_room_id()));
}

void Client_Listener_Presenter::on_notify_leave_room(Event& event)
{
    const auto notice = event.as<Notify_Leave_Room>();
    trace("notify leave room. user name: " + notice.get_user_name());
    // Both ids are read up front, so a notice lacking one changes nothing.
    const Object_Id user_id(notice.get_user_id()), room_id(notice.get_room_id());
    if (is_own_room(room_id))
        mRoomUsers->remove_room_user(user_id);
    decrease_user_count(room_id);
}

boost::shared_ptr<Room> Client_Listener_Presenter::find_room(const Object_Id& id) const
{
    // An unknown id gives a fresh Null_Room, so callers need no null check, and a count changed
    // through it is lost.
    const auto room = mRooms->find_room_by_id(id);
    if (room->is_null())
        trace("Room is null.");
    return room;
}

void Client_Listener_Presenter::on_res_user_chat(Event& event)
{
    // Notices come here too; viewing them as Res_User_Chat works since both carry the same fields.
    const auto line = event.as<Res_User_Chat>();
    trace(line.get_user_name() + " : " + line.get_user_message());
}

} // namespace pelmo::plugins::parlo_connecter::presenters
