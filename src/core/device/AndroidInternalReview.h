#pragma once

#include <functional>

struct AndroidInternalReview {
    /// Lets the player rate the game inside of it. `callback` hears whether he could.
    static void RequestReviewAndroid(const std::function<void(bool)>& callback);
};
