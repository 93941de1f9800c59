#pragma once

#include "engine/objects/Callback.h"

#include <string>

/// A server's answer, or the reason why there is none.
struct HttpResponse {
    bool succeeded = false; // the transfer went well and the status is 2xx
    int status = 0;
    std::string error;        // names no address
    bool hostUnknown = false; // the server's name can't be resolved: mostly the device has no network
    std::string body;
    std::string tag;
};

struct HttpRequest {
    enum class Kind { Get, Post };
    Kind kind = Kind::Get;
    std::string address; // sent as written
    std::string body;
    std::string tag;
    /// Its target is kept alive until the reply has been delivered; without one the response is dropped.
    Callback<const HttpResponse&> reply;
};

/// Sends requests one at a time, in order, on a thread of its own; at most one response reaches the game each frame.
class Http
{
public:
    void send(HttpRequest request);
    void setTimeouts(int connectSeconds, int readSeconds);
    /// Called by the frame loop.
    void deliverOne();
    int waiting() const;
    /// Ends the thread and drops what is waiting; sending again starts anew.
    void stop();
    /// Tests answer themselves: while set, nothing goes to the network.
    using Stand = std::function<void(const HttpRequest&)>;
    void setStandIn(Stand standIn);
    /// The stand-in's answer, delivered like any other.
    void answer(const HttpRequest& request, HttpResponse response);
};

Http& http();

/// "%XX" for every byte that may not stand in a query's value.
std::string escapeQuery(const std::string& text);
