#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/flow/Task.h"

/// How much of an answer has arrived, for a progress bar.
struct HttpProgress {
    std::uint64_t received = 0;
    std::uint64_t expected = 0;  ///< 0 while the server hasn't said
};

struct HttpRequest {
    std::string address;
    std::string method = "GET";
    std::string body = {};
    std::vector<std::pair<std::string, std::string>> headers = {};
    std::shared_ptr<HttpProgress> progress = nullptr;
};

struct HttpAnswer {
    int status = 0;     ///< 0 when no answer came
    std::string error;  ///< what went wrong; a status of 400 or more is an error too. Empty: all is well
    std::string body;   ///< as much of it as has arrived, also with an error
    std::vector<std::pair<std::string, std::string>> headers;

    bool IsGood() const { return error.empty(); }
    /// A header's value; capitals don't matter. Empty when there is none of that name.
    std::string Header(std::string_view name) const;
};

/// Sends requests to servers, any number at once, while the frames go on. A server that can't be reached or falls
/// silent is given up; one that keeps sending may take as long as it needs.
class Http {
public:
    double connectLimit = 10, silenceLimit = 20;  ///< seconds
    std::size_t largestAnswer = 256 << 20;

    Http() = default;
    Http(const Http&) = delete;
    ~Http();

    /// Errors are in the answer: the task itself never fails.
    Task<HttpAnswer> Send(HttpRequest);

    /// To be switched on while the player waits for several answers in a row: once a server hasn't answered, further
    /// requests to it fail at once.
    void AvoidSilentServers(bool);

    void Advance();
    /// Waits until every request has its answer or has reached a limit.
    void Settle();

private:
    struct Transfer;
    void Begin(std::shared_ptr<Transfer>);
    void End(Transfer&, std::string error);
    void NoteSilence(const Transfer&);

    void* curl = nullptr;  // made for the first request
    std::vector<std::shared_ptr<Transfer>> transfers;
    bool avoidsSilentServers = false;
    std::set<std::string, std::less<>> silentServers;
};

/// An address as logs and messages may show it: what follows the question mark can be secret, and so can a password.
std::string WithoutSecrets(std::string_view address);
