/*
 * Serves HTTP and WebSocket clients on the loopback address, with one thread for all of them. Each
 * accepted connection becomes a `Visit`, which reads a request, checks its address and answers as
 * the mood demands, or gives its socket to a `ChatSession`. Nothing else owns these two for long:
 * the handler of a pending operation holds the object, and when no operation is pending it dies
 * and its socket closes. The public calls that change files, mood, listener or sessions post their
 * work to the server's thread, so this state needs no lock.
 */
#include "practice/Server.h"

#include "engine/services/Log.h"

#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>
#include <map>
#include <optional>
#include <random>
#include <sstream>
#include <thread>

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
using asio::ip::tcp;
using boost::system::error_code;

namespace
{
constexpr size_t kLargestRequest = 16 << 20;
constexpr size_t kLargestHeader = 60'000; // the parser throws at a field of 64 KB
constexpr auto kPatience = std::chrono::seconds(60);

struct ChatSession;

/// Begins every address, so that a web page in the player's browser can't guess one.
std::string newSecret()
{
    // Four numbers of eight hex digits each make 32 characters after the slash.
    std::random_device chance;
    std::string secret = "/";
    for (int part = 0; part < 4; ++part)
        secret += format("%08x", chance());
    return secret;
}
} // namespace

/// Shared by the connections. All but the doors belongs to the server's thread.
struct PracticeServer::Inside {
    Answer world;
    // Stands before the doors, so that it is destroyed after them: an acceptor needs its context
    // to close.
    asio::io_context context;
    // Without it `run()` would return as soon as nothing is pending.
    asio::executor_work_guard<asio::io_context::executor_type> work = asio::make_work_guard(context);
    std::vector<std::unique_ptr<tcp::acceptor>> doors;
    std::thread thread;
    int firstPort = 0;
    const std::string secret = newSecret();

    std::map<std::string, std::string> files;
    Mood mood = Mood::Helpful;
    std::chrono::milliseconds delay{};
    std::shared_ptr<PracticeListener> listener;
    // Weak, so that the list keeps no session alive; its pending read or write does that.
    std::map<int, std::weak_ptr<ChatSession>> sessions;
    int lastSession = 0;

    void run();
    void accept(tcp::acceptor& door);
    std::shared_ptr<ChatSession> find(int session) const
    {
        const auto found = sessions.find(session);
        return found == sessions.end() ? nullptr : found->second.lock();
    }

    /// Takes the secret off an address; false without it.
    bool admits(std::string& target) const
    {
        // What is left begins with the slash of the path proper, as the keys of `files` do.
        if (!target.starts_with(secret))
            return false;
        target.erase(0, secret.size());
        return true;
    }

    std::string answer(const RawRequest& request) const
    {
        // The query is cut off for the files only: "/a.zip?v=2" finds "/a.zip", while `world` gets
        // the whole target. A file goes before `world`.
        const auto file = files.find(request.target.substr(0, request.target.find('?')));
        return file != files.end() ? file->second : world ? world(request) : std::string();
    }
};

namespace
{
using Inside = PracticeServer::Inside;

/// A client that stays and talks in texts.
struct ChatSession : std::enable_shared_from_this<ChatSession> {
    ChatSession(Inside& inside, tcp::socket&& socket) : inside(inside), stream(std::move(socket)) {}

    Inside& inside;
    beast::websocket::stream<tcp::socket> stream;
    beast::flat_buffer incoming;
    std::deque<std::string> outgoing;
    int number = 0;

    void start(const http::request<http::string_body>& request)
    {
        stream.async_accept(request, [self = shared_from_this()](error_code error) {
            if (error)
                return;
            // The number is given only after the handshake, so a failed one is neither listed nor
            // reported. Numbers start at 1 and aren't used again.
            self->number = ++self->inside.lastSession;
            self->inside.sessions[self->number] = self;
            if (const auto listener = self->inside.listener)
                listener->opened(self->number);
            self->readNext();
        });
    }

    // Keeps one read pending for as long as the session lasts. The next begins after the listener
    // has returned, so texts arrive in order and a slow listener holds up the whole server.
    void readNext()
    {
        stream.async_read(incoming, [self = shared_from_this()](error_code error, size_t) {
            const auto listener = self->inside.listener;
            if (error) {
                // Taken off the list before the listener hears of it. No new read starts, which
                // lets go of the session.
                self->inside.sessions.erase(self->number);
                if (listener)
                    listener->closed(self->number);
                return;
            }
            const std::string text = beast::buffers_to_string(self->incoming.data());
            // The next text would otherwise be appended to this one.
            self->incoming.clear();
            if (listener)
                listener->received(self->number, text);
            self->readNext();
        });
    }

    // A WebSocket stream allows one write at a time, so texts queue up. If this one is alone, no
    // write is running and it must start one; otherwise the end of the running write takes it
    // along.
    void add(const std::string& text)
    {
        outgoing.push_back(text);
        if (outgoing.size() == 1)
            writeNext();
    }

    void writeNext()
    {
        stream.async_write(asio::buffer(outgoing.front()), [self = shared_from_this()](error_code error, size_t) {
            // The text had to stay in the queue until now, because the write reads from its
            // memory. A deque doesn't move its elements when others are added at the end.
            self->outgoing.pop_front();
            if (error)
                self->outgoing.clear();
            else if (!self->outgoing.empty())
                self->writeNext();
        });
    }
};

/// A client that asks and gets answers, until it wants to talk in texts.
struct Visit : std::enable_shared_from_this<Visit> {
    Visit(Inside& inside, tcp::socket&& socket) : inside(inside), stream(std::move(socket)), wait(inside.context) {}

    Inside& inside;
    beast::tcp_stream stream;
    asio::steady_timer wait;
    beast::flat_buffer buffer;
    std::optional<http::request_parser<http::string_body>> parser;
    http::response<http::string_body> response;
    std::string target, bytes;

    void readNext()
    {
        // A parser serves for one message only, so each request on a kept connection gets a new
        // one. The buffer stays, since it may already hold the start of the next request.
        parser.emplace();
        parser->header_limit(kLargestHeader);
        parser->body_limit(kLargestRequest);
        // Covers the whole request. A client that is silent for longer ends in the error branch
        // below, which drops the visit.
        stream.expires_after(kPatience);
        http::async_read(stream, buffer, *parser, [self = shared_from_this()](error_code error, size_t) {
            if (error == http::error::header_limit || error == http::error::body_limit)
                return self->sendAndHangUp(
                    "HTTP/1.1 400 Bad Request\r\nContent-Length: 0\r\nConnection: close\r\n\r\n");
            if (error)
                return;
            self->target = std::string(self->parser->get().target());
            const auto origin = self->parser->get()[http::field::origin]; // the game has none, a browser's script does
            if (!self->inside.admits(self->target) || !origin.empty())
                return self->sendAndHangUp("HTTP/1.1 403 Forbidden\r\nContent-Length: 0\r\nConnection: close\r\n\r\n");
            // The chat takes the socket over, and this visit ends with its handler. In any other
            // mood the wish to talk is answered like a plain request.
            if (beast::websocket::is_upgrade(self->parser->get()) && self->inside.mood == PracticeServer::Mood::Helpful)
                std::make_shared<ChatSession>(self->inside, self->stream.release_socket())->start(self->parser->get());
            else
                self->respond();
        });
    }

    // Answers the parsed request according to the mood, which is read once so that the whole
    // answer follows the same one.
    void respond()
    {
        using Mood = PracticeServer::Mood;
        const Mood mood = inside.mood;
        if (mood == Mood::Refusing)
            return; // nobody holds this visit any more, which hangs up
        // The length is given because the text begins with a zero byte, where a plain C string
        // would end.
        if (mood == Mood::Confused)
            return sendAndHangUp(std::string("\x00\xff\x1b no protocol of yours \r\n\r\n\xc3\x28", 30));

        const auto& request = parser->get();
        const bool refuses = mood == Mood::Busy || mood == Mood::Strict;
        // A refusal doesn't ask `answer` at all, so the request changes nothing in the world
        // behind it.
        std::string body = refuses ? "" : inside.answer({target, request.body()});
        const auto status = mood == Mood::Busy     ? http::status::service_unavailable
                            : mood == Mood::Strict ? http::status::forbidden
                            : body.empty()         ? http::status::not_found
                                                   : http::status::ok;
        response = {status, request.version(), std::move(body)};
        response.keep_alive(request.keep_alive());
        // Sets the length in the header, so it must come after the body is in place.
        response.prepare_payload();
        if (mood == Mood::Breaking || mood == Mood::Dripping) {
            bytes = (std::ostringstream() << response).str();
            if (mood == Mood::Dripping)
                return drip(0);
            // The header still promises the full length. Of a body of 5 bytes the last 3 are
            // missing, of an empty one none.
            return sendAndHangUp(bytes.substr(0, bytes.size() - (response.body().size() + 1) / 2));
        }
        if (mood != Mood::Late)
            return sendResponse();
        wait.expires_after(inside.delay);
        wait.async_wait([self = shared_from_this()](error_code) { self->sendResponse(); });
    }

    // Sends the byte at `at` and sets the timer for the next, so 200 bytes take at least 200
    // delays. After the last one nothing holds the visit, and the connection closes.
    void drip(size_t at)
    {
        wait.expires_after(inside.delay);
        wait.async_wait([self = shared_from_this(), at](error_code) {
            error_code error;
            asio::write(self->stream.socket(), asio::buffer(self->bytes.data() + at, 1), error);
            if (!error && at + 1 < self->bytes.size())
                self->drip(at + 1);
        });
    }

    void sendResponse()
    {
        // Counts anew from here; a long delay of a late answer would otherwise use up the time set
        // for reading.
        stream.expires_after(kPatience);
        http::async_write(stream, response, [self = shared_from_this()](error_code error, size_t) {
            // Goes back to reading if the client wants to keep the connection. Otherwise the end
            // of sending tells it that the answer is complete.
            if (!error && self->response.keep_alive())
                self->readNext();
            else
                self->stream.socket().shutdown(tcp::socket::shutdown_send, error);
        });
    }

    void sendAndHangUp(std::string text)
    {
        // The write goes on after this method has returned, so the text must live in the visit.
        bytes = std::move(text);
        asio::async_write(stream, asio::buffer(bytes), [self = shared_from_this()](error_code error, size_t) {
            self->stream.socket().shutdown(tcp::socket::shutdown_send, error);
        });
    }
};
} // namespace

/// A request that throws loses its connection; the server and the game go on.
void PracticeServer::Inside::run()
{
    // An exception leaves `run()` and destroys the handler it came from, with that handler's hold
    // on its client. The context isn't stopped by it, so the loop simply enters it again.
    while (!context.stopped()) {
        try {
            context.run();
        } catch (const std::exception& fault) {
            logLine("The practice server hangs up on a client: %s", fault.what());
        }
    }
}

// Takes one client and then waits for the next. Other errors than an aborted wait concern a single
// client and don't end the loop. The reference to the door stays valid when `doors` grows, because
// the vector moves only the pointers.
void PracticeServer::Inside::accept(tcp::acceptor& door)
{
    door.async_accept([this, &door](error_code error, tcp::socket socket) {
        if (error == asio::error::operation_aborted)
            return;
        if (!error)
            std::make_shared<Visit>(*this, std::move(socket))->readNext();
        accept(door);
    });
}

PracticeServer::PracticeServer(Answer answer) : mInside(std::make_unique<Inside>())
{
    mInside->world = std::move(answer);
}

// Stopping lets the running handler finish, and after the join no other can touch `Inside` while
// it is destroyed. A thread can't join itself, so this must not run on the server's own.
PracticeServer::~PracticeServer()
{
    mInside->context.stop();
    if (mInside->thread.joinable())
        mInside->thread.join();
}

// May be called again for more ports; the first success starts the thread. A door that fails is
// closed on return and leaves no trace.
bool PracticeServer::listen(int port)
{
    Inside& inside = *mInside;
    auto door = std::make_unique<tcp::acceptor>(inside.context);
    const tcp::endpoint place(asio::ip::address_v4::loopback(), static_cast<unsigned short>(port));
    error_code error;
    door->open(place.protocol(), error);
    door->set_option(tcp::acceptor::reuse_address(true), error);
    if (door->bind(place, error) || door->listen(asio::socket_base::max_listen_connections, error))
        return false;
    // Asks the socket, since for port 0 the system has chosen the number.
    if (inside.firstPort == 0)
        inside.firstPort = door->local_endpoint().port();
    inside.accept(*door);
    inside.doors.push_back(std::move(door));
    if (!inside.thread.joinable())
        inside.thread = std::thread([&inside] { inside.run(); });
    return true;
}

int PracticeServer::port() const
{
    return mInside->firstPort;
}

// Useful only after `listen` has succeeded: before, the port in it is 0.
std::string PracticeServer::address() const
{
    return "http://127.0.0.1:" + std::to_string(port()) + mInside->secret;
}

void PracticeServer::serve(const std::string& path, std::string content)
{
    // The plain pointer suffices, because the destructor joins the thread before it frees
    // `Inside`. Requests handled before this work runs don't find the content yet.
    asio::post(mInside->context, [inside = mInside.get(), path, content = std::move(content)]() mutable {
        inside->files[path] = std::move(content);
    });
}

void PracticeServer::setMood(Mood mood, int milliseconds)
{
    // An answer already begun keeps its mood, but a dripping one takes the new delay from its next
    // byte on.
    asio::post(mInside->context, [inside = mInside.get(), mood, milliseconds] {
        inside->mood = mood;
        inside->delay = std::chrono::milliseconds(milliseconds);
    });
}

void PracticeServer::setListener(std::shared_ptr<PracticeListener> listener)
{
    asio::post(mInside->context, [inside = mInside.get(), listener] { inside->listener = listener; });
}

void PracticeServer::send(int session, const std::string& text)
{
    asio::post(mInside->context, [inside = mInside.get(), session, text] {
        if (const auto found = inside->find(session))
            found->add(text);
    });
}

void PracticeServer::sendToAll(const std::string& text)
{
    asio::post(mInside->context, [inside = mInside.get(), text] {
        // `add` only begins a write, whose end is handled later, so the map doesn't change during
        // the loop.
        for (const auto& [number, session] : inside->sessions)
            if (const auto found = session.lock())
                found->add(text);
    });
}

void PracticeServer::sendBytes(int session, const std::string& bytes)
{
    asio::post(mInside->context, [inside = mInside.get(), session, bytes] {
        error_code error;
        if (const auto found = inside->find(session))
            asio::write(found->stream.next_layer(), asio::buffer(bytes), error);
    });
}

void PracticeServer::hangUp(int session)
{
    asio::post(mInside->context, [inside = mInside.get(), session] {
        error_code error;
        // The pending read then fails, and its handler takes the session off the list and tells
        // the listener.
        if (const auto found = inside->find(session))
            found->stream.next_layer().close(error);
    });
}
