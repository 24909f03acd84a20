/*
 * Runs any number of HTTP transfers on one curl multi handle, without threads of its own for the
 * caller to care about. Send creates a Transfer, Begin configures and starts it, and the task then
 * waits for `done`. Nothing moves on unless Advance is called again and again: it lets curl work,
 * ends finished transfers, then those that were silent for too long, and finally drops both from
 * the list. End is the one place that completes an answer.
 */
#include "engine/system/Http.h"

#include <curl/curl.h>
#include <fmt/format.h>

#include <chrono>

#include "engine/base/Letters.h"

using Clock = std::chrono::steady_clock;

// One request with its curl handle and its answer. Curl keeps pointers to this object and its
// members, so it must not move while the transfer runs.
struct Http::Transfer {
    Transfer(HttpRequest request, std::size_t largestAnswer)
        : request(std::move(request)), largestAnswer(largestAnswer) {}
    ~Transfer() {
        // The handle goes first, since it still refers to the list of headers.
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }

    HttpRequest request;
    HttpAnswer answer;
    bool done = false;

    CURL* easy = curl_easy_init();
    curl_slist* headers = nullptr;
    char trouble[CURL_ERROR_SIZE] = "";
    // Set when OnBody stops a transfer. Problem prefers it to curl's own message, which would only
    // speak of a failed write.
    std::string refusal;
    std::size_t largestAnswer;
    curl_off_t moved = 0;  // bytes sent and received so far
    Clock::time_point lastMoved = Clock::now();

    void Prepare(double connectLimit);
    void Watch();
    std::string Problem(CURLcode) const;
    void ReadHeader(std::string_view line);
    // Curl passes the size as two factors, the first of which is always 1.
    static std::size_t OnHeader(char* data, std::size_t, std::size_t size, void* self);
    static std::size_t OnBody(char* data, std::size_t, std::size_t size, void* self);
};

static bool IsOnThisDevice(std::string_view address) {
    return address.starts_with("http://127.0.0.1") || address.starts_with("http://localhost");
}

void Http::Transfer::Prepare(double connectLimit) {
    auto set = [this](CURLoption option, auto value) { curl_easy_setopt(easy, option, value); };
    set(CURLOPT_URL, request.address.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    if (IsOnThisDevice(request.address)) set(CURLOPT_PROXY, "");

    // GET is curl's default and needs no option. For other methods, the body option selects a
    // POST, whose name is then replaced by the real method. Curl doesn't copy the body, so it must
    // stay unchanged until the end. Its size is given explicitly, so it may contain zero bytes.
    if (request.method == "HEAD") {
        set(CURLOPT_NOBODY, 1L);
    } else if (request.method != "GET") {
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        set(CURLOPT_POSTFIELDS, request.body.data());
        set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
        // Over a used connection, curl sends a request again by itself if no answer comes. The server may have done
        // what the first one asked for.
        set(CURLOPT_FRESH_CONNECT, 1L);
    }
    headers = curl_slist_append(headers, "Expect:");  // else a long body would wait a second for permission
    for (auto& [name, value] : request.headers) headers = curl_slist_append(headers, (name + ": " + value).c_str());
    set(CURLOPT_HTTPHEADER, headers);

    set(CURLOPT_CONNECTTIMEOUT_MS, long(connectLimit * 1000));
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);  // the game can close while the name of a server is still being looked up
    set(CURLOPT_ERRORBUFFER, trouble);
    set(CURLOPT_HEADERFUNCTION, &OnHeader);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_WRITEFUNCTION, &OnBody);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_PRIVATE, this);
}

std::size_t Http::Transfer::OnHeader(char* data, std::size_t, std::size_t size, void* self) {
    static_cast<Transfer*>(self)->ReadHeader({data, size});
    return size;
}

void Http::Transfer::ReadHeader(std::string_view line) {
    while (!line.empty() && (line.back() == '\r' || line.back() == '\n')) line.remove_suffix(1);
    if (line.starts_with("HTTP/")) {  // after a redirect, the headers of the new answer replace the old ones
        answer.headers.clear();
        // "HTTP/1.1 404 Not Found" leaves "404 Not Found". If the line has no space, npos + 1
        // wraps around to 0 and the whole line is kept. End replaces this text unless the status
        // is an error.
        answer.error = line.substr(std::min(line.find(' ') + 1, line.size()));
    } else if (auto colon = line.find(':'); colon != line.npos) {
        auto value = line.substr(colon + 1);
        // If the value is blank, the search returns npos, and min() limits it to the size, which
        // leaves an empty value.
        value.remove_prefix(std::min(value.find_first_not_of(" \t"), value.size()));
        answer.headers.emplace_back(line.substr(0, colon), value);
    }
}

std::size_t Http::Transfer::OnBody(char* data, std::size_t, std::size_t size, void* self) {
    auto& transfer = *static_cast<Transfer*>(self);
    if (transfer.answer.body.size() + size > transfer.largestAnswer) {
        transfer.refusal = fmt::format("the answer is larger than {} bytes", transfer.largestAnswer);
        // Any number other than `size` makes curl abort the transfer. With a limit of 10 bytes and
        // 8 received, a part of 3 is refused as a whole, and the 8 stay in the answer.
        return 0;
    }
    transfer.answer.body.append(data, size);
    return size;
}

/// Notes when bytes were last sent or received. The time of connecting doesn't count, since it has its own limit. Also
/// updates `request.progress`.
void Http::Transfer::Watch() {
    curl_off_t started = 0, down = 0, up = 0, expected = 0;
    long head = 0;
    curl_easy_getinfo(easy, CURLINFO_PRETRANSFER_TIME_T, &started);
    curl_easy_getinfo(easy, CURLINFO_SIZE_DOWNLOAD_T, &down);
    curl_easy_getinfo(easy, CURLINFO_SIZE_UPLOAD_T, &up);
    curl_easy_getinfo(easy, CURLINFO_HEADER_SIZE, &head);
    // exchange() stores the new sum and returns the old one, so any difference counts as movement.
    // Until the connection stands, `started` is 0 and the clock is reset each time.
    if (!started || std::exchange(moved, down + up + head) != down + up + head) lastMoved = Clock::now();
    if (!request.progress) return;
    curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &expected);
    request.progress->received = std::uint64_t(down);
    // Curl reports an unknown length as -1, which becomes 0 here.
    request.progress->expected = std::uint64_t(std::max<curl_off_t>(expected, 0));
}

std::string Http::Transfer::Problem(CURLcode result) const {
    // OnBody fills `refusal` only when it aborts, so a successful transfer returns an empty text,
    // which means no error.
    if (result == CURLE_OK || !refusal.empty()) return refusal;
    return *trouble ? trouble : curl_easy_strerror(result);
}

Http::~Http() {
    // Curl wants each handle removed from the multi handle before either is cleaned up. A waiting
    // task may still own its Transfer, so clear() alone wouldn't ensure this.
    for (auto& transfer : transfers) curl_multi_remove_handle(curl, transfer->easy);
    transfers.clear();
    if (curl) curl_multi_cleanup(curl);
}

/// Returns the part of an address that names the server, such as "https://example.org:81".
static std::string_view ServerOf(std::string_view address) {
    auto host = address.find("://");
    return address.substr(0, address.find('/', host == address.npos ? 0 : host + 3));
}

void Http::AvoidSilentServers(bool is) {
    avoidsSilentServers = is;
    // Switching in either direction forgets the noted servers, so each gets a new chance.
    silentServers.clear();
}

void Http::NoteSilence(const Transfer& transfer) {
    if (avoidsSilentServers) silentServers.emplace(ServerOf(transfer.request.address));
}

Task<HttpAnswer> Http::Send(HttpRequest request) {
    if (silentServers.contains(ServerOf(request.address)))
        co_return HttpAnswer{.status = 0, .error = "the server hasn't answered before", .body = {}, .headers = {}};
    auto transfer = std::make_shared<Transfer>(std::move(request), largestAnswer);
    Begin(transfer);
    // The lambda and this coroutine share ownership, because Advance drops the transfer from the
    // list in the same call that sets `done`.
    co_await Until([transfer] { return transfer->done; });
    co_return std::move(transfer->answer);
}

void Http::Begin(std::shared_ptr<Transfer> transfer) {
    if (!curl) curl = curl_multi_init();
    transfer->Prepare(connectLimit);
    curl_multi_add_handle(curl, transfer->easy);
    transfers.push_back(std::move(transfer));
    int running;
    curl_multi_perform(curl, &running);
    curl_multi_perform(curl, &running);  // once more: after connecting to a near server, this already sends the request
}

void Http::End(Transfer& transfer, std::string error) {
    // Counts the last bytes, so that the progress is up to date when the task continues.
    transfer.Watch();
    curl_multi_remove_handle(curl, transfer.easy);
    long status = 0;
    curl_easy_getinfo(transfer.easy, CURLINFO_RESPONSE_CODE, &status);
    transfer.answer.status = int(status);
    // A 404 without a transfer error keeps "404 Not Found", and a 200 gets an empty error. If the
    // transfer itself failed, that reason wins over any status.
    if (!error.empty() || status < 400) transfer.answer.error = std::move(error);  // else the status line is the error
    transfer.done = true;
}

void Http::Advance() {
    if (transfers.empty()) return;
    int left;
    curl_multi_perform(curl, &left);
    while (auto* message = curl_multi_info_read(curl, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        // Connecting is the only step for which Prepare gives curl a time limit, so a timeout
        // means that no connection was made. The message must be read before End, which removes
        // the handle and thereby invalidates it.
        if (message->data.result == CURLE_OPERATION_TIMEDOUT) NoteSilence(*transfer);  // the server can't be reached
        End(*transfer, transfer->Problem(message->data.result));
    }
    auto silence = std::chrono::duration<double>(silenceLimit);
    for (auto& transfer : transfers) {
        // Transfers ended by the loop above are still in the list. They are erased after both
        // loops, so that no loop changes the list it walks through.
        if (transfer->done) continue;
        transfer->Watch();
        if (Clock::now() - transfer->lastMoved <= silence) continue;
        NoteSilence(*transfer);
        End(*transfer, fmt::format("nothing came for {} seconds", silenceLimit));
    }
    std::erase_if(transfers, [](auto& transfer) { return transfer->done; });
}

void Http::Settle() {
    while (!transfers.empty()) {
        // Sleeps until something arrives, but at most 10 milliseconds, so that the loop doesn't
        // spin and the silence limit is still checked.
        curl_multi_poll(curl, nullptr, 0, 10, nullptr);
        Advance();
    }
}

std::string HttpAnswer::Header(std::string_view name) const {
    // If a header came several times, the first one is returned.
    for (auto& [known, value] : headers)
        if (EqualsIgnoringCase(known, name)) return value;
    return {};
}

std::string WithoutSecrets(std::string_view address) {
    address = address.substr(0, address.find_first_of("?#"));
    auto host = address.find("://");
    host = host == address.npos ? 0 : host + 3;
    auto user = address.substr(host, address.find('/', host) - host).rfind('@');
    if (user == address.npos) return std::string(address);
    return std::string(address.substr(0, host)).append(address.substr(host + user + 1));
}
