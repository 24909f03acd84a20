#pragma once

#include <atomic>
#include <condition_variable>
#include <functional>
#include <limits>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

/// A web server that only this device can reach. A function creates its answers, which can be faulty on purpose.
class TestServer {
public:
    struct Request {
        std::string method, path, query, body;
        std::map<std::string, std::string> headers;  ///< by their names in lower case
    };
    struct Answer {
        int status = 200;
        std::string body;
        std::string raw = {};  ///< if not empty, sent as it is, instead of an HTTP answer
        /// After this number of bytes of the body, the server waits until Release() is called.
        std::size_t holdAfter = std::string::npos;
        /// After this number of bytes of the body, the server closes the connection.
        std::size_t cutAfter = std::string::npos;
        std::string version = {};  ///< sent in the header ETag
        bool isLost = false;       ///< the server closes the connection instead of answering
    };

    /// `answer` is called on threads of the server, but never by two at the same time.
    explicit TestServer(std::function<Answer(const Request&)> answer);
    TestServer(const TestServer&) = delete;
    ~TestServer();

    std::string Address() const { return "http://127.0.0.1:" + std::to_string(port); }
    /// Sends the rest of all answers that wait because of `holdAfter`. From now on, no answer waits.
    void Release();
    std::vector<Request> Requests();
    /// Breaks the connection when the server has received this number of further bytes. If the last of them
    /// completes a request, that is still handled, but its answer is lost. The server receives nothing more until
    /// this function is called again.
    void BreakLineAfter(std::size_t bytes) { lineHolds = bytes; }
    /// How many more bytes the server can receive before the connection breaks.
    std::size_t LineHolds() const { return lineHolds; }
    static constexpr std::size_t wholeLine = std::numeric_limits<std::size_t>::max();
    /// From now on, a client can send several requests over one connection.
    void KeepConnections() { keepsConnections = true; }
    /// For a server that runs for a long time. Without this call, it keeps all requests in memory.
    void KeepNoRequests();

private:
    void Accept();
    bool Receive(int connection, std::string& text);
    bool Read(int connection, Request&);
    void Serve(int connection);
    void Send(int connection, const Request&, const Answer&);
    bool Handle(int connection);

    std::function<Answer(const Request&)> answer;
    int listener, port;
    std::mutex mutex;
    std::condition_variable changed;
    bool released = false, keepsRequests = true;
    std::atomic<std::size_t> lineHolds = wholeLine;
    std::atomic<bool> keepsConnections = false;
    std::vector<Request> requests;
    std::vector<int> connections;
    std::map<std::thread::id, std::thread> threads;
    std::vector<std::thread::id> ended;
    std::thread accepting;
};
