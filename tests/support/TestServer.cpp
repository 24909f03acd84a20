/*
 * One thread accepts connections, and each connection gets a thread that reads a request, lets the
 * test's function make the answer and sends it. The mutex guards the lists and the flag
 * `released`, and it also makes the calls of that function take turns. `lineHolds` is one budget
 * of bytes that all connections share and Receive() uses up. The destructor first wakes whatever
 * may be waiting, and only then joins the threads.
 */
#include "support/TestServer.h"

#include <arpa/inet.h>
#include <fmt/format.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

// Names of HTTP headers may come in any case. The cast is needed because std::tolower() isn't
// defined for negative values of char.
static std::string Lowered(std::string text) {
    for (char& c : text) c = char(std::tolower(static_cast<unsigned char>(c)));
    return text;
}

/// Reads more data from the client. Returns false when the client has closed the connection, or when it is broken.
bool TestServer::Receive(int connection, std::string& text) {
    char room[1 << 16];
    // Asks for no more than the budget allows: with 10 bytes left and 100 waiting, it takes 10,
    // and the next call fails without reading.
    std::size_t most = std::min(sizeof room, lineHolds.load());
    ssize_t count = most == 0 ? 0 : recv(connection, room, most, 0);
    if (count <= 0) return false;
    text.append(room, std::size_t(count));
    if (lineHolds != wholeLine) lineHolds -= std::size_t(count);
    return true;
}

static bool SendAll(int connection, std::string_view bytes) {
    while (!bytes.empty()) {
        // The system may take only a part of the bytes, hence the loop. Without MSG_NOSIGNAL, a
        // client that has gone away could end the whole test process by SIGPIPE.
        ssize_t count = send(connection, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (count <= 0) return false;
        bytes.remove_prefix(std::size_t(count));
    }
    return true;
}

/// Reads a whole request. Returns false when the client closes the connection before its end.
bool TestServer::Read(int connection, Request& request) {
    std::string text;
    std::size_t headEnd;
    while ((headEnd = text.find("\r\n\r\n")) == text.npos)
        if (!Receive(connection, text)) return false;

    // From "GET /a?b=1 HTTP/1.1", the method is "GET", the path "/a" and the query "b=1".
    std::size_t line = text.find("\r\n"), first = text.find(' '), second = text.find(' ', first + 1);
    request.method = text.substr(0, first);
    std::string target = text.substr(first + 1, second - first - 1);
    // Without a question mark, this is the size of the target, so the path is all of it and the
    // query is empty.
    std::size_t question = std::min(target.find('?'), target.size());
    request.path = target.substr(0, question);
    request.query = target.substr(std::min(question + 1, target.size()));
    while (line < headEnd) {
        // `line` is the line break before the next header. The break after the last header is at
        // `headEnd`, which ends the loop. A line without ": " is skipped, since the next colon
        // then lies behind its end.
        std::size_t begin = line + 2, colon = text.find(": ", begin);
        line = text.find("\r\n", begin);
        if (colon < line)
            request.headers[Lowered(text.substr(begin, colon - begin))] = text.substr(colon + 2, line - colon - 2);
    }

    // If the header is missing, the lookup adds an empty one, which counts as length 0.
    std::size_t length = std::strtoul(request.headers["content-length"].c_str(), nullptr, 10);
    while (text.size() < headEnd + 4 + length)
        if (!Receive(connection, text)) return false;
    // Bytes behind the body are dropped, so a client must wait for the answer before it sends
    // another request over this connection.
    request.body = text.substr(headEnd + 4, length);
    return true;
}

TestServer::TestServer(std::function<Answer(const Request&)> answer) : answer(std::move(answer)) {
    listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    // Port 0 lets the system choose a free one, which getsockname() then tells.
    sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t size = sizeof address;
    auto* generic = reinterpret_cast<sockaddr*>(&address);
    if (bind(listener, generic, size) || listen(listener, 64) || getsockname(listener, generic, &size))
        throw std::runtime_error("the test server can't listen");
    port = ntohs(address.sin_port);
    accepting = std::thread([this] { Accept(); });
}

TestServer::~TestServer() {
    // Answers on hold must go on, or their threads could never be joined. Once the accepting
    // thread is joined, no connection can be added to the list any more.
    Release();
    shutdown(listener, SHUT_RDWR);
    accepting.join();
    {
        std::lock_guard lock(mutex);
        for (int connection : connections) shutdown(connection, SHUT_RDWR);
    }
    for (auto& [id, thread] : threads) thread.join();
    close(listener);
}

void TestServer::Accept() {
    for (int connection; (connection = accept(listener, nullptr, nullptr)) >= 0;) {
        std::lock_guard lock(mutex);
        connections.push_back(connection);
        // A thread can't join itself, so it leaves its id in `ended` for the next round. It has
        // given up the mutex by then, so joining it under the lock can't block for good.
        for (auto id : std::exchange(ended, {})) threads.extract(id).mapped().join();
        std::thread serving([this, connection] { Serve(connection); });
        auto id = serving.get_id();
        threads[id] = std::move(serving);
    }
}

/// Answers one request. Returns false if there is none, or its answer is lost.
bool TestServer::Handle(int connection) {
    Request request;
    if (!Read(connection, request)) return false;
    std::unique_lock lock(mutex);
    if (keepsRequests) requests.push_back(request);
    Answer made = answer(request);
    // Send() takes the mutex itself when it has to hold an answer, and Release() needs it to end
    // that wait.
    lock.unlock();
    if (lineHolds == 0 || made.isLost) return false;
    Send(connection, request, made);
    return true;
}

void TestServer::Serve(int connection) {
    while (Handle(connection) && keepsConnections) {
    }
    std::lock_guard lock(mutex);
    // Removed and closed under one lock, so that the destructor can't shut down a number that the
    // system has already given to something else.
    std::erase(connections, connection);
    close(connection);
    ended.push_back(std::this_thread::get_id());
}

void TestServer::KeepNoRequests() {
    std::lock_guard lock(mutex);
    keepsRequests = false;
}

void TestServer::Send(int connection, const Request& request, const Answer& made) {
    if (!made.raw.empty()) {
        SendAll(connection, made.raw);
        return;
    }
    // The length is that of the whole body even if it will be cut, so a client can notice that
    // bytes are missing.
    std::string head = fmt::format("HTTP/1.1 {} {}\r\nContent-Length: {}\r\nConnection: {}\r\n", made.status,
                                   made.status < 400 ? "Fine" : "Trouble", made.body.size(),
                                   keepsConnections ? "keep-alive" : "close");
    if (!made.version.empty()) head += "ETag: " + made.version + "\r\n";
    head += "\r\n";
    std::string_view body = request.method == "HEAD" ? "" : std::string_view(made.body);
    if (!SendAll(connection, head) || !SendAll(connection, body.substr(0, std::min(made.holdAfter, made.cutAfter))))
        return;
    if (made.cutAfter < body.size()) return;
    if (made.holdAfter < body.size()) {
        std::unique_lock lock(mutex);
        changed.wait(lock, [this] { return released; });
        lock.unlock();
        SendAll(connection, body.substr(made.holdAfter));
    }
}

void TestServer::Release() {
    std::lock_guard lock(mutex);
    released = true;
    changed.notify_all();
}

std::vector<TestServer::Request> TestServer::Requests() {
    std::lock_guard lock(mutex);
    return requests;
}
