#pragma once

#include <functional>

struct AndroidInternalReview {
    /// Lets the player rate the game without leaving it. Calls `callback` with whether that was possible.
    static void RequestReviewAndroid(const std::function<void(bool)>& callback);
};
