#pragma once

#include "engine/objects/Callback.h"

#include <memory>
#include <string>

/// A connection for text messages of up to 1 MB, a few of them a frame. All callbacks come on the main thread and stop
/// when the client is gone.
class WebSocket : public Object
{
public:
    enum class State { Connecting, Open, Closing, Closed };
    struct Message {
        std::string text;
        bool binary = false;
    };

    WebSocket();
    ~WebSocket() override;
    /// "ws://host:port/path". A failed connection reports error 1 and then its close; connecting and the greeting
    /// may each take `patience` seconds. Where nothing has been heard for `silence` seconds, not even an answer to a
    /// ping, the connection counts as closed: a network that has gone says no goodbye. In the background it ends after
    /// some minutes, or it would keep a phone's radio awake.
    void open(const std::string& address, int patience = 30, int silence = 120);
    /// Does nothing unless the connection is open.
    void send(const std::string& text);
    /// Reports the close before it returns.
    void close();
    State state() const;

    Callback<WebSocket*> onOpen;
    Callback<WebSocket*, const Message&> onMessage;
    Callback<WebSocket*> onClose;
    Callback<WebSocket*, int> onError;

    /// Tests play the other side themselves: while one is set, new connections stay off the network.
    struct StandIn {
        virtual ~StandIn() = default;
        virtual void opened(WebSocket* client, const std::string& address) = 0;
        virtual void sent(WebSocket* client, const std::string& text) = 0;
        virtual void closed(WebSocket* client) = 0;
    };
    static void setStandIn(StandIn* standIn);
    // The stand-in's answers, delivered like any other.
    void answerOpen();
    void answerMessage(Message message);
    void answerFailure();
    void answerClose();

private:
    struct Connection;
    std::shared_ptr<Connection> mConnection;
};
