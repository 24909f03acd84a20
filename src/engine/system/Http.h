#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/flow/Task.h"

/// How much of an answer has been received, for a progress bar.
struct HttpProgress {
    std::uint64_t received = 0;
    std::uint64_t expected = 0;  ///< total size; 0 until the server has sent it
};

struct HttpRequest {
    std::string address;
    std::string method = "GET";
    std::string body = {};
    std::vector<std::pair<std::string, std::string>> headers = {};
    std::shared_ptr<HttpProgress> progress = nullptr;
};

struct HttpAnswer {
    int status = 0;     ///< HTTP status; 0 if there was no answer
    std::string error;  ///< the reason for a failure, including any status from 400 on; empty if it succeeded
    std::string body;   ///< everything that was received, even if there was an error
    std::vector<std::pair<std::string, std::string>> headers;

    bool IsGood() const { return error.empty(); }
    /// Returns the value of a header, or an empty text if there is none. Capitals in `name` don't matter.
    std::string Header(std::string_view name) const;
};

/// Sends requests to servers, any number at the same time, without blocking the game. A request fails if the server
/// can't be reached, or sends nothing for some time. As long as the server keeps sending, there is no time limit.
class Http {
public:
    /// Seconds after which a request fails: while connecting, and while nothing is sent or received.
    double connectLimit = 10, silenceLimit = 20;
    std::size_t largestAnswer = 256 << 20;

    Http() = default;
    Http(const Http&) = delete;
    ~Http();

    /// Returns errors inside the answer. The task itself never fails.
    Task<HttpAnswer> Send(HttpRequest);

    /// Use this while the player waits for several answers in a row: if a server hasn't answered a request, further
    /// requests to this server fail at once.
    void AvoidSilentServers(bool);

    void Advance();
    /// Waits until all requests have been answered or have failed.
    void Settle();

private:
    struct Transfer;
    void Begin(std::shared_ptr<Transfer>);
    void End(Transfer&, std::string error);
    void NoteSilence(const Transfer&);

    void* curl = nullptr;  // CURL's multi handle, created with the first request
    std::vector<std::shared_ptr<Transfer>> transfers;
    bool avoidsSilentServers = false;
    std::set<std::string, std::less<>> silentServers;
};

/// Returns an address without a password and without everything after the question mark, which may be secret. For logs
/// and messages.
std::string WithoutSecrets(std::string_view address);
