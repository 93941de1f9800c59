/*
 * Turns the chat server's replies into changes of the room models and lines of trace.
 * set_component has to run first, as it registers the handlers of chat lines; joining and signing
 * in arrive through overrides of the base class. Each handler views its event as a typed message
 * and reads the fields from that.
 */
#include "chatadapter/Vesk_Client_Listener_Presenter.h"

#include "actorkernel/Process.h"

namespace vesk::parlo::connecter::presenters
{

using namespace events;
using pelmo::trace;

void Vesk_Client_Listener_Presenter::set_component(boost::shared_ptr<Auth> auth, boost::shared_ptr<Rooms> rooms,
                                                   boost::shared_ptr<Room_Users> room_users,
                                                   boost::shared_ptr<Vesk_Client_Presenter> client_presenter)
{
    using Self = Vesk_Client_Listener_Presenter;
    Client_Listener_Presenter::set_component(auth, rooms, room_users, client_presenter);
    add_event_listener(Vesk_Res_User_Chat::RES_USER_CHAT, this, &Self::on_res_user_chat);
    // This class declares no such handler, so the inherited one takes the notices.
    add_event_listener(Vesk_Notify_User_Chat::NOTIFY_USER_CHAT, this, &Self::on_notify_user_chat);
}

void Vesk_Client_Listener_Presenter::replace_rooms(const Event& login, Rooms& rooms)
{
    rooms.clear();
    // The list is read whole before the first room is added, so a malformed one leaves the models
    // empty, not half filled.
    const Room_List offered = login.as<Vesk_Res_Login>().get_rooms();
    for (const Room& room : *offered)
        rooms.add_room(room);
}

void Vesk_Client_Listener_Presenter::on_res_join_room(Event& event)
{
    const auto reply = event.as<Vesk_Res_Join_Room>();
    trace("res join room. user name: " + reply.get_user_name() + "notice: " + reply.get_notice());
    // The notice is read before entering and the last chats after it, so a malformed chat line
    // throws with the room already entered.
    enter_room(reply);
    trace("last chats");
    const Chat_List chats = reply.get_last_chats();
    for (const models::Chat_Dto& chat : *chats) {
        trace("user id: " + chat.user_id);
        trace("user name: " + chat.user_name);
        trace("user empire id: " + std::to_string(chat.user_empire_id));
        trace("user message: " + chat.user_message);
        trace("timestamp:" + std::to_string(chat.timestamp));
    }
    trace("current_timestamp: " + std::to_string(reply.get_current_timestamp()));
}

void Vesk_Client_Listener_Presenter::on_res_user_chat(Event& event)
{
    const auto line = event.as<Vesk_Res_User_Chat>();
    trace("(" + std::to_string(line.get_timestamp()) + ")" + line.get_user_name() + " : " + line.get_user_message() +
          "(empire id: " + std::to_string(line.get_empire_id()) + ")");
}

} // namespace vesk::parlo::connecter::presenters
