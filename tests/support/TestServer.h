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

/// A web server on this device's own address. A function makes its answers, which can be faulty on purpose.
class TestServer {
public:
    struct Request {
        std::string method, path, query, body;
        std::map<std::string, std::string> headers;  ///< names in small letters
    };
    struct Answer {
        int status = 200;
        std::string body;
        std::string raw = {};                       ///< sent as it is, instead of a proper HTTP answer
        std::size_t holdAfter = std::string::npos;  ///< sends this many bytes of the body, then waits for Release()
        std::size_t cutAfter = std::string::npos;   ///< sends this many bytes of the body, then hangs up
        std::string version = {};                   ///< sent as the header ETag
    };

    /// The function is called on threads of the server, one call at a time.
    explicit TestServer(std::function<Answer(const Request&)> answer);
    TestServer(const TestServer&) = delete;
    ~TestServer();

    std::string Address() const { return "http://127.0.0.1:" + std::to_string(port); }
    /// Sends the rest of all answers that `holdAfter` holds, and holds none from now on.
    void Release();
    std::vector<Request> Requests();
    /// Breaks the connection after this many more bytes: a request that ends with the last of them is still handled,
    /// but its answer is lost, and nothing more comes in until this is called again.
    void BreakLineAfter(std::size_t bytes) { lineHolds = bytes; }
    /// How many bytes may still come in.
    std::size_t LineHolds() const { return lineHolds; }
    static constexpr std::size_t wholeLine = std::numeric_limits<std::size_t>::max();
    /// For a server that runs long: otherwise it keeps every request in memory.
    void KeepNoRequests();

private:
    void Accept();
    bool Receive(int connection, std::string& text);
    bool Read(int connection, Request&);
    void Serve(int connection);
    void Send(int connection, const Request&, const Answer&);

    std::function<Answer(const Request&)> answer;
    int listener, port;
    std::mutex mutex;
    std::condition_variable changed;
    bool released = false, keepsRequests = true;
    std::atomic<std::size_t> lineHolds = wholeLine;
    std::vector<Request> requests;
    std::vector<int> connections;
    std::map<std::thread::id, std::thread> threads;
    std::vector<std::thread::id> ended;
    std::thread accepting;
};
