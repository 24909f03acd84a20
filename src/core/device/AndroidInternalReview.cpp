#include "core/device/AndroidInternalReview.h"

#include "engine/base/Log.h"

void AndroidInternalReview::RequestReviewAndroid(const std::function<void(bool)>& callback) {
    Log::Info("AndroidInternalReview: this device has no store that could ask");
    if (callback) callback(false);
}
