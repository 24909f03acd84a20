#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/flow/Task.h"

/// How far an answer has come, for whoever shows it.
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
    int status = 0;     ///< 0 when none came
    std::string error;  ///< what went wrong; a status of 400 or more is an error too. Empty: all is well
    std::string body;   ///< as far as it came, also with an error
    std::vector<std::pair<std::string, std::string>> headers;

    bool IsGood() const { return error.empty(); }
    /// Empty when there is none of that name, in capitals or not.
    std::string Header(std::string_view name) const;
};

/// Asks servers, any number at once, while the frames go on. A server that can't be reached or falls silent is given
/// up; one that keeps sending may take as long as it needs.
class Http {
public:
    double connectLimit = 10, silenceLimit = 20;  ///< seconds
    std::size_t largestAnswer = 256 << 20;

    Http() = default;
    Http(const Http&) = delete;
    ~Http();

    /// Fails only in its answer: the task itself always ends well.
    Task<HttpAnswer> Send(HttpRequest);

    /// For as long as the player waits for one answer after another: a server that has let him wait for nothing once is
    /// asked no more, and further requests to it fail at once.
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
