/*
 * Declares the listener that adds the game's own messages to the generic chat handling: it
 * overrides the steps where the game's replies carry more, and inherits the rest.
 */
#pragma once

#include "actorkernel/parlo_connecter/presenters/Client_Listener_Presenter.h"
#include "chatadapter/Vesk_Client_Presenter.h"

namespace vesk::parlo::connecter::presenters
{

using pelmo::plugins::parlo_connecter::models::Auth;
using pelmo::plugins::parlo_connecter::models::Room_Users;
using pelmo::plugins::parlo_connecter::models::Rooms;

/// Keeps the models by the game's replies, and traces a room's notice and every line.
class Vesk_Client_Listener_Presenter : public pelmo::plugins::parlo_connecter::presenters::Client_Listener_Presenter
{
public:
    // Takes the game's own client presenter and passes it on to the base class. Chat lines reach
    // this object only after this call.
    void set_component(boost::shared_ptr<Auth> auth, boost::shared_ptr<Rooms> rooms,
                       boost::shared_ptr<Room_Users> room_users,
                       boost::shared_ptr<Vesk_Client_Presenter> client_presenter);

    void on_res_join_room(Event& event) override;
    void on_res_user_chat(Event& event) override;

protected:
    // Expects the event of a login reply, and changes the given models in place.
    void replace_rooms(const Event& login, Rooms& rooms) override;
    const char* room_type_caption() const override { return "/room type: "; }
};

} // namespace vesk::parlo::connecter::presenters
