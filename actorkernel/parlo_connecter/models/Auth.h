#pragma once

#include "actorkernel/actor/Component.h"
#include "actorkernel/parlo_connecter/models/User.h"

namespace pelmo::plugins::parlo_connecter::models
{

/// The player who is signed in.
class Auth : public kernel::actor::Component
{
public:
    boost::shared_ptr<User> user = boost::make_shared<Null_User>();
};

} // namespace pelmo::plugins::parlo_connecter::models
