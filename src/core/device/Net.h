#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/flow/Task.h"

/// Downloads and uploads documents. A failed task's error has the address, the reason and the server's answer.
class Net {
public:
    /// Called ten times a second until the answer is complete. `part` is the received part of it, 0 to 1, or 0 while
    /// its size is unknown. It may never get 1, since there is no call at the end.
    using DownloadProgress = std::function<void(std::uint64_t received, float part)>;

    static Task<std::string> DownloadAsync(std::string url, DownloadProgress = {});
    /// Posts a JSON text and returns the answer.
    static Task<std::string> UploadAsync(std::string url, std::string body, DownloadProgress = {});
    /// Asks the server for the size of a document, without downloading it.
    static Task<std::uint64_t> FetchContentSize(std::string url);
};
