#include "engine/services/WebSocket.h"

#include "engine/services/MainQueue.h"

#include <atomic>
#include <boost/asio/connect.hpp>
#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>
#include <thread>

namespace asio = boost::asio;
namespace beast = boost::beast;
using boost::system::error_code;
using std::chrono::seconds;

namespace
{
/// One thread serves all connections.
class Network
{
public:
    Network() : mWork(asio::make_work_guard(mContext)), mThread([this] { mContext.run(); }) {}
    asio::io_context& context() { return mContext; }
    void end()
    {
        mContext.stop();
        mThread.join();
    }

private:
    // The thread comes last because it runs the context as soon as it is made. The guard keeps
    // `run` from returning while nothing is pending, as before the first connection.
    asio::io_context mContext;
    asio::executor_work_guard<asio::io_context::executor_type> mWork;
    std::thread mThread;
};

Network& network()
{
    // Only the thread ends with the process: taking the rest down would wait for names that are still being looked up.
    static struct Ending {
        Network* network = new Network;
        ~Ending() { network->end(); }
    } ending;
    return *ending.network;
}

WebSocket::StandIn* otherSide = nullptr;

struct Address {
    std::string host, port, path;
};

/// No host when it isn't an address that we can open.
Address parse(const std::string& text)
{
    constexpr std::string_view scheme = "ws://";
    if (text.compare(0, scheme.size(), scheme) != 0)
        return {};
    const size_t pathStart = std::min(text.find('/', scheme.size()), text.size());
    Address address{text.substr(scheme.size(), pathStart - scheme.size()), "80", text.substr(pathStart)};
    const size_t colon = address.host.rfind(':');
    if (colon != std::string::npos && address.host.back() != ']') {
        address.port = address.host.substr(colon + 1);
        address.host.resize(colon);
    }
    if (address.host.size() > 2 && address.host.front() == '[')
        address.host = address.host.substr(1, address.host.size() - 2);
    if (address.path.empty())
        address.path = "/";
    return address;
}
} // namespace

/// Lives as long as the network still works on it. The first half belongs to the main thread, the second to the
/// network's.
struct WebSocket::Connection : std::enable_shared_from_this<Connection> {
    using Self = std::shared_ptr<Connection>;
    static constexpr int kMostAFrame = 8; // whoever sends faster has to wait
    static constexpr size_t kLargestMessage = 1 << 20;
    static constexpr int kMostPings = 5; // without a frame: the game is in the background

    Connection(WebSocket* owner, seconds limit, seconds silence)
        : timeLimit(limit), longestSilence(silence), client(owner)
    {
    }
    const seconds timeLimit, longestSilence;

    // Main thread
    WebSocket* client;
    State state = State::Connecting;
    const bool stoodIn = otherSide != nullptr;

    void report(void (*what)(Connection&))
    {
        onMainThread([self = shared_from_this(), what] { what(*self); });
    }

    // A handshake may succeed just after the main thread has closed the connection; such a late
    // success must not open it again.
    static void reportOpen(Connection& connection)
    {
        if (connection.state != State::Connecting)
            return;
        connection.state = State::Open;
        if (connection.client)
            connection.client->onOpen(connection.client);
    }

    static void reportFailure(Connection& connection)
    {
        if (connection.state == State::Closed)
            return;
        connection.state = State::Closing; // closing it from inside the callback does nothing; its end comes below
        if (connection.client)
            connection.client->onError(connection.client, 1);
        reportClose(connection);
    }

    // The state changes before the callback, so however often an end is reported, by `close`, a
    // failed read or an error, the client hears it once.
    static void reportClose(Connection& connection)
    {
        if (connection.state == State::Closed)
            return;
        connection.state = State::Closed;
        if (connection.client)
            connection.client->onClose(connection.client);
    }

    static void reportMessage(const Self& connection, const Message& message)
    {
        if (connection->client && connection->state == State::Open)
            connection->client->onMessage(connection->client, message);
    }

    // The network's thread
    asio::ip::tcp::resolver resolver{network().context()};
    beast::websocket::stream<beast::tcp_stream> stream{network().context()};
    asio::steady_timer patience{network().context()};
    beast::flat_buffer incoming;
    std::deque<std::string> outgoing;
    bool isOpen = false, isClosing = false;
    int unheard = 0;            // messages that the main thread hasn't come to yet
    std::atomic<int> pings = 0; // since the last frame

    void connect(const Address& address)
    {
        resolver.async_resolve(address.host, address.port,
                               [self = shared_from_this(), address](error_code error, const auto& found) {
                                   // A lookup that was already done can't be cancelled any more,
                                   // so `end` may have run before this handler.
                                   if (error || self->isClosing)
                                       return self->report(reportFailure);
                                   auto& socket = beast::get_lowest_layer(self->stream);
                                   socket.expires_after(self->timeLimit);
                                   socket.async_connect(found, [self, address](error_code error, const auto&) {
                                       if (error)
                                           self->report(reportFailure);
                                       else
                                           self->shakeHands(address);
                                   });
                               });
    }

    void shakeHands(const Address& address)
    {
        beast::get_lowest_layer(stream).expires_never(); // the stream has time limits of its own
        auto limits = beast::websocket::stream_base::timeout::suggested(beast::role_type::client);
        limits.handshake_timeout = timeLimit;
        limits.idle_timeout = longestSilence;
        limits.keep_alive_pings = true; // at half of it: more of them would keep a phone's radio awake
        stream.set_option(limits);
        // Runs for each ping, pong or close frame that arrives. The main thread sets the count
        // back; when it stands still, the sixth frame closes the socket: with 120 seconds of
        // silence allowed and a ping after 60, that is about six minutes. It captures `this`,
        // since a shared pointer kept inside the stream would keep the connection alive forever.
        stream.control_callback([this](auto, auto) {
            if (++pings > kMostPings)
                beast::get_lowest_layer(stream).close();
            report([](Connection& connection) { connection.pings = 0; });
        });
        stream.read_message_max(kLargestMessage);
        // `parse` took the brackets off for the lookup, but the Host header needs them: "::1" and
        // "8080" become "[::1]:8080".
        const bool isIPv6 = address.host.find(':') != std::string::npos;
        const std::string host = (isIPv6 ? "[" + address.host + "]" : address.host) + ":" + address.port;
        stream.async_handshake(host, address.path, [self = shared_from_this()](error_code error) {
            if (error)
                return self->report(reportFailure);
            self->isOpen = true;
            self->report(reportOpen);
            self->readNext();
            if (self->isClosing)
                self->closeStream();
        });
    }

    // Only one read may be pending. Each message raises `unheard`; at 8 no further read begins,
    // which leaves the rest with the sender until `heard` starts again.
    void readNext()
    {
        stream.async_read(incoming, [self = shared_from_this()](error_code error, size_t) {
            if (error)
                return self->report(reportClose);
            Message message{beast::buffers_to_string(self->incoming.data()), self->stream.got_binary()};
            self->incoming.clear();
            onMainThread([self, message = std::move(message)] {
                reportMessage(self, message);
                asio::post(network().context(), [self] { self->heard(); });
            });
            if (++self->unheard < kMostAFrame)
                self->readNext();
        });
    }

    void heard()
    {
        // From 8 to 7 is the only step where reading has paused; at lower counts a read is already
        // pending, and a second one isn't allowed.
        if (unheard-- == kMostAFrame)
            readNext();
    }

    // The stream takes one write at a time. The text being written stays at the front, since the
    // buffer only refers to it; a size of 1 after adding therefore means that no write is under
    // way.
    void add(std::string text)
    {
        outgoing.push_back(std::move(text));
        if (outgoing.size() == 1)
            writeNext();
    }

    void writeNext()
    {
        stream.text(true);
        stream.async_write(asio::buffer(outgoing.front()), [self = shared_from_this()](error_code error, size_t) {
            self->outgoing.pop_front();
            if (error)
                self->outgoing.clear(); // reading ends as well, and reports it
            else if (!self->outgoing.empty())
                self->writeNext();
            else if (self->isClosing)
                self->closeStream();
        });
    }

    /// Sends what was handed over before, says goodbye, and gives the other side a few seconds for it.
    void end()
    {
        isClosing = true;
        patience.expires_after(seconds(3));
        // If the goodbye takes longer, closing the socket makes the pending operations fail, and
        // they let go of the connection. A cancelled wait arrives with an error and does nothing.
        patience.async_wait([self = shared_from_this()](error_code error) {
            if (!error)
                beast::get_lowest_layer(self->stream).close();
        });
        if (isOpen && outgoing.empty())
            closeStream();
        else if (!isOpen) {
            // Ends whichever of lookup, connecting or handshake is under way. Its failure report
            // finds the state already closed and stays silent.
            resolver.cancel();
            beast::get_lowest_layer(stream).cancel();
        }
    }

    void closeStream()
    {
        stream.async_close(beast::websocket::close_code::normal,
                           [self = shared_from_this()](error_code) { self->patience.cancel(); });
    }
};

WebSocket::WebSocket() = default;

WebSocket::~WebSocket()
{
    if (!mConnection)
        return;
    // Cleared first, so that the close isn't reported to callbacks of an object that is being
    // destroyed.
    mConnection->client = nullptr;
    close();
}

void WebSocket::open(const std::string& address, int patience, int silence)
{
    if (const auto old = mConnection) {
        close();
        // Null also when the callback itself called `open`: that newer connection then stands, and
        // this call gives way.
        if (!old->client)
            return; // deleted on that occasion
        old->client = nullptr;
    }
    mConnection = std::make_shared<Connection>(this, seconds(patience), seconds(silence));
    const Address parsed = parse(address);
    if (parsed.host.empty())
        mConnection->report(Connection::reportFailure);
    else if (otherSide)
        otherSide->opened(this, address);
    else
        asio::post(network().context(), [connection = mConnection, parsed] { connection->connect(parsed); });
}

void WebSocket::send(const std::string& text)
{
    if (state() != State::Open)
        return;
    if (!mConnection->stoodIn)
        asio::post(network().context(), [connection = mConnection, text] { connection->add(text); });
    else if (otherSide)
        otherSide->sent(this, text);
}

// The callback comes at once, while the network's thread still sends what is queued and says
// goodbye; its later reports find the state closed.
void WebSocket::close()
{
    const auto connection = mConnection; // the client may be deleted inside the callback
    if (!connection || connection->state == State::Closing || connection->state == State::Closed)
        return;
    connection->state = State::Closing;
    if (!connection->stoodIn)
        asio::post(network().context(), [connection] { connection->end(); });
    else if (otherSide)
        otherSide->closed(this);
    Connection::reportClose(*connection);
}

WebSocket::State WebSocket::state() const
{
    return mConnection ? mConnection->state : State::Closed;
}

// --- The stand-in ---

void WebSocket::setStandIn(StandIn* standIn)
{
    otherSide = standIn;
}

// Call it only after `open`, which makes the connection that answers.
void WebSocket::answerOpen()
{
    mConnection->report(Connection::reportOpen);
}

void WebSocket::answerMessage(Message message)
{
    // Holds the connection of this moment, so an answer still waiting after another `open` reaches
    // the old one, which no longer has a client.
    onMainThread([connection = mConnection, message] { Connection::reportMessage(connection, message); });
}

void WebSocket::answerFailure()
{
    mConnection->report(Connection::reportFailure);
}

void WebSocket::answerClose()
{
    mConnection->report(Connection::reportClose);
}
