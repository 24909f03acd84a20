#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/flow/Task.h"

/// Downloads and uploads documents. A failed task's error has the address, the reason and the server's answer.
class Net {
public:
    /// Bytes received, and which part of the whole they are. Called ten times a second, but not at the end.
    using DownloadProgress = std::function<void(std::uint64_t received, float part)>;

    static Task<std::string> DownloadAsync(std::string url, DownloadProgress = {});
    /// Posts a JSON text and returns the answer.
    static Task<std::string> UploadAsync(std::string url, std::string body, DownloadProgress = {});
    /// The document's size as the server states it.
    static Task<std::uint64_t> FetchContentSize(std::string url);
};
