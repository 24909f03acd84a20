#pragma once

#include <functional>

struct AndroidInternalReview {
    /// Lets the player rate the game without leaving it, and calls `callback` with whether that was possible. No
    /// supported device can do this yet, so it always gets false.
    static void RequestReviewAndroid(const std::function<void(bool)>& callback);
};
