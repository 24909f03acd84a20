/*
 * Sends the game's HTTP requests and turns an answer that isn't good into an Error. The public
 * methods build a request and pick what they need from the answer; Send() does the shared work
 * and, if the caller wants progress, runs a routine beside the request that reports it. Addresses
 * go through WithoutSecrets() before they are put into a log line or an error here.
 */
#include "core/device/Net.h"

#include <fmt/format.h>

#include "core/time/Scheduler.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/NumberIn.h"
#include "engine/system/Http.h"

static Routine SendDownloadProgress(std::shared_ptr<HttpProgress> progress, Net::DownloadProgress tell) {
    // Has no end of its own: Send() must dispose the handle of this routine.
    while (true) {
        // Avoids a division by zero while the size is unknown. With 512 of 2048 bytes received,
        // `part` is 0.25.
        float part = progress->expected ? float(progress->received) / float(progress->expected) : 0;
        tell(progress->received, part);
        co_await RealSeconds(0.1);
    }
}

static Task<HttpAnswer> Send(HttpRequest request, Net::DownloadProgress tell = {}) {
    // Taken now, because the request is moved away before an error may need its address.
    auto url = WithoutSecrets(request.address);
    RoutineHandle telling;
    if (tell) {
        request.progress = std::make_shared<HttpProgress>();
        telling = Scheduler::StartRoutine(SendDownloadProgress(request.progress, std::move(tell)));
    }
    auto answer = co_await Engine::Http().Send(std::move(request));
    // Stopped before the answer is checked, so that the reports also end when the answer is bad.
    if (telling) telling->Dispose();
    if (!answer.IsGood()) throw Error(fmt::format("{}: {}\n{}", url, answer.error, answer.body));
    co_return answer;
}

Task<std::string> Net::DownloadAsync(std::string url, DownloadProgress tell) {
    Log::Info("Download from Web: " + WithoutSecrets(url));
    auto answer = co_await Send({.address = std::move(url)}, std::move(tell));
    co_return answer.body;
}

Task<std::string> Net::UploadAsync(std::string url, std::string body, DownloadProgress tell) {
    HttpRequest request{.address = std::move(url), .method = "POST", .body = std::move(body)};
    request.headers = {{"Content-Type", "application/json"}};
    auto answer = co_await Send(std::move(request), std::move(tell));
    co_return answer.body;
}

Task<std::uint64_t> Net::FetchContentSize(std::string url) {
    // `url` is copied here, since the error below still needs it.
    auto answer = co_await Send({.address = url, .method = "HEAD"});
    auto size = NumberIn<std::uint64_t>(answer.Header("Content-Length"));
    // An unreadable length is an error, so that the caller doesn't take it for an empty document.
    if (!size) throw Error(fmt::format("{}: the server doesn't say how large it is", WithoutSecrets(url)));
    co_return *size;
}
