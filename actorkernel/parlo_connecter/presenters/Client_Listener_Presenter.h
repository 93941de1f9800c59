#pragma once

#include "actorkernel/parlo_connecter/models/Auth.h"
#include "actorkernel/parlo_connecter/models/Room_Users.h"
#include "actorkernel/parlo_connecter/models/Rooms.h"
#include "actorkernel/parlo_connecter/presenters/Client_Presenter.h"

namespace pelmo::plugins::parlo_connecter::presenters
{

/// Applies the server's replies and notices to the models. A dialect overrides what it reads differently.
class Client_Listener_Presenter : public kernel::actor::Component
{
public:
    using Event = kernel::event::Event;

    /// Once, before an application adds listeners of its own: these run first. Chat lines are left to those.
    void set_component(boost::shared_ptr<models::Auth> auth, boost::shared_ptr<models::Rooms> rooms,
                       boost::shared_ptr<models::Room_Users> room_users,
                       boost::shared_ptr<Request_Presenter> client_presenter);

    void on_res_login(Event& event);
    void on_res_logout(Event& event);
    /// Also joins the new room.
    void on_res_add_room(Event& event);
    void on_notify_add_room(Event& event);
    virtual void on_res_join_room(Event& event);
    void on_notify_join_room(Event& event);
    void on_res_leave_room(Event& event);
    void on_notify_leave_room(Event& event);
    virtual void on_res_user_chat(Event& event);
    void on_notify_user_chat(Event& event) { on_res_user_chat(event); }

    void increase_user_count(const uuid::Object_Id& room_id) { find_room(room_id)->increase_user_count(); }
    void decrease_user_count(const uuid::Object_Id& room_id) { find_room(room_id)->decrease_user_count(); }

protected:
    virtual void replace_rooms(const Event& login, models::Rooms& rooms);
    /// Stands between a new room's id and its type in the trace.
    virtual const char* room_type_caption() const { return "/ type: "; }
    void enter_room(const events::fields::Join& reply);

private:
    uuid::Object_Id add_room(const events::fields::New_Room& news);
    boost::shared_ptr<models::Room> find_room(const uuid::Object_Id& id) const;
    bool is_own_room(const uuid::Object_Id& id) const { return *mAuth->user->get_room_id() == id; }

    boost::shared_ptr<models::Auth> mAuth;
    boost::shared_ptr<models::Rooms> mRooms;
    boost::shared_ptr<Request_Presenter> mClientPresenter;
    boost::shared_ptr<models::Room_Users> mRoomUsers;
};

} // namespace pelmo::plugins::parlo_connecter::presenters
