/*
 * Turns each user action into a request message and hands it to the connecter, with the same
 * server path for all. No call returns a result or touches a model; the outcome comes later, as a
 * reply event.
 */
#pragma once

#include "actorkernel/actor/Actor_Connecter.h"
#include "actorkernel/parlo_connecter/Messages.h"

namespace pelmo::plugins::parlo_connecter::presenters
{

/// Sends the requests that every dialect of the protocol has, connected or not. Signing in is the dialect's own.
class Request_Presenter : public kernel::actor::Component
{
public:
    void set_component(boost::shared_ptr<kernel::actor::connecters::Actor_Connecter> connecter)
    {
        mConnecter = std::move(connecter);
    }

    void logout() { send(events::Req_Logout()); }
    void add_room(const std::string& room_type, const std::string& room_name)
    {
        send(events::Req_Add_Room(room_type, room_name));
    }
    void join_room(const uuid::Object_Id& room_id) { send(events::Req_Join_Room(room_id)); }
    void leave_room() { send(events::Req_Leave_Room()); }
    void user_chat(const std::string& message) { send(events::Req_User_Chat(message)); }
    // For room r1 the request carries the text r1 and the number 3.
    void chat_history(const uuid::Object_Id& room_id) { send(events::Req_Chat_History(room_id, kHistoryLines)); }

protected:
    void send(const kernel::event::Event& request)
    {
        // Without a connecter the request is dropped, and the caller isn't told.
        if (mConnecter)
            mConnecter->send_by_path("/sys", "/sys/presenters/server_presenter", request);
    }

private:
    static constexpr int kHistoryLines = 3;
    boost::shared_ptr<kernel::actor::connecters::Actor_Connecter> mConnecter;
};

/// Signs in with a bare name.
class Client_Presenter : public Request_Presenter
{
public:
    void login(const std::string& user_name) { send(events::Req_Login(user_name)); }
};

} // namespace pelmo::plugins::parlo_connecter::presenters
