#pragma once

#include <functional>
#include <memory>

#include "engine/flow/Task.h"

/// What the device's store offers to ask for a review inside of the game. A failed task has the name of the store's
/// error.
class IReviewManager {
public:
    virtual ~IReviewManager() = default;
    virtual Task<> RequestReviewFlow() = 0;
    virtual Task<> LaunchReviewFlow() = 0;
};

struct AndroidInternalReview {
    /// Lets the player rate the game without leaving it, and calls `callback` with whether that was possible.
    static void RequestReviewAndroid(std::function<void(bool)> callback);

    /// Creates the store's manager. No supported device has one, so this throws; the code for a device that has one
    /// must replace it.
    using NewManager = std::function<std::unique_ptr<IReviewManager>()>;
    static NewManager& Store();
};
