/*
 * Tests the HTTP client against practice servers on the same machine. Requests are sent at once,
 * but a reply reaches its screen only when a frame delivers it, so tests let frames pass until the
 * responses have come. The fixture's server echoes target and body, which shows exactly what was
 * sent. The client is shared by all tests; whatever one changes in it has to be put back.
 */
#include "engine/services/Downloads.h"
#include "practice/Server.h"
#include "tests/practice/Frames.h"

#include <gtest/gtest.h>

#include <atomic>

namespace
{
using Mood = PracticeServer::Mood;

/// A screen that waits for its replies.
struct Screen : Object {
    void onReply(const HttpResponse& response) { responses->push_back(response); }
    // The list belongs to the test, so replies can still be read after the screen is gone.
    std::vector<HttpResponse>* responses = nullptr;
};

class HttpTest : public testing::Test
{
protected:
    // The answer is the target, a bar and the body: a plain request for /a gives "/a|".
    HttpTest() : server([](const RawRequest& request) { return request.target + "|" + request.body; })
    {
        EXPECT_TRUE(server.listen());
        screen = create<Screen>();
        screen->responses = &responses;
    }
    // The client stops first, while server, screen and list still exist, because requests under
    // way may hold callbacks that lead to them.
    ~HttpTest() override
    {
        http().stop();
        screen = nullptr;
        ObjectPool::drain();
    }

    void ask(const std::string& address, const std::string& tag = "A00000")
    {
        http().send({.address = address, .tag = tag, .reply = Callback(screen.get(), &Screen::onReply)});
    }

    // Forgets earlier responses, so the first to arrive is taken for the answer. When none comes
    // in time the test fails, and an empty response spares callers a read from an empty list.
    HttpResponse responseTo(const std::string& address)
    {
        responses.clear();
        ask(address);
        EXPECT_TRUE(framesUntil([&] { return !responses.empty(); }));
        return responses.empty() ? HttpResponse() : responses.front();
    }

    PracticeServer server;
    Ref<Screen> screen;
    std::vector<HttpResponse> responses;
};

TEST_F(HttpTest, AddressAndBodyArriveAsWritten)
{
    // Doubled slashes, dots, an empty parameter and escapes must all stay as they are; a client
    // that tidied the address would change the echo.
    EXPECT_EQ(responseTo(server.address() + "/veskglo_php//_content/../a.php?eid=5&&name=%EA%B0%80").body,
              "/veskglo_php//_content/../a.php?eid=5&&name=%EA%B0%80|");

    // The length is given because the text holds a zero byte, which would end it early: eight
    // characters, the zero and 0xFF make 10.
    const std::string bytes("eid=5&x=\0\xff", 10);
    responses.clear();
    http().send(
        {HttpRequest::Kind::Post, server.address() + "/p", bytes, "A1", Callback(screen.get(), &Screen::onReply)});
    ASSERT_TRUE(framesUntil([&] { return !responses.empty(); }));
    EXPECT_EQ(responses.front().body, "/p|" + bytes);
    EXPECT_EQ(responses.front().tag, "A1");
    EXPECT_EQ(responses.front().status, 200);
}

TEST_F(HttpTest, DownloadsHaveALimitAndHoldUpNoRequest)
{
    // 5 << 20 is 5 MiB, more than a download may bring; any other path gives nine bytes.
    PracticeServer host(
        [](const RawRequest& request) { return std::string(request.target == "/large" ? 5 << 20 : 9, 'x'); });
    ASSERT_TRUE(host.listen());
    for (const std::string& address : {host.address() + "/large", host.address() + "/small"})
        download(address, {screen.get(), &Screen::onReply});
    ASSERT_TRUE(framesUntil([&] { return responses.size() == 2; }));
    EXPECT_FALSE(responses[0].succeeded);
    EXPECT_EQ(responses[1].body.size(), 9u);

    // The server now holds its answers back for a minute, so only the download's own limit of one
    // second can end the wait.
    host.setMood(Mood::Late, 60000);
    download(host.address() + "/late", {screen.get(), &Screen::onReply}, 1);
    ASSERT_TRUE(framesUntil([&] { return responses.size() == 3; }));
    EXPECT_FALSE(responses[2].succeeded);
    // This download is still waiting when the next request is answered, which shows that downloads
    // don't stand in the way of requests.
    download(host.address() + "/never", {screen.get(), &Screen::onReply});
    EXPECT_EQ(responseTo(server.address() + "/a").body, "/a|");
}

TEST_F(HttpTest, WhatIsTooLargeOrThrowsFailsAndTheServerGoesOn)
{
    PracticeServer moody([](const RawRequest& request) {
        return request.target == "/throw" ? throw std::runtime_error("odd") : std::string(5 << 20, 'x');
    });
    ASSERT_TRUE(moody.listen());
    moody.serve("/small", "fine");
    // The third path is one the server knows, so only the 70,000 characters of its query can make
    // it fail.
    for (const std::string& path : {std::string("/huge"), std::string("/throw"), "/small?" + std::string(70'000, '/')})
        EXPECT_FALSE(responseTo(moody.address() + path).succeeded) << path.substr(0, 9);
    EXPECT_EQ(responseTo(moody.address() + "/small").body, "fine");
}

TEST_F(HttpTest, WhatAServerHasActedOnIsNeverSentAgain)
{
    // Atomic, because the server's thread counts while the test's thread reads.
    std::atomic<int> bought = 0;
    PracticeServer shop([&bought](const RawRequest&) {
        return ++bought == 2 ? throw std::runtime_error("it hangs up after the deed") : std::string("fine");
    });
    ASSERT_TRUE(shop.listen());
    EXPECT_TRUE(responseTo(shop.address() + "/buy").succeeded);
    EXPECT_FALSE(responseTo(shop.address() + "/buy").succeeded);
    // The second request was counted before the server hung up. A client that tried again on its
    // own would make this 3, a purchase the player never asked for.
    EXPECT_EQ(bought, 2);
}

TEST_F(HttpTest, RepliesComeInOrderOneAFrameToAScreenThatIsKeptAlive)
{
    // A weak reference shows when the screen is gone without keeping it alive.
    const Weak<Screen> watcher = screen;
    for (const char* tag : {"A1", "A2", "A3"})
        ask(server.address() + "/" + tag, tag);
    // A request without a callback must neither add a response nor upset the order of the others.
    http().send({.address = server.address() + "/nobody-waits"});
    ask(server.address() + "/A4", "A4");
    // From here on only the callbacks of the waiting requests keep the screen alive.
    screen = nullptr;
    ObjectPool::drain();

    ASSERT_TRUE(framesUntil([&] {
        // The condition runs a frame of its own and counts around it, so two replies delivered in
        // one frame would be noticed.
        const size_t before = responses.size();
        frame();
        EXPECT_LE(responses.size(), before + 1);
        return responses.size() == 4;
    }));
    for (size_t i = 0; i < responses.size(); ++i)
        EXPECT_EQ(responses[i].tag, "A" + std::to_string(i + 1));
    ObjectPool::drain();
    EXPECT_FALSE(watcher);
    EXPECT_EQ(http().waiting(), 0);
}

TEST_F(HttpTest, EveryKindOfTroubleEndsInAFailedReplyAndTheNextOneIsFine)
{
    const struct {
        Mood mood;
        // The status expected with the failure: 0 when no usable answer came, and 200 when the
        // answer began well but broke off.
        int status;
    } troubles[] = {
        {Mood::Refusing, 0}, {Mood::Busy, 503}, {Mood::Late, 0}, {Mood::Breaking, 200}, {Mood::Confused, 0}};
    for (const auto& [mood, status] : troubles) {
        SCOPED_TRACE(static_cast<int>(mood));
        server.setMood(mood, 60000);
        // Only the late server needs the short limit; the others fail by themselves.
        http().setTimeouts(10, mood == Mood::Late ? 1 : 10);
        const HttpResponse response = responseTo(server.address() + "/fleets");
        EXPECT_FALSE(response.succeeded);
        EXPECT_EQ(response.status, status);
        EXPECT_EQ(response.body, "");
        // A busy server did answer, so its status says enough. The other troubles have to bring an
        // error text.
        EXPECT_EQ(response.error.empty(), mood == Mood::Busy);
        // Error texts may reach the player, so they must not give the server's address away.
        EXPECT_EQ(response.error.find("127.0.0.1"), std::string::npos);

        server.setMood(Mood::Helpful);
        http().setTimeouts(10, 10);
        EXPECT_TRUE(responseTo(server.address() + "/fleets").succeeded);
    }
}

TEST_F(HttpTest, TheServerAnswersNobodyWhoDoesNotKnowItsSecret)
{
    // Built from the port alone, so it lacks what address() adds and the server asks for.
    const std::string door = "http://127.0.0.1:" + std::to_string(server.port());
    for (const char* path : {"/", "/veskglo_php/_content/user_leave.php?eid=1001&rc=A01500"})
        EXPECT_EQ(responseTo(door + path).status, 403);
}

TEST_F(HttpTest, AddressesThatLeadNowhereFailToo)
{
    int closedPort = 0;
    {
        // Listens just long enough to be given a port. Nobody answers there once the block ends.
        PracticeServer gone({});
        ASSERT_TRUE(gone.listen());
        closedPort = gone.port();
    }
    for (const char* proxy : {"http_proxy", "all_proxy", "ALL_PROXY"})
        unsetenv(proxy); // it would look for the name itself
    // A part of a host name may have 63 characters at most, so a name of 80 can't be found
    // anywhere.
    const std::string impossibleName(80, 'a');
    for (const std::string& address : {"http://127.0.0.1:" + std::to_string(closedPort) + "/", std::string(),
                                       std::string("file:///etc/hostname"), "http://" + impossibleName + "/"}) {
        SCOPED_TRACE(address);
        const HttpResponse response = responseTo(address);
        EXPECT_FALSE(response.succeeded);
        // Only the impossible name counts as an unknown host; a closed port or a wrong scheme is
        // another kind of failure.
        EXPECT_EQ(response.hostUnknown, address.ends_with("aaa/"));
    }
}

TEST_F(HttpTest, StoppingDropsWhatIsUnderWayAtOnce)
{
    server.setMood(Mood::Late, 60000);
    ask(server.address() + "/slow");
    ask(server.address() + "/behind");
    // Gives the first request time to reach the server, so that stopping has something to
    // interrupt.
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    const auto start = std::chrono::steady_clock::now();
    http().stop();
    // Far below the minute that the server would take: stopping must not wait for an answer.
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
    // Only the test's own reference is left, so both dropped callbacks have been released.
    EXPECT_EQ(screen->references(), 1);

    server.setMood(Mood::Helpful);
    EXPECT_EQ(responseTo(server.address() + "/again").body, "/again|");
    // The client works again after a stop, and the dropped requests send no replies afterwards.
    EXPECT_EQ(responses.size(), 1u);
}

TEST_F(HttpTest, WhatGivesWayEndsAsSoonAsAnotherWaits)
{
    server.setMood(Mood::Late, 60000);
    // One is under way and another may still stand behind it; both have to make room.
    for (int i = 0; i < 2; ++i)
        sendGivingWay({.address = server.address() + "/slow", .reply = Callback(screen.get(), &Screen::onReply)});
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    server.setMood(Mood::Helpful);
    const auto start = std::chrono::steady_clock::now();
    ask(server.address() + "/tap");
    // Those that gave way still get their failed replies, and get them before the answer to the
    // tap.
    ASSERT_TRUE(framesUntil([&] { return responses.size() == 3; }));
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
    EXPECT_FALSE(responses[0].succeeded || responses[1].succeeded);
    EXPECT_EQ(responses[2].body, "/tap|");
}

TEST_F(HttpTest, AStandInAnswersLikeAServer)
{
    std::vector<HttpRequest> asked;
    http().setStandIn([&](const HttpRequest& request) { asked.push_back(request); });
    ask("nowhere", "A1");
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_EQ(http().waiting(), 1);
    http().answer(asked[0], {.succeeded = true, .status = 200, .body = "yes"});
    // An answer is only put in line. The next frame delivers it, as with a real server, and until
    // then the request counts as waiting.
    EXPECT_TRUE(responses.empty());
    frame();
    ASSERT_EQ(responses.size(), 1u);
    // The answer named no tag; it comes from the request.
    EXPECT_EQ(responses[0].tag, "A1");
    EXPECT_EQ(http().waiting(), 0);
    http().setStandIn({});
}

TEST(EscapeQueryTest, LeavesOnlyWhatNoServerMisreads)
{
    // Letters, digits and -._~ stay. All else is escaped byte by byte, so the two bytes of an
    // accented letter become %C3%A9, and a space becomes %20 rather than a plus.
    EXPECT_EQ(escapeQuery("aZ09-._~ &+#%/=\n\xC3\xA9"), "aZ09-._~%20%26%2B%23%25%2F%3D%0A%C3%A9");
}
} // namespace
