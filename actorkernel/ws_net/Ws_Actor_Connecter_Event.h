#pragma once

#include "actorkernel/event/Event.h"

namespace pelmo::plugins::ws_net::events
{

/// How the connection fares; only listeners on the connecter itself hear it.
class Ws_Actor_Connecter_Event : public kernel::event::Event
{
public:
    static constexpr const char* CONNECTED = "connected";
    /// Only after `CONNECTED`.
    static constexpr const char* DISCONNECTED = "disconnected";
    static constexpr const char* CONNECT_FAILED = "connect_failed";
    static constexpr const char* NETWORK_ERROR = "network_error";

    explicit Ws_Actor_Connecter_Event(std::string name) : Event("Ws_Actor_Connecter_Event", std::move(name)) {}
};

} // namespace pelmo::plugins::ws_net::events
