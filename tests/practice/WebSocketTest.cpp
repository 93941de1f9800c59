/*
 * Runs the WebSocket client against a practice server in the same process and compares what the
 * client reports, word for word and in order. Host answers on the server's side; Visitor owns the
 * client and appends each report and a space to one string. Tests run frames through reported()
 * until that string equals the expected history. Opening, messages and failures are reported in
 * frames, after the call that started them, while close() reports at once.
 */
#include "engine/services/WebSocket.h"

#include "practice/Server.h"
#include "tests/practice/Frames.h"

#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/websocket.hpp>
#include <gtest/gtest.h>

#include <atomic>
#include <thread>

namespace
{
/// Greets everyone, repeats what it hears, and hangs up when asked to.
struct Host : PracticeListener {
    void opened(int session) override
    {
        lastSession = session;
        server->send(session, "welcome");
    }
    void received(int session, const std::string& text) override
    {
        // Texts are sent to all sessions rather than back to the sender, who hears its own among
        // them.
        if (text == "bye")
            server->hangUp(session);
        else
            server->sendToAll(text);
    }
    PracticeServer* server = nullptr;
    // Atomic, as the server's callback writes it while the test reads it.
    std::atomic<int> lastSession = 0;
};

/// Writes down what its client reports, and lets go of it at a chosen report.
struct Visitor : Object {
    void start(const std::string& address, int patience = 30, int silence = 120)
    {
        // Each start makes a new client and sets its callbacks before opening, so that no report
        // is missed. Patience limits the wait for the greeting, silence the time a line may seem
        // dead.
        client = create<WebSocket>();
        client->onOpen = Callback(this, &Visitor::onOpen);
        client->onMessage = Callback(this, &Visitor::onMessage);
        client->onClose = Callback(this, &Visitor::onClose);
        client->onError = Callback(this, &Visitor::onError);
        client->open(address, patience, silence);
    }
    void note(const std::string& report)
    {
        reports += report + " ";
        if (report != letsGoAt)
            return;
        // The report has been written down by now, so the history still shows at which one the
        // client went.
        client = nullptr;
        ObjectPool::drain(); // gone for good, inside its own report
    }
    void onOpen(WebSocket*) { note("open"); }
    void onMessage(WebSocket*, const WebSocket::Message& message)
    {
        note((message.binary ? "binary:" : "") + message.text);
    }
    void onClose(WebSocket*) { note("close"); }
    void onError(WebSocket*, int code) { note("error" + std::to_string(code)); }

    Ref<WebSocket> client;
    std::string reports, letsGoAt;
};

class WebSocketTest : public testing::Test
{
protected:
    WebSocketTest() : server({}), host(std::make_shared<Host>()), visitor(create<Visitor>())
    {
        // The host keeps a plain pointer, which holds because the server is a member of the same
        // fixture.
        host->server = &server;
        server.setListener(host);
        EXPECT_TRUE(server.listen());
        // The first four letters, http, give way to ws, and the rest from the colon on stays.
        address = "ws" + server.address().substr(4);
    }
    ~WebSocketTest() override
    {
        // The visitor and its client go while the server is still there; draining the pool frees
        // them now rather than at some later frame.
        visitor = nullptr;
        ObjectPool::drain();
    }
    bool reported(const std::string& reports)
    {
        // The whole history must match, so one report too many fails as surely as a missing one.
        return framesUntil([&] { return visitor->reports == reports; }, 5);
    }

    PracticeServer server;
    std::shared_ptr<Host> host;
    Ref<Visitor> visitor;
    std::string address;
};

TEST_F(WebSocketTest, TextsGoBothWaysInOrderAndOnlyWhileItIsOpen)
{
    visitor->start(address);
    EXPECT_EQ(visitor->client->state(), WebSocket::State::Connecting);
    // Sent while still connecting, this text is dropped: the echo below starts with 1.
    visitor->client->send("too early");
    ASSERT_TRUE(reported("open welcome ")) << visitor->reports;
    for (const char* text : {"1", "안녕", "3"})
        visitor->client->send(text);
    ASSERT_TRUE(reported("open welcome 1 안녕 3 ")) << visitor->reports;

    // The client closes before the echo of this text can be taken in, so no 4 is reported.
    visitor->client->send("4");
    visitor->client->close();
    EXPECT_EQ(visitor->reports, "open welcome 1 안녕 3 close ");
    visitor->client->close();
    visitor->client->send("too late");
    // The condition is never met; this just gives a late report the chance to show up.
    framesUntil([] { return false; }, 0);
    EXPECT_EQ(visitor->reports, "open welcome 1 안녕 3 close ");
    EXPECT_EQ(visitor->client->state(), WebSocket::State::Closed);
}

TEST_F(WebSocketTest, ALineThatHasGoneDeadIsNoticed)
{
    namespace asio = boost::asio;
    asio::io_context context;
    // Port 0 lets the system choose a free one, which is read back for the address below.
    asio::ip::tcp::acceptor door(context, {asio::ip::address_v4::loopback(), 0});
    boost::beast::websocket::stream<asio::ip::tcp::socket> deaf(context); // it greets, and reads no more
    // Accepting blocks, so it needs a thread of its own while this one runs the client's frames.
    std::thread greeting([&] {
        // Beast handles pings only inside read calls, so after the greeting this side answers
        // none.
        door.accept(deaf.next_layer());
        deaf.accept();
    });
    visitor->start("ws://127.0.0.1:" + std::to_string(door.local_endpoint().port()), 30, 1);
    EXPECT_TRUE(reported("open close ")) << visitor->reports;
    greeting.join();

    visitor->reports.clear();
    visitor->start(address, 30, 1); // this one only has nothing to say
    ASSERT_TRUE(reported("open welcome "));
    // Three times the allowed silence passes, yet a quiet line with a living server stays open.
    framesUntil([] { return false; }, 3);
    EXPECT_EQ(visitor->reports, "open welcome ");
    std::this_thread::sleep_for(std::chrono::seconds(4)); // the game is in the background
    EXPECT_TRUE(reported("open welcome close ")) << visitor->reports;
}

TEST_F(WebSocketTest, AFloodIsWorkedOffAFewMessagesAFrame)
{
    // 500 messages at 10 a frame take at least 50 frames.
    constexpr size_t kAll = 500, kMostAFrame = 10;
    visitor->start(address);
    ASSERT_TRUE(reported("open welcome "));
    visitor->reports.clear();
    for (size_t i = 0; i < kAll; ++i)
        server.sendToAll("x");
    EXPECT_TRUE(framesUntil([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(2)); // the game lags
        const size_t before = visitor->reports.size();
        frame();
        // A report of "x" and its space is 2 characters, so one frame may add at most 20, and all
        // 500 make 1000.
        EXPECT_LE(visitor->reports.size(), before + 2 * kMostAFrame);
        return visitor->reports.size() == 2 * kAll;
    }));
}

TEST_F(WebSocketTest, AConnectionThatFailsReportsAnErrorAndThenItsClose)
{
    int closedPort = 0;
    {
        // This server goes at the end of the block, which leaves a port where nobody listens.
        PracticeServer gone({});
        ASSERT_TRUE(gone.listen());
        closedPort = gone.port();
    }
    // A closed port, a missing host, a foreign scheme, a line break in the path and a second port
    // all have to end in the same two reports.
    for (const std::string& wrong :
         {"ws://127.0.0.1:" + std::to_string(closedPort), std::string("ws://"), std::string("http://127.0.0.1"),
          address + "/ bad\r\npath", std::string("ws://127.0.0.1:8080:20001")}) {
        SCOPED_TRACE(wrong);
        visitor->reports.clear();
        visitor->start(wrong);
        EXPECT_EQ(visitor->reports, ""); // never inside the call
        EXPECT_TRUE(reported("error1 close ")) << visitor->reports;
    }
}

TEST_F(WebSocketTest, SoDoesOneThatIsGreetedBadlyOrTooLate)
{
    using Mood = PracticeServer::Mood;
    for (const Mood mood : {Mood::Refusing, Mood::Busy, Mood::Breaking, Mood::Confused, Mood::Late}) {
        SCOPED_TRACE(static_cast<int>(mood));
        server.setMood(mood, 60'000);
        visitor->reports.clear();
        // With the usual patience of 30, reported() would give up at 5 before a late greeting
        // counts as failed.
        visitor->start(address, 1);
        EXPECT_TRUE(reported("error1 close ")) << visitor->reports;
    }
}

TEST_F(WebSocketTest, BytesArriveAsTheyAreAndABrokenMessageEndsItUntold)
{
    using namespace std::string_literals;
    // The reports are what has to come between the welcome and the close. A message that is broken
    // or incomplete adds nothing there, not even an error.
    const struct {
        const char* what;
        std::string bytes, reports;
    } cases[] = {
        {"binary", "\x82\x03\x00\xff!"s, "binary:\x00\xff! "s},
        {"in two pieces", "\x01\x02to\x80\x01o", "too "},
        {"cut short", "\x81\x20half", ""},
        {"a text that is none", "\x81\x02\xc3\x28", ""},
        {"longer than any memory", "\x82\x7f\x7f\xff\xff\xff\xff\xff\xff\xff", ""},
        {"no frame", "\xff\xff\xff no protocol of yours", ""},
    };
    for (const auto& [what, bytes, reports] : cases) {
        SCOPED_TRACE(what);
        visitor->reports.clear();
        visitor->start(address);
        ASSERT_TRUE(reported("open welcome "));
        // The host notes the session before it sends its welcome, so after that report this number
        // belongs to the present visitor.
        server.sendBytes(host->lastSession, bytes);
        // Without the hang-up a message that was cut short would leave the client waiting for its
        // rest.
        server.hangUp(host->lastSession);
        EXPECT_TRUE(reported("open welcome " + reports + "close ")) << visitor->reports;
    }
}

TEST_F(WebSocketTest, TheOtherSideMayHangUp)
{
    visitor->start(address);
    ASSERT_TRUE(reported("open welcome "));
    visitor->client->send("bye");
    EXPECT_TRUE(reported("open welcome close ")) << visitor->reports;

    // The same client is opened again, with the callbacks it already has.
    visitor->client->open(address);
    EXPECT_TRUE(reported("open welcome close open welcome ")) << visitor->reports;
}

TEST_F(WebSocketTest, TheClientMayGoInsideAnyOfItsReports)
{
    // Each history ends with the report at which the client is let go; whatever would follow must
    // stay away.
    const struct {
        const char* letsGoAt;
        const char* reports;
    } cases[] = {{"open", "open "}, {"welcome", "open welcome "}, {"close", "open welcome close "}};
    for (const auto& [letsGoAt, reports] : cases) {
        SCOPED_TRACE(letsGoAt);
        visitor->reports.clear();
        visitor->letsGoAt = letsGoAt;
        visitor->start(address);
        // Open and welcome come by themselves, but a close has to be asked for. It is reported
        // inside close(), so the client goes while its own method is still running.
        if (std::string(letsGoAt) == "close") {
            ASSERT_TRUE(reported("open welcome "));
            visitor->client->close();
        }
        EXPECT_TRUE(reported(reports)) << visitor->reports;
        EXPECT_FALSE(visitor->client);
    }
    visitor->reports.clear();
    visitor->letsGoAt = "error1";
    visitor->start("nowhere");
    EXPECT_TRUE(reported("error1 "));
    // A close would normally follow the error. Fifty frames give it time to turn up, though the
    // client is gone.
    for (int i = 0; i < 50; ++i, std::this_thread::sleep_for(std::chrono::milliseconds(1)))
        frame();
    EXPECT_EQ(visitor->reports, "error1 ");
}
} // namespace
