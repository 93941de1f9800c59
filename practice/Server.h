#pragma once

#include <functional>
#include <memory>
#include <string>

/// A request as it reached the practice server: "/veskglo_php/_content/mission_list.php?eid=1" and the posted bytes.
struct RawRequest {
    std::string target;
    std::string body;
};

/// Hears what clients say over their WebSocket connections; always called on the server's own thread.
class PracticeListener
{
public:
    virtual ~PracticeListener() = default;
    virtual void opened(int /*session*/) {}
    virtual void received(int session, const std::string& text) = 0;
    virtual void closed(int /*session*/) {}
};

/// Answers HTTP and WebSocket clients of this machine from inside the game's process.
class PracticeServer
{
public:
    /// Only the server's own thread calls it, one request after the other. An empty answer is sent as "not found".
    using Answer = std::function<std::string(const RawRequest&)>;

    explicit PracticeServer(Answer answer);
    /// Hangs up on everyone, once what runs on its thread has returned.
    ~PracticeServer();

    /// Opens a port, 0 any free one; false when it's taken. Each port serves everything; the chat has a fixed one.
    bool listen(int port = 0);
    /// The port opened first.
    int port() const;
    /// "http://127.0.0.1:PORT/SECRET": nothing is answered whose address begins otherwise, nor any web page's script.
    std::string address() const;

    /// Hands out these bytes under a path, whatever query follows it: packages, version files, pages.
    void serve(const std::string& path, std::string content);

    // WebSocket texts; from any thread. A session that has ended is passed over.
    void setListener(std::shared_ptr<PracticeListener> listener);
    void send(int session, const std::string& text);
    void sendToAll(const std::string& text);
    void hangUp(int session);
    /// These very bytes, in no frame: for tests of what a client makes of broken ones.
    void sendBytes(int session, const std::string& bytes);

    /// How the following requests fare, so that tests can see the game cope. Only a helpful server opens a WebSocket.
    enum class Mood {
        Helpful,
        Refusing, // hangs up without a word
        Busy,     // status 503
        Strict,   // status 403
        Late,     // answers after `milliseconds`
        Dripping, // sends the answer's bytes one by one, each after `milliseconds`
        Breaking, // hangs up in the middle of the answer
        Confused, // answers with bytes that are no HTTP
    };
    void setMood(Mood mood, int milliseconds = 0);

    struct Inside;

private:
    std::unique_ptr<Inside> mInside;
};
