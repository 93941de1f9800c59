#pragma once

#include "actorkernel/actor/Actor_Connecter.h"
#include "engine/services/WebSocket.h"

#include <cstdint>

namespace pelmo::plugins::ws_net
{

/// The connecter over the engine's WebSocket, one connection at a time. Outcomes come as `Ws_Actor_Connecter_Event`s.
class Ws_Actor_Connecter : public kernel::actor::connecters::Actor_Connecter
{
public:
    ~Ws_Actor_Connecter() override;

    /// Closes the connection that it still holds. The time-out counts whole seconds.
    void connect(const std::string& url, int timeout);
    /// Checks the time-out: to be called regularly while it is connecting.
    void update();
    /// Does nothing unless the connection is open.
    void write(const std::string& line) override;
    /// An open connection has reported "disconnected" when this returns.
    void disconnect();
    bool is_connecting() const { return mSocket && mSocket->state() == WebSocket::State::Connecting; }

private:
    void on_open();
    void on_message(const WebSocket::Message& message);
    void on_close();
    void on_error(int code);
    void report(const char* name);
    void release_socket();

    Ref<WebSocket> mSocket;
    int64_t mConnectTime = 0;
    int mTimeout = 0;
    bool mConnected = false; // the latest attempt was opened, though it may have ended since
};

} // namespace pelmo::plugins::ws_net
