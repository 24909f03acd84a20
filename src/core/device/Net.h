#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/flow/Task.h"

/// Documents from the web. Where there is none, the task fails with the address, the reason and what the server said.
class Net {
public:
    /// Bytes so far, and the part of all of them that these are. Told ten times a second, but not of the end.
    using DownloadProgress = std::function<void(std::uint64_t received, float part)>;

    static Task<std::string> DownloadAsync(std::string url, DownloadProgress = {});
    /// Posts a JSON text and gives the answer.
    static Task<std::string> UploadAsync(std::string url, std::string body, DownloadProgress = {});
    /// What the server says how large the document is.
    static Task<std::uint64_t> FetchContentSize(std::string url);
};
