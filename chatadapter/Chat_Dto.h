#pragma once

#include <string>

namespace vesk::parlo::connecter::models
{

/// One line that was said in a room.
struct Chat_Dto {
    std::string user_id, user_name;
    unsigned long long user_empire_id = 0;
    std::string user_message;
    int timestamp = 0; // seconds of the chat server's clock
};

} // namespace vesk::parlo::connecter::models
