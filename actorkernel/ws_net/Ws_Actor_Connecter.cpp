/*
 * Runs one websocket at a time and tells listeners how it fares through status events. connect
 * makes the socket and hooks up its handlers, update gives up on one that hasn't opened in time,
 * and text that arrives goes on to process_data.
 */
#include "actorkernel/ws_net/Ws_Actor_Connecter.h"

#include "actorkernel/Process.h"
#include "actorkernel/ws_net/Ws_Actor_Connecter_Event.h"
#include "engine/services/Log.h"

namespace pelmo::plugins::ws_net
{

using Status = events::Ws_Actor_Connecter_Event;

Ws_Actor_Connecter::~Ws_Actor_Connecter()
{
    // Closing needs mSocket, which release_socket empties, so it comes first. The handlers hold
    // this object's address and must be gone before it is.
    disconnect();
    release_socket();
}

void Ws_Actor_Connecter::connect(const std::string& url, int timeout)
{
    disconnect();
    release_socket(); // one that has failed reports its close later
    reset_buffer();
    mConnected = false;
    mConnectTime = wall_clock()();
    mTimeout = timeout;

    mSocket = create<WebSocket>();
    // The handlers are set before open, so that nothing the socket reports goes unheard.
    mSocket->onOpen = {mSocket, [this](WebSocket*) { on_open(); }};
    mSocket->onMessage = {mSocket, [this](WebSocket*, const WebSocket::Message& message) { on_message(message); }};
    mSocket->onClose = {mSocket, [this](WebSocket*) { on_close(); }};
    mSocket->onError = {mSocket, [this](WebSocket*, int code) { on_error(code); }};
    if (url.empty()) {
        trace("socket connect error");
        return report(Status::CONNECT_FAILED);
    }
    mSocket->open(url);
}

void Ws_Actor_Connecter::update()
{
    // Started at 100 with a timeout of 5, an unopened socket is given up at the first update from
    // 105 on.
    if (!mSocket || mConnected || wall_clock()() < mConnectTime + mTimeout)
        return;
    disconnect();
    // Released before the report, so a listener may connect again from its handler without losing
    // the new socket.
    release_socket();
    report(Status::CONNECT_FAILED);
}

void Ws_Actor_Connecter::write(const std::string& line)
{
    if (mSocket)
        mSocket->send(line);
}

void Ws_Actor_Connecter::disconnect()
{
    // mSocket keeps its handlers, so a close that was asked for can still reach on_close.
    if (mSocket)
        mSocket->close();
}

void Ws_Actor_Connecter::on_open()
{
    trace(format("Websocket (%p) opened", static_cast<void*>(mSocket.get())));
    mConnected = true;
    report(Status::CONNECTED);
}

void Ws_Actor_Connecter::on_message(const WebSocket::Message& message)
{
    if (!message.binary)
        process_data({message.text.begin(), message.text.end()}, message.text.size());
}

void Ws_Actor_Connecter::on_close()
{
    trace(format("websocket instance (%p) closed.", static_cast<void*>(mSocket.get())));
    release_socket();
    // A socket that closes before it has opened reports no disconnect.
    if (mConnected)
        report(Status::DISCONNECTED);
}

void Ws_Actor_Connecter::on_error(int code)
{
    constexpr int kHarmless = 0, kConnectionFailure = 1;
    trace(format("an error was fired, code: %d", code));
    if (code != kHarmless)
        report(code == kConnectionFailure ? Status::CONNECT_FAILED : Status::NETWORK_ERROR);
}

void Ws_Actor_Connecter::report(const char* name)
{
    Status status(name);
    dispatch_event(status);
}

/// The client lives to the end of the frame, but is heard no more.
void Ws_Actor_Connecter::release_socket()
{
    // Emptying mSocket first makes a second call do nothing, while the local reference keeps the
    // client alive as its handlers are cleared.
    if (const Ref<WebSocket> socket = std::exchange(mSocket, nullptr)) {
        socket->onOpen = socket->onClose = nullptr;
        socket->onMessage = nullptr;
        socket->onError = nullptr;
    }
}

} // namespace pelmo::plugins::ws_net
