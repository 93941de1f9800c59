#pragma once

#include "actorkernel/parlo_connecter/presenters/Client_Presenter.h"
#include "chatadapter/Vesk_Messages.h"

namespace vesk::parlo::connecter::presenters
{

/// Sends the game's requests: it signs in as an empire of the game server.
class Vesk_Client_Presenter : public pelmo::plugins::parlo_connecter::presenters::Request_Presenter
{
public:
    void login(const std::string& uuid, const std::string& user_name, unsigned long long empire_id,
               const std::string& access_token, const models::Country_Code& country_code, const std::string& version)
    {
        send(events::Vesk_Req_Login(uuid, user_name, empire_id, access_token, country_code, version));
    }
};

} // namespace vesk::parlo::connecter::presenters
