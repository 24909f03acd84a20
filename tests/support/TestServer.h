#pragma once

#include <condition_variable>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

/// A web server on this device's own address. What it answers is up to a function; how badly, too.
class TestServer {
public:
    struct Request {
        std::string method, path, query, body;
        std::map<std::string, std::string> headers;  ///< names in small letters
    };
    struct Answer {
        int status = 200;
        std::string body;
        std::string raw = {};                       ///< sent as it is instead of a proper answer
        std::size_t holdAfter = std::string::npos;  ///< sends so much of the body, then waits for Release()
        std::size_t cutAfter = std::string::npos;   ///< sends so much of the body, then hangs up
    };

    /// The function is called on threads of the server, one call at a time.
    explicit TestServer(std::function<Answer(const Request&)> answer);
    TestServer(const TestServer&) = delete;
    ~TestServer();

    std::string Address() const { return "http://127.0.0.1:" + std::to_string(port); }
    /// Lets go of all answers that are held, and of later ones.
    void Release();
    std::vector<Request> Requests();
    /// For a server that runs long: it would grow with every request.
    void KeepNoRequests();

private:
    void Accept();
    void Serve(int connection);
    void Send(int connection, const Request&, const Answer&);

    std::function<Answer(const Request&)> answer;
    int listener, port;
    std::mutex mutex;
    std::condition_variable changed;
    bool released = false, keepsRequests = true;
    std::vector<Request> requests;
    std::vector<int> connections;
    std::map<std::thread::id, std::thread> threads;
    std::vector<std::thread::id> ended;
    std::thread accepting;
};
